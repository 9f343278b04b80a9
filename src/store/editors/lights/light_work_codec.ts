import { deflateRaw, fromBase64, inflateRaw, toBase64 } from '../../../common';
import { ImageUtil } from '../../../pictures';
import type { LightFrame } from '../../device_state/light';

const { jsonImageSourceSeparator: separator } = ImageUtil;
/** Far above 255 frames of the largest board with their preview. */
const mostInflatedBytes = 16 * 1024 * 1024;
const mostFrames = 255;
/** This program knows fewer. */
const mostKeys = 256;

export async function encodeLightWork(frames: readonly LightFrame[], preview: Uint8Array) {
  return deflateRaw(new TextEncoder().encode(JSON.stringify(frames) + separator + toBase64(preview)));
}

/** Rejects when the bytes are no light effect that a keyboard could show. */
export async function decodeLightWork(data: Uint8Array): Promise<LightFrame[]> {
  const text = new TextDecoder().decode(await inflateRaw(data, mostInflatedBytes));
  const end = text.indexOf(separator);
  const frames: unknown = JSON.parse(text.slice(0, Math.max(end, 0)));
  if (!Array.isArray(frames) || frames.length > mostFrames) throw new Error('This is no light effect.');
  return frames.map(readFrame);
}

/** The picture that was saved with the frames. */
export async function decodePreview(data: Uint8Array): Promise<Uint8Array<ArrayBuffer>> {
  const text = new TextDecoder().decode(await inflateRaw(data, mostInflatedBytes));
  return Uint8Array.from(fromBase64(text.slice(text.indexOf(separator) + separator.length)));
}

/** Works come from other people as well: nothing but what a frame consists of gets in. */
function readFrame({ allKey, delay }: LightFrame): LightFrame {
  if (allKey.length > mostKeys) throw new Error('No keyboard has so many keys.');
  const keys = Array.from(allKey, ({ key, rgb }) => {
    if (typeof key !== 'string') throw new Error('A key has no name.');
    return { key, rgb: wholeNumber(rgb, 0xffffff) };
  });
  return { allKey: keys, delay: wholeNumber(delay, 0xff) };
}

function wholeNumber(value: unknown, most: number): number {
  if (Number.isInteger(value) && (value as number) >= 0 && (value as number) <= most) return value as number;
  throw new Error(`${value} is no number from 0 to ${most}.`);
}
