/** One frame of a GIF: the place of its rectangle and a colour of the palette for each pixel, row by row. */
export interface GifFrame {
  x?: number;
  y?: number;
  width: number;
  height: number;
  pixels: number[];
  /** 0xRRGGBB, 256 at most. */
  palette: number[];
  /** The colour that lets the frame before show through. */
  transparent?: number;
  /** 1: the frame stays; 2: its rectangle is cleared; 3: what was there before comes back. */
  disposal?: number;
  /** Hundredths of a second. */
  delay?: number;
  isInterlaced?: boolean;
}

const word = (value: number) => [value & 0xff, value >> 8];

/** Writes GIFs with all that the format allows, without compressing them. */
export function gifFile(width: number, height: number, frames: readonly GifFrame[]): Buffer {
  const screen = [...word(width), ...word(height), 0, 0, 0];
  const forEver = [0x21, 0xff, 11, ...Buffer.from('NETSCAPE2.0'), 3, 1, 0, 0, 0];
  return Buffer.from([...Buffer.from('GIF89a'), ...screen, ...forEver, ...frames.flatMap(bytesOf), 0x3b]);
}

function bytesOf(frame: GifFrame): number[] {
  const { x = 0, y = 0, width, height, palette, transparent, disposal = 1, delay = 10, isInterlaced } = frame;
  const flags = (disposal << 2) | (transparent === undefined ? 0 : 1);
  const control = [0x21, 0xf9, 4, flags, ...word(delay), transparent ?? 0, 0];
  const colours = Array.from({ length: 256 }, (_, at) => palette[at] ?? 0);
  const place = [...word(x), ...word(y), ...word(width), ...word(height)];
  return [
    ...control,
    ...[0x2c, ...place, 0x80 | 7 | (isInterlaced ? 0x40 : 0)],
    ...colours.flatMap((rgb) => [rgb >> 16, (rgb >> 8) & 0xff, rgb & 0xff]),
    ...[8, ...blocks(codes(isInterlaced ? interlaced(frame) : frame.pixels)), 0],
  ];
}

function interlaced({ width, height, pixels }: GifFrame): number[] {
  const passes = [
    [0, 8],
    [4, 8],
    [2, 4],
    [1, 2],
  ] as const;
  return passes.flatMap(([first, step]) => {
    const rows: number[] = [];
    for (let row = first; row < height; row += step)
      rows.push(...pixels.slice(row * width, (row + 1) * width));
    return rows;
  });
}

const clear = 256;
const end = 257;

/** Codes of nine bits. The table is cleared before it could ask for longer ones. */
function codes(pixels: readonly number[]): number[] {
  const bytes: number[] = [];
  let [held, bits] = [0, 0];
  const put = (code: number) => {
    held |= code << bits;
    bits += 9;
    while (bits >= 8) {
      bytes.push(held & 0xff);
      held >>= 8;
      bits -= 8;
    }
  };
  for (const [at, pixel] of pixels.entries()) {
    if (at % 250 === 0) put(clear);
    put(pixel);
  }
  put(end);
  return [...bytes, held];
}

function blocks(bytes: readonly number[]): number[] {
  const result: number[] = [];
  for (let at = 0; at < bytes.length; at += 255) {
    const block = bytes.slice(at, at + 255);
    result.push(block.length, ...block);
  }
  return result;
}
