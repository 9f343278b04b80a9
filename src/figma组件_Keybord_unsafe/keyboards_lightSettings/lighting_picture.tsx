/*
 * Prepares a board's lighting picture and gives back a component without properties, which sets
 * the keys on their plate.
 */
import type { ComponentType } from 'react';
import type { KeyboardUiInfo } from '../../keys';
import { artCellFactory } from '../../ui_kit';
import { capFontReady } from '../helpers/cap_label';
import { KeyboardPlate } from '../helpers/keyboard_plate';
import { lightingArt } from './lighting_art';
import { makeLightSettingsKeyboard } from './make_light_settings_keyboard';

/** The lighting picture of a board; that of the light editor is painted. */
export async function drawLightingPicture(
  name: string,
  info: KeyboardUiInfo,
  isPainted: boolean,
): Promise<ComponentType> {
  // Awaited first, because lightingArt lays out the cap labels as it builds the drawing.
  await capFontReady(info);
  // Made once, outside the component below: a new type at each render would remount the keys.
  const Keys = makeLightSettingsKeyboard(artCellFactory({ [name]: lightingArt(info) })[name]!, isPainted);
  return () => (
    <KeyboardPlate info={info}>
      <Keys />
    </KeyboardPlate>
  );
}
