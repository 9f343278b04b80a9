import { memo } from 'react';
import { appStore } from '../../store';
import { layOutCapLabel } from '../helpers/cap_label';
import { CalibrationCellBox, CalibrationCellLabel, CalibrationCellOverlay } from './calibration_cell';
import { calibrationFill } from './calibration_progress';

export interface CalibrationKeyCellProps {
  keyCode: string;
  keyText: string;
  /** px */
  x: number;
  y: number;
  width: number;
  height?: number;
  className?: string;
  /** as the keyboard reports it */
  calibrationValue?: number;
}

const noFill = { part: 0, opacity: 0 };

/** A key of the calibration picture, filled as far as it is calibrated. */
export function CalibrationKeyCell({ keyCode, calibrationValue, ...cell }: CalibrationKeyCellProps) {
  const isRunning = appStore.state_行程校准.磁轴按键校准事件 !== 'none_调用结束';
  return <FilledCell {...cell} {...(isRunning ? calibrationFill(keyCode, calibrationValue) : noFill)} />;
}

type FilledCellProps = Omit<CalibrationKeyCellProps, 'keyCode' | 'calibrationValue'> & {
  part: number;
  opacity: number;
};

/** The board refreshes with every frame: a key whose fill stays the same is left alone. */
const FilledCell = memo(function FilledCell({ keyText, part, opacity, ...box }: FilledCellProps) {
  const { size } = layOutCapLabel(keyText, box.width || 42, box.height || 42);
  return (
    <CalibrationCellBox {...box}>
      <CalibrationCellOverlay overlayHeightPercent={part * 100} overlayBackgroundOpacity={opacity} />
      <CalibrationCellLabel size={size}>{keyText}</CalibrationCellLabel>
    </CalibrationCellBox>
  );
});
