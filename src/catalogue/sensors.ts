/** What a mouse can do thanks to its sensor. */
export interface SensorTraits {
  /** mm */
  liftOffDistances?: string[];
  noMoveCorrection?: boolean;
  /** It is worth the advanced pointer settings, where the chip has them. */
  hasAdvancedSettings?: boolean;
  hasFPS?: boolean;
}

const sensors: Readonly<Record<string, SensorTraits>> = {
  PAW3950: { liftOffDistances: ['0.7', '1', '2'], hasAdvancedSettings: true, hasFPS: true },
  PAW3399: { liftOffDistances: ['1', '2', '3'], hasAdvancedSettings: true },
  PAW3395: { liftOffDistances: ['1', '2'], hasAdvancedSettings: true },
  PAW3335: { liftOffDistances: ['1', '2'] },
  PAW3370: { liftOffDistances: ['1', '2'] },
  PAW3360: { liftOffDistances: ['2', '3'] },
  PAW3330: { liftOffDistances: ['2', '3'] },
  PAW3389: { liftOffDistances: ['2', '3'] },
  PAWS203: { noMoveCorrection: true },
  PAWS205: { noMoveCorrection: true },
  PAW3212: { noMoveCorrection: true },
};

const none: SensorTraits = {};

export const traitsOfSensor = (sensor = ''): SensorTraits => sensors[sensor] ?? none;
