import { TravelPrecision } from '../../../store';
import type { KeyMapping } from '../key_mapping';

const precisions = {
  [TravelPrecision.Precision001]: '0.01mm',
  [TravelPrecision.Precision0005]: '0.005mm',
  [TravelPrecision.Precision0001]: '0.001mm',
} as const;

/** mm */
const beyondEveryDeadZone = { deadZoneTravel: 100, topDeadZoneTravel: 100 };

/** How finely the keyboard counts distances, and how deep its dead zones can be: pages offer no others. */
export async function learnDistances({ dev, wj: { 磁轴 }, 支持磁轴设置标志 }: KeyMapping): Promise<void> {
  if (!支持磁轴设置标志) return;
  if (!磁轴.precision) {
    const precision = await dev.getPrecisionEnum();
    if (precision !== undefined && precision in precisions)
      磁轴.precision = precisions[precision as TravelPrecision];
  }
  const { deadZoneTravel: bottom, topDeadZoneTravel: top } = dev.asHeld(beyondEveryDeadZone);
  // Pages offer them by the version of the firmware, and some keyboards have none all the same.
  磁轴.deepestDeadZones = { bottom, top: dev.get支持顶部死区() ? top : 0 };
}
