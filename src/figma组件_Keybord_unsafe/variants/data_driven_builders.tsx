import type { ReactElement } from 'react';
import { type KeyboardUiInfo, loadKeyboardUiInfo } from '../../keys';
import { appStore } from '../../store';
import { withPrintedCaps } from '../helpers/printed_caps';
import type { CalibrationKeyboardProps } from '../keyboards_calibration/calibration_keyboard';
import type { KeyMappingsRtKeyboardProps } from '../keyboards_keyMappings_rt/key_mappings_rt_keyboard';
import { lazyPicture } from './lazy_picture';

export const keyMappingsRtKeyboard = () =>
  lazyPicture<KeyMappingsRtKeyboardProps>('KeyMappingsRtKeyboard', async () => {
    const module = await import('../keyboards_keyMappings_rt/key_mappings_rt_keyboard');
    return module.KeyMappingsRtKeyboard;
  });

const calibrationKeyboard = () =>
  lazyPicture<CalibrationKeyboardProps>('CalibrationKeyboard', async () => {
    const module = await import('../keyboards_calibration/calibration_keyboard');
    return module.CalibrationKeyboard;
  });

/** The caps of the current model; a device that names no keyboard language has US ones. */
export const currentCaps = (info: KeyboardUiInfo) =>
  withPrintedCaps(info, appStore.supportDev?.other?.keyboardLanguageType);

/** A picture drawn from the geometry of the current keyboard; nothing where there is none. */
async function fromGeometry(draw: (info: KeyboardUiInfo, key: string) => ReactElement) {
  // Another device gets a picture of its own: cells are built for their key once.
  const key = `${appStore.getCurrentDeviceId()} ${appStore.keyLayout}`;
  const info = await loadKeyboardUiInfo(appStore.keyLayout).catch(() => undefined);
  return info && draw(currentCaps(info), key);
}

export function createDataDrivenKeyMappingKeyboard(): Promise<ReactElement | undefined> {
  const Keyboard = keyMappingsRtKeyboard();
  return fromGeometry((info, key) => <Keyboard key={key} {...info} type="keyMappingsRt" />);
}

export function createDataDrivenFirmwareUpgradeKeyboard(): Promise<ReactElement | undefined> {
  const Keyboard = keyMappingsRtKeyboard();
  return fromGeometry((info, key) => <Keyboard key={key} {...info} type="firmwareUpgrade" />);
}

export function createDataDrivenCalibrationKeyboard(): Promise<ReactElement | undefined> {
  const Keyboard = calibrationKeyboard();
  return fromGeometry((info, key) => <Keyboard key={key} {...info} />);
}
