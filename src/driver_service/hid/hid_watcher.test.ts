/*
 * Runs `HidWatcher` and `watchRealDevices` against a fake HID library with a simulated keyboard's
 * firmware behind it. A test sets which collections are attached or refuse to open, calls `look`,
 * and reads the outcome from the device list, the recorded opens and the reported problems.
 * Library, list and watcher are new for each test. The last two tests start the watching through
 * `watchRealDevices` instead and wait for its effects.
 */
import { EventEmitter } from 'node:events';
import { setTimeout as wait } from 'node:timers/promises';
import { beforeEach, expect, test, vi } from 'vitest';
import { soon } from '../../../tests/support/soon';
import { toReport } from '../checksum';
import { DeviceList } from '../device_list';
import { CheckSumType, DeviceListChangeType } from '../gen/driver_pb';
import { SimulatedBench } from '../simulated/bench';
import { loadFactoryKeys } from '../simulated/keyboard/factory_keys';
import { KeyboardFirmware } from '../simulated/keyboard/keyboard_firmware';
import type { HidHandle, HidLibrary } from './hid_device';
import { HidWatcher } from './hid_watcher';
import type { Collection } from './known_devices';
import { watchRealDevices } from './real_devices';
import { reportIds } from './report_descriptor';

const ids = { vendorId: 0x3151, productId: 0x4026, serialNumber: '7' };
/**
 * Commands and their answers use this collection, and what the keyboard sends on its own comes
 * through the next one. Both carry the same ids, and the watcher has to make one device of them.
 */
const reports: Collection = { ...ids, path: 'a1', interface: 2, usagePage: 0xffff, usage: 2 };
const notifications: Collection = { ...ids, path: 'a2', interface: 1, usagePage: 0xffff, usage: 1 };
/**
 * Only the vendor and the file differ from `reports`, so the vendor alone must keep it from being
 * opened.
 */
const foreign: Collection = { ...reports, path: 'f', vendorId: 0x1111 };

/** Whoever waits does so until the test ends. */
const never = new AbortController().signal;

const factoryKeys = await loadFactoryKeys(0x1234);

/** HID access to one keyboard; `open` fails for paths that stand in `closed`. */
class FakeLibrary implements HidLibrary {
  /**
   * The last report with its id in front, 1 + 64 bytes. A read that comes too early gets it back
   * in place of an answer.
   */
  asked: Buffer = Buffer.alloc(65);
  /**
   * Stays 0 until something is sent, which a test uses to show that no question was asked.
   */
  askedAt = 0;
  attached: Collection[] = [];
  opened: string[] = [];
  closed: string[] = [];
  /**
   * A field and not a method, so that a test can put in an answer without the leading report id.
   */
  answer = () => Buffer.from([0, ...this.firmware.answer()]);
  /**
   * Outlives the single handle, so tests can raise data and errors on it from outside.
   */
  readonly channel = new EventEmitter();
  readonly firmware = new KeyboardFirmware({
    modelId: 0x1234,
    factoryKeys,
    usbVersion: 0x400,
    radioVersion: 0,
    profile: 0,
    notify: (...data) => this.channel.emit('data', Buffer.from([5, ...data])),
  });

  async devicesAsync() {
    return this.attached;
  }

  async send(data: Buffer): Promise<number> {
    // A report of the wrong shape throws here and so looks like a failed send to the device. The
    // firmware itself gets the 64 bytes without the id.
    expect([data[0], data.length]).toEqual([0, 65]);
    this.firmware.receive(data.subarray(1));
    this.asked = data;
    this.askedAt = performance.now();
    return data.length;
  }

  async open(path: string): Promise<HidHandle> {
    // Noted before the refusal, so `opened` counts attempts and not only successes.
    this.opened.push(path);
    if (this.closed.includes(path)) throw new Error('cannot open device');
    return Object.assign(path === notifications.path ? this.channel : new EventEmitter(), {
      // `this.send` is looked up at each call, so a spy on it, or its removal, also reaches
      // handles that are already open.
      sendFeatureReport: (data: Buffer) => this.send(data),
      // The answer takes the place of the question after a moment.
      getFeatureReport: async () => (performance.now() - this.askedAt < 5 ? this.asked : this.answer()),
      close: async () => {},
    }) as HidHandle;
  }
}

let library: FakeLibrary;
let list: DeviceList;
let watcher: HidWatcher;
let problems: string[];

beforeEach(() => {
  library = new FakeLibrary();
  list = new DeviceList();
  problems = [];
  watcher = new HidWatcher(list, library, (problem) => problems.push(problem));
});

/**
 * Takes a new listing each time, and gives `undefined` when no device stands at that position.
 */
const deviceAt = (at: number) =>
  list.all()[at]?.listing().oneofDev?.value as Record<string, unknown> | undefined;

test('a keyboard is listed with the id that it reports, and no foreign device is opened', async () => {
  library.attached = [foreign, reports, notifications];
  await watcher.look();
  expect(list.all()).toHaveLength(1);
  // The id is the firmware's `modelId`, got by asking; the other two come from the collection.
  expect(deviceAt(0)).toMatchObject({ id: 0x1234, vid: 0x3151, pid: 0x4026 });
  expect(library.opened).not.toContain('f');
});

test('reports go to the device and back without a report id', async () => {
  library.attached = [reports];
  await watcher.look();
  const device = list.all()[0]!;
  await device.send(toReport(Uint8Array.of(6, 3), CheckSumType.Bit7), 1);
  // 134 is 6 with the highest bit set, and reads back what 6 has written: the answer is 134, then
  // the 3.
  await device.send(toReport(Uint8Array.of(134), CheckSumType.Bit7), 1);
  // A plain `send` has none of the pauses that the question for the id has. Within 5 ms the
  // library would give back the question.
  await wait(10);
  const answer = await device.read();
  expect([answer.length, ...answer.subarray(0, 2)]).toEqual([64, 134, 3]);
});

test('an answer that comes without a report id in front is read whole', async () => {
  library.attached = [reports];
  // `readRaw` goes by the length: 64 bytes are kept whole, 65 lose the first. Cutting here would
  // shift the id and leave the keyboard without a model.
  library.answer = () => Buffer.from(library.firmware.answer());
  await watcher.look();
  expect(deviceAt(0)).toMatchObject({ id: 0x1234 });
});

test('a keyboard that is plugged in again keeps its path, whatever file the system gives it', async () => {
  library.attached = [reports];
  await watcher.look();
  const path = list.all()[0]!.path;
  library.attached = [];
  await watcher.look();
  expect(list.all()).toEqual([]);
  library.attached = [{ ...reports, path: 'a9' }];
  await watcher.look();
  expect(list.all()[0]!.path).toBe(path);
});

test('two equal keyboards are two devices, also where nothing tells their places apart', async () => {
  // Serial number and interface are equal too; only the file differs.
  library.attached = [reports, { ...reports, path: 'b1' }];
  await watcher.look();
  const [first, second] = list.all().map(({ path }) => path);
  expect(second).not.toBe(first);
  library.attached = [reports];
  await watcher.look();
  // The keyboard that stayed must not take over the path of its twin when that leaves.
  expect(list.all().map(({ path }) => path)).toEqual([first]);
});

test('a keyboard that comes back as its boot loader under the same file is another device', async () => {
  library.attached = [reports, notifications];
  await watcher.look();
  const [keyboard] = list.all();
  // The file is still `a1`, so a comparison of files alone would miss the change. The id is -1
  // after a single look, because a boot loader is not asked for one.
  library.attached = [{ ...reports, productId: 0x502a, usagePage: 0xff01, usage: 1 }];
  await watcher.look();
  expect(list.all()).toHaveLength(1);
  expect(deviceAt(0)).toMatchObject({ pid: 0x502a, id: -1 });
  expect(list.has(keyboard!.path)).toBe(false);
});

test('a keyboard whose cable was loose for a moment is heard again', async () => {
  library.attached = [reports, notifications];
  await watcher.look();
  // An emitter throws an `error` that nobody listens to, so this line also shows that the watcher
  // listens.
  library.channel.emit('error', new Error('could not read'));
  await watcher.look();
  expect(library.opened.filter((path) => path === notifications.path)).toHaveLength(2);
});

test('the audio device is known without a question', async () => {
  const audio = { vendorId: 0x1238, productId: 0x17b8, usagePage: 0xff00, usage: 0x55aa };
  library.attached = [{ ...reports, ...audio }];
  await watcher.look();
  expect(deviceAt(0)).toMatchObject({ id: -2 });
  expect(library.askedAt).toBe(0);
});

test('notifications arrive with their report id', async () => {
  library.attached = [reports, notifications];
  await watcher.look();
  // Must come before the notification, as a feed gives only what is sent after `follow`.
  const received = list.notifications.follow(never);
  library.firmware.board.notify(1, 2, 0);
  const notification = (await received.next()).value as Uint8Array;
  expect([...notification]).toEqual([5, 1, 2, 0]);
});

test('a keyboard that cannot be opened is listed without a model, and served as soon as it can', async () => {
  library.attached = [reports, notifications];
  library.closed = ['a1', 'a2'];
  // Opening fails at every look, yet the problem may be reported only once.
  for (let looks = 0; looks < 5; looks += 1) await watcher.look();
  expect(deviceAt(0)).toMatchObject({ id: 0 });
  expect(problems).toEqual([expect.stringContaining('cannot be opened')]);
  await expect(list.all()[0]!.send(new Uint8Array(64), 0)).rejects.toThrow('cannot be opened');

  library.closed = [];
  // Both feeds are followed before the look that opens the keyboard; later, its items would be
  // gone and the awaits below would hang.
  const changed = list.changes.follow(never).next();
  const received = list.notifications.follow(never).next();
  await watcher.look();
  expect((await changed).done).toBe(false);
  expect(deviceAt(0)).toMatchObject({ id: 0x1234 });
  library.firmware.board.notify(1, 2, 0);
  expect((await received).done).toBe(false);
});

test('a keyboard that is not ready at the first look is no reason to complain', async () => {
  library.attached = [reports, notifications];
  library.closed = ['a1', 'a2'];
  await watcher.look();
  library.closed = [];
  const changes = list.changes.follow(never);
  await watcher.look();
  // Following began after the first look, so an `Add` shows that the failed look had not listed
  // the keyboard yet.
  expect((await changes.next()).value).toBe(DeviceListChangeType.Add);
  expect(deviceAt(0)).toMatchObject({ id: 0x1234 });
  expect(problems).toEqual([]);
});

test('only a keyboard that answers, and never with an id, passes for one that waits for firmware', async () => {
  library.attached = [reports];
  // Gives the id after each look, or `undefined` while the keyboard is not listed.
  const idsAfterLooks = async (looks: number) => {
    const ids: unknown[] = [];
    for (; looks > 0; looks -= 1) {
      await watcher.look();
      ids.push(deviceAt(0)?.['id']);
    }
    return ids;
  };
  // A send that fails is not an answer without an id, so these looks do not count towards the ten
  // after which the id becomes -1.
  const receive = vi.spyOn(library.firmware, 'receive').mockImplementation(() => {
    throw new Error('no answer');
  });
  expect(await idsAfterLooks(4)).toEqual([undefined, 0, 0, 0]);
  receive.mockImplementation(() => {});
  // Nine looks leave 0 and the tenth gives -1. Had the four failed looks counted, -1 would have
  // come at the sixth.
  expect(await idsAfterLooks(10)).toEqual([...Array(9).fill(0), -1]);

  // It may only have been slow.
  receive.mockRestore();
  // The firmware would answer now, but after -1 the device is left alone for 10,000 ms, so this
  // look does not ask.
  expect(await idsAfterLooks(1)).toEqual([-1]);
  // Bound before the spy is set, or the mock would call itself. The 20,000 ms that it adds reach
  // past the quiet time.
  const now = performance.now.bind(performance);
  const later = vi.spyOn(performance, 'now').mockImplementation(() => now() + 20_000);
  expect(await idsAfterLooks(1)).toEqual([0x1234]);
  later.mockRestore();
});

test('no question for the id comes between the pages of an image', async () => {
  library.attached = [reports];
  // The firmware swallows the questions, so the keyboard stays without an id and each further look
  // would ask again.
  const receive = vi.spyOn(library.firmware, 'receive').mockImplementation(() => {});
  for (let looks = 0; looks < 2; looks += 1) await watcher.look();
  // Forgets the questions of the first two looks, so that only what follows is counted.
  receive.mockClear();
  // The first byte is 1 and not that of the question, which starts the quiet time. The look after
  // it must send nothing.
  await list.all()[0]!.sendRaw(new Uint8Array(64).fill(1));
  await watcher.look();
  expect(receive.mock.calls.map(([report]) => report[0])).toEqual([1]);
});

test('a silent keyboard is asked one thing at a time, and served when it speaks again', async () => {
  library.attached = [reports];
  let speak = () => {};
  // Each send hangs until `speak` is called, like a call to a device that does not react.
  const receive = vi.spyOn(library, 'send').mockImplementation(
    () =>
      new Promise((resolve) => {
        speak = () => resolve(65);
      }),
  );
  // The first question runs into the limit of 2000 ms and marks the device as stuck. The later
  // looks then fail before they reach the library, hence the single call.
  for (let looks = 0; looks < 3; looks += 1) await watcher.look();
  expect(receive).toHaveBeenCalledTimes(1);
  expect(deviceAt(0)).toMatchObject({ id: 0 });
  receive.mockRestore();
  // Completes the call that was left hanging, which ends the stuck state. The short wait lets the
  // promise callbacks run before the next look.
  speak();
  await wait(0);
  await watcher.look();
  expect(deviceAt(0)).toMatchObject({ id: 0x1234 });
});

test('the reports of a collection are known by its part of the descriptor', () => {
  // Builds one collection of a descriptor. Page and usage take two bytes each, the low one first:
  // 0xff55 becomes 0x55, 0xff. Without an `id` the item for the report id is left out.
  const collection = (page: number, usage: number, item: number, id?: number) =>
    [
      [0x06, page & 255, page >> 8, 0x0a, usage & 255, usage >> 8, 0xa1, 1],
      id ? [0x85, id] : [],
      [0x75, 8, 0x95, 64, item, 2, 0xc0],
    ].flat();
  const input = 0x81;
  const feature = 0xb1;
  const keyboard = collection(1, 6, input, 1);
  const idsOf = (items: number[], usagePage: number, usage: number, kind: 'input' | 'feature') => [
    ...reportIds(Uint8Array.from(items), { usagePage, usage }, kind),
  ];
  // Three collections in one descriptor, each with its own report id, so the right one is found
  // only by its page and usage.
  const numbered = [
    ...keyboard,
    ...collection(0xffff, 1, input, 5),
    ...collection(0xff55, 0x202, feature, 6),
  ];
  expect(idsOf(numbered, 0xffff, 1, 'input')).toEqual([5]);
  expect(idsOf(numbered, 0xff55, 0x202, 'feature')).toEqual([6]);
  // The collection is there but has only a feature report, so its id must not pass for that of an
  // input.
  expect(idsOf(numbered, 0xff55, 0x202, 'input')).toEqual([]);
  expect(idsOf(collection(0xffff, 1, input), 0xffff, 1, 'input')).toEqual([0]);
  // A collection that is not there gives no id at all, unlike one that is there without numbers,
  // which gives 0.
  expect(idsOf(keyboard, 0xffff, 1, 'input')).toEqual([]);
});

test('a call to a device that cannot be found tells what is missing, until it is there', async () => {
  const bench = new SimulatedBench(list, { saveDevice: async () => {}, loadDevice: () => undefined });
  const memories = { saveDevice: async () => {}, loadDevice: () => undefined };
  // Fails for one call only; after that the library answers with its empty list, and
  // `demandAccess` has to stop failing.
  vi.spyOn(library, 'devicesAsync').mockRejectedValueOnce(
    new Error('a package is missing:\nsudo install it'),
  );
  const watching = await watchRealDevices(
    list,
    bench,
    memories,
    async () => library,
    () => {},
    10,
  );
  await expect(list.demandAccess('')).rejects.toThrow('\nsudo install it');
  await soon(() => list.demandAccess(''));
  watching?.stop();
});

test('a simulated keyboard stands in only until a real device was seen, also by an earlier service', async () => {
  // Outlives each `start`, as the database would outlive a service.
  const memories = new Map<string, Uint8Array>();
  // Stands for one run of the service: list and bench are new, while the attached devices and the
  // memories carry over.
  const start = async () => {
    const list = new DeviceList();
    const kept = {
      saveDevice: async (name: string, memory: Uint8Array) => void memories.set(name, memory),
      loadDevice: (name: string) => memories.get(name),
    };
    const bench = new SimulatedBench(list, kept);
    const report = (problem: string) => problems.push(problem);
    const watching = await watchRealDevices(list, bench, kept, async () => library, report, 10);
    const ids = () => list.all().map((device) => device.listing().oneofDev?.value as { id: number });
    return { bench, watching, ids: () => ids().map(({ id }) => id) };
  };
  const { bench, watching, ids } = await start();
  // With nothing attached the simulated keyboard is there from the start.
  expect(ids()).toEqual([2116]);

  // One that waits for new firmware is still there.
  await bench.restart(bench.at().path, { bootLoader: { vid: 0x3151, pid: 0x502a } });
  await wait(100);
  expect(ids()).toEqual([-1]);

  library.attached = [reports];
  await soon(() => expect(ids()).toEqual([0x1234]));
  library.attached = [];
  await soon(() => expect(ids()).toEqual([]));
  // Leaves time for a simulated keyboard to come back wrongly; the list must not only become empty
  // but stay so.
  await wait(100);
  expect(ids()).toEqual([]);
  watching?.stop();

  // Nothing is attached now either, so only the kept memories can tell this run that a real device
  // was seen before.
  const next = await start();
  expect(next.ids()).toEqual([]);
  next.watching?.stop();
});
