import type { KeyConfigType, KeyTravelSetting } from '../../devices';
import type { WJ } from '../device_state/wj';

export function travelRecordOf(device: WJ, key: string): KeyTravelSetting | undefined {
  return device.磁轴.所有按键.find((record) => record.按键 === key);
}

/** Records that the user made; keyboards also tell records that he did not. */
export const remapTypes: ReadonlySet<KeyConfigType> = new Set<KeyConfigType>([
  'combo',
  'ConfigMacro',
  'ConfigFunction',
  'ConfigMouse',
  'ConfigSnap',
  'ConfigMDS',
  'ConfigMT',
]);

/** In place: others hold references to the lists of a device state. */
export function removeWhere<Item>(list: Item[], isUnwanted: (item: Item) => boolean): void {
  for (let i = list.length - 1; i >= 0; i--) if (isUnwanted(list[i]!)) list.splice(i, 1);
}
