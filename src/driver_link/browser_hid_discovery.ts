import {
  audioHidFilters,
  bleHidFilters,
  deviceCatalogue,
  dongleHidFilters,
  vendorChannelFilters,
  wiredHidFilters,
} from '../catalogue';
import { inTurn, reportFault, sleep } from '../common';
import { idQuery } from './answers';
import { CheckSumType } from './checksum_type';
import { DeviceRecord } from './device_records';
import { browserCannotReachDevice, DeviceTransport } from './device_transport';
import { registerBrowserRoad } from './driver_launcher';
import { deviceListEvents, deviceSupportErrors } from './event_buses';
import { browserHid, bytesOf, hasCollection, hidManager } from './hid_manager';
import { isModelLoaded, lookupDeviceRecord, timeUntilNextTry } from './look_up_device';
import { parseDeviceNotification } from './notification_decoder';
import { hasGivenWay, takeDevices, untilLookedAt } from './one_page';
import { showToast } from './toast_view';

/** Why the browser's own access to devices failed: another program has a device, or the browser forbids it. */
export class HidFailure extends Error {
  constructor(readonly reason: 'device held' | 'access refused') {
    super(reason);
  }
}

const chooserFilters: HIDDeviceFilter[] = [
  ...[...wiredHidFilters, ...audioHidFilters, ...dongleHidFilters, ...bleHidFilters].map((row) => ({
    vendorId: row.vid,
    productId: row.pid,
    usagePage: row.usage_page,
    usage: row.usage,
  })),
  ...vendorChannelFilters.map(({ vid, pid, usagePage, usage }) => ({
    vendorId: vid,
    productId: pid,
    usagePage,
    usage,
  })),
];

/** Stands among the ids for a device that only the driver service reaches. */
const wirelessMarker = -9999;
/** Stands there for one that has told none yet: nothing can be said of it. */
const startingMarker = -9998;

/** Finds devices through the browser's own HID access. It gives no paths, and every visit of a device is a new one. */
export const BrowserHidDiscovery = {
  /** Told when a device that was plugged in again cannot be used: nobody waits for that. */
  onFailure: reportFault as (failure: unknown) => void,

  /** Lets the user pick devices. The browser allows that only right after a click. */
  async requestDevice(): Promise<void> {
    const hid = browserHid();
    if (!hid) {
      showToast(browserCannotReachDevice);
      return;
    }
    const devices = await hid.requestDevice({ filters: chooserFilters }).catch(refuse);
    if (devices.length === 0) return;
    await takeFromOtherPages();
    await serve(devices);
  },

  /** Takes the devices that the user granted to the page before. */
  async autoConnect(): Promise<void> {
    if (hasGivenWay()) return;
    await takeFromOtherPages();
    await serve((await browserHid()?.getDevices().catch(refuse)) ?? []);
  },
};

registerBrowserRoad(BrowserHidDiscovery.autoConnect);

function refuse(fault: unknown): never {
  reportFault(fault);
  throw new HidFailure('access refused');
}

let announced: DeviceRecord[] = [];
const channels = new Set<HIDDevice>();

let taking: Promise<void> | undefined;

function takeFromOtherPages(): Promise<void> {
  taking ??= takeDevices(() => void giveWay().catch(BrowserHidDiscovery.onFailure)).finally(() => {
    taking = undefined;
  });
  return taking;
}

/** Leaves the devices to another page, until the user turns to this one again. */
async function giveWay(): Promise<void> {
  for (const record of [...announced]) withdraw(String(record.devAddr));
  const open = [...channels];
  channels.clear();
  await Promise.all([
    ...[...hidManager.devices.keys()].map((key) => hidManager.disconnect(key)),
    ...open.map((device) => device.close().catch(() => {})),
  ]);
  await untilLookedAt();
  await takeFromOtherPages();
  await BrowserHidDiscovery.autoConnect();
}

function withdraw(deviceKey: string): void {
  const record = announced.find(({ devAddr }) => devAddr === deviceKey);
  if (!record) return;
  announced = announced.filter((known) => known !== record);
  deviceListEvents.next({ type: 'remove', deviceType: record });
}

let isFollowing = false;

function followPlugs(): void {
  if (isFollowing) return;
  isFollowing = true;
  hidManager.onDeviceDisconnect(withdraw);
  // It comes once for each interface of a device, and most of them tell no model.
  browserHid()?.addEventListener('connect', ({ device }) => {
    inTurn(listTurn, () => introduce([device])).catch(BrowserHidDiscovery.onFailure);
  });
}

const listTurn = 'browser hid';

/** One list after the other: a device must not be opened twice. */
async function serve(devices: HIDDevice[]): Promise<void> {
  followPlugs();
  if (devices.length > 0) await inTurn(listTurn, () => introduce(devices, tellUnsupported));
}

function tellUnsupported(ids: number[]): void {
  const isFine = (id: number) => id === startingMarker || deviceCatalogue.some((row) => row.id === id);
  if (ids.length > 0 && ids.every(isFine)) return;
  deviceSupportErrors.next({ errMsg: ids.includes(wirelessMarker) ? '存在无线设备' : '存在不支持的设备' });
}

/** A device that cannot be opened does not keep the others from being served. */
async function introduce(devices: HIDDevice[], tell?: (ids: number[]) => void): Promise<void> {
  const ids: number[] = [];
  let isHeld = false;
  for (const device of devices) {
    if (hasGivenWay()) return;
    if (isWireless(device)) {
      ids.push(wirelessMarker);
      continue;
    }
    if (device.opened) continue;
    try {
      await device.open();
    } catch {
      isHeld = true;
      continue;
    }
    if (isNotificationChannel(device)) listen(device);
    else ids.push(...(await meet(device)));
  }
  if (hasGivenWay()) return;
  if (!isHeld || ids.length > 0) tell?.(ids);
  if (isHeld) throw new HidFailure('device held');
}

const isWireless = ({ vendorId, productId }: HIDDevice) =>
  [...bleHidFilters, ...dongleHidFilters].some(({ vid, pid }) => vid === vendorId && pid === productId);

const isNotificationChannel = (device: HIDDevice) =>
  vendorChannelFilters.some(({ usagePage, usage }) => hasCollection(device, usagePage, usage));

/** The interface may carry key presses as well, and those are nobody's business here. */
function listen(device: HIDDevice): void {
  const own = device.collections.filter((collection) =>
    vendorChannelFilters.some(
      ({ usagePage, usage }) => usagePage === collection.usagePage && usage === collection.usage,
    ),
  );
  const reportIds = own.flatMap(({ inputReports }) => inputReports ?? []).map(({ reportId }) => reportId);
  channels.add(device);
  device.oninputreport = ({ reportId, data }) => {
    if (reportIds.length > 0 && !reportIds.includes(reportId ?? 0)) return;
    parseDeviceNotification(Uint8Array.of(reportId, ...bytesOf(data)));
  };
}

/** Asks an interface for its model and announces it. Gives its id, or nothing when it has told none. */
async function meet(device: HIDDevice): Promise<number[]> {
  const deviceKey = hidManager.connect(device);
  const id = await askId(device, deviceKey);
  if (id === undefined) {
    // The next try asks again.
    await hidManager.disconnect(deviceKey);
    return [];
  }
  if (id === 'not yet') {
    void announceWhenStarted(device, deviceKey).catch(BrowserHidDiscovery.onFailure);
    return [startingMarker];
  }
  await announce(device, deviceKey, id);
  return [id];
}

async function announce(device: HIDDevice, deviceKey: string, id: number): Promise<void> {
  while (hidManager.isConnected(deviceKey) && !(await isModelLoaded(id, deviceKey)))
    await sleep(timeUntilNextTry);
  // Meanwhile it may have been pulled out, or taken by another page.
  if (!hidManager.isConnected(deviceKey)) return;
  const record = lookupDeviceRecord(id, device.vendorId, device.productId, 'usb', deviceKey);
  if (!record) return;
  announced.push(record);
  deviceListEvents.next({ type: 'add', deviceType: record });
}

async function askId(device: HIDDevice, devAddr: string): Promise<number | 'not yet' | undefined> {
  const { vendorId: vid, productId: pid } = device;
  // This one is known by its USB ids, and only one of its interfaces takes commands.
  const audio = audioHidFilters.find((row) => row.vid === vid && row.pid === pid);
  if (audio && !hasCollection(device, audio.usage_page, audio.usage)) return undefined;
  const transport = new DeviceTransport(new DeviceRecord({ vid, pid, devAddr, connect: 'usb' }));
  try {
    return audio || (await listens(transport)) ? await transport.whoAmI() : 'not yet';
  } catch {
    return undefined;
  } finally {
    transport.dispose();
  }
}

const shortStart = 1500;
const pauseBetweenLooks = 300;

/** One that was just plugged in gives zeros until its firmware has started. */
async function listens(transport: DeviceTransport): Promise<boolean> {
  for (let time = 0; time < shortStart; time += pauseBetweenLooks) {
    const reply = await transport.commonMsg([idQuery], CheckSumType.Bit7);
    if (reply?.[0] !== 0) return true;
    await sleep(pauseBetweenLooks);
  }
  return false;
}

/** After ten seconds of zeros the user hears of it. */
const triesUntilTold = 4;
const longestPause = 10_000;

/** Holds up no other device, and asks more and more rarely for as long as this one is there. */
async function announceWhenStarted(device: HIDDevice, devAddr: string): Promise<void> {
  const { vendorId: vid, productId: pid } = device;
  const transport = new DeviceTransport(new DeviceRecord({ vid, pid, devAddr, connect: 'usb' }));
  try {
    for (let tries = 1; hidManager.isConnected(devAddr); tries += 1) {
      await sleep(Math.min(1000 * tries, longestPause));
      const reply = await transport.commonMsg([idQuery], CheckSumType.Bit7).catch(() => undefined);
      const id = reply?.[0] === idQuery ? await transport.whoAmI() : undefined;
      if (id !== undefined) return await announce(device, devAddr, id);
      if (tries === triesUntilTold) showToast(browserCannotReachDevice);
    }
  } finally {
    transport.dispose();
  }
}
