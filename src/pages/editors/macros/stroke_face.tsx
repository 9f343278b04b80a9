/*
 * Draws a key or mouse step: a background with one part for down and one for up, and on it a mouse
 * icon or the name of the key. The step's type picks the background, while hover and direction are
 * applied on refresh. A placeholder has the key background and the up part, without icon or name.
 */
import { type MouseKey, mouseKeyLabels, type UiMacroEvent } from '../../../devices';
import {
  artCellFactory,
  macroMouseIconArtTable,
  releaseOnly,
  setStyle,
  useArtCell,
  useDivRef,
  useHover,
  useKeyLabels,
} from '../../../ui_kit';
import { macroCellArtTable } from './macro_cell_art';

const { cell_macro_按键, cell_macro_按键_鼠标 } = artCellFactory(macroCellArtTable);
const { icon_macro_mouse } = artCellFactory(macroMouseIconArtTable);

type Stroke = Extract<UiMacroEvent, { type: 'keyboard' | 'mouse' | 'editing' }>;

/** A key or mouse button that goes down or up; nothing on it while the editor waits for one. */
export function StrokeFace({ step }: { step: Stroke }) {
  const ref = useDivRef();
  const hovered = useHover(ref);
  const isMouse = step.type === 'mouse';
  const isDown = step.type !== 'editing' && step.isDown;
  useArtCell({
    ref,
    onInit: isMouse ? cell_macro_按键_鼠标 : cell_macro_按键,
    onRefresh: (cell) => {
      const { dn, up } = cell.show((states) => (hovered ? states.hover : states.default))!.id;
      setStyle(dn, 'display', isDown ? '' : 'none');
      setStyle(up, 'display', isDown ? 'none' : '');
    },
    onCleanup: releaseOnly,
  });
  return (
    <div className="macro-stroke">
      <div ref={ref} />
      {isMouse && <MouseIcon button={step.keyCode as MouseKey} />}
      {step.type === 'keyboard' && <KeyLabel keyCode={step.keyCode} />}
    </div>
  );
}

function MouseIcon({ button }: { button: MouseKey }) {
  const ref = useDivRef();
  // A button without a label of its own is drawn as the left one.
  const label = mouseKeyLabels[button] ?? mouseKeyLabels.mouse_left;
  useArtCell({
    ref,
    onInit: icon_macro_mouse,
    onRefresh: (cell) => cell.show(() => label as never),
    onCleanup: releaseOnly,
  });
  return <div ref={ref} className="macro-mouse-icon" />;
}

function KeyLabel({ keyCode = '' }: { keyCode?: string }) {
  // With `||` an empty text falls back to the key code too, not just a missing one.
  const label = useKeyLabels().multilingualKeyCodeToDisplayText_wrap[keyCode] || keyCode;
  const lines = label.split('\n');
  const longest = Math.max(...lines.map(({ length }) => length));
  // More lines or longer ones shrink the text, but never below 0.6 rem. Two lines of at most 4
  // characters give min(0.8, 1.5) = 0.8; one line of 8 gives min(1, 0.75) = 0.75.
  const size = Math.min(Math.max(0.6, 1.2 - 0.2 * lines.length), Math.max(0.6, 6 / longest));
  return (
    <span className="macro-key-label" style={{ fontSize: `${size}rem` }}>
      {label}
    </span>
  );
}
