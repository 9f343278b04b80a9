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
  private isAttached = false;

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
    await device.isAtRest();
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
    if (this.isAttached) await this.end();
    await device.control.restoreMemory(keyboards[held].memory, device.path);
    await this.begin(keyboards[held === 'worn' ? 'other' : 'worn'].picture);
  }
  private async begin(picture: Keyboard['picture'] = {}): Promise<void> {
    const { device } = this;
    for (const [name, value] of Object.entries(picture)) localStorage.setItem(name, value);
    appStore.state_行程设置 = appStore.createState_行程设置();
    appStore.keyboardState = appStore.initKeyboardState(this.keys);
    this.desk.toasts.length = 0;
    this.isAttached = true;
    await device.plugIn();
    while (!device.isFree) await setImmediate();
    appStore.setCurrentDeviceIdAddr(this.id, device.path);
  }
  async end(): Promise<void> {
    const { device } = this;
    await device.pullOut();
    await device.forgetVisit();
    await device.forgetReports();
    this.isAttached = false;
    tellEndedConfigurations();
    appStore.reset_键盘状态_UI层();
  }

  /** As the frame does, since the user waits. */
  async edit(edit: Step): Promise<void> {
    await edit(this.device);
    beginNextPass();
  }

  /** The edit made when all was read, with what was there before. */
  async editLater(held: keyof Owners, edit: Step) {
    const { device } = this;
    await this.visit(held);
    await device.isAtRest();
    const [state, before] = [await device.state(), await device.memory()];
    await this.edit(edit);
    const later = await this.whatIsLeft();
    await this.end();
    return { state, before, later };
  }

  /** What the keyboard holds when all is quiet. */
  async whatIsLeft(): Promise<object> {
    await this.device.isAtRest();
    return this.device.memory();
  }
  /** What the pages show otherwise than the keyboard tells it. */
  async wrongOnPages(): Promise<Differences> {
    const { device } = this;
    const shown = shownByKey(device);
    await device.readAgain();
    await device.isWhollyRead();
    return differences(shownByKey(device), shown);
  }
  failures = () => this.desk.toasts.filter((toast) => toast !== '写入成功');
}

function shownByKey(device: DeviceOnDesk) {
  const { travels, remaps, ...others } = device.shownKeys();
  return {
    ...others,
    remaps: Object.fromEntries(
      remaps.flatMap(({ configs }) => configs.map((remap) => [keyIdOf(remap), remap])),
    ),
    travels: Object.fromEntries(travels.map((record) => [record.按键, record])),
  };
}

const byName = (edits: readonly KindOfEdit[]) => edits.map((kind) => [kind.name, kind] as const);

/**
 * An edit is what the user has set, and nothing else: made at the first free moment of a visit, it ends as the same
 * edit made later, whatever the program's picture of the keyboard was.
 */
export function tryFirstEdits(desk: Desk, id: number, owners: Owners, edits: readonly KindOfEdit[]): void {
  const keyboard = new Mistaken(desk, id);
  beforeAll(() => keyboard.furnish(owners));

  describe.each([
    ['a worn keyboard that is taken for another one', 'worn'],
    ['another keyboard that is taken for a worn one', 'other'],
  ] as const)('%s', (_, held) => {
    test.each(byName(edits))('%s', async (_name, kind) => {
      const { state, before, later } = await keyboard.editLater(held, kind.edit);
      const { keyNames } = state;
      const changed = Object.keys(differences(before, later, keyNames));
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

type Differences = Record<string, string>;

/** The values that differ, by their places. What stands by position is named by its key; some have none. */
function differences(right: unknown, wrong: unknown, keyNames: string[] = [], place = ''): Differences {
  if (deepEqual(right, wrong)) return {};
  const isByKey = Array.isArray(right) && right.length === keyNames.length;
  if (!isByKey && !(hasParts(right) && hasParts(wrong)))
    return { [place]: `${JSON.stringify(wrong)} in place of ${JSON.stringify(right)}` };
  const [old, now] = [right, wrong] as [Record<string, unknown>, Record<string, unknown>];
  const parts = Object.keys({ ...old, ...now }).map((part) => {
    const name = isByKey ? keyNames[Number(part)] : part;
    return name ? differences(old[part], now[part], keyNames, `${place} ${name}`.trim()) : {};
  });
  return Object.assign({}, ...parts);
}

const isObject = (value: unknown) => typeof value === 'object' && value !== null;
const hasParts = (value: unknown) => isObject(value) && Object.values(value as object).some(isObject);

/** There are as many moments as reports that tell of the keyboard. */
const momentsOfReading = [10, 20, 30, 40, 50, 60, 70];

/** The same holds at any moment while the keyboard is being read. */
export function tryEditsWhileRead(
  desk: Desk,
  id: number,
  owners: Owners,
  edits: readonly KindOfEdit[],
): void {
  const keyboard = new Mistaken(desk, id);
  beforeAll(() => keyboard.furnish(owners));

  test.each(byName(edits))('%s, while the keyboard is being read', async (_name, { edit }) => {
    const { state, later } = await keyboard.editLater('worn', edit);
    for (const moment of momentsOfReading) {
      await keyboard.visit('worn');
      while ((await keyboard.device.commands()).length < moment) await setImmediate();
      await keyboard.edit(edit);
      const wrong = differences(later, await keyboard.whatIsLeft(), state.keyNames);
      expect([keyboard.failures(), wrong], `after ${moment} reports`).toEqual([[], {}]);
      await keyboard.end();
    }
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
): void {
  const keyboard = new Mistaken(desk, id);
  beforeAll(() => keyboard.furnish(owners));

  test.each(byName(edits))('%s, in trouble', async (_name, { edit, endsWhenCutOff }) => {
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

      const isCutOff = how === 'pulled' || how === 'reloaded';
      const isTakenBack =
        keyboard.failures().length > 0 || (endsWhenCutOff && isCutOff && !deepEqual(left, later));
      const name = `report ${place} is ${how}${isTakenBack ? ', and the edit was taken back' : ''}`;
      expect(differences(isTakenBack ? before : later, left, state.keyNames), name).toEqual({});
      await keyboard.end();
    }
  });
}
