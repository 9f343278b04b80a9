import type { CatalogueRow } from './catalogue_row';

/** A row as the built page fetches it. */
export const writeRow = (row: CatalogueRow): string =>
  JSON.stringify(row, (_key, value) => (value instanceof Set ? [...value] : value));

/** JSON knows neither sets, whose fields tell them by their names, nor places without a value. */
export const readRow = (text: string): CatalogueRow =>
  JSON.parse(text, (key, value) => (key.endsWith('CodeSet') ? new Set(value) : (value ?? undefined)));
