import type { MagnetismMode } from '../types';

/** One number for each position, as the keyboard keeps them. */
export interface MagnetismLists {
  options: number[];
  travels: number[];
  liftTravels: number[];
  firePressTravels: number[];
  fireLiftTravels: number[];
  topDeadZoneTravels: number[];
  deadZoneTravels: number[];
  dynamicTravels: number[];
  mt_times: number[];
  bindKeyOriginals: number[];
  axisTypes: number[];
}

/**
 * What a whole write has brought to a keyboard that had told nothing, so that the next one can leave out what is equal.
 */
export interface WrittenMagnetism extends MagnetismLists {
  dksList: MagnetismMode[];
  snapKeys: MagnetismMode[];
}

export const nothingWritten = (): WrittenMagnetism => ({
  options: [],
  travels: [],
  liftTravels: [],
  firePressTravels: [],
  fireLiftTravels: [],
  topDeadZoneTravels: [],
  deadZoneTravels: [],
  dynamicTravels: [],
  mt_times: [],
  bindKeyOriginals: [],
  axisTypes: [],
  dksList: [],
  snapKeys: [],
});
