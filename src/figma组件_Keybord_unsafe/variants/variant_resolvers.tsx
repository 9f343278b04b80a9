import type { ComponentType, ReactElement } from 'react';
import type { KeyLayout } from '../../keys';
import {
  createDataDrivenCalibrationKeyboard,
  createDataDrivenFirmwareUpgradeKeyboard,
  createDataDrivenKeyMappingKeyboard,
} from './data_driven_builders';
import {
  calibrationPicture,
  firmwareUpgradePicture,
  keyMappingPicture,
  lightingPicture,
} from './picture_table';

/** Each gives the picture of a kind: drawn from the current geometry where that goes, else the 104-key picture. */

export const resolveKeyMappingVariant = async () =>
  (await createDataDrivenKeyMappingKeyboard()) ?? show(keyMappingPicture());

export const resolveFirmwareUpgradeVariant = async () =>
  (await createDataDrivenFirmwareUpgradeKeyboard()) ?? show(firmwareUpgradePicture());

export const resolveCalibrationVariant = async () =>
  (await createDataDrivenCalibrationKeyboard()) ?? show(calibrationPicture());

/** Lighting pictures are whole drawings of their own, since the light editor works on them. */
export const resolveLightVariant = (layout: KeyLayout | undefined) => show(lightingPicture(layout));

/** Pictures get no properties: they read the store. */
const show = (Picture: ComponentType): ReactElement => <Picture />;
