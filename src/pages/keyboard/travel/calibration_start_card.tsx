/*
 * Shows the hint for starting a travel calibration, in its wired or wireless wording, with one
 * button to cancel and one to begin. The begin button stays disabled until the store's calibration
 * event has been seen as running.
 */
import { useRef } from 'react';
import { areFullSize, getStrings } from '../../../JSON';
import { appStore } from '../../../store';
import { PlainButton, TextLabel } from '../../../ui_kit';

export function calibrationHint() {
  const { 行程校准提示文本_有线模式, 行程校准提示文本_无线模式 } = getStrings();
  return appStore.isDeviceInWirelessMode ? 行程校准提示文本_无线模式 : 行程校准提示文本_有线模式;
}

interface CalibrationStartCardProps {
  onClick: () => void;
  onCancel: () => void;
}

/** Says what to do, while the keyboard gets ready. */
export function CalibrationStartCard({ onClick, onCancel }: CalibrationStartCardProps) {
  const strings = getStrings();
  const state = appStore.state_行程校准;
  // Latches: once a render has seen the running event, the button stays enabled even if the event
  // changes later.
  const isReady = useRef(false);
  isReady.current ||= state.磁轴按键校准事件 === 'ing_调用中';

  function begin() {
    // The caller's handler runs first, so calibrated keys that it leaves in the store are cleared
    // with the old ones.
    onClick();
    appStore.forgetCalibratedKeys();
    state.磁轴按键校准数组 = [];
  }
  return (
    <div className="calibration-start" style={{ width: areFullSize('texts') ? 400 : 600 }}>
      <TextLabel type="小标题" text={strings.行程校准弹窗标题} />
      <TextLabel type="正文内容" text={calibrationHint()} wrap />
      <div className="calibration-start-buttons">
        <PlainButton text={strings.取消} onClick={onCancel} />
        <PlainButton
          text={isReady.current ? strings.开始校准 : strings.正在启动行程校准}
          disabled={!isReady.current}
          onClick={begin}
        />
      </div>
    </div>
  );
}
