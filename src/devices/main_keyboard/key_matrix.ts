import { KeyActionCodec, recoilMethodCode } from '../key_action_codec';
import { toPlayableEvents } from '../macro_buffer';
import type { KeyConfig } from '../types';
import { findWritablePosition } from './key_positions';
import type { MainKeyboard } from './main_keyboard';
import { ask, packet, packetWithData, readPages, sendSetting, sendSettingPages, toPages } from './packets';

const matrixPages = 8;

export const getKeyConfig = (keyboard: MainKeyboard, profile: number, sonProfile: number) =>
  readLayer(keyboard, (page) => [keyboard.FEA_CMD_GET_KEYMATRIX, profile, 255, page, sonProfile]);

/** Reads a key or Fn layer with the given question for each of its pages. */
export async function readLayer(
  keyboard: MainKeyboard,
  questionFor: (page: number) => number[],
): Promise<KeyConfig[] | undefined> {
  const matrix = await readPages(matrixPages, (page) => ask(keyboard, packet(questionFor(page))));
  return matrix && keyboard.matrixToConfigValues(matrix);
}

/** The remaps of a layer with their macros; nothing when a macro could not be read. */
export async function matrixToConfigValues(
  keyboard: MainKeyboard,
  matrix: ArrayLike<number>,
): Promise<KeyConfig[] | undefined> {
  if (matrix.length !== keyboard.defaultMatrix.length) return [];
  const configs = KeyActionCodec.matrixToConfigs(keyboard.defaultMatrix, matrix).map(toPairRecord);
  for (const config of configs) {
    if (config.type !== 'ConfigMacro' || config.macroIndex === undefined) continue;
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

export async function setKeyConfigSimple(
  keyboard: MainKeyboard,
  config: KeyConfig,
  profile: number,
  sonProfile: number,
  isLast: boolean,
): Promise<boolean> {
  const position = findWritablePosition(keyboard, config);
  const cell = KeyActionCodec.configToMatrix(config);
  if (position === undefined || !cell) return false;
  const header = [keyboard.FEA_CMD_SET_KEYMATRIX, profile, position, 0, 0, isLast ? 1 : 0, sonProfile];
  return (await sendSetting(keyboard, packetWithData(header, cell))) && writeMacroOf(keyboard, config);
}

export async function setKeyConfig(
  keyboard: MainKeyboard,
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

/** The factory key layer with the given records in their places. */
export function buildMatrix(keyboard: MainKeyboard, configs: readonly KeyConfig[]): Uint8Array {
  const matrix = Uint8Array.from(keyboard.defaultMatrix);
  for (const config of configs) {
    const cell = KeyActionCodec.configToMatrix(config);
    const position = findWritablePosition(keyboard, config);
    if (cell && position !== undefined) matrix.set(packet(cell, 4), position * 4);
  }
  return matrix;
}

/** A key plays what stands in its macro slot, so the slot is written with the key. */
export async function writeMacroOf(keyboard: MainKeyboard, config: KeyConfig): Promise<boolean> {
  if (config.type !== 'ConfigMacro' || config.macroIndex === undefined) return true;
  return keyboard.setMacro(config, config.macroIndex);
}

export async function writeMacrosOf(keyboard: MainKeyboard, configs: readonly KeyConfig[]): Promise<boolean> {
  for (const config of configs) {
    if (!(await writeMacroOf(keyboard, config))) return false;
  }
  return true;
}
