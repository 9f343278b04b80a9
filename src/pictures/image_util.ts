import { bitmapToImage, contextOf, createCanvas, drawFitted, loadPicture } from './canvas';
import {
  calculateAutoSize,
  calculateDataPos,
  cImageDataToScreenData,
  type ScreenPixel,
} from './screen_pixels';

export const pngMark = 'data:image/png;base64,';

/** An opaque black PNG. */
function getBlackPic(w: number, h: number): string {
  const canvas = createCanvas(w, h);
  const context = contextOf(canvas);
  context.fillStyle = '#000000';
  context.fillRect(0, 0, w, h);
  return canvas.toDataURL();
}

/** The picture on a raster of exactly the screen's size. Alpha is dropped, not blended. */
async function base64ToCImageData(source: string, W: number, H: number): Promise<ScreenPixel[]> {
  const context = contextOf(createCanvas(W, H));
  drawFitted(context, await loadPicture(source), W, H);
  const { data } = context.getImageData(0, 0, W, H);
  return Array.from({ length: W * H }, (_, at) => ({
    x: at % W,
    y: Math.floor(at / W),
    rgb: (data[4 * at]! << 16) | (data[4 * at + 1]! << 8) | data[4 * at + 2]!,
  }));
}

/** How pictures are kept, and the form in which they travel to the small screens of devices. */
export const ImageUtil = {
  pngMark,
  gifMark: 'data:image/gif;base64,',
  svgMark: 'data:image/svg+xml;base64,',
  /** Between the frames of a saved light effect and its preview picture. */
  jsonImageSourceSeparator: '|||IMG_DATA_START|||',
  calculateAutoSize,
  getBlackPic,
  bitmapToImage,
  calculateDataPos,
  base64ToCImageData,
  cImageDataToScreenData,
};
