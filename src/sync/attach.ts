import { reportFault, sleep } from '../common';
import { createDeviceObject } from '../devices';
import {
  begunUpgrades,
  type DeviceListEvent,
  type DeviceRecord,
  deviceKey,
  noteUnserved,
  vendorMessages,
} from '../driver_link';
import { appStore, WJ } from '../store';
import { followCafeReset } from './cafe_reset';
import { powerOf } from './device_power';
import { startHostLight, stopHostLight } from './host_light';
import { forgetLongGone } from './long_gone';
import { beginNextPass } from './next_pass';
import { serveUntilItLeaves } from './passes';
import { readDevice } from './read_device';
import {
  createEntry,
  deviceSyncEntries,
  isAttached,
  lastingKey,
  markDeviceInitialising,
  type ServedDevice,
  type SyncEntry,
  unmarkDeviceInitialising,
} from './sync_entries';
import { loadTasks } from './task_lists';
import { tellFailure } from './tell_user';
import { dropLeftElsewhere, dropUnkept } from './unfinished';
import { unfinishedIsRestored } from './unfinished_on_disk';
import { whileWirelessLoopRests } from './wireless_loop';

const readsAfterBrokenAttach = 3;

/** ms. What cannot be fetched for one device keeps no other from its user. */
const longestWaitForOthers = 1000;
/** Until each device that came before is on the pages, or gone. */
let othersAreEntered: Promise<unknown> = Promise.resolve();

export function followDeviceList(event: DeviceListEvent): Promise<void> | undefined {
  if (event.deviceType.id === undefined) return undefined;
  if (event.type === 'add') return welcome(event);
  seeOff(deviceKey(event.deviceType));
  return undefined;
}

async function welcome(event: DeviceListEvent): Promise<void> {
  const key = deviceKey(event.deviceType);
  const known = deviceSyncEntries.get(key);
  if (known) {
    if (known.stage === 'leaving') known.comeback = event;
    return;
  }
  const entry = createEntry(key);
  deviceSyncEntries.set(key, entry);
  try {
    await attach(entry, event);
  } catch (fault) {
    reportFault(fault);
  }
  unmarkDeviceInitialising(key);
  if (entry.stage === 'attaching' && entry.served) {
    entry.stage = 'ready';
    await serveUntilItLeaves(entry, entry.served);
  }
  forget(entry);
}

async function attach(entry: SyncEntry, event: DeviceListEvent): Promise<void> {
  const others = othersAreEntered;
  const entering = enter(entry, event, others);
  othersAreEntered = Promise.allSettled([others, entering]);
  await entering;
  if (!entry.served) return;
  try {
    await introduce(entry, entry.served);
    // By now, all that are attached have been announced.
    const isHere = isAttached(lastingKey(event.deviceType));
    if (isHere && dropLeftElsewhere(event.deviceType)) tellFailure('写入失败', entry.served.wj);
  } catch (fault) {
    entry.readsLeft = readsAfterBrokenAttach;
    throw fault;
  }
}

/** The pages open the first device and list the others as they were announced, however long each takes to load. */
async function enter(
  entry: SyncEntry,
  { deviceType, battery = 0 }: DeviceListEvent,
  others: Promise<unknown>,
): Promise<void> {
  const { currentDeviceIdAddr: chosen, pickedTimes } = appStore;
  const [dev] = await Promise.all([createDeviceObject(deviceType), unfinishedIsRestored()]);
  if (!dev) {
    noteUnserved(entry.key, deviceType);
    return;
  }
  if (dev.type === 'keyboard') dev.asksForEmptyPages = false;
  const createTasks = await loadTasks(dev);
  const hasNewGuest = await followCafeReset(dev);
  await Promise.race([others, sleep(longestWaitForOthers)]);
  if (entry.stage === 'leaving') return dev.dispose();

  const wj = new WJ({ isOnline: true, deviceType });
  wj.layerReading.isServed = true;
  Object.assign(wj, powerOf(deviceType) ?? { battery });
  const former = takeFormer(entry.key, deviceType);
  if (former && !hasNewGuest) wj.takeOver(former);
  const tasks = createTasks(wj);
  entry.served = { dev, wj, tasks };
  entry.stage = 'attaching';
  appStore.deviceDic[entry.key] = wj;
  // Its user waits for it: it is back with new firmware, or needs help. Or all were gone, as when another page had them, and
  // others are back before it.
  const isStillChosen = chosen === entry.key && pickedTimes === appStore.pickedTimes;
  const isAwaited = begunUpgrades.of(deviceType) || (deviceType.isBoot && wj.设备升级.state.errMsg);
  if (isStillChosen || isAwaited) appStore.setCurrentDeviceIdAddr(deviceType.id, String(deviceType.devAddr));
  markDeviceInitialising(entry.key);
}

/** The state of the device's last visit, which may have had another key. */
function takeFormer(key: string, record: DeviceRecord): WJ | undefined {
  const { deviceDic } = appStore;
  if (deviceDic[key]) return deviceDic[key];
  const formerKey = Object.keys(deviceDic).find((other) => {
    const { isOnline, deviceType } = deviceDic[other]!;
    return !isOnline && lastingKey(deviceType) === lastingKey(record);
  });
  const former = formerKey && deviceDic[formerKey];
  if (former) delete deviceDic[formerKey];
  return former || undefined;
}

/** Learns what the device is and holds. One in its boot loader understands no questions. */
async function introduce(entry: SyncEntry, served: ServedDevice): Promise<void> {
  const { dev, wj } = served;
  dev.deviceType.isBoot = await dev.getDeviceIsBoot();
  if (dev.deviceType.isBoot) return;
  begunUpgrades.end(dev.deviceType);
  await stopHostLight(wj);
  const read = () => readDevice(entry, served);
  await (dev.type === 'dongle' ? whileWirelessLoopRests(read) : read());
  await startHostLight(wj);
}

/** The pages see at once that the device is gone. What still runs of it ends first, before it can come back. */
function seeOff(key: string): void {
  const entry = deviceSyncEntries.get(key);
  if (!entry) return;
  if (entry.stage === 'leaving') {
    entry.comeback = undefined;
    return;
  }
  entry.stage = 'leaving';
  goOffline(entry);
  // Its passes end now and not with the next second.
  beginNextPass();
}

function goOffline({ key, served }: SyncEntry): void {
  unmarkDeviceInitialising(key);
  if (!served) return;
  served.wj.isOnline = false;
  stopListening(served);
  for (const task of served.tasks) {
    task.keepUnfinished?.();
    task.leave?.();
  }
  if (dropUnkept(served.wj.deviceType)) tellFailure('写入失败', served.wj);
  served.dev.dispose();
  forgetLongGone(served.wj);
}

function stopListening({ tasks }: ServedDevice): void {
  for (const { ___vendorSubscribe } of tasks) {
    if (___vendorSubscribe) vendorMessages.unsubscribe(___vendorSubscribe);
  }
}

/** Nothing of the visit runs any more. */
function forget(entry: SyncEntry): void {
  const { key, served, comeback } = entry;
  deviceSyncEntries.delete(key);
  // A read that ended after the device had gone may have listened again.
  if (served) stopListening(served);
  if (comeback) void welcome(comeback);
}
