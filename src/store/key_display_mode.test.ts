/*
 * Fixes the order in which getKeyDisplayMode weighs its sources by handing it all of them and then
 * leaving out the strongest one by one. Code 4 is KeyA, the second key of the pair, so its label
 * names KeyB; code 6 is in no pair and stays plain.
 */
import { expect, test } from 'vitest';
import type { KeyConfig, KeyTravelSetting } from '../devices';
import { getKeyDisplayMode } from './key_display_mode';

const key = { original: 4, index: 0 };

test('a key cell tells the remap first, then the advanced function, then the pair', () => {
  const travel = { 行程设置: { type: 'DKS' } } as KeyTravelSetting;
  const pair = { key1: 'KeyB', key2: 'KeyA' };
  // The 0 in key2 is an empty place and must leave no trailing plus sign.
  const combo: KeyConfig = { type: 'combo', ...key, skey: 4, key: 5, key2: 0 };
  const recoil: KeyConfig = {
    type: 'ConfigControlRecoil',
    ...key,
    method: 'switch_keep',
    gunIndex: 0,
    bulletCount: 0,
    bulletValue: [],
  };
  expect(getKeyDisplayMode(4, combo, travel, pair)).toEqual({ mode: '已修改', text: 'A+B' });
  // Guns are counted from 0 in the record and from 1 in the label.
  expect(getKeyDisplayMode(4, recoil)).toEqual({ mode: '已修改', text: '开关压枪-持续_枪械1' });
  expect(getKeyDisplayMode(4, { type: 'forbidden', ...key }).mode).toBe('固件禁用');
  expect(getKeyDisplayMode(4, undefined, travel, pair)).toEqual({ mode: '已修改', text: 'DKS' });
  expect(getKeyDisplayMode(4, undefined, undefined, pair)).toEqual({ mode: '已修改', text: 'SnapKey:KeyB' });
  expect(getKeyDisplayMode(6, undefined, undefined, pair)).toEqual({ mode: '常规' });
});
