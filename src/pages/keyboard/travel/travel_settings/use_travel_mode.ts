import { useEffect, useState } from 'react';
import { appStore } from '../../../../store';
import {
  type PresetTravel,
  presetTravels,
  showTravelsOf,
  type TravelMode,
  travelModeOfKeyboard,
} from './travel_presets';

export interface TravelModeChoice {
  /** It counts in tenths of a millimetre. */
  isOldFirmware: boolean;
  /** With it most keyboards have travel modes for the whole board. */
  hasModes: boolean;
  /** None while the keyboard is in a mode that the program does not know. */
  mode?: TravelMode;
  /** What a fixed mode does: nothing of it can be changed but its rapid trigger. */
  preset?: PresetTravel;
  choose: (mode: TravelMode) => void;
  setPresetRapidTrigger: (isOn: boolean) => void;
}

/** Brings the page up to date whenever other keys are shown, and follows the choice of a travel mode. */
export function useTravelMode(): TravelModeChoice {
  const [isOldFirmware] = useState(appStore.hasFirstFirmware);
  const [preset, setPreset] = useState<PresetTravel>();
  const device = appStore.getCurrentDevice();
  const { 恢复默认状态事件, KB改键设置 } = device;
  const shownProfile = KB改键设置.所有改键信息[0]?.profile;
  const hasModes = isOldFirmware && device.磁轴.hasTravelModes;
  const customMode = isOldFirmware ? '自定义模式' : undefined;
  const mode = hasModes ? travelModeOfKeyboard() : customMode;

  function choose(next: TravelMode) {
    appStore.state_行程设置.当前模式 = next;
    appStore.state_行程设置.同步当前磁轴模式();
  }

  function show(current: TravelMode) {
    const travels = presetTravels[current];
    appStore.state_行程设置.is单独设置按下抬起行程_非RT = travels?.isApart ?? false;
    showTravelsOf(travels);
    if (travels) {
      appStore.selectAll();
      appStore.switchSelectionMode('全选');
    } else {
      // Without a selection the page still shows what a fixed mode did.
      appStore.同步磁轴设置页面数据();
    }
    setPreset(travels);
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: another keyboard, its next profile or mode, or a reset asks for everything anew
  useEffect(() => {
    appStore.同步磁轴设置页面数据();
    appStore.switchSelectionMode('拖选');
    // The keyboard has a key of its own for the mode.
    if (mode) show(mode);
  }, [device, 恢复默认状态事件, shownProfile, mode]);

  // The next page shows what is set for each key, and not what they do in a fixed mode.
  useEffect(() => {
    if (isOldFirmware) return () => showTravelsOf();
  }, [isOldFirmware]);

  function setPresetRapidTrigger(isOn: boolean) {
    if (!preset) return;
    const next = { ...preset, hasRapidTrigger: isOn };
    if (isOn) appStore.state_行程设置.is单独设置按下抬起行程_RT = true;
    showTravelsOf(next);
    setPreset(next);
  }
  return { isOldFirmware, hasModes, mode, preset, choose, setPresetRapidTrigger };
}
