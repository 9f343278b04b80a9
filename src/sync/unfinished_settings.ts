import type { WJ } from '../store';
import type { SettingsInStep, SettingWishes } from './setting_table';
import { createUnfinished } from './unfinished';

const left = createUnfinished<SettingWishes>();

type Settings = Pick<SettingsInStep<never, object>, 'wishes' | 'takeUp'>;

/** The device is gone. The settings that it has not taken are written when it comes back. */
export function keepUnfinishedSettings({ deviceType }: WJ, settings: Settings): void {
  left.keep(deviceType, settings.wishes());
}

/** Those of a new visit, with what was left of the one before. */
export function withUnfinished<InStep extends Settings>({ deviceType }: WJ, settings: InStep): InStep {
  settings.takeUp(left.take(deviceType) ?? new Map());
  return settings;
}
