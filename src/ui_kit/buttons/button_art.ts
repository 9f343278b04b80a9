/*
 * Builds the art of the text buttons: for each state of a button, a face style and the markup
 * inside it, handed to `htmlArt`. `ArtButton` finds an entry by its key without `button_`, picks
 * among the state names given here, and writes its own text into the part `#title`, so the texts
 * in the designs are only a start. The looks and `modal` must stand above the table, which is
 * built while the module loads; `paginationArt` is a hoisted function and may follow it.
 */
import { htmlArt, textStyle } from '../art/drawing';
import { palette } from '../art/palette';

interface ButtonDesign {
  text: string;
  size: number;
  weight?: 400 | 500;
  /** space above and below, and beside the text while there is room for it */
  padding: [vertical: number, horizontal: number];
  width?: number;
}

type Look = [background: string, text: string];

/** The space beside the text gives way, down to 6 px, before the text itself must shrink. */
function buttonArt<State extends string>(design: ButtonDesign, looks: Record<State, Look>) {
  const { text, size, weight = 400, padding, width } = design;
  const [above, beside] = padding;
  const space = `<div style="width:${beside}px"></div>`;
  // The title never shrinks, so the spacers yield first. In a modal button 86 px wide it gets at
  // most 86 - 12 = 74 px; two full-width characters at 14 px take 28 and leave 29 on each side.
  const line =
    'flex-shrink:0;max-width:calc(100% - 12px);white-space:nowrap;overflow:hidden;text-overflow:ellipsis;';
  const states = Object.entries<Look>(looks).map(([state, [background, colour]]) => {
    // `fitTitle` reads this least height from the title's parent when the button has no height of
    // its own, so it must stay an inline px value: 24 + 2 * 6 = 36.
    const face = `border-radius:6px;min-height:${24 + 2 * above}px;background:${background};`;
    const title = `<div id="#title" style="${line}${textStyle(size, weight, colour)}">${text}</div>`;
    return [state, { style: width ? `${face}width:${width}px;` : face, content: `${space}${title}${space}` }];
  });
  return htmlArt<State>(Object.fromEntries(states));
}

const highlighted: Look = [palette.highlight, palette.dark];
const highlightedHover: Look = [palette.highlightHover, palette.dark];
const disabled: Look = [palette.lightGrey, palette.nearWhite];
const quiet: Look = [palette.lightGrey, palette.white];
const quietHover: Look = [palette.grey, palette.white];
const blue: Look = [palette.blue, palette.white];
const blueHover: Look = [palette.blueHover, palette.white];
const choice: Look = [palette.nearWhite, palette.grey];

/**
 * A hovered current choice looks like any hovered one. The pagination art has no `current_hover`,
 * so there it keeps its `current` look.
 */
const choices = { default: choice, hover: blue, current_hover: blue, current: highlighted };
/**
 * `satisfies` keeps the padding a pair and the weight the literal 500; as a plain object they
 * would widen and `buttonArt` would refuse them.
 */
const modal = { size: 14, weight: 500, padding: [6, 29], width: 86, text: '取消' } satisfies ButtonDesign;

export const buttonArtTable = {
  button_普通: buttonArt(
    { text: '确认', size: 14, padding: [6, 24] },
    { default: highlighted, hover: highlightedHover, press: highlighted, disable: disabled },
  ),
  button_large: buttonArt(
    { text: '预览动画', size: 16, padding: [10, 152] },
    { default: highlighted, press: highlighted, disable: disabled, hover: highlightedHover },
  ),
  button_modal_cancel: buttonArt(modal, { default: quiet, press: quiet, hover: quietHover }),
  button_modal_confirm: buttonArt(modal, { default: blue, press: blue, hover: blueHover }),
  button_selectable: buttonArt({ text: '拖选', size: 14, padding: [8, 19] }, choices),
  button_TGL: buttonArt({ text: '拖选', size: 14, padding: [8, 50], width: 128 }, choices),
  button_pagination: paginationArt({
    hover: blue,
    current: [palette.highlight, palette.white],
    default: choice,
  }),
};

/** The number is part of the picture here, so it is no part that a widget writes. */
function paginationArt<State extends string>(looks: Record<State, Look>) {
  const states = Object.entries<Look>(looks).map(([state, [background, colour]]) => {
    const box = `border-radius:6px;width:40px;height:40px;padding:6px 15px;background:${background};`;
    return [state, { style: box, content: `<div style="${textStyle(20, 400, colour)}">1</div>` }];
  });
  return htmlArt<State>(Object.fromEntries(states));
}
