/*
 * Checks how begun upgrades are read back from local storage, and when a boot loader that turns up
 * is taken for the device of one of them.
 */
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

const bootLoader = { vid: 0x3151, pid: 0x4036 };

// Each case after the first changes one default, which is enough to leave the upgrade unmatched.
test.each([
  { found: 'a boot loader', isMeant: true },
  { found: 'a boot loader that was there before', address: 'stranger', isMeant: false },
  { found: 'a device that is slow to start', ids: { vid: 0x3151, pid: 0x5030 }, isMeant: false },
  { found: 'a boot loader while two devices are away', away: [7, 8], isMeant: false },
])('$found is the one of a page that ended too soon: $isMeant', (given) => {
  const { ids = bootLoader, address = 'new', away = [7], isMeant } = given;
  localStorage.clear();
  // Neither entry names a boot loader, so a match rests on the ids, on `listedBefore` and on a
  // single device being away.
  for (const id of [7, 8])
    begunUpgrades.begin({ id, vid: 1, pid: id, address: `place ${id}`, listedBefore: ['stranger'] });
  begunUpgrades.findAgain({ ...ids, address }, ({ id }) => away.includes(id));
  expect(begunUpgrades.of({ devAddr: address })?.id).toBe(isMeant ? 7 : undefined);
});
