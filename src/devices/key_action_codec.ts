import {
  functionKeyActionCells,
  gamepadActionCells,
  type KeyActionCell,
  type MouseButton,
  mouseButtonActionCells,
  uint32ToBytes,
} from '../keys';
import { cellAt, codeOfCell, createOccurrenceCounter } from './key_cells';
import type { KeyConfig, KeyConfigOf, KeyIdentity, MacroType } from './types';

/** A record that no cell can stand for; trying again cannot help, unlike after a refused packet. */
export class KeyConfigEncodingError extends Error {
  override readonly name = 'KeyConfigEncodingError';
}

/** The record of a key or button that does what it is there for. */
export const ownAction = ({ original, index }: KeyIdentity): KeyConfig =>
  original in mouseButtonActionCells
    ? { type: 'ConfigMouse', original, index, key: original }
    : { type: 'combo', original, index, skey: 0, key: original, key2: 0 };

const disabledCell: KeyActionCell = [0, 0, 0, 0];

/** Names by cell; where a cell has several names, the first one of the table. */
function namesByCell(table: Readonly<Record<string, KeyActionCell>>): ReadonlyMap<number, string> {
  const names = new Map<number, string>();
  for (const [name, cell] of Object.entries(table)) {
    const code = codeOfCell(cell);
    if (cell.length === 4 && !names.has(code)) names.set(code, name);
  }
  return names;
}

const functionNames = namesByCell(functionKeyActionCells);
const gamepadNames = namesByCell(gamepadActionCells);
const mouseButtonNames = namesByCell(mouseButtonActionCells);

const cellOfName = (table: Readonly<Record<string, KeyActionCell>>, name: string) =>
  Object.hasOwn(table, name) ? table[name] : undefined;

const mouseButtonOfCell = (cell: KeyActionCell): MouseButton | undefined => {
  const name = mouseButtonNames.get(codeOfCell(cell));
  return name === undefined ? undefined : Number(name);
};

const macroTypes: readonly MacroType[] = ['repeat_times', 'on_off', 'touch_repeat'];

const recoilMethods: Readonly<Record<number, KeyConfigOf<'ConfigControlRecoil'>['method']>> = {
  4: 'normal',
  6: 'switch_keep',
  7: 'switch_toggle',
};

/** The number that stands for a recoil method in a cell. */
export const recoilMethodCode = (method: string): number =>
  method === 'normal' ? 4 : method === 'switch_keep' ? 6 : 7;

const macroOfCell = ([, mode = 0, slot]: KeyActionCell, key: KeyIdentity): KeyConfig => ({
  type: 'ConfigMacro',
  ...key,
  macroType: macroTypes[mode] ?? 'repeat_times',
  macroIndex: slot,
  macro: [],
  repeatCount: 0,
});

const mouseActionOfCell = (cell: KeyActionCell, key: KeyIdentity): KeyConfig => {
  const button = mouseButtonOfCell(cell);
  return { type: 'ConfigMouse', ...key, ...(button === undefined ? { value: cell } : { key: button }) };
};

const gamepadActionOfCell = (cell: KeyActionCell, key: KeyIdentity): KeyConfig | undefined => {
  const control = gamepadNames.get(codeOfCell(cell));
  return control === undefined ? undefined : { type: 'ConfigGamepad', ...key, key: control };
};

/** What a cell of a layer does; nothing for a gamepad control that has no name. */
export function configOfLayerCell(cell: KeyActionCell, key: KeyIdentity): KeyConfig | undefined {
  const [type, b1 = 0, b2 = 0, b3 = 0] = cell;
  if (codeOfCell(cell) === 0) return { type: 'forbidden', ...key };
  if (type === 9) return macroOfCell(cell, key);
  if (type === 1) return mouseActionOfCell(cell, key);
  if (type === 21) return gamepadActionOfCell(cell, key);
  if (type === 0) return { type: 'combo', ...key, skey: b1, key: b2, key2: b3 };

  const functionName = functionNames.get(codeOfCell(cell));
  if (functionName !== undefined) return { type: 'ConfigFunction', ...key, key: functionName };

  if (type === 11) return { type: 'ConfigFunction', ...key, key: '火力', value: cell };
  const method = recoilMethods[b1];
  if (type === 22 && method) {
    return { type: 'ConfigControlRecoil', ...key, method, gunIndex: b2, bulletCount: 0, bulletValue: [] };
  }
  if (type === 22) return { type: 'ConfigSnap', ...key, number: b1, keyCode: b2 };
  if (type === 23) return { type: 'ConfigMDS', ...key, number: b1, keyCode: b2 };
  if (type === 24) return { type: 'ConfigMT', ...key, keyCode: b1, keyCode2: b2, time: b3 * 10 };
  return { type: 'ConfigUnknown', ...key, value: cell };
}

const functionCellTypes: ReadonlySet<number | undefined> = new Set([2, 3, 6, 8, 10, 13, 14, 18, 19, 22]);
const assistantCode = codeOfCell([10, 24, 0, 0]);

/** Translates between the four-byte cells of a key matrix and the records of the remapped keys. */
export const KeyActionCodec = {
  hidToMatrix(code: number): KeyActionCell {
    if (code < 0) return mouseButtonActionCells[code] ?? uint32ToBytes(code);
    return code <= 0xff ? [0, 0, code, 0] : uint32ToBytes(code);
  },

  matrixToHid(cell: KeyActionCell): number {
    const [type, b1 = 0, b2 = 0, b3 = 0] = cell;
    if (type === 0 && b1 === 0 && b3 === 0) return b2;
    return mouseButtonOfCell(cell) ?? codeOfCell(cell);
  },

  /** One record for each key whose current cell differs from its default cell. */
  matrixToConfigs(defaultCells: ArrayLike<number>, currentCells: ArrayLike<number>): KeyConfig[] {
    const configs: KeyConfig[] = [];
    const countEqualCells = createOccurrenceCounter();
    for (let position = 0; position * 4 < currentCells.length; position++) {
      const defaultCell = cellAt(defaultCells, position);
      const cell = cellAt(currentCells, position);
      const index = countEqualCells(codeOfCell(defaultCell));
      const original = KeyActionCodec.matrixToHid(defaultCell);
      if (original === 0 || codeOfCell(cell) === codeOfCell(defaultCell)) continue;
      const config = configOfLayerCell(cell, { original, index });
      if (config) configs.push(config);
    }
    return configs;
  },

  /** The cell of a record; nothing for a function or gamepad control that the tables do not know. */
  configToMatrix(config: KeyConfig): KeyActionCell | undefined {
    switch (config.type) {
      case 'combo':
        return config.key < 0 || config.key > 0xff
          ? KeyActionCodec.hidToMatrix(config.key)
          : [0, config.skey, config.key, config.key2];
      case 'ConfigMouse':
        return config.value ?? cellOfName(mouseButtonActionCells, String(config.key)) ?? disabledCell;
      case 'ConfigFunction':
        return config.value ?? cellOfName(functionKeyActionCells, config.key);
      case 'ConfigUnknown':
        return config.value;
      case 'ConfigGamepad':
        return cellOfName(gamepadActionCells, config.key);
      case 'ConfigMacro':
        if (config.macroIndex === undefined) throw new KeyConfigEncodingError('写入宏失败');
        return [9, Math.max(macroTypes.indexOf(config.macroType), 0), config.macroIndex, 0];
      case 'ConfigSnap':
        return [22, config.number, config.keyCode, 0];
      case 'ConfigMDS':
        return [23, config.number, config.keyCode, 0];
      case 'ConfigMT':
        return [24, config.keyCode, config.keyCode2, config.time / 10];
      case 'ConfigControlRecoil':
        return [22, recoilMethodCode(config.method), config.gunIndex, 0];
      default:
        return disabledCell;
    }
  },

  /** The key or button does what it does without a record, by whatever name that was chosen. No device tells one then. */
  isOwnAction(config: KeyConfig): boolean {
    const cell = KeyActionCodec.configToMatrix(config);
    return cell?.length === 4 && KeyActionCodec.matrixToHid(cell) === config.original;
  },

  /**
   * The record that stands for a factory Fn action. Unlike in a layer, key combinations are named by the
   * function table here, and a cell that only layers know gives nothing.
   */
  changeArrToConfig(cell: KeyActionCell, original: number, index: number): KeyConfig | undefined {
    if (cell.length !== 4) return undefined;
    const key = { original, index };
    const [type, b1 = 0, b2 = 0, b3 = 0] = cell;
    const code = codeOfCell(cell);
    const functionName = functionNames.get(code);

    if (code === codeOfCell([0, 0, 1, 0])) return { type: 'ConfigUnknown', ...key, value: cell };
    if (code === 0 || code === codeOfCell([0, 0, 3, 0])) return { type: 'forbidden', ...key };
    if (type === 0) {
      return functionName === undefined
        ? { type: 'combo', ...key, skey: b1, key: b2, key2: b3 }
        : { type: 'ConfigFunction', ...key, key: functionName };
    }
    if (type === 1) return mouseActionOfCell(cell, key);
    if (type === 9) return macroOfCell(cell, key);
    if (type === 21) return gamepadActionOfCell(cell, key);
    if (!functionCellTypes.has(type)) return undefined;
    if (functionName === undefined || code === assistantCode) {
      return { type: 'ConfigUnknown', ...key, value: cell };
    }
    const keepsCell = type === 22 && (b1 === 6 || b1 === 7);
    return { type: 'ConfigFunction', ...key, key: functionName, ...(keepsCell && { value: cell }) };
  },
};
