/*
 * Draws a keyboard with the state of its keys and lets the mouse choose among them. The given
 * selection passes through useOwnedList, whose changes go to onSingleSelect or onMultiSelect,
 * depending on the select method. For a key, stateOf looks up remap, travel setting and snap pair
 * and turns them into a mode for the colour and a text for the tooltip. One method selects by
 * click; two others toggle keys on press and while dragging, until the button goes up anywhere.
 */
import { type CSSProperties, useEffect, useState } from 'react';
import { ColorUtil } from '../../common';
import type { KeyConfig, KeyPair, KeyTravelSetting } from '../../devices';
import { defaultKeyLabels, KeyCodeConverter } from '../../keys';
import { getKeyDisplayMode, keyModeColor } from '../../store';
import type { GridKey, GridLayout } from '../layouts';
import { legacyStrings } from '../store';
import { KeyCell, KeyGrid } from './key_cell';
import { useMouseUp, useOwnedList } from './owned_list';
import { LegacyTravelKeyCell } from './travel_key_cell';

export interface SelectableGridProps {
  layouts: GridLayout;
  /** All keys are given by their `htmlCode`. */
  currentSelectedKey: readonly string[];
  /**
   * With 单选 a click leaves one key or none, 拖选 toggles by dragging, 全选 starts with the whole
   * layout and then works like 拖选, 禁选 lets the mouse change nothing and shows no hover border or
   * tooltip.
   */
  selectMethod: '单选' | '拖选' | '全选' | '禁选';
  /**
   * Gets null when the selected key is clicked again.
   */
  onSingleSelect: (code: string | null) => void;
  onMultiSelect: (codes: string[]) => void;
  configs: readonly KeyConfig[];
  magnetismModes: readonly KeyTravelSetting[];
  snapKeys: readonly KeyPair[];
  needDisableKeys: readonly string[];
  needShowMagnetismInfo?: boolean;
  /** Names of switch types, in the order of their numbers. */
  axisList?: readonly string[];
  /** 0xRRGGBB by switch type */
  axisColorList?: Readonly<Record<string, number>>;
  style?: CSSProperties;
}

/** Keys with what was changed of them, to select one, some or all. */
export function SelectableGrid(props: SelectableGridProps) {
  const { layouts, selectMethod, onSingleSelect, onMultiSelect } = props;
  const tell = (codes: string[]) =>
    selectMethod === '单选' ? onSingleSelect(codes[0] ?? null) : onMultiSelect(codes);
  const [selection, select] = useOwnedList(props.currentSelectedKey, tell);
  // State and not a ref, as the tooltip is hidden while it is true.
  const [isDragging, setDragging] = useState(false);
  const [hovered, setHovered] = useState<string>();
  useMouseUp(() => setDragging(false));

  // biome-ignore lint/correctness/useExhaustiveDependencies: all are selected once, and may be left out again
  useEffect(() => {
    if (selectMethod === '全选') select(layouts.map(({ code }) => code));
  }, [selectMethod]);

  // Reads the ref at the time of the call, so quick moves between two refreshes lose nothing: A
  // then B gives [A, B], and A again leaves [B].
  const toggle = (code: string) => {
    const { current } = selection;
    select(current.includes(code) ? current.filter((other) => other !== code) : [...current, code]);
  };

  return (
    <KeyGrid layouts={layouts} style={props.style}>
      {(place) => {
        const { code } = place;
        const { config, travel, mode, text } = stateOf(place, props);
        const isSelected = selection.current.includes(code);
        const isHovered = hovered === code && selectMethod !== '禁选';
        // A key without a config passes too, as undefined is not 'ConfigUnknown'.
        const isSelectable = config?.type !== 'ConfigUnknown';
        const isDragged = isSelectable && (selectMethod === '拖选' || selectMethod === '全选');
        return (
          <KeyCell
            key={code}
            place={place}
            style={{
              background: keyModeColor(mode),
              border: `2px solid ${borderColour(isSelected, isHovered && mode !== '系统按键')}`,
              zIndex: isHovered ? 1 : undefined,
              ...(props.needShowMagnetismInfo && betweenFigures),
            }}
            onClick={() => selectMethod === '单选' && isSelectable && select(isSelected ? [] : [code])}
            onMouseDown={({ button }) => {
              if (!isDragged || button !== 0) return;
              setDragging(true);
              // isDragging was still false when the mouse entered this key, so the press itself
              // has to toggle it.
              toggle(code);
            }}
            onMouseEnter={() => {
              setHovered(code);
              // Coming back over a key in the same drag toggles it again.
              if (isDragging && isDragged) toggle(code);
            }}
            onMouseLeave={() => setHovered(undefined)}
          >
            {props.needShowMagnetismInfo && <LegacyTravelKeyCell mode={travel} {...axisOf(travel, props)} />}
            {isHovered && !isDragging && text && <LegacyKeyTooltip code={code} text={text} />}
          </KeyCell>
        );
      }}
    </KeyGrid>
  );
}

/** The label leaves the corners to what is told of the switch. */
const betweenFigures: CSSProperties = { fontSize: 8, lineHeight: 1, paddingTop: 5 };

/**
 * Transparent rather than no border: the 2 px stay, so nothing moves when a colour appears.
 */
function borderColour(isSelected: boolean, isHovered: boolean) {
  if (isSelected) return '#FF4040';
  return isHovered ? '#FF404080' : 'transparent';
}

/**
 * Configs hold the key's number; travel settings and snap pairs hold its `htmlCode`, which is
 * converted before comparing. A key in needDisableKeys skips getKeyDisplayMode and is shown as a
 * system key.
 */
function stateOf({ code, value }: GridKey, props: SelectableGridProps) {
  const isThis = (key: string) => KeyCodeConverter.htmlCodeMapHIDCode(key) === value;
  const config = props.configs.find(({ original, index }) => original === value && index === 0);
  const travel = props.magnetismModes.find(({ 按键 }) => isThis(按键));
  const pair = props.snapKeys.find(({ key1, key2 }) => isThis(key1) || isThis(key2));
  const display = props.needDisableKeys.includes(code)
    ? ({ mode: '系统按键', text: '系统按键' } as const)
    : getKeyDisplayMode(value, config, travel, pair);
  return { config, travel, ...display };
}

/**
 * Numbers count from 1: the second name in axisList gives 2. 0 stands for no travel setting or for
 * a type that is not listed.
 */
function axisOf(travel: KeyTravelSetting | undefined, { axisList = [], axisColorList }: SelectableGridProps) {
  const colour = travel && axisColorList?.[travel.轴体];
  return {
    axisIndex: travel ? axisList.indexOf(travel.轴体) + 1 : 0,
    axisColor: colour === undefined ? '#CFCFCF' : ColorUtil.numToUiColor(colour),
  };
}

/**
 * The key's own label stands above the line and its present text below, untranslated where the
 * language has none.
 */
const LegacyKeyTooltip = ({ code, text }: { code: string; text: string }) => (
  <div style={tooltip}>
    {defaultKeyLabels[code]}
    <hr style={{ border: 0, borderTop: '1px solid #767676', margin: '3px 0' }} />
    {legacyStrings()?.[text] ?? text}
  </div>
);

/**
 * Without pointerEvents 'none' it would catch the mouse on its way to the keys it covers.
 */
const tooltip: CSSProperties = {
  position: 'absolute',
  left: '50%',
  bottom: 'calc(100% + 6px)',
  transform: 'translateX(-50%)',
  padding: '4px 8px',
  borderRadius: 5,
  background: '#292929',
  fontSize: 12,
  pointerEvents: 'none',
};
