/*
 * Tests dpiStages and nextStageOn on a mouse that attach makes the current device of appStore.
 * Each test starts with six stages that are on, and those that need another model or list attach
 * again. Operations go through dpiStages, and the results are read from the settings of the mouse.
 */
import { beforeEach, expect, test } from 'vitest';
import { getSupportDevById } from '../../../catalogue';
import type { DpiStage } from '../../../devices';
import { MouseRecord } from '../../../driver_link';
import { appStore, WJ } from '../../../store';
import { dpiStages, nextStageOn } from './dpi_stages';

/**
 * Replaced by each attach; values reads it when called, so it follows the newest.
 */
let mouse: WJ;

/** A mouse of the model with stages of these values. */
function attach(id: number, ...values: number[]): void {
  // 'port' must be the same here, in the key of deviceDic and in the call that sets the current
  // device.
  const deviceType = new MouseRecord({ ...getSupportDevById(id)!, devAddr: 'port', connect: 'usb' });
  mouse = new WJ({ isOnline: true, deviceType });
  mouse.鼠标设置.dpiList = stagesOf(...values);
  appStore.deviceDic = { [`${id}_port`]: mouse };
  appStore.setCurrentDeviceIdAddr(id, 'port');
}
/**
 * The place serves as colour, which shows later where a stage or its colour came from.
 */
const stagesOf = (...values: number[]): DpiStage[] => values.map((x, rgb) => ({ x, y: x, rgb }));
const values = () => mouse.鼠标设置.dpiList.map(({ x }) => x);

const lumoM13 = 3173;
beforeEach(() => attach(lumoM13, 400, 800, 1600, 2400, 3200, 6400));

test.each([
  ['up over one that is off', [400, 800, 0, 2400], 1, 2, 3],
  ['down over one that is off', [400, 800, 0, 2400], 3, 2, 1],
  ['up past the end', [400, 800, 0, 0], 1, 2, 1],
  ['down past the beginning', [0, 800, 1600, 0], 1, 0, 1],
  ['to one that is on', [400, 800, 1600, 2400], 0, 2, 2],
  ['with none on', [0, 0], 0, 1, 1],
])('the next stage %s', (_, list, from, to, next) => {
  // On the way from 1 to 2 in [400, 800, 0, 2400], stage 2 is off, so 3 follows. Past either end,
  // the outermost stage that is on is kept.
  expect(nextStageOn(stagesOf(...list), from, to)).toBe(next);
});

test('a mouse that tells fewer stages than the model has keeps its own until one more is turned on', () => {
  attach(lumoM13, 400, 800);
  expect(dpiStages().stages.map(({ x, rgb }) => [x, rgb])).toEqual([
    [400, 0],
    [800, 1],
    ...[0, 1, 0, 1].map((rgb) => [0, rgb]),
  ]);
  // A change of a told stage writes back just the told list, which keeps its length of two. turn
  // writes the filled list, so all six appear, with the model's default value at place 4.
  dpiStages().setValue(0, { x: 450, y: 450 });
  expect(values()).toEqual([450, 800]);
  dpiStages().turn(4, true);
  expect(values()).toEqual([450, 800, 0, 0, 3200, 0]);
  expect(mouse.鼠标设置.currentDpiIndex).toBe(4);
});

test('the last stage stays on, and another takes the place of the one in use', () => {
  attach(lumoM13, 400, 800, 0, 0, 0, 0);
  dpiStages().turn(0, false);
  expect([values()[0], mouse.鼠标设置.currentDpiIndex]).toEqual([0, 1]);
  // Stage 1 is now the only one on, so turn refuses and its 800 stays.
  dpiStages().turn(1, false);
  expect(values()[1]).toBe(800);
});

test('a slider at 0 turns a stage off, but not the last one', () => {
  const fromZero = 2145;
  attach(fromZero, 400, 800, 0, 0, 0, 0);
  expect(dpiStages().min).toBe(0);
  dpiStages().setValue(0, { x: 0, y: 0 });
  // A 0 goes through turn, so the last stage is protected here too.
  dpiStages().setValue(1, { x: 0, y: 0 });
  expect(values().slice(0, 2)).toEqual([0, 800]);
});

test('steps double, and the highest value is the last multiple within the range', () => {
  const lumoM4 = 2444;
  attach(lumoM4, 418, 798, 1596, 2394, 3192, 6384, 7980);
  expect([3999, 4000].map(dpiStages().stepAt)).toEqual([38, 76]);
  // 8018 / 76 is 105.5 and would round to 106, but the range ends at 105 steps, 7980. Below, 4066
  // / 76 is 53.5, which rounds to 54 steps, 4104.
  dpiStages().setValue(5, { x: 8018, y: 8018 });
  dpiStages().setValue(0, { x: 4066, y: 4066 });
  expect([values()[5], values()[0]]).toEqual([7980, 4104]);
});

test('without a range in its row, a mouse has steps of 50 throughout', () => {
  // The step then falls back to 50, and doubling would start only at the default maximum of 52000.
  delete (mouse.deviceType as Partial<MouseRecord>).dpi;
  expect([50, 26_000, 51_999].map(dpiStages().stepAt)).toEqual([50, 50, 50]);
});

test('a change of one axis leaves the other, and a stage that is off takes none', () => {
  dpiStages().setValue(0, { y: 700 });
  expect(mouse.鼠标设置.dpiList[0]).toEqual({ x: 400, y: 700, rgb: 0 });
  // Turning off clears both axes but keeps the colour; the two calls after it are refused.
  dpiStages().turn(2, false);
  dpiStages().setValue(2, { x: 700 });
  dpiStages().setColour(2, 0xffffff);
  expect(mouse.鼠标设置.dpiList[2]).toEqual({ x: 0, y: 0, rgb: 2 });
});

test('a colour chooser that is still open changes nothing else of the profile that was entered since', () => {
  // Taken before the list is replaced: setColour reads the list when it is called, so 500 stays
  // and only the colour changes.
  const { setColour } = dpiStages();
  mouse.鼠标设置.dpiList = stagesOf(500, 900);
  setColour(0, 7);
  expect(mouse.鼠标设置.dpiList).toEqual([
    { x: 500, y: 500, rgb: 7 },
    { x: 900, y: 900, rgb: 1 },
  ]);
});
