import { loadSaveToMyWorksDialog } from '../../ui_kit';
import { lazyDialog } from '../loading/lazy_dialog';

/** Asks under which name the user keeps a work. */
export const SaveToMyWorksDialog = lazyDialog(
  async () => (await loadSaveToMyWorksDialog()).SaveToMyWorksDialog,
);
