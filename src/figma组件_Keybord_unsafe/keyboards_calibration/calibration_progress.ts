import { appStore } from '../../store';

/** What a calibrated key reports at the least. */
const fullValue = 300;

export interface CalibrationFill {
  /** 0 to 1, from the top edge down */
  part: number;
  opacity: number;
}

const full: CalibrationFill = { part: 1, opacity: 0.8 };
const empty: CalibrationFill = { part: 0, opacity: 0.3 };

/** What the keyboard reported of each key, by key id. */
export const calibrationValues = () =>
  new Map(appStore.state_行程校准.磁轴按键校准数组.map(({ code, 行程值 }) => [code, 行程值]));

/** How far a key is calibrated. A key that got there stays there, whatever it reports later. */
export function calibrationFill(key: string, value = 0): CalibrationFill {
  const { calibratedKeyCodeSet } = appStore;
  if (calibratedKeyCodeSet.has(key)) return full;
  const threshold = appStore.hasFirstFirmware ? 1 : fullValue;
  if (value >= threshold) {
    calibratedKeyCodeSet.add(key);
    return full;
  }
  return value > 0 ? { part: value / threshold, opacity: 0.3 } : empty;
}
