import { deepEqual } from '../../common';
import { findWritablePosition, positionCount } from '../shared_operations/key_positions';
import type { KnownMode } from '../types';
import { wantedLists } from './magnetism_read';
import { bytesOf, type MagneticForm, magnetismOp as op } from './magnetism_values';
import { keyPacket, listPackets, markLast, type Packet } from './packets';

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

/** Of a keyboard that has told nothing: 0 mm, and no function that goes beyond a plain key. */
export const emptyLists = (keyboard: MagneticForm): HeldLists =>
  new Map(
    [[op.mode, 2] as const, ...wantedLists(keyboard)].map(([operation, pageCount]) => {
      const nothing = operation === op.deadZone ? keyboard.toRawDistance(operation, 0) : 0;
      return [operation, new Uint8Array(pageCount * bytesOfAnswer).fill(nothing)];
    }),
  );

/**
 * The packets that give these keys their modes, of the lists in which that changes something; those of the switch types
 * go out by themselves. A list reaches all positions, so other keys keep what they have. With `isWhole` every list goes
 * out.
 */
export function changesOfLists(
  keyboard: MagneticForm,
  modes: readonly KnownMode[],
  held: HeldLists,
  isWhole: boolean,
): { values: Packet[]; switchTypes: Packet[] } {
  const placed = modes.flatMap((mode) => {
    const position = findWritablePosition(keyboard, mode);
    return position === undefined ? [] : [{ mode, position }];
  });
  const packetsOf = (operation: number): Packet[] => {
    const old = held.get(operation);
    if (!old) return [];
    const bytes = old.slice();
    for (const { mode, position } of placed) {
      const place = (position * old.length) / positionCount;
      // Some switch types have no name of their own.
      const isSame = operation === op.switchType && keyboard._解码轴体(old[place]!) === mode.轴体;
      if (!isSame) bytes.set(bytesOf(keyboard, operation, mode) ?? [], place);
    }
    return isWhole || !deepEqual(bytes, old) ? listPackets(keyboard, operation, bytes) : [];
  };

  const table = held.get(op.triggerTable);
  const partners = held.get(op.snapPartner);
  /** What each key gets by a packet of its own. */
  const keyByKey = (operation: number, holds: (bytes: number[], position: number) => boolean) =>
    placed.flatMap(({ mode, position }) => {
      const bytes = bytesOf(keyboard, operation, mode);
      const isHeld = bytes && !isWhole && holds(bytes, position);
      return !bytes || isHeld ? [] : [keyPacket(keyboard, operation, position, bytes)];
    });
  const further = [
    ...listsOfValues.flatMap(packetsOf),
    ...keyByKey(op.triggerModes, (stages, position) =>
      stages.every((byte, stage) => table?.[stage * positionCount + position] === byte),
    ),
    // The keyboard wants each partner by itself as well as in the list.
    ...keyByKey(op.snapPartner, ([partner], position) => partners?.[position] === partner),
  ];
  const switchTypes = markLast(packetsOf(op.switchType));
  const values = [...packetsOf(op.mode), ...further];
  // After a list of modes alone, the switch types are the last list.
  if (further.length > 0 || switchTypes.length === 0) markLast(values);
  return { values, switchTypes };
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
const bytesOfAnswer = 64;
