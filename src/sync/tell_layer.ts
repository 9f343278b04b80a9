import { reportFault } from '../common';
import type { ToldLayer, WJ } from '../store';
import type { FailedTries } from './failed_tries';

/** Serves a page that wants to save a layer. What fails is tried again with the next passes. */
export async function tellLayer(
  wj: WJ,
  failedReadings: FailedTries,
  read: (profile: number, isFn: boolean) => Promise<ToldLayer | undefined>,
): Promise<void> {
  const { layerReading } = wj;
  if (layerReading.事件 === 'none_调用结束' || wj.waitingKeyEdits.length > 0) return;
  layerReading.事件 = 'ing_调用中';
  try {
    const told = await read(layerReading.profile, layerReading.isFn);
    layerReading.told = structuredClone(told);
    failedReadings.forget();
  } catch (fault) {
    reportFault(fault);
    if (failedReadings.countFailure(layerReading, wj) === 'try again') return;
    layerReading.told = undefined;
  }
  layerReading.事件 = 'none_调用结束';
}
