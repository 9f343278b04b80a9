/** The store's colours are numbers 0xRRGGBB. */
export function toHexColor(colour: number): string {
  return `#${channelsOf(colour)
    .map((channel) => channel.toString(16).padStart(2, '0'))
    .join('')}`;
}

/** The colour is a number 0xRRGGBB or a text "#RRGGBB". */
export function toRgbaColor(colour: number | string, alpha: number): string {
  const number = typeof colour === 'number' ? colour : Number.parseInt(colour.slice(1, 7), 16);
  return `rgba(${channelsOf(number).join(',')},${alpha})`;
}

function channelsOf(colour: number) {
  return [(colour >> 16) & 255, (colour >> 8) & 255, colour & 255];
}
