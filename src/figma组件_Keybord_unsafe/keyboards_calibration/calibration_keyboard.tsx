/*
 * Lays a board out as positioned cells straight from its layout, one for each entry of type 'key',
 * and hands each cell the value last reported for it.
 */
import type { KeyboardUiInfo } from '../../keys';
import { useFrameRefresh } from '../../ui_kit';
import { KeyboardPlate } from '../helpers/keyboard_plate';
import { CalibrationKeyCell } from './calibration_key_cell';
import { calibrationValues } from './calibration_progress';

export type CalibrationKeyboardProps = KeyboardUiInfo;

/** The keyboard while it is calibrated: each key fills as it is pressed. */
export function CalibrationKeyboard(info: CalibrationKeyboardProps) {
  useFrameRefresh(true);
  // One map serves the whole render, so each cell gets its value by lookup; a key with no report
  // gets undefined, which calibrationFill counts as 0.
  const values = calibrationValues();
  return (
    <KeyboardPlate info={info}>
      {Object.entries(info.layout).map(([key, { type, x, y, width, height, displayText }]) =>
        type === 'key' ? (
          <CalibrationKeyCell
            key={key}
            keyCode={key}
            keyText={displayText?.[0] || key}
            x={Number(x) || 0}
            y={Number(y) || 0}
            width={Number(width) || 0}
            height={Number(height) || 0}
            calibrationValue={values.get(key)}
          />
        ) : null,
      )}
    </KeyboardPlate>
  );
}
