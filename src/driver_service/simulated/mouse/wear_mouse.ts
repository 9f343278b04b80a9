import { CELL } from '../protocol';
import type { MouseBoard, MouseParts } from './mouse_parts';

const REPORT_RATES = [2, 4];
const SWITCHES_OF_ALL_KINDS = 0b11;
/** A control that no program has a name for. */
const NAMELESS = [21, 9, 9, 0];

/** Leaves nothing as the factory made it, and no profile like another. */
export function wearMouse(mouse: MouseParts, { row }: MouseBoard): void {
  const { options, buttons, dpi, macros, guns } = mouse;
  const settings = Object.entries(options.values()).filter(([name]) => name !== 'profile');
  options.set(
    Object.fromEntries(
      settings.map(([name, value]) => [name, name === 'flags' ? SWITCHES_OF_ALL_KINDS : value + 1]),
    ),
  );
  for (let profile = 0; profile < (row.layer ?? 1); profile += 1) {
    mouse.enterProfile(profile);
    mouse.setReportRate(REPORT_RATES[profile % REPORT_RATES.length]!);
    buttons.cells[profile]!.set([0, 224, 6 + profile, 0], 3 * CELL);
    buttons.cells[profile]!.set([9, 1, 1, 0], 4 * CELL);
    // One stands on a button, and one where most models have none.
    for (const place of [5, 11]) buttons.cells[profile]!.set(NAMELESS, place * CELL);
    const levels = dpi.profiles[profile]!;
    levels[2] = 1;
    levels[8]! += 50 + profile;
  }
  mouse.light = { isOn: true, values: [1, 1, 2, 7, 10, 20, 30] };
  macros.slots[1]!.set([2, 0, 4, 0x85, 4, 5]);
  guns.tables[2]!.set([5, 1, 2, 6, 3, 4]);
}
