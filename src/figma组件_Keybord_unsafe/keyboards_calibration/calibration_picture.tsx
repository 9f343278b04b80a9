/*
 * Draws a board's calibration art from its layout and wraps it in a component that sets it on the
 * board's plate.
 */
import type { ComponentType } from 'react';
import type { KeyboardUiInfo } from '../../keys';
import { artCellFactory } from '../../ui_kit';
import { capFontReady } from '../helpers/cap_label';
import { KeyboardPlate } from '../helpers/keyboard_plate';
import { calibrationArt } from './calibration_art';
import { makeCalibrationKeyboard } from './make_calibration_keyboard';

/** The calibration picture of a board that has no geometry of its own. */
export async function drawCalibrationPicture(name: string, info: KeyboardUiInfo): Promise<ComponentType> {
  await capFontReady(info);
  // Made once, outside the returned component: a new component type on each render would make
  // React mount the picture anew.
  const Keys = makeCalibrationKeyboard(artCellFactory({ [name]: calibrationArt(info) })[name]!);
  return () => (
    <KeyboardPlate info={info}>
      <Keys />
    </KeyboardPlate>
  );
}
