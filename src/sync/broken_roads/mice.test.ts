import { afterAll, afterEach, describe, expect, test, vi } from 'vitest';
import { getSupportDevById } from '../../catalogue';
import { inTrouble, lookAt, tryComebacks, tryEdits, tryGivenUpEdits } from '../testing/broken_roads';
import { Desk } from '../testing/desk';
import {
  anotherButton,
  buttonEdits,
  buttonPlayedAnew,
  buttonWithoutItsMacro,
  debounce,
  dpiStage,
  light,
  otherLayer,
  reportRate,
  sensor,
} from '../testing/edits';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const [ch585, pan1080] = [9998, 9997];

const desk = Desk.start({ layers: 2, models: [ch585, pan1080] });
// None of this family has both lights and recoil tables.
Object.assign(getSupportDevById(ch585)!, { lightLayout: getSupportDevById(3173)!.lightLayout });
afterEach(() => desk.clear());
afterAll(() => desk.stop());

describe.each([
  ['a CH585 mouse', ch585],
  ['a PAN1080 mouse', pan1080],
])('%s', (_, id) => {
  tryEdits(desk, id, [...buttonEdits, dpiStage, sensor, debounce, light, reportRate, otherLayer]);
  tryGivenUpEdits(desk, id, buttonEdits, anotherButton);
  tryComebacks(desk, id, anotherButton, dpiStage);
});

tryEdits(desk, ch585, [buttonPlayedAnew, buttonWithoutItsMacro]);

test('the steps of a macro that a PAN1080 mouse has got before the page was loaded again are played as meant', async () => {
  const mouse = await desk.plugKnown(pan1080);
  const [, edit, undo] = buttonPlayedAnew;
  await mouse.edit(undo);
  await mouse.edit(edit);
  const expected = await mouse.memory();
  await mouse.edit(undo);
  await inTrouble(mouse, 'reloaded', [1, []], edit);
  expect([desk.toasts, await mouse.memory()]).toEqual([[], expected]);
});

test.each([ch585, pan1080])('an edit holds though a configuration behind it is cut off: %i', async (id) => {
  const mouse = await desk.plugKnown(id);
  const [, edit, undo] = anotherButton;
  await mouse.edit(edit);
  const expected = await lookAt(mouse);
  for (const place of [0, 1]) {
    await mouse.edit(undo);
    await inTrouble(mouse, 'pulled', [place, []], () => {
      edit();
      mouse.wj.KB改键设置.所有改键信息[0]!.configs = [];
      mouse.wj.postKeyEdit({ type: '配置修改', keys: [] });
    });
    expect(await lookAt(mouse), `at report ${place}`).toEqual(expected);
  }
});
