import { toPages } from '../shared_operations/packets';
import type { MagneticForm } from './magnetism_values';

export type Packet = Uint8Array<ArrayBuffer>;

/** All positions of one value, in pages. */
export const listPackets = (keyboard: MagneticForm, operation: number, bytes: ArrayLike<number>): Packet[] =>
  toPages(Uint8Array.from(bytes)).map(({ data, page }) =>
    Uint8Array.of(keyboard.FEA_CMD_SET_MULTI_MAGNETISM, operation, 1, page, 0, 0, 0, 0, ...data),
  );

/** One value of one key. */
export const keyPacket = (
  keyboard: MagneticForm,
  operation: number,
  position: number,
  data: readonly number[],
): Packet => Uint8Array.of(keyboard.FEA_CMD_SET_MULTI_MAGNETISM, operation, 0, position, 0, 0, 0, 0, ...data);

/** Tells the keyboard that nothing follows. */
export function markLast(packets: Packet[]): Packet[] {
  const last = packets.at(-1);
  if (last) last[4] = 1;
  return packets;
}
