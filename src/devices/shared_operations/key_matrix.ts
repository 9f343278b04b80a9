import type { KeyboardDevice } from '../device_object';
import { KeyActionCodec } from '../key_action_codec';
import { cellAt } from '../key_cells';
import { asReplacement } from '../macro_buffer';
import type { KeyConfig, KeyIdentity, KeyReading } from '../types';
import { findWritablePosition, type HasKeyPositions, pagesOfBoard, pagesWith } from './key_positions';
import {
  ask,
  type DataPage,
  type PacketRoad,
  packet,
  packetWithData,
  readPages,
  sendSetting,
  sendSettingPages,
  toPages,
} from './packets';

const matrixPages = 8;
const cellsOfPage = 16;

/** What reads a key or Fn layer. */
export type ReadsLayers = PacketRoad &
  BuildsLayers &
  Pick<KeyboardDevice, 'asksForEmptyPages'> & {
    matrixToConfigValues(matrix: ArrayLike<number>, reading?: KeyReading): Promise<KeyConfig[] | undefined>;
  };

export type WritesMacros = Pick<KeyboardDevice, 'setMacro'>;
/** What turns the records of keys into a layer. */
export type BuildsLayers = HasKeyPositions & Pick<KeyboardDevice, 'defaultMatrix'>;

interface Reading extends KeyReading {
  /** Which pages may hold more than zeros: there, zeros are asked for again. */
  mayBeFull?: (page: number) => boolean;
}

/** Reads a key or Fn layer with the given question for each of its pages. */
export async function readLayer(
  keyboard: ReadsLayers,
  questionFor: (page: number) => number[],
  { mayBeFull = () => true, ...reading }: Reading = {},
): Promise<KeyConfig[] | undefined> {
  const { keys, giveWay } = reading;
  const hasKeys = keys
    ? pagesWith(keyboard, keys, cellsOfPage)
    : pagesOfBoard(keyboard.defaultMatrix, cellsOfPage);
  const matrix = await readPages(
    matrixPages,
    (page) => {
      giveWay?.();
      return ask(keyboard, packet(questionFor(page)), { doubtsZeros: hasKeys(page) && mayBeFull(page) });
    },
    (page) => hasKeys(page) || (!keys && keyboard.asksForEmptyPages),
  );
  return (
    matrix && keyboard.matrixToConfigValues(keys ? withCellsOf(keyboard, keys, matrix) : matrix, reading)
  );
}

/** All other keys are as in the factory, so that they have no records. */
function withCellsOf(keyboard: BuildsLayers, keys: readonly KeyIdentity[], told: Uint8Array): Uint8Array {
  const matrix = Uint8Array.from(keyboard.defaultMatrix);
  for (const key of keys) {
    const position = findWritablePosition(keyboard, key);
    if (position !== undefined) matrix.set(cellAt(told, position), position * 4);
  }
  return matrix;
}

/** The further sub-layers are empty but for advanced keys, which have an action on the first one as well. */
export function pagesInUse(
  keyboard: HasKeyPositions,
  sonProfile: number,
  firstActions: readonly KeyConfig[] | undefined,
): (page: number) => boolean {
  if (sonProfile === 0 || !firstActions) return () => true;
  return pagesWith(keyboard, firstActions, cellsOfPage);
}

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

/** Writes a whole key or Fn layer with the given header for each of its pages, up to the given number of bytes. */
export async function writeLayer(
  keyboard: PacketRoad & BuildsLayers & WritesMacros,
  configs: readonly KeyConfig[],
  headerFor: (page: DataPage) => number[],
  size?: number,
): Promise<boolean> {
  const matrix = buildMatrix(keyboard, configs).subarray(0, size);
  for (const config of configs) {
    if (!(await writeMacroOf(keyboard, config))) return false;
  }
  const pages = toPages(matrix).map((page) => packetWithData(headerFor(page), page.data));
  return sendSettingPages(keyboard, pages);
}

/** A layer, that of the factory if no other is given, with the given records in their places. */
export function buildMatrix(
  device: BuildsLayers,
  configs: readonly KeyConfig[],
  layer: ArrayLike<number> = device.defaultMatrix,
): Uint8Array {
  const matrix = Uint8Array.from(layer);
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
  return keyboard.setMacro(asReplacement(config), config.macroIndex);
}
