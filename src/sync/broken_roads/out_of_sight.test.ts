import { afterAll, afterEach, expect, test, vi } from 'vitest';
import type { SimulatedDeviceOptions } from '../../../tests/support/driver_service';
import { missedTimes } from '../../driver_link';
import { lookAt } from '../testing/broken_roads';
import { Desk, soon } from '../testing/desk';
import type { DeviceOnDesk } from '../testing/device_on_desk';
import { anotherButton, dpiStage, sleepTime, travel } from '../testing/edits';
import { bindCombination, bindMacro, disable } from '../testing/user';

vi.mock('../../driver_link/sleep', () => import('../testing/fast_sleep'));

const models = { magnetic: 2116, plain: 2177, mouse: 9998, otherMouse: 9997 };

const desk = Desk.start({ layers: 2, models: Object.values(models) });
afterEach(() => desk.clear());
afterAll(() => desk.stop());

type Gap = (device: DeviceOnDesk, meanwhile: () => Promise<unknown>) => Promise<void>;

/** As when the driver service is updated. */
const serviceIsAway: Gap = async ({ control }, meanwhile) => {
  const isBack = new Promise<void>((resolve) => missedTimes.subscribe(async () => resolve()));
  await control.breakStreams();
  await meanwhile();
  await isBack;
};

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
  ['a magnetic keyboard while the service is away', { id: models.magnetic }, serviceIsAway, keyEdits],
  ['a magnetic keyboard that sleeps', { id: models.magnetic, ...wireless }, deviceSleeps, keyEdits],
  ['a plain keyboard while the service is away', { id: models.plain }, serviceIsAway, plainEdits],
  ['a mouse while the service is away', { id: models.mouse }, serviceIsAway, buttonEdits],
  ['another mouse while the service is away', { id: models.otherMouse }, serviceIsAway, buttonEdits],
])('%s is changed elsewhere, and keeps that', async (_, options, gap, edits) => {
  for (const profile of [0, 1]) await tryGap(await desk.plug(options), gap, profile, edits);
});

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
  expect(device.wj.KB改键设置.当前按键层).toBe(0);
  await gap(device, () => control.restoreMemory(elsewhere, path));
  // What is set on the page of one profile is not meant for another.
  if (profile !== 0) await device.isAtRest();
  expect([await editAll(), desk.toasts]).toEqual([expected, []]);
}
