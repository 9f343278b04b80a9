/*
 * Checks the drawn keyboard layouts against simulated firmware, without a driver service in
 * between. `editDrawnKeys` gives each drawn key a different combo and looks up in the firmware's
 * first layer where it landed. `findFaults` then judges these places by their neighbours in the
 * drawing and looks for plain factory keys that no drawn key reached. The faults of all distinct
 * board and layout pairs are gathered, so one run names every mismatch.
 */
import { expect, test } from 'vitest';
import { type CatalogueRow, deviceCatalogue } from '../../src/catalogue';
import { loadBoardClass } from '../../src/devices/models/board_class';
import { CheckSumType, KeyboardRecord } from '../../src/driver_link';
import { toReport } from '../../src/driver_service/checksum';
import { createFirmware } from '../../src/driver_service/simulated/firmwares';
import { getKeyIndex, identify, KeyCodeConverter, KeyLayout, loadKeyboardUiInfo } from '../../src/keys';
import type { KeyboardState } from '../support/driver_service';

interface Place {
  key: string;
  x: number;
  y: number;
  isKnob: boolean;
  /** Where the keyboard has the key. */
  position: number;
}

/**
 * Positions run down the columns, six to a column: position 9 is row 3 of column 1, and position
 * 15 is its right-hand neighbour.
 */
const isSameRow = (a: number, b: number) => a % 6 === b % 6;
const columnOf = (position: number) => Math.floor(position / 6);

/** Edits every drawn key of a new keyboard, and finds where the keyboard has taken each edit. */
async function editDrawnKeys({ id, board, keyLayout }: CatalogueRow) {
  const { layout } = (await loadKeyboardUiInfo(keyLayout!))!;
  const Keyboard = await loadBoardClass(board!);
  const keyboard = new Keyboard(
    new KeyboardRecord({ id, devAddr: 'here', connect: 'usb', type: 'keyboard' }),
  );
  keyboard.dispose();
  const housing = { modelId: id, usbVersion: 0x400, radioVersion: 0, notify() {}, restart() {} };
  const firmware = await createFirmware('keyboard', housing);
  const layer = () => (firmware.state!() as KeyboardState).layers[0]![0]!.map(String);
  // Replacing `sendMsg` on the object hands each report straight to the firmware with its checksum
  // added, and the empty `vendorSleep` removes the pauses between reports.
  Object.assign(keyboard, {
    vendorSleep: async () => {},
    async sendMsg(bytes: ArrayLike<number>, checksum: number = CheckSumType.Bit7) {
      firmware.receive(toReport(Uint8Array.from(bytes), checksum));
      return true;
    },
  });

  const factoryCells = layer();
  const drawn = Object.entries(layout);
  // `key2` carries the running number of the key, so each edit leaves a cell of its own: the sixth
  // drawn key writes `0,1,4,5`. If a later key lands on the same cell, the earlier one is no
  // longer found and gets position -1.
  for (const [number, [key]] of drawn.entries())
    await keyboard.setKeyConfigSimple(
      { type: 'combo', ...identify(key)!, skey: 1, key: 4, key2: number },
      0,
      0,
      true,
    );
  const cells = layer();
  const places = drawn.map(([key, { x, y, width, type }], number): Place => {
    const position = cells.indexOf(`0,1,4,${number}`);
    return { key, x: x + width / 2, y, isKnob: type === 'knob', position };
  });
  return { places, factoryCells, untouched: factoryCells.filter((cell, at) => cell === cells[at]) };
}

/** How many of its neighbours in the drawn row say that a key cannot be at a position. */
function contradictions({ key, x }: Place, position: number, row: Place[]): number {
  // A neighbour contradicts a position if it lies in another matrix row, or if left and right in
  // the drawing disagree with the order of the columns.
  const isContrary = (other: Place) =>
    other.key !== key &&
    (!isSameRow(other.position, position) || other.x < x !== columnOf(other.position) < columnOf(position));
  return row.filter(isContrary).length;
}

/** Keys that boards have for other versions of themselves. */
const ofOtherVersions = ['IntlBackslash', 'IntlRo', 'Backslash', 'F13'];

function findFaults(
  { places, factoryCells, untouched }: Awaited<ReturnType<typeof editDrawnKeys>>,
  isHalf: boolean,
): string[] {
  const faults: string[] = [];
  // Positions with equal factory cells hold the same key twice, such as two Enter keys. For
  // position -1 the list is empty, so keys that changed nothing never count as `unique`
  // neighbours.
  const positionsLike = (position: number) =>
    factoryCells.flatMap((cell, other) => (cell === factoryCells[position] ? [other] : []));
  const unique = places.filter(({ position }) => positionsLike(position).length === 1);
  // Without an F1 this is undefined, and then no row is exempt from the order check below.
  const top = places.find(({ key }) => key === 'F1')?.y;

  for (const place of places) {
    const { key, x, y, position } = place;
    if (position < 0) {
      faults.push(`${key} changes nothing`);
      continue;
    }
    // A key that is there twice must be the one that its neighbours surround.
    const row = unique.filter((other) => other.y === y);
    // The key's own position is among those compared, so a key that exists once can never exceed
    // the minimum. Only a twin that fits the neighbours better makes a fault.
    const alike = positionsLike(position).map((other) => contradictions(place, other, row));
    if (contradictions(place, position, row) > Math.min(...alike))
      faults.push(`${key} changes another ${key}`);
    // Boards wire the keys of the function row, and some all of their keys, in orders of their own.
    const next = places
      .filter((other) => other.y === y && other.x > x && !other.isKnob)
      .sort((a, b) => a.x - b.x)[0];
    const isSwapped =
      next && isSameRow(next.position, position) && columnOf(next.position) < columnOf(position);
    if (isSwapped && y !== top) faults.push(`${key} is drawn before ${next.key}`);
  }
  // Half keyboards leave keys undrawn by design, so the search for missing keys is skipped for
  // them.
  if (isHalf) return faults;
  // Only plain cells count: `0,0,4,0` gives code 4, while empty cells, combos and other functions
  // give nothing.
  const plainKeys = untouched.flatMap((cell) => /^0,0,([1-9]\d*),0$/.exec(cell)?.[1] ?? []);
  const undrawn = new Set(plainKeys.map((code) => KeyCodeConverter.hidCodeMapHtmlCode(Number(code))!));
  const drawnKinds = places.map(({ key }) => key.replace(`_index${getKeyIndex(key)}`, ''));
  for (const key of undrawn)
    if (!drawnKinds.includes(key) && !ofOtherVersions.includes(key)) faults.push(`${key} is not drawn`);
  return faults;
}

/** Makers test with it, and it has no layout of its own. */
const anyKeyboard = 9999;

test('every drawn key of every model changes the key that stands there, and no key is left out', async () => {
  const keyboards = deviceCatalogue.filter(({ board, id }) => board && id !== anyKeyboard);
  const seen = new Set<string>();
  const faults: string[] = [];
  for (const row of keyboards) {
    // Models that share board and layout would repeat the same result, so only the first of them
    // is tested.
    const kind = `${row.board} ${row.keyLayout}`;
    if (seen.has(kind)) continue;
    seen.add(kind);
    for (const fault of findFaults(await editDrawnKeys(row), row.keyLayout === KeyLayout.Special33))
      faults.push(`${row.id}: ${fault}`);
  }
  expect(faults).toEqual([]);
});
