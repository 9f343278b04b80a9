import type { KeyboardDevice } from '../device_object';
import { lowHigh } from '../little_endian';
import {
  type BuildsLayers,
  buildMatrix,
  type WritesMacros,
  writeMacrosOf,
} from '../shared_operations/key_matrix';
import { type PacketRoad, packetWithData, sendSettingPages, toPages } from '../shared_operations/packets';

/** The firmware takes no more than 126 keys. */
const writtenBytes = 126 * 4;

/** Writes a whole key or Fn layer; `header` is the command with its first byte. */
export async function writeLayer(
  keyboard: PacketRoad & BuildsLayers & WritesMacros,
  configs: Parameters<KeyboardDevice['setKeyConfig']>[0],
  header: readonly number[],
): Promise<boolean> {
  const matrix = buildMatrix(keyboard, configs).subarray(0, writtenBytes);
  if (!(await writeMacrosOf(keyboard, configs))) return false;
  const pages = toPages(matrix).map(({ data, page }) =>
    packetWithData([...header, ...lowHigh(writtenBytes), page], data),
  );
  return sendSettingPages(keyboard, pages);
}
