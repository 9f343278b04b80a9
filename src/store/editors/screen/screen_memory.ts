import type { DeviceRecord } from '../../../driver_link';

const sectorSize = 4096;
const slotsForStillPictures = 5;
/** Frames are numbered in one byte. */
const mostNumberedFrames = 255;

export const freeMemoryOf = (mebibytes = 7) => mebibytes * 1024 * 1024 - sectorSize;

/** How many frames an animation for the screen of a model may have; 1 while the model is not known. */
export function maxFrameCountOf({ id, name, other }: Partial<DeviceRecord>): number {
  const screen = other?.screen;
  if (!id || !name || !screen) return 1;
  const { w, h, memorySize } = screen.size;
  const bytesPerPixel = screen.mode === '16' ? 2 : 3;
  const frameSize = (Math.floor((w * h * bytesPerPixel) / sectorSize) + 1) * sectorSize;
  const frames = Math.floor(freeMemoryOf(memorySize) / frameSize) - slotsForStillPictures;
  const inOneAnimation = screen.hasThreeAnimations ? Math.floor(frames / 3) : frames;
  return Math.max(1, Math.min(mostNumberedFrames, inOneAnimation));
}
