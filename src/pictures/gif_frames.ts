import type { Size } from './screen_pixels';

/** One picture of a GIF. It may cover a part of the whole. */
export interface GifFrame extends Size {
  readonly x: number;
  readonly y: number;
  /** What becomes of it before the next one is drawn: 2 clears its place, 3 brings back what was there. */
  readonly disposal: number;
  /** in ms */
  readonly delay: number;
  /** A GIF that holds this picture alone. */
  readonly file: Blob;
}

const headSize = 13;
const descriptionSize = 10;

/** Where the file is damaged or cut off it ends, as it does in browsers. */
export function* framesOfGif(gif: Uint8Array<ArrayBuffer>): Generator<GifFrame, undefined> {
  const view = new DataView(gif.buffer, gif.byteOffset, gif.byteLength);
  const word = (place: number) => view.getUint16(place, true);
  const paletteSize = (flags: number) => (flags & 0x80 ? 3 * 2 ** ((flags & 7) + 1) : 0);
  const behindBlocks = (start: number) => {
    let place = start;
    while (gif[place]) place += 1 + gif[place]!;
    return place + 1;
  };

  let at = headSize + paletteSize(gif[10]!);
  const palette = gif.slice(headSize, at);
  let control = new Uint8Array(8);
  while (true) {
    const start = at;
    if (gif[start] === 0x21) {
      at = behindBlocks(start + 2);
      if (gif[start + 1] === 0xf9 && at < gif.length) control = gif.slice(start, at);
    } else if (gif[start] === 0x2c && start + descriptionSize <= gif.length) {
      const flags = gif[start + 9]!;
      at = behindBlocks(start + descriptionSize + paletteSize(flags) + 1);
      const size = gif.slice(start + 5, start + 9);
      const head = [gif.slice(0, 6), size, gif.slice(10, headSize), palette];
      const atItsCorner = [Uint8Array.of(0x2c, 0, 0, 0, 0), gif.slice(start + 5, at), Uint8Array.of(0x3b)];
      yield {
        x: word(start + 1),
        y: word(start + 3),
        width: word(start + 5),
        height: word(start + 7),
        disposal: (control[3]! >> 2) & 7,
        delay: 10 * (control[4]! | (control[5]! << 8)),
        file: new Blob([...head, ...(control[0] ? [control] : []), ...atItsCorner], { type: 'image/gif' }),
      };
      control = new Uint8Array(8);
    } else return;
  }
}
