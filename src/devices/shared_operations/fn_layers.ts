import type { KeyboardDevice } from '../device_object';
import { configOfLayerCell, KeyActionCodec } from '../key_action_codec';
import { cellAt } from '../key_cells';
import type { HostSystem, KeyConfig } from '../types';
import {
  type BuildsLayers,
  buildMatrix,
  type ReadsLayers,
  readLayer,
  type WritesMacros,
  writeMacroOf,
  writeMacrosOf,
} from './key_matrix';
import { findWritablePosition, type HasKeyPositions } from './key_positions';
import {
  type PacketRoad,
  packet,
  packetWithData,
  type Speaks,
  sendSetting,
  sendSettingPages,
  toPages,
} from './packets';

interface NamesSystems {
  _解码fnSys(system: string): number;
}
type HasFactoryFnLayers = Pick<KeyboardDevice, 'factoryFnMatrix'>;

const systemCodes: Readonly<Record<HostSystem, number>> = { win: 0, mac: 1, android: 2, ios: 3 };

/** The number of a host system in the Fn commands; the option record numbers them otherwise. */
export const codeOfSystem = (system: string): number =>
  Object.hasOwn(systemCodes, system) ? systemCodes[system as HostSystem] : 0;

/** Fn layers are told by their difference from the key layer, so the factory functions are records too. */
export const getFnKeyConfig = (
  keyboard: ReadsLayers & Speaks<'GET_FN'> & NamesSystems,
  layer: number,
  system: HostSystem,
) => readLayer(keyboard, (page) => [keyboard.FEA_CMD_GET_FN, keyboard._解码fnSys(system), layer, 255, page]);

/** A combination of the key with itself alone asks for the factory Fn action of the key. */
const isRestore = (config: KeyConfig) =>
  config.type === 'combo' && [config.skey, config.key, config.key2].every((code) => code === config.original);

export const setFnKeyConfigSimple = (
  keyboard: Speaks<'SET_FN'> & NamesSystems & HasKeyPositions & WritesMacros & HasFactoryFnLayers,
  config: KeyConfig,
  layer: number,
  system: HostSystem,
) =>
  writeFnKey(keyboard, config, keyboard.factoryFnMatrix(system), (position) => [
    keyboard.FEA_CMD_SET_FN,
    keyboard._解码fnSys(system),
    layer,
    position,
  ]);

/** Gives the record that the key has afterwards: for a restore, that of its factory Fn action. */
export async function writeFnKey(
  keyboard: PacketRoad & HasKeyPositions & WritesMacros,
  config: KeyConfig,
  factoryMatrix: ArrayLike<number>,
  headerFor: (position: number) => number[],
): Promise<KeyConfig | undefined> {
  const position = findWritablePosition(keyboard, config);
  if (position === undefined) return undefined;

  const factoryCell = isRestore(config) ? [...packet(cellAt(factoryMatrix, position), 4)] : undefined;
  const cell = factoryCell ?? KeyActionCodec.configToMatrix(config);
  if (!cell) return undefined;

  if (!(await writeMacroOf(keyboard, config))) return undefined;
  if (!(await sendSetting(keyboard, packetWithData(headerFor(position), cell)))) return undefined;

  if (factoryCell) {
    const { original, index } = config;
    return (
      KeyActionCodec.changeArrToConfig(factoryCell, original, index) ??
      configOfLayerCell(factoryCell, { original, index })
    );
  }
  return config;
}

export async function setFnKeyConfig(
  keyboard: Speaks<'SET_FN'> & NamesSystems & BuildsLayers & WritesMacros,
  configs: readonly KeyConfig[],
  layer: number,
  system: HostSystem,
): Promise<boolean> {
  const matrix = buildMatrix(keyboard, configs);
  if (!(await writeMacrosOf(keyboard, configs))) return false;
  const systemCode = keyboard._解码fnSys(system);
  const pages = toPages(matrix).map(({ data, page, isLast }) => {
    // The firmware wants length 0 on the last page and takes its bytes all the same.
    const length = isLast ? 0 : data.length;
    const header = [keyboard.FEA_CMD_SET_FN, systemCode, layer, 255, page, length, isLast ? 1 : 0];
    return packetWithData(header, data);
  });
  return sendSettingPages(keyboard, pages);
}
