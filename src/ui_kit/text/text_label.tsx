import { type CSSProperties, type MouseEventHandler, useMemo } from 'react';
import { areFullSize } from '../../JSON';
import { type ArtBuilder, artCellFactory, pickByPrefix } from '../art/art_cells';
import { domHelper, setStyle } from '../art/dom_helper';
import { createTypedWidget } from '../art/typed_widget';
import { useArtCell, useDivRef } from '../art/use_art_cell';
import { useHover, usePressed } from '../hooks/pointer';
import { FlexBox } from '../layout/flex_box';
import { steadyWidget } from '../steady_widget';
import { textArtTable } from './text_art';

export interface TextLabelProps {
  text?: string;
  /** keeps line breaks and wraps */
  wrap?: boolean;
  /** of the title, in px */
  width?: number;
  textOverflow?: CSSProperties['textOverflow'];
  /** of the label's box; font family, font size and colour also reach the text */
  style?: CSSProperties;
  /** only the colour is used */
  hoverStyle?: CSSProperties;
  pressStyle?: CSSProperties;
  onClick?: MouseEventHandler<HTMLDivElement>;
}

export function textLabelRenderer(builder: ArtBuilder<'default'>) {
  return steadyWidget(function TextOfStyle(props: TextLabelProps) {
    const { text, wrap, width, textOverflow, style, hoverStyle, pressStyle, onClick } = props;
    const ref = useDivRef();
    const hovered = useHover(ref);
    const pressed = usePressed(ref);
    const isFullSize = areFullSize('texts');
    const scale = useMemo(() => textScale(isFullSize), [isFullSize]);

    useArtCell({
      ref,
      onInit: (container) => {
        const cell = builder(container);
        // Further lines begin where the first one does, also in Arabic, unless they are centred.
        const textAlign = wrap && getComputedStyle(container).textAlign === 'left' ? 'start' : '';
        for (const { root, id } of cell.arr) {
          if (!root) continue;
          root.style.whiteSpace = wrap ? '' : 'nowrap';
          root.style.width = '';
          id.title.style.textAlign = textAlign;
          if (width !== undefined) id.title.style.width = `${width}px`;
          if (textOverflow) Object.assign(id.title.style, { overflow: 'hidden', textOverflow });
        }
        return cell;
      },
      onRefresh: (cell) => {
        const { title } = cell.status.default.id;
        domHelper.setText(title, text ?? '');
        if (style?.fontFamily) setStyle(title, 'fontFamily', style.fontFamily);
        const size = pixelsOf(style?.fontSize);
        if (size !== undefined) setStyle(title, 'fontSize', `${isFullSize ? size : smaller(size)}px`);
        const colour = (hovered && hoverStyle?.color) || (pressed && pressStyle?.color) || style?.color;
        if (style?.color && colour) {
          setStyle(title, 'color', colour);
          setStyle(cell.root!, 'color', colour);
        }
        setStyle(cell.root!, 'fontSize', `${16 * scale}px`);
      },
      onCleanup: (cell) => {
        cell.root?.removeAttribute('style');
        cell.status.default.id.title?.removeAttribute('style');
      },
    });

    return (
      <FlexBox
        divRef={ref}
        onClick={onClick}
        style={{ whiteSpace: wrap ? 'pre-wrap' : 'nowrap', ...style }}
      />
    );
  });
}

export const TextLabel = createTypedWidget(textLabelRenderer)(
  pickByPrefix(artCellFactory(textArtTable), 'text_'),
);

function textScale(isFullSize: boolean) {
  const [small, middle, large] = isFullSize ? [0.8, 0.9, 1] : [0.7, 0.8, 0.9];
  if (window.innerWidth <= 1280) return small;
  return window.innerWidth <= 1440 ? middle : large;
}

const smallestLegible = 12;

/** What needs many letters gets less room for each, but none becomes too small to read. */
function smaller(size: number) {
  return Math.max(size * 0.8, Math.min(size, smallestLegible));
}

/** A size in px, given as a number or as a text; other units reach the label's box alone. */
function pixelsOf(size: CSSProperties['fontSize']): number | undefined {
  if (typeof size === 'number') return size;
  const pixels = size?.match(/^([\d.]+)px$/)?.[1];
  return pixels === undefined ? undefined : Number(pixels);
}
