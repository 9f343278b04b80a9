import { framesOfGif } from './gif_frames';
import type { Size } from './screen_pixels';

/** A work for a screen has a hundredth of it; a browser takes four bytes for each, in every frame. */
const mostPixels = 4_000_000;

/**
 * A picture that may be shown without further thought, although a stranger has made it. Nothing for what is neither
 * PNG nor GIF; throws for one that would fill the memory as soon as it is decoded.
 */
export function smallPicture(file: Uint8Array): Blob | undefined {
  const png = sizeOfPng(file);
  const gif = png ? undefined : gifIn(file);
  const size = png ?? (gif && sizeOfGif(gif));
  if (!size) return undefined;
  if (!size.width || !size.height || size.width * size.height > mostPixels)
    throw new Error('The picture is too large.');
  return new Blob([(gif ?? file) as Uint8Array<ArrayBuffer>], { type: gif ? 'image/gif' : 'image/png' });
}

const viewOf = ({ buffer, byteOffset, byteLength }: Uint8Array) =>
  new DataView(buffer, byteOffset, byteLength);

const startsWith = (file: Uint8Array, start: string) =>
  [...start].every((char, at) => file[at] === char.charCodeAt(0));

function sizeOfPng(file: Uint8Array): Size | undefined {
  if (file.length < 24 || !startsWith(file, '\x89PNG\r\n\x1a\n')) return undefined;
  const view = viewOf(file);
  return { width: view.getUint32(16), height: view.getUint32(20) };
}

const gifHead = 13;

/** Some programs write something of their own before the file begins. */
export function gifIn(file: Uint8Array): Uint8Array<ArrayBuffer> | undefined {
  const start = new TextDecoder('latin1').decode(file).search(/GIF8[79]a/);
  return start >= 0 && start + gifHead <= file.length ? file.slice(start) : undefined;
}

/** Browsers enlarge a GIF until it holds its first frame. */
export function sizeOfGif(file: Uint8Array<ArrayBuffer>): Size {
  const view = viewOf(file);
  const [width, height] = [view.getUint16(6, true), view.getUint16(8, true)];
  const first = framesOfGif(file).next().value;
  if (!first) return { width, height };
  return { width: Math.max(width, first.x + first.width), height: Math.max(height, first.y + first.height) };
}
