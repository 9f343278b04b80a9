import { KeyLayout } from '../keys';
import { bootHelpRows } from './boot_help_rows';
import type { CatalogueRow } from './catalogue_row';
import { extraKeyboardRows } from './extra_keyboard_rows';
import { extraMouseRows, pan1080MouseRows, vq6601MouseRows } from './mouse_rows';
import { universalDeviceRows } from './universal_device_rows';
import { vq5088KeyboardRows } from './vq5088_keyboard_rows';

/** Every known model. Readers take the first row with the wanted id, so the order decides. */
export const deviceCatalogue: CatalogueRow[] = [
  ...extraKeyboardRows,
  ...extraMouseRows,
  ...bootHelpRows,
  ...vq5088KeyboardRows,
  ...universalDeviceRows,
  ...pan1080MouseRows,
  ...vq6601MouseRows,
];

const rowsById = new Map<number, CatalogueRow>();
for (const row of deviceCatalogue) if (!rowsById.has(row.id)) rowsById.set(row.id, row);

/** The catalogue's own row of a model id: a change to it is seen by everyone. */
export function getSupportDevById(id: number): CatalogueRow | undefined {
  return rowsById.get(id);
}

/** `Unknown` for a model that no row tells a layout of. */
export function getKeyLayoutByDeviceId(id: number | undefined): KeyLayout {
  return (id ? rowsById.get(id)?.keyLayout : undefined) ?? KeyLayout.Unknown;
}
