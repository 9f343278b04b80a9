import type { KeyboardUiInfo } from '../../../keys';
import type { LightFrame } from '../../device_state/light';
import { coloursOf } from './light_frames';

/** px, as every list of works expects it */
const width = 100;
const height = 33;
const plate = 0x20232c;

/** The frames as a PNG of the first one, or as a GIF of all that plays for ever. */
export async function drawPreview(
  frames: readonly LightFrame[],
  board: KeyboardUiInfo,
  type: 'png' | 'gif',
): Promise<Uint8Array<ArrayBuffer>> {
  if (type === 'png') return encodePng(drawFrame(frames[0]!, board));
  const [{ encode }, { default: workerUrl }] = await Promise.all([
    import('modern-gif'),
    import('modern-gif/worker?url'),
  ]);
  // This encoder keeps only what changes from frame to frame: `GifWriter` makes files ten times as large. It works in
  // a thread of its own, since 255 frames take most of a second.
  const pictures = frames.map((frame) => ({ data: drawFrame(frame, board), delay: gifDelay(frame.delay) }));
  return new Uint8Array(await encode({ workerUrl, width, height, frames: pictures, looped: true }));
}

/** The file counts in hundredths of a second, and takes 0 for "as fast as you like". */
export const gifDelay = (delay: number) => Math.max(1, Math.round(delay / 10)) * 10;

async function encodePng(pixels: Uint8ClampedArray<ArrayBuffer>): Promise<Uint8Array<ArrayBuffer>> {
  const canvas = new OffscreenCanvas(width, height);
  canvas.getContext('2d')!.putImageData(new ImageData(pixels, width, height), 0, 0);
  return new Uint8Array(await (await canvas.convertToBlob()).arrayBuffer());
}

/** RGBA. Flat faces in whole pixels: a frame has no more colours than keys, and a GIF can name them all. */
export function drawFrame(frame: LightFrame, board: KeyboardUiInfo): Uint8ClampedArray<ArrayBuffer> {
  const scale = Math.min(width / board.width, height / board.height);
  const column = (x: number) => Math.round((width - board.width * scale) / 2 + x * scale);
  const line = (y: number) => Math.round((height - board.height * scale) / 2 + y * scale);

  const pixels = new Uint32Array(width * height).fill(pixelOf(plate));
  const colours = coloursOf(frame);
  for (const [key, { type, ...face }] of Object.entries(board.layout)) {
    if (type !== 'key') continue;
    const pixel = pixelOf(colours.get(key) ?? 0);
    const [left, right] = [column(face.x), column(face.x + face.width)];
    // The last pixel stays free, or neighbours would run together.
    for (let y = line(face.y); y < line(face.y + face.height) - 1; y += 1)
      pixels.fill(pixel, y * width + left, y * width + right - 1);
  }
  return new Uint8ClampedArray(pixels.buffer);
}

/** With the bytes in the order in which they lie in the memory. */
const pixelOf = (rgb: number) =>
  (0xff000000 | ((rgb & 0xff) << 16) | (rgb & 0xff00) | ((rgb >> 16) & 0xff)) >>> 0;
