import { reportFault } from '../../common';
import { DriverClient, DriverLauncher, type driver } from '../../driver_link';
import { deviceRequests } from '../../store';
import type { KeyboardSettings } from './keyboard_settings';

const pauseBetweenWrites = 600;

/** The service has one stream of figures for the page, and it feeds the screen of one keyboard. */
let fed: KeyboardSettings | undefined;
/** 0: the next figures go out at once. */
let lastSent = 0;

const wantsFigures = ({ wj }: KeyboardSettings) => wj.屏幕设置.是否开启系统信息同步;

export async function checkSystemInfo(settings: KeyboardSettings): Promise<void> {
  if (!wantsFigures(settings) || !(await DriverLauncher.getIsUseIOTSDK())) return;
  if (!fed || !wantsFigures(fed)) {
    fed = settings;
    lastSent = 0;
  }
  // Nothing happens while the stream is open, but it ends with the service.
  if (fed === settings) DriverClient.watchSystemInfo(passOn);
}

/** The next keyboard that wants the figures gets them. */
export function leaveSystemInfo(settings: KeyboardSettings): void {
  if (fed === settings) fed = undefined;
}

function passOn(figures: driver.SystemInfo): void {
  if (!fed) return;
  if (!wantsFigures(fed)) {
    lastSent = 0;
    return;
  }
  // They would come between the pages of a picture.
  if (deviceRequests.写入事件.stateIn(fed.wj) === 'ing_调用中') return;
  const now = performance.now();
  if (lastSent !== 0 && now - lastSent < pauseBetweenWrites) return;
  lastSent = now;
  fed.dev.setOLEDSysInfo(figures).catch(reportFault);
}
