import type { CatalogueRow } from './catalogue_row';

/**
 * Models whose stored key caches are rebuilt when the device reports an internet-café reset. They stand
 * first in the catalogue.
 */
export const extraKeyboardRows: CatalogueRow[] = [];
