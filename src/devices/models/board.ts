import { functionKeyActionCells, getKeyIndex, KeyCodeConverter, uint32ToBytes } from '../../keys';
import type { KeyboardProtocolName } from './protocol_classes';
import { readBoardFile } from './read_board_file';

/**
 * What the keys of a board do when it leaves the factory. Cells are written as the id of
 * a key ("KeyA"), the name of a function ("亮度减"), keys pressed together ("MetaLeft+Tab"), the four
 * bytes ("10.2.0.0") or "-" for none.
 */
export interface BoardData {
  /** The protocol class that serves the board. */
  base: KeyboardProtocolName;
  /**
   * The key in each position of the firmware's matrix: six lines, one for each row from the function row
   * to the bottom row, with one cell for each column.
   */
  keys: string[];
  /**
   * What a key does together with Fn, as "Escape: 10.2.0.0, F1: 亮度减": keys before the colon, their cell
   * behind it. The second key of a kind is "Space_index1"; "#78" is a position without a key. "none": the
   * board has no such layer of its own, so its keys act as themselves there.
   */
  fn: string[] | 'none';
  /**
   * The Fn layer for macOS, as its differences from `fn`, or "none". "empty": a layer without any cell, not
   * even an empty one.
   */
  fnMac: string[] | 'none' | 'empty';
  /** Colour codes of the light commands where they differ from those of the protocol class. */
  DAZZLE?: number;
  NORMAL?: number;
  /** RRGGBB by colour code; an empty text for a code without a preset. */
  COMMONCOLOR?: string[];
  MAXSPEED?: number;
  /** Names of the keycap themes; the first also stands for unknown numbers. */
  keycaps?: string[];
  /** Behaviour that a board adds to its protocol class, by name. */
  traits?: BoardTrait[];
}

type Shared = Pick<BoardData, 'base' | 'keys' | 'fn' | 'fnMac'>;

/**
 * The data file of a board. It may name another board `like` it, and tell of protocol class and layers only what
 * differs. All else is its own.
 */
export interface BoardFile extends Omit<BoardData, keyof Shared>, Partial<Shared> {
  like?: string;
}

export type BoardTrait = 'sideLightPresets' | 'ownSideLight' | 'ownPowerSaveWrite';

/** The members that a board gives to its device object. */
export interface BoardMembers {
  readonly defaultMatrix: readonly number[];
  readonly defaultFnMatrix: readonly number[];
  readonly defaultFnMacMatrix: readonly number[];
  readonly DAZZLE?: number;
  readonly NORMAL?: number;
  readonly COMMONCOLOR?: Readonly<Record<number, number>>;
  readonly MAXSPEED?: number;
  readonly skuCount?: number;
  readonly skuToText?: (sku: number) => string;
}

type Cell = readonly number[];

const slotCount = 128;
const rowsOfMatrix = 6;
const emptyCell: Cell = [0, 0, 0, 0];

export async function loadBoardData(board: string): Promise<BoardData> {
  const file = (await readBoardFile(board)) as BoardFile;
  return file.like ? withLayersOf(await loadBoardData(file.like), file) : (file as BoardData);
}

export function withLayersOf({ base, keys, fn, fnMac }: Shared, { like: _, ...file }: BoardFile): BoardData {
  return {
    ...file,
    base: file.base ?? base,
    keys: file.keys ?? keys,
    fn: withChanges(fn, file.fn),
    fnMac: withChanges(fnMac, file.fnMac),
  };
}

function withChanges<Layer extends string[] | string>(layer: Layer, changes: Layer = layer): Layer {
  const isChangedOnly = changes !== layer && Array.isArray(layer) && Array.isArray(changes);
  return isChangedOnly ? ([...layer, ...changes] as Layer) : changes;
}

export function expandBoard(data: BoardData): BoardMembers {
  const keyLayer = expandKeys(data.keys);
  const noCells = Array.from({ length: slotCount }, () => emptyCell);
  const fnLayer = data.fn === 'none' ? keyLayer : withCells(noCells, data.fn, keyLayer);
  return {
    defaultMatrix: frozen(keyLayer),
    defaultFnMatrix: frozen(fnLayer),
    defaultFnMacMatrix: frozen(expandMacLayer(data.fnMac, keyLayer, fnLayer)),
    ...(data.DAZZLE !== undefined && { DAZZLE: data.DAZZLE }),
    ...(data.NORMAL !== undefined && { NORMAL: data.NORMAL }),
    ...(data.MAXSPEED !== undefined && { MAXSPEED: data.MAXSPEED }),
    ...(data.COMMONCOLOR && {
      COMMONCOLOR: Object.fromEntries(
        data.COMMONCOLOR.flatMap((rgb, code) => (rgb ? [[code, Number.parseInt(rgb, 16)]] : [])),
      ),
    }),
    ...(data.keycaps && {
      skuCount: data.keycaps.length,
      skuToText: (sku: number) => data.keycaps![sku - 1] ?? data.keycaps![0] ?? '',
    }),
  };
}

function expandKeys(lines: string[]): Cell[] {
  const layer: Cell[] = Array.from({ length: slotCount }, () => emptyCell);
  lines.forEach((line, row) => {
    line.split(' ').forEach((text, column) => {
      layer[column * rowsOfMatrix + row] = parseCell(text);
    });
  });
  return layer;
}

function expandMacLayer(fnMac: BoardData['fnMac'], keyLayer: Cell[], fnLayer: Cell[]): Cell[] {
  if (fnMac === 'none') return keyLayer;
  if (fnMac === 'empty') return [];
  return withCells(fnLayer, fnMac, keyLayer);
}

/** A copy of the layer with the assignments put where their keys stand in the key layer. */
function withCells(layer: Cell[], lines: string[], keyLayer: Cell[]): Cell[] {
  const changed = [...layer];
  for (const assignment of lines.flatMap((line) => line.split(', '))) {
    const [keys = '', cell = ''] = assignment.split(': ');
    for (const key of keys.split(' ')) changed[findSlot(key, keyLayer)] = parseCell(cell);
  }
  return changed;
}

function findSlot(key: string, keyLayer: Cell[]): number {
  if (key.startsWith('#')) return Number(key.slice(1));
  const wanted = parseCell(key.replace(/_index\d+$/, '')).join();
  const slots = keyLayer.flatMap((cell, slot) => (cell.join() === wanted ? [slot] : []));
  const slot = slots[getKeyIndex(key)];
  if (slot === undefined) throw new Error(`the board has no key "${key}"`);
  return slot;
}

export function parseCell(text: string): Cell {
  if (text === '-') return emptyCell;
  if (/^\d+(\.\d+){3}$/.test(text)) return text.split('.').map(Number);
  const code = KeyCodeConverter.htmlCodeMapHIDCode(text);
  if (code !== undefined) return code >= 0 && code <= 255 ? [0, 0, code, 0] : uint32ToBytes(code);
  const named = functionKeyActionCells[text];
  if (named?.length === 4) return named;
  const usages = text.split('+').map((key) => KeyCodeConverter.htmlCodeMapHIDCode(key));
  if (usages.length < 2 || usages.length > 3 || usages.some((usage) => !usage || usage > 255)) {
    throw new Error(`no cell is called "${text}"`);
  }
  return [0, 0, 0, ...(usages as number[])].slice(-4);
}

function frozen(layer: Cell[]): readonly number[] {
  return Object.freeze(layer.flat());
}
