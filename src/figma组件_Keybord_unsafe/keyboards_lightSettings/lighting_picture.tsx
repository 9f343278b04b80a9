import type { ComponentType } from 'react';
import type { KeyboardUiInfo } from '../../keys';
import { artCellFactory } from '../../ui_kit';
import { capFontReady } from '../helpers/cap_label';
import { KeyboardPlate } from '../helpers/keyboard_plate';
import { lightingArt } from './lighting_art';
import { makeLightSettingsKeyboard } from './make_light_settings_keyboard';

/** The lighting picture of a board. */
export async function drawLightingPicture(name: string, info: KeyboardUiInfo): Promise<ComponentType> {
  await capFontReady(info);
  const Keys = makeLightSettingsKeyboard(artCellFactory({ [name]: lightingArt(info) })[name]);
  return () => (
    <KeyboardPlate info={info}>
      <Keys />
    </KeyboardPlate>
  );
}
