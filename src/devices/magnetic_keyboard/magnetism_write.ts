import { deepEqual } from '../../common';
import { findWritablePosition } from '../shared_operations/key_positions';
import type { KnownMode } from '../types';
import {
  bytesOf,
  codeOfMode,
  isOfRapidTrigger,
  type MagneticForm,
  magnetismOp as op,
  positionOfPartner,
  valueFields,
} from './magnetism_values';
import { keyPacket, markLast, type Packet } from './packets';

/** The packets for what differs from the previous mode of the key; that of the switch type goes out by itself. */
export function changedValues(
  keyboard: MagneticForm,
  position: number,
  mode: KnownMode,
  previous: KnownMode | undefined,
): { values: Packet[]; switchType: Packet[] } {
  const differs = (field: keyof KnownMode) => !previous || !deepEqual(mode[field], previous[field]);
  const packetsOf = (operation: number) => {
    const data = bytesOf(keyboard, operation, mode);
    return data ? [keyPacket(keyboard, operation, position, data)] : [];
  };
  // Who switches rapid trigger on tells what its distances were, be they 0.
  const isUntold = (field: keyof KnownMode) => previous !== undefined && previous[field] === undefined;
  const values = valueFields.filter(
    ([field, operation]) => differs(field) && !(isOfRapidTrigger(operation) && isUntold(field)),
  );
  return {
    values: markLast([
      ...(differs('option') || differs('fire') ? packetsOf(op.mode) : []),
      ...values.flatMap(([, operation]) => packetsOf(operation)),
    ]),
    switchType: markLast(differs('轴体') ? packetsOf(op.switchType) : []),
  };
}

/** Nothing when the keyboard lacks one of the two keys. */
export function pairPackets(
  keyboard: MagneticForm,
  mode: KnownMode,
  partnerMode: KnownMode | undefined,
): Packet[] | undefined {
  const [position, partner] = [findWritablePosition(keyboard, mode), positionOfPartner(keyboard, mode)];
  if (position === undefined || partner === undefined) return undefined;
  const codeWith = (fire = false) => codeOfMode({ option: 'snap', fire });
  return markLast([
    keyPacket(keyboard, op.mode, position, [codeWith(mode.fire)]),
    keyPacket(keyboard, op.mode, partner, [codeWith(partnerMode?.fire)]),
    keyPacket(keyboard, op.snapPartner, position, [partner]),
    keyPacket(keyboard, op.snapPartner, partner, [position]),
  ]);
}
