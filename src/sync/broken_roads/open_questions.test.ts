/*
 * Lays keyboards on the desk that lose or refuse the answer to one question, and checks that they
 * can still be used. A fault is put in place after `lay` and before `plugIn`, so the first reading
 * already meets it; then the test acts as a user would and looks at the keyboard, the pages and
 * the toasts. The last test turns this round and looks at which questions a wired keyboard gets.
 */
import { afterAll, afterEach, expect, test, vi } from 'vitest';
import type { Fault, SimulatedDeviceOptions } from '../../../tests/support/driver_service';
import { Desk, soon } from '../testing/desk';
import { travel } from '../testing/edits';
import { bindCombination } from '../testing/user';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const [usual, wired, precise] = [2116, 2117, 3901];

const desk = Desk.start({ layers: 2, models: [usual, wired, precise] });
afterEach(() => desk.clear());
afterAll(() => desk.stop());

const radio = { id: usual, version: 0x400, radioVersion: 0x501 };
const noRadio = { id: usual, version: 0x400 };
const [radioVersion, featureList] = [[128], [230]];
const [travels, topDeadZones, switchTypes] = [0, 251, 252].map((list) => [229, list]) as [
  number[],
  number[],
  number[],
];
const always = 1_000_000;

// The last number is what a travel of 1.5 mm becomes: 150 in steps of 0.01 mm, 300 in steps of
// 0.005 mm. A question that is lost 6 times is answered in the end and gives the finer 300; one
// that is lost for good leaves the keyboard at 150.
test.each<[name: string, device: SimulatedDeviceOptions, trouble: Fault, steps: number]>([
  [
    'never tells how finely it measures',
    { id: precise },
    { how: 'lost', command: featureList, times: always },
    150,
  ],
  ['tells that late', { id: precise }, { how: 'lost', command: featureList, times: 6 }, 300],
  ['never tells a radio version', noRadio, { how: 'lost', command: radioVersion, times: always }, 150],
  ['tells that late', radio, { how: 'lost', command: radioVersion, times: 6 }, 300],
  ['first refuses that question', radio, { how: 'refused', command: radioVersion, times: 5 }, 300],
  ['has no top dead zones', noRadio, { how: 'lost', command: topDeadZones, times: always }, 150],
  ['has no switch types', noRadio, { how: 'lost', command: switchTypes, times: always }, 150],
])('a keyboard that %s takes every edit', async (_, options, trouble, steps) => {
  const keyboard = await desk.lay(options);
  await keyboard.control.wear(keyboard.path);
  await keyboard.control.fail(trouble, keyboard.path);
  await keyboard.plugIn();
  await keyboard.isAtRest();

  const expected = await keyboard.state();
  // These parts are not copies, so the changes below are made in `expected` itself.
  const { keyNames, magnetic, layers, profile } = expected;
  const keys = ['KeyE', 'KeyR', 'KeyT', 'KeyY', 'KeyU', 'KeyI', 'KeyO', 'KeyK'];
  for (const key of keys) magnetic[profile]!.travel![keyNames.indexOf(key)] = steps;
  layers[profile]![0]![keyNames.indexOf('KeyP')] = [0, 5, 0, 0];
  await keyboard.edit(() => bindCombination('KeyP', 'KeyB'));
  await keyboard.edit(() => travel(1.5, ...keys));
  expect([desk.toasts, await keyboard.state()]).toEqual([[], expected]);
});

test('a keyboard that never tells its distances can be remapped, and no tab waits for them for ever', async () => {
  const keyboard = await desk.lay({ id: usual });
  await keyboard.control.fail({ how: 'lost', command: travels, times: always }, keyboard.path);
  await keyboard.plugIn();
  await keyboard.isReady();
  // Being ready does not mean that the distances are known: they are still missing here, and a
  // remap must work in the meantime. Later the waiting ends although the answer is still lost.
  expect(keyboard.wj.磁轴.isOutline).toBe(true);
  await keyboard.edit(() => bindCombination('KeyP', 'KeyB'));
  await soon(() => expect(keyboard.wj.磁轴.isOutline).toBe(false));
  await keyboard.edit(() => bindCombination('KeyO', 'KeyB'));
  const cells = await Promise.all(['KeyP', 'KeyO'].map(async (key) => (await keyboard.holds(key)).cells[0]));
  expect([desk.toasts, ...cells]).toEqual([[], [0, 5, 0, 0], [0, 5, 0, 0]]);
});

test('a list that a keyboard does not have ends no calibration', async () => {
  const keyboard = await desk.lay(noRadio);
  await keyboard.control.fail({ how: 'lost', command: topDeadZones, times: always }, keyboard.path);
  await keyboard.plugIn();
  await keyboard.isReady();
  const { 磁轴 } = keyboard.wj;
  磁轴.磁轴按键校准页面是否开启 = true;
  await soon(() => expect(磁轴.isOutline).toBe(false));
  // A running calibration fills the emptied array again with 128 entries; one that had ended would
  // leave it empty, and the wait would fail.
  磁轴.磁轴按键校准数组 = [];
  await soon(() => expect(磁轴.磁轴按键校准数组).toHaveLength(128));
});

test('a keyboard without a radio is not asked for the version of one', async () => {
  const keyboard = await desk.lay({ id: wired });
  await keyboard.plugIn();
  await keyboard.isAtRest();
  // 128 is the first byte of the radio version question above.
  expect((await keyboard.commands()).map(([command]) => command)).not.toContain(128);
});
