/*
 * Draws one tile for a switch type: a coloured square with its index, and the name below. The
 * pointer hooks and the props pick one of the art's three states at each refresh, then colour,
 * index and name are written into that state's own parts. Nothing is kept between refreshes but
 * the cell itself.
 */
import { areFullSize } from '../../JSON';
import { artCellFactory } from '../art/art_cells';
import { domHelper, setAttribute } from '../art/dom_helper';
import { releaseOnly, useArtCell, useDivRef } from '../art/use_art_cell';
import { brightnessOf } from '../colour/brightness';
import { useHover, usePressed } from '../hooks/pointer';
import { useControl } from '../hooks/use_control';
import { toHexColor } from '../layout/colours';
import { FlexBox } from '../layout/flex_box';
import { surroundings } from '../surroundings';
import { fitSvgText } from '../text/fit_svg_text';
import { valueCellArtTable } from './value_cell_art';

const buildTile = artCellFactory(valueCellArtTable).cell_磁轴轴体;

const shortNames = { width: 80, size: 16, weight: 400 };
/** They reach beyond their tile: pages leave more room between the tiles where names are long. */
const longNames = { width: 124, size: 12, weight: 400 };

export interface SwitchTypeCellProps {
  /** name of the switch type */
  type?: string;
  displayText?: string;
  /** text of the index */
  number?: string;
  press?: boolean;
  onClick?: () => void;
}

export function SwitchTypeCell(props: SwitchTypeCellProps) {
  const { type = '', displayText = '', number = '', press = false, onClick } = props;
  const ref = useDivRef();
  const hovered = useHover(ref);
  const pressed = usePressed(ref);
  useControl(ref, { name: displayText, isCurrent: press });
  useArtCell({
    ref,
    onInit: buildTile,
    onRefresh: (cell) => {
      // A chosen tile keeps its frame under the pointer, because press is asked before hover.
      const state = cell.show((states) =>
        press || pressed ? states.press : hovered ? states.hover : states.default,
      );
      const { fill, number: index, name } = state!.id;
      // A type that the dictionary doesn't know is drawn with colour 0.
      const colour = surroundings.轴体颜色字典[type] ?? 0;
      domHelper.svg_fillRect(fill, toHexColor(colour));
      domHelper.setText(index, number);
      // The index is painted on the fill, so it turns dark once the fill's brightness passes 160.
      setAttribute(
        index,
        'fill',
        brightnessOf(colour) > 160 ? 'var(--color-text-dark)' : 'var(--color-text-default)',
      );
      fitSvgText(name, displayText, areFullSize('switch names') ? shortNames : longNames);
    },
    onCleanup: releaseOnly,
  });
  const maxWidth = areFullSize('texts') ? 80 : 70;
  // The wrapper keeps the mouse event from the caller, and a missing onClick does nothing.
  return <FlexBox divRef={ref} style={{ maxWidth, cursor: 'pointer' }} onClick={() => onClick?.()} />;
}
