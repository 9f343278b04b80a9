import type { WJ } from '../store';
import type { SettingsInStep, SettingWishes } from './setting_table';
import { lastingKey } from './sync_entries';

/** Of the devices that are gone, by device key. */
const left = new Map<string, SettingWishes>();

type Settings = Pick<SettingsInStep<never, object>, 'wishes' | 'takeUp'>;

/** The device is gone. The settings that it has not taken are written when it comes back. */
export function keepUnfinishedSettings({ deviceType }: WJ, settings: Settings): void {
  left.set(lastingKey(deviceType), settings.wishes());
}

/** Those of a new visit, with what was left of the one before. */
export function withUnfinished<InStep extends Settings>({ deviceType }: WJ, settings: InStep): InStep {
  const key = lastingKey(deviceType);
  settings.takeUp(left.get(key) ?? new Map());
  left.delete(key);
  return settings;
}
