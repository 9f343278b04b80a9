/*
 * Fills a simulated mouse with random contents that differ from draw to draw. Options and macro
 * slots are written first, then buttons and sensitivity levels for each profile, and last the
 * current profile and the light. Some values go through the methods of the mouse, others straight
 * into the byte arrays of its parts.
 */
import type { Draw } from '../draw';
import { CELL, setWord } from '../protocol';
import type { MouseBoard, MouseParts } from './mouse_parts';

const MACROS = 3;
const MOST_LEVELS = 8;
const [X_VALUES, Y_VALUES, COLOURS] = [8, 24, 40];
const switches = ['lineRepair', 'waveRepair', 'motionSync', 'fps20000', 'angleSnap', 'fps', 'chargingSwitch'];

/** Gives it any memory that a mouse can have. */
export function drawMouse(mouse: MouseParts, { row }: MouseBoard, draw: Draw): void {
  const { options, buttons, dpi, macros } = mouse;
  const profiles = row.layer ?? 1;
  // These two are set by `enterProfile` and `setReportRate` below, which check them.
  const names = Object.keys(options.values()).filter((name) => name !== 'profile' && name !== 'reportRate');
  options.set(
    Object.fromEntries(
      names.map((name) => [name, switches.includes(name) ? draw.number(0, 1) : draw.number(1, 3)]),
    ),
  );
  for (let slot = 0; slot < MACROS; slot += 1) {
    macros.slots[slot]!.set([draw.number(1, 9), 0, 4 + slot, 0x85, 4 + slot, 5]);
  }
  for (let profile = 0; profile < profiles; profile += 1) {
    mouse.enterProfile(profile);
    mouse.setReportRate(draw.oneOf([1, 2, 4, 8]));
    // The first one clicks left.
    for (let button = 1; button < 6; button += 1) {
      const actions = [
        [0, draw.number(224, 231), draw.number(4, 39), 0],
        [0, 0, 0, 0],
        [9, draw.number(0, 2), draw.number(0, MACROS - 1), 0],
        [3, 0, 182, 0],
        [0, 0, 227, draw.oneOf([45, 46])],
        [20, 0, draw.number(0, 2), 0],
      ];
      if (draw.isSo(0.6)) buttons.cells[profile]!.set(draw.oneOf(actions), button * CELL);
    }
    const levels = dpi.profiles[profile]!;
    const count = draw.number(1, Math.min(row.dpi?.count ?? MOST_LEVELS, MOST_LEVELS));
    // Clears all behind the first bytes, so that levels from `count` on hold zeros.
    levels.fill(0, X_VALUES);
    // The chosen level counts from 0 and stays below the count: with 3 levels it is 0, 1 or 2.
    levels.set([draw.number(0, count - 1), count], 2);
    for (let level = 0; level < count; level += 1) {
      for (const values of [X_VALUES, Y_VALUES])
        setWord(levels, values + 2 * level, 50 * draw.number(1, 100));
      levels.set([draw.number(0, 255), draw.number(0, 255), 9], COLOURS + 3 * level);
    }
  }
  // The loop left the last profile entered.
  mouse.enterProfile(draw.number(0, profiles - 1));
  mouse.light = { isOn: draw.isSo(0.5), values: [1, 1, 2, 7, 10, 20, 30] };
}
