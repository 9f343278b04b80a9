/*
 * Upgrades devices on a test desk from the request on the page to the restart with the new
 * firmware. A test puts images into the state of a device and sets the start event; the engine
 * behind the desk does the work and resets the event, and the outcome is read from the same state.
 * Spies on `DriverClient` break the transfer, which leaves the device in its boot loader. From
 * then on the records in `begunUpgrades` tell which model lies there, so the tests follow them
 * from the break to the repair.
 */
import { afterAll, afterEach, describe, expect, test, vi } from 'vitest';
import { type AttachedDevice, listedPaths } from '../../devices';
import { begunUpgrades, DriverClient, DriverLauncher } from '../../driver_link';
import { createFirmwareImage } from '../../driver_service/simulated/boot_loader/firmware_image';
import { appStore, WJ } from '../../store';
import { Desk, soon } from '../testing/desk';
import { FirmwareUpgradeSyncer } from './firmware_upgrade_syncer';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const desk = Desk.start();
const { control } = desk.service;
// The spies go first, because clearing the desk has to work over the real functions and not over a
// road that a test has broken.
afterEach(async () => {
  vi.restoreAllMocks();
  await desk.clear();
});
afterAll(() => desk.stop());

type Files = WJ['设备升级']['需要升级的列表'];
interface Image {
  modelId?: number;
  version?: number;
  offset?: number;
  pages?: number;
}
/**
 * The data begins at `offset` and is three bytes short of whole pages: 40 pages give 2557 bytes,
 * so the last page holds 61 of its 64 bytes and the padding is exercised too.
 */
const image = ({ modelId = 2116, version = 0x401, offset = 0x5000, pages = 40 }: Image = {}) =>
  createFirmwareImage({ modelId, version }, { offset, length: 64 * pages - 3 });
const usb = (options?: Image) => [{ method: 'usb', file: image(options) }] satisfies Files;

/** What the pages do to have a device upgraded; gives its outcome. */
async function upgrade(wj: WJ, files: Files, modelId?: number): Promise<WJ['设备升级']['state']> {
  appStore.isShowFirmwareUpgradePage = true;
  // `Object.assign` sets the fields in this order, so the images and the model are there before
  // the event that starts the work. The other way round, the engine could begin with an old list.
  Object.assign(wj.设备升级, { 需要升级的列表: files, modelId, 升级事件: 'start_开始调用' });
  await soon(() => expect(wj.设备升级.升级事件).toBe('none_调用结束'));
  // The page has to be closed again after a failure as well as after a success, as every caller
  // checks here.
  expect(appStore.isShowFirmwareUpgradePage).toBe(false);
  return wj.设备升级.state;
}
const current = () => appStore.getCurrentDevice();
/**
 * Waits for a device that is online, fits the fields and is not still being set up. A device gets
 * a new state object when it returns from its boot loader, so tests take the result and not an
 * object from before.
 */
const untilCurrent = (fields: Partial<WJ['deviceType']>) =>
  soon(() => {
    expect(current().isOnline).toBe(true);
    expect(current().deviceType).toMatchObject(fields);
    expect(appStore.初始化设备列表).toEqual([]);
    return current();
  });

const success = '固件升级完成';
const failure = '固件升级失败!(升级失败请插拔重试)';
/**
 * Leaves the progress open, because it depends on how far the transfer came.
 */
const failed = expect.objectContaining({ errMsg: '固件升级失败,请插拔重试' });

const untilGone = (path: string) => soon(() => expect([...listedPaths()]).not.toContain(path));

/** Breaks the road to a boot loader off at a page, counted from the first report that it gets: for good, or for a moment. */
function breakOffAt(place: number, how: 'refused' | 'pulled') {
  const { sendRawMsg } = DriverClient;
  let count = 0;
  // Counts every raw report from 0, so with place 5 the reports 0 to 4 pass. A refused road stays
  // closed from there on, while a pulled one fails once and works again after that.
  const send = vi.spyOn(DriverClient, 'sendRawMsg').mockImplementation(async (...report) => {
    const at = count++;
    if (how === 'refused' && at >= place) return false;
    if (at !== place) return sendRawMsg(...report);
    await control.unplug(report[1]);
    // Not awaited, so that the error reaches the upgrade at once. The device is plugged again only
    // when its path has left the list; any sooner, its absence might go unnoticed.
    void untilGone(report[1]).then(() => control.plugAgain(report[1]));
    throw new Error('The device was unplugged: plug it in again.');
  });
  return send;
}

test('a keyboard comes back with its new firmware, and its user is told once', async () => {
  const keyboard = await desk.plugKnown();
  await desk.plug();
  appStore.setCurrentDeviceIdAddr(2116, keyboard.path);
  // A keyboard upgraded from its running firmware ends at 0.99 in these tests, one that already
  // lay in its boot loader at 1.
  expect(await upgrade(keyboard.wj, usb())).toEqual({ progress: 0.99, errMsg: '' });
  const { deviceType } = await untilCurrent({ id: 2116, devAddr: keyboard.path });
  expect(deviceType.version).toMatchObject({ usb: 0x401 });
  expect(desk.toasts).toEqual([success]);
  expect(begunUpgrades.all()).toEqual([]);
});

test('an image that does not start is no success, and a wrong id does not replace the known one', async () => {
  const keyboard = await desk.plugKnown();
  const similar = 2117;
  expect(await upgrade(keyboard.wj, usb({ modelId: similar }))).toEqual(failed);
  // The first round picks the wrong model and fails, the second one picks the right one. The
  // record must name 2116 at the start of both, so the wrong choice has not overwritten it.
  for (const [modelId, outcome] of [
    [similar, failed],
    [2116, { progress: 1, errMsg: '' }],
  ] as const) {
    const stranded = await untilCurrent({ isBoot: true });
    expect(begunUpgrades.of(stranded.deviceType)).toMatchObject({ id: 2116 });
    expect(appStore.nameOfDevice(stranded.deviceType)).toBe(keyboard.wj.deviceType.displayName);
    expect(await upgrade(stranded, usb({ modelId }), modelId)).toEqual(outcome);
  }
  await untilCurrent({ id: 2116, isBoot: false });
  expect(desk.toasts).toEqual([failure, failure, success]);
});

test.each([
  [9996, 'usb', 0x5000, { usb: 0x401 }],
  [9996, 'oled', 0x10000, { oled: 0x401 }],
  [2726, 'usb', 0x5000, { usb: 0x400 }],
  [2726, 'oled', 0x10000, { oled: 0x401 }],
  [2726, 'rf', 0x10000, { rf: 0x51 }],
] as const)('receiver %i takes firmware for its %s part', async (id, method, offset, versions) => {
  const devAddr = await control.plug({ id });
  const { isOnline, ...receiver } = await untilCurrent({ id, devAddr });
  expect(isOnline).toBe(true);
  expect(receiver.deviceType.isBoot).toBe(false);
  const version = method === 'rf' ? 0x51 : 0x401;
  const file = image({ modelId: id, version, offset });
  expect(await upgrade(current(), [{ method, file }])).toMatchObject({ errMsg: '' });
  expect(desk.toasts).toEqual([success]);
  // The receiver may already be gone, so a failure to unplug it does not matter. It is plugged
  // anew to have its versions read from the start, and the empty list makes sure that the old
  // entry is not taken for the new one.
  await control.unplug(devAddr).catch(() => {});
  await soon(() => expect(appStore.getCurrentDeviceList()).toEqual([]));
  await control.plugAgain(devAddr);
  const { deviceType } = await untilCurrent({ id, devAddr, isBoot: false });
  expect(deviceType.version).toMatchObject(versions);
});

/**
 * Gives 1, 21, 41 and so on up to 201, so that with 200 pages the breaks fall from just after the
 * beginning to the very end.
 */
const everyTwentiethPage = Array.from({ length: 11 }, (_, step) => 1 + step * 20);

test.each(['refused', 'pulled'] as const)(
  'an upgrade whose road is %s at any place is repaired',
  async (how) => {
    const keyboard = await desk.plugKnown();
    const { path } = keyboard;
    const twin = await desk.plug();
    appStore.setCurrentDeviceIdAddr(2116, path);
    // All breaks are made on the same keyboard one after another, so each repair must also leave
    // it fit for the next upgrade.
    for (const [turn, place] of everyTwentiethPage.entries()) {
      const road = breakOffAt(place, how);
      expect(await upgrade(keyboard.wj, usb({ pages: 200, version: 0x500 }))).toEqual(failed);
      // The road has to be whole before the repair; one that refuses would go on refusing every
      // report.
      road.mockRestore();
      const stranded = await untilCurrent({ isBoot: true });
      expect(begunUpgrades.of(stranded.deviceType)).toMatchObject({ id: 2116, address: path });

      // The broken upgrade carries 0x500 and each repair a version of its own, from 0x401 to
      // 0x40b. The version read afterwards can thus only come from the repair of this turn.
      const version = 0x401 + turn;
      expect(await upgrade(stranded, usb({ pages: 200, version }))).toEqual({ progress: 1, errMsg: '' });
      const { deviceType } = await untilCurrent({ id: 2116, devAddr: path, isBoot: false });
      expect(deviceType.version).toMatchObject({ usb: version });
    }
    expect(desk.toasts).toEqual(everyTwentiethPage.flatMap(() => [failure, success]));
    // Report 0x7f is the one that sends a keyboard into its boot loader. The twin of the same
    // model must never get it.
    expect((await twin.commands()).map(([command]) => command)).not.toContain(0x7f);
  },
);

test('a keyboard whose upgrade was cut off is known at another port, unless it may be another one', async () => {
  const keyboard = await desk.plugKnown();
  const road = breakOffAt(5, 'refused');
  await upgrade(keyboard.wj, usb());
  road.mockRestore();
  const left = await untilCurrent({ isBoot: true });
  await control.unplug(String(left.deviceType.devAddr));
  await soon(() => expect(left.isOnline).toBe(false));

  const { vid, pid } = begunUpgrades.all()[0]!.bootLoader!;
  // Plugs a device in its boot loader at a new path, waits until the page lists it, and tells
  // whether a begun upgrade is taken to be its own.
  const isKnown = async (options: object) => {
    const devAddr = await control.plug({ boot: true, ...options });
    await soon(() =>
      expect(appStore.getCurrentDeviceList().map(({ deviceType }) => deviceType.devAddr)).toContain(devAddr),
    );
    return begunUpgrades.of({ devAddr }) !== undefined;
  };
  // Other ids than those in the record rule the keyboard out.
  expect(await isKnown({ id: 2600, vid: 0x3151, pid: 0x502a })).toBe(false);
  // The keyboard may have got its firmware elsewhere.
  await desk.plug();
  // The ids fit now, but a running keyboard of the model is attached, so the one in the boot
  // loader may be a different one and no claim is made.
  expect(await isKnown({ id: 2117, vid, pid })).toBe(false);
  // Without the other devices nothing speaks against the match any more, and the same ids are
  // enough to know the keyboard at its new port.
  for (const { deviceType } of appStore.getCurrentDeviceList())
    await control.unplug(String(deviceType.devAddr));
  await soon(() => expect(appStore.getCurrentDeviceList()).toEqual([]));

  const devAddr = await control.plug({ id: 2116, boot: true, vid, pid });
  const stranded = await untilCurrent({ isBoot: true, devAddr });
  expect(appStore.nameOfDevice(stranded.deviceType)).toBe(keyboard.wj.deviceType.displayName);
  expect(await upgrade(stranded, usb())).toEqual({ progress: 1, errMsg: '' });
  await untilCurrent({ id: 2116, isBoot: false });
  expect(begunUpgrades.all()).toEqual([]);
});

describe('the keyboard is not touched', () => {
  const good = image();
  test.each<[string, Files]>([
    ['when an image ends before its data', [{ method: 'usb', file: good.subarray(0, 0x5000) }]],
    [
      'when a later image does',
      [
        { method: 'usb', file: good },
        { method: 'rf', file: good.subarray(0, 0x10000) },
      ],
    ],
    ['when the pages cannot be counted in its packets', usb({ pages: 0x10000 })],
    ['when there is no image', []],
  ])('%s', async (_, files) => {
    const keyboard = await desk.plugKnown();
    const { wj } = keyboard;
    expect(await upgrade(wj, files)).toEqual(failed);
    expect(desk.toasts).toEqual([failure]);
    // The same state object and an empty list of commands show that the keyboard has neither left
    // nor been spoken to.
    expect(keyboard.wj).toBe(wj);
    expect(wj.isOnline).toBe(true);
    expect(await keyboard.commands()).toEqual([]);
  });

  test('without the driver service', async () => {
    const keyboard = await desk.plugKnown();
    vi.spyOn(DriverLauncher, 'getIsUseIOTSDK').mockResolvedValue(false);
    expect(await upgrade(keyboard.wj, usb())).toEqual(failed);
    expect(await keyboard.commands()).toEqual([]);
  });

  test('when the light of the computer never rests, and nobody waits for ever', async () => {
    const keyboard = await desk.plugKnown();
    // The light must be at rest before the upgrade, but waiting for it has to end: `upgrade`
    // returns here only because the engine gives up.
    vi.spyOn(DriverClient, 'stopLight').mockRejectedValue(new Error('no answer'));
    expect(await upgrade(keyboard.wj, usb())).toEqual(failed);
    expect(await keyboard.commands()).toEqual([]);
  });
});

describe('a twin of the same model is left alone', () => {
  // The ids with which a keyboard of model 2116 shows up in its boot loader, so the twin cannot be
  // told apart by them.
  const bootIds = { vid: 0x3151, pid: 0x4036 };

  test('in its boot loader, where it was before', async () => {
    const keyboard = await desk.plugKnown();
    const twin = await control.plug({ boot: true, ...bootIds });
    appStore.setCurrentDeviceIdAddr(2116, keyboard.path);
    expect(await upgrade(keyboard.wj, usb())).toMatchObject({ errMsg: '' });
    // The twin was there before the upgrade began, so it cannot be the keyboard that has just
    // left, and it must get no report.
    expect(await control.reports(twin)).toEqual([]);
  });

  test('while the keyboard does not leave', async () => {
    const keyboard = await desk.plugKnown();
    const { sendMsg } = DriverClient;
    let twin = '';
    vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
      // The order to leave is swallowed but reported as done, and a boot loader with fitting ids
      // appears at the same moment. Since the keyboard itself is still attached, the newcomer is
      // not the one to write to.
      if (report[0][0] !== 0x7f) return sendMsg(...report);
      twin = await control.plug({ boot: true, ...bootIds });
      return true;
    });
    expect(await upgrade(keyboard.wj, usb())).toEqual(failed);
    expect(await control.reports(twin)).toEqual([]);
  });
});

test('a device needs no more than the way to the part', async () => {
  const { wj } = await desk.plugKnown();
  const write = vi.fn(async () => true);
  // Holds just the three members that the syncer uses. The cast keeps the compiler quiet about the
  // rest; a syncer that reached for anything else would fail here.
  const device = { type: 'keyboard', deviceType: wj.deviceType, upgrade: write } as unknown as AttachedDevice;
  // The engine serves the state of the keyboard itself.
  const state = new WJ({ isOnline: true, deviceType: wj.deviceType });
  const file = Uint8Array.of(1);
  Object.assign(state.设备升级, { 需要升级的列表: [{ method: 'usb', file }], 升级事件: 'start_开始调用' });
  await new FirmwareUpgradeSyncer(device, state).writeToDevice();
  // A single byte is passed on as it is, so at this level the image is not examined; that is left
  // to the `upgrade` of the device.
  expect(write.mock.calls).toEqual([[file, expect.any(Function), expect.any(Set)]]);
  expect(state.设备升级).toMatchObject({ 升级事件: 'none_调用结束', state: { errMsg: '' } });
  await untilCurrent({ id: 2116 });
});

test('a boot loader that is not ready at first is asked again', async () => {
  const keyboard = await desk.plugKnown();
  const { sendRawMsg } = DriverClient;
  let refusals = 0;
  vi.spyOn(DriverClient, 'sendRawMsg').mockImplementation(async (...report) => {
    // The first five reports throw and the sixth goes through, so an upgrade must not end with the
    // first failure to open the device.
    if (refusals++ < 5) throw new Error('The device cannot be opened.');
    return sendRawMsg(...report);
  });
  expect(await upgrade(keyboard.wj, usb())).toMatchObject({ errMsg: '' });
});

test('a keyboard that starts before it has given its last answer has its firmware', async () => {
  const keyboard = await desk.plugKnown();
  const { readRawMsg } = DriverClient;
  vi.spyOn(DriverClient, 'readRawMsg').mockImplementation(async (...question) => {
    const answer = await readRawMsg(...question);
    // The real question is asked first, so the boot loader has finished its work and starts the
    // firmware. Only its answer is lost, and that alone must not count as a failure.
    if (answer?.[1] === 0xc2) throw new Error('The device is not attached: plug it in again.');
    return answer;
  });
  expect(await upgrade(keyboard.wj, usb())).toMatchObject({ errMsg: '' });
});

describe('of several parts', () => {
  test('each gets its image in turn', async () => {
    const keyboard = await desk.plugKnown();
    const { wj } = keyboard;
    const steps: number[] = [];
    const state = { errMsg: '', progress: 0 };
    // Replaces the plain field by one that notes every value set, so that the whole course can be
    // checked and not only its end. The getter gives the last value, or 0 before the first.
    wj.设备升级.state = Object.defineProperty(state, 'progress', {
      set: (value: number) => void steps.push(value),
      get: () => steps.at(-1) ?? 0,
    });
    await upgrade(wj, [
      ...usb(),
      { method: 'rf', file: image({ offset: 0x10000, version: 0x234 }) },
      { method: 'oled', file: image({ offset: 0x10000, version: 0x345 }) },
      { method: 'flash', file: image({ offset: 0 }) },
    ]);
    expect(state.errMsg).toBe('');
    // The progress covers all parts together: it must not fall back when the next image begins.
    // `toSorted` makes a copy, so the steps are compared with their own order.
    expect(steps).toEqual(steps.toSorted((a, b) => a - b));
    expect(steps.at(-1)).toBe(0.99);
    await untilCurrent({ id: 2116 });
    expect(keyboard.wj.deviceType.version).toMatchObject({ usb: 0x401, rf: 0x234, oled: 0x345 });
  });

  test('also behind a wireless part with which the keyboard starts anew', async () => {
    const keyboard = await desk.plug({ id: 2152 });
    // The wireless part comes first here, so the keyboard restarts in the middle of the list and
    // the second image has to find it again.
    const files: Files = [
      { method: 'rf', file: image({ modelId: 2152, offset: 0x10000, version: 0x234 }) },
      { method: 'usb', file: image({ modelId: 2152, offset: 0x10000, version: 0x403 }) },
    ];
    expect(await upgrade(keyboard.wj, files)).toMatchObject({ errMsg: '' });
    const { deviceType } = await untilCurrent({ id: 2152, isBoot: false });
    expect(deviceType.version).toMatchObject({ usb: 0x403, rf: 0x234 });
  });

  test.each(['nordic', 'mled'] as const)(
    'a part without a way to it, as %s, fails, and those behind it are left as they are',
    async (method) => {
      const keyboard = await desk.plug({ id: 3897 });
      const imageOf = (version: number) => image({ modelId: 3897, offset: 0x10000, version });
      const files: Files = [
        { method: 'usb', file: imageOf(0x401) },
        { method, file: imageOf(0x402) },
        { method: 'usb', file: imageOf(0x499) },
      ];
      expect(await upgrade(keyboard.wj, files)).toEqual(failed);
      const { deviceType } = await untilCurrent({ id: 3897 });
      // The version is that of the first image and not 0x499, which stands behind the failing
      // part: what was written stays, and what follows is not begun.
      expect(deviceType.version).toMatchObject({ usb: 0x401 });
    },
  );
});

describe('a device that lies in a boot loader', () => {
  test('gets the image where its own model wants it, though other families have the same ids', async () => {
    const id = 2600;
    const path = await control.plug({ id, boot: true, vid: 0x3151, pid: 0x502a });
    const stranded = await untilCurrent({ isBoot: true, displayName: 'help' });
    const files = usb({ modelId: id, offset: 0x10000 });
    // Several families share these ids, so without a chosen model nobody knows where the data must
    // go, and nothing is written.
    expect(await upgrade(stranded, files)).toEqual(failed);
    expect(await control.reports(path)).toEqual([]);
    appStore.deviceIdToRecovery = id;
    expect(await upgrade(await untilCurrent({ isBoot: true }), files)).toMatchObject({ errMsg: '' });
    // The store is shared by all tests in the file, so the choice must not be left for the next
    // one.
    appStore.deviceIdToRecovery = undefined;
    await untilCurrent({ id, isBoot: false });
  });

  test.each([
    { name: 'whose boot loader is another one', id: 2644, pid: 0x5001, chosen: 2116, offset: 0x5000 },
    { name: 'of another kind of device', id: 2132, pid: 0x503b, chosen: 2600, offset: 0x10000 },
  ])('takes nothing for a model $name', async ({ id, pid, chosen, offset }) => {
    const path = await control.plug({ id, boot: true, vid: 0x3151, pid });
    const stranded = await untilCurrent({ isBoot: true });
    expect(await upgrade(stranded, usb({ modelId: chosen, offset }), chosen)).toEqual(failed);
    expect(await control.reports(path)).toEqual([]);
  });

  test('stays before its user after a wrong id, also when he has plugged it in again as he was told', async () => {
    const ids = { boot: true, vid: 0x3151, pid: 0x4036 };
    const devAddr = await control.plug({ id: 2116, ...ids });
    const isIt = { isBoot: true, devAddr };
    const stranded = await untilCurrent(isIt);
    const other = await control.plug({ id: 2117, ...ids });
    await soon(() => expect(appStore.getCurrentDeviceList()).toHaveLength(2));
    expect(await upgrade(stranded, usb({ modelId: 2117 }), 2117)).toEqual(failed);
    expect(current()).toBe(stranded);
    // While the device is out, the page moves on to the other one with the same ids. It has to
    // return to the first one each time, or the next image would go to the wrong keyboard.
    for (let time = 0; time < 2; time += 1) {
      await control.unplug(devAddr);
      await untilCurrent({ devAddr: other });
      await control.plugAgain(devAddr);
      await untilCurrent(isIt);
    }
    expect(await upgrade(current(), usb(), 2116)).toMatchObject({ errMsg: '' });
    expect(await control.reports(other)).toEqual([]);
  });

  test('has not got its firmware as long as it comes back as the boot loader', async () => {
    const id = 2341;
    await control.plug({ id, boot: true, vid: 0x3151, pid: 0x402b });
    const stranded = await untilCurrent({ isBoot: true });
    // The right model is chosen, but the image is made for another one: it can be written and yet
    // does not start. A complete transfer is therefore no proof of success.
    expect(await upgrade(stranded, usb({ modelId: 1 }), id)).toEqual(failed);
    const again = await untilCurrent({ isBoot: true });
    expect(await upgrade(again, usb({ modelId: id }), id)).toMatchObject({ errMsg: '' });
    await untilCurrent({ id, isBoot: false });
    expect(begunUpgrades.all()).toEqual([]);
  });

  test('of a vendor without a row is known by the upgrade that left it there', async () => {
    const id = 3897;
    const keyboard = await desk.plug({ id });
    const road = breakOffAt(5, 'pulled');
    await upgrade(keyboard.wj, usb({ modelId: id, offset: 0x10000 }));
    road.mockRestore();
    // The id is known while the device is still in its boot loader, which here comes from the
    // record of the broken upgrade.
    const stranded = await untilCurrent({ isBoot: true, id });
    expect(await upgrade(stranded, usb({ modelId: id, offset: 0x10000, version: 0x207 }))).toMatchObject({
      errMsg: '',
    });
    const { deviceType } = await untilCurrent({ isBoot: false, id });
    expect(deviceType.version).toMatchObject({ usb: 0x207 });
  });

  test('with its wireless part alone is known too', async () => {
    const keyboard = await desk.plugKnown();
    const files: Files = [{ method: 'rf', file: image({ offset: 0x10000, version: 0x234 }) }];
    const road = breakOffAt(9, 'pulled');
    await upgrade(keyboard.wj, files);
    road.mockRestore();
    const lying = { isBoot: true, id: 2116, devAddr: keyboard.path };
    // The second attempt is broken too, so the record has to outlive a failed repair and not just
    // the first break.
    const secondBreak = breakOffAt(9, 'refused');
    expect(await upgrade(await untilCurrent(lying), files)).toEqual(failed);
    secondBreak.mockRestore();
    const stranded = await untilCurrent(lying);
    // An upgrade of the wireless part alone leaves a record without the ids of a boot loader, so
    // the keyboard must be recognised without them.
    expect(begunUpgrades.of(stranded.deviceType)?.bootLoader).toBeUndefined();
    expect(await upgrade(stranded, files)).toMatchObject({ errMsg: '' });
    const { deviceType } = await untilCurrent({ isBoot: false, id: 2116 });
    expect(deviceType.version).toMatchObject({ rf: 0x234 });
  });
});

// The place where the data begins differs between the families, and each image has to be built for
// its own.
test.each([
  { family: 'Yc3123', id: 2644, offset: 0x10000 },
  { family: 'V300', id: 2600, offset: 0x10000 },
  { family: 'Yc500', id: 3897, offset: 0x10000 },
  { family: 'CH585 mouse', id: 2132, offset: 0x5000 },
  { family: 'PAN1080 mouse', id: 2145, offset: 0x10000 },
  { family: '8K mouse', id: 2341, offset: 0x5000 },
])('the $family is upgraded in its own way', async ({ id, offset }) => {
  await control.plug({ id });
  const device = await untilCurrent({ id });
  expect(await upgrade(device, usb({ modelId: id, offset, version: 0x207 }))).toMatchObject({ errMsg: '' });
  const { deviceType } = await untilCurrent({ id, isBoot: false });
  expect(deviceType.version).toMatchObject({ usb: 0x207 });
});
