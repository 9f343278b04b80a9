import { useEffect, useState } from 'react';
import { createPortal } from 'react-dom';
import { PageVariantKind, usePageVariant } from '../../../figma组件_Keybord_unsafe';
import { getStrings } from '../../../JSON';
import { appStore, type WJ } from '../../../store';
import { LargeButton, pageZoom, useFrameRefresh, useWindowKeys } from '../../../ui_kit';
import './calibration.css';
import { CalibrationStartCard, calibrationHint } from './calibration_start_card';

/** Lets the user press every key to the bottom, while the keyboard measures the way. */
export function CalibrationOverlay() {
  // The open overlay counts as a busy device, which slows down every page that does not insist.
  useFrameRefresh(true);
  // The page around notices a second later that the run is over, when the next one may have begun.
  const isOpen = appStore.state_行程校准.显示行程校准弹窗;
  return isOpen && createPortal(<CalibrationRun device={appStore.getCurrentDevice()} />, document.body);
}

function CalibrationRun({ device }: { device: WJ }) {
  const picture = usePageVariant(PageVariantKind.Calibration, appStore.getCurrentDeviceId());
  const [isPressing, setPressing] = useState(false);
  // Whatever takes the overlay away, this keyboard must not go on calibrating: another one may be current by then.
  useEffect(() => () => endRun(device), [device]);
  // Every key is pressed here, and none of them may do anything.
  useWindowKeys({});

  function finish() {
    endRun(device);
    appStore.holdWindow(1000);
  }
  const isReady = device.磁轴.磁轴按键校准事件 === 'ing_调用中';
  return (
    <div className="calibration" role="dialog" aria-modal="true" style={{ zoom: pageZoom() }}>
      <div className="calibration-row">
        {isPressing && isReady && <p className="calibration-hint">{calibrationHint()}</p>}
      </div>
      <div className="calibration-picture">
        {picture}
        {!isPressing && (
          <CalibrationStartCard onClick={() => setPressing(true)} onCancel={() => endRun(device)} />
        )}
      </div>
      <div className="calibration-row">
        {isPressing && (
          <LargeButton
            text={getStrings().完成校准}
            disabled={appStore.state_行程校准.确认disabled}
            onClick={finish}
          />
        )}
      </div>
    </div>
  );
}

function endRun({ 磁轴 }: WJ) {
  磁轴.磁轴按键校准事件 = 'none_调用结束';
  磁轴.磁轴按键校准页面是否开启 = false;
  appStore.forgetCalibratedKeys();
}
