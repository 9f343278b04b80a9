import { reportFault } from '../../common';
import { sleep } from '../../driver_link';
import type { CalibrationCallback, KeyboardDevice } from '../device_object';
import { KeyActionCodec } from '../key_action_codec';
import { cellAt, createOccurrenceCounter } from '../key_cells';
import type { CalibrationSample } from '../types';
import { packet, type Speaks, sendSetting } from './packets';

/** The loop that reads the travels of the keys while they are calibrated. */
export interface CalibrationLoop {
  /** The loop runs while true. */
  _callbackJiaoZhunXinXiMark: boolean;
  /** "ing" while a round of it reads. */
  _stateJiaoZhunXinXi: 'ing' | 'end';
  /** One sample for each position, empty ones included. */
  _getJiaoZhunXinXi(): Promise<CalibrationSample[] | undefined>;
}

const lowTravelTime = 2000;

export const setKeyMagnetismReport = (keyboard: Speaks<'SET_MAGNETISM_REPOR'>, on: boolean) =>
  sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_MAGNETISM_REPOR, on ? 1 : 0], 8));

const setLowTravelCalibration = (keyboard: Speaks<'SET_MAGNETISM_CAL'>, on: boolean) =>
  sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_MAGNETISM_CAL, on ? 1 : 0], 8));

const setFullTravelCalibration = (keyboard: Speaks<'SET_MAGNETISM_MAXIMUM_CALIBRATION'>, on: boolean) =>
  sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_MAGNETISM_MAXIMUM_CALIBRATION, on ? 1 : 0], 8));

async function roundIsOver(keyboard: CalibrationLoop): Promise<void> {
  while (keyboard._stateJiaoZhunXinXi === 'ing') await sleep(10);
}

/** The latest loop of each keyboard: one that was closed and opened again within a round must not double. */
const latestLoops = new WeakMap<CalibrationLoop, object>();

/**
 * Reads the travels of a calibration again and again until it is closed or a reading fails. Nobody awaits
 * it, so no failure leaves it, and no failure keeps it running.
 */
export async function getJiaoZhunXinXiLoop(
  keyboard: CalibrationLoop,
  open: boolean,
  callback: CalibrationCallback = () => {},
): Promise<void> {
  const loop = {};
  latestLoops.set(keyboard, loop);
  keyboard._callbackJiaoZhunXinXiMark = open;
  if (!open) return;
  await roundIsOver(keyboard);
  while (keyboard._callbackJiaoZhunXinXiMark && latestLoops.get(keyboard) === loop) {
    keyboard._stateJiaoZhunXinXi = 'ing';
    try {
      callback(await keyboard._getJiaoZhunXinXi());
    } catch (fault) {
      keyboard._callbackJiaoZhunXinXiMark = false;
      reportFault(fault);
    } finally {
      keyboard._stateJiaoZhunXinXi = 'end';
    }
  }
}

/** Names the travels of all positions by their keys. */
export function toSamples(
  defaultMatrix: ArrayLike<number>,
  travels: readonly number[],
): CalibrationSample[] | undefined {
  if (travels.length !== defaultMatrix.length / 4) return undefined;
  const countEqualKeys = createOccurrenceCounter();
  return travels.map((行程值, position) => {
    const original = KeyActionCodec.matrixToHid(cellAt(defaultMatrix, position));
    return { 磁通量: 0, 行程值, original, index: countEqualKeys(original) };
  });
}

type Calibrates = CalibrationLoop &
  Speaks<'SET_MAGNETISM_CAL' | 'SET_MAGNETISM_MAXIMUM_CALIBRATION'> &
  Pick<KeyboardDevice, 'getJiaoZhunXinXiLoop'>;

/** First the travel of the keys at rest is taken, then that of the keys pressed down. */
export async function setJiaoZhunKaiGuan(
  keyboard: Calibrates,
  on: boolean,
  callback?: CalibrationCallback,
): Promise<void> {
  keyboard._callbackJiaoZhunXinXiMark = false;
  await roundIsOver(keyboard);
  if (on) {
    await setLowTravelCalibration(keyboard, true);
    await sleep(lowTravelTime);
    await setLowTravelCalibration(keyboard, false);
  }
  await setFullTravelCalibration(keyboard, on);
  void keyboard.getJiaoZhunXinXiLoop(on, callback);
}
