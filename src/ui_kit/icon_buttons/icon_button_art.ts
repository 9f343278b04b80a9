/*
 * Describes the icon button pictures as SVG paths and turns them into an art table. `symbols`
 * holds the shapes without any colour; `iconArt` draws a shape at a given size for the states
 * default, hover and press, and hands the three to `svgArt`. The table is built once, when the
 * module loads, and icon_button.tsx makes its cells from it.
 */
import { type ArtSymbol, drawSymbol, gradient, svgArt } from '../art/drawing';
import { palette } from '../art/palette';

/**
 * A circle of radius 9 around 12,12, made of two half arcs. A single arc cannot do it: where start
 * and end coincide, SVG draws nothing.
 */
const ring = 'M3 12a9 9 0 1 0 18 0a9 9 0 1 0 -18 0';
/**
 * Starts with an absolute move, so it can be appended to `ring`. Its first stroke is just 0.01
 * long: how the dot looks depends on the stroke's width and caps.
 */
const questionMark = 'M12 17l0 .01M12 13.5a1.5 1.5 0 0 1 1 -1.5a2.6 2.6 0 1 0 -3 -4';
/**
 * Three subpaths: a frame left open at the upper right, the pen in that gap, and the short line
 * across the pen.
 */
const frameWithPen =
  'M7 7h-1a2 2 0 0 0 -2 2v9a2 2 0 0 0 2 2h9a2 2 0 0 0 2 -2v-1M20.385 6.585a2.1 2.1 0 0 0 -2.97 -2.97l-8.415 8.385v3h3l8.385 -8.415M16 5l3 3';

/**
 * `satisfies` checks the entries but keeps their names, so a misspelt `symbols.x` does not
 * compile. The shapes share one coordinate space, whether a button shows them at 16, 24 or 32.
 */
const symbols = {
  eyedropper: { line: 'M11 7l6 6M4 16l11.7 -11.7a1 1 0 0 1 1.4 0l2.6 2.6a1 1 0 0 1 0 1.4l-11.7 11.7h-4v-4' },
  floppyDisk: {
    line: 'M6 4h10l4 4v10a2 2 0 0 1 -2 2h-12a2 2 0 0 1 -2 -2v-12a2 2 0 0 1 2 -2M10 14a2 2 0 1 0 4 0a2 2 0 1 0 -4 0M14 4l0 4l-6 0l0 -4',
  },
  stop: {
    line: ring,
    fill: 'M9.5 8.5h5a1 1 0 0 1 1 1v5a1 1 0 0 1 -1 1h-5a1 1 0 0 1 -1 -1v-5a1 1 0 0 1 1 -1z',
  },
  arrowIntoTray: { line: 'M4 17v2a2 2 0 0 0 2 2h12a2 2 0 0 0 2 -2v-2M7 11l5 5l5 -5M12 4l0 12' },
  linkedNodes: {
    line: 'M3 12a3 3 0 1 0 6 0a3 3 0 1 0 -6 0M15 6a3 3 0 1 0 6 0a3 3 0 1 0 -6 0M15 18a3 3 0 1 0 6 0a3 3 0 1 0 -6 0M8.7 10.7l6.6 -3.4M8.7 13.3l6.6 3.4',
  },
  frameWithPen: { line: frameWithPen },
  wasteBin: {
    line: 'M4 7l16 0M10 11l0 6M14 11l0 6M5 7l1 12a2 2 0 0 0 2 2h8a2 2 0 0 0 2 -2l1 -12M9 7v-3a1 1 0 0 1 1 -1h4a1 1 0 0 1 1 1v3',
  },
  penOverLine: {
    line: 'M4 21h16M6 17h3.5l9.2 -9.2a2.475 2.475 0 1 0 -3.5 -3.5l-9.2 9.2zM13.7 5.8l3.5 3.5',
  },
  question: { line: `${ring}${questionMark}` },
  play: {
    line: ring,
    fill: 'M10 8.2a.5 .5 0 0 1 .77 -.42l5.6 3.8a.5 .5 0 0 1 0 .84l-5.6 3.8a.5 .5 0 0 1 -.77 -.42z',
  },
  circularArrow: { line: 'M4.05 11a8 8 0 1 1 .5 4m-.5 5v-5h5' },
  chevron: {
    fill: 'M6.4 8.8h11.2a1 1 0 0 1 .75 1.66l-5.6 6.3a1 1 0 0 1 -1.5 0l-5.6 -6.3a1 1 0 0 1 .75 -1.66z',
  },
  plus: { line: `${ring}M9 12h6M12 9v6` },
  newPage: {
    line: 'M14 3v4a1 1 0 0 0 1 1h4M17 21h-10a2 2 0 0 1 -2 -2v-14a2 2 0 0 1 2 -2h7l5 5v11a2 2 0 0 1 -2 2M12 11l0 6M9 14l6 0',
  },
  broom: {
    line: 'M12 3v7M7.5 10h9a1.5 1.5 0 0 1 1.5 1.5v2.5h-12v-2.5a1.5 1.5 0 0 1 1.5 -1.5M6 14c0 3 -.7 5 -2 7h16c-1.3 -2 -2 -4 -2 -7M9.5 21c.5 -1.2 .8 -2.2 .9 -3.5M14.5 21c-.5 -1.2 -.8 -2.2 -.9 -3.5',
  },
  flame: {
    line: 'M12 10.941c2.333 -3.308 .167 -7.823 -1 -8.941c0 3.395 -2.235 5.299 -3.667 6.706c-1.43 1.408 -2.333 3.294 -2.333 5.588c0 3.704 3.134 6.706 7 6.706c3.866 0 7 -3.002 7 -6.706c0 -1.712 -1.232 -4.403 -2.333 -5.588c-2.084 3.353 -3.257 3.353 -4.667 2.235',
  },
  twoArrows: { line: 'M20 11a8.1 8.1 0 0 0 -15.5 -2m-.5 -4v4h4M4 13a8.1 8.1 0 0 0 15.5 2m.5 4v-4h-4' },
  arrowBack: { line: 'M9 14l-4 -4l4 -4M5 10h11a4 4 0 1 1 0 8h-1' },
} satisfies Record<string, ArtSymbol>;

interface Icon {
  size: 16 | 24 | 32;
  /** grey unless told otherwise; the large ones stand on a dark tool bar */
  colour?: string;
  /**
   * Without it the hover picture is drawn in `palette.highlight`.
   */
  hoverFill?: 'gradient';
  /**
   * Without it the press picture equals the one at rest, so the highlight goes out while the
   * button is held.
   */
  pressLooks?: 'hovered';
}

/**
 * A given colour wins over the one that follows from the size: 保存 at 32 becomes white, 停止录制 at 32
 * stays red, and 写入 at 24 becomes grey.
 */
function iconArt(symbol: ArtSymbol, icon: Icon) {
  const { size, colour = size === 32 ? palette.white : palette.grey } = icon;
  // Runs from the top left to the bottom right. Only icons with `hoverFill` use it; their hover
  // picture carries the definition along, since the fill refers to it by url.
  const shade = gradient(1, undefined, 'x1="0" y1="0" x2="1" y2="1"');
  const atRest = drawSymbol(symbol, { size, colour });
  const hovered = icon.hoverFill
    ? `${shade.definition}${drawSymbol(symbol, { size, colour: shade.url })}`
    : drawSymbol(symbol, { size, colour: palette.highlight });
  // These state names are the ones that the button's `cell.show` callback returns.
  return svgArt(size, size, { default: atRest, hover: hovered, press: icon.pressLooks ? hovered : atRest });
}

/**
 * After the prefix `iconButton_`, which icon_button.tsx passes to `pickByPrefix`, comes the
 * button's type. Some types are also keys of `nameKeys` there, so a renaming has to cover both.
 * Types may share a shape: 小问号 and 问号 differ in size and colour only.
 */
export const iconButtonArtTable = {
  iconButton_ColorPickerPen: iconArt(symbols.eyedropper, { size: 24 }),
  iconButton_保存: iconArt(symbols.floppyDisk, { size: 32 }),
  iconButton_停止录制: iconArt(symbols.stop, { size: 32, colour: palette.red }),
  iconButton_写入: iconArt(symbols.arrowIntoTray, { size: 24 }),
  iconButton_分享: iconArt(symbols.linkedNodes, { size: 24 }),
  iconButton_分享编辑: iconArt(symbols.frameWithPen, { size: 24 }),
  iconButton_删除: iconArt(symbols.wasteBin, { size: 24 }),
  iconButton_宏编辑: iconArt(symbols.penOverLine, { size: 24 }),
  iconButton_小问号: iconArt(symbols.question, { size: 16, colour: palette.lightGrey }),
  iconButton_开始录制: iconArt(symbols.play, { size: 32 }),
  iconButton_恢复出厂: iconArt(symbols.circularArrow, { size: 16 }),
  iconButton_操作: iconArt(symbols.chevron, { size: 24 }),
  iconButton_添加: iconArt(symbols.plus, { size: 32 }),
  iconButton_添加宏: iconArt(symbols.newPage, { size: 32, hoverFill: 'gradient' }),
  iconButton_清空: iconArt(symbols.broom, { size: 32 }),
  iconButton_热门: iconArt(symbols.flame, { size: 32, hoverFill: 'gradient' }),
  iconButton_问号: iconArt(symbols.question, { size: 24 }),
  iconButton_编辑: iconArt(symbols.frameWithPen, { size: 24, pressLooks: 'hovered' }),
  iconButton_同步: iconArt(symbols.twoArrows, { size: 24, pressLooks: 'hovered' }),
  iconButton_返回: iconArt(symbols.arrowBack, { size: 24, colour: palette.dark, pressLooks: 'hovered' }),
};
