/*
 * Checks that saved configurations bring back the macros of a mouse, and that a PAN1080 mouse is
 * not saved with macros that may no longer be its own. The tests bind macros, take the memory of
 * the mouse as the measure, save, change the bindings and apply. All of them share one desk, which
 * is cleared after each test, and saved items go to a plain array instead of the database.
 */
import { afterAll, afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { soon } from '../../../tests/support/soon';
import { type ImageLikeItem, ItemStore } from '../../driver_link';
import { MouseButton } from '../../keys';
import { appStore, tellEndedConfigurations } from '../../store';
import { Desk } from '../testing/desk';
import type { DeviceOnDesk } from '../testing/device_on_desk';
import { remapButton } from '../testing/edits';
import { typing } from '../testing/user';

// Vitest lifts this above the imports, so the modules loaded below already get the fast sleep.
vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const [ch585, pan1080] = [9998, 9997];
const { Back, Forward } = MouseButton;

const desk = Desk.start({ models: [ch585, pan1080] });
let works: ImageLikeItem[];

beforeEach(() => {
  // The mocks look this variable up at each call, so a new array is enough to empty the store.
  works = [];
  vi.spyOn(ItemStore, 'getAllItems').mockImplementation(async () => works);
  // push returns the new length, at least 1, so each save reports success.
  vi.spyOn(ItemStore, 'saveItemToDb').mockImplementation(async (item) => works.push(item) > 0);
});
afterEach(async () => {
  tellEndedConfigurations();
  await desk.clear();
});
afterAll(() => desk.stop());

/**
 * With times 0 the macro gets repeatCount 0, with more it gets 1: `times` sets the length of the
 * typing, not the number of repeats.
 */
const bind = (mouse: DeviceOnDesk, times: number, button = Forward) =>
  mouse.edit(() =>
    remapButton(button, {
      type: 'ConfigMacro',
      macroType: 'repeat_times',
      repeatCount: times && 1,
      macro: typing(times),
    }),
  );

async function leave(mouse: DeviceOnDesk): Promise<void> {
  await mouse.pullOut();
  // The store learns of the unplugging a little later; going on sooner would meet a mouse that
  // still counts as online.
  await soon(() => expect(mouse.wj.isOnline).toBe(false));
}
async function comeBack(mouse: DeviceOnDesk): Promise<void> {
  await mouse.plugIn();
  await mouse.isAtRest();
}

async function apply(mouse: DeviceOnDesk): Promise<void> {
  // Emptied first, so that the check below sees only the toasts of this write.
  desk.toasts.length = 0;
  await appStore.handleWriteConfig(appStore.localConfigId);
  await mouse.isEditDone();
  tellEndedConfigurations();
  expect(desk.toasts).toEqual(['写入成功']);
}

describe.each([
  ['a CH585 mouse', ch585],
  ['a PAN1080 mouse', pan1080],
])('the macros of %s', (_, id) => {
  test('are saved with its buttons, also one without steps, and play the same when they are applied', async () => {
    const mouse = await desk.plug({ id });
    await bind(mouse, 4, Back);
    // Replaces the macro of the line before, so Back is saved with a macro without steps.
    await bind(mouse, 0, Back);
    await bind(mouse, 3);
    const before = await mouse.memory();
    expect(await appStore.handleSaveConfig('A', false)).toBe(true);
    expect(desk.toasts).toEqual(['保存配置成功']);

    await bind(mouse, 7, Back);
    await bind(mouse, 5);
    // Makes sure that the new macros did change the memory; otherwise the last check would pass
    // even if applying did nothing.
    expect(await mouse.memory()).not.toEqual(before);
    await apply(mouse);
    expect(await mouse.memory()).toEqual(before);
  });
});

describe('a PAN1080 mouse, which does not tell what its macros do,', () => {
  // The call gives true here as well. Only the empty store and the toast tell that nothing was
  // saved.
  const isRefused = async () => {
    expect(await appStore.handleSaveConfig('A', false)).toBe(true);
    expect([works, desk.toasts]).toEqual([[], ['鼠标不会告知宏的步骤请重新设置宏后再保存']]);
  };

  test('is not saved with the macro of another one that was used in between', async () => {
    const mouse = await desk.plug({ id: pan1080 });
    await bind(mouse, 3);
    await leave(mouse);
    const other = await desk.plug({ id: pan1080 });
    await bind(other, 5);
    await leave(other);
    await comeBack(mouse);
    await isRefused();

    desk.toasts.length = 0;
    // Setting the macro once more makes its steps known again, and from here on saving and
    // applying work.
    await bind(mouse, 3);
    const before = await mouse.memory();
    await appStore.handleSaveConfig('A', false);
    await apply(mouse);
    expect(await mouse.memory()).toEqual(before);
  });

  test('is not saved with its former macro when it was on its cable while it slept', async () => {
    const mouse = await desk.plug({ id: pan1080, connect: '24g' });
    await bind(mouse, 3);
    await mouse.control.sleep(mouse.path);
    await soon(() => expect(mouse.wj.isSleep).toBe(true));
    // Has the same model as the sleeping mouse and gets another macro, so the macro set before the
    // sleep may no longer hold.
    const onCable = await desk.plug({ id: pan1080 });
    await bind(onCable, 5);
    await leave(onCable);
    await mouse.control.wake(mouse.path);
    await soon(() => expect(mouse.wj.isSleep).toBe(false));
    await mouse.isAtRest();
    await isRefused();
  });

  test('keeps its macros apart from those of another one beside it', async () => {
    const mouse = await desk.plug({ id: pan1080 });
    const other = await desk.plug({ id: pan1080 });
    await bind(other, 5);
    await mouse.isReady();
    await bind(mouse, 3);
    const before = [await mouse.memory(), await other.memory()];
    for (const one of [other, mouse]) {
      await one.isReady();
      await appStore.handleSaveConfig('A', false);
      await apply(one);
    }
    // Compared after both were applied, so applying to the second must not have changed the first.
    expect([await mouse.memory(), await other.memory()]).toEqual(before);
  });

  test('is saved as it was set here only when its user says that this still holds', async () => {
    const mouse = await desk.plug({ id: pan1080 });
    await bind(mouse, 3);
    const before = await mouse.memory();
    await leave(mouse);
    await comeBack(mouse);
    // Unlike a refusal, this gives false and shows no toast: the save waits for the user's word,
    // which the fourth argument gives below.
    expect([await appStore.handleSaveConfig('A', false), works, desk.toasts]).toEqual([false, [], []]);

    expect(await appStore.handleSaveConfig('A', false, '', true)).toBe(true);
    // Puts another macro in place, so that applying has to bring back the one of 3.
    await bind(mouse, 5);
    await apply(mouse);
    expect(await mouse.memory()).toEqual(before);
  });

  test('is not saved at a computer that has never set its macros', async () => {
    const mouse = await desk.plug({ id: pan1080 });
    await bind(mouse, 3);
    await leave(mouse);
    // The step that sets this apart from the test before: with the visit forgotten, the same
    // return ends in a refusal and not in a question.
    await mouse.forgetVisit();
    await comeBack(mouse);
    await isRefused();
  });
});
