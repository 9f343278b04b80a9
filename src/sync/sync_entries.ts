import type { AttachedDevice } from '../devices';
import { type DeviceListEvent, type DeviceRecord, deviceKey } from '../driver_link';
import { appStore, type WJ } from '../store';
import { FailedTries } from './failed_tries';
import type { SyncTask } from './sync_task';

/** The device with what the engine made for it. */
export interface ServedDevice {
  readonly dev: AttachedDevice;
  readonly wj: WJ;
  readonly tasks: readonly SyncTask[];
}

/**
 * One visit of a device, from the message that it came until nothing of it runs any more.
 *
 * added: its device object is being made. attaching: it is read into its state. ready: every pass serves it.
 * leaving: it is gone, and the step that was running ends first; should it come back, it has to wait for that.
 */
export interface SyncEntry {
  readonly key: string;
  stage: 'added' | 'attaching' | 'ready' | 'leaving';
  served?: ServedDevice;
  /** Its firmware versions are known, on which the meaning of what it holds depends. */
  hasVersions: boolean;
  /** What is known from before the device was out of sight, when anybody may have changed it. It is read again. */
  readonly doubted: Set<SyncTask | 'versions'>;
  readonly failedReadings: FailedTries;
  /** How often the engine will still ask for a version that was not told. */
  versionQuestionsLeft: number;
  /** How often the engine will still ask for a read that broke off. */
  readsLeft: number;
  /** The device came back while it was leaving. */
  comeback?: DeviceListEvent;
}

/** By device key, in the order in which the devices came. */
export const deviceSyncEntries = new Map<string, SyncEntry>();

/**
 * Names a device alike at every visit: the address that the browser's own HID access gives ends in the time of the
 * visit.
 */
export const lastingKey = (record: Partial<DeviceRecord>) => withoutTime(deviceKey(record));
const withoutTime = (key: string) => (appStore.isUseIotSDK ? key : key.replace(/-\d+$/, ''));

/** One that was gone for a moment is back before the engine has done with its last visit. */
const entriesAt = (lasting: string) =>
  [...deviceSyncEntries.values()].filter(
    ({ key, stage, comeback }) => (stage !== 'leaving' || comeback) && withoutTime(key) === lasting,
  );
export const isAttached = (lasting: string): boolean => entriesAt(lasting).length > 0;
/** One that sleeps may be on its cable meanwhile, and attached there as well. */
export const isAwake = (lasting: string): boolean =>
  entriesAt(lasting).some(({ served }) => !served?.wj.isSleep);

export const createEntry = (key: string): SyncEntry => ({
  key,
  stage: 'added',
  hasVersions: false,
  doubted: new Set(),
  failedReadings: new FailedTries(),
  versionQuestionsLeft: 3,
  readsLeft: 0,
});

/** For a while, nobody told this page what the device did. */
export function doubt({ served, doubted }: SyncEntry): void {
  const tasks = served?.tasks ?? [];
  // Those that serve a boot loader know nothing that a device holds.
  for (const known of ['versions' as const, ...tasks.filter((task) => !task.servesBootMode)])
    doubted.add(known);
}

/** While a device is being read, the frame covers the window. */
export function markDeviceInitialising(key: string): void {
  if (!appStore.初始化设备列表.includes(key)) appStore.初始化设备列表.push(key);
}

export function unmarkDeviceInitialising(key: string): void {
  const place = appStore.初始化设备列表.indexOf(key);
  if (place >= 0) appStore.初始化设备列表.splice(place, 1);
}
