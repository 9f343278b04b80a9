/*
 * Runs the same three tests on two simulated mouse models whose memory differs from what the cache
 * of their model holds. Each test plugs in such a mouse, takes its whole memory as the starting
 * point, makes a change through the page state, and compares the whole memory afterwards. A value
 * written from the cache instead of from the mouse would therefore show up, even in a profile that
 * nobody touched.
 */
import { afterAll, afterEach, describe, expect, test, vi } from 'vitest';
import type { MouseState } from '../../driver_service/simulated/mouse/create_mouse';
import { inTrouble } from '../testing/broken_roads';
import { Desk } from '../testing/desk';
import type { DeviceOnDesk } from '../testing/device_on_desk';
import { buttonEdits } from '../testing/edits';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const [ch585, pan1080] = [9998, 9997];
/** By the codes of the firmware. */
const hz500 = 2;

const desk = Desk.start({ layers: 4, models: [ch585, pan1080] });
afterEach(() => desk.clear());
afterAll(() => desk.stop());

const memoryOf = (mouse: DeviceOnDesk) => mouse.memory() as Promise<MouseState>;

/** It holds nothing as the factory made it, while the cache of its model pictures one that does. */
async function plugWornMouse(id: number): Promise<DeviceOnDesk> {
  await (await desk.plug({ id })).pullOut();
  const mouse = await desk.lay({ id });
  // It has to be worn before it is plugged in, so that the first read already meets the changed
  // memory.
  await mouse.control.wear(mouse.path);
  await mouse.plugIn();
  await mouse.isAtRest();
  return mouse;
}

/**
 * Memory is read only once the mouse is at rest, since the choice is written in a later pass.
 */
async function choose(mouse: DeviceOnDesk, profile: number): Promise<MouseState> {
  mouse.wj.KB改键设置.当前按键层 = profile;
  await mouse.isAtRest();
  return memoryOf(mouse);
}

describe.each([
  ['a CH585 mouse', ch585, [2, 4, 2, 4]],
  // It has one for all.
  ['a PAN1080 mouse', pan1080, [4, 4, 4, 4]],
])('%s', (_, id, rates) => {
  test('keeps the report rate that it has in each profile', async () => {
    const mouse = await plugWornMouse(id);
    const before = await memoryOf(mouse);
    for (const profile of [1, 2, 0, 3]) {
      const reportRate = rates[profile]!;
      const after = await choose(mouse, profile);
      expect(after).toEqual({ ...before, settings: { ...before.settings, profile, reportRate } });
      // The memory holds a divisor and the page shows hertz: 2 gives 500, 4 gives 250.
      expect(mouse.wj.其他设置.reportRate).toBe(1000 / reportRate);
    }
  });

  test.each(['pulled', 'reloaded'] as const)(
    'takes stages and rate in the profile that they were set for, though it was %s meanwhile',
    async (how) => {
      const mouse = await plugWornMouse(id);
      for (const profile of [1, 2, 0]) {
        const expected = await choose(mouse, profile);
        await inTrouble(mouse, how, [0, []], () => {
          mouse.wj.鼠标设置.dpiList[1]!.x = 150;
        });
        expected.dpi[profile]!.levels[1]!.x = 150;
        expect(await memoryOf(mouse)).toEqual(expected);

        await inTrouble(mouse, how, [0, []], () => {
          mouse.wj.其他设置.reportRate = 500;
        });
        // The same expectation goes on, so the stage set above must also survive this second
        // trouble.
        expected.settings.reportRate = hz500;
        expect([desk.toasts, await memoryOf(mouse)]).toEqual([[], expected]);
      }
    },
  );

  test('keeps what all other buttons do when two are changed at once', async () => {
    const mouse = await plugWornMouse(id);
    const before = await memoryOf(mouse);
    const [, change] = buttonEdits[1]!;
    await mouse.edit(change);
    const after = await memoryOf(mouse);
    const [forward, back] = [3, 4];
    // The forward button is taken from the result; back is held to exact bytes, and the others to
    // what they were before.
    const expected = before.buttons[3]!.with(forward, after.buttons[3]![forward]!).with(back, [0, 224, 6, 0]);
    expect(after.buttons).toEqual(before.buttons.with(3, expected));
  });
});
