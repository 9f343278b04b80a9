import type { DeviceRecord } from '../../driver_link';
import { identify, type KeyIdentity } from '../../keys';
import { type DeviceEventState, type KeyEdit, LayerReading } from './event_state';
import type { KeyWish, WishedValues } from './key_wish';
import { KB改键设置, 键盘磁轴设置 } from './keyboard';
import { 灯光设置, 灯带设置, 灯效编辑 } from './light';
import { Sku, 其他设置, 设备升级, 音频设置, 鼠标设置 } from './other_settings';
import { 屏幕设置 } from './screen';

/**
 * One attached device as the pages see it. Pages and store change its plain fields; the sync engine finds the
 * changes and writes them to the device. Every kind of device has every part.
 */
export class WJ {
  isOnline: boolean;
  isSleep = false;
  /** % */
  battery = 0;
  /** The very record that discovery and the device object hold: its versions arrive later. Never a copy. */
  deviceType: Partial<DeviceRecord>;
  light: 灯光设置;
  sideLight: 灯带设置;
  屏幕设置: 屏幕设置;
  读取设备状态事件: DeviceEventState = 'none_调用结束';
  恢复默认状态事件: DeviceEventState = 'none_调用结束';
  /** Status fields: no page requests them. */
  按键层切换事件: DeviceEventState = 'none_调用结束';
  fn层切换事件: DeviceEventState = 'none_调用结束';
  layerReading = new LayerReading();
  /** Key edits that the sync engine has not finished yet, in the order in which they were posted. */
  waitingKeyEdits: KeyEdit[] = [];
  磁轴 = new 键盘磁轴设置();
  灯效编辑 = new 灯效编辑();
  KB改键设置 = new KB改键设置();
  设备升级 = new 设备升级();
  sku = new Sku();
  其他设置 = new 其他设置();
  鼠标设置 = new 鼠标设置();
  音频设置 = new 音频设置();
  /** Only the placeholder that stands in while no device is online has a name of its own. */
  declare name?: string;

  constructor({ isOnline, deviceType = {} }: { isOnline: boolean; deviceType?: Partial<DeviceRecord> }) {
    this.isOnline = isOnline;
    this.deviceType = deviceType;
    this.light = new 灯光设置(deviceType.lightLayout);
    this.sideLight = new 灯带设置(deviceType.sideLightLayout);
    this.屏幕设置 = new 屏幕设置(deviceType.other?.screen);
  }

  /** The device was away for a moment: what its owner has made and not saved yet goes on. */
  takeOver({ 灯效编辑, 鼠标设置 }: WJ): void {
    const { 灯效rgb_frames, currentIndex, undoList, redoList } = 灯效编辑;
    Object.assign(this.灯效编辑, { 灯效rgb_frames, currentIndex, undoList, redoList });
    this.鼠标设置.gunDrafts = 鼠标设置.gunDrafts;
  }

  /** Those that wait keep their places before it. */
  postKeyEdit(edit: KeyEdit): void {
    this.waitingKeyEdits = [...this.waitingKeyEdits, edit];
  }
  dropKeyEdits(): void {
    this.waitingKeyEdits = [];
  }
  /** What an edit sets of these keys, on the key layer that the pages show. */
  wishesFor(keys: readonly (string | KeyIdentity)[], values: WishedValues): KeyWish[] {
    const profile = this.KB改键设置.当前按键层;
    return keys.flatMap((key) => {
      const identity = typeof key === 'string' ? identify(key) : key;
      if (!identity) return [];
      const { original, index } = identity;
      return { profile, original, index, ...structuredClone(values) };
    });
  }

  /** The key edit that was posted last. Setting it is posting one, or dropping them all. */
  get 按键修改动作(): KeyEdit | undefined {
    return this.waitingKeyEdits.at(-1);
  }
  set 按键修改动作(edit: KeyEdit | undefined) {
    if (edit) this.postKeyEdit(edit);
    else this.dropKeyEdits();
  }
}
