/*
 * Writes and reads tables of recoil steps, each step being a delay and two signed movements in
 * three bytes. writeGun packs the steps into a buffer and sends its used part in pages; readGun
 * fetches the buffer and leaves the decoding to buffToBulletValue.
 */
import {
  type PacketRoad,
  packetWithData,
  readBuffer,
  sendSettingPages,
  toPages,
} from '../shared_operations/packets';
import type { RecoilStep } from '../types';

const bufferSize = 256;
const pageSize = 56;
const bytesPerStep = 3;
/**
 * 85 steps take 255 of the 256 bytes.
 */
const mostSteps = 85;

/**
 * Moves the top bit of the byte to the sign bit and back: 255 becomes -1, 200 becomes -56.
 */
const signed = (byte: number) => (byte << 24) >> 24;

/** Only the pages that hold something are sent. The last one announces whole steps, and never more than it holds. */
export async function writeGun(
  mouse: PacketRoad,
  command: number,
  steps: readonly RecoilStep[],
  table: number,
): Promise<boolean> {
  if (steps.length > mostSteps) return false;
  const buffer = new Uint8Array(bufferSize);
  buffer.set(steps.flatMap(({ delay, x, y }) => [delay, x & 0xff, y & 0xff]));
  // An empty table gives 0. One page still goes out then, with a length of 0.
  const usedLength = buffer.findLastIndex((byte) => byte !== 0) + 1;

  const pages = toPages(buffer.subarray(0, Math.max(usedLength, 1))).map(({ data, page, isLast }) => {
    const used = usedLength - page * pageSize;
    const wholeSteps = Math.ceil(used / bytesPerStep) * bytesPerStep + (page > 0 ? 1 : 0);
    // A step that ends in zeros loses them in usedLength, so the count is rounded up: 4 used bytes
    // on the first page are announced as 6. At 55 used bytes rounding gives 57, which the page
    // size cuts to 56.
    const length = isLast ? Math.min(wholeSteps, pageSize) : pageSize;
    return packetWithData([command, table, page, length, isLast ? 1 : 0], data);
  });
  return sendSettingPages(mouse, pages);
}

export async function readGun(
  mouse: PacketRoad,
  command: number,
  table: number,
): Promise<RecoilStep[] | undefined> {
  const bytes = await readBuffer(mouse, (page) => [command, table, page]);
  return bytes && buffToBulletValue(bytes);
}

/** The steps up to the first empty one. */
export function buffToBulletValue(bytes: ArrayLike<number>): RecoilStep[] {
  const steps: RecoilStep[] = [];
  for (
    let place = 0;
    place + bytesPerStep <= bytes.length && steps.length < mostSteps;
    place += bytesPerStep
  ) {
    const [delay, x, y] = [bytes[place]!, signed(bytes[place + 1]!), signed(bytes[place + 2]!)];
    // A step of three zeros therefore ends the table on reading, even if others follow it.
    if (delay === 0 && x === 0 && y === 0) break;
    steps.push({ delay, x, y });
  }
  return steps;
}
