import { beforeAll, describe, expect, test } from 'vitest';
import type { KeyboardState } from '../../../tests/support/driver_service';
import { asSoonAs } from '../../../tests/support/soon';
import { deepEqual } from '../../common';
import { answerTroubles, inTrouble, isCutOff, placesIn, writeTroubles } from './broken_roads';
import type { Desk } from './desk';
import { differences } from './differences';
import type { KindOfEdit, MagneticValue, Owners } from './kinds_of_edits';
import { MistakenKeyboard } from './mistaken_keyboard';

const byName = (edits: readonly KindOfEdit[]) => edits.map((kind) => [kind.name, kind] as const);

/**
 * An edit is what the user has set, and nothing else: made at the first free moment of a visit, it ends as the same
 * edit made later, whatever the program's picture of the keyboard was.
 */
export function tryFirstEdits(desk: Desk, id: number, owners: Owners, edits: readonly KindOfEdit[]): void {
  const keyboard = new MistakenKeyboard(desk, id);
  beforeAll(() => keyboard.furnish(owners));
  /** How many values each edit has changed, on one keyboard after the other. */
  const changes = new Map(edits.map(({ name }) => [name, [] as number[]]));

  describe.each([
    ['a worn keyboard that is taken for another one', 'worn'],
    ['another keyboard that is taken for a worn one', 'other'],
  ] as const)('%s', (_, held) => {
    test.each(byName(edits))('%s', async (_name, kind) => {
      const { state, before, later } = await keyboard.editLater(held, kind.edit);
      const { keyNames } = state;
      const changed = Object.keys(differences(before, later, keyNames));
      changes.get(kind.name)!.push(changed.length);
      const hasReason = reasonsFor(kind, state);

      await keyboard.visit(held);
      await keyboard.edit(kind.edit);
      const atOnce = await keyboard.whatIsLeft();
      expect({
        failures: keyboard.failures(),
        changedWithoutReason: changed.filter((place) => !hasReason(place)),
        atOnce: differences(later, atOnce, keyNames),
        onPages: await keyboard.wrongOnPages(),
      }).toEqual({ failures: [], changedWithoutReason: [], atOnce: {}, onPages: {} });
      await keyboard.end();
    });
  });

  test('each edit changes something on one of them at least', () => {
    const idle = [...changes].filter(([, [first, second]]) => first === 0 && second === 0);
    expect(idle).toEqual([]);
  });
}

/** What an edit may change: values of its keys, and of those that the keyboard has paired with them. */
function reasonsFor({ keys, values }: KindOfEdit, state: KeyboardState): (place: string) => boolean {
  const named = keys?.flatMap((key) => [key, ...partnersOf(state, key)]);
  return (place) => {
    const [part, , list] = place.split(' ');
    const isMeant = part !== 'magnetic' || !values || values.includes(list as MagneticValue);
    return isMeant && (!named || named.includes(place.split(' ').at(-1)!));
  };
}

function partnersOf({ keyNames, layers, magnetic }: KeyboardState, key: string): string[] {
  const position = keyNames.indexOf(key);
  const { mode, partner } = magnetic[0]!;
  if (mode[position]! % 128 === 7) return [keyNames[partner[position]!]!];
  const [cells = []] = layers[0]!;
  const [type, number] = cells[position]!;
  const isHalf = (cell: number[]) => cell[0] === type && cell[1] === number;
  return type === 22 || type === 23 ? keyNames.filter((_, other) => isHalf(cells[other]!)) : [];
}

/** There are as many moments as reports that tell of the keyboard. */
const momentsOfReading = [10, 20, 30, 40, 50, 60, 70];

/** An edit that is made while the keyboard is being read, at whatever moment, changes what it changes later. */
export function tryEditsWhileRead(
  desk: Desk,
  id: number,
  owners: Owners,
  edits: readonly KindOfEdit[],
): void {
  describe('while the keyboard is being read', () => {
    const keyboard = new MistakenKeyboard(desk, id);
    beforeAll(() => keyboard.furnish(owners));

    test.each(byName(edits))('%s', async (_name, { edit }) => {
      const { state, later } = await keyboard.editLater('worn', edit);
      for (const moment of momentsOfReading) {
        await keyboard.visit('worn');
        await asSoonAs(async () => (await keyboard.device.commands()).length >= moment);
        await keyboard.edit(edit);
        const wrong = differences(later, await keyboard.whatIsLeft(), state.keyNames);
        expect([keyboard.failures(), wrong], `after ${moment} reports`).toEqual([[], {}]);
        await keyboard.end();
      }
    });
  });
}

/**
 * An edit on a layer that was just chosen changes what it changes later, also where the program has never seen the
 * model.
 */
export function tryFirstEditsOfLayer(
  desk: Desk,
  id: number,
  owners: Owners,
  edits: readonly KindOfEdit[],
): void {
  describe.each([
    ['another layer', 1, true],
    ['a keyboard of an unknown model', 0, false],
    ['another layer of an unknown model', 1, false],
  ] as const)('on %s', (_layer, layer, isModelKnown) => {
    const keyboard = new MistakenKeyboard(desk, id, layer, isModelKnown);
    beforeAll(() => keyboard.furnish(owners));

    test.each(byName(edits))('%s', async (_name, { edit }) => {
      const { state, later } = await keyboard.editLater('worn', edit);
      await keyboard.visit('worn');
      await keyboard.edit(edit);
      const wrong = differences(later, await keyboard.whatIsLeft(), state.keyNames);
      expect([keyboard.failures(), wrong, await keyboard.wrongOnPages()]).toEqual([[], {}, {}]);
      await keyboard.end();
    });
  });
}

const mostTroubles = 12;

/** Each trouble with each report; of many some that differ in place and kind. */
function troublesWith(reports: number[][]) {
  const all = placesIn(reports).flatMap((place) => {
    const isWrite = reports[place]![0]! < 128;
    const troubles = [...(isWrite ? writeTroubles : answerTroubles), 'refused for good'] as const;
    return troubles.map((how) => ({ place, how }));
  });
  // As an odd number it meets every kind.
  const step = Math.ceil(all.length / mostTroubles) | 1;
  return all.filter((_, turn) => turn % step === 0);
}

/** First edits hold whatever happens to one of their reports, or are taken back and told. */
export function tryFirstEditsInTrouble(
  desk: Desk,
  id: number,
  owners: Owners,
  edits: readonly KindOfEdit[],
  isModelKnown = true,
): void {
  describe(isModelKnown ? 'in trouble' : 'in trouble on a keyboard of an unknown model', () => {
    const keyboard = new MistakenKeyboard(desk, id, 0, isModelKnown);
    beforeAll(() => keyboard.furnish(owners));

    test.each(byName(edits))('%s', async (_name, { edit, endsWhenCutOff }) => {
      const { device } = keyboard;
      const { state, before, later } = await keyboard.editLater('worn', edit);

      await keyboard.visit('worn');
      await device.forgetReports();
      await keyboard.edit(edit);
      await device.isEditDone();
      const reports = await device.commands();
      await keyboard.end();

      for (const { place, how } of troublesWith(reports)) {
        await keyboard.visit('worn');
        if (how === 'refused for good') {
          await device.control.fail({ how: 'refused', after: place, times: 1000 }, device.path);
          await keyboard.edit(edit);
          await device.isEditDone();
          await device.control.heal(device.path);
        } else await inTrouble(device, how, [place, reports], () => keyboard.edit(edit));
        const left = await keyboard.whatIsLeft();

        const mayEnd = endsWhenCutOff && how !== 'refused for good' && isCutOff(how);
        const isTakenBack = keyboard.failures().length > 0 || (mayEnd && !deepEqual(left, later));
        const name = `report ${place} is ${how}${isTakenBack ? ', and the edit was taken back' : ''}`;
        expect(differences(isTakenBack ? before : later, left, state.keyNames), name).toEqual({});
        await keyboard.end();
      }
    });
  });
}
