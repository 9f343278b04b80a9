import type { KeyboardUiInfo } from '../../keys';
import { type ArtDescriptor, svgArt } from '../../ui_kit';
import { drawCapLabel, layOutCapLabel } from '../helpers/cap_label';

/** The keys of a board, each with the bar that shows how far it is calibrated: the rectangle with an id. */
export function calibrationArt({ width, height, layout }: KeyboardUiInfo): ArtDescriptor<'calibration'> {
  const keys = Object.entries(layout).filter(([, { type }]) => type === 'key');
  const drawings = keys.map(([key, { x, y, width: w, height: h, displayText }]) => {
    const label = layOutCapLabel(displayText[0] || key, w, h);
    const bar = `x="${x + 3}" y="${y + 3}" width="${w - 6}" height="${h - 6}" rx="4"`;
    return [
      `<g id="#${key}">`,
      `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="6" fill="#3E3E3E" />`,
      `<rect id="bar_${key}" ${bar} fill="#74EBD5" />`,
      drawCapLabel(label, x + w / 2, y),
      '</g>',
    ].join('');
  });
  return svgArt(width, height, { calibration: drawings.join('') });
}
