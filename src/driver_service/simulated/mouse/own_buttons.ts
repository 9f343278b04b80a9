import type { MouseBoard, MouseParts } from './mouse_parts';

/** What the user can change on the mouse itself. */
export type OwnButtonChange =
  | { profile: number }
  | { dpi: number }
  /** By the code that the reports carry. */
  | { reportRate: number }
  /** Effect, slowness, brightness, variant with colour code, red, green, blue. */
  | { light: number[] }
  | { lightIsOn: boolean }
  | { reset: true }
  /** What an internet café does between two guests. */
  | { cafeReset: boolean }
  /** While it is busy the mouse wants no reports. */
  | { busy: boolean };

/** Makes the change and tells the computer about it, as the mouse does. */
export function changeByOwnButtons(mouse: MouseParts, board: MouseBoard, change: OwnButtonChange): void {
  const { light } = mouse;
  if ('profile' in change) {
    mouse.enterProfile(change.profile);
    board.notify(1, change.profile, 0);
  } else if ('dpi' in change) {
    mouse.dpi.choose(mouse.options.get('profile'), change.dpi);
    board.notify(12, change.dpi, 0);
  } else if ('reportRate' in change) {
    mouse.setReportRate(change.reportRate);
    board.notify(2, change.reportRate, 0);
  } else if ('light' in change) {
    mouse.light = { ...light, values: change.light };
    board.notify(4, change.light[0]!, 0);
  } else if ('lightIsOn' in change) {
    mouse.light = { ...light, isOn: change.lightIsOn };
    board.notify(4, light.values[0]!, 0);
  } else if ('reset' in change) {
    mouse.reset();
    board.notify(13, 0, 0);
  } else if ('cafeReset' in change) {
    if (change.cafeReset) mouse.reset();
    board.wasResetByCafe = change.cafeReset;
  } else {
    board.notify(15, Number(change.busy), 0);
  }
}
