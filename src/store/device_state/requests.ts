import { toastRequests } from '../../driver_link';
import type { TextKey } from '../../JSON';
import { type DeviceEventState, replacesLayer } from './event_state';
import type { WJ } from './wj';

/** What a page asks of a device once. */
export interface DeviceRequest {
  readonly stateIn: (wj: WJ) => DeviceEventState;
  readonly setState: (wj: WJ, state: DeviceEventState) => void;
  /** Nothing else can be done in the window until it has ended. */
  readonly locksWindow?: true;
  /** The device needs the page's time: everything is drawn once a second until it has ended. */
  readonly slowsPages?: true;
  /**
   * Where it tells how far it is, from 0 to 1. Such a one may go on for a quarter of an hour, in which the device takes
   * nothing else. So the window stays open, and what is written must not be what the user goes on working at.
   */
  readonly progressIn?: (wj: WJ) => { progress: number };
  /** What the locked window says, where "please wait" would be too little. */
  readonly overlay?: (wj: WJ) => TextKey;
  /** It brings a picture or animation of the user's, which a window that closes or loses the device would cut off. */
  readonly bringsWork?: true;
  /** The device leaves and comes back while it is at work on it. */
  readonly outlivesVisit?: true;
  /** What is said at its end, if anything. Requests without it are told by whoever serves them. */
  readonly end?: {
    /** Where the reason of a failure stands; it is empty when the device has done what it was asked for. */
    readonly outcome: (wj: WJ) => { errMsg: string };
    readonly success?: TextKey;
    readonly failure?: TextKey;
  };
}

/** Where the request stands in `WJ`. */
const slot = <Name extends string, Part extends Record<Name, DeviceEventState>>(
  partOf: (wj: WJ) => Part,
  name: Name,
): Pick<DeviceRequest, 'stateIn' | 'setState'> => ({
  stateIn: (wj) => partOf(wj)[name],
  setState(wj, state) {
    const part: Record<Name, DeviceEventState> = partOf(wj);
    part[name] = state;
  },
});

const lightEditor = (wj: WJ) => wj.灯效编辑;
const screen = (wj: WJ) => wj.屏幕设置;
const mouse = (wj: WJ) => wj.鼠标设置;
const screenOutcome = (name: keyof WJ['屏幕设置']['outcomes']) => (wj: WJ) => wj.屏幕设置.outcomes[name];

/** One row for each request. Of several that lock the window, the first with an overlay of its own tells why. */
export const deviceRequests = {
  恢复默认状态事件: {
    ...slot((wj) => wj, '恢复默认状态事件'),
    locksWindow: true,
    slowsPages: true,
    overlay: () => '恢复出厂提示文本',
  },
  读取设备状态事件: {
    ...slot((wj) => wj, '读取设备状态事件'),
    locksWindow: true,
    slowsPages: true,
    overlay: ({ deviceType }) =>
      deviceType.connect === 'usb' ? '读取设备配置加载文本_有线模式' : '读取设备配置加载文本_无线模式',
  },
  按键层切换事件: { ...slot((wj) => wj, '按键层切换事件'), locksWindow: true, slowsPages: true },
  fn层切换事件: { ...slot((wj) => wj, 'fn层切换事件'), locksWindow: true, slowsPages: true },
  layerReading: { ...slot((wj) => wj.layerReading, '事件'), locksWindow: true },

  读取自定义层: {
    ...slot(lightEditor, '读取自定义层'),
    locksWindow: true,
    slowsPages: true,
    end: { outcome: lightEditor, success: '读取成功', failure: '加载失败' },
  },
  写入自定义层: {
    ...slot(lightEditor, '写入自定义层'),
    locksWindow: true,
    slowsPages: true,
    bringsWork: true,
    end: { outcome: lightEditor, success: '写入成功', failure: '写入失败' },
  },
  写入动态灯效: {
    ...slot(lightEditor, '写入动态灯效'),
    progressIn: lightEditor,
    slowsPages: true,
    bringsWork: true,
    end: { outcome: lightEditor, success: '写入成功', failure: '写入失败' },
  },

  清除屏幕事件: {
    ...slot(screen, '清除屏幕事件'),
    end: { outcome: screenOutcome('清除屏幕事件'), success: '清除屏幕成功', failure: '清除屏幕失败' },
  },
  同步时间事件: {
    ...slot(screen, '同步时间事件'),
    end: { outcome: screenOutcome('同步时间事件'), success: '同步时间成功', failure: '同步时间失败' },
  },
  写入事件: {
    ...slot(screen, '写入事件'),
    progressIn: (wj) => wj.屏幕设置.state,
    slowsPages: true,
    bringsWork: true,
    end: { outcome: screenOutcome('写入事件'), success: '写入成功', failure: '写入失败' },
  },
  中英切换开关事件: {
    ...slot(screen, '中英切换开关事件'),
    end: { outcome: screenOutcome('中英切换开关事件'), success: '切换语言成功', failure: '切换语言失败' },
  },
  写入屏幕播放事件: {
    ...slot(screen, '写入屏幕播放事件'),
    end: { outcome: screenOutcome('写入屏幕播放事件') },
  },

  读取所有枪械信息事件: {
    ...slot(mouse, '读取所有枪械信息事件'),
    locksWindow: true,
    end: { outcome: mouse, failure: '加载失败' },
  },
  state_同步枪械信息到设备: {
    ...slot((wj) => wj.鼠标设置.state_同步枪械信息到设备, '事件'),
    locksWindow: true,
    end: { outcome: mouse, success: '保存成功', failure: '保存失败' },
  },

  升级事件: {
    ...slot((wj) => wj.设备升级, '升级事件'),
    outlivesVisit: true,
    end: {
      outcome: (wj) => wj.设备升级.state,
      success: '固件升级完成',
      failure: '固件升级失败!(升级失败请插拔重试)',
    },
  },
} satisfies Record<string, DeviceRequest>;

/** One whose end is told by its row. */
export type ToldRequest = DeviceRequest & Required<Pick<DeviceRequest, 'end'>>;

const rows: readonly DeviceRequest[] = Object.values(deviceRequests);

export const isUnderWay = (wj: WJ, { stateIn }: DeviceRequest) => stateIn(wj) !== 'none_调用结束';

export const arePagesSlowedBy = (wj: WJ) =>
  wj.waitingKeyEdits.length > 0 || rows.some((row) => row.slowsPages && row.stateIn(wj) === 'ing_调用中');

/** How far the long write is that the device is at, if any. */
export const progressOfLongWrite = (wj: WJ): number | undefined =>
  rows.find((row) => row.progressIn && row.stateIn(wj) === 'ing_调用中')?.progressIn?.(wj).progress;

export const isWorkOnItsWay = (wj: WJ) =>
  wj.isOnline && rows.some((row) => row.bringsWork && isUnderWay(wj, row));

/** Another layer was chosen, and the pages have yet to get its keys: an edit would find none. */
const lacksKeys = ({ KB改键设置: { 当前按键层, 所有改键信息 } }: WJ) =>
  所有改键信息.some(({ profile }) => profile !== 当前按键层);

/**
 * Something that changes the ground below an edit, or waits in a single place, where the next one would replace it:
 * nothing else may come in. Other edits wait in a list and say what they set, so they lock nothing.
 */
export const isWindowLockedBy = (wj: WJ) =>
  lacksKeys(wj) ||
  wj.waitingKeyEdits.some(replacesLayer) ||
  rows.some((row) => row.locksWindow && isUnderWay(wj, row));

/** The user has asked the device for something that it has yet to take. */
export const isAwaited = (wj: WJ) =>
  wj.waitingKeyEdits.length > 0 ||
  isWindowLockedBy(wj) ||
  rows.some((row) => row.stateIn(wj) === 'start_开始调用');

export const overlayOf = (wj: WJ): TextKey | undefined =>
  rows.find((row) => row.overlay && isUnderWay(wj, row))?.overlay?.(wj);

/** Requests that have begun and whose end is still to be told. */
const begun: { wj: WJ; row: DeviceRequest }[] = [];

/**
 * Tells how requests have ended: each once, whichever page and device are shown by then. The frame looks at all
 * devices again and again, and the engine at its own whenever it begins or ends one, so that none is missed.
 */
export function tellEndedRequests(devices: readonly WJ[]): void {
  for (const wj of devices) {
    for (const row of rows) {
      if (!row.end || !wj.isOnline || !isUnderWay(wj, row)) continue;
      if (!begun.some((other) => other.wj === wj && other.row === row)) begun.push({ wj, row });
    }
  }
  for (const request of [...begun]) {
    const { wj, row } = request;
    const isCutOff =
      !wj.isOnline && isUnderWay(wj, row) && !(row.outlivesVisit && row.stateIn(wj) === 'ing_调用中');
    if (!isCutOff && isUnderWay(wj, row)) continue;
    begun.splice(begun.indexOf(request), 1);
    tellEnd(wj, row, isCutOff);
  }
}

function tellEnd(wj: WJ, { end }: DeviceRequest, isCutOff: boolean): void {
  if (!end) return;
  const type = isCutOff || end.outcome(wj).errMsg ? 'error' : 'success';
  const message = type === 'error' ? end.failure : end.success;
  if (message) toastRequests.next({ type, message, device: wj.deviceType });
}
