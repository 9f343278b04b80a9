export interface TrayTexts {
  show: string;
  hide: string;
  exit: string;
}

/**
 * What the store uses of the rooms above it. They register it at start-up; until then nothing is sent and the
 * versions are empty.
 */
export interface StoreNeighbours {
  setMeunText(texts: TrayTexts): void;
  /** Program version, and the versions of the driver service that the desktop and the web build need. */
  versions: {
    APPVersion: string;
    IOTVersion: string;
    IOTMacVersion: string;
    WebIOTVersion: string;
    WebIOTMacVersion: string;
  };
}

export const neighbours: StoreNeighbours = {
  setMeunText: () => {},
  versions: { APPVersion: '', IOTVersion: '', IOTMacVersion: '', WebIOTVersion: '', WebIOTMacVersion: '' },
};

export function registerStoreNeighbours(given: Partial<StoreNeighbours>): void {
  Object.assign(neighbours, given);
}
