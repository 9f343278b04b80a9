import { appStore } from '../../../store';
import { DialogShell } from '../../../ui_kit';
import { NotBuiltYet } from '../page_parts/not_built_yet';

/** Opens the overlay, and asks the keyboard to get ready. */
export function startCalibration() {
  appStore.state_行程校准.显示行程校准弹窗 = true;
  appStore.state_行程校准.磁轴按键校准事件 = 'start_开始调用';
}

/** Ends the run, or a keyboard would go on calibrating. */
export function endCalibration() {
  appStore.state_行程校准.磁轴按键校准事件 = 'none_调用结束';
  appStore.state_行程校准.显示行程校准弹窗 = false;
}

export function CalibrationOverlay() {
  return (
    <DialogShell onClose={endCalibration}>
      <NotBuiltYet />
    </DialogShell>
  );
}
