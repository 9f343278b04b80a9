import { afterAll, afterEach, expect, test } from 'vitest';
import { setCurrentPlatform } from '../common';
import { appStore } from '../store';
import { Desk } from './testing/desk';
import { bindCombination, pick } from './testing/user';

const desk = Desk.start();
afterEach(() => desk.clear());
afterAll(() => desk.stop());

// On Windows the pauses after a write hold back every device, elsewhere only the caller waits.
test.each(['mac', 'win64'] as const)('with all pauses, under %s', async (platform) => {
  setCurrentPlatform(platform);
  const keyboard = await desk.plugKnown();
  await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
  await keyboard.edit(() => {
    pick('KeyA', 'KeyB');
    appStore.设置按下(1.25);
  });
  const times = (await keyboard.control.reports(keyboard.path)).map(({ time }) => time);
  const pauses = times.slice(1).map((time, at) => time - times[at]!);
  // Node's timers may be a millisecond early.
  expect(Math.min(...pauses)).toBeGreaterThan(9);

  const [a, b] = [await keyboard.holds('KeyA'), await keyboard.holds('KeyB')];
  expect([a.cells[0], a.magnetic.travel, b.magnetic.travel]).toEqual([[0, 5, 0, 0], 125, 125]);
  await keyboard.expectAgreement();
  setCurrentPlatform(undefined);
});
