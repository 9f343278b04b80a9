import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest';
import { beginNextPass } from './next_pass';
import { Desk, soon } from './testing/desk';
import type { DeviceOnDesk } from './testing/device_on_desk';
import { travel } from './testing/edits';
import { bindCombination, bindDynamicKeystroke, disable } from './testing/user';

vi.mock('../driver_link/sleep', () => import('./testing/fast_sleep'));

const desk = Desk.start({ models: [2116, 2811] });
let [other, keyboard]: DeviceOnDesk[] = [];
afterEach(() => desk.clear());
afterAll(() => desk.stop());

const keyPage = 138;

/** The keyboard comes back, and the program has a picture of another one of its model. It tells its keys slowly. */
async function comeBack() {
  await keyboard!.pullOut();
  await soon(() => expect(keyboard!.wj.isOnline).toBe(false));
  await other!.edit(() => disable('KeyP'));
  await keyboard!.control.fail(
    { how: 'late', command: [keyPage], milliseconds: 300, times: 4 },
    keyboard!.path,
  );
  await keyboard!.plugIn();
  await keyboard!.isReady();
  await keyboard!.forgetReports();
}

beforeEach(async () => {
  other = await desk.plug();
  keyboard = await desk.plug();
});

test('an edit of a few keys waits for no question about the layer, and touches no other key', async () => {
  await keyboard!.edit(() => bindCombination('KeyX', 'KeyY'));
  await comeBack();
  await keyboard!.edit(() => {
    bindCombination('KeyA', 'KeyB');
    travel(1.5, 'KeyD', 'KeyF');
    // As the frame does, since the user waits.
    beginNextPass();
  });
  const commands = await keyboard!.commands();
  const lastWrite = commands.findLastIndex(keyboard!.isWrite);
  expect(
    commands.slice(0, lastWrite + 1).filter((command) => !keyboard!.isWrite(command)).length,
  ).toBeLessThan(2);
  expect(await keyboard!.writes()).toHaveLength(3);

  // What comes later knows of it, though the layer is still unread.
  await keyboard!.edit(() => travel(2, 'KeyD'));
  expect((await keyboard!.holds('KeyD')).magnetic.travel).toBe(200);

  await keyboard!.isAtRest();
  const [a, x, p] = await Promise.all(['KeyA', 'KeyX', 'KeyP'].map(keyboard!.holds));
  expect([a, x, p].map((key) => key!.cells[0])).toEqual([
    [0, 5, 0, 0],
    [0, 28, 0, 0],
    [0, 0, 19, 0],
  ]);
  expect(await keyboard!.writes()).toHaveLength(4);
  await keyboard!.expectAgreement();
});

test('a remapped key that turns out to be an advanced one becomes an ordinary one', async () => {
  await keyboard!.edit(() => bindDynamicKeystroke('KeyA', 'KeyW', 'KeyX', 'KeyY', 'KeyZ'));
  await comeBack();
  await keyboard!.edit(() => bindCombination('KeyA', 'KeyB'));
  await keyboard!.isAtRest();
  const { cells, magnetic } = await keyboard!.holds('KeyA');
  expect([cells[0], magnetic.mode, desk.toasts]).toEqual([[0, 5, 0, 0], 0, []]);
  await keyboard!.expectAgreement();
});
