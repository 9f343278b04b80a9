/** The travel resolution that a magnetic keyboard reports. */
export enum TravelPrecision {
  Precision001,
  Precision0005,
  Precision0001,
}

/** mm */
export const defaultMaxTravel = 3.3;

export const defaultKeyColor = 0;

/** Local-storage prefixes, followed by "_" and the model id: the key map of a model, the recoil tables of a mouse. */
export const DeviceTest_02 = 'DeviceTest_02';
export const DeviceGun = 'DeviceGun';
