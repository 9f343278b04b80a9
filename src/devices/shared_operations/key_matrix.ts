import type { KeyboardDevice } from '../device_object';
import { KeyActionCodec, recoilMethodCode } from '../key_action_codec';
import { type DeviceMacro, macroSlotCount, toPlayableEvents } from '../macro_buffer';
import type { KeyConfig } from '../types';
import { findWritablePosition, type HasKeyPositions } from './key_positions';
import {
  ask,
  type PacketRoad,
  packet,
  packetWithData,
  readPages,
  type Speaks,
  sendSetting,
  sendSettingPages,
  toPages,
} from './packets';

const matrixPages = 8;
const cellsOfPage = 16;

interface ReadsMacros {
  readonly defaultMatrix: readonly number[];
  getMacro(slot: number): Promise<DeviceMacro | undefined>;
}

/** What reads a key or Fn layer. */
export type ReadsLayers = PacketRoad & {
  matrixToConfigValues(matrix: ArrayLike<number>): Promise<KeyConfig[] | undefined>;
};

export type WritesMacros = Pick<KeyboardDevice, 'setMacro'>;
/** What turns the records of keys into a layer. */
export type BuildsLayers = HasKeyPositions & Pick<KeyboardDevice, 'defaultMatrix'>;

export const getKeyConfig = (
  keyboard: ReadsLayers & HasKeyPositions & Speaks<'GET_KEYMATRIX'>,
  profile: number,
  sonProfile: number,
  firstActions?: readonly KeyConfig[],
) =>
  readLayer(
    keyboard,
    (page) => [keyboard.FEA_CMD_GET_KEYMATRIX, profile, 255, page, sonProfile],
    pagesInUse(keyboard, sonProfile, firstActions),
  );

/**
 * Reads a key or Fn layer with the given question for each of its pages. `mayBeFull` tells which pages may hold more
 * than zeros: there, zeros are asked for again.
 */
export async function readLayer(
  keyboard: ReadsLayers,
  questionFor: (page: number) => number[],
  mayBeFull: (page: number) => boolean = () => true,
): Promise<KeyConfig[] | undefined> {
  const matrix = await readPages(matrixPages, (page) =>
    ask(keyboard, packet(questionFor(page)), { doubtsZeros: mayBeFull(page) }),
  );
  return matrix && keyboard.matrixToConfigValues(matrix);
}

/** The further sub-layers are empty but for advanced keys, which have an action on the first one as well. */
export function pagesInUse(
  keyboard: HasKeyPositions,
  sonProfile: number,
  firstActions: readonly KeyConfig[] | undefined,
): (page: number) => boolean {
  if (sonProfile === 0 || !firstActions) return () => true;
  const positions = firstActions.map(
    (key) => keyboard.findIndexInDefaultMatrix(key.original, key.index) ?? -1,
  );
  const pages = new Set(positions.map((position) => Math.floor(position / cellsOfPage)));
  return (page) => pages.has(page);
}

/** The remaps of a layer with their macros; nothing when a macro could not be read. */
export async function matrixToConfigValues(
  keyboard: ReadsMacros,
  matrix: ArrayLike<number>,
): Promise<KeyConfig[] | undefined> {
  if (matrix.length !== keyboard.defaultMatrix.length) return [];
  const configs = KeyActionCodec.matrixToConfigs(keyboard.defaultMatrix, matrix).map(toPairRecord);
  for (const config of configs) {
    if (config.type !== 'ConfigMacro' || config.macroIndex === undefined) continue;
    // Nothing stands in a slot that there is not, and such a key must not hide the others.
    if (config.macroIndex >= macroSlotCount) continue;
    const macro = await keyboard.getMacro(config.macroIndex);
    if (!macro) return undefined;
    config.macro = toPlayableEvents(macro.macroEvents);
    config.repeatCount = macro.repeatCount;
  }
  return configs;
}

/**
 * The cell of a SnapKey pair with the number 4, 6 or 7 looks like recoil control. Keyboards have no guns:
 * a record that names the key itself is half of a pair.
 */
function toPairRecord(config: KeyConfig): KeyConfig {
  if (config.type !== 'ConfigControlRecoil' || config.gunIndex !== (config.original & 0xff)) return config;
  const { original, index, method, gunIndex } = config;
  return { type: 'ConfigSnap', original, index, number: recoilMethodCode(method), keyCode: gunIndex };
}

export const setKeyConfigSimple = (
  keyboard: Speaks<'SET_KEYMATRIX'> & HasKeyPositions & WritesMacros,
  config: KeyConfig,
  profile: number,
  sonProfile: number,
  isLast: boolean,
) =>
  writeKey(keyboard, config, (position) => {
    return [keyboard.FEA_CMD_SET_KEYMATRIX, profile, position, 0, 0, isLast ? 1 : 0, sonProfile];
  });

export async function writeKey(
  keyboard: PacketRoad & HasKeyPositions & WritesMacros,
  config: KeyConfig,
  headerFor: (position: number) => number[],
): Promise<boolean> {
  const position = findWritablePosition(keyboard, config);
  const cell = KeyActionCodec.configToMatrix(config);
  if (position === undefined || !cell) return false;
  return (
    (await writeMacroOf(keyboard, config)) && sendSetting(keyboard, packetWithData(headerFor(position), cell))
  );
}

export async function setKeyConfig(
  keyboard: Speaks<'SET_KEYMATRIX'> & BuildsLayers & WritesMacros,
  configs: readonly KeyConfig[],
  profile: number,
  sonProfile: number,
): Promise<boolean> {
  const matrix = buildMatrix(keyboard, configs);
  if (!(await writeMacrosOf(keyboard, configs))) return false;
  const pages = toPages(matrix).map(({ data, page, isLast }) => {
    const { length } = data;
    const header = [keyboard.FEA_CMD_SET_KEYMATRIX, profile, 255, page, length, isLast ? 1 : 0, sonProfile];
    return packetWithData(header, data);
  });
  return sendSettingPages(keyboard, pages);
}

/** The factory layer with the given records in their places. */
export function buildMatrix(device: BuildsLayers, configs: readonly KeyConfig[]): Uint8Array {
  const matrix = Uint8Array.from(device.defaultMatrix);
  for (const config of configs) {
    const cell = KeyActionCodec.configToMatrix(config);
    const position = findWritablePosition(device, config);
    if (cell && position !== undefined) matrix.set(packet(cell, 4), position * 4);
  }
  return matrix;
}

/** A key plays what stands in its macro slot, so the slot is written before the key. */
export async function writeMacroOf(keyboard: WritesMacros, config: KeyConfig): Promise<boolean> {
  if (config.type !== 'ConfigMacro' || config.macroIndex === undefined) return true;
  return keyboard.setMacro(config, config.macroIndex);
}

export async function writeMacrosOf(keyboard: WritesMacros, configs: readonly KeyConfig[]): Promise<boolean> {
  for (const config of configs) {
    if (!(await writeMacroOf(keyboard, config))) return false;
  }
  return true;
}
