import { memo } from 'react';
import {
  type ArtCell,
  type ArtStateRecord,
  domHelper,
  getArtCell,
  setAttribute,
  setStyle,
  useArtCell,
  useDivRef,
} from '../../ui_kit';
import { layOutCapLabel, writeCapLabel } from '../helpers/cap_label';
import { keyboardSvgHelper } from '../helpers/keyboard_svg_helper';
import { type KeyLookName, type KeyRing, keyBoxArt, wearKeyLook } from './key_box_art';
import { knobArt, wearKnobLook } from './knob_art';

/** What the pointer does to the keys of a picture. */
export interface KeyPointer {
  /** `element` is the key on the page. */
  onHover: (key: string, isOver: boolean, isKnob: boolean, element: Element) => void;
  /** Pressed with the left button, or dragged over. */
  onPress: (key: string, isKnob: boolean) => void;
}

export interface KeyCellProps {
  keyCode: string;
  /** read out */
  name: string;
  /** one line or several */
  keyCodeDisplayText: string;
  /** px */
  x: number;
  y: number;
  w: number;
  h: number;
  type: 'key' | 'knob';
  /** Of a knob part: the middle of its knob, in px from the part's left edge. */
  knobCentre?: number;
  look: KeyLookName;
  ring: KeyRing;
  /** Takes no pointer at all. */
  isInert: boolean;
  /** Badge of the switch type; none without a colour. */
  switchNumber: string;
  switchColor: string;
  /** mm, as they are shown; an empty text is not. */
  travelPress: string;
  travelLift: string;
  rtPress: string;
  rtLift: string;
  travelPrecision: number;
  /** Grows when the type face arrives. */
  fonts: number;
  /** Never another one while the cell lives; a picture without it is only looked at. */
  pointer?: KeyPointer;
}

type KeyCell = ArtCell<object, 'default'>;

/** One key of the picture. It renders when something of it changed, and then touches only that. */
export const KeyMappingsRtKeyCell = memo(function KeyMappingsRtKeyCell(props: KeyCellProps) {
  const ref = useDivRef();
  useArtCell({
    ref,
    onInit: (container) => buildCell(container, props),
    onRefresh: ({ cell }) => refreshCell(cell, props),
    onCleanup: ({ cleanUp }) => cleanUp(),
  });
  const { keyCode, name, x, y, isInert, ring } = props;
  return (
    // biome-ignore lint/a11y/useFocusableInteractive: the whole picture takes the focus, and tells which key is meant
    <div
      ref={ref}
      id={`key_${keyCode}`}
      role="option"
      aria-label={name}
      aria-selected={ring === 'selected'}
      style={{
        position: 'absolute',
        left: x,
        top: y,
        cursor: isInert ? 'not-allowed' : undefined,
      }}
    />
  );
});

function buildCell(container: HTMLElement, { type, w, h, keyCode, knobCentre = 0, pointer }: KeyCellProps) {
  const isKnob = type === 'knob';
  const art = isKnob ? knobArt({ width: w, height: h, centre: knobCentre }) : keyBoxArt(w, h);
  const cell = getArtCell(
    container,
    art,
    isKnob ? 'KnobRect_KeyMappings_RT' : 'KeyBox_KeyMappings_RT',
  ) as KeyCell;
  const cleanUp = pointer && hydrateKeyMappingsRtCell(cell, keyCode, isKnob, pointer);
  return { cell, cleanUp: cleanUp ?? (() => {}) };
}

function hydrateKeyMappingsRtCell(ui: KeyCell, keyCode: string, isKnobRect: boolean, pointer: KeyPointer) {
  return keyboardSvgHelper.hydrateKeyBox({
    ui,
    keyCode,
    isKnobRect,
    onHover: (key, isOver) => pointer.onHover(key, isOver, isKnobRect, ui.root!),
    onSelect(key, isPressed) {
      if (isPressed) pointer.onPress(key, isKnobRect);
    },
  });
}

function refreshCell(cell: KeyCell, props: KeyCellProps) {
  const { id } = cell.status.default;
  setAttribute(cell.root!, 'data-look', props.look);
  setStyle(cell.root!, 'pointerEvents', props.isInert ? 'none' : '');
  if (props.type === 'knob') return wearKnobLook(id, props.look, props.ring);
  wearKeyLook(id, props.look, props.ring);
  writeCapLabel(id.text_keyCode, layOutCapLabel(props.keyCodeDisplayText, ...roomOfLabel(props)));
  domHelper.setText(id.text_switchNumber, props.switchNumber);
  domHelper.setFill(id.g_switchPath_and_switchNumberText.firstElementChild, props.switchColor);
  showTravels(id, props);
}

/** px. The badge in its corner and the travels at its bottom leave less of the cap to several lines. */
function roomOfLabel(props: KeyCellProps): [width: number, height: number] {
  const { keyCodeDisplayText, switchColor, travelPress, w, h } = props;
  if (!keyCodeDisplayText.includes('\n')) return [w, h];
  return [switchColor === 'none' ? w : w - 6, travelPress ? h - 8 : h];
}

function showTravels(id: ArtStateRecord['id'], props: KeyCellProps) {
  const size = (8 * 4) / (props.travelPrecision + 2);
  for (const travel of ['travelPress', 'travelLift', 'rtPress', 'rtLift'] as const) {
    const element = id[`text_${travel}`];
    setStyle(element, 'display', props[travel] ? '' : 'none');
    if (!props[travel]) continue;
    domHelper.setText(element, props[travel]);
    setAttribute(element, 'font-size', size);
  }
}
