import { KeyLayout } from '../keys';
import type { CatalogueRow } from './catalogue_row';
import { deviceCatalogue } from './device_catalogue';
import { readRow } from './row_file';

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

/** To be waited for before anyone reads the row of a model. It rejects while the row cannot be had. */
export async function loadModel(id: number): Promise<void> {
  const row = rowsById.get(id);
  if (!row || row.name) return;
  const answer = await fetch(`models/${id}.json`);
  if (!answer.ok) throw new Error(`The data of the model ${id} cannot be had.`);
  Object.assign(row, readRow(await answer.text()));
}
