import { calculateAutoSize, type Size } from './screen_pixels';

export type Canvas2D = CanvasRenderingContext2D;

export function createCanvas(width: number, height: number): HTMLCanvasElement {
  return Object.assign(document.createElement('canvas'), { width, height });
}

/** For canvases whose pixels are read again and again. Photos shrink to a fiftieth, which shows with less quality. */
export function contextOf(canvas: HTMLCanvasElement): Canvas2D {
  const context = canvas.getContext('2d', { willReadFrequently: true })!;
  context.imageSmoothingQuality = 'high';
  return context;
}

/** Fails when the source holds no picture that the browser can read. */
export async function loadPicture(source: string): Promise<HTMLImageElement> {
  const image = new Image();
  image.src = source;
  await image.decode();
  return image;
}

export function drawFitted(context: Canvas2D, image: CanvasImageSource & Size, W: number, H: number): void {
  const { x, y, w, h } = calculateAutoSize(image, W, H);
  context.drawImage(image, x, y, w, h);
}

/** A picture of exactly these pixels, alpha included. */
export async function bitmapToImage(
  bitmap: Size & { readonly data: ArrayLike<number> },
): Promise<HTMLImageElement> {
  const { width, height, data } = bitmap;
  const canvas = createCanvas(width, height);
  contextOf(canvas).putImageData(new ImageData(Uint8ClampedArray.from(data), width, height), 0, 0);
  return loadPicture(canvas.toDataURL());
}
