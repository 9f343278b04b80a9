import { configOfLayerCell, KeyActionCodec } from '../key_action_codec';
import { cellAt } from '../key_cells';
import type { KeyConfig } from '../types';
import { type WritesMacros, writeMacroOf } from './key_matrix';
import { findWritablePosition, type HasKeyPositions } from './key_positions';
import { type PacketRoad, packet, packetWithData, sendSetting } from './packets';

/** A combination of the key with itself alone asks for the factory Fn action of the key. */
const isRestore = (config: KeyConfig) =>
  config.type === 'combo' && [config.skey, config.key, config.key2].every((code) => code === config.original);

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
