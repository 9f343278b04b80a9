/*
 * Answers which keys a page must leave alone, from the capabilities of the current device and the
 * page or tab that is open. The getters read one another through the store and keep no copy, so
 * the answers follow a change of device. Capabilities list most keys as HID codes, which become
 * key ids here before they are compared.
 */
import { KeyCodeConverter, keyIdOf } from '../../keys';
import type { AppStore } from '../app_store_shape';

/** Keys that some pages may not select or change, by the current model. Worked out at each read. */
export interface ExcludedKeys {
  readonly knobKeyCodes: string[];
  /** Keys without a magnetic switch. */
  readonly membranceSwitchKeySet: Set<string>;
  readonly noLightSettingsKeySet: Set<string>;
  readonly nonMagneticKeys: Set<string>;
  isShouldNotSelectMembranceSwitchKey(): boolean;
  isShouldNotSelectNoLightSettingsKey(): boolean;
  isShouldNotSelect(key: string): boolean;

  /** Keys that keep their function on the Fn layer. */
  readonly 系统按键: Set<string>;
  checkIsSystemKey(key: string): boolean;
}

/**
 * A missing list gives an empty set, and codes that are undefined or have no key id are skipped.
 */
const toKeyIds = (codes: Iterable<number | undefined> = []) => {
  const ids = new Set<string>();
  for (const code of codes) {
    const id = code === undefined ? undefined : KeyCodeConverter.hidCodeMapHtmlCode(code);
    if (id) ids.add(id);
  }
  return ids;
};

export function createExcludedKeys(store: AppStore): ExcludedKeys {
  // A function rather than a value, because the current device can change after the store is
  // built.
  const capabilities = () => store.getCurrentDevice().deviceType.other;

  return {
    get knobKeyCodes() {
      return capabilities()?.knobKeyCodes ?? [];
    },
    get membranceSwitchKeySet() {
      return toKeyIds(capabilities()?.membranceSwitchKeyHidCodeSet);
    },
    get noLightSettingsKeySet() {
      return toKeyIds(capabilities()?.noLightSettingsKeyHidCodeSet);
    },
    get nonMagneticKeys() {
      // Knob keys count as non-magnetic on keyboards only; for other devices the set is empty.
      const isKeyboard = store.getCurrentDevice().deviceType.type === 'keyboard';
      return new Set(isKeyboard ? store.knobKeyCodes : []);
    },
    isShouldNotSelectMembranceSwitchKey: () => !!store.keyTab.picksSwitches,
    // Not part of isShouldNotSelect: a caller has to combine it with noLightSettingsKeySet itself.
    isShouldNotSelectNoLightSettingsKey: () => store.isPageOpen('灯光设置页'),
    // Knob keys of a keyboard are refused everywhere, keys without a magnetic switch only while
    // the open tab picks switches.
    isShouldNotSelect: (key) =>
      (store.isShouldNotSelectMembranceSwitchKey() && store.membranceSwitchKeySet.has(key)) ||
      store.nonMagneticKeys.has(key),

    get 系统按键() {
      const device = store.getCurrentDevice();
      // Fn belongs to the set whatever the device reports.
      const keys = new Set(['Fn']);
      for (const { configs } of device.KB改键设置.所有Fn改键信息) {
        for (const config of configs) {
          // A record of unknown type on any Fn layer marks its key as a system key; the model's
          // forced keys are added to these.
          if (config.type !== 'ConfigUnknown') continue;
          const key = keyIdOf(config);
          if (key) keys.add(key);
        }
      }
      for (const key of device.deviceType.other?.forceSystemKeyCodes ?? []) keys.add(key);
      for (const key of device.deviceType.other?.forceSystemKey ?? []) keys.add(key);
      return keys;
    },
    // False on the base layer and for an offline device, even for Fn.
    checkIsSystemKey: (key) =>
      store.isFnLayer === true && store.getCurrentDevice().isOnline && store.系统按键.has(key),
  };
}
