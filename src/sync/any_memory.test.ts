/*
 * Fills simulated keyboards and mice with drawn memories and checks that the program learns them
 * without writing, and that an edit changes nothing but its target. A test plugs in a device,
 * copies its state, edits through the program, makes the same change by hand in the copy and
 * compares the two. All tests share one desk, which is cleared after each of them and stopped at
 * the end.
 */
import { afterAll, afterEach, expect, test, vi } from 'vitest';
import type { MouseDevice } from '../devices';
import type { MouseState } from '../driver_service/simulated/mouse/create_mouse';
import { appStore } from '../store';
import { comparableMemory } from './testing/comparable_memory';
import { Desk, soon } from './testing/desk';
import type { DeviceOnDesk } from './testing/device_on_desk';
import { differences } from './testing/differences';
import { travel } from './testing/edits';
import { asLearnt, cellsOf } from './testing/learnt_keys';
import { disable, pick } from './testing/user';

// Vitest lifts this call above the imports, so the modules loaded there already get the fast
// sleep.
vi.mock('../common/sleep', () => import('./testing/fast_sleep'));

const magneticKeyboards = {
  CommonKbVq5088: 2116,
  CommonKbWangBaReset: 2717,
  CommonKbPrecision: 3901,
  CommonKbYc500: 985,
};
/** As each of them counts it. */
const halfMillimetre: Record<number, number> = { 2116: 50, 2717: 50, 3901: 100, 985: 4 };
/** A plain key, and half of a pair. */
const ordinaryModes = [0, 7];
/**
 * Added to a mode while rapid trigger is on; the remainder of a division by it is the mode itself,
 * so 135 counts as 7.
 */
const rapidTrigger = 128;
const plainKeyboards = { CommonKbYc3123: 2644, CommonKbYc500ReportRate: 1762 };
const mice = { CommonMSCH585: 9998, CommonMsPan1080: 9997 };
/**
 * Each model runs once with each seed: four magnetic keyboards make twelve cases.
 */
const seeds = [1, 2, 3];

const all = { ...magneticKeyboards, ...plainKeyboards, ...mice };
const desk = Desk.start({ models: Object.values(all) });
afterEach(() => desk.clear());
afterAll(() => desk.stop());

/** Whatever it holds, the program only reads it. */
async function plugDrawn(id: number, seed: number): Promise<DeviceOnDesk> {
  // The memory is drawn before plugging in, so that the first reading already meets it.
  const device = await desk.lay({ id });
  await device.control.draw(seed, device.path);
  // Taken before the program sees the device; afterwards a write during reading could not be told
  // from the drawn content.
  const before = await device.state();
  await device.plugIn();
  await device.isReady();
  // Only the Fn layers follow behind the pages.
  const look = () => ({ ...device.shownKeys(), fnRemaps: [] });
  // What is shown as soon as the device is ready may be incomplete but not wrong: the whole
  // picture further down has to contain it.
  const first = look();
  await soon(() => expect(device.wj.磁轴.isOutline).toBe(false));
  const whole = look();
  await device.isAtRest();
  // At rest, nothing has been written, the memory is as drawn, and the shown keys have not changed
  // since the outline was filled in.
  expect([await device.writes(), await device.state(), look()]).toEqual([[], before, whole]);
  expect(whole).toMatchObject(first);
  return device;
}

const casesOf = (models: Record<string, number>) =>
  Object.entries(models).flatMap(([name, id]) => seeds.map((seed) => [name, id, seed] as const));

async function expectLearnt(keyboard: DeviceOnDesk): Promise<void> {
  // Compares the device's memory with the one put together from what the program has learnt. An
  // empty object means that they agree.
  const learnt = comparableMemory(await asLearnt(keyboard));
  expect(differences(await keyboard.memory(), learnt, (await keyboard.state()).keyNames)).toEqual({});
}

test.each(casesOf(magneticKeyboards))(
  '%s (%i), memory %i: all is learnt, and a travel of all keys changes travels alone',
  async (_, id, seed) => {
    const keyboard = await plugDrawn(id, seed);
    await expectLearnt(keyboard);
    const before = await keyboard.state();
    // Only keys of the keyboard picture are edited; the memory may name others, which must keep
    // their travel.
    const keys = Object.keys((await appStore.createKeyboardStateAsync()).keys);
    await keyboard.edit(() => travel(0.5, ...keys));
    // Both lists belong to `before`, so writing to `steps` below turns the copy into the expected
    // state.
    const { mode, travel: steps } = before.magnetic[0]!;
    for (const [position, name] of before.keyNames.entries()) {
      const hasTravel = ordinaryModes.includes(mode[position]! % rapidTrigger);
      // Keys in other modes are expected to keep their value although they were selected. For the
      // rest, 0.5 mm is 50 steps on model 2116 but 4 on model 985.
      if (keys.includes(name) && hasTravel) steps[position] = halfMillimetre[id]!;
    }
    expect(differences(before, await keyboard.state(), before.keyNames)).toEqual({});
  },
);

test.each(casesOf(plainKeyboards))(
  '%s (%i), memory %i: all is learnt, and a remap changes its key alone',
  async (_, id, seed) => {
    const keyboard = await plugDrawn(id, seed);
    await expectLearnt(keyboard);
    const before = await keyboard.state();
    await keyboard.edit(() => disable('KeyX'));
    // The same change by hand: the disabled key is expected as four zeros, and every other cell as
    // it was.
    before.layers[0]![0]![before.keyNames.indexOf('KeyX')] = [0, 0, 0, 0];
    expect(differences(before, await keyboard.state(), before.keyNames)).toEqual({});
  },
);

test.each(casesOf(mice))(
  '%s (%i), memory %i: all is learnt, and a DPI value changes itself alone',
  async (_, id, seed) => {
    const mouse = await plugDrawn(id, seed);
    const before = (await mouse.state()) as unknown as MouseState;
    const { 鼠标设置, 其他设置, KB改键设置 } = mouse.wj;
    const { levels, current } = before.dpi[0]!;
    const records = KB改键设置.所有改键信息[0]!.configs;
    // The memory holds the report rate as a divisor of 1000, so 8 there must be shown as 125.
    expect({
      dpi: [鼠标设置.dpiList, 鼠标设置.currentDpiIndex],
      rate: 其他设置.reportRate,
      debounce: 其他设置.debounce,
      buttons: cellsOf(mouse.served.dev as unknown as MouseDevice, records),
    }).toEqual({
      dpi: [levels, current],
      rate: 1000 / before.settings.reportRate,
      debounce: before.settings['debounce'],
      buttons: before.buttons[0],
    });

    // `with` gives a new list in which only the first level is replaced, and the spread gives a
    // new level, so the copy in `before` is not touched by the edit.
    鼠标设置.dpiList = 鼠标设置.dpiList.with(0, { ...levels[0]!, x: 150 });
    await mouse.isAtRest();
    // Changed only now, as the edit above took the level's other values from here.
    levels[0]!.x = 150;
    expect(differences(before, await mouse.state())).toEqual({});
  },
);

// The outer brackets hold the arguments of a case, the inner ones the list of keys, which is a
// single argument.
test.each([[['Digit1']], [['KeyQ']], [['Digit1', 'KeyQ']]])(
  'switch types and top dead zones are known where only those of %j differ from the others',
  async (keys) => {
    const keyboard = await desk.plug({ id: magneticKeyboards.CommonKbPrecision });
    const allKeys = Object.keys((await appStore.createKeyboardStateAsync()).keys);
    await keyboard.edit(() => {
      pick(...allKeys);
      // Gives all keys the same top dead zone, so that after the edit below only the picked ones
      // differ.
      appStore.设置顶部死区(0);
    });
    appStore.轴体设置_当前选中轴体 = '磁玉';
    // The edits add up: in the second round the switch types of the first are still on the
    // keyboard, so both differences have to be learnt together.
    for (const edit of [() => appStore.保存轴体设置(), () => appStore.设置顶部死区(0.4)]) {
      await keyboard.edit(() => {
        pick(...keys);
        edit();
      });
      // Each edit is followed by a new visit, so that the comparison rests on a fresh reading and
      // not on what the program knew from making the edit.
      await keyboard.pullOut();
      await keyboard.forgetVisit();
      await keyboard.plugIn();
      await keyboard.isAtRest();
      await expectLearnt(keyboard);
    }
  },
);
