import type { KeyConfig } from '../../devices';
import type { DeviceRecord } from '../../driver_link';
import { type ChangedKeys, type DeviceEventState, type KeyEdit, LayerReading } from './event_state';
import { type EitherKey, type KeyWish, type WishedValues, wishesAt } from './key_wish';
import { KB改键设置, 键盘磁轴设置 } from './keyboard';
import { 灯光设置, 灯带设置, 灯效编辑 } from './light';
import { Sku, 其他设置, 设备升级, 音频设置, 鼠标设置 } from './other_settings';
import { 屏幕设置 } from './screen';
import { shownWishes } from './shown_wishes';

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

  /**
   * The device was away for a moment: what its owner has made and not saved yet goes on, and so does a failed upgrade,
   * after which he was told to plug it in again.
   */
  takeOver({ 灯效编辑, 鼠标设置, 设备升级 }: WJ): void {
    const { 灯效rgb_frames, currentIndex, undoList, redoList } = 灯效编辑;
    Object.assign(this.灯效编辑, { 灯效rgb_frames, currentIndex, undoList, redoList });
    this.鼠标设置.gunDrafts = 鼠标设置.gunDrafts;
    this.设备升级.state.errMsg = 设备升级.state.errMsg;
  }

  /** Those that wait keep their places before it. One without wishes means what the pages show. */
  postKeyEdit(edit: ChangedKeys & Partial<KeyEdit>): KeyEdit {
    const posted = { ...edit, wishes: edit.wishes ?? shownWishes(this, edit) };
    this.waitingKeyEdits = [...this.waitingKeyEdits, posted];
    return posted;
  }
  dropKeyEdits(): void {
    this.waitingKeyEdits = [];
  }
  /** What an edit sets of these keys, on the key layer that the pages show. */
  wishesFor(keys: readonly EitherKey[], values: WishedValues): KeyWish[] {
    return wishesAt({ profile: this.KB改键设置.当前按键层 }, keys, values);
  }
  /** What an edit sets of these keys, on the Fn layer that the pages show; null: what the key was made to do there. */
  fnWishesFor(keys: readonly EitherKey[], remap: KeyConfig | null): KeyWish[] {
    const { 当前Fn按键层: profile, 当前Fn系统: fnSys } = this.KB改键设置;
    return wishesAt({ profile, fnSys }, keys, { remap });
  }

  /** The key edit that was posted last. Setting it is posting one, or dropping them all. */
  get 按键修改动作(): ChangedKeys | undefined {
    const last = this.waitingKeyEdits.at(-1);
    return last && { type: last.type, keys: last.keys };
  }
  set 按键修改动作(edit: ChangedKeys | undefined) {
    if (edit) this.postKeyEdit(edit);
    else this.dropKeyEdits();
  }
}
