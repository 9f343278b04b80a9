import { deepEqual } from '../../common';
import type { DpiStage, FirmwareMethod, OldKBOption, RecoilStep, SleepTime } from '../../devices';
import type { DeviceEventState } from './event_state';

export interface FirmwareFile {
  method: FirmwareMethod;
  file: Uint8Array;
}

export class 设备升级 {
  升级事件: DeviceEventState = 'none_调用结束';
  /** progress of the whole upgrade, from 0 to 1; errMsg is empty after one that went well. */
  state = { progress: 0, errMsg: '' };
  需要升级的列表: FirmwareFile[] = [];
  /** The model that the images are for, when the device is in its boot loader and cannot tell it. */
  modelId?: number;
}

/** Keycap-theme variant. */
export class Sku {
  skuCount = 0;
  skuValue = 0;
  skuToText: (value: number) => string = () => '';
}

export class 其他设置 {
  sleepTime: SleepTime = { time_24: 0, time_bt: 0, deepTime_24: 0, deepTime_bt: 0 };
  /** Hz */
  reportRate = 125;
  autoOsen = false;
  debounce = 1;
  省电模式是否开启 = false;
  低功耗模式是否开启 = false;
  /** Option flags of older keyboards. */
  LED: OldKBOption = {
    keyboardFnKeyMatrix: false,
    keyboardLockControl: false,
    keyboardMode: false,
    ledOff: false,
    powerSaveMode: false,
    sLedOff: false,
    system: 'win',
    wasdKeyAndArrowKeyExchange: false,
    winKeyLockControl: false,
  };
}

export interface GunRecord {
  index: number;
  values: RecoilStep[];
}

export class 鼠标设置 {
  currentDpiIndex = 0;
  /** x 0 switches a stage off. */
  dpiList: DpiStage[] = [];
  scrollUpTime = 0;
  静默高度挡位 = 0;
  直线修正 = false;
  波纹修正 = false;
  运动同步 = false;
  XSensitivity = 1;
  YSensitivity = 1;
  CountDown = 10;
  读取所有枪械信息事件: DeviceEventState = 'none_调用结束';
  /** Has the steps of a table written, as the user has left them. */
  state_同步枪械信息到设备: { gunIndex: number; 事件: DeviceEventState } = {
    gunIndex: 0,
    事件: 'none_调用结束',
  };
  /** The recoil tables as the mouse holds them. */
  枪械信息: GunRecord[] = [];
  /** By number of the table: the steps as the user has left them, until he saves them or gives them up. */
  gunDrafts = new Map<number, RecoilStep[]>();
  /** Why the last request for the recoil tables failed. */
  errMsg = '';
  FPS = false;

  /** What the mouse holds by now is no draft any more, or it would stand against what the mouse tells later. */
  takeGuns(guns: GunRecord[]): void {
    this.枪械信息 = guns;
    for (const [gun, draft] of this.gunDrafts)
      if (deepEqual(draft, guns[gun]?.values)) this.gunDrafts.delete(gun);
  }
}

export class 音频设置 {
  volume = 0;
}
