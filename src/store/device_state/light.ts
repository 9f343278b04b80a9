import type { LightLayout } from '../../keys';
import type { DeviceEventState } from './event_state';

export interface LightEntry {
  /** A colour can be chosen. */
  has_color: boolean;
  color_type: '炫彩' | '单色';
  /** 0xRRGGBB */
  color_value: number;
  速度_value: number;
  速度_max: number;
  亮度_value: number;
  亮度_max: number;
  /** A position without a label is not offered. */
  option_arr: (string | undefined)[];
  option_value: number;
}

function createLightData(layout: LightLayout | undefined): Record<string, LightEntry> {
  const data: Record<string, LightEntry> = {};
  for (const effect of layout?.types ?? []) {
    const maxSpeed = effect.maxSpeed ?? 0;
    const maxValue = effect.maxValue ?? 0;
    data[effect.type] = {
      has_color: effect.rgb ?? false,
      color_type: effect.dazzle ? '炫彩' : '单色',
      color_value: 0xffffff,
      速度_value: maxSpeed / 2,
      速度_max: maxSpeed,
      亮度_value: maxValue,
      亮度_max: maxValue,
      option_arr: effect.options ?? [],
      option_value: 0,
    };
  }
  return data;
}

export class 灯光设置 {
  lightType = 'LightOff';
  data: Record<string, LightEntry>;
  /** Mouse lighting switched on. */
  openLight = false;

  constructor(layout?: LightLayout) {
    this.data = createLightData(layout);
  }
}

export class 灯带设置 {
  lightType = 'LightOff';
  data: Record<string, LightEntry>;

  constructor(layout?: LightLayout) {
    this.data = createLightData(layout);
  }
}

/** Never changed in place: an edit makes a new frame, and the steps that can be undone keep the old one. */
export interface LightFrame {
  readonly allKey: readonly { readonly key: string; readonly rgb: number }[];
  /** ms, 0 to 255 */
  readonly delay: number;
}

/** What undoing goes back to. */
export interface LightStep {
  readonly currentIndex: number;
  readonly totalFrames: readonly LightFrame[];
}

/** The frames of the per-key light editor. The open one is written to a custom layer, and one that is read becomes frame 0. */
export class 灯效编辑 {
  写入自定义层_index = 0;
  读取自定义层_index = 0;
  自定义层_max = 5;
  灯效rgb_frames: readonly LightFrame[] = [];
  currentIndex = 0;
  undoList: LightStep[] = [];
  redoList: LightStep[] = [];
  /** The editor reads the layer that was written last when it opens. */
  isToBeReadBack = false;
  /** What `写入动态灯效` writes. The editor's own frames may be others by the time that the keyboard gets them. */
  needUploadFrames: readonly LightFrame[] = [];
  写入动态灯效: DeviceEventState = 'none_调用结束';
  /** Of `写入动态灯效`, from 0 to 1. */
  progress = 0;
  写入自定义层: DeviceEventState = 'none_调用结束';
  读取自定义层: DeviceEventState = 'none_调用结束';
  /** Why the last request failed; read it before announcing that the request has ended. */
  errMsg = '';
}
