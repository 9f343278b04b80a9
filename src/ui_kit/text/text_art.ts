/*
 * Defines the looks of the interface's texts as HTML art, each with a single `default` state. An
 * entry fixes size, weight and colour around an empty part named `title`; the words are not part
 * of the art.
 */
import { htmlArt, textStyle } from '../art/drawing';
import { palette } from '../art/palette';

const line = 'display:inline-flex;gap:10px;';
const title = (style: string) => `<div id="#title" style="${style}"></div>`;

/**
 * `box` replaces the inline row altogether: the red body text passes a fixed 175 by 23px box and
 * so has neither the flex layout nor the gap.
 */
function textArt(size: number, weight: 400 | 500, colour: string, box = line) {
  return htmlArt({ default: { style: box, content: title(textStyle(size, weight, colour)) } });
}

export const textArtTable = {
  text_一级标题栏: textArt(20, 500, palette.grey),
  text_一级标题栏_高亮: textArt(20, 500, palette.dark),
  text_二级标题栏: textArt(18, 400, palette.white),
  text_二级标题栏_高亮: textArt(18, 500, `var(--2, ${palette.highlight})`),
  text_小标题: textArt(18, 400, palette.dark),
  text_左侧菜单栏标题: textArt(14, 500, palette.white),
  text_左侧菜单栏标题_高亮: textArt(14, 500, palette.dark),
  text_提示文本: textArt(14, 400, palette.red),
  text_正文内容: textArt(16, 400, palette.dark),
  text_正文内容_红字: textArt(16, 400, palette.red, 'width:175px;height:23px;flex-shrink:0;'),
  text_正文内容_黑底白字: htmlArt({
    default: {
      style: `${line}align-items:flex-start;`,
      content: `<div style="display:flex;align-items:center;justify-content:center">${title(textStyle(16, 400, palette.white))}</div>`,
    },
  }),
  text_设备型号: textArt(24, 500, palette.white),
  text_辅助内容: textArt(14, 400, palette.dark),
};
