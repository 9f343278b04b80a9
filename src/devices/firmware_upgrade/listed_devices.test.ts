import { afterEach, expect, test, vi } from 'vitest';
import { DriverClient, driver, KeyboardRecord } from '../../driver_link';
import { findSameDevPath, isBootLoader, waitForNewDevice } from './listed_devices';

/** Each pause brings the next list of the driver service. */
let lists: string[][] = [];
vi.mock('../../common/sleep', () => ({
  sleep: async () => {
    DriverClient.devlistList = (lists.length > 1 ? lists.shift()! : lists[0]!).map(listed);
  },
}));
afterEach(() => {
  DriverClient.devlistList = [];
});

/** "boot 2" is a boot loader at path 2, "5 2" a keyboard with the id 5 there. */
function listed(text: string) {
  const [id, path] = text.split(' ');
  const isBoot = id === 'boot';
  const { XRLBoot, XRLKeyboard } = driver.DeviceType;
  const dev = driver.Device.create({
    id: isBoot ? -1 : Number(id),
    path,
    devType: isBoot ? XRLBoot : XRLKeyboard,
  });
  return { oneofDev: { oneofKind: 'dev' as const, dev } };
}

test.each([
  { name: 'comes late', lists: [[], [], ['boot 2']], found: '2' },
  { name: 'was there before', lists: [['boot old']], found: undefined },
  { name: 'comes with another', lists: [['boot 2', 'boot 3']], found: undefined },
  { name: 'is left when the other goes', lists: [['boot 2', 'boot 3'], ['boot 3']], found: '3' },
])('a boot loader that $name is $found', async (given) => {
  lists = given.lists;
  expect((await waitForNewDevice(isBootLoader, new Set(['old']), 5))?.path).toBe(given.found);
});

test.each([
  { name: 'its own path', lists: [['5 twin', '5 own']], found: 'own' },
  { name: 'another path that is new', lists: [['5 twin'], ['5 twin', '5 new']], found: 'new' },
  { name: 'no other one', lists: [['5 twin']], found: undefined },
  { name: 'a part of it in its boot loader', lists: [['5 twin', '-1 new']], found: 'new' },
])('a keyboard is found again at $name', async (given) => {
  lists = given.lists;
  const record = new KeyboardRecord({ id: 5, devAddr: 'own', connect: 'usb' });
  expect(await findSameDevPath(record, new Set(['own', 'twin']), 20, -1)).toBe(given.found);
});
