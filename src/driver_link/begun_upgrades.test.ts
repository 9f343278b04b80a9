import { expect, test } from 'vitest';
import { WebLoaclKey } from '../common';
import { begunUpgrades } from './begun_upgrades';

test('a damaged entry hides no upgrade that has begun', () => {
  const upgrade = { id: 7, vid: 1, pid: 2, address: 'here' };
  localStorage.setItem(WebLoaclKey.BEGUN_UPGRADES, JSON.stringify([null, upgrade]));
  expect(begunUpgrades.of({ devAddr: 'here' })).toEqual(upgrade);
  begunUpgrades.end({ id: 7, devAddr: 'here' });
  expect(begunUpgrades.all()).toEqual([]);
});
