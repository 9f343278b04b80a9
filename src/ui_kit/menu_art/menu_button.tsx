import type { ArtCell } from '../art/art_cell';
import { artCellFactory, releaseArtCell } from '../art/art_cells';
import { domHelper, setAttribute } from '../art/dom_helper';
import { useArtCell, useDivRef } from '../art/use_art_cell';
import { useHover } from '../hooks/pointer';
import { useControl } from '../hooks/use_control';
import { FlexBox } from '../layout/flex_box';
import { steadyWidget } from '../steady_widget';
import { fitSvgText } from '../text/fit_svg_text';
import * as art from './side_menu_art';

export interface MenuButtonProps {
  text: string;
  /** a picture of the side menu's sheets; another name shows none */
  icon?: string;
  isCurrent: boolean;
  onClick: () => void;
  /** in px */
  w?: number;
}

const { menu_侧边导航栏: buildEntry } = artCellFactory(art._menu_侧边导航栏);
const { menu_侧边导航栏_icon_default: buildWhite } = artCellFactory(art._menu_侧边导航栏_icon_default);
const { menu_侧边导航栏_icon_current: buildDark } = artCellFactory(art._menu_侧边导航栏_icon_current);

const menuWidth = 265;
/** Of the text in the art, and what stays free behind it. */
const textStart = 55;
const margin = 10;

/** One entry of the left menu. */
export const Menu_左侧导航按钮 = steadyWidget(function MenuButton(props: MenuButtonProps) {
  const { text, icon, isCurrent, onClick, w = menuWidth } = props;
  const ref = useDivRef();
  const isHovered = useHover(ref);
  useControl(ref, { name: text, isCurrent });

  useArtCell({
    ref,
    onInit: build,
    onRefresh: (cell) => {
      const shown = cell.show((state) => {
        if (isCurrent) return isHovered ? state.current_hover : state.current;
        return isHovered ? state.hover : state.default;
      })!;
      for (const picture of [cell.root, shown.root]) setAttribute(picture!, 'width', w);
      fitSvgText(shown.id.text, text, { width: w - textStart - margin, size: 14, weight: 500 });
      const { place, buildSheet } = shown.ext;
      showPicture(buildSheet(place), icon);
    },
    onCleanup: (cell) => {
      for (const { ext } of Object.values(cell.status)) releaseArtCell(ext.place);
    },
  });
  return <FlexBox divRef={ref} onClick={onClick} style={{ cursor: 'pointer' }} />;
});

/**
 * Notes where the art wants its picture, before a state is hidden: then it would have no size. The sheet of pictures
 * comes with the first showing of its state.
 */
function build(container: HTMLDivElement) {
  return buildEntry(container).map(({ root, id }) => {
    // In units of the drawing, which stay the same however the column is zoomed.
    const { x, y } = (id.icon as SVGGraphicsElement).getBBox();
    const place = document.createElementNS('http://www.w3.org/2000/svg', 'g');
    domHelper.svg_setTransformXY(place, x, y);
    id.icon.replaceWith(place);
    return { place, buildSheet: root!.id.startsWith('current') ? buildDark : buildWhite };
  });
}

function showPicture(sheet: ArtCell, name?: string) {
  if (name && Object.hasOwn(sheet.status, name)) sheet.show(() => name);
  else sheet.hideAll();
}
