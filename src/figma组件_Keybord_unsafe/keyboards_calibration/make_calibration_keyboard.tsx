import type { ComponentType } from 'react';
import type { ArtBuilder } from '../../ui_kit';

/** Makes the calibration picture of one keyboard from its art. */
export function makeCalibrationKeyboard(_buildPicture: ArtBuilder): ComponentType {
  throw new Error('not built yet');
}
