import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { Desk } from './testing/desk';

vi.mock('../driver_link/sleep', () => import('./testing/fast_sleep'));

let desk: Desk;
beforeAll(async () => {
  desk = await Desk.start();
});
afterEach(() => desk.clear());
afterAll(() => desk.stop());

test('a keyboard that was read is left alone', async () => {
  const t0 = performance.now();
  const keyboard = await desk.plug();
  console.log('attach', performance.now() - t0, (await keyboard.commands()).length);
  await keyboard.pass();
  expect(await keyboard.writes()).toEqual([]);
});
