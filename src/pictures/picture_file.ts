import { loadPicture } from './canvas';
import { type Gif, openGif } from './gif';
import type { Size } from './screen_pixels';
import { sizedSvg } from './sized_svg';

const mostPixels = 120_000_000;

/** A picture or animation that the user has chosen, known to be readable. */
export interface PictureFile extends Size {
  /** For an `<img>`, which shows an animation moving. */
  readonly source: string;
  readonly gif?: Gif;
  /** Draws a still picture into a rectangle. */
  draw(context: CanvasRenderingContext2D, x: number, y: number, w: number, h: number): Promise<void>;
  close(): void;
}

export const isGif = ({ type }: Blob) => type.includes('gif');
const isSvg = ({ type }: Blob) => type.includes('svg');

/** Fails when the file is damaged, is no picture, or would take too much memory. */
export async function openPictureFile(chosen: Blob): Promise<PictureFile> {
  const file = isSvg(chosen) ? await sizedSvg(chosen) : chosen;
  const source = URL.createObjectURL(file);
  let gif: Gif | undefined;
  const close = () => {
    gif?.close();
    URL.revokeObjectURL(source);
  };
  try {
    if (isGif(file)) gif = await openGif(new Uint8Array(await file.arrayBuffer()));
    const { width, height } = gif ?? (await sizeOf(source));
    if (width === 0 || height === 0 || width * height > mostPixels)
      throw new Error('The picture is too large.');
    if (!gif) (await shrink(file, source, 1, 1)).close();
    return {
      source,
      width,
      height,
      ...(gif && { gif }),
      async draw(context, x, y, w, h) {
        const bitmap = await shrink(file, source, w, h);
        context.drawImage(bitmap, x, y, w, h);
        bitmap.close();
      },
      close,
    };
  } catch (fault) {
    close();
    throw fault;
  }
}

/** An image element knows its size before a single pixel is decoded. */
function sizeOf(source: string): Promise<Size> {
  const image = new Image();
  return new Promise((resolve, reject) => {
    image.onload = () => resolve({ width: image.naturalWidth, height: image.naturalHeight });
    image.onerror = () => reject(new Error('The file is no picture.'));
    image.src = source;
  });
}

/** Decodes outside the page's own thread, which a large photo would stop for a second. */
async function shrink(file: Blob, source: string, w: number, h: number): Promise<ImageBitmap> {
  const options = {
    resizeWidth: Math.max(1, Math.round(w)),
    resizeHeight: Math.max(1, Math.round(h)),
    resizeQuality: 'high',
  } as const;
  // Drawings in lines have no pixels of their own, and take another way.
  return createImageBitmap(isSvg(file) ? await loadPicture(source) : file, options);
}
