import type { System } from './fn_layers';
import type { KeyboardParts } from './keyboard_parts';

/** What the user can change on the keyboard itself. */
export type OwnKeyChange =
  | { profile: number }
  | { system: System }
  | { fnLayer: number }
  | { powerSave: boolean }
  | { reportRate: number }
  | { sleepTimes: number[] }
  /** Seven bytes: effect, speed, brightness, variant with colour code, red, green, blue. */
  | { mainLight: number[] }
  | { sideLight: number[] }
  | { reset: true }
  /** What an internet café does between two guests. */
  | { cafeReset: boolean }
  /** While it is busy the keyboard wants no reports. */
  | { busy: boolean };

/** Makes the change and tells the computer about it, as the keyboard does. */
export function changeByOwnKeys(firmware: KeyboardParts, change: OwnKeyChange): void {
  const { board, settings, lights } = firmware;
  const { values } = settings;
  if ('profile' in change) {
    board.profile = change.profile;
    board.notify(1, change.profile, 0);
  } else if ('system' in change) {
    // The option record counts iOS before Android, unlike the Fn layers.
    values.system = ['win', 'mac', 'ios', 'android'].indexOf(change.system);
    board.notify(3, change.system === 'mac' ? 2 : 0, 0);
  } else if ('fnLayer' in change) {
    values.fnLayer = change.fnLayer;
    board.notify(3, change.fnLayer, 8);
  } else if ('powerSave' in change) {
    values.powerSave = Number(change.powerSave);
    board.notify(3, values.powerSave, 4);
  } else if ('reportRate' in change) {
    values.reportRate = change.reportRate;
    board.notify(2, change.reportRate, 0);
  } else if ('sleepTimes' in change) {
    values.sleepTimes = change.sleepTimes;
    board.notify(19, 0, 0);
  } else if ('mainLight' in change) {
    lights.main = change.mainLight;
    board.notify(4, change.mainLight[0]!, 0);
  } else if ('sideLight' in change) {
    lights.side = change.sideLight;
    board.notify(8, change.sideLight[0]!, 0);
  } else if ('cafeReset' in change) {
    if (change.cafeReset) firmware.reset();
    board.wasResetByCafe = change.cafeReset;
  } else if ('reset' in change) {
    firmware.reset();
    board.notify(13, 0, 0);
  } else {
    board.notify(15, Number(change.busy), 0);
  }
}
