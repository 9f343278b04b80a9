import { memo } from 'react';
import { appStore } from '../../store';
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
import { bindingText, keyLabel } from '../helpers/binding_text';
import { layOutCapLabel, writeCapLabel } from '../helpers/cap_label';
import { hoverKey, isOutOfReach, toggleKeySelection } from '../helpers/key_selection';
import { KeyTip } from '../helpers/key_tip';
import { keyboardSvgHelper } from '../helpers/keyboard_svg_helper';
import { type KeyLookName, keyBoxArt, wearKeyLook } from './key_box_art';
import { knobArt, wearKnobLook } from './knob_art';

export interface KeyCellProps {
  keyCode: string;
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
  /** Changed keys do not look it. */
  isSelected: boolean;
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
  onPointer: () => void;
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
  const { keyCode, x, y, isInert, isSelected } = props;
  return (
    // biome-ignore lint/a11y/useFocusableInteractive: the whole picture takes the focus, and tells which key is meant
    <div
      ref={ref}
      id={`key_${keyCode}`}
      role="option"
      aria-label={keyLabel(keyCode)}
      aria-selected={isSelected}
      style={{
        position: 'absolute',
        left: x,
        top: y,
        cursor: isInert ? 'not-allowed' : undefined,
      }}
    />
  );
});

function buildCell(container: HTMLElement, { type, w, h, keyCode, knobCentre = 0, onPointer }: KeyCellProps) {
  const isKnob = type === 'knob';
  const art = isKnob ? knobArt({ width: w, height: h, centre: knobCentre }) : keyBoxArt(w, h);
  const cell = getArtCell(
    container,
    art,
    isKnob ? 'KnobRect_KeyMappings_RT' : 'KeyBox_KeyMappings_RT',
  ) as KeyCell;
  return { cell, cleanUp: hydrateKeyMappingsRtCell(cell, keyCode, isKnob, onPointer) };
}

function hydrateKeyMappingsRtCell(ui: KeyCell, keyCode: string, isKnobRect: boolean, onPointer: () => void) {
  return keyboardSvgHelper.hydrateKeyBox({
    ui,
    keyCode,
    isKnobRect,
    onHover(key, isOver) {
      if (hoverKey(key, isOver, isKnobRect)) showTip(key, ui.root!);
      else KeyTip.hide();
      onPointer();
    },
    onSelect(key, isPressed) {
      if (!isPressed || isOutOfReach(key, isKnobRect)) return;
      toggleKeySelection(key);
      onPointer();
    },
  });
}

function showTip(key: string, anchor: Element) {
  const { text, isFnCombination } = bindingText(key);
  const isChanged =
    appStore.shouldShowDisabledStatus(key) ||
    appStore.getIs改键(key) ||
    appStore.getIs高级键改键(key) ||
    appStore.checkIsSystemKey(key);
  if (text && isChanged) KeyTip.show(keyLabel(key), text, anchor, isFnCombination);
}

function refreshCell(cell: KeyCell, props: KeyCellProps) {
  const { id } = cell.status.default;
  setAttribute(cell.root!, 'data-look', props.look);
  setStyle(cell.root!, 'pointerEvents', props.isInert ? 'none' : '');
  if (props.type === 'knob') return wearKnobLook(id, props.look);
  wearKeyLook(id, props.look);
  writeCapLabel(id.text_keyCode, layOutCapLabel(props.keyCodeDisplayText, props.w, props.h));
  domHelper.setText(id.text_switchNumber, props.switchNumber);
  domHelper.setFill(id.g_switchPath_and_switchNumberText.firstElementChild, props.switchColor);
  showTravels(id, props);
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
