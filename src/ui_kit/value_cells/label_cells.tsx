import { areFullSize, getStrings } from '../../JSON';
import { type ArtBuilder, artCellFactory } from '../art/art_cells';
import { setAttribute, setStyle } from '../art/dom_helper';
import { releaseOnly, useArtCell, useDivRef } from '../art/use_art_cell';
import { FlexBox } from '../layout/flex_box';
import { fitSvgText } from '../text/fit_svg_text';
import { valueCellArtTable } from './value_cell_art';

export interface LabelCellProps {
  onClick?: () => void;
}

/** Most of them only label the slot beside them. */
const cursorFor = (onClick?: () => void) => ({ cursor: onClick && 'pointer' });

function labelCell(build: ArtBuilder<'default'>, textKey: '按住' | '单击') {
  return function LabelCell({ onClick }: LabelCellProps) {
    const text = getStrings()[textKey] || textKey;
    const ref = useDivRef();
    useArtCell({
      ref,
      onInit: build,
      onRefresh: (cell) => {
        const scale = window.innerWidth <= 1280 ? 0.7 : 1;
        // At least 10 px on the screen, 8 in a narrow window, also where the page draws all of it smaller.
        const pageZoom = Math.min(1, ref.current!.currentCSSZoom);
        const size = areFullSize('texts') ? 14 : Math.min(14, (scale < 1 ? 8 : 10) / (scale * pageZoom));
        setStyle(cell.root!, 'transform', `scale(${scale})`);
        // Two words stand one below the other: side by side they would be too small to read.
        const [word = '', ...others] = text.split(' ');
        const lines = [word, others.join(' ')];
        const rise = lines[1] ? 0.6 * size : 0;
        const title = cell.show(({ default: only }) => only)!.id.title;
        [...title.children].forEach((span, index) => {
          setAttribute(span, 'y', 38 + (index === 0 ? -rise : rise));
          fitSvgText(span as SVGTSpanElement, lines[index] ?? '', { width: 52, size, weight: 500 });
        });
      },
      onCleanup: releaseOnly,
    });
    return <FlexBox divRef={ref} style={cursorFor(onClick)} onClick={onClick} />;
  };
}

const builders = artCellFactory(valueCellArtTable);

export const HoldLabelCell = labelCell(builders.cell_高级键_按住, '按住');
export const TapLabelCell = labelCell(builders.cell_高级键_单击, '单击');

const slots = { 1: builders.cell_高级键_SnapKey_按键1, 2: builders.cell_高级键_SnapKey_按键2 };

/** The digit beside a binding slot of a SnapKey pair; it is part of the picture. */
export function SnapKeySlotCell({ slot, onClick }: LabelCellProps & { slot: keyof typeof slots }) {
  const ref = useDivRef();
  useArtCell({ ref, onInit: slots[slot], onCleanup: releaseOnly });
  return <FlexBox divRef={ref} style={cursorFor(onClick)} onClick={onClick} />;
}
