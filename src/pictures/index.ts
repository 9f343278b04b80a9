export { contextOf, createCanvas, drawFitted, loadPicture } from './canvas';
export { type Gif, openGif, splitGifFrames } from './gif';
export { ImageUtil } from './image_util';
export { isGif, openPictureFile, type PictureFile } from './picture_file';
export type { ScreenPixel, ScreenRect } from './screen_pixels';
export { smallPicture } from './small_picture';

/** Loaded on first use. */
export const loadGifWriter = () => import('./gif_writer');
