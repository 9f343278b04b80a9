import { deepEqual } from '../../common';
import { lowHigh } from '../little_endian';
import { findWritablePosition, positionCount } from '../shared_operations/key_positions';
import type { MagnetismMode } from '../types';
import { codeOfMode, type MagneticForm, magnetismOp as op, toHoldTimeSteps } from './magnetism_values';
import { keyPacket, listPackets, markLast, type Packet, positionOfPartner } from './packets';
import type { MagnetismLists, WrittenMagnetism } from './written_magnetism';

/**
 * mm. A keyboard need not tell the distances of a rapid trigger that is off. With zeros there the key would fire at a
 * breath once they are in use.
 */
const usualFireTravel = 0.2;

/** What a whole write of these modes brings to the keyboard. */
function listsOf(keyboard: MagneticForm, modes: readonly MagnetismMode[]): WrittenMagnetism {
  const placed: (MagnetismMode | undefined)[] = Array(positionCount).fill(undefined);
  for (const mode of modes) {
    const position = findWritablePosition(keyboard, mode);
    if (position !== undefined) placed[position] = mode;
  }
  const list = (read: (mode: MagnetismMode) => number) => placed.map((mode) => (mode ? read(mode) : 0));
  const distances = (operation: number, read: (mode: MagnetismMode) => number | undefined) =>
    placed.map((mode) => keyboard.toRawDistance(operation, (mode && read(mode)) ?? 0));
  return {
    options: list(codeOfMode),
    travels: distances(op.travel, (mode) => mode.travel),
    liftTravels: distances(op.liftTravel, (mode) => mode.liftTravel),
    firePressTravels: distances(op.firePressTravel, (mode) => mode.firePressTravel || usualFireTravel),
    fireLiftTravels: distances(op.fireLiftTravel, (mode) => mode.fireLiftTravel || usualFireTravel),
    topDeadZoneTravels: keyboard.get支持顶部死区()
      ? distances(op.topDeadZone, (mode) => mode.topDeadZoneTravel)
      : [],
    deadZoneTravels: distances(op.deadZone, (mode) => mode.deadZoneTravel),
    dynamicTravels: distances(op.dynamicTravel, (mode) => mode.dynamicTravel),
    mt_times: list((mode) => toHoldTimeSteps(mode.mt_time)),
    bindKeyOriginals: list((mode) => mode.bindKeyOriginal ?? 0),
    axisTypes: keyboard.支持更换轴体 ? list((mode) => keyboard._编码轴体(mode.轴体)) : [],
    dksList: structuredClone(modes.filter(({ option }) => option === 'dks')),
    snapKeys: structuredClone(placed.filter((mode) => mode?.option === 'snap')) as MagnetismMode[],
  };
}

/**
 * The packets for what is to be written and was not, to a keyboard that has told nothing; those of the switch types go
 * out by themselves.
 */
export function unwrittenLists(
  keyboard: MagneticForm,
  modes: readonly MagnetismMode[],
  written: Partial<WrittenMagnetism>,
): { wanted: WrittenMagnetism; values: Packet[]; switchTypes: Packet[] } {
  const wanted = listsOf(keyboard, modes);
  const isChanged = (name: keyof WrittenMagnetism) => !deepEqual(wanted[name], written[name]);
  const valuePackets = valueListsOf(keyboard, wanted).flatMap(({ name, operation, bytes }) =>
    isChanged(name) ? listPackets(keyboard, operation, bytes) : [],
  );
  const values = [
    ...(isChanged('options') ? listPackets(keyboard, op.mode, wanted.options) : []),
    ...valuePackets,
    ...(isChanged('dksList') ? markLast(triggerPackets(keyboard, wanted.dksList)) : []),
    ...(isChanged('snapKeys') ? markLast(partnerPackets(keyboard, wanted.snapKeys)) : []),
  ];
  const switchTypes = isChanged('axisTypes')
    ? markLast(listPackets(keyboard, op.switchType, wanted.axisTypes))
    : [];
  // After a list of modes alone, the switch types are the last list.
  const onlyModes = valuePackets.length === 0 && !isChanged('dksList') && !isChanged('snapKeys');
  if (!(onlyModes && isChanged('axisTypes'))) markLast(values);
  return { wanted, values, switchTypes };
}

/** The lists of travels and times in the order in which they go out. */
function valueListsOf(
  keyboard: MagneticForm,
  lists: MagnetismLists,
): { name: keyof MagnetismLists; operation: number; bytes: number[] }[] {
  const distances = (name: keyof MagnetismLists, operation: number) => ({
    name,
    operation,
    bytes: lists[name].flatMap((raw) => distanceBytes(keyboard, raw)),
  });
  const partners = lists.bindKeyOriginals.map((original) =>
    original === 0 ? 0 : (findWritablePosition(keyboard, { original, index: 0 }) ?? 0),
  );
  // Without support for top dead zones the list is empty, and it goes out as zeros after a reset.
  const topDeadZones = lists.topDeadZoneTravels.length
    ? lists.topDeadZoneTravels
    : Array<number>(positionCount).fill(0);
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

const distanceBytes = ({ bytesPerDistance }: MagneticForm, raw: number) =>
  bytesPerDistance === 2 ? lowHigh(raw) : [raw];

const triggerPackets = (keyboard: MagneticForm, dksList: readonly MagnetismMode[]): Packet[] =>
  dksList.flatMap((mode) => {
    const position = findWritablePosition(keyboard, mode);
    return position === undefined
      ? []
      : [keyPacket(keyboard, op.triggerModes, position, mode.triggerModes ?? [0, 0, 0, 0])];
  });

const partnerPackets = (keyboard: MagneticForm, snapKeys: readonly MagnetismMode[]): Packet[] =>
  snapKeys.flatMap((mode) => {
    const [position, partner] = [findWritablePosition(keyboard, mode), positionOfPartner(keyboard, mode)];
    return position === undefined || partner === undefined
      ? []
      : [keyPacket(keyboard, op.snapPartner, position, [partner])];
  });

/** The packets for what differs from the previous mode of the key; that of the switch type goes out by itself. */
export function changedValues(
  keyboard: MagneticForm,
  position: number,
  mode: MagnetismMode,
  previous: MagnetismMode | undefined,
): { values: Packet[]; switchType: Packet[] } {
  const isModeChanged = mode.option !== previous?.option || mode.fire !== previous?.fire;
  const values = valuesOf(keyboard, mode, previous).map(({ operation, data }) =>
    keyPacket(keyboard, operation, position, data),
  );
  if (isModeChanged) values.unshift(keyPacket(keyboard, op.mode, position, [codeOfMode(mode)]));

  const isSwitchChanged = keyboard.支持更换轴体 && mode.轴体 !== undefined && mode.轴体 !== previous?.轴体;
  const switchType = isSwitchChanged
    ? [keyPacket(keyboard, op.switchType, position, [keyboard._编码轴体(mode.轴体)])]
    : [];
  return { values: markLast(values), switchType: markLast(switchType) };
}

/** The values of a key to write, in the order in which they go out. */
function valuesOf(
  keyboard: MagneticForm,
  mode: MagnetismMode,
  previous: MagnetismMode | undefined,
): { operation: number; data: number[] }[] {
  const differs = (field: keyof MagnetismMode) =>
    mode[field] !== undefined && !deepEqual(mode[field], previous?.[field]);
  // While rapid trigger was off, its distances may never have reached the keyboard.
  const isFireNew = mode.fire && !previous?.fire;
  const fireDiffers = (field: 'firePressTravel' | 'fireLiftTravel') =>
    isFireNew || ((mode.fire || previous?.[field] !== undefined) && differs(field));
  const distance = (operation: number, millimetres: number | undefined) =>
    distanceBytes(keyboard, keyboard.toRawDistance(operation, millimetres ?? 0));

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

/** Nothing when the keyboard lacks one of the two keys. */
export function pairPackets(
  keyboard: MagneticForm,
  mode: MagnetismMode,
  partnerMode: MagnetismMode | undefined,
): Packet[] | undefined {
  const [position, partner] = [findWritablePosition(keyboard, mode), positionOfPartner(keyboard, mode)];
  if (position === undefined || partner === undefined) return undefined;
  const modeCode = codeOfMode({ option: 'snap', fire: mode.fire });
  const partnerCode = codeOfMode({ option: 'snap', fire: partnerMode?.fire ?? false });
  return markLast([
    keyPacket(keyboard, op.mode, position, [modeCode]),
    keyPacket(keyboard, op.mode, partner, [partnerCode]),
    keyPacket(keyboard, op.snapPartner, position, [partner]),
    keyPacket(keyboard, op.snapPartner, partner, [position]),
  ]);
}
