import { type SvgTextLook, svgText } from '../art/drawing';

/** A text around (x, y), which stays there when it gets longer or smaller. */
export function centredText(look: Omit<SvgTextLook, 'anchor'>) {
  return svgText({ ...look, anchor: 'middle' }).replace('<text', '<text dominant-baseline="central"');
}
