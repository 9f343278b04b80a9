import { reportFault } from '../../common';
import { sleep } from '../../driver_link';
import type { CalibrationCallback } from '../device_object';
import { KeyActionCodec } from '../key_action_codec';
import { cellAt, createOccurrenceCounter } from '../key_cells';
import { number16 } from '../little_endian';
import type { CalibrationSample } from '../types';
import { readList } from './magnetism_read';
import { magnetismOp } from './magnetism_values';
import type { MainKeyboard } from './main_keyboard';
import { packet, sendSetting } from './packets';

const lowTravelTime = 2000;

export const setKeyMagnetismReport = (keyboard: MainKeyboard, on: boolean) =>
  sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_MAGNETISM_REPOR, on ? 1 : 0], 8));

const setLowTravelCalibration = (keyboard: MainKeyboard, on: boolean) =>
  sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_MAGNETISM_CAL, on ? 1 : 0], 8));

const setFullTravelCalibration = (keyboard: MainKeyboard, on: boolean) =>
  sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_MAGNETISM_MAXIMUM_CALIBRATION, on ? 1 : 0], 8));

async function roundIsOver(keyboard: MainKeyboard): Promise<void> {
  while (keyboard._stateJiaoZhunXinXi === 'ing') await sleep(10);
}

/** The latest loop of each keyboard: one that was closed and opened again within a round must not double. */
const latestLoops = new WeakMap<MainKeyboard, object>();

/**
 * Reads the travels of a calibration again and again until it is closed or a reading fails. Nobody awaits
 * it, so no failure leaves it, and no failure keeps it running.
 */
export async function getJiaoZhunXinXiLoop(
  keyboard: MainKeyboard,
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
      callback(await readSamples(keyboard));
    } catch (fault) {
      keyboard._callbackJiaoZhunXinXiMark = false;
      reportFault(fault);
    } finally {
      keyboard._stateJiaoZhunXinXi = 'end';
    }
  }
}

/** The raw travel of every position, empty ones included. */
async function readSamples(keyboard: MainKeyboard): Promise<CalibrationSample[] | undefined> {
  const travels = await readList(keyboard, magnetismOp.calibration, 4, 1);
  const { defaultMatrix } = keyboard;
  if (travels?.length !== defaultMatrix.length / 2) return undefined;
  const countEqualKeys = createOccurrenceCounter();
  return Array.from({ length: defaultMatrix.length / 4 }, (_, position) => {
    const original = KeyActionCodec.matrixToHid(cellAt(defaultMatrix, position));
    return { 磁通量: 0, 行程值: number16(travels, position * 2), original, index: countEqualKeys(original) };
  });
}

/** First the travel of the keys at rest is taken, then that of the keys pressed down. */
export async function setJiaoZhunKaiGuan(
  keyboard: MainKeyboard,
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
