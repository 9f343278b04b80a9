/*
 * Converts between colours listed by key and the buffer of three bytes per firmware position that
 * carries them. Writing looks up the position of a key, and reading walks the positions and names
 * the key on each.
 */
import { ColorUtil } from '../../common';
import { createOccurrenceCounter } from '../key_cells';
import type { KeyColor } from '../types';
import { findWritablePosition, type HasKeyPositions, positionCount } from './key_positions';
import { askForSetting, type PacketRoad, packet, readPages } from './packets';

const readablePages = 6;

/** Three bytes for each position; keys without a colour stay dark. */
export function fillColorBuffer(keyboard: HasKeyPositions, colors: readonly KeyColor[]): Uint8Array {
  const buffer = new Uint8Array(positionCount * 3);
  for (const { hid, index, rgb } of colors) {
    const position = findWritablePosition(keyboard, { original: hid, index });
    const { r, g, b } = ColorUtil.numToRgb(rgb);
    // A key without a writable position is skipped, and a later entry for the same key overwrites
    // the earlier one.
    if (position !== undefined) buffer.set([r, g, b], position * 3);
  }
  return buffer;
}

type NamesKeys = PacketRoad & { findHidWithIndexInMatrix(position: number): number };

export async function readColors(
  keyboard: NamesKeys,
  questionFor: (page: number) => number[],
): Promise<KeyColor[] | undefined> {
  const buffer = await readPages(readablePages, (page) =>
    askForSetting(keyboard, packet(questionFor(page), 8)),
  );
  if (!buffer) return undefined;
  const countEqualKeys = createOccurrenceCounter();
  return Array.from({ length: positionCount }, (_, position) => {
    const hid = keyboard.findHidWithIndexInMatrix(position);
    const [r = 0, g = 0, b = 0] = buffer.subarray(position * 3);
    // Equal keys are numbered in order of position, so the second one gets its own index.
    // Positions with hid 0 are removed afterwards.
    return { hid, index: countEqualKeys(hid), rgb: ColorUtil.rgbToNum(r, g, b) };
  }).filter(({ hid }) => hid !== 0);
}
