import type { ComponentType, ReactElement } from 'react';
import type { KeyLayout } from '../../keys';
import {
  createDataDrivenCalibrationKeyboard,
  createDataDrivenFirmwareUpgradeKeyboard,
  createDataDrivenKeyMappingKeyboard,
} from './data_driven_builders';
import {
  loadCalibrationPicture,
  loadFirmwareUpgradePicture,
  loadKeyMappingPicture,
  loadLightingPicture,
} from './picture_table';

/** Each gives the picture of a kind: drawn from the current geometry where that goes, else the 104-key picture. */

export const resolveKeyMappingVariant = async () =>
  (await createDataDrivenKeyMappingKeyboard()) ?? show(await loadKeyMappingPicture());

export const resolveFirmwareUpgradeVariant = async () =>
  (await createDataDrivenFirmwareUpgradeKeyboard()) ?? show(await loadFirmwareUpgradePicture());

export const resolveCalibrationVariant = async () =>
  (await createDataDrivenCalibrationKeyboard()) ?? show(await loadCalibrationPicture());

/** Lighting pictures are whole drawings of their own, since the light editor works on them. */
export const resolveLightVariant = async (
  kind: 'LightSettings' | 'LightCustomization',
  layout: KeyLayout | undefined,
) => show(await loadLightingPicture(kind, layout));

/** Pictures get no properties: they read the store. */
const show = (Picture: ComponentType): ReactElement => <Picture />;
