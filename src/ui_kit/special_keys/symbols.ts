/*
 * Holds the key pictures as SVG path strings on a 24-unit grid, one entry for each function name.
 * An entry has a `line` path for strokes and sometimes a `fill` path for solid parts. Shapes that
 * several keys share stand first as plain strings, and the entries append their own marks to them.
 * specialKeyArt looks an entry up by name at run time and draws an empty sheet for an unknown
 * name, while macro_mouse_art takes five mouse entries directly.
 */
import type { ArtSymbol } from '../art/drawing';

/**
 * A capsule from x 6 to 18 and y 3 to 21. As with the other shared pieces, what is appended must
 * start with an absolute `M`: a relative move would count from the point where the piece ended.
 */
const mouseBody = 'M6 9a6 6 0 0 1 12 0v6a6 6 0 0 1 -12 0z';
/**
 * Adds the divider at y 11 and the split at x 12. The fills of 鼠标左键 and 鼠标右键 are cut to these two
 * lines, so moving a line means moving both fills too.
 */
const mouseButtons = `${mouseBody}M6 11h12M12 3v8`;
/**
 * Ends at x 11, which leaves the right half free for a mark: the plus of 音量加 runs from x 15 to 21
 * around the same middle height, y 12.
 */
const speaker =
  'M6 15h-2a1 1 0 0 1 -1 -1v-4a1 1 0 0 1 1 -1h2l3.5 -4.5a.8 .8 0 0 1 1.5 .5v14a.8 .8 0 0 1 -1.5 .5l-3.5 -4.5';
/**
 * Two half circles of radius 7 around (10, 10), then the handle. The marks of 放大 and 缩小 are
 * centred on (10, 10), not on the middle of the grid.
 */
const lens = 'M3 10a7 7 0 1 0 14 0a7 7 0 1 0 -14 0M21 21l-6 -6';
/**
 * A rounded box from (3, 5) to (21, 19), so its middle is (12, 12). The cross of 清空当前帧 runs from
 * 9.5 to 14.5 both ways and sits right there.
 */
const frame = 'M3 7a2 2 0 0 1 2 -2h14a2 2 0 0 1 2 2v10a2 2 0 0 1 -2 2h-14a2 2 0 0 1 -2 -2z';
/**
 * The same box as `frame`, but the line stops at (12, 19) and (21, 12). The open corner at the
 * lower right takes the plus or minus around (18.5, 19), which would otherwise cross the border.
 */
const openFrame = 'M12 19h-7a2 2 0 0 1 -2 -2v-10a2 2 0 0 1 2 -2h14a2 2 0 0 1 2 2v5';
/**
 * The barrel runs along the top and the grip goes down the left side to y 17.5. That keeps the
 * lower right free for the plus, the minus or the loop arrow.
 */
const pistol = 'M3 5h17.5v4h-7.5v1a2 2 0 0 1 -2 2h-2.6l-1 5.5h-4.4l1.4 -7a2 2 0 0 0 -1.4 -2z';
/**
 * The first subpath is the folded corner, the second the page around it. The fold ends at y 8, so
 * the marks of the Profile keys, centred on (12, 14), stay clear of it.
 */
const sheet = 'M14 3v4a1 1 0 0 0 1 1h4M17 21h-10a2 2 0 0 1 -2 -2v-14a2 2 0 0 1 2 -2h7l5 5v11a2 2 0 0 1 -2 2';
/**
 * The three letters between y 8 and 16, centred in height because DPI shows them with no mark
 * below.
 */
const dpiLow = 'M3 8v8h1.5a4 4 0 0 0 0 -8zM12 16v-8h2.2a2.4 2.4 0 0 1 0 4.8h-2.2M21 8v8';
/**
 * The same letters 4 units higher. They end at y 12, so the plus of DPI加, from y 15.5 to 21.5,
 * fits under them. A change to one letter shape has to be made in both strings.
 */
const dpiHigh = 'M3 4v8h1.5a4 4 0 0 0 0 -8zM12 12v-8h2.2a2.4 2.4 0 0 1 0 4.8h-2.2M21 4v8';

/**
 * The symbols of the special functions, in the order of their sheets. The names are also the text keys of
 * the captions. Plain pictograms are those of Tabler Icons (MIT licence).
 */
export const keySymbols = {
  fn: { line: 'M10.5 6h-.5a3 3 0 0 0 -3 3v9M4.5 11.5h5.5M13 18v-6.5M13 14a2.75 2.75 0 0 1 5.5 0v4' },
  上一曲: { line: 'M20 5v14l-12 -7zM4 5v14' },
  下一曲: { line: 'M4 5v14l12 -7zM20 5v14' },
  播放暂停: { line: 'M3 6v12l9 -6zM16 6v12M20.5 6v12' },
  停止: { line: 'M5 7a2 2 0 0 1 2 -2h10a2 2 0 0 1 2 2v10a2 2 0 0 1 -2 2h-10a2 2 0 0 1 -2 -2z' },
  静音: { line: `${speaker}M15.5 9.5l5 5m0 -5l-5 5` },
  音量加: { line: `${speaker}M15 12h6M18 9v6` },
  音量减: { line: `${speaker}M15 12h6` },
  播放器: { line: frame, fill: 'M10 8.8v6.4l5.2 -3.2z' },
  计算器: {
    line: 'M4 5a2 2 0 0 1 2 -2h12a2 2 0 0 1 2 2v14a2 2 0 0 1 -2 2h-12a2 2 0 0 1 -2 -2zM8 7h8v3h-8zM8 14v.01M12 14v.01M16 14v.01M8 17v.01M12 17v.01M16 17v.01',
  },
  邮件: { line: `${frame}M3 7l9 6l9 -6` },
  我的电脑: {
    line: 'M3 5a1 1 0 0 1 1 -1h16a1 1 0 0 1 1 1v10a1 1 0 0 1 -1 1h-16a1 1 0 0 1 -1 -1zM7 20h10M9 16v4M15 16v4',
  },
  搜索: { line: lens },
  主页: {
    line: 'M5 12h-2l9 -9l9 9h-2M5 12v7a2 2 0 0 0 2 2h10a2 2 0 0 0 2 -2v-7M9 21v-6a2 2 0 0 1 2 -2h2a2 2 0 0 1 2 2v6',
  },
  亮度加: {
    line: 'M8 12a4 4 0 1 0 8 0a4 4 0 1 0 -8 0M12 4.5v-2M17.3 6.7l1.4 -1.4M19.5 12h2M17.3 17.3l1.4 1.4M12 19.5v2M6.7 17.3l-1.4 1.4M4.5 12h-2M6.7 6.7l-1.4 -1.4',
  },
  亮度减: {
    line: 'M9 12a3 3 0 1 0 6 0a3 3 0 1 0 -6 0M12 5v.01M17 7v.01M19 12v.01M17 17v.01M12 19v.01M7 17v.01M5 12v.01M7 7v.01',
  },
  刷新: { line: 'M20 11a8.1 8.1 0 0 0 -15.5 -2m-.5 -4v4h4M4 13a8.1 8.1 0 0 0 15.5 2m.5 4v-4h-4' },
  放大: { line: `${lens}M7 10h6M10 7v6` },
  缩小: { line: `${lens}M7 10h6` },
  麦克风开关: {
    line: 'M3 3l18 18M9 5a3 3 0 0 1 6 0v5a3 3 0 0 1 -.13 .874m-2 2a3 3 0 0 1 -3.87 -2.872v-1M5 10a7 7 0 0 0 10.846 5.85m2 -2a6.967 6.967 0 0 0 1.152 -3.85M8 21h8M12 17v4',
  },
  鼠标右键: { line: mouseButtons, fill: 'M12 3a6 6 0 0 1 6 6v2h-6z' },
  鼠标左键: { line: mouseButtons, fill: 'M12 3a6 6 0 0 0 -6 6v2h6z' },
  鼠标滚轮点击: { line: mouseBody, fill: 'M10.25 8a1.75 1.75 0 0 1 3.5 0v3a1.75 1.75 0 0 1 -3.5 0z' },
  鼠标前进: { line: `${mouseBody}M12 6.25v1.5M10.5 11l3.25 3.25l-3.25 3.25` },
  鼠标后退: { line: `${mouseBody}M12 6.25v1.5M13.5 11l-3.25 3.25l3.25 3.25` },
  鼠标滚轮向上: { line: `${mouseBody}M12 14v-7M9.5 9.25l2.5 -2.5l2.5 2.5` },
  鼠标滚轮向下: { line: `${mouseBody}M12 7v7M9.5 11.75l2.5 2.5l2.5 -2.5` },
  选择照片: {
    line: 'M15 8h.01M3 6a3 3 0 0 1 3 -3h12a3 3 0 0 1 3 3v12a3 3 0 0 1 -3 3h-12a3 3 0 0 1 -3 -3zM3 16l5 -5c.928 -.893 2.072 -.893 3 0l5 5M14 14l1 -1c.928 -.893 2.072 -.893 3 0l3 3',
  },
  加帧: { line: `${openFrame}M15.5 19h6M18.5 16v6` },
  减帧: { line: `${openFrame}M15.5 19h6` },
  复制上一帧: {
    line: 'M7 9.667a2.667 2.667 0 0 1 2.667 -2.667h8.666a2.667 2.667 0 0 1 2.667 2.667v8.666a2.667 2.667 0 0 1 -2.667 2.667h-8.666a2.667 2.667 0 0 1 -2.667 -2.667zM4.012 16.737a2.005 2.005 0 0 1 -1.012 -1.737v-10c0 -1.1 .9 -2 2 -2h10c.75 0 1.158 .385 1.5 1',
  },
  撤回: { line: 'M9 14l-4 -4l4 -4M5 10h11a4 4 0 1 1 0 8h-1' },
  恢复: { line: 'M15 14l4 -4l-4 -4M19 10h-11a4 4 0 1 0 0 8h1' },
  清空当前帧: { line: `${frame}M9.5 9.5l5 5m0 -5l-5 5` },
  删除所有帧: {
    line: 'M4 7h16M10 11v6M14 11v6M5 7l1 12a2 2 0 0 0 2 2h8a2 2 0 0 0 2 -2l1 -12M9 7v-3a1 1 0 0 1 1 -1h4a1 1 0 0 1 1 1v3',
  },
  画笔: {
    line: 'M3 21v-4a4 4 0 1 1 4 4zM21 3a16 16 0 0 0 -12.8 10.2M21 3a16 16 0 0 1 -10.2 12.8M10.6 9a9 9 0 0 1 4.4 4.4',
  },
  画笔颜色: {
    line: 'M12 21a9 9 0 0 1 0 -18c4.97 0 9 3.582 9 8c0 1.06 -.474 2.078 -1.318 2.828c-.844 .75 -1.989 1.172 -3.182 1.172h-2.5a2 2 0 0 0 -1 3.75a1.3 1.3 0 0 1 -1 2.25',
    fill: 'M7 10.5a1.5 1.5 0 1 0 3 0a1.5 1.5 0 1 0 -3 0M11 7.5a1.5 1.5 0 1 0 3 0a1.5 1.5 0 1 0 -3 0M15 10.5a1.5 1.5 0 1 0 3 0a1.5 1.5 0 1 0 -3 0',
  },
  橡皮擦: {
    line: 'M19 20h-10.5l-4.21 -4.3a1 1 0 0 1 0 -1.41l10 -10a1 1 0 0 1 1.41 0l5 5a1 1 0 0 1 0 1.41l-9.2 9.3M18 13.3l-6.3 -6.3',
  },
  按键层切换: { line: 'M12 4l-8 4l8 4l8 -4zM4 12l8 4l8 -4M4 16l8 4l8 -4' },
  枪械切换加: { line: `${pistol}M14.5 17.5h6M17.5 14.5v6` },
  枪械切换减: { line: `${pistol}M14.5 17.5h6` },
  枪械切换循环: { line: `${pistol}M20.5 16.5a3.2 3.2 0 1 0 .2 2M20.8 14.2v2.4h-2.4` },
  DPI加: { line: `${dpiHigh}M9 18.5h6M12 15.5v6` },
  DPI减: { line: `${dpiHigh}M9 18.5h6` },
  DPI: { line: dpiLow },
  Profile加: { line: `${sheet}M12 11v6M9 14h6` },
  Profile减: { line: `${sheet}M9 14h6` },
  右键瞬狙: { line: 'M4 12a8 8 0 1 0 16 0a8 8 0 1 0 -16 0M12 2v6M12 16v6M2 12h6M16 12h6M12 12v.01' },
  倒计时: { line: 'M5 13a7 7 0 1 0 14 0a7 7 0 0 0 -14 0M12 13v-3.5M12 13l2.5 1.5M17 8l1 -1M14 3h-4' },
} satisfies Record<string, ArtSymbol>;

/**
 * The union of the literal names above. It stays exact because the table uses `satisfies`; an
 * annotation as Record<string, ArtSymbol> would widen it to any string.
 */
export type KeySymbolName = keyof typeof keySymbols;
