import { getStrings } from '../../JSON';
import { appStore, type WJ } from '../../store';

export interface LongWrite {
  /** 0 to 100 */
  percentage: number;
  text: string;
}

/** It takes up to a quarter of an hour, and everything else that the device is to do waits for it. */
export function longWriteTo(device: WJ): LongWrite | undefined {
  const progress = appStore.progressOfWriteTo(device);
  if (progress === undefined) return undefined;
  return {
    percentage: Math.floor(progress * 100 + 1e-9),
    text: getStrings().正在写入设备其他更改随后生效,
  };
}
