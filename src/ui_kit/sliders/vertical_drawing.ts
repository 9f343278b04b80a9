import type { ArtCell, ArtStateRecord } from '../art/art_cell';
import { domHelper, setAttribute, setStyle } from '../art/dom_helper';
import { fitSvgText } from '../text/fit_svg_text';
import { thumbY } from './vertical_slider_art';

const trackWidth = 12;
const trackEndRadius = trackWidth / 2;

/**
 * Makes the picture as high as its container and gives that height in units of the drawing. The picture is
 * zoomed, so that it fills the very box on which the pointer is measured.
 */
export function fillHeight<State extends string>(
  cell: ArtCell<object, State>,
  shown: ArtStateRecord,
  container: Element,
  zoom: number,
) {
  setStyle(cell.root!, 'zoom', String(zoom));
  const height = container.clientHeight / zoom;
  for (const element of [cell.root!, shown.root!, shown.id.track]) setAttribute(element, 'height', height);
  return height;
}

interface TextPlace {
  str: string;
  /** from where the picture has the text beside the thumb */
  dx: number;
  dy: number;
  /** room for the longer line */
  width?: number;
}

/** Puts the thumb at y, and beside it the pointer and the two lines. */
export function placeThumb({ id }: ArtStateRecord, y: number, { str, dx, dy, width = 62 }: TextPlace) {
  setAttribute(id.thumb.firstElementChild, 'cy', y);
  domHelper.svg_setTransformY(id.pointer, y - thumbY);
  const lines = str.split('\n');
  [...id.text.children].forEach((span, index) => {
    fitSvgText(span, lines[index] ?? '', { width, size: 15, weight: 500 });
  });
  domHelper.svg_setTransformXY(id.text, dx, y - thumbY + dy);
}

export function fillTrack({ id }: ArtStateRecord, from: number, to: number) {
  setAttribute(id.fill, 'y', from);
  setAttribute(id.fill, 'height', Math.max(0, to - from));
}

/** The lowest part of a track, with its round end, as a path. */
export function trackEnd(x: number, trackHeight: number, height: number) {
  if (height <= 0) return '';
  const r = trackEndRadius;
  const top = trackHeight - height;
  if (height >= r) return `M${x} ${top}h${trackWidth}v${height - r}a${r} ${r} 0 0 1 ${-trackWidth} 0z`;
  const half = Math.sqrt(r * r - (r - height) ** 2);
  return `M${x + r - half} ${top}h${2 * half}a${r} ${r} 0 0 1 ${-2 * half} 0z`;
}
