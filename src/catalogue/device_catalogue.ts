import type { CatalogueRow } from './catalogue_row';
import { modelRows } from './model_rows';

/**
 * Every known model. Readers take the first row with the wanted id. A built page begins with the ids alone, since all
 * the rows would weigh on every start, and `loadModel` completes a row when its device is found.
 */
export const deviceCatalogue: CatalogueRow[] = modelRows;
