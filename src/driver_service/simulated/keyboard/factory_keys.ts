import { getSupportDevById } from '../../../catalogue';
import { type BoardData, expandBoard, loadBoardData } from '../../../devices/models/board';
import { CELL, POSITIONS } from '../protocol';

/** What the keys of a keyboard do when it leaves the factory. */
export interface FactoryKeys {
  /** The name of the key at each position, empty where there is none. */
  names: readonly string[];
  keyLayer: Uint8Array;
  windowsFnLayer: Uint8Array;
  macFnLayer: Uint8Array;
}

const ROWS = 6;
/** The board of models that have no file of their own. */
const usualBoard = 'KbDm_85_01';

export function boardOf(modelId: number): Promise<BoardData> {
  return loadBoardData(getSupportDevById(modelId)?.board ?? usualBoard);
}

export async function loadFactoryKeys(modelId: number): Promise<FactoryKeys> {
  return factoryKeysOf(await boardOf(modelId));
}

export function factoryKeysOf(data: BoardData): FactoryKeys {
  const { defaultMatrix, defaultFnMatrix, defaultFnMacMatrix } = expandBoard(data);
  return {
    names: namesByPosition(data.keys),
    keyLayer: layerOf(defaultMatrix),
    windowsFnLayer: layerOf(defaultFnMatrix),
    macFnLayer: layerOf(defaultFnMacMatrix),
  };
}

/** The firmware counts down each column. A second key of a kind is the first one's name with "_index1". */
function namesByPosition(rows: string[]): string[] {
  const names = new Array<string>(POSITIONS).fill('');
  rows.forEach((row, rowNumber) => {
    row.split(' ').forEach((name, column) => {
      if (name !== '-') names[column * ROWS + rowNumber] = name;
    });
  });
  return names.map((name, position) => {
    const earlier = name ? names.slice(0, position).filter((other) => other === name).length : 0;
    return earlier > 0 ? `${name}_index${earlier}` : name;
  });
}

function layerOf(cells: readonly number[]): Uint8Array {
  const layer = new Uint8Array(POSITIONS * CELL);
  layer.set(cells);
  return layer;
}
