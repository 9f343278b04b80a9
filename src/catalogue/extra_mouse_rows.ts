import type { CatalogueRow } from './catalogue_row';

/** A mouse of internet cafes, which reset it: its stored keys are then discarded. */
// biome-ignore format: one model a line
export const extraMouseRows: CatalogueRow[] = [
  { id: 3338, vid: 0x3151, pid: 0x4026, type: 'mouse', layer: 8, name: 'mouse_pan1080_jandrixm5', displayName: 'Jandrix M5', company: 'Pelandor', sensor: 'PAW3395', dpi: { count: 6, max: 3200, min: 50, delt: 50 }, mouseLayout: 'TessaVikMouselayout7', other: { defaultDPI: [400, 800, 1200, 1600, 2400, 3200], defaultCurrentDPI: 1 } },
];
