import type { CSSProperties, ReactNode } from 'react';
import { getStrings } from '../../JSON';
import { KeyboardHomePage } from '../../store';
import type { ArtCell } from '../art/art_cell';
import { artCellFactory } from '../art/art_cells';
import { setStyle } from '../art/dom_helper';
import { type DivRef, useArtCell, useDivRef } from '../art/use_art_cell';
import { useHover } from '../hooks/pointer';
import { useControl } from '../hooks/use_control';
import { useFrameRefresh } from '../hooks/use_frame_refresh';
import { FlexBox } from '../layout/flex_box';
import { TextLabel } from '../text/text_label';
import { specialKeyArtTable } from './special_key_art';
import type { KeySymbolName } from './symbols';

const sheets = artCellFactory(specialKeyArtTable);

export interface SpecialKeyIconCellProps {
  /** the function, tool or button that the tile offers */
  type: KeySymbolName | (string & {});
  /** keyboard and screen page have looks of their own */
  page?: KeyboardHomePage;
  disabled?: boolean;
  isCurrent?: boolean;
  backgroundColor?: string;
  /** the caption shows without the pointer */
  alwaysShowText?: boolean;
  TextColor?: string;
  onClick?: () => void;
}

/** A tile of a function or button picker; its caption shows under the pointer. */
export function SpecialKeyIconCell(props: SpecialKeyIconCellProps) {
  const { type, disabled, alwaysShowText, TextColor } = props;
  const ref = useDivRef();
  const hovered = useHover(ref);
  const caption = getStrings()[type] ?? '';
  const showsCaption = alwaysShowText || (hovered && !disabled);
  return (
    <Tile
      {...props}
      ref={ref}
      hovered={hovered}
      looks={themeLooks}
      style={{ margin: 5, aspectRatio: '1 / 1' }}
    >
      {showsCaption && (
        <div style={floatingCaption}>
          <TextLabel type="辅助内容" text={caption} style={TextColor ? { color: TextColor } : undefined} />
        </div>
      )}
    </Tile>
  );
}

/** The tile of the screen editor, whose caption keeps its room. */
export function PlainSpecialKeyIconCell(props: SpecialKeyIconCellProps) {
  const { type, disabled, alwaysShowText, TextColor = '#3E3E3E' } = props;
  const ref = useDivRef();
  const hovered = useHover(ref);
  const showsCaption = alwaysShowText || (hovered && !disabled);
  const color = showsCaption ? TextColor : 'transparent';
  return (
    <Tile {...props} ref={ref} hovered={hovered} looks={plainLooks} style={{ margin: 2 }}>
      <div style={{ ...fixedCaption, color }}>{getStrings()[type]}</div>
    </Tile>
  );
}

interface TileProps extends SpecialKeyIconCellProps {
  ref: DivRef;
  hovered: boolean;
  looks: TileLooks;
  style: CSSProperties;
  children: ReactNode;
}

function Tile({ ref, hovered, looks, style, children, ...props }: TileProps) {
  const { type, page, disabled = false, isCurrent = false, backgroundColor = '#FFFFFF', onClick } = props;
  useFrameRefresh();
  useControl(ref, { name: getStrings()[type] ?? type, disabled, isCurrent });
  useArtCell({
    ref,
    onInit: (container) => {
      const frames = {
        default: sheets.特殊按键_default(container),
        hover: sheets.特殊按键_hover(container),
        current: sheets.特殊按键_current(container),
      };
      for (const { root } of Object.values(frames)) placeSymbols(root as SVGSVGElement);
      return frames;
    },
    onRefresh: (frames) => {
      const situation = disabled ? 'disabled' : isCurrent ? 'current' : hovered ? 'hovered' : 'plain';
      const isScreenPage = page === KeyboardHomePage.屏幕设置页;
      const look =
        looks[isScreenPage ? 'screen' : page === KeyboardHomePage.键盘设置页 ? 'keyboard' : 'other'];
      const { border = 'transparent', background = backgroundColor } = look[situation] ?? {};
      const shown = { disabled: 'default', plain: 'default', current: 'current', hovered: 'hover' }[
        situation
      ];
      for (const [name, { root }] of Object.entries(frames))
        setStyle(root!, 'display', name === shown ? '' : 'none');
      const frame = frames[shown as keyof typeof frames];
      setStyle(frame.root!, 'border', `${isScreenPage ? 3 : 2}px solid ${border}`);
      setStyle(frame.root!, 'borderRadius', isScreenPage ? '12px' : '6px');
      setStyle(frame.root!, 'background', background);
      setStyle(frame.root!, 'opacity', disabled ? '0.5' : '1');
      frame.show(() => type as KeySymbolName);
    },
    onCleanup: (frames) => {
      for (const frame of Object.values<ArtCell<object, KeySymbolName>>(frames)) frame.dispose();
    },
  });
  return (
    <FlexBox
      type="上下"
      onClick={() => !disabled && onClick?.()}
      style={{
        position: 'relative',
        cursor: disabled ? 'not-allowed' : 'pointer',
        opacity: disabled ? 0.5 : 1,
        transition: 'all 0.2s',
        ...style,
      }}
    >
      <FlexBox divRef={ref} />
      {children}
    </FlexBox>
  );
}

const side = 'clamp(2.5rem, 4vw, 3.5rem)';

/** The symbols lie 10 px from the edges of the full-size tile, and shrink with it. */
function placeSymbols(frame: SVGSVGElement) {
  frame.setAttribute('viewBox', '0 0 52 52');
  Object.assign(frame.style, { width: side, height: side, boxSizing: 'border-box' });
  for (const symbol of frame.children) {
    symbol.setAttribute('x', '10');
    symbol.setAttribute('y', '10');
  }
}

type Look = { border?: string; background?: string };
type TileLooks = Record<'screen' | 'keyboard' | 'other', Partial<Record<string, Look>>>;

function tileLooks(
  white: string,
  highlight: string,
  grey: string,
  hoverGround: string,
  currentGround?: string,
) {
  const other = {
    disabled: { border: white },
    current: { border: white, background: currentGround },
    hovered: { border: white, background: hoverGround },
  };
  return {
    screen: {
      disabled: { border: grey },
      current: { border: highlight, background: currentGround },
      hovered: { border: highlight, background: hoverGround },
    },
    keyboard: { ...other, hovered: { border: white, background: highlight } },
    other,
  };
}

const themeWhite = 'var(--color-background-white)';
const themeLooks = tileLooks(
  themeWhite,
  'var(--color-highlight-2)',
  'var(--color-background-not-selected)',
  themeWhite,
  themeWhite,
);
const plainLooks = tileLooks('#F9F9F9', '#74EBD5', '#989898', '#FFFFFF');

const floatingCaption: CSSProperties = {
  position: 'absolute',
  top: '100%',
  display: 'flex',
  justifyContent: 'center',
  whiteSpace: 'nowrap',
  pointerEvents: 'none',
};

const fixedCaption: CSSProperties = {
  width: `calc(${side} + 14px)`,
  fontSize: 14,
  fontWeight: 400,
  textAlign: 'center',
};
