/*
 * Checks that devices of several kinds end with the last wanted settings even when the program
 * never heard that earlier writes had arrived. One list of settings serves them all, and a device
 * simply lacks some of its parts. Each case records the expected memory in a quiet run, returns to
 * the first values, repeats the change with lost answers, and compares.
 */
import { afterAll, afterEach, describe, expect, test, vi } from 'vitest';
import { DriverClient } from '../../driver_link';
import type { WJ } from '../../store';
import { Desk, soon } from '../testing/desk';
import type { DeviceOnDesk } from '../testing/device_on_desk';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const models = {
  'a magnetic keyboard': 2116,
  'a plain keyboard': 2811,
  'an older keyboard': 853,
  'a CH585 mouse': 9998,
  'a PAN1080 mouse': 9997,
  'a headset': -2,
};

const desk = Desk.start({ models: Object.values(models).filter((id) => id > 0) });
afterEach(() => desk.clear());
afterAll(() => desk.stop());

/** Each kind of device has some of them. */
const settings: readonly [
  partOf: (wj: WJ) => object | undefined,
  name: string,
  first: number,
  then: number,
][] = [
  [(wj) => wj.其他设置, 'debounce', 5, 7],
  [(wj) => wj.其他设置, 'reportRate', 500, 250],
  [(wj) => wj.其他设置.sleepTime, 'time_bt', 600, 900],
  [({ light }) => light.data[light.lightType], '亮度_value', 1, 2],
  [(wj) => wj.鼠标设置.dpiList[1], 'x', 150, 1850],
  [(wj) => wj.音频设置, 'volume', 300, 500],
];

/**
 * A part that the device lacks gives undefined at its place, which keeps the result in step with
 * settings.
 */
const valuesIn = (wj: WJ) =>
  settings.map(([partOf, name]) => (partOf(wj) as Record<string, number> | undefined)?.[name]);
/**
 * Where the device lacks the part, the value lands in a throwaway object, so one list of values
 * fits each kind of device.
 */
const set = (wj: WJ, values: readonly (number | undefined)[]) => {
  for (const [place, [partOf, name]] of settings.entries())
    Object.assign(partOf(wj) ?? {}, { [name]: values[place] });
};

/** The device takes them all, and nobody hears of it. */
async function setUnheard(device: DeviceOnDesk, values: readonly number[]): Promise<void> {
  const { sendMsg } = DriverClient;
  const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
    const isTaken = await sendMsg(...report);
    // Thrown after the real send, so the device already holds the value while the program must
    // take the write for failed.
    if (device.isWrite(Array.from(report[0]))) throw new Error('Nobody has heard that it arrived.');
    return isTaken;
  });
  set(device.wj, values);
  await device.pass();
  send.mockRestore();
}

const leaves = async (device: DeviceOnDesk) => {
  await device.pullOut();
  await soon(() => expect(device.wj.isOnline).toBe(false));
  await device.plugIn();
};

describe.each(Object.entries(models))('%s whose answers were missed', (_, id) => {
  test.each([
    ['set again before it leaves', false, leaves],
    ['set back before it leaves', true, leaves],
    ['set back', true, async () => {}],
  ])('holds what is %s', async (_name, isBack, end) => {
    const device = await desk.plugKnown(id);
    await device.isAtRest();
    const home = valuesIn(device.wj);
    const first = settings.map((setting) => setting[2]);
    // For the debounce this means 5 arrives unheard, and then either 7 is wanted or the value that
    // the device had at home.
    const wanted = isBack ? home : settings.map((setting) => setting[3]);
    for (const values of [first, wanted]) {
      set(device.wj, values);
      await device.isAtRest();
    }
    const expected = await device.memory();
    set(device.wj, home);
    await device.isAtRest();

    await setUnheard(device, first);
    // Makes sure that the unheard values did reach the device. If they had not, the last
    // comparison could pass without anything being corrected.
    expect(await device.memory()).not.toEqual(expected);
    set(device.wj, wanted);
    await end(device);
    await device.isAtRest();
    expect([desk.toasts, await device.memory()]).toEqual([[], expected]);
  });
});
