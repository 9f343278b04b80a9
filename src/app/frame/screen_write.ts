import { textOf } from '../../JSON';
import { appStore, type WJ } from '../../store';

export interface ScreenWrite {
  /** 0 to 100 */
  percentage: number;
  text: string;
}

/**
 * A picture or animation on its way to the screen of a device. It takes up to a quarter of an hour, and everything else
 * that the device is to do waits for it.
 */
export function screenWriteTo(device: WJ): ScreenWrite | undefined {
  const written = appStore.screenWrittenBeside(device);
  if (!written) return undefined;
  const percentage = Math.floor(written.屏幕设置.state.progress * 100 + 1e-9);
  return { percentage, text: textOf('正在写入设备屏幕其他更改随后生效') };
}
