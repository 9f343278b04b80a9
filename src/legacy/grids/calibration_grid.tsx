/*
 * Draws a keyboard whose keys fill from the bottom as calibration goes on. For each key of the
 * layout the grid looks up its value by code and passes it, with the finished mark, to a cell that
 * turns both into a coloured background.
 */
import type { GridLayout } from '../layouts';
import { KeyCell, KeyGrid } from './key_cell';

export interface CalibrationGridProps {
  layouts: GridLayout;
  calibrationValueList: readonly { code: string; 行程值: number }[];
  /** codes of the keys that are calibrated */
  finishList: readonly string[];
}

/** Keys that fill up as they are calibrated. */
export const CalibrationGrid = ({ layouts, calibrationValueList, finishList }: CalibrationGridProps) => (
  <KeyGrid layouts={layouts}>
    {(place) => {
      // A key without a value yet counts as 0 and shows no fill.
      const value = calibrationValueList.find(({ code }) => code === place.code)?.行程值 ?? 0;
      return (
        <KeyCell key={place.code} place={place}>
          <LegacyCalibrationCell value={value} isFinished={finishList.includes(place.code)} />
        </KeyCell>
      );
    }}
  </KeyGrid>
);

const fullValue = 300;

function LegacyCalibrationCell({ value, isFinished }: { value: number; isFinished: boolean }) {
  // A value of 150 gives 0.5, and 450 is capped at 1. A finished key is full whatever its value.
  const part = isFinished ? 1 : Math.min(1, value / fullValue);
  const colour = isFinished ? 'rgba(0, 200, 83, 0.5)' : 'rgba(255, 64, 64, 0.5)';
  // The second stop at 0 is moved up to the end of the first, which makes a hard edge instead of a
  // fade.
  const background = `linear-gradient(to top, ${colour} ${part * 100}%, transparent 0)`;
  return <div style={{ position: 'absolute', inset: 0, borderRadius: 5, background }} />;
}
