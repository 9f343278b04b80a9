import type { ComponentType } from 'react';
import {
  defaultKeyboardUiInfoModule,
  type KeyboardUiInfo,
  KeyLayout,
  loadKeyboardUiInfo,
  loadKeyboardUiInfoModule,
} from '../../keys';
import { withPrintedCaps } from '../helpers/printed_caps';
import type { PictureUse } from '../keyboards_keyMappings_rt/key_view';
import { languageOfCaps } from './data_driven_builders';
import { forgetPicture, loadPicture } from './picture_cache';

/**
 * The pictures without properties, one for each layout and kind. A picture drawn by hand for one layout would
 * get its entry here and its module in the folder of its kind, under the entry's name.
 */
type Kind = 'KeyMappings_RT' | 'LightSettings' | 'LightCustomization' | 'FirmwareUpgrade' | 'Calibration';

const defaultBoard = KeyLayout.Common104_full;

/** Such as "Keyboard_85_two_columns_LightSettings". */
function pictureName(layout: KeyLayout, kind: Kind): string {
  const member = Object.entries(KeyLayout).find(([, value]) => value === layout)![0];
  return `Keyboard_${member.replace(/^(Common|Special)/, '')}_${kind}`;
}

async function loadDefaultBoard(): Promise<KeyboardUiInfo> {
  const info = await loadKeyboardUiInfoModule(defaultKeyboardUiInfoModule);
  if (!info) throw new Error('The 104-key board cannot be loaded.');
  return info;
}

export const loadKeyMappingPicture = () => loadMappingPicture('KeyMappings_RT', 'keyMappingsRt');
export const loadFirmwareUpgradePicture = () => loadMappingPicture('FirmwareUpgrade', 'firmwareUpgrade');

function loadMappingPicture(kind: Kind, type: PictureUse): Promise<ComponentType> {
  const name = pictureName(defaultBoard, kind);
  return loadPicture(name, async () => {
    const [info, { KeyMappingsRtKeyboard }] = await Promise.all([
      loadDefaultBoard(),
      import('../keyboards_keyMappings_rt/key_mappings_rt_keyboard'),
    ]);
    return () => <KeyMappingsRtKeyboard {...info} type={type} />;
  });
}

export function loadCalibrationPicture(): Promise<ComponentType> {
  const name = pictureName(defaultBoard, 'Calibration');
  return loadPicture(name, async () => {
    const [info, { drawCalibrationPicture }] = await Promise.all([
      loadDefaultBoard(),
      import('../keyboards_calibration/calibration_picture'),
    ]);
    return drawCalibrationPicture(name, info);
  });
}

/** With the keys of the layout, or 104 keys for a layout without geometry. */
export function loadLightingPicture(
  kind: 'LightSettings' | 'LightCustomization',
  layout: KeyLayout = KeyLayout.Unknown,
): Promise<ComponentType> {
  const name = pictureName(layout, kind);
  // Another keyboard may be the current one by the time the board has arrived.
  const language = languageOfCaps();
  const entry = `${name} ${language ?? ''}`;
  return loadPicture(entry, async () => {
    const [board, { drawLightingPicture }] = await Promise.all([
      loadKeyboardUiInfo(layout),
      import('../keyboards_lightSettings/lighting_picture'),
    ]);
    if (!board) forgetPicture(entry);
    const caps = withPrintedCaps(board ?? (await loadDefaultBoard()), language);
    return drawLightingPicture(name, caps, kind === 'LightCustomization');
  });
}
