import { expect, vi } from 'vitest';
import type { SimulatedDeviceOptions } from '../../../tests/support/driver_service';
import {
  type InnerDriverService,
  startInnerDriverService,
} from '../../../tests/support/inner_driver_service';
import { getSupportDevById } from '../../catalogue';
import type { KeyConfig } from '../../devices';
import { DriverClient, toastRequests } from '../../driver_link';
import { appStore, type WJ } from '../../store';
import { keyCacheName } from '../key_cache/key_config_cache';
import { KeyMappingSyncer } from '../key_mapping/key_mapping_syncer';
import { nextUnreadPart } from '../key_mapping/read_keys';
import { deviceSyncEntries } from '../sync_entries';
import { startDeviceSyncLoop } from '../sync_loop';

// A keyboard is read in a thousand exchanges, and test machines may be busy.
vi.setConfig({ testTimeout: 60_000, hookTimeout: 60_000 });

/** Waits for what the engine will do within its next passes. */
export const soon = <Result>(look: () => Result | Promise<Result>): Promise<Result> =>
  vi.waitFor(look, { timeout: 30_000, interval: 5 });

/** The driver service with simulated keyboards, and the page's whole road to them. */
export class Desk {
  readonly toasts: string[] = [];
  private factoryCache: string | null = null;

  private constructor(readonly service: InnerDriverService) {
    toastRequests.subscribe(({ message }) => this.toasts.push(message));
  }

  /** A keyboard is read much faster with one layer; most of what a test is about shows there. */
  static start({ layers = 1 } = {}): Desk {
    getSupportDevById(2116)!.layer = layers;
    // The faults that tests provoke are reported for developers, at length.
    vi.spyOn(console, 'error').mockImplementation(() => {});
    const service = startInnerDriverService();
    DriverClient.connectTo(service.address);
    void startDeviceSyncLoop();
    DriverClient.watchDevList();
    DriverClient.watchVender();
    return new Desk(service);
  }

  async stop(): Promise<void> {
    DriverClient.closeStreams();
    await this.service.stop();
  }

  /** Attaches a keyboard, and waits until the engine has read all of it. */
  async plug(options: SimulatedDeviceOptions = {}): Promise<KeyboardOnDesk> {
    const keyboard = new KeyboardOnDesk(this.service, await this.service.control.plug(options), options.id);
    await keyboard.isReady();
    await keyboard.isWhollyRead();
    return keyboard;
  }

  /**
   * A keyboard in its factory state, of a model that was here before: most of it is in the cache, so it is ready in
   * a moment.
   */
  async plugKnown(): Promise<KeyboardOnDesk> {
    const name = keyCacheName(2116);
    if (this.factoryCache) localStorage.setItem(name, this.factoryCache);
    const keyboard = await this.plug();
    this.factoryCache ??= localStorage.getItem(name);
    keyboard.forgetReports();
    return keyboard;
  }

  /** A keyboard that lies beside the computer, to be told of its faults before it is plugged in. */
  async lay(options: SimulatedDeviceOptions = {}): Promise<KeyboardOnDesk> {
    const { control } = this.service;
    const path = await control.plug(options);
    await control.unplug(path);
    await control.forgetReports(path);
    return new KeyboardOnDesk(this.service, path, options.id);
  }

  /** Takes everything away, so that the next test finds an empty desk and knows no model. */
  async clear(): Promise<void> {
    for (const { deviceType } of appStore.getCurrentDeviceList()) {
      await this.service.control.unplug(String(deviceType.devAddr));
    }
    await soon(() => {
      if (appStore.getCurrentDeviceList().length > 0) throw new Error('a keyboard is still there');
    });
    localStorage.clear();
    this.toasts.length = 0;
  }
}

const none = 'no action';
const isNoAction = (value: KeyConfig) =>
  value?.type === 'forbidden' || (value?.type === 'combo' && !value.skey && !value.key && !value.key2);

export class KeyboardOnDesk {
  private readonly key: string;

  constructor(
    private readonly service: InnerDriverService,
    readonly path: string,
    id = 2116,
  ) {
    this.key = `${id}_${path}`;
  }

  get control() {
    return this.service.control;
  }
  get wj(): WJ {
    const wj = appStore.deviceDic[this.key];
    if (!wj) throw new Error('the keyboard was never attached');
    return wj;
  }
  state = () => this.control.state(this.path);
  holds = (key: string) => this.control.key(key, this.path);

  plugIn = () => this.control.plugAgain(this.path);
  pullOut = () => this.control.unplug(this.path);

  async isReady(): Promise<void> {
    await soon(() => {
      if (!this.wj.isOnline || appStore.初始化设备列表.includes(this.key))
        throw new Error('it is being read');
    });
    appStore.setCurrentDeviceIdAddr(this.wj.deviceType.id!, this.path);
  }

  /** Lets the engine go over the keyboard once from end to end. */
  async pass(): Promise<void> {
    for (let turn = 0; turn < 2; turn += 1) {
      this.wj.fn层切换事件 = 'start_开始调用';
      await soon(() => {
        if (this.wj.fn层切换事件 !== 'none_调用结束') throw new Error('the engine has not come by');
      });
    }
  }

  /** Does something on the pages, and waits until the engine has brought it to the keyboard. */
  async edit(change: () => void): Promise<void> {
    change();
    await this.isEditDone();
  }
  async isEditDone(): Promise<void> {
    await soon(() => {
      if (this.wj.按键修改动作) throw new Error('the edit is still waiting');
    });
  }

  /** Reads all of it again, past every cache. */
  async readAgain(): Promise<void> {
    this.wj.读取设备状态事件 = 'start_开始调用';
    await soon(() => {
      if (this.wj.读取设备状态事件 !== 'none_调用结束') throw new Error('it is being read');
    });
  }

  /** Waits until the engine has read all keys, behind the pages. */
  async isWhollyRead(): Promise<void> {
    await soon(() => {
      const keys = this.served.tasks.find((task) => task instanceof KeyMappingSyncer);
      if (!keys || nextUnreadPart(keys)) throw new Error('it is being read');
    });
  }
  /** Waits until nothing is left to do for it, also if it goes and comes back in between. */
  async isAtRest(): Promise<void> {
    let visit: unknown;
    do {
      visit = this.wj;
      await this.isReady();
      await this.isEditDone();
      await this.isWhollyRead();
    } while (visit !== this.wj);
  }
  get served() {
    return deviceSyncEntries.get(this.key)!.served!;
  }

  /** The pages show what the keyboard tells of the current layers, however they came to it. */
  async expectAgreement(): Promise<void> {
    const shown = this.shownKeys();
    await this.readAgain();
    await this.isWhollyRead();
    expect(this.shownKeys()).toEqual(shown);
  }

  /**
   * What the pages show of the keys, brought into one form: records stand in the order in which they were made or
   * in that of the keyboard, a pair once or from both sides, macros in any slot, and no action may be a combination of no keys.
   */
  shownKeys() {
    const { KB改键设置, 磁轴 } = this.wj;
    const { 当前按键层, 当前Fn按键层, 当前Fn系统, 所有改键信息, 所有Fn改键信息 } = KB改键设置;
    const inOrder = (configs: KeyConfig[]) =>
      configs
        .map((config) => ({ ...config, macroIndex: 0 }))
        .toSorted((a, b) => a.original - b.original || a.index - b.index);
    return structuredClone({
      layers: [当前按键层, 当前Fn按键层, 当前Fn系统],
      remaps: 所有改键信息.map(({ profile, configs }) => ({ profile, configs: inOrder(configs) })),
      fnRemaps: 所有Fn改键信息.map((layer) => ({ ...layer, configs: inOrder(layer.configs) })),
      travels: 磁轴.所有按键
        .map((record) => (record.RT ? record : { ...record, rt按下: 0, rt抬起: 0 }))
        .map((record) => JSON.parse(JSON.stringify(record), (_, value) => (isNoAction(value) ? none : value)))
        .toSorted((a, b) => (a.按键 < b.按键 ? -1 : 1)),
      pairs: [...new Set(磁轴.snapKeys.map(({ key1, key2 }) => [key1, key2].sort().join('+')))].sort(),
    });
  }

  /** The commands that the keyboard has got since they were last forgotten. */
  async commands(): Promise<number[][]> {
    return (await this.control.reports(this.path)).map(({ bytes }) => bytes);
  }
  /** Those that change something; questions begin at 128. */
  async writes(): Promise<number[][]> {
    return (await this.commands()).filter(([command]) => command! < 128);
  }
  forgetReports = () => this.control.forgetReports(this.path);
}
