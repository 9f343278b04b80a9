/*
 * Runs the bench and Control against a device list and a Map that takes the place of the database.
 * Each call of start makes a new bench over the same Map, which is how a test plays one service
 * that ends and another that begins. A new bench counts places from 1 again, so its first device
 * gets the old path and with it the name of the old memory. Saving is called outright or by a
 * restart, so no test waits for the bench's timer.
 */
import { serialize } from 'node:v8';
import { beforeEach, expect, test } from 'vitest';
import { toReport } from '../checksum';
import { DeviceList } from '../device_list';
import { CheckSumType, DangleDevType } from '../gen/driver_pb';
import { SimulatedBench } from './bench';
import { Control } from './control';

let list: DeviceList;
let memories: Map<string, Uint8Array>;
let isDiskFull: boolean;

beforeEach(() => {
  list = new DeviceList();
  memories = new Map();
  isDiskFull = false;
});

/** Starts a new service on the same computer. */
function start() {
  const bench = new SimulatedBench(list, {
    async saveDevice(name, memory) {
      // Thrown in an async method, this becomes a rejected promise, which save catches; it then
      // keeps the unit for the next try.
      if (isDiskFull) throw new Error('no space left on device');
      memories.set(name, memory);
    },
    loadDevice: (name) => memories.get(name),
  });
  return { bench, control: new Control(bench, () => {}) };
}
const profileOf = (control: Control, path?: string) => (control.state(path) as { profile: number }).profile;
const report = (...bytes: number[]) => toReport(Uint8Array.from(bytes), CheckSumType.Bit7);

test.each([
  ['no memory at all', Uint8Array.of(1, 2, 3)],
  ['one without a format', serialize({ board: { profile: 3 }, keys: 5 })],
  ['one of another format', serialize({ format: -1, memory: { board: { profile: 3 } } })],
])('%s is laid aside', async (_, memory) => {
  const first = start();
  const path = await first.bench.plug();
  first.control.ownKeys({ profile: 2 });
  await first.bench.save();
  // A good memory comes back first, so the 0 below is due to the bad memory and not to one that
  // was never loaded.
  const second = start();
  expect(await second.bench.plug()).toBe(path);
  expect(profileOf(second.control)).toBe(2);

  memories.set([...memories.keys()][0]!, memory);
  const third = start();
  await third.bench.plug();
  expect(profileOf(third.control)).toBe(0);
});

test('a keyboard whose new firmware counts travels in other steps has those of the factory', async () => {
  const { bench, control } = start();
  const path = await bench.plug({ version: 0x2ff });
  const travel = () => (control.key('KeyA') as { magnetic: { travel: number } }).magnetic.travel;
  expect(travel()).toBe(20);
  control.ownKeys({ profile: 2 });
  // The version is no part of the path or of the memory's name, so profile 2 is found again, while
  // KeyA goes from 20 to 200.
  await control.restart({ version: 0x400 }, path);
  expect([travel(), profileOf(control)]).toEqual([200, 2]);
});

test('a device that a test attaches knows nothing of its forerunner under the last service', async () => {
  const first = start();
  const path = await first.control.plug();
  first.control.ownKeys({ profile: 2 });
  await first.bench.save();
  const second = start();
  expect(await second.control.plug()).toBe(path);
  expect(profileOf(second.control)).toBe(0);
  // A restart loads by name. The new device counted as changed from the start, so its factory
  // memory has replaced the one with profile 2.
  await second.control.restart({ version: 0x500 }, path);
  expect(profileOf(second.control)).toBe(0);
});

test('what found no room on the disk is saved once there is some', async () => {
  isDiskFull = true;
  const { bench, control } = start();
  await bench.plug();
  control.ownKeys({ profile: 2 });
  await bench.save();
  expect(memories.size).toBe(0);
  isDiskFull = false;
  // No setting changes in between: the failed save itself must have kept the unit.
  await bench.save();
  expect(memories.size).toBe(1);
});

test('a keyboard becomes its boot loader at a path of its own and comes back with its memory', async () => {
  const { bench, control } = start();
  const path = await bench.plug();
  control.ownKeys({ profile: 2 });
  const boot = await control.restart({ bootLoader: { vid: 0x3151, pid: 0x4036 } });
  expect(boot).not.toBe(path);
  expect(list.all().map((device) => device.listing().oneofDev?.value)).toEqual([
    expect.objectContaining({ path: boot, id: -1, pid: 0x4036 }),
  ]);
  await expect(list.at(boot).sendRaw(report(143))).rejects.toThrow('boot loader');

  // Leaving the boot loader drops its ids for the defaults and keeps the place, so the path is the
  // first one again.
  expect(await control.restart({ version: 0x500 }, boot)).toBe(path);
  expect(list.all().map((device) => device.path)).toEqual([path]);
  expect(profileOf(control)).toBe(2);
  await list.at(path).sendRaw(report(143));
  expect([...(await list.at(path).readRaw())].slice(7, 9)).toEqual([0, 5]);
});

test('a receiver answers for itself, and passes on what is meant for the keyboard behind it', async () => {
  const { control } = start();
  const path = await control.plug({ id: 2116, connect: '24g', receiver: 3026, radioVersion: 0x123 });
  const receiver = list.at(path);
  expect(receiver.listing().oneofDev).toMatchObject({
    case: 'dangleCommonDev',
    value: { keyboardId: 2116, mouseId: 0, vid: 0x3151, pid: 0x504b },
  });
  // Both questions go out before either answer is read, so the two answers must not overwrite each
  // other.
  await receiver.sendRaw(report(241));
  await receiver.send(report(128), DangleDevType.Keyboard);
  // 3026 is 11 * 256 + 210, so the bytes are 210 and 11, low byte first.
  expect([...(await receiver.readRaw())].slice(0, 3)).toEqual([241, 3026 % 256, 3026 >> 8]);
  expect([...(await receiver.read())].slice(0, 3)).toEqual([128, 0x23, 1]);
  await expect(receiver.send(report(128), DangleDevType.Mouse)).rejects.toThrow('paired');
});
