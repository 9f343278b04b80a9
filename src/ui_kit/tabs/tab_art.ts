/*
 * Builds the drawings of the tabs: HTML cards for the main tabs and SVG labels with an edge bar
 * for the side tabs. The widgets look up parts by the names given here, such as `text`, `text_cn`
 * and `text_en`, and replace the sample texts, so a renamed part must be renamed there as well.
 */
import { gradient, htmlArt, svgArt, svgText, textStyle } from '../art/drawing';
import { palette } from '../art/palette';

/**
 * With `none` as underline the line still takes its 5px, so the label does not jump when the tab
 * becomes current.
 */
function mainTab(background: string, colour: string, underline: string) {
  const text = `<div id="#text" style="${textStyle(20, 500, colour)}">自定义按键</div>`;
  const line = `<div id="#underline" style="width:100%;height:5px;border-radius:5px;background:${underline}"></div>`;
  const card = 'flex-direction:column;gap:2px;padding:14px 45px;border-radius:12px 12px 0 0;';
  return { style: `${card}background:${background};`, content: text + line };
}

interface SideTab {
  bar?: string;
  labelY: number;
  label: string;
  weight?: 400 | 500;
  abbreviation: string;
}

/** The widget reads where the label begins from its one span, so the span keeps its place. */
function sideTab({ bar, labelY, label, weight, abbreviation }: SideTab) {
  // The bar is 4 wide, which leaves a gap of 4 before the label. Without a bar the label starts at
  // the edge.
  const x = bar ? 8 : 0;
  const shade = gradient(1, undefined, 'x1="0" y1="0" x2="0" y2="1"');
  // Only the drawing whose bar is filled with the gradient carries its definition. The comparison
  // relies on `gradient(1)` giving the same url with and without the further arguments.
  const definition = bar === shade.url ? shade.definition : '';
  const edge = bar ? `<rect width="4" height="38" rx="2" fill="${bar}" />` : '';
  const title = svgText({ part: 'text_cn', x, y: labelY, size: 18, weight, colour: label, text: '动态键程' });
  const line = svgText({ part: 'text_en', x, y: 34.732, size: 12, colour: abbreviation, text: 'DKS' });
  return definition + edge + title + line;
}

/**
 * All three states share `labelY`, so a label moves only sideways between them.
 */
function sideTabArt(labelY: number, hovered: string, atRest: string) {
  return svgArt(90, 38, {
    current: sideTab({
      bar: gradient(1).url,
      labelY,
      label: palette.highlight,
      weight: 500,
      abbreviation: palette.lightGrey,
    }),
    hover: sideTab({ bar: palette.highlight, labelY, label: hovered, abbreviation: palette.grey }),
    default: sideTab({ labelY, label: atRest, abbreviation: palette.grey }),
  });
}

export const tabArtTable = {
  tab_主标签页: htmlArt({
    current: mainTab(
      palette.white,
      palette.dark,
      `linear-gradient(90deg, ${palette.highlight}, ${palette.lilac})`,
    ),
    default: mainTab('none', palette.grey, 'none'),
  }),
  tab_二级标签页_黑底白字: sideTabArt(20.848, palette.white, palette.white),
  tab_二级标签页_白底黑字: sideTabArt(18.848, palette.dark, palette.grey),
};
