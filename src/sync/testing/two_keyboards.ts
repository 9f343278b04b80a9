import { setImmediate } from 'node:timers/promises';
import { beforeAll, describe, expect, test } from 'vitest';
import type { KeyboardState } from '../../../tests/support/driver_service';
import { deepEqual } from '../../common';
import { keyIdOf } from '../../keys';
import { appStore, tellEndedConfigurations } from '../../store';
import { beginNextPass } from '../next_pass';
import { answerTroubles, inTrouble, placesIn, writeTroubles } from './broken_roads';
import type { Desk } from './desk';
import type { DeviceOnDesk } from './device_on_desk';
import type { KindOfEdit, MagneticValue, Owners, Step } from './kinds_of_edits';

/** What one keyboard of a model holds, and what the program has stored when it has seen that one last. */
interface Keyboard {
  memory: string;
  picture: Record<string, string>;
}

/** One simulated device, which is given the memory of either keyboard. The program has a picture of the wrong one. */
class Mistaken {
  device!: DeviceOnDesk;
  private readonly keyboards = {} as Record<keyof Owners, Keyboard>;
  private keys: string[] = [];

  constructor(
    private readonly desk: Desk,
    private readonly id: number,
  ) {}

  async furnish(owners: Owners): Promise<void> {
    this.device = await this.desk.lay({ id: this.id });
    const { control, path } = this.device;
    const factoryState = await control.copyMemory(path);
    this.keyboards.other = await this.setUp(owners.other);
    await control.restoreMemory(factoryState, path);
    await control.wear(path);
    await control.ownKeys({ profile: 0 }, path);
    await control.ownKeys({ system: 'win' }, path);
    this.keyboards.worn = await this.setUp(owners.worn);
  }

  private async setUp(steps: readonly Step[]): Promise<Keyboard> {
    const { device } = this;
    await this.begin();
    await device.isAtRest();
    this.keys = Object.keys((await appStore.createKeyboardStateAsync()).keys);
    for (const step of steps) {
      await step(device);
      await device.isEditDone();
    }
    await this.end();
    const memory = await device.control.copyMemory(device.path);
    await this.begin();
    await device.isAtRest();
    const names = Array.from({ length: localStorage.length }, (_, place) => localStorage.key(place)!);
    const picture = Object.fromEntries(names.map((name) => [name, localStorage.getItem(name)!]));
    await this.end();
    return { memory, picture };
  }

  /** The first visit to a page that knows the other keyboard, up to the first moment when its window is free. */
  async visit(held: keyof Owners): Promise<void> {
    const { device, keyboards } = this;
    await device.control.restoreMemory(keyboards[held].memory, device.path);
    await this.begin(keyboards[held === 'worn' ? 'other' : 'worn'].picture);
  }
  private async begin(picture: Keyboard['picture'] = {}): Promise<void> {
    const { device } = this;
    for (const [name, value] of Object.entries(picture)) localStorage.setItem(name, value);
    appStore.state_行程设置 = appStore.createState_行程设置();
    appStore.keyboardState = appStore.initKeyboardState(this.keys);
    await device.plugIn();
    while (!device.isFree) await setImmediate();
    appStore.setCurrentDeviceIdAddr(this.id, device.path);
  }

  /** As the frame does, since the user waits. */
  async edit(edit: Step): Promise<void> {
    await edit(this.device);
    beginNextPass();
  }

  /** What is left when all is quiet, before the keyboard goes. */
  async end() {
    const { device } = this;
    await device.isAtRest();
    const left = { memory: await device.memory(), shown: shownByKey(device) };
    await device.pullOut();
    await device.forgetVisit();
    await device.forgetReports();
    tellEndedConfigurations();
    appStore.reset_键盘状态_UI层();
    return left;
  }
}

function shownByKey(device: DeviceOnDesk) {
  const { travels, remaps, fnRemaps, ...others } = device.shownKeys();
  const ofLayers = (layers: typeof remaps) =>
    layers.map(({ configs }) =>
      Object.fromEntries(configs.map((config) => [keyIdOf(config), { ...config, number: 'any' }])),
    );
  return {
    ...others,
    remaps: ofLayers(remaps),
    fnRemaps: ofLayers(fnRemaps),
    travels: Object.fromEntries(travels.map((record) => [record.按键, record])),
  };
}

const directions = [
  ['a worn keyboard that is taken for another one', 'worn'],
  ['another keyboard that is taken for a worn one', 'other'],
] as const;

const failures = ({ toasts }: Desk) => toasts.filter((toast) => toast !== '写入成功');

const byName = (edits: readonly KindOfEdit[]) => edits.map((kind) => [kind.name, kind] as const);

/**
 * An edit is what the user has set, and nothing else: made at the first free moment of a visit, it ends as the same
 * edit made later, whatever the program's picture of the keyboard was.
 */
export function tryFirstEdits(desk: Desk, id: number, owners: Owners, edits: readonly KindOfEdit[]): void {
  const keyboard = new Mistaken(desk, id);
  beforeAll(() => keyboard.furnish(owners));

  describe.each(directions)('%s', (_, held) => {
    test.each(byName(edits))('%s', async (_name, { edit, keys, values }) => {
      desk.toasts.length = 0;
      const { device } = keyboard;
      await keyboard.visit(held);
      await device.isAtRest();
      const [before, state] = [await device.memory(), await device.state()];
      await keyboard.edit(edit);
      const later = await keyboard.end();
      await keyboard.visit(held);
      await keyboard.edit(edit);
      const atOnce = await keyboard.end();

      const { keyNames } = state;
      const named = keys?.flatMap((key) => [key, ...partnersOf(state, key)]);
      const hasReason = (place: string) => {
        const [part, , list] = place.split(' ');
        const isWanted = part !== 'magnetic' || !values || values.includes(list as MagneticValue);
        return isWanted && (!named || named.includes(place.split(' ').at(-1)!));
      };
      const changed = Object.keys(differences(before, later.memory, keyNames));
      expect({
        toasts: failures(desk),
        changedWithoutReason: changed.filter((place) => !hasReason(place)),
        atOnce: differences(later.memory, atOnce.memory, keyNames),
      }).toEqual({ toasts: [], changedWithoutReason: [], atOnce: {} });
      expect(differences(later.shown, atOnce.shown, keyNames)).toEqual({});
    });
  });
}

/** The other half of a pair is freed with it. */
function partnersOf({ keyNames, layers, magnetic }: KeyboardState, key: string): string[] {
  const position = keyNames.indexOf(key);
  const { mode, partner } = magnetic[0]!;
  if (mode[position]! % 128 === 7) return [keyNames[partner[position]!]!];
  const [cells = []] = layers[0]!;
  const [type, number] = cells[position]!;
  const isHalf = (cell: number[]) => cell[0] === type && cell[1] === number;
  return type === 22 || type === 23 ? keyNames.filter((_, other) => isHalf(cells[other]!)) : [];
}

/** The values that differ, by their places. What stands by position is named by its key; some have none. */
function differences(
  later: unknown,
  atOnce: unknown,
  keyNames: string[],
  place = '',
): Record<string, string> {
  if (deepEqual(later, atOnce)) return {};
  const isByKey = Array.isArray(later) && later.length === keyNames.length;
  if (!isByKey && !(hasParts(later) && hasParts(atOnce)))
    return { [place]: `${JSON.stringify(atOnce)}, later ${JSON.stringify(later)}` };
  const [old, now] = [later, atOnce] as [Record<string, unknown>, Record<string, unknown>];
  const parts = Object.keys({ ...old, ...now }).map((part) => {
    const name = isByKey ? keyNames[Number(part)] : part;
    return name ? differences(old[part], now[part], keyNames, `${place} ${name}`.trim()) : {};
  });
  return Object.assign({}, ...parts);
}

const isObject = (value: unknown) => typeof value === 'object' && value !== null;
const hasParts = (value: unknown) => isObject(value) && Object.values(value as object).some(isObject);

const mostTroubles = 12;

/** Each trouble with a report of some edits, the last one for good; of many some that differ in place and kind. */
function troublesWith(reports: number[][]) {
  const all = placesIn(reports).flatMap((place) => {
    const isWrite = reports[place]![0]! < 128;
    const troubles = [...(isWrite ? writeTroubles : answerTroubles), 'given up'] as const;
    return troubles.map((how) => ({ place, how }));
  });
  // As an odd number it meets every kind.
  const step = Math.ceil(all.length / mostTroubles) | 1;
  return all.filter((_, turn) => turn % step === 0);
}

/** The same edits hold whatever happens to one of their reports, or are taken back and told. */
export function tryFirstEditsInTrouble(
  desk: Desk,
  id: number,
  owners: Owners,
  edits: readonly KindOfEdit[],
): void {
  const keyboard = new Mistaken(desk, id);
  beforeAll(() => keyboard.furnish(owners));

  test.each(byName(edits))('%s', async (_name, { edit, endsWhenCutOff }) => {
    const { device } = keyboard;
    await keyboard.visit('worn');
    await device.isAtRest();
    const before = await device.memory();
    const { keyNames } = await device.state();
    await keyboard.edit(edit);
    const later = (await keyboard.end()).memory;

    await keyboard.visit('worn');
    await device.forgetReports();
    await keyboard.edit(edit);
    await device.isEditDone();
    const reports = await device.commands();
    await keyboard.end();

    for (const { place, how } of troublesWith(reports)) {
      desk.toasts.length = 0;
      await keyboard.visit('worn');
      if (how === 'given up') {
        await device.control.fail({ how: 'refused', after: place, times: 1000 }, device.path);
        await keyboard.edit(edit);
        await device.isEditDone();
        await device.control.heal(device.path);
      } else await inTrouble(device, how, [place, reports], () => keyboard.edit(edit));
      const { memory } = await keyboard.end();
      const isCutOff = how === 'pulled' || how === 'reloaded';
      const isTakenBack =
        failures(desk).length > 0 || (endsWhenCutOff && isCutOff && !deepEqual(memory, later));
      const wrong = differences(isTakenBack ? before : later, memory, keyNames);
      expect(wrong, `report ${place} is ${how}, ${isTakenBack ? 'and the edit taken back' : ''}`).toEqual({});
    }
  });
}
