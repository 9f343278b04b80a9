import { ColorUtil } from '../common';

/** One pixel of a picture on the raster of a screen; 0 is black. */
export interface ScreenPixel {
  x: number;
  y: number;
  /** 0xRRGGBB */
  rgb: number;
}

/** `right` and `bottom` lie outside. */
export interface ScreenRect {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

export interface Size {
  readonly width: number;
  readonly height: number;
}

/** Where a picture is drawn so that all of it is seen, in its own proportions and in the middle. */
export function calculateAutoSize(image: Size, W: number, H: number) {
  const isWider = W / H < image.width / image.height;
  const w = isWider ? W : Math.ceil(H * (image.width / image.height));
  const h = isWider ? Math.ceil(W * (image.height / image.width)) : H;
  return { x: Math.round((W - w) / 2), y: Math.round((H - h) / 2), w, h };
}

/** The smallest rectangle that holds every pixel that is not black; all 0 when there is none. */
export function calculateDataPos(pixels: readonly ScreenPixel[]): ScreenRect {
  const rect = { left: Infinity, top: Infinity, right: 0, bottom: 0 };
  for (const { x, y, rgb } of pixels) {
    if (rgb === 0) continue;
    rect.left = Math.min(rect.left, x);
    rect.top = Math.min(rect.top, y);
    rect.right = Math.max(rect.right, x + 1);
    rect.bottom = Math.max(rect.bottom, y + 1);
  }
  return rect.right === 0 ? { left: 0, top: 0, right: 0, bottom: 0 } : rect;
}

const encoders: Readonly<Record<string, (rgb: number) => number[]>> = {
  '16': (rgb) => {
    const value = ColorUtil.numToRgb565Num(rgb);
    return [value >> 8, value & 0xff];
  },
  '24': (rgb) => [rgb >> 16, (rgb >> 8) & 0xff, rgb & 0xff],
};

/** The pixels inside the rectangle as a screen of the mode takes them, column by column or row by row. */
export function cImageDataToScreenData(
  pixels: readonly ScreenPixel[],
  { left, top, right, bottom }: ScreenRect,
  mode: string,
  order = 'col',
): number[] {
  const encode = encoders[mode];
  if (!encode) return [];
  const inside = pixels.filter(({ x, y }) => x >= left && x < right && y >= top && y < bottom);
  inside.sort(order === 'row' ? (a, b) => a.y - b.y || a.x - b.x : (a, b) => a.x - b.x || a.y - b.y);
  return inside.flatMap(({ rgb }) => encode(rgb));
}
