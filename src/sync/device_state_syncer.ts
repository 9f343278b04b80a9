import { reportFault } from '../common';
import type { AttachedDevice } from '../devices';
import { deviceKey, type VendorMessage, vendorMessages } from '../driver_link';
import { appStore, type WJ } from '../store';
import { FailedTries } from './failed_tries';
import { startHostLight, stopHostLight } from './host_light';
import { createDefaultCache } from './key_cache/default_cache';
import { storeKeyConfigCache } from './key_cache/key_config_cache';
import { dropCaches } from './model_caches';
import { readDevice } from './read_device';
import { deviceSyncEntries, doubt, type SyncEntry } from './sync_entries';
import type { SyncTask } from './sync_task';
import { tellFailure } from './tell_user';

const timeOfReset = 2000;
const readsAfterBrokenReset = 3;

/** The requests of one pass, taken together so that one reading serves them all. */
interface Requests {
  isRead: boolean;
  isReset: boolean;
  isSwitch: boolean;
}

/** Serves what concerns a whole device: reading it again, its reset, and its lights when it becomes the current one. */
export class DeviceStateSyncer implements SyncTask {
  readonly servesBootMode = true;
  /** The device has reset itself, so it needs no command for it. */
  resetRequestedByDevice = false;
  private readonly failedStarts = new FailedTries();

  constructor(
    readonly dev: AttachedDevice,
    readonly wj: WJ,
  ) {}

  async writeToAppState(): Promise<void> {
    vendorMessages.unsubscribe(this.___vendorSubscribe);
    vendorMessages.subscribe(this.___vendorSubscribe);
  }

  readonly ___vendorSubscribe = async ({ type }: VendorMessage): Promise<void> => {
    if (type !== '重置') return;
    await this.dev.vendorSleep(timeOfReset);
    this.resetRequestedByDevice = true;
    this.wj.恢复默认状态事件 = 'start_开始调用';
    appStore.reset_键盘状态_UI层();
  };

  async writeToDevice(): Promise<void> {
    const { wj } = this;
    const requests: Requests = {
      isRead: wj.读取设备状态事件 === 'start_开始调用',
      isReset: wj.恢复默认状态事件 === 'start_开始调用',
      isSwitch: wj.waitingKeyEdits.some(({ type }) => type === '切换设备'),
    };
    if (this.dev.deviceType.isBoot) {
      // It understands nothing of all this, but no page may wait for it.
      this.take(requests);
      this.end(requests);
      wj.dropKeyEdits();
      return;
    }
    // A page may offer edits that no task of this kind of device performs, and the window would wait for them.
    if (!requests.isSwitch && !this.isServingKeyEdits) wj.dropKeyEdits();
    if (!Object.values(requests).includes(true)) return;

    try {
      await stopHostLight(wj);
      this.failedStarts.forget();
    } catch (fault) {
      if (this.failedStarts.countFailure(this, wj) === 'try again') throw fault;
      this.take(requests);
      this.tellFailureOf(requests);
      this.end(requests);
      return;
    }
    this.take(requests);
    try {
      await this.perform(requests);
    } catch (fault) {
      reportFault(fault);
      this.tellFailureOf(requests);
    }
    this.end(requests);
    await startHostLight(wj);
  }

  private async perform({ isRead, isReset }: Requests): Promise<void> {
    const { entry } = this;
    const tasks = entry?.served?.tasks ?? [];
    if (isRead) dropCaches(this.dev.deviceType.id);
    if (isReset) {
      if (this.isSurelyReset) for (const task of tasks) task.takePagesAsWritten?.();
      if (entry) entry.readsLeft = readsAfterBrokenReset;
      await this.reset();
    }
    if (!isRead && !isReset) for (const task of tasks) await task.UpLight?.();
    else if (entry?.served) await readDevice(entry, entry.served);
  }

  /** The notice of a reset names no device. Where several could mean it, each tells best itself what it holds. */
  private get isSurelyReset(): boolean {
    const served = [...deviceSyncEntries.values()].map((entry) => entry.served?.dev.type);
    const mayMeanIt = served.filter((type) => type !== undefined && !withoutReset.includes(type));
    return !this.resetRequestedByDevice || mayMeanIt.length <= 1;
  }

  private async reset(): Promise<void> {
    const { dev, wj, isSurelyReset, resetRequestedByDevice: isItsOwn } = this;
    const isTaken = (await dev.reset(!isItsOwn)) || isItsOwn;
    this.resetRequestedByDevice = false;
    if (!isTaken) tellFailure('执行失败', this.wj);

    const { id, type } = dev.deviceType;
    dropCaches(id);
    if (!isTaken || !isSurelyReset || type !== 'keyboard' || dev.type !== 'keyboard') return;
    const { reportRate } = wj.其他设置;
    storeKeyConfigCache(id, createDefaultCache(dev, { reportRate }));
  }

  private take({ isRead, isReset }: Requests): void {
    if (isRead) this.wj.读取设备状态事件 = 'ing_调用中';
    if (isReset) this.wj.恢复默认状态事件 = 'ing_调用中';
  }

  /** A request that a page has made meanwhile stands, for the next pass. */
  private end({ isRead, isReset, isSwitch }: Requests): void {
    const { wj } = this;
    if (isRead && wj.读取设备状态事件 === 'ing_调用中') wj.读取设备状态事件 = 'none_调用结束';
    if (isReset && wj.恢复默认状态事件 === 'ing_调用中') wj.恢复默认状态事件 = 'none_调用结束';
    if (isSwitch && !this.isServingKeyEdits) wj.dropKeyEdits();
  }

  /** Where the engine does not serve the device, whoever does knows of its other tasks. */
  private get isServingKeyEdits(): boolean {
    return this.entry?.served?.tasks.some((task) => task.servesKeyEdits) ?? true;
  }

  private tellFailureOf({ isRead, isReset }: Requests): void {
    if (!this.wj.isOnline) return;
    if (isReset) tellFailure('执行失败', this.wj);
    // The engine tries again by itself before it bothers the user.
    else if (isRead && !this.entry?.readsLeft) {
      tellFailure('设备没有响应请重新插拔', this.wj);
      // Who leaves it plugged in has it read as soon as it answers.
      if (this.entry) doubt(this.entry);
    }
  }

  private get entry(): SyncEntry | undefined {
    return deviceSyncEntries.get(deviceKey(this.dev.deviceType));
  }
}

const withoutReset: readonly AttachedDevice['type'][] = ['dongle', 'audio'];
