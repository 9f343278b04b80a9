import { beforeAll, describe, expect, test } from 'vitest';
import type { KeyboardState } from '../../../tests/support/driver_service';
import { deepEqual } from '../../common';
import { appStore, tellEndedConfigurations } from '../../store';
import { beginNextPass } from '../next_pass';
import type { Desk } from './desk';
import type { DeviceOnDesk } from './device_on_desk';
import type { KindOfEdit, Step } from './kinds_of_edits';

/** What one keyboard of a model holds, and what the program has stored when it has seen that one last. */
interface Keyboard {
  memory: string;
  picture: Record<string, string>;
}

type Moment = 'at once' | 'later';

/** Gives a keyboard its keys, step by step, as its owner does. */
async function furnish(device: DeviceOnDesk, steps: readonly Step[]): Promise<Keyboard> {
  const { control, path } = device;
  await begin(device);
  await device.isAtRest();
  for (const step of steps) {
    await step(device);
    await device.isEditDone();
  }
  await device.isAtRest();
  await end(device);
  const memory = await control.copyMemory(path);
  await begin(device);
  await device.isAtRest();
  const names = Array.from({ length: localStorage.length }, (_, place) => localStorage.key(place)!);
  const picture = Object.fromEntries(names.map((name) => [name, localStorage.getItem(name)!]));
  await end(device);
  return { memory, picture };
}

/** The first visit to a page that remembers what is pictured, up to the first moment when its window is free. */
async function begin(device: DeviceOnDesk, picture: Keyboard['picture'] = {}): Promise<void> {
  for (const [name, value] of Object.entries(picture)) localStorage.setItem(name, value);
  appStore.state_行程设置 = appStore.createState_行程设置();
  await device.plugIn();
  await device.isReady();
  appStore.keyboardState = await appStore.createKeyboardStateAsync();
}

async function end(device: DeviceOnDesk): Promise<void> {
  await device.pullOut();
  await device.forgetVisit();
  await device.forgetReports();
  tellEndedConfigurations();
  appStore.reset_键盘状态_UI层();
}

/** What is there after an edit. */
async function visit(
  device: DeviceOnDesk,
  held: Keyboard,
  pictured: Keyboard,
  { edit }: KindOfEdit,
  moment: Moment,
) {
  await device.control.restoreMemory(held.memory, device.path);
  await begin(device, pictured.picture);
  if (moment === 'later') await device.isAtRest();
  await edit(device);
  // As the frame does, since the user waits.
  beginNextPass();
  await device.isAtRest();
  const { travels, ...shown } = device.shownKeys();
  const left = {
    memory: await device.memory(),
    shown: { ...shown, travels: Object.fromEntries(travels.map((record) => [record.按键, record])) },
  };
  await end(device);
  return left;
}

/**
 * An edit is what the user has set, and nothing else: made at the first free moment of a visit, it ends as the same
 * edit made later, whatever the program's picture of the keyboard was.
 */
export function tryFirstEdits(
  desk: Desk,
  id: number,
  owners: { worn: readonly Step[]; other: readonly Step[] },
  edits: readonly KindOfEdit[],
): void {
  let device: DeviceOnDesk;
  const keyboards: Partial<Record<keyof typeof owners, Keyboard>> = {};
  beforeAll(async () => {
    device = await desk.lay({ id });
    const { control, path } = device;
    const factoryState = await control.copyMemory(path);
    keyboards.other = await furnish(device, owners.other);
    await control.restoreMemory(factoryState, path);
    await control.wear(path);
    await control.ownKeys({ profile: 0 }, path);
    keyboards.worn = await furnish(device, owners.worn);
  });

  describe.each([
    ['a worn keyboard that is taken for another one', 'worn', 'other'],
    ['another keyboard that is taken for a worn one', 'other', 'worn'],
  ] as const)('%s', (_, held, pictured) => {
    test.each(edits.map((kind) => [kind.name, kind] as const))('%s', async (_, kind) => {
      desk.toasts.length = 0;
      const [keyboard, picture] = [keyboards[held]!, keyboards[pictured]!];
      await device.control.restoreMemory(keyboard.memory, device.path);
      const before = await device.memory();
      const state = await device.state();
      const { keyNames } = state;
      const later = await visit(device, keyboard, picture, kind, 'later');
      const atOnce = await visit(device, keyboard, picture, kind, 'at once');

      const named = kind.keys?.flatMap((key) => [key, ...partnersOf(state, key)]);
      const isNamed = (place: string) => !named || named.includes(place.split(' ').at(-1)!);
      expect({
        toasts: desk.toasts.filter((toast) => toast !== '写入成功'),
        changedUnnamed: Object.keys(differences(before, later.memory, keyNames)).filter(
          (place) => !isNamed(place),
        ),
        differsInMemory: differences(later.memory, atOnce.memory, keyNames),
        differsOnPages: differences(later.shown, atOnce.shown, keyNames),
      }).toEqual({ toasts: [], changedUnnamed: [], differsInMemory: {}, differsOnPages: {} });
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

/** The values that differ, by their places. What stands by position is named by its key. */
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
    const name = isByKey ? keyNames[Number(part)] || `position ${part}` : part;
    return differences(old[part], now[part], keyNames, `${place} ${name}`.trim());
  });
  return Object.assign({}, ...parts);
}

const isObject = (value: unknown) => typeof value === 'object' && value !== null;
const hasParts = (value: unknown) => isObject(value) && Object.values(value as object).some(isObject);
