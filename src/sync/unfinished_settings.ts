import type { WJ } from '../store';
import type { SettingsInStep, SettingWishes } from './setting_table';
import { createUnfinished } from './unfinished';

const left = createUnfinished<SettingWishes>('settings');

type Settings = Pick<SettingsInStep<never, object>, 'wishes' | 'takeUp'>;

/** The settings that the device has not taken are written at its next visit. */
export const keepUnfinishedSettings = ({ deviceType }: WJ, settings: Settings): void =>
  left.keep(deviceType, settings.wishes());

/** Those of a new visit, with what was left of the one before. */
export function withUnfinished<InStep extends Settings>({ deviceType }: WJ, settings: InStep): InStep {
  settings.takeUp(left.of(deviceType) ?? {});
  return settings;
}
