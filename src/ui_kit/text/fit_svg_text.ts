import { domHelper, setAttribute } from '../art/dom_helper';
import { fontArrivals } from '../theme/fonts';

interface TextRoom {
  /** in units of the drawing */
  width: number;
  size: number;
  weight: number;
}

/** What each text was last fitted for. Measuring makes the browser lay the page out, so it is done once. */
const fittedFor = new WeakMap<SVGTextContentElement, string>();

/** Writes a text, or a line of one, at its design's size, or smaller when it would leave its room. The text must be showing. */
export function fitSvgText(element: SVGTextContentElement, text: string, { width, size, weight }: TextRoom) {
  const task = [text, width, size, weight, fontArrivals()].join('|');
  if (fittedFor.get(element) === task) return;
  domHelper.setText(element, text);
  setAttribute(element, 'font-weight', weight);
  setAttribute(element, 'font-size', size);
  const length = element.getComputedTextLength();
  if (length > width) setAttribute(element, 'font-size', Math.floor((size * width * 10) / length) / 10);
  // A text that is not laid out yet has no length: it is measured again at the next refresh.
  if (length > 0 || text === '') fittedFor.set(element, task);
}
