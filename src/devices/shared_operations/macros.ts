import { type DeviceMacro, fillMacroBuffer } from '../macro_buffer';
import type { KeyConfigOf } from '../types';
import {
  ask,
  type PacketRoad,
  packet,
  packetWithData,
  type Speaks,
  sendSettingPages,
  toPages,
} from './packets';

const readablePages = 4;

export const setMacro = (
  device: Speaks<'SET_MACRO'>,
  config: KeyConfigOf<'ConfigMacro'>,
  slot: number,
): Promise<boolean> => writeMacro(device, device.FEA_CMD_SET_MACRO, config, slot);

export async function writeMacro(
  device: PacketRoad,
  command: number,
  config: KeyConfigOf<'ConfigMacro'>,
  slot: number,
): Promise<boolean> {
  const buffer = fillMacroBuffer(config.macro, config.repeatCount);
  if (!buffer) return false;
  const usedLength = buffer.findLastIndex((byte) => byte !== 0) + 1;
  const pages = toPages(buffer.subarray(0, usedLength)).map(({ data, page, isLast }) =>
    packetWithData([command, slot, page, 56, isLast ? 1 : 0], data),
  );
  return sendSettingPages(device, pages);
}

export async function getMacro(
  device: Speaks<'GET_MACRO'> & { buffToMacroEvents(buffer: ArrayLike<number>): DeviceMacro },
  slot: number,
): Promise<DeviceMacro | undefined> {
  const bytes = await readMacro(device, device.FEA_CMD_GET_MACRO, slot);
  return bytes && device.buffToMacroEvents(bytes);
}

/** The buffer of a macro, up to the end of what it holds. */
export async function readMacro(
  device: PacketRoad,
  command: number,
  slot: number,
): Promise<number[] | undefined> {
  const bytes: number[] = [];
  for (let page = 0; page < readablePages; page++) {
    const reply = await ask(device, packet([command, slot, page]));
    if (!reply) return undefined;
    bytes.push(...reply);
    if (isPastTheEnd(reply)) break;
  }
  return bytes;
}

/** A pointer that rests makes up to five zeros within a macro; only a longer run at a page's end is its end. */
const isPastTheEnd = (page: Uint8Array) => page.subarray(-8).every((byte) => byte === 0);
