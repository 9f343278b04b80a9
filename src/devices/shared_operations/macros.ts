/*
 * Stores a macro in a slot as a run of 56-byte pages and reads a slot back, both addressed by
 * command, slot and page number.
 */
import { fillMacroBuffer } from '../macro_buffer';
import type { KeyConfigOf } from '../types';
import { type PacketRoad, packetWithData, readBuffer, sendSettingPages, toPages } from './packets';

export async function writeMacro(
  device: PacketRoad,
  command: number,
  config: KeyConfigOf<'ConfigMacro'>,
  slot: number,
): Promise<boolean> {
  const buffer = fillMacroBuffer(config.macro, config.repeatCount);
  if (!buffer) return false;
  // Trailing zeros stay unsent: with the last non-zero byte at index 59, 60 bytes remain, cut into
  // pages of 56 and 4.
  const usedLength = buffer.findLastIndex((byte) => byte !== 0) + 1;
  const pages = toPages(buffer.subarray(0, usedLength)).map(({ data, page, isLast }) =>
    packetWithData([command, slot, page, 56, isLast ? 1 : 0], data),
  );
  return sendSettingPages(device, pages);
}

/** The buffer of a macro, up to the end of what it holds. */
export const readMacro = (device: PacketRoad, command: number, slot: number) =>
  readBuffer(device, (page) => [command, slot, page]);
