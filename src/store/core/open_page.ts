import type { AppStore } from '../app_store_shape';
import { type PageName, slotOfPage } from '../pages';

/** The page that the frame shows, opened and asked for by its name. */
export interface OpenPage {
  /** Its slot in the menu of the current device. */
  currentHomePageIndex: number;
  /** A device that lacks the page stays where it is. */
  openPage: (name: PageName) => void;
  isPageOpen: (name: PageName) => boolean;
}

export const createOpenPage = (store: AppStore): OpenPage => ({
  currentHomePageIndex: 0,
  openPage(name) {
    store.currentHomePageIndex = slotOfPage(name) ?? store.currentHomePageIndex;
  },
  isPageOpen: (name) => store.currentHomePageIndex === slotOfPage(name),
});
