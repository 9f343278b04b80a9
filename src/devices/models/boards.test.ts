/*
 * Checks the board files against the catalogue, the key layouts and the codec of key actions. All
 * boards are read and expanded once while the module loads, so the cases share one map and a file
 * that cannot be expanded stops the run before any case starts. The cases gather offenders in a
 * list and compare it with the expected one, so a failure shows which boards, models or keys are
 * concerned.
 */
import { readdirSync } from 'node:fs';
import { describe, expect, it } from 'vitest';
import { deviceCatalogue } from '../../catalogue';
import { textKeys } from '../../JSON/text_keys';
import { getKeyIndex, KeyCodeConverter, KeyLayout, keyListForLayout, loadKeyboardUiInfo } from '../../keys';
import { KeyActionCodec } from '../key_action_codec';
import { buildMatrix } from '../shared_operations/key_matrix';
import { findIndexInDefaultMatrix } from '../shared_operations/key_positions';
import { type BoardMembers, expandBoard, loadBoardData, parseCell } from './board';

/**
 * Every entry of the folder counts as a board, so nothing but board files may lie there.
 */
const names = readdirSync(`${import.meta.dirname}/boards`).map((file) => file.replace('.json', ''));
/** A number pad that has no Fn layer to enter. */
const withoutFnKey = 'KbPan1086_25_01';
const keyboards = deviceCatalogue.filter(({ board }) => board);

/**
 * Puts the file name before the message, so a fault in loading or expanding leads to its board.
 */
async function read(board: string): Promise<BoardMembers> {
  try {
    return expandBoard(await loadBoardData(board));
  } catch (fault) {
    throw new Error(`${board}.json: ${(fault as Error).message}`);
  }
}

const boards = new Map<string, BoardMembers>();
for (const name of names) boards.set(name, await read(name));
/**
 * Cuts the matrix into 128 cells of four bytes. Each is joined to a string such as "0,0,226,0",
 * because arrays with equal bytes are not equal under includes or ===.
 */
const keyCells = (board: string): string[] => {
  const { defaultMatrix } = boards.get(board)!;
  return Array.from({ length: 128 }, (_, slot) => defaultMatrix.slice(slot * 4, slot * 4 + 4).join());
};

describe('the boards of the catalogue', () => {
  it('have a file each, and every file has a model', () => {
    // Fails in both directions: for a row whose board has no file and for a file that no row
    // names. The Set is there because several rows may name one board.
    expect([...new Set(keyboards.map(({ board }) => board!))].sort()).toEqual(names.sort());
  });

  it('have whole layers of bytes, an Fn key, and every key where colours and calibration reach it', () => {
    const isByte = (byte: number) => Number.isInteger(byte) && byte >= 0 && byte <= 255;
    const isWhole = (layer: readonly number[]) => layer.length === 512 && layer.every(isByte);
    const faulty = [...boards].filter(([name, { defaultMatrix, defaultFnMatrix, defaultFnMacMatrix }]) => {
      // The Mac layer is optional, so an empty one is not measured against the 512 bytes.
      const hasMacLayer = defaultFnMacMatrix.length > 0;
      const layers = [defaultMatrix, defaultFnMatrix, ...(hasMacLayer ? [defaultFnMacMatrix] : [])];
      // Slots 126 and 127, bytes 504 to 511, must hold no key.
      const reached = defaultMatrix.slice(126 * 4).every((byte) => byte === 0);
      // The last test compares two booleans: a board is faulty if it lacks an Fn key without being
      // the exception, or is the exception and has one.
      return (
        !layers.every(isWhole) ||
        !reached ||
        keyCells(name).includes(parseCell('Fn').join()) === (name === withoutFnKey)
      );
    });
    expect(faulty.map(([name]) => name)).toEqual([]);
  });

  it('drive a side light in their own way only where the model has one', async () => {
    const boards = await Promise.all(keyboards.map(({ board }) => loadBoardData(board!)));
    // The loaded files stand in the order of the rows, so the same place belongs to both. Absent
    // traits become the text "undefined", which the pattern does not match.
    const odd = keyboards.filter(
      ({ sideLightLayout }, place) => !sideLightLayout && /sideLight/i.test(String(boards[place]!.traits)),
    );
    expect(odd.map(({ id }) => id)).toEqual([]);
  });

  it('have every key that the layout of a model offers', () => {
    const missing = keyboards.flatMap(({ id, board, keyLayout }) => {
      if (keyLayout === KeyLayout.Unknown) return [];
      const cells = keyCells(board!);
      const isMissing = (key: string) => {
        if (KeyCodeConverter.htmlCodeMapHIDCode(key) === undefined) return true;
        const cell = parseCell(key.replace(/_index\d+$/, '')).join();
        // Equal keys are told apart by their index. For index 1 the board needs two equal cells,
        // so a single match still counts as missing.
        return cells.filter((other) => other === cell).length <= getKeyIndex(key);
      };
      return keyListForLayout(keyLayout!)
        .filter(isMissing)
        .map((key) => `${id} ${board} ${key}`);
    });
    expect(missing).toEqual([]);
  });

  it('have no Fn function that the pages could not name', () => {
    const named: ReadonlySet<string> = new Set(textKeys);
    const functions = [...boards.values()].flatMap(({ defaultMatrix, defaultFnMatrix, defaultFnMacMatrix }) =>
      [defaultFnMatrix, defaultFnMacMatrix]
        .flatMap((layer) => KeyActionCodec.matrixToConfigs(defaultMatrix, layer))
        .flatMap((config) => (config.type === 'ConfigFunction' ? [config.key] : [])),
    );
    expect([...new Set(functions)].filter((name) => !named.has(name))).toEqual([]);
  });

  it('keep their Fn functions when a layer is read and written back whole', () => {
    const losing = [...boards].filter(([, { defaultMatrix, defaultFnMatrix, defaultFnMacMatrix }]) => {
      const keyboard = {
        defaultMatrix,
        // Without an index the first matching key is meant.
        findIndexInDefaultMatrix: (code: number, index?: number) =>
          findIndexInDefaultMatrix(defaultMatrix, code, index ?? 0),
      };
      // Clearing the two low bits gives the start of the cell: place 94 becomes 92, so bytes 92 to
      // 95 are looked at. Slots that are empty in the default matrix are not compared.
      const isKey = (place: number) => defaultMatrix.slice(place & ~3, (place & ~3) + 4).some(Boolean);
      return [defaultFnMatrix, defaultFnMacMatrix].some((layer) => {
        const written = buildMatrix(keyboard, KeyActionCodec.matrixToConfigs(defaultMatrix, layer));
        return layer.some((byte, place) => isKey(place) && byte !== written[place]);
      });
    });
    // One key of this board shares its code with a plain one.
    expect(losing.map(([name]) => name)).toEqual(['KbVq6609_92_01']);
  });

  it('are drawn with a knob exactly when the model tells its keys', async () => {
    const wrong: number[] = [];
    for (const { id, keyLayout, other } of keyboards) {
      // A layout without drawing data counts as one without knobs.
      const drawn = Object.entries((await loadKeyboardUiInfo(keyLayout!))?.layout ?? {})
        .filter(([, key]) => key.type === 'knob')
        .map(([key]) => key);
      const told = other?.knobKeyCodes ?? [];
      const withKeyCode = told.filter((key) => KeyCodeConverter.htmlCodeMapHIDCode(key) !== undefined);
      const drawable = withKeyCode.filter((key) => !key.startsWith('LEDBIR'));
      // Both lists are sorted, so only their content matters and not their order.
      if (drawn.sort().join() !== drawable.sort().join()) wrong.push(id);
    }
    expect(wrong).toEqual([]);
  });
});
