/*
 * Renders the status icons as React components over art cells. Each component gets a box ref,
 * builds its cell in that box through useArtCell, and on refresh shows the one state that fits the
 * props. The states come from the art tables, so the names passed to `show` must exist there.
 * OnOffIcon makes one component for each icon kind, while the battery and wireless icons have
 * components of their own.
 */
import type { CSSProperties } from 'react';
import { getStrings } from '../../JSON';
import type { ArtCell } from '../art/art_cell';
import { type ArtBuilder, artCellFactory, pickByPrefix } from '../art/art_cells';
import { setAttribute } from '../art/dom_helper';
import { createTypedWidget } from '../art/typed_widget';
import { releaseOnly, useArtCell, useDivRef } from '../art/use_art_cell';
import { useHover, useKeyboardFocus } from '../hooks/pointer';
import { useControl } from '../hooks/use_control';
import { useFrameRefresh } from '../hooks/use_frame_refresh';
import { FlexBox } from '../layout/flex_box';
import { HoverTip } from '../text/hover_tip';
import { macroMouseIconArtTable } from './macro_mouse_art';
import { statusIconArtTable } from './status_icon_art';

export const statusIconTable = {
  ...artCellFactory(statusIconArtTable),
  ...artCellFactory(macroMouseIconArtTable),
};

type Visibility = CSSProperties['visibility'];

/**
 * The relative position makes the box the reference for absolutely positioned children.
 */
const boxStyle: CSSProperties = { position: 'relative', margin: 5, whiteSpace: 'nowrap' };

export interface BatteryIconProps {
  /** the charge in percent; -1 while the device saves power */
  status?: number;
  battery?: number;
  visibility?: Visibility;
}

export function BatteryIcon({ status, battery, visibility }: BatteryIconProps) {
  useFrameRefresh();
  const ref = useDivRef();
  const hovered = useHover(ref);
  // `status` wins over `battery`, and `??` keeps a real charge of 0. With neither, the battery
  // shows as empty.
  const level = status ?? battery ?? 0;
  const powerSaving = getStrings().省电模式 ?? '';
  useArtCell({
    ref,
    onInit: statusIconTable.batteryIcon,
    onRefresh: (cell) => {
      cell.show(() => batteryState(level));
      setAttribute(cell.root!, 'role', 'img');
      // The label gives the exact charge although the picture is stepped: 59 reads as 59% over the
      // picture EQ_40.
      setAttribute(cell.root!, 'aria-label', level === -1 ? powerSaving : `${level}%`);
    },
    onCleanup: releaseOnly,
  });
  return (
    <FlexBox divRef={ref} style={{ ...boxStyle, visibility }}>
      {hovered && status === -1 && <HoverTip text={powerSaving} />}
    </FlexBox>
  );
}

/**
 * Must stay in falling order, because `find` takes the first step that the level reaches. In
 * rising order, 59 would stop at 20.
 */
const charges = [100, 80, 60, 40, 20] as const;

function batteryState(level: number) {
  // Tested first, since -1 reaches no step and would end as EQ_0. Levels from 0 to 19 do end
  // there, and those above 100 show EQ_100.
  if (level === -1) return 'ico_leaf';
  return `EQ_${charges.find((least) => level >= least) ?? 0}` as const;
}

export interface OnOffIconProps {
  /**
   * Only the exact text `on` lights the icon; any other value, or none, shows it unlit.
   */
  status?: string;
  /** shown above the icon under the pointer */
  deviceName?: string;
  /**
   * Without a handler the icon is a mere display: the control counts as disabled and the cursor
   * stays the default.
   */
  onClick?: () => void;
  /**
   * Spread last, so it can override the margin, the cursor and even `visibility`.
   */
  style?: CSSProperties;
  visibility?: Visibility;
}

/**
 * The component closes over `build`, so its kind is fixed. That is why onRefresh only switches
 * states and, unlike the key tiles, has no frames to rebuild for a new type.
 */
function onOffIconRenderer(build: ArtBuilder) {
  return function OnOffIconOfKind({ status, deviceName, onClick, style, visibility }: OnOffIconProps) {
    useFrameRefresh();
    const ref = useDivRef();
    const hovered = useHover(ref);
    const focused = useKeyboardFocus(ref);
    useControl(ref, { name: deviceName, disabled: !onClick, isCurrent: status === 'on' });
    useArtCell({
      ref,
      onInit: build,
      onRefresh: (cell: ArtCell) => cell.show(() => (status === 'on' ? 'on' : 'off')),
      onCleanup: releaseOnly,
    });
    return (
      <FlexBox
        divRef={ref}
        onClick={() => onClick?.()}
        style={{ ...boxStyle, visibility, cursor: onClick ? 'pointer' : 'default', ...style }}
      >
        {(hovered || focused) && deviceName && <HoverTip text={deviceName} />}
      </FlexBox>
    );
  };
}

/** A device by kind and connection, lit when it is the current one; the like and dislike marks. */
export const OnOffIcon = createTypedWidget(onOffIconRenderer)(pickByPrefix(statusIconTable, 'icon_'));

export interface WirelessIconProps {
  type?: 'wifi' | 'bt';
  visibility?: Visibility;
}

export function WirelessIcon({ type, visibility }: WirelessIconProps) {
  useFrameRefresh();
  const ref = useDivRef();
  useArtCell({
    ref,
    onInit: (container) => {
      const cell = statusIconTable.wirelessIcon(container);
      // Without a `type`, onRefresh shows nothing, so hiding all states here is what leaves the
      // box empty.
      cell.hideAll();
      return cell;
    },
    onRefresh: (cell) => {
      // The values of `type` double as the state names of the wirelessIcon art, so a new kind
      // needs a state of the same name there.
      if (type === 'wifi' || type === 'bt') cell.show(() => type);
    },
    onCleanup: releaseOnly,
  });
  return <FlexBox divRef={ref} style={{ ...boxStyle, visibility }} />;
}
