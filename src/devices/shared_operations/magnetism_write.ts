/*
 * Writes magnetic settings either for a whole layer, as lists over all positions, or for single
 * keys, as small packets. The layer write compares its lists with the record kept on the keyboard
 * object and sends only those that differ. Writes to single keys do not update that record but
 * clear it, so the next layer write cannot skip a list on outdated grounds. Packets go out in
 * order until one is refused, and the last of a group carries an end mark in byte 4, so a group
 * must be complete before it is marked.
 */
import { deepEqual } from '../../common';
import { lowHigh } from '../little_endian';
import type { MagnetismMode } from '../types';
import { findWritablePosition, positionCount } from './key_positions';
import { codeOfMode, type MagneticKeyboard, magnetismOp as op, toHoldTimeSteps } from './magnetism_values';
import { send, sendAll, toPages } from './packets';
import { type MagnetismLists, nothingWritten, type WrittenMagnetism } from './written_magnetism';

/**
 * Handed to vendorSleep after the other lists, on keyboards that keep switch types, even when the
 * switch types themselves are unchanged.
 */
const pauseBeforeSwitchTypes = 500;

type Packet = Uint8Array<ArrayBuffer>;

/** All positions of one value, in pages. */
const listPackets = (keyboard: MagneticKeyboard, operation: number, bytes: number[]): Packet[] =>
  toPages(Uint8Array.from(bytes)).map(({ data, page }) =>
    Uint8Array.of(keyboard.FEA_CMD_SET_MULTI_MAGNETISM, operation, 1, page, 0, 0, 0, 0, ...data),
  );

/** One value of one key. */
const keyPacket = (keyboard: MagneticKeyboard, operation: number, position: number, data: number[]): Packet =>
  Uint8Array.of(keyboard.FEA_CMD_SET_MULTI_MAGNETISM, operation, 0, position, 0, 0, 0, 0, ...data);

/** Tells the keyboard that nothing follows. */
function markLast(packets: Packet[]): Packet[] {
  // The packet is changed in place, and an empty group stays empty.
  const last = packets.at(-1);
  if (last) last[4] = 1;
  return packets;
}

const sendPackets = (keyboard: MagneticKeyboard, packets: Packet[]) =>
  sendAll(packets, (bytes) => send(keyboard, bytes));

/**
 * A mode without bindKeyOriginal has no partner, while a missing index counts as 0.
 */
const partnerOf = (keyboard: MagneticKeyboard, { bindKeyOriginal, bindKeyIndex }: MagnetismMode) =>
  bindKeyOriginal === undefined
    ? undefined
    : findWritablePosition(keyboard, { original: bindKeyOriginal, index: bindKeyIndex ?? 0 });

function listsOf(keyboard: MagneticKeyboard, placed: readonly (MagnetismMode | undefined)[]): MagnetismLists {
  // Positions without a mode are filled with 0, which as a mode code means normal without fire. A
  // layer write therefore also resets keys that the caller left out.
  const list = (read: (mode: MagnetismMode) => number) =>
    Array.from({ length: positionCount }, (_, position) => {
      const mode = placed[position];
      return mode ? read(mode) : 0;
    });
  // These lists hold raw numbers, not yet bytes. Empty positions also pass through toRawDistance,
  // so the keyboard decides what a distance of 0 looks like.
  const distances = (operation: number, read: (mode: MagnetismMode) => number | undefined) =>
    Array.from({ length: positionCount }, (_, position) => {
      const mode = placed[position];
      return keyboard.toRawDistance(operation, (mode && read(mode)) ?? 0);
    });
  return {
    options: list(codeOfMode),
    travels: distances(op.travel, (mode) => mode.travel),
    liftTravels: distances(op.liftTravel, (mode) => mode.liftTravel),
    firePressTravels: distances(op.firePressTravel, (mode) => mode.firePressTravel),
    fireLiftTravels: distances(op.fireLiftTravel, (mode) => mode.fireLiftTravel),
    topDeadZoneTravels: keyboard.get支持顶部死区()
      ? distances(op.topDeadZone, (mode) => mode.topDeadZoneTravel)
      : [],
    deadZoneTravels: distances(op.deadZone, (mode) => mode.deadZoneTravel),
    dynamicTravels: distances(op.dynamicTravel, (mode) => mode.dynamicTravel),
    mt_times: list((mode) => toHoldTimeSteps(mode.mt_time)),
    bindKeyOriginals: list((mode) => mode.bindKeyOriginal ?? 0),
    axisTypes: keyboard.keepsSwitchTypes ? list((mode) => keyboard._编码轴体(mode.轴体)) : [],
  };
}

/**
 * Writes the modes of a whole layer, leaving out the lists that the keyboard already holds.
 *
 * Nothing counts as written until all of it is: a write that breaks off leaves a mixture in the keyboard.
 */
export async function setMultiMagnetismInfo(
  keyboard: MagneticKeyboard,
  modes: readonly MagnetismMode[],
): Promise<boolean> {
  const placed: (MagnetismMode | undefined)[] = Array(positionCount).fill(undefined);
  // If two modes resolve to the same position the later one wins, and a mode without a writable
  // position is left out of the lists.
  for (const mode of modes) {
    const position = findWritablePosition(keyboard, mode);
    if (position !== undefined) placed[position] = mode;
  }

  // Keep this reference: the property is replaced before sending, yet isChanged still compares
  // with the old record when the switch types come up afterwards.
  const written = keyboard.上一笔的磁轴数据;
  // The dks and snap entries are whole mode objects, so they are cloned. Otherwise a caller
  // editing a mode later would also change the record, and the difference would go unnoticed.
  const wanted: WrittenMagnetism = {
    ...listsOf(keyboard, placed),
    dksList: structuredClone(modes.filter(({ option }) => option === 'dks')),
    snapKeys: structuredClone(placed.filter((mode) => mode?.option === 'snap')) as MagnetismMode[],
  };
  const isChanged = (name: keyof WrittenMagnetism) => !deepEqual(wanted[name], written[name]);

  const valuePackets = valueListsOf(keyboard, wanted).flatMap(({ name, operation, bytes }) =>
    isChanged(name) ? listPackets(keyboard, operation, bytes) : [],
  );
  // Modes come first and the packets for single keys last. The trigger and partner groups are each
  // marked on their own, so both can carry an end mark within one write.
  const packets = [
    ...(isChanged('options') ? listPackets(keyboard, op.mode, wanted.options) : []),
    ...valuePackets,
    ...(isChanged('dksList') ? markLast(triggerPackets(keyboard, wanted.dksList)) : []),
    ...(isChanged('snapKeys') ? markLast(partnerPackets(keyboard, wanted.snapKeys)) : []),
  ];
  // After a list of modes alone, the switch types are the last list.
  const onlyModes = valuePackets.length === 0 && !isChanged('dksList') && !isChanged('snapKeys');
  // If only the modes and the switch types changed, the mode pages stay unmarked and the mark
  // falls on the switch type list sent below.
  if (!(onlyModes && isChanged('axisTypes'))) markLast(packets);

  // This object also serves as a token. If other code replaces it during the awaits, the
  // comparison at the end fails and the wanted lists are not recorded, so nothingWritten has to
  // return a new object each time.
  const unfinished = nothingWritten();
  keyboard.上一笔的磁轴数据 = unfinished;
  if (!(await sendPackets(keyboard, packets))) return false;
  if (keyboard.keepsSwitchTypes) await keyboard.vendorSleep(pauseBeforeSwitchTypes);
  // On keyboards that keep no switch types the list is empty, which makes no pages and sends
  // nothing.
  if (isChanged('axisTypes')) {
    const switchTypes = markLast(listPackets(keyboard, op.switchType, wanted.axisTypes));
    if (!(await sendPackets(keyboard, switchTypes))) return false;
  }
  // A reset or another profile in the meantime has replaced it.
  if (keyboard.上一笔的磁轴数据 === unfinished) keyboard.上一笔的磁轴数据 = wanted;
  await keyboard.vendorSleep();
  return true;
}

/** The lists of travels and times in the order in which they go out. */
function valueListsOf(
  keyboard: MagneticKeyboard,
  lists: MagnetismLists,
): { name: keyof MagnetismLists; operation: number; bytes: number[] }[] {
  const distances = (name: keyof MagnetismLists, operation: number) => ({
    name,
    operation,
    bytes: lists[name].flatMap((raw) => distanceBytes(keyboard, raw)),
  });
  // Only originals are in this list, so the partner is looked up with index 0. No partner and one
  // that is not found both go out as 0. Packets from partnerPackets, when sent, follow later and
  // use the real index.
  const partners = lists.bindKeyOriginals.map((original) =>
    original === 0 ? 0 : (findWritablePosition(keyboard, { original, index: 0 }) ?? 0),
  );
  // Without support for top dead zones the list is empty, and it goes out as zeros after a reset.
  const topDeadZones = lists.topDeadZoneTravels.length
    ? lists.topDeadZoneTravels
    : Array<number>(positionCount).fill(0);
  // The name selects the list that is compared with the record, while the bytes are what goes out.
  // Hold times and top dead zones take one byte per position and skip distanceBytes.
  return [
    distances('travels', op.travel),
    distances('liftTravels', op.liftTravel),
    distances('firePressTravels', op.firePressTravel),
    distances('fireLiftTravels', op.fireLiftTravel),
    distances('deadZoneTravels', op.deadZone),
    distances('dynamicTravels', op.dynamicTravel),
    { name: 'mt_times', operation: op.holdTime, bytes: lists.mt_times },
    { name: 'bindKeyOriginals', operation: op.snapPartner, bytes: partners },
    { name: 'topDeadZoneTravels', operation: op.topDeadZone, bytes: topDeadZones },
  ];
}

/**
 * Raw 300 becomes 44 and 1 in the two-byte form, the order in which the reader puts them together
 * again.
 */
const distanceBytes = ({ bytesPerDistance }: MagneticKeyboard, raw: number) =>
  bytesPerDistance === 2 ? lowHigh(raw) : [raw];

/**
 * Trigger modes are written key by key, four bytes at a time, under another operation than the
 * table from which they are read back.
 */
const triggerPackets = (keyboard: MagneticKeyboard, dksList: readonly MagnetismMode[]): Packet[] =>
  dksList.flatMap((mode) => {
    const position = findWritablePosition(keyboard, mode);
    return position === undefined
      ? []
      : [keyPacket(keyboard, op.triggerModes, position, mode.triggerModes ?? [0, 0, 0, 0])];
  });

/**
 * Each packet links one direction only. The link back comes from the partner's own mode, if that
 * is among the snap keys.
 */
const partnerPackets = (keyboard: MagneticKeyboard, snapKeys: readonly MagnetismMode[]): Packet[] =>
  snapKeys.flatMap((mode) => {
    const [position, partner] = [findWritablePosition(keyboard, mode), partnerOf(keyboard, mode)];
    return position === undefined || partner === undefined
      ? []
      : [keyPacket(keyboard, op.snapPartner, position, [partner])];
  });

/** Writes what differs from the previous mode of the key, or all of it without one. */
export async function setMagnetismInfoSimple(
  keyboard: MagneticKeyboard,
  mode: MagnetismMode,
  previous?: MagnetismMode,
): Promise<boolean> {
  const position = findWritablePosition(keyboard, mode);
  if (position === undefined) return false;

  const values = changedValues(keyboard, mode, previous).map(({ operation, data }) =>
    keyPacket(keyboard, operation, position, data),
  );
  // Without a previous mode the option always differs, so the mode is sent.
  const isModeChanged = mode.option !== previous?.option || mode.fire !== previous?.fire;
  const modePackets = isModeChanged ? [keyPacket(keyboard, op.mode, position, [codeOfMode(mode)])] : [];
  const packets = markLast([...modePackets, ...values]);

  // An undefined switch name leaves the stored type alone.
  const isSwitchChanged = keyboard.支持更换轴体 && mode.轴体 !== undefined && mode.轴体 !== previous?.轴体;
  const switchPackets = isSwitchChanged
    ? markLast([keyPacket(keyboard, op.switchType, position, [keyboard._编码轴体(mode.轴体)])])
    : [];

  // Switch types form a group with its own end mark, sent only after the first group was taken. If
  // nothing changed, both groups are empty, the record survives and the result is true.
  for (const group of [packets, switchPackets]) {
    if (group.length === 0) continue;
    // Cleared before sending, since even a refused group may have changed some values in the
    // keyboard.
    keyboard.上一笔的磁轴数据 = nothingWritten();
    if (!(await sendPackets(keyboard, group))) return false;
    await keyboard.vendorSleep();
  }
  return true;
}

/** The values of a key to write, in the order in which they go out. */
function changedValues(
  keyboard: MagneticKeyboard,
  mode: MagnetismMode,
  previous: MagnetismMode | undefined,
): { operation: number; data: number[] }[] {
  // An undefined field means leave it as it is, not set it to zero.
  const differs = (field: keyof MagnetismMode) =>
    mode[field] !== undefined && !deepEqual(mode[field], previous?.[field]);
  // While rapid trigger was off, its distances may never have reached the keyboard.
  const isFireNew = mode.fire && !previous?.fire;
  // Turning fire on sends both distances, even equal ones. Otherwise a distance goes out only if
  // the previous mode had one and it differs, so a mode without fire and without a previous mode
  // sends neither.
  const fireDiffers = (field: 'firePressTravel' | 'fireLiftTravel') =>
    isFireNew || (previous?.[field] !== undefined && differs(field));
  const distance = (operation: number, millimetres: number | undefined) =>
    distanceBytes(keyboard, keyboard.toRawDistance(operation, millimetres ?? 0));

  // The data are functions so that only the values that pass the filter below are converted.
  const values: [isChanged: boolean, operation: number, data: () => number[]][] = [
    [differs('travel'), op.travel, () => distance(op.travel, mode.travel)],
    [differs('liftTravel'), op.liftTravel, () => distance(op.liftTravel, mode.liftTravel)],
    [differs('deadZoneTravel'), op.deadZone, () => distance(op.deadZone, mode.deadZoneTravel)],
    [
      fireDiffers('firePressTravel'),
      op.firePressTravel,
      () => distance(op.firePressTravel, mode.firePressTravel),
    ],
    [
      fireDiffers('fireLiftTravel'),
      op.fireLiftTravel,
      () => distance(op.fireLiftTravel, mode.fireLiftTravel),
    ],
    [differs('dynamicTravel'), op.dynamicTravel, () => distance(op.dynamicTravel, mode.dynamicTravel)],
    [differs('triggerModes'), op.triggerModes, () => mode.triggerModes ?? []],
    [differs('mt_time'), op.holdTime, () => [toHoldTimeSteps(mode.mt_time)]],
    [
      keyboard.get支持顶部死区() && differs('topDeadZoneTravel'),
      op.topDeadZone,
      () => [keyboard.toRawDistance(op.topDeadZone, mode.topDeadZoneTravel ?? 0)],
    ],
  ];
  return values
    .filter(([isChanged]) => isChanged)
    .map(([, operation, data]) => ({ operation, data: data() }));
}

/** Makes two keys each other's SnapKey partner. */
export async function setSnapKeySimple(
  keyboard: MagneticKeyboard,
  mode: MagnetismMode,
  partnerMode: MagnetismMode | undefined,
): Promise<boolean> {
  // Both keys need a position before anything is sent; otherwise the record stays as it was.
  const [position, partner] = [findWritablePosition(keyboard, mode), partnerOf(keyboard, mode)];
  if (position === undefined || partner === undefined) return false;
  keyboard.上一笔的磁轴数据 = nothingWritten();
  // Both modes go out before the links. For positions 10 and 20, the link packet of 10 carries 20
  // and that of 20 carries 10. Each key keeps its own fire flag, so the code is 7, or 135 with
  // fire; an unknown partner mode counts as fire off.
  return sendPackets(
    keyboard,
    markLast([
      keyPacket(keyboard, op.mode, position, [codeOfMode({ option: 'snap', fire: mode.fire })]),
      keyPacket(keyboard, op.mode, partner, [
        codeOfMode({ option: 'snap', fire: partnerMode?.fire ?? false }),
      ]),
      keyPacket(keyboard, op.snapPartner, position, [partner]),
      keyPacket(keyboard, op.snapPartner, partner, [position]),
    ]),
  );
}
