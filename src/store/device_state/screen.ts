import type { ScreenCapability } from '../../catalogue';
import type { ScreenMode } from '../../devices';
import type { DeviceEventState } from './event_state';

/** The small screen of a keyboard or receiver. */
export class 屏幕设置 {
  屏幕尺寸: { w: number; h: number; rgb: ScreenMode } = { w: 160, h: 80, rgb: '16' };
  写入事件: DeviceEventState = 'none_调用结束';
  frameDelay = 50;
  /** Slot of a still picture, slot of an animation. */
  layer = 0;
  gifLayer = 0;
  /** Of the request that was begun last; progress runs from 0 to 1. */
  state = { progress: 0, errMsg: '' };
  /** PNG data URLs: one is a still picture, several are the frames of an animation. */
  needUploadPic: string[] = [];
  /** Playback of a receiver's screen: in a loop of `time` seconds, or on a click. */
  screenMenu = { menu: false, time: 1 };
  写入屏幕播放事件: DeviceEventState = 'none_调用结束';
  清除屏幕事件: DeviceEventState = 'none_调用结束';
  同步时间事件: DeviceEventState = 'none_调用结束';
  是否开启系统信息同步 = false;
  中英切换开关事件: DeviceEventState = 'none_调用结束';

  /** How the last request of each kind has ended: without a reason, it was done. */
  outcomes = {
    清除屏幕事件: { errMsg: '' },
    同步时间事件: { errMsg: '' },
    写入事件: { errMsg: '' },
    中英切换开关事件: { errMsg: '' },
    写入屏幕播放事件: { errMsg: '' },
  };

  constructor(screen?: ScreenCapability) {
    if (screen) this.屏幕尺寸 = { w: screen.size.w, h: screen.size.h, rgb: screen.mode };
  }
}
