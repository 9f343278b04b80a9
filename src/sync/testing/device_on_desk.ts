import { expect, vi } from 'vitest';
import type { InnerDriverService } from '../../../tests/support/inner_driver_service';
import { soon } from '../../../tests/support/soon';
import { hasTopDeadZones, type KeyConfig, type KeyTravelSetting } from '../../devices';
import { DriverClient } from '../../driver_link';
import { appStore, deviceRequests, type WJ } from '../../store';
import { KeyMappingSyncer } from '../key_mapping/key_mapping_syncer';
import { nextPartToRead } from '../key_mapping/reading/read_keys';
import { deviceSyncEntries } from '../sync_entries';
import { keepUnfinished } from '../unwritten_changes';
import { comparableMemory } from './comparable_memory';

/** It is at work on a request or an edit, or tells its switches. */
const isAtWork = (wj: WJ) =>
  wj.磁轴.isOutline ||
  wj.waitingKeyEdits.length > 0 ||
  Object.values(deviceRequests).some(({ stateIn }) => stateIn(wj) === 'ing_调用中');

const none = 'no action';
const isNoAction = (value: KeyConfig) =>
  value?.type === 'forbidden' || (value?.type === 'combo' && !value.skey && !value.key && !value.key2);

const formOf = ({ 按键, RT, 行程设置: { type } }: KeyTravelSetting) =>
  ({ 按键, RT, 行程设置: { type } }) as KeyTravelSetting;

/** A simulated device, with what the pages have of it. What is asked for keys makes sense for keyboards alone. */
export class DeviceOnDesk {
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
    if (!wj) throw new Error('the device was never attached');
    return wj;
  }
  state = () => this.control.state(this.path);
  holds = (key: string) => this.control.key(key, this.path);

  plugIn = () => this.control.plugAgain(this.path);
  pullOut = () => this.control.unplug(this.path);

  /** It is gone, and the next visit is its first one. */
  async forgetVisit(): Promise<void> {
    await soon(() => {
      if (deviceSyncEntries.has(this.key)) throw new Error('the engine still serves it');
    });
    delete appStore.deviceDic[this.key];
    localStorage.clear();
  }

  /** Loads the page again: nothing is left of it but what it has stored. The device goes on as if nothing had been. */
  async reloadPage(begin = () => {}, hasCrashed = false): Promise<void> {
    const { key, path, wj } = this;
    if (!hasCrashed) keepUnfinished();
    const unfinished = localStorage.getItem(`unfinished_${key}`);
    DriverClient.removeDevice(wj.deviceType.id!, path);
    await soon(() => expect(deviceSyncEntries.has(key)).toBe(false));
    delete appStore.deviceDic[key];
    // What ran on until then has not happened.
    localStorage.removeItem(`unfinished_${key}`);
    if (unfinished) localStorage.setItem(`unfinished_${key}`, unfinished);
    begin();
    await DriverClient.findSupportDev();
  }

  async isReady(): Promise<void> {
    await soon(() => {
      if (!this.isFree) throw new Error('it is being read');
    });
    appStore.setCurrentDeviceIdAddr(this.wj.deviceType.id!, this.path);
  }
  /** The user can change something on its pages. */
  get isFree(): boolean {
    return !!appStore.deviceDic[this.key]?.isOnline && !appStore.初始化设备列表.includes(this.key);
  }

  /** Lets the engine go over the device once from end to end, unless it leaves. */
  async pass(): Promise<void> {
    const { wj } = this;
    const [first] = this.served.tasks;
    const begin = vi.spyOn(first!, 'writeToDevice');
    await soon(() => {
      if (wj.isOnline && begin.mock.calls.length < 2) throw new Error('the engine has not come by');
    });
    begin.mockRestore();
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
    await this.isRead();
  }
  private async isRead(): Promise<void> {
    await soon(() => {
      const { 读取设备状态事件, 磁轴 } = this.wj;
      if (读取设备状态事件 !== 'none_调用结束' || 磁轴.isOutline) throw new Error('it is being read');
    });
  }

  /** Waits until the engine has read all keys that it wants to know, behind the pages. */
  async isWhollyRead(): Promise<void> {
    await soon(() => {
      const keys = this.served.tasks.find((task) => task instanceof KeyMappingSyncer);
      if (keys && nextPartToRead(keys)) throw new Error('it is being read');
    });
  }
  /** Waits until the engine goes by and has nothing to do for it. */
  async isAtRest(): Promise<void> {
    let isQuiet = false;
    while (!isQuiet) {
      await this.isReady();
      const { wj } = this;
      const { length } = await this.commands();
      await this.pass();
      isQuiet = wj === this.wj && wj.isOnline && !isAtWork(wj) && length === (await this.commands()).length;
    }
  }
  get served() {
    return deviceSyncEntries.get(this.key)!.served!;
  }

  /** The pages show what the keyboard tells of the current layers, however they came to it. */
  async expectAgreement(): Promise<void> {
    await this.isRead();
    const shown = this.shownKeys();
    await this.readAgain();
    await this.isWhollyRead();
    expect(this.shownKeys()).toEqual(shown);
  }

  /**
   * What the pages show of the keys, brought into one form: records stand in the order in which they were made or
   * in that of the keyboard, a pair once or from both sides, macros in any slot, and no action may be a combination of
   * no keys. Some keyboards have no dead zones at the top, and the pages show none there. Of an outline they show no values
   * of switches.
   */
  shownKeys() {
    const { KB改键设置, 磁轴, deviceType } = this.wj;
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
        .map((record) => (磁轴.isOutline ? formOf(record) : record))
        .map((record) => (record.RT ? record : { ...record, rt按下: 0, rt抬起: 0 }))
        .map((record) =>
          JSON.parse(JSON.stringify(record), (name, value) => {
            if (name === '顶部死区' && !hasTopDeadZones(deviceType.version)) return undefined;
            return isNoAction(value) ? none : value;
          }),
        )
        .toSorted((a, b) => (a.按键 < b.按键 ? -1 : 1)),
      pairs: [...new Set(磁轴.snapKeys.map(({ key1, key2 }) => [key1, key2].sort().join('+')))].sort(),
    });
  }

  /** What the pages show of the keys and settings. */
  shown() {
    const { light, sideLight, 其他设置, 磁轴, 音频设置, deviceType } = this.wj;
    const { dpiList, currentDpiIndex, 静默高度挡位, 直线修正, 枪械信息 } = this.wj.鼠标设置;
    const lights = [light, sideLight].map(({ lightType, data }) => [lightType, data[lightType]]);
    const { 防误触模式, RTStab_value, WASDSwap } = 磁轴;
    return {
      keys: this.shownKeys(),
      settings: structuredClone([lights, 其他设置, 音频设置, 防误触模式, RTStab_value, WASDSwap]),
      mouse: structuredClone([
        // A mouse may tell more stages than its model has.
        dpiList.slice(0, deviceType.dpi?.count),
        currentDpiIndex,
        静默高度挡位,
        直线修正,
        枪械信息,
      ]),
    };
  }

  /** All that it holds, in a form that can be compared. */
  memory = async () => comparableMemory(await this.state());

  /** The commands that the keyboard has got since they were last forgotten. */
  async commands(): Promise<number[][]> {
    return (await this.control.reports(this.path)).map(({ bytes }) => bytes);
  }
  /** The command changes something. Questions begin at 128, but those of headsets are frames without a value. */
  isWrite = ([command, , , length]: number[]): boolean =>
    this.wj.deviceType.type === 'audio' ? length! > 1 : command! < 128;
  /** The commands that change something. */
  async writes(): Promise<number[][]> {
    return (await this.commands()).filter(this.isWrite);
  }
  forgetReports = () => this.control.forgetReports(this.path);
}
