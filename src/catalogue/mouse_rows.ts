/*
 * Declares three mouse tables without rows; spreading them adds nothing.
 */
import type { CatalogueRow } from './catalogue_row';

/** Like `extraKeyboardRows`, for mice. */
export const extraMouseRows: CatalogueRow[] = [];

export const pan1080MouseRows: CatalogueRow[] = [];

export const vq6601MouseRows: CatalogueRow[] = [];
