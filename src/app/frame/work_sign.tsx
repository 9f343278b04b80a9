import { getStrings } from '../../JSON';
import { appStore } from '../../store';
import { ProgressRing, pageZoom } from '../../ui_kit';
import { longWriteTo } from './long_write';
import './work_sign.css';

/** That the current device is still taking what the user wants of it can be seen on every page. It is in nobody's way. */
export function WorkSign() {
  const device = appStore.getCurrentDevice();
  const write = longWriteTo(device);
  // A device that was turned to is read.
  if (!write && device.waitingKeyEdits.every(({ type }) => type === '切换设备')) return null;
  return (
    <div className={write ? 'work-sign' : 'work-sign of-edits'} style={{ zoom: pageZoom() }}>
      {write ? (
        <>
          <ProgressRing size={22} strokeWidth={4} progress={write.percentage} />
          <b>{write.percentage}%</b>
          <span>{write.text}</span>
        </>
      ) : (
        <>
          <i />
          <span>{getStrings().写入中}</span>
        </>
      )}
    </div>
  );
}
