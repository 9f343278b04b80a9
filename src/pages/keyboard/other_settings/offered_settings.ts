import { appStore } from '../../../store';

const device = () => appStore.getCurrentDevice();
const model = () => device().deviceType.other ?? {};

/** Whether the current keyboard has each of the settings. */
export const offers = {
  debounce: () => !!model().deBounce,
  reportRate: () => appStore.isSupportReportRate(),
  lowPowerMode: () => !!model().isSupportLowPowerMode,
  keycapTheme: () => device().sku.skuCount > 0,
  sleepTimes: () => appStore.support24g() || appStore.supportBluetooth(),
};

/** For the low-power mode alone there is no tab. */
export function hasOtherSettings(): boolean {
  const { lowPowerMode: _, ...others } = offers;
  return Object.values(others).some((isOffered) => isOffered());
}
