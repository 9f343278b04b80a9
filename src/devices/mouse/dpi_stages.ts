/*
 * Packs DPI stages into a report and unpacks them from a reply of the same layout, for both chip
 * families.
 */
import { ColorUtil } from '../../common';
import { lowHigh, number16 } from '../little_endian';
import { packet } from '../shared_operations/packets';
import type { DpiStage, DpiStages } from '../types';

/** Places of the values in the report, one behind the other for each stage. */
const places = { x: 8, y: 24, rgb: 40 };
/**
 * Eight stages fill the report to its end: the colours start at 40 and take 8 * 3 = 24 bytes, up
 * to 64.
 */
export const mostStages = 8;

export function dpiPacket(
  command: number,
  profile: number,
  current: number,
  stages: readonly DpiStage[],
): Uint8Array<ArrayBuffer> {
  // A ninth x would land at 8 + 2 * 8 = 24, on the first y.
  const fitting = stages.slice(0, mostStages);
  const report = packet([command, profile, current, fitting.length]);
  fitting.forEach(({ x, y, rgb }, place) => {
    const { r, g, b } = ColorUtil.numToRgb(rgb);
    report.set(lowHigh(x), places.x + 2 * place);
    report.set(lowHigh(y), places.y + 2 * place);
    report.set([r, g, b], places.rgb + 3 * place);
  });
  return report;
}

export function dpiStagesIn(reply: Uint8Array, count: number): DpiStages {
  const stageAt = (_: unknown, place: number): DpiStage => {
    const [r, g, b] = reply.subarray(places.rgb + 3 * place);
    return {
      x: number16(reply, places.x + 2 * place),
      y: number16(reply, places.y + 2 * place),
      rgb: ColorUtil.rgbToNum(r!, g!, b!),
    };
  };
  // The current stage is passed on unchecked; a larger count is cut to eight.
  return { current: reply[2]!, dpis: Array.from({ length: Math.min(count, mostStages) }, stageAt) };
}
