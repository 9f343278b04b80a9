/*
 * Pins the two-way mapping of the switch enum, where 142 keys are 71 numbers and 71 names.
 */
import { expect, test } from 'vitest';
import { SwitchType } from './switch_type';

test('every switch has one number and one name', () => {
  const keys = Object.keys(SwitchType);
  expect(keys).toHaveLength(142);
  // Integer-like keys come first in ascending order, so names begin at index 71.
  expect([keys[0], keys[70], keys[71], keys.at(-1)]).toEqual(['0', '80', '高特', '冰淇淋轴']);
  const names = keys.slice(71);
  expect(names.indexOf('璞玉轴')).toBeLessThan(names.indexOf('海蓝轴'));
  expect([SwitchType[73], SwitchType[78], SwitchType[40]]).toEqual(['海蓝轴', '璞玉轴', undefined]);
});
