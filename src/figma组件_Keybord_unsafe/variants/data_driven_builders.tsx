import type { ReactElement } from 'react';
import { reportFault } from '../../common';
import { type KeyboardUiInfo, loadKeyboardUiInfo } from '../../keys';
import { appStore } from '../../store';
import { withPrintedCaps } from '../helpers/printed_caps';
import type { PictureUse } from '../keyboards_keyMappings_rt/key_view';

/** The caps of the current model; a device that names no keyboard language has US ones. */
export const currentCaps = (info: KeyboardUiInfo) =>
  withPrintedCaps(info, appStore.supportDev?.other?.keyboardLanguageType);

/** A picture drawn from the geometry of the current keyboard; nothing where that does not go. */
async function fromGeometry(
  draw: (info: KeyboardUiInfo, key: string) => Promise<ReactElement>,
): Promise<ReactElement | undefined> {
  // Another device gets a picture of its own: cells are built for their key once.
  const key = `${appStore.getCurrentDeviceId()} ${appStore.keyLayout}`;
  try {
    const info = await loadKeyboardUiInfo(appStore.keyLayout);
    return info && (await draw(currentCaps(info), key));
  } catch (error) {
    reportFault(error);
    return undefined;
  }
}

export const createDataDrivenKeyMappingKeyboard = () => createMappingKeyboard('keyMappingsRt');
export const createDataDrivenFirmwareUpgradeKeyboard = () => createMappingKeyboard('firmwareUpgrade');

function createMappingKeyboard(type: PictureUse) {
  return fromGeometry(async (info, key) => {
    const { KeyMappingsRtKeyboard } = await import('../keyboards_keyMappings_rt/key_mappings_rt_keyboard');
    return <KeyMappingsRtKeyboard key={key} {...info} type={type} />;
  });
}

export function createDataDrivenCalibrationKeyboard() {
  return fromGeometry(async (info, key) => {
    const { CalibrationKeyboard } = await import('../keyboards_calibration/calibration_keyboard');
    return <CalibrationKeyboard key={key} {...info} />;
  });
}
