import type { ComponentType, CSSProperties } from 'react';
import { getStrings } from '../../JSON';
import { artCellFactory } from '../art/art_cells';
import { setStyle, setStyles } from '../art/dom_helper';
import { useArtCell, useDivRef } from '../art/use_art_cell';
import { useHover, useKeyboardFocus } from '../hooks/pointer';
import { useControl } from '../hooks/use_control';
import { useFollowed } from '../hooks/use_followed';
import { FlexBox } from '../layout/flex_box';
import { steadyWidget } from '../steady_widget';
import { TextLabel } from '../text/text_label';
import { specialKeyArt } from './special_key_art';
import type { KeySymbolName } from './symbols';

export interface SpecialKeyIconCellProps {
  /** the function, tool or button that the tile offers */
  type: KeySymbolName | (string & {});
  /** keyboard and screen page have looks of their own */
  page?: 'keyboard' | 'screen';
  disabled?: boolean;
  isCurrent?: boolean;
  backgroundColor?: string;
  /** the caption shows without the pointer */
  alwaysShowText?: boolean;
  TextColor?: string;
  onClick?: () => void;
}

/** A tile of a function or button picker; its caption shows under the pointer. */
export const SpecialKeyIconCell = steadyWidget(function SpecialKeyIconCell(props: SpecialKeyIconCellProps) {
  const style = { margin: 5, aspectRatio: '1 / 1' };
  return <Tile {...props} looks={themeLooks} style={style} Caption={FloatingCaption} />;
});

/** The tile of the screen editor, whose caption keeps its room. */
export function PlainSpecialKeyIconCell(props: SpecialKeyIconCellProps) {
  const style = { margin: 2, alignSelf: 'flex-start' };
  return <Tile {...props} looks={plainLooks} style={style} Caption={FixedCaption} />;
}

interface CaptionProps {
  text: string;
  isShown: boolean;
  color: string | undefined;
}

function FloatingCaption({ text, isShown, color }: CaptionProps) {
  if (!isShown) return null;
  return (
    <div style={floatingCaption}>
      <TextLabel type="辅助内容" text={text} style={color ? { color } : undefined} />
    </div>
  );
}

function FixedCaption({ text, isShown, color = '#3E3E3E' }: CaptionProps) {
  return <div style={{ ...fixedCaption, color: isShown ? color : 'transparent' }}>{text}</div>;
}

interface TileProps extends SpecialKeyIconCellProps {
  looks: TileLooks;
  style: CSSProperties;
  Caption: ComponentType<CaptionProps>;
}

function Tile({ looks, style, Caption, ...props }: TileProps) {
  const { type, page, disabled = false, isCurrent = false, backgroundColor = '#FFFFFF', onClick } = props;
  const ref = useDivRef();
  const hovered = useHover(ref);
  const focused = useKeyboardFocus(ref);
  const caption = useFollowed(() => getStrings()[type] ?? '');
  useControl(ref, { name: caption || type, disabled, isCurrent });
  useArtCell({
    ref,
    onInit: (container) => ({ type, frames: buildFrames(container, type), drawn: '' }),
    onRefresh: (tile) => {
      // A page shows dozens of tiles, and renders them all the time.
      const wanted = [type, page, disabled, isCurrent, hovered, backgroundColor].join();
      if (tile.drawn === wanted) return;
      tile.drawn = wanted;
      if (tile.type !== type) {
        disposeFrames(tile.frames);
        Object.assign(tile, { type, frames: buildFrames(ref.current!, type) });
      }
      const isScreenPage = page === 'screen';
      const pageLooks = looks[page ?? 'other'];
      const situation = disabled ? 'disabled' : isCurrent ? 'current' : hovered ? 'hover' : 'default';
      const { border = 'transparent', background = backgroundColor } = pageLooks[situation] ?? {};
      const shown = situation === 'disabled' ? 'default' : situation;
      for (const [name, { root }] of Object.entries(tile.frames))
        setStyle(root!, 'display', name === shown ? '' : 'none');
      setStyles(tile.frames[shown].root!, {
        border: `${isScreenPage ? 3 : 2}px solid ${border}`,
        borderRadius: isScreenPage ? 12 : 6,
        background,
      });
    },
    onCleanup: ({ frames }) => disposeFrames(frames),
  });
  return (
    <FlexBox
      type="上下"
      onClick={() => !disabled && onClick?.()}
      style={{
        position: 'relative',
        cursor: disabled ? 'not-allowed' : 'pointer',
        // Of the whole tile alone: two halves would leave a symbol that nobody can make out.
        opacity: disabled ? 0.5 : 1,
        transition: 'all 0.2s',
        ...style,
      }}
    >
      <FlexBox divRef={ref} />
      <Caption
        text={caption}
        isShown={props.alwaysShowText || ((hovered || focused) && !disabled)}
        color={props.TextColor}
      />
    </FlexBox>
  );
}

/** A row of many tiles may set its own sizes. */
const side = 'var(--tile-side, clamp(2.5rem, 4vw, 3.5rem))';

/** One frame for each colour of the symbol, all in the same place. */
function buildFrames(container: Element, type: string) {
  const sheets = artCellFactory(specialKeyArt(type));
  const frames = {
    default: sheets.特殊按键_default(container),
    hover: sheets.特殊按键_hover(container),
    current: sheets.特殊按键_current(container),
  };
  for (const { root } of Object.values(frames)) placeSymbol(root as SVGSVGElement);
  return frames;
}

function disposeFrames(frames: ReturnType<typeof buildFrames>) {
  for (const frame of Object.values(frames)) frame.dispose();
}

/** The symbol lies 10 px from the edges of the full-size tile, and shrinks with it. */
function placeSymbol(frame: SVGSVGElement) {
  frame.setAttribute('viewBox', '0 0 52 52');
  Object.assign(frame.style, { width: side, height: side, boxSizing: 'border-box' });
  frame.firstElementChild?.setAttribute('x', '10');
  frame.firstElementChild?.setAttribute('y', '10');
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
    hover: { border: white, background: hoverGround },
  };
  return {
    screen: {
      disabled: { border: grey },
      current: { border: highlight, background: currentGround },
      hover: { border: highlight, background: hoverGround },
    },
    keyboard: { ...other, hover: { border: white, background: highlight } },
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
  // above the tiles of the next row
  zIndex: 1,
};

/** As wide as its longest word at least: where many tiles share a row, the others make room for it. */
const fixedCaption: CSSProperties = {
  width: '100%',
  fontSize: 'var(--tile-caption, 14px)',
  fontWeight: 400,
  lineHeight: 1.3,
  textAlign: 'center',
};
