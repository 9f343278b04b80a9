import type { KeyActionCell } from '../keys';
import type { KeyConfig } from './types';

const notBuilt = (): never => {
  throw new Error('not built yet');
};

export const KeyActionCodec = {
  hidToMatrix: (_code: number): KeyActionCell => notBuilt(),
  matrixToHid: (_cell: KeyActionCell): number => notBuilt(),
  matrixToConfigs: (_defaultCells: ArrayLike<number>, _currentCells: ArrayLike<number>): KeyConfig[] =>
    notBuilt(),
  configToMatrix: (_config: KeyConfig): KeyActionCell | undefined => notBuilt(),
  changeArrToConfig: (_cell: KeyActionCell, _original: number, _index: number): KeyConfig | undefined =>
    notBuilt(),
};

/** A record that no cell can stand for; trying again cannot help, unlike after a refused packet. */
export class KeyConfigEncodingError extends Error {}
