import { bleHidFilters, bootModeHidFilters, deviceCatalogue } from '../catalogue';
import { inTurn, isDesktopShell, reportFault, sleep } from '../common';
import { begunUpgrades } from './begun_upgrades';
import { type DeviceConnection, type DeviceRecord, isSimulated } from './device_records';
import { beforeRest } from './device_rest';
import { deviceListEvents, devicePowerEvents, deviceSupportErrors } from './event_buses';
import {
  CheckSumType,
  type DangleCommon,
  type DangleStatus,
  type Device,
  DeviceType,
  type WJDev,
} from './gen/driver';
import { isModelLoaded, lookupDeviceRecord, timeUntilNextTry } from './look_up_device';
import { readRawMsg, sendRawMsg } from './report_calls';
import { explainMuteDevice, unservedDevices, usbName } from './unserved_devices';

export const discovery = {
  /** What the driver service listed last. */
  devlistList: [] as WJDev[],
  /** The announced records, oldest first. */
  insertList: [] as DeviceRecord[],
  /** While it is off, devices neither come nor go by themselves. */
  isAttachmentOn: true,
};

interface DeviceEntry {
  id: number;
  vid: number;
  pid: number;
  addr: string;
  connect: DeviceConnection;
  isOnline: boolean;
  /** In percent. */
  battery: number;
}

/** The id that the service reported. A record in upgrade mode carries the id of its catalogue row instead. */
const reportedIds = new WeakMap<DeviceRecord, number>();

/** Listed in place of the id of a device that could not be asked for it yet. */
const notTold = 0;
/** Listed for a device that answers, and never with an id. */
const noId = -1;

let running: Promise<void> | undefined;
let next: Promise<void> | undefined;
/** Somebody wants the next update also while attachment is off. */
let isAskedFor = false;

/**
 * Announces devices that came, withdraws those that went and tells of wireless ones that sleep or wake.
 * One update at a time, since receivers are asked on the way; calls during an update share the next one,
 * which reads the newest list.
 */
export function findSupportDev(): Promise<void> {
  isAskedFor = true;
  return followDeviceList();
}

/** Does what `findSupportDev` does where nobody has asked for it: nothing while attachment is off. */
export function followDeviceList(): Promise<void> {
  if (!running) {
    running = update()
      .catch(reportFault)
      .finally(() => {
        running = undefined;
      });
    return running;
  }
  next ??= running.then(() => {
    next = undefined;
    return followDeviceList();
  });
  return next;
}

/** Withdraws a device, so that the next update announces it afresh. */
export function removeDevice(id: number, devAddr: string): void {
  const record = discovery.insertList.find((known) => known.id === id && known.devAddr === devAddr);
  if (record) withdraw(record);
}

async function update(): Promise<void> {
  if (!discovery.isAttachmentOn && !isAskedFor) return;
  isAskedFor = false;
  const entries = await listEntries(discovery.devlistList);
  for (const record of [...discovery.insertList])
    if (!entries.some((entry) => isOf(record, entry))) withdraw(record);
  const announced = discovery.insertList.map(({ id, devAddr }) => ({ id, addr: String(devAddr) }));
  const keys = new Set([...entries, ...announced].map(keyOf));
  for (const key of unservedDevices.keys()) if (!keys.has(key)) unservedDevices.delete(key);
  for (const entry of entries) {
    const record = discovery.insertList.find((known) => isOf(known, entry));
    if (record) reportPower(record, entry);
    else if (entry.isOnline) {
      if (entry.id === noId) findUpgradeOf(entry, entries);
      await announce(entry);
    }
  }
}

function findUpgradeOf({ vid, pid, addr }: DeviceEntry, entries: readonly DeviceEntry[]): void {
  begunUpgrades.findAgain({ vid, pid, address: addr }, ({ id, address, bootLoader }) =>
    entries.every((other) => other.id !== id && other.addr !== address && other.addr !== bootLoader?.address),
  );
}

const keyOf = ({ id, addr }: Pick<DeviceEntry, 'id' | 'addr'>) => `${id}_${addr}`;

function isOf(record: DeviceRecord, entry: DeviceEntry): boolean {
  return record.devAddr === entry.addr && reportedIds.get(record) === entry.id;
}

function withdraw(record: DeviceRecord): void {
  deviceListEvents.next({ type: 'remove', deviceType: record });
  discovery.insertList = discovery.insertList.filter((known) => known !== record);
}

async function announce(entry: DeviceEntry): Promise<void> {
  const { id, vid, pid, connect, addr, battery } = entry;
  if (!(await isModelLoaded(id, addr))) {
    setTimeout(followDeviceList, timeUntilNextTry);
    return;
  }
  const record = lookupDeviceRecord(id, vid, pid, connect, addr);
  if (!record) {
    noteStranger(entry);
    return;
  }
  reportedIds.set(record, id);
  discovery.insertList.push(record);
  deviceListEvents.next({ type: 'add', deviceType: record, battery });
}

/** A boot loader has no id; any other device without one may have been slow to start. */
const mayStillTell = ({ id, vid, pid }: DeviceEntry) =>
  id === notTold ||
  (id === noId && !bootModeHidFilters.some((filter) => filter.vid === vid && filter.pid === pid));

function noteStranger(entry: DeviceEntry): void {
  const key = keyOf(entry);
  // The service offers a simulated device to who has none yet; only the program of that brand serves it.
  const isOffer = isDesktopShell && isSimulated({ devAddr: entry.addr });
  if (isOffer || unservedDevices.has(key)) return;
  if (mayStillTell(entry)) void explainMuteDevice(key, entry);
  else unservedDevices.set(key, { name: usbName(entry) });
}

function reportPower(record: DeviceRecord, { isOnline, battery }: DeviceEntry): void {
  if (record.connect === 'usb') return;
  devicePowerEvents.next({ type: isOnline ? 'wake' : 'sleep', deviceType: record, battery });
}

async function listEntries(devices: WJDev[]): Promise<DeviceEntry[]> {
  const entries: DeviceEntry[] = [];
  const receivers = devices.flatMap(({ oneofDev }) =>
    oneofDev.oneofKind === 'dangleCommonDev' ? oneofDev.dangleCommonDev.path : [],
  );
  for (const path of receiverIds.keys()) if (!receivers.includes(path)) receiverIds.delete(path);
  for (const { oneofDev } of devices) {
    if (oneofDev.oneofKind === 'dev') entries.push(...directEntry(oneofDev.dev));
    if (oneofDev.oneofKind === 'dangleCommonDev')
      entries.push(...(await receiverEntries(oneofDev.dangleCommonDev)));
  }
  // Models of another brand's build are known, only not served here: no reason to call them unsupported.
  const hasModel = ({ id }: DeviceEntry) => id === notTold || deviceCatalogue.some((row) => row.id === id);
  if (!entries.every(hasModel)) deviceSupportErrors.next({ errMsg: '存在不支持的设备' });
  return entries;
}

function directEntry(device: Device): DeviceEntry[] {
  if (device.devType === DeviceType.XRLVender) return [];
  const { id, vid, pid, path: addr, battery } = device;
  const isBluetooth = bleHidFilters.some((row) => row.vid === vid && row.pid === pid);
  return [
    isBluetooth
      ? { id, vid, pid, addr, connect: 'bt', isOnline: device.isOnline, battery }
      : { id, vid, pid, addr, connect: 'usb', isOnline: true, battery },
  ];
}

async function receiverEntries(receiver: DangleCommon): Promise<DeviceEntry[]> {
  const { vid, pid, path: addr } = receiver;
  const peer = (status: DangleStatus | undefined, id: number): DeviceEntry[] => {
    if (status?.dangleDev.oneofKind !== 'status' || id === 0) return [];
    const { isOnline, battery } = status.dangleDev.status;
    return [{ id: id & 0xffff, vid, pid, addr, connect: '24g', isOnline, battery }];
  };
  const ownId = await findReceiverId(receiver);
  const own: DeviceEntry[] =
    ownId === undefined ? [] : [{ id: ownId, vid, pid, addr, connect: 'usb', isOnline: true, battery: 100 }];
  return [...peer(receiver.keyboard, receiver.keyboardId), ...peer(receiver.mouse, receiver.mouseId), ...own];
}

/** Receivers that are devices of their own, with a model id and settings. */
const idQueryDongles = [
  { vid: 0x3151, pid: 0x5007 },
  { vid: 0x3151, pid: 0x5020 },
  { vid: 0x3151, pid: 0x503f },
  { vid: 0x3151, pid: 0x5040 },
  { vid: 0x347a, pid: 0xa302 },
  { vid: 0x3151, pid: 0x504b },
  { vid: 0x374a, pid: 0xa329 },
];

const receiverIdQuery = 0xf1;
const attemptsForReceiverId = 3;
/** ms */
const longestWaitForReceiver = 1000;

/**
 * What the listed receivers told, by path. Asked again, one that takes a picture just then could lose it, and one lost
 * answer would withdraw a receiver that is there.
 */
const receiverIds = new Map<string, number>();
const beingAsked = new Map<string, Promise<void>>();

/**
 * Nothing when the receiver has no id, or gives none now: the rest of the list must not suffer from it. One that answers
 * late is announced then.
 */
async function findReceiverId({ vid, pid, path }: DangleCommon): Promise<number | undefined> {
  if (!idQueryDongles.some((row) => row.vid === vid && row.pid === pid)) return undefined;
  if (!receiverIds.has(path)) {
    const learning = beingAsked.get(path) ?? learnReceiverId(path).finally(() => beingAsked.delete(path));
    beingAsked.set(path, learning);
    const isInTime = await Promise.race([learning.then(() => true), sleep(longestWaitForReceiver)]);
    if (!isInTime) void learning.then(() => (receiverIds.has(path) ? followDeviceList() : undefined));
  }
  return receiverIds.get(path);
}

async function learnReceiverId(path: string): Promise<void> {
  for (let attempt = 0; attempt < attemptsForReceiverId && !receiverIds.has(path); attempt += 1) {
    const id = await askReceiverId(path).catch(() => undefined);
    if (id !== undefined) receiverIds.set(path, id);
  }
}

async function askReceiverId(path: string): Promise<number | undefined> {
  const ask = async () => {
    if (!(await sendRawMsg([receiverIdQuery], path, CheckSumType.Bit7))) return undefined;
    await sleep(10);
    return readRawMsg(path);
  };
  // The devices behind it are at the same path, and may be at work already.
  const reply = await inTurn(path, () => beforeRest(path, ask));
  const [command, low = 0, high = 0] = reply ?? [];
  return command === receiverIdQuery ? low + 256 * high : undefined;
}
