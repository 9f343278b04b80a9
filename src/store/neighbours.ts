export interface TrayTexts {
  show: string;
  hide: string;
  exit: string;
}

/** Firmware images of the parts of one device; a part without news is absent. */
export interface FirmwareFiles {
  fw?: Uint8Array;
  fwRF?: Uint8Array;
  fwOled?: Uint8Array;
  fwMled?: Uint8Array;
  fwNordic?: Uint8Array;
  fwFlash?: Uint8Array;
}

export interface FirmwareVersionInfo {
  /** Parts joined by "_": the main version first. */
  version_str: string;
  file_path: string;
}

/**
 * What the store uses of the rooms above it. They register it at start-up; until then nothing is sent, no newer
 * firmware is known and the versions are empty.
 */
export interface StoreNeighbours {
  setMeunText(texts: TrayTexts): void;
  getFwVersion(modelId: number): Promise<{ errCode: number; data?: FirmwareVersionInfo }>;
  downloadAllDevUpgradeFile(info: FirmwareVersionInfo): Promise<FirmwareFiles | undefined>;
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
  getFwVersion: async () => ({ errCode: -1 }),
  downloadAllDevUpgradeFile: async () => undefined,
  versions: { APPVersion: '', IOTVersion: '', IOTMacVersion: '', WebIOTVersion: '', WebIOTMacVersion: '' },
};

export function registerStoreNeighbours(given: Partial<StoreNeighbours>): void {
  Object.assign(neighbours, given);
}
