import type { ReactElement } from 'react';
import { reportFault } from '../../common';
import { type KeyboardUiInfo, loadKeyboardUiInfo } from '../../keys';
import { appStore } from '../../store';
import { withPrintedCaps } from '../helpers/printed_caps';
import type { PictureUse } from '../keyboards_keyMappings_rt/key_view';

/** What the caps of the current model are printed in; a device that names no keyboard language has US ones. */
export const languageOfCaps = () => appStore.supportDev?.other?.keyboardLanguageType;

/** Draws the current keyboard from its geometry with a component of that module; nothing where that does not go. */
async function fromGeometry<Module>(
  loadModule: () => Promise<Module>,
  draw: (module: Module, info: KeyboardUiInfo, key: string) => ReactElement,
): Promise<ReactElement | undefined> {
  // Another device gets a picture of its own: cells are built for their key once.
  const key = `${appStore.getCurrentDeviceId()} ${appStore.keyLayout}`;
  const language = languageOfCaps();
  try {
    const [info, module] = await Promise.all([loadKeyboardUiInfo(appStore.keyLayout), loadModule()]);
    return info && draw(module, withPrintedCaps(info, language), key);
  } catch (error) {
    reportFault(error);
    return undefined;
  }
}

export const createDataDrivenKeyMappingKeyboard = () => createMappingKeyboard('keyMappingsRt');
export const createDataDrivenFirmwareUpgradeKeyboard = () => createMappingKeyboard('firmwareUpgrade');

const createMappingKeyboard = (type: PictureUse) =>
  fromGeometry(
    () => import('../keyboards_keyMappings_rt/key_mappings_rt_keyboard'),
    ({ KeyMappingsRtKeyboard }, info, key) => <KeyMappingsRtKeyboard key={key} {...info} type={type} />,
  );

export const createDataDrivenCalibrationKeyboard = () =>
  fromGeometry(
    () => import('../keyboards_calibration/calibration_keyboard'),
    ({ CalibrationKeyboard }, info, key) => <CalibrationKeyboard key={key} {...info} />,
  );
