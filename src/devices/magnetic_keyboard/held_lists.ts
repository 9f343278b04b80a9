import { deepEqual } from '../../common';
import { lowHigh } from '../little_endian';
import { findWritablePosition, positionCount } from '../shared_operations/key_positions';
import type { MagnetismMode } from '../types';
import {
  codeOfMode,
  distanceFields,
  isInUse,
  type MagneticForm,
  magnetismOp as op,
  toHoldTimeSteps,
} from './magnetism_values';
import { keyPacket, listPackets, markLast, type Packet, positionOfPartner } from './packets';

/** The bytes of all positions by operation, as the keyboard has told and taken them. */
export type HeldLists = Map<number, Uint8Array>;

/** In the order in which they go out. */
const listsOfValues = [
  op.travel,
  op.liftTravel,
  op.firePressTravel,
  op.fireLiftTravel,
  op.deadZone,
  op.dynamicTravel,
  op.holdTime,
  op.snapPartner,
  op.topDeadZone,
];

/**
 * The packets that give these keys their modes, of the lists in which that changes something; those of the switch types
 * go out by themselves. A list reaches all positions, so other keys keep what they have, and so does a key whatever its
 * mode has no use for. After a write that broke off, every list goes out: parts of it may still come true.
 */
export function changesOfLists(
  keyboard: MagneticForm,
  modes: readonly MagnetismMode[],
  held: HeldLists,
  isAfterBreak: boolean,
): { values: Packet[]; switchTypes: Packet[] } {
  const placed = modes.flatMap((mode) => {
    const position = findWritablePosition(keyboard, mode);
    return position === undefined ? [] : [{ mode, position }];
  });
  const packetsOf = (operation: number): Packet[] => {
    const old = held.get(operation);
    if (!old) return [];
    const size = old.length / positionCount;
    const bytes = old.slice();
    for (const { mode, position } of placed) {
      const raw = isInUse(operation, mode)
        ? rawValue(keyboard, operation, mode, old[position * size]!)
        : undefined;
      if (raw !== undefined) bytes.set(size === 2 ? lowHigh(raw) : [raw], position * size);
    }
    return isAfterBreak || !deepEqual(bytes, old) ? listPackets(keyboard, operation, bytes) : [];
  };

  const table = held.get(op.triggerTable);
  const triggers = placed.flatMap(({ mode: { option, triggerModes }, position }) => {
    if (option !== 'dks' || !triggerModes) return [];
    const isHeld = triggerModes.every((byte, stage) => table?.[stage * positionCount + position] === byte);
    return isHeld && !isAfterBreak ? [] : [keyPacket(keyboard, op.triggerModes, position, triggerModes)];
  });
  const further = [...listsOfValues.flatMap(packetsOf), ...triggers];
  const switchTypes = markLast(packetsOf(op.switchType));
  const values = [...packetsOf(op.mode), ...further];
  // After a list of modes alone, the switch types are the last list.
  if (further.length > 0 || switchTypes.length === 0) markLast(values);
  return { values, switchTypes };
}

/** Nothing where the mode does not tell it. */
function rawValue(
  keyboard: MagneticForm,
  operation: number,
  mode: MagnetismMode,
  old: number,
): number | undefined {
  switch (operation) {
    case op.mode:
      return codeOfMode(mode);
    case op.holdTime:
      return mode.mt_time === undefined ? undefined : toHoldTimeSteps(mode.mt_time);
    case op.snapPartner:
      return positionOfPartner(keyboard, mode);
    case op.switchType:
      // Some types have no name of their own.
      return mode.轴体 === undefined || mode.轴体 === keyboard._解码轴体(old)
        ? undefined
        : keyboard._编码轴体(mode.轴体);
    default: {
      const field = distanceFields.find(([, of]) => of === operation)?.[0];
      const millimetres = field && mode[field];
      const isOfRapidTrigger = operation === op.firePressTravel || operation === op.fireLiftTravel;
      // While rapid trigger was off, nobody asked for its distances.
      if (millimetres === undefined || (isOfRapidTrigger && millimetres === 0)) return undefined;
      return keyboard.toRawDistance(operation, millimetres);
    }
  }
}

/** Brings the lists up to what the keyboard has taken. */
export function takeIn(held: HeldLists, packets: readonly Packet[]): void {
  for (const packet of packets) {
    const [, operation, isList, place] = packet as unknown as [number, number, number, number];
    const data = packet.subarray(headerSize);
    if (operation === op.triggerModes) {
      const table = held.get(op.triggerTable);
      for (const [stage, byte] of data.entries()) table?.set([byte], stage * positionCount + place);
      continue;
    }
    const list = held.get(operation);
    list?.set(data, isList ? place * bytesOfPage : (place * list.length) / positionCount);
  }
}

const headerSize = 8;
const bytesOfPage = 56;
