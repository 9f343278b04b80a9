import type { ScreenCapability } from '../../../catalogue';
import type { DeviceRecord } from '../../../driver_link';

const sectorSize = 4096;
const slotsForStillPictures = 5;
/** Frames are numbered in one byte. */
const mostNumberedFrames = 255;

/** On a screen of one colour. */
const mostPlainFrames = 50;

/** What a drawing board knows of its screen. */
export interface ScreenOfBoard {
  /** Pixels */
  kbW: number;
  kbH: number;
  /** "16" stands for RGB565, "single" for one colour, all else for 24-bit pixels. */
  rgb: string;
  /** MiB */
  memorySize: number;
}

export const screenOfBoard = ({ size, mode }: ScreenCapability): ScreenOfBoard => ({
  kbW: size.w,
  kbH: size.h,
  rgb: mode,
  memorySize: size.memorySize ?? 7,
});

export const freeMemoryOf = (mebibytes: number) => mebibytes * 1024 * 1024 - sectorSize;

/** How many frames an animation for the screen of a model may have; 1 while the model is not known. */
export function maxFrameCountOf(
  { id, name, other }: Partial<DeviceRecord>,
  screen = other?.screen && screenOfBoard(other.screen),
): number {
  if (screen?.rgb === 'single') return mostPlainFrames;
  if (!id || !name || !screen) return 1;
  const { kbW, kbH, rgb, memorySize } = screen;
  const frameSize = (Math.floor((kbW * kbH * (rgb === '16' ? 2 : 3)) / sectorSize) + 1) * sectorSize;
  const frames = Math.floor(freeMemoryOf(memorySize) / frameSize) - slotsForStillPictures;
  const inOneAnimation = other?.screen?.hasThreeAnimations ? Math.floor(frames / 3) : frames;
  return Math.max(1, Math.min(mostNumberedFrames, inOneAnimation));
}
