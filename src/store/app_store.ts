import { registerLanguageReader } from '../JSON';
import { createAdvancedKeysPage } from './advanced_keys/advanced_keys_page';
import { createAdvancedBindings } from './advanced_keys/bindings';
import { createDynamicKeystroke } from './advanced_keys/dynamic_keystroke';
import { createHoldTap } from './advanced_keys/hold_tap';
import { createKeyPairs } from './advanced_keys/key_pairs';
import { createToggleKey } from './advanced_keys/toggle_key';
import type { AppStore } from './app_store_shape';
import { createConfigurations } from './configurations/configurations';
import { createBuildSettings } from './core/build_settings';
import { createCurrentDevice } from './core/current_device';
import { createDeviceWay } from './core/device_way';
import { createDriverServiceLink } from './core/driver_service';
import { createFrameState } from './core/frame_state';
import { createInterfaceLanguage } from './core/interface_language';
import { createOpenPage } from './core/open_page';
import { createPageStates } from './core/page_states';
import { createWindowLock } from './core/window_lock';
import { createLightCustomization } from './editors/lights/light_customization';
import { createMacros } from './editors/macros/macros';
import { createScreenEditor } from './editors/screen/screen_editor';
import { createUnsavedWork } from './editors/unsaved_work';
import { createWorks } from './editors/works';
import { createDisabling } from './keyboard/disabling';
import { createExcludedKeys } from './keyboard/excluded_keys';
import { createKeySelection } from './keyboard/key_selection';
import { createLayers } from './keyboard/layers';
import { createRemapChoices } from './keyboard/remap_choices';
import { createRemapStatus } from './keyboard/remap_status';
import { createRemapping } from './keyboard/remapping';
import { createRestoring } from './keyboard/restoring';
import { createLights } from './lights';
import { createCapabilities } from './model/capabilities';
import { createFirmware } from './model/firmware';
import { createReportRates } from './model/report_rates';
import { createSleepTimes } from './model/sleep_times';
import { registerModelReader } from './model_in_use';
import { createMouseRemapping } from './mouse/mouse_remapping';
import { createRecoilTables } from './mouse/recoil_tables';
import { settable } from './settable';
import { createSharing } from './sharing/sharing';
import { createCalibration } from './switches/calibration';
import { createKeyTest } from './switches/key_test';
import { createSwitchTypes } from './switches/switch_types';
import { createRtStabiliser } from './travel/rt_stabiliser';
import { createTravelLimits } from './travel/travel_limits';
import { createTravelPageValues } from './travel/travel_page_values';
import { createTravelSettings } from './travel/travel_settings';

/** What the store is made of. Its type follows from this list. */
export const parts = [
  // The program and its devices
  createBuildSettings,
  createFrameState,
  createOpenPage,
  createInterfaceLanguage,
  createDriverServiceLink,
  createDeviceWay,
  createCurrentDevice,
  createPageStates,
  createWindowLock,
  // What the model can do
  createCapabilities,
  createReportRates,
  createSleepTimes,
  createSwitchTypes,
  createFirmware,
  // Keys and their functions
  createKeySelection,
  createExcludedKeys,
  createLayers,
  createRemapChoices,
  createRemapping,
  createDisabling,
  createRestoring,
  createRemapStatus,
  // Travel of magnetic switches
  createTravelLimits,
  createTravelSettings,
  createTravelPageValues,
  createRtStabiliser,
  createCalibration,
  createKeyTest,
  // Advanced keys
  createAdvancedKeysPage,
  createAdvancedBindings,
  createDynamicKeystroke,
  createHoldTap,
  createToggleKey,
  createKeyPairs,
  // Mouse buttons
  createRecoilTables,
  createMouseRemapping,
  // Macros, pictures, lights and works
  createLights,
  createMacros,
  createScreenEditor,
  createLightCustomization,
  createWorks,
  createUnsavedWork,
  createConfigurations,
  createSharing,
] as const;

/** Each part brings fields, getters and operations, and reaches those of the others through the one store. */
export function createAppStore(): AppStore {
  const store = {} as AppStore;
  for (const createPart of parts) {
    Object.defineProperties(store, Object.getOwnPropertyDescriptors(settable(createPart(store))));
  }
  return store;
}

export const appStore = createAppStore();
registerLanguageReader(() => appStore.languageCode);
registerModelReader(() => appStore.getCurrentDeviceId());
