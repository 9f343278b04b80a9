/*
 * Runs the discovery of HID devices against a pretended `navigator.hid`. Tests choose, grant, plug
 * or pull pretended interfaces, and the buses for devices and errors write what they tell into
 * `told` and `records`, which the expectations read. These logs and the manager are shared by all
 * tests, so each test is followed by a clean-up. What happens after a delay is awaited with
 * `soon`.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import { soon } from '../../tests/support/soon';
import type { DeviceRecord } from './device_records';

/**
 * `vi.hoisted` runs this ahead of the imports, so modules that look for `navigator.hid` while
 * loading find the pretended one.
 */
const hid = vi.hoisted(() => {
  const hid = Object.assign(new EventTarget(), {
    granted: [] as unknown[],
    picked: [] as unknown[],
    getDevices: async () => hid.granted,
    requestDevice: async () => hid.picked,
  });
  vi.stubGlobal('navigator', { userAgent: 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7)', hid });
  return hid;
});

/**
 * Loaded dynamically, after the stub is in place.
 */
const { BrowserHidDiscovery, hidManager, registerToastView } = await import('.');
const { deviceListEvents, deviceSupportErrors, vendorMessages } = await import('./event_buses');

const configuration = { usagePage: 0xffff, usage: 2 };
const notifications = { usagePage: 0xffff, usage: 1, inputReports: [{ reportId: 5 }] };
const media = { usagePage: 0x0c, usage: 1, inputReports: [{ reportId: 3 }] };

interface Interface {
  collections?: object[];
  vendorId?: number;
  productId?: number;
  /** What it tells of its model; without it, it refuses commands. */
  id?: number;
  isHeld?: boolean;
  /** How many questions it will miss. */
  missed?: number;
}

/** One interface of a keyboard. Like a real one it refuses to be opened twice. */
class PretendedInterface extends EventTarget {
  productName = 'K-1';
  vendorId = 0x3151;
  productId = 0x5030;
  collections: object[] = [configuration];
  id?: number;
  isHeld = false;
  missed = 0;
  opened = false;
  isOpening = false;
  oninputreport?: (event: object) => void;
  sent: Uint8Array[] = [];
  reportIds = new Set<number>();

  constructor(options: Interface) {
    super();
    Object.assign(this, options);
  }
  /**
   * Refuses while another `open` is under way too. The awaited promise lets other callers run in
   * between, so two overlapping attempts show up as an error.
   */
  async open() {
    if (this.opened || this.isOpening || this.isHeld) throw new Error('not now');
    this.isOpening = true;
    await Promise.resolve();
    this.isOpening = false;
    this.opened = true;
  }
  async close() {
    this.opened = false;
  }
  /**
   * Without an `id` the interface rejects commands, as one that is not meant for them; discovery
   * has to go on to the next.
   */
  async sendFeatureReport(reportId: number, report: Uint8Array) {
    if (this.id === undefined) throw new Error('no such report');
    this.reportIds.add(reportId);
    this.sent.push(report);
  }
  async receiveFeatureReport(reportId: number) {
    this.reportIds.add(reportId);
    // A number stands in front of the answer.
    const whole = new DataView(new ArrayBuffer(71), reportId ? 6 : 7);
    if (reportId) whole.setUint8(0, reportId);
    const answer = new DataView(whole.buffer, 7);
    // A missed question gets zeros: with `missed` at 4, four answers are empty and the fifth tells
    // the model.
    if (this.missed-- > 0) return whole;
    // The layout that `AnswerJudge` looks for: the id query repeated, then the model id in four
    // bytes, low byte first.
    answer.setUint8(0, 0x8f);
    answer.setUint32(1, this.id!, true);
    return whole;
  }
}

/**
 * Device events and error messages share one list, so their order can be checked as well.
 */
const told: string[] = [];
const records: DeviceRecord[] = [];
deviceListEvents.subscribe(({ type, deviceType }) => {
  told.push(`${type} ${deviceType.id}`);
  records.push(deviceType);
});
deviceSupportErrors.subscribe(({ errMsg }) => told.push(errMsg));

/**
 * Resolves when the chooser's interfaces have been dealt with; a slow device may still be added
 * later.
 */
async function pick(...interfaces: Interface[]): Promise<PretendedInterface[]> {
  const picked = interfaces.map((options) => new PretendedInterface(options));
  hid.picked = picked;
  await BrowserHidDiscovery.requestDevice();
  return picked;
}
const tell = (change: 'connect' | 'disconnect', device: PretendedInterface) =>
  hid.dispatchEvent(Object.assign(new Event(change), { device }));

afterEach(async () => {
  // The keys are copied first, since disconnecting may change the map. The logs are emptied
  // afterwards, so nothing told on the way reaches the next test.
  for (const key of [...hidManager.devices.keys()]) await hidManager.disconnect(key);
  told.length = 0;
  records.length = 0;
  hid.granted = [];
});

const receiver = { vendorId: 0x3151, productId: 0x4011 };
const headset = { vendorId: 0x1238, productId: 0x17b8 };
const keyboard = { id: 2116 };

describe('picked interfaces', () => {
  // `opened` follows the order of the picked interfaces: false marks one that is closed again or
  // was not opened.
  test.each<[name: string, interfaces: Interface[], told: string[], opened: boolean[]]>([
    ['none', [], [], []],
    ['one that takes no commands before the one that does', [{}, keyboard], ['add 2116'], [false, true]],
    ['a receiver', [receiver, keyboard], ['add 2116', '存在无线设备'], [false, true]],
    ['notifications alone', [{ collections: [notifications] }], ['存在不支持的设备'], [true]],
    ['a model that nobody knows', [{ id: 54_321 }], ['存在不支持的设备'], [true]],
    [
      'all of a headset',
      [
        { ...headset, collections: [media] },
        { ...headset, collections: [{ usagePage: 0xff00, usage: 0x55aa }] },
      ],
      ['add -2'],
      [false, true],
    ],
  ])('%s', async (_, interfaces, events, opened) => {
    const picked = await pick(...interfaces);
    expect(told).toEqual(events);
    expect(picked.map((device) => device.opened)).toEqual(opened);
  });

  test('that another program holds are told of, and keep no other from being served', async () => {
    // The pick fails as a whole, yet the keyboard beside the held interface has been added by
    // then.
    await expect(pick({ isHeld: true }, keyboard)).rejects.toMatchObject({ reason: 'device held' });
    await expect(pick({ isHeld: true })).rejects.toMatchObject({ reason: 'device held' });
    expect(told).toEqual(['add 2116']);
  });

  test('are served once, though the start, the chooser and a plug bring them together', async () => {
    const device = new PretendedInterface(keyboard);
    hid.granted = [device];
    hid.picked = [device];
    tell('connect', device);
    // All three ways lead to the same object, which throws on a second `open`; one entry shows
    // that they do not get in each other's way.
    await Promise.all([BrowserHidDiscovery.autoConnect(), BrowserHidDiscovery.requestDevice()]);
    expect(told.filter((event) => event === 'add 2116')).toHaveLength(1);
  });
});

test('a keyboard that is pulled out is withdrawn, and comes back by itself', async () => {
  const [device] = await pick(keyboard);
  // Pulling the cable closes a device. Without this the pretended one would refuse to be opened on
  // its return.
  device!.opened = false;
  tell('disconnect', device!);
  // The removal hands out the very record that was added, so listeners can compare by identity.
  // The return brings a record with a new address.
  expect(records[1]).toBe(records[0]);
  // An interface with media keys alone comes first, and must add nothing.
  tell('connect', new PretendedInterface({ collections: [media] }));
  tell('connect', device!);
  await soon(() => expect(told).toEqual(['add 2116', 'remove 2116', 'add 2116']));
  expect(records[2]!.devAddr).not.toBe(records[0]!.devAddr);
});

test('a keyboard that was just plugged in is asked until it listens', async () => {
  const toasts = vi.fn();
  registerToastView(toasts);
  await BrowserHidDiscovery.autoConnect();
  tell('connect', new PretendedInterface({ ...keyboard, missed: 4 }));
  await soon(() => expect(told).toEqual(['add 2116']));
  expect(toasts).not.toHaveBeenCalled();
});

test('a keyboard that starts slowly is asked on, and nothing untrue is said of it meanwhile', async () => {
  const toasts = vi.fn();
  registerToastView(toasts);
  // With six missed questions the pick ends before the model is known: nothing is told yet,
  // neither a device nor an error.
  await pick({ ...keyboard, missed: 6 });
  expect(told).toEqual([]);
  await soon(() => expect(told).toEqual(['add 2116']));
  expect(toasts).not.toHaveBeenCalled();
});

test('commands go out as the report that the interface numbers for them', async () => {
  const featureReports = [{ reportId: 6 }];
  const [device] = await pick({ ...keyboard, collections: [media, { ...configuration, featureReports }] });
  expect(told).toEqual(['add 2116']);
  // The set holds the numbers used for sending and for reading, so both have to be 6.
  expect(device!.reportIds).toEqual(new Set([6]));
});

test('of what a keyboard sends on its own only notifications are passed on', async () => {
  const passed: number[][] = [];
  const observer = ({ value }: { value: Uint8Array }) => passed.push([...value]);
  vendorMessages.subscribe(observer);
  const [device] = await pick({ collections: [media, notifications] });
  // The view skips the two nines, which must not turn up in what is passed on. Report 3 belongs to
  // the media keys and is dropped; report 5 arrives with its number in front.
  const data = new DataView(Uint8Array.of(9, 9, 15, 1, 0).buffer, 2);
  for (const reportId of [3, 5]) device!.oninputreport!({ reportId, data });
  vendorMessages.unsubscribe(observer);
  expect(passed).toEqual([[5, 15, 1, 0]]);
});

test('a report has 64 bytes, whatever is sent, and none reaches a device that is gone', async () => {
  const [device] = await pick(keyboard);
  const key = String(records[0]!.devAddr);
  // Drops the questions that discovery has sent, leaving what the test sends itself.
  device!.sent = [];
  await hidManager.setFeature(key, 0, [1, 2, 3]);
  await hidManager.setFeature(key, 0, Array(70).fill(4));
  expect(device!.sent).toEqual([
    Uint8Array.from({ 0: 1, 1: 2, 2: 3, length: 64 }),
    new Uint8Array(64).fill(4),
  ]);

  tell('disconnect', device!);
  await expect(hidManager.setFeature(key, 0, [1])).rejects.toThrow('设备未连接');
  await expect(hidManager.getFeature(key, 0)).rejects.toThrow('设备未连接');
});

test('devices that were saved are opened again, once each', async () => {
  const [device] = await pick(keyboard);
  hid.granted = [device];
  const [key] = await hidManager.reconnectSavedDevices();
  // The key starts with vendor, product, usage page and usage in decimal, so 0x3151 reads 12625
  // and 0x5030 reads 20528; the product name follows.
  expect(key).toMatch(/^12625-20528-65535-2-K-1-\d+-0$/);
  tell('disconnect', device!);
  // One disconnect empties the map, so opening the device again left no second entry behind.
  expect(hidManager.devices.size).toBe(0);
});
