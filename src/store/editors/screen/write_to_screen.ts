import { showToast } from '../../../driver_link';
import { getStrings, joinTexts, textOf } from '../../../JSON';
import type { AppStore } from '../../app_store_shape';
import { tooManyFrames } from './drawing_board';

/** Radio is too slow for pictures. */
export const isTooSlowForPictures = (store: AppStore): boolean => {
  const { type, connect } = store.getCurrentDevice().deviceType;
  return type === 'keyboard' && (connect === '24g' || connect === 'bt');
};

/** Gives true when a picture was refused for that reason. */
export function refuseOverRadio(store: AppStore): boolean {
  if (!isTooSlowForPictures(store)) return false;
  const [, , , rule = ''] = getStrings().弹窗_屏幕设置画板提示文本.split('\n');
  showToast({ type: 'info', message: rule.slice(2).trim() });
  return true;
}

/** Asks the device to show a picture, or an animation when there are several. One that is being written goes on. */
export function writeToScreen(
  store: AppStore,
  pictures: string[],
  frameDelay = store.drawingBoard.frameDelay,
): void {
  if (refuseOverRadio(store)) return;
  const { deviceType, 屏幕设置: screen, isOnline } = store.getCurrentDevice();
  if (!isOnline) return;
  const { size, mode = '16' } = deviceType.other?.screen ?? {};
  screen.frameDelay = frameDelay;
  screen.屏幕尺寸 = { w: size?.w ?? 128, h: size?.h ?? 128, rgb: mode };
  screen.needUploadPic = pictures;
  if (screen.写入事件 === 'none_调用结束') screen.写入事件 = 'start_开始调用';
}

export function writeAnimation(store: AppStore): void {
  const { totalFrames, maxFrameCount } = store.drawingBoard;
  if (isTooSlowForPictures(store) || (totalFrames.length >= 2 && totalFrames.length <= maxFrameCount))
    writeToScreen(store, totalFrames);
  else if (totalFrames.length < 2) showToast({ type: 'info', message: '生成动画至少需要两帧' });
  else showToast({ type: 'error', message: joinTexts(textOf(tooManyFrames), `(${maxFrameCount})`) });
}
