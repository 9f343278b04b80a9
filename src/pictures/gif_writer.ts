/*
 * Turns RGBA frames into the bytes of a GIF through gifenc. Frames are stored in the order of the
 * add calls, and finish comes after the last. Each frame carries its own palette, to which its
 * pixels are then matched.
 */
import { applyPalette, GIFEncoder, quantize } from 'gifenc';

const mostColours = 256;

/** Puts a GIF together, frame by frame. Colours stay exact as long as a frame has no more than 256 of them. */
export class GifWriter {
  private readonly encoder = GIFEncoder();

  /** `delay` in milliseconds. */
  add({ data, width, height }: ImageData, delay: number): void {
    const palette = exactPalette(data) ?? quantize(data, mostColours);
    this.encoder.writeFrame(indicesOf(data, palette), width, height, { palette, delay });
  }

  finish(): Uint8Array<ArrayBuffer> {
    this.encoder.finish();
    // Copies the bytes into an array with a buffer of its own.
    return Uint8Array.from(this.encoder.bytes());
  }
}

type Palette = number[][];

/**
 * Packs a colour into one number, which Set and Map compare by value: 255, 128, 0 gives 0xff8000.
 * Alpha is ignored.
 */
const colourAt = (data: ArrayLike<number>, at: number) =>
  (data[at]! << 16) | (data[at + 1]! << 8) | data[at + 2]!;
const parts = (colour: number) => [colour >> 16, (colour >> 8) & 0xff, colour & 0xff];

function exactPalette(data: ArrayLike<number>): Palette | undefined {
  const colours = new Set<number>();
  for (let at = 0; at < data.length; at += 4) {
    colours.add(colourAt(data, at));
    // Stops at the 257th colour, and add falls back to quantize.
    if (colours.size > mostColours) return undefined;
  }
  return [...colours].map(parts);
}

function indicesOf(data: Uint8ClampedArray, palette: Palette): Uint8Array {
  const places = new Map(palette.map(([r, g, b], place) => [(r! << 16) | (g! << 8) | b!, place]));
  const indices = new Uint8Array(data.length / 4);
  for (let pixel = 0; pixel < indices.length; pixel += 1) {
    const place = places.get(colourAt(data, 4 * pixel));
    // A colour without an exact entry means a reduced palette, so the whole frame is matched to
    // the nearest entries instead.
    if (place === undefined) return applyPalette(data, palette);
    indices[pixel] = place;
  }
  return indices;
}
