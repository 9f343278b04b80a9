/*
 * Changes a device while the program cannot see it, and checks what becomes of the pages and of
 * edits that wait. A memory copied from the device at one moment is put back at another, which
 * plays the part of a second computer: `tryGap` does so while the service is away or the device
 * sleeps, `comeBackWith` while it is unplugged. Both kinds of test first produce the wanted
 * outcome without trouble and then set the device back to its home memory. The tests at the end
 * count questions and look at layers and gaps.
 */
import { afterAll, afterEach, describe, expect, test, vi } from 'vitest';
import type { SimulatedDeviceOptions } from '../../../tests/support/driver_service';
import { MouseButton } from '../../keys';
import { appStore } from '../../store';
import { inTrouble, lookAt, missTime } from '../testing/broken_roads';
import { Desk, soon } from '../testing/desk';
import type { DeviceOnDesk } from '../testing/device_on_desk';
import { anotherButton, dpiStage, remapButton, sleepTime, travel } from '../testing/edits';
import {
  bindCombination,
  bindDynamicKeystrokeAt,
  bindHoldTap,
  bindMacro,
  disable,
  onFnLayer,
  pair,
  pick,
  typing,
} from '../testing/user';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const models = { magnetic: 2116, plain: 2177, mouse: 9998, otherMouse: 9997 };
const withFourLayers = 2118;

const desk = Desk.start({ layers: 2, models: Object.values(models) });
afterEach(() => desk.clear());
afterAll(() => desk.stop());

/**
 * Takes the device out of sight, runs `meanwhile` during that time and returns when the device can
 * be seen again.
 */
type Gap = (device: DeviceOnDesk, meanwhile: () => Promise<unknown>) => Promise<void>;

const deviceSleeps: Gap = async ({ control, path, wj }, meanwhile) => {
  await control.sleep(path);
  await soon(() => expect(wj.isSleep).toBe(true));
  await meanwhile();
  await control.wake(path);
  await soon(() => expect(wj.isSleep).toBe(false));
};

const wireless = { connect: '24g', radioVersion: 0x501 } as const;
const eightKeys = ['KeyQ', 'KeyW', 'KeyE', 'KeyR', 'KeyT', 'KeyZ', 'KeyU', 'KeyI'];
const keyEdits = [
  () => travel(0.9, ...eightKeys),
  () => bindMacro('KeyA', 30),
  () => disable('KeyC'),
  sleepTime[1],
];
const plainEdits = [() => bindCombination('KeyA', 'KeyB'), () => bindMacro('KeyC', 30), sleepTime[1]];
const buttonEdits = [anotherButton[1], dpiStage[1]];

test.each<[name: string, options: SimulatedDeviceOptions, gap: Gap, edits: (() => void)[]]>([
  ['a magnetic keyboard while the service is away', { id: models.magnetic }, missTime, keyEdits],
  ['a magnetic keyboard that sleeps', { id: models.magnetic, ...wireless }, deviceSleeps, keyEdits],
  ['a plain keyboard while the service is away', { id: models.plain }, missTime, plainEdits],
  ['a mouse while the service is away', { id: models.mouse }, missTime, buttonEdits],
  ['another mouse while the service is away', { id: models.otherMouse }, missTime, buttonEdits],
])('%s is changed elsewhere, and keeps that', async (_, options, gap, edits) => {
  for (const profile of [0, 1]) await tryGap(await desk.plug(options), gap, profile, edits);
});

/**
 * Compares edits made after a gap with the same edits made on a device that was known all along.
 * `elsewhere` is the worn memory with `profile` chosen; editing it undisturbed gives `expected`.
 * The device then goes back to `home`, gets `elsewhere` during the gap, is edited again and must
 * look the same.
 */
async function tryGap(device: DeviceOnDesk, gap: Gap, profile: number, edits: readonly (() => void)[]) {
  const { control, path } = device;
  await device.isAtRest();
  const home = await control.copyMemory(path);
  const editAll = async () => {
    for (const edit of edits) edit();
    await device.isAtRest();
    return lookAt(device);
  };

  await control.wear(path);
  await device.readAgain();
  await device.isAtRest();
  device.wj.KB改键设置.当前按键层 = profile;
  await device.isAtRest();
  const elsewhere = await control.copyMemory(path);
  const expected = await editAll();

  await control.restoreMemory(home, path);
  await device.readAgain();
  await device.isAtRest();
  // `home` was copied before the layer was chosen, so the pages are back at layer 0 when the gap
  // begins.
  expect(device.wj.KB改键设置.当前按键层).toBe(0);
  // With profile 0 the edits follow at once, without a wait for the pages to read what changed
  // during the gap; what they still show must not be written back over it.
  await gap(device, () => control.restoreMemory(elsewhere, path));
  // What is set on the page of one profile is not meant for another.
  if (profile !== 0) await device.isAtRest();
  expect([await editAll(), desk.toasts]).toEqual([expected, []]);
}

const fire = (key: string, mm: number) => () => {
  pick(key);
  appStore.设置rt按下(mm);
};
const press = (mm: number) => () => bindDynamicKeystrokeAt(mm, 'KeyA', 'KeyW', 'KeyX');
const onF1 = (key: string) => () => onFnLayer(() => bindCombination('F1', key));
const setDpi = (x: number) => {
  appStore.getCurrentDevice().鼠标设置.dpiList[1]!.x = x;
};
const setSleepTime = (seconds: number) => () => {
  appStore.getCurrentDevice().其他设置.sleepTime.time_bt = seconds;
};

const { Back } = MouseButton;
const forbid = () => remapButton(Back, { type: 'forbidden' });
const combine = () => remapButton(Back, { type: 'combo', skey: 224, key: 6, key2: 0 });
const play = (times: number) => () =>
  remapButton(Back, {
    type: 'ConfigMacro',
    macroType: 'repeat_times',
    repeatCount: 1,
    macro: typing(times),
  });

type Wait = (device: DeviceOnDesk) => Promise<unknown>;

const isRefused: Wait = ({ control, path }) =>
  control.fail({ how: 'refused', after: 0, times: 10_000 }, path);
const isSleptThrough: Wait = async ({ control, path, wj }) => {
  await control.sleep(path);
  await soon(() => expect(wj.isSleep).toBe(true));
};

/** It leaves after the next pass, and takes everything when it is back. */
async function comeBackWith(memory: string, device: DeviceOnDesk): Promise<void> {
  const { control, path } = device;
  await device.pass();
  await device.pullOut();
  await soon(() => expect(device.wj.isOnline).toBe(false));
  // Trouble, sleep and memory are settled while the device is unplugged, so the first reading
  // after `plugIn` already finds the other computer's settings.
  await control.heal(path);
  await control.wake(path);
  await control.restoreMemory(memory, path);
  await device.plugIn();
  await device.isAtRest();
}

/**
 * `edit` is what waits, `anew` what the other computer sets instead, and `toasts` what is told in
 * the end, nothing if left out.
 */
type WaitingEdit = [name: string, edit: () => void, anew: () => void, toasts?: string[]];
/**
 * Both edits of an entry concern the same keys, so the older one would show if it came back: KeyA
 * waits to type B, returns typing C, and has to stay with C.
 */
const keyboardEdits: WaitingEdit[] = [
  ['a remap', () => bindCombination('KeyA', 'KeyB'), () => bindCombination('KeyA', 'KeyC')],
  ['a travel', () => travel(1, 'KeyA'), () => travel(1.5, 'KeyA')],
  ['many travels', () => travel(1, ...eightKeys), () => travel(1.5, ...eightKeys)],
  ['a pair', () => pair('KeyA', 'KeyD'), () => pair('KeyA', 'KeyF')],
  ['rapid trigger', fire('KeyA', 0.3), fire('KeyA', 0.5)],
  ['hold or tap', () => bindHoldTap('KeyA', 'KeyN', 'KeyO'), () => bindHoldTap('KeyA', 'KeyN', 'KeyO', 300)],
  ['a dynamic keystroke', press(1.25), press(2.5)],
  ['an Fn key', onF1('KeyB'), onF1('KeyC')],
  ['a sleep time', setSleepTime(600), setSleepTime(900)],
];
const mouseEdits: WaitingEdit[] = [
  ['a button', forbid, combine],
  ['a macro', play(3), play(5)],
  ['a DPI stage', dpiStage[1], () => setDpi(1850)],
];
/** They do not tell the steps of a macro, so nobody knows whether it is the old one. */
const otherMouseEdits = mouseEdits.map(
  ([name, edit, anew]): WaitingEdit => [name, edit, anew, name === 'a macro' ? ['写入失败'] : []],
);

describe.each<[name: string, SimulatedDeviceOptions, Wait, WaitingEdit[], held?: () => void]>([
  ['a keyboard refused', { id: models.magnetic }, isRefused, keyboardEdits],
  ['a key with rapid trigger refused', { id: models.magnetic }, isRefused, keyboardEdits, fire('KeyA', 0.4)],
  ['a keyboard slept through', { id: models.magnetic, ...wireless }, isSleptThrough, keyboardEdits],
  ['a mouse refused', { id: models.mouse }, isRefused, mouseEdits],
  ['another mouse refused', { id: models.otherMouse }, isRefused, otherMouseEdits],
])('an edit that %s before it was pulled out', (_, options, wait, waitingEdits, held = () => {}) => {
  test.each(waitingEdits)(
    'does not come back over what was set since: %s',
    async (_name, edit, anew, toasts = []) => {
      const device = await desk.plug(options);
      const { control, path } = device;
      // Set before `home` is copied, so the key has rapid trigger in both memories and the edit
      // meets a key that is not plain.
      held();
      await device.isAtRest();
      const home = await control.copyMemory(path);
      // The device itself makes the later setting: its memory becomes `elsewhere`, and what is
      // then read from it is `expected`.
      anew();
      await device.isAtRest();
      const [elsewhere, expected] = [await control.copyMemory(path), await device.memory()];
      await control.restoreMemory(home, path);
      await device.readAgain();
      await device.isAtRest();

      await wait(device);
      edit();
      await comeBackWith(elsewhere, device);
      // Kept before the fresh reading: the pages must already show what the device holds, without
      // being told to read again.
      const shown = device.shown();
      expect([await device.memory(), desk.toasts]).toEqual([expected, toasts]);
      await device.readAgain();
      await device.isAtRest();
      expect(device.shown()).toEqual(shown);
    },
  );
});

test.each([
  ['holds though another computer had filled the slot of its macro', true],
  ['gives way to the macro that another computer puts there meanwhile', false],
])('a button that a mouse refused before it was pulled out %s', async (_, isFilledBefore) => {
  const device = await desk.plug({ id: models.mouse });
  const { control, path } = device;
  // Under this name the program remembers the steps that it wrote to the macros of this mouse.
  const steps = `macroSteps_${models.mouse}_${path}`;
  await device.edit(play(3));
  const remembered = localStorage.getItem(steps)!;
  await device.edit(play(5));
  const [elsewhere, filled] = [await control.copyMemory(path), await device.memory()];
  // Putting back the note on 3 typings makes the program wrong about the slot, which already holds
  // 5: it was filled before the edit. Otherwise the mouse really holds 3 when the edit is made,
  // and the 5 arrive while it is unplugged.
  if (isFilledBefore) {
    localStorage.setItem(steps, remembered);
    await device.reloadPage();
    await device.isAtRest();
  } else await device.edit(play(3));

  await isRefused(device);
  forbid();
  await comeBackWith(elsewhere, device);
  const now = await device.memory();
  await device.edit(forbid);
  // An edit that held leaves the same memory as `forbid` made anew; one that gave way leaves the
  // macro with 5 typings.
  expect([desk.toasts, now]).toEqual([[], isFilledBefore ? await device.memory() : filled]);
});

test('an edit that waits for a keyboard which comes back at another port is given up, and told once', async () => {
  const device = await desk.plug();
  await device.control.fail({ how: 'refused', after: 0, times: 10_000 }, device.path);
  bindCombination('KeyA', 'KeyB');
  await device.pass();
  await device.pullOut();
  await soon(() => expect(device.wj.isOnline).toBe(false));
  // The same model at another port is enough to give the edit up, so the failure is told here,
  // before the first keyboard returns.
  const sameElsewhere = await desk.plug();
  expect(desk.toasts).toEqual(['写入失败']);
  await sameElsewhere.pullOut();
  await device.control.heal(device.path);
  await device.plugIn();
  await device.isAtRest();
  expect((await device.holds('KeyA')).cells[0]).toEqual([0, 0, 4, 0]);
  expect(desk.toasts).toEqual(['写入失败']);
});

test.each([
  ['before its user', {}, 100],
  ['behind a hidden window', { document: { hidden: true } }, 20],
])('a keyboard that wakes %s is asked little', async (_, surroundings, mostQuestions) => {
  const device = await desk.plug({ id: withFourLayers, ...wireless });
  await device.isAtRest();
  for (const [name, value] of Object.entries(surroundings)) vi.stubGlobal(name, value);
  // Reports are forgotten during the sleep, so the count takes in just what the waking causes.
  await deviceSleeps(device, device.forgetReports);
  await device.isAtRest();
  const questions = (await device.commands()).length;
  // Undone before the count is judged, so that a failed comparison leaves no hidden document
  // behind.
  vi.unstubAllGlobals();
  expect(questions).toBeLessThan(mostQuestions);
});

test('a keyboard that is new here tells how its switches are set behind a hidden window as well', async () => {
  const device = await desk.lay();
  vi.stubGlobal('document', { hidden: true });
  await device.plugIn();
  await device.isAtRest();
  vi.unstubAllGlobals();
  expect([device.wj.磁轴.isOutline, device.shownKeys().travels.length > 0]).toEqual([false, true]);
});

test('a pair stays in the layer that its user saw when the service is away as he chooses another one on the keyboard', async () => {
  const device = await desk.plugKnown(withFourLayers);
  const { control, path } = device;
  await missTime(device, async () => {
    // The keyboard goes to layer 1 by its own keys while the pages still show layer 0, for which
    // the pair is meant.
    await control.ownKeys({ profile: 1 }, path);
    await device.edit(() => pair('KeyA', 'KeyD'));
  });
  await device.isAtRest();
  const { magnetic, keyNames, profile } = await device.state();
  const modes = magnetic.slice(0, 2).map(({ mode }) => mode[keyNames.indexOf('KeyA')]);
  // 7 is the mode of a paired key: layer 0 has it and layer 1 does not, though the keyboard stands
  // in layer 1.
  expect([modes, profile, desk.toasts]).toEqual([[7, 0], 1, []]);
});

test('after a gap in the middle of an edit, only what the edit needs is asked for before it goes on', async () => {
  const device = await desk.plugKnown();
  await inTrouble(device, 'gap', [1, []], () => pair('KeyA', 'KeyD'));
  const commands = await device.commands();
  // What is not a write before the last write is a question asked on the way. Reading the whole
  // layer again would bring more than fifty of them and break the limit of 30.
  const before = commands.slice(0, commands.findLastIndex(device.isWrite));
  // The settings take a dozen, the layer more than fifty.
  expect(before.filter((command) => !device.isWrite(command)).length).toBeLessThan(30);
  expect([desk.toasts, (await device.holds('KeyD')).magnetic.mode]).toEqual([[], 7]);
});
