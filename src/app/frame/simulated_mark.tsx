import { isSimulated } from '../../driver_link';
import { getStrings } from '../../JSON';
import type { WJ } from '../../store';
import './simulated_mark.css';

/** Stands wherever a device is named: what is set on a simulated one reaches no real one. */
export const SimulatedMark = ({ device }: { device: WJ }) =>
  isSimulated(device.deviceType) ? <span className="simulated-mark">{getStrings().模拟设备}</span> : null;
