import type { Housing } from '../firmware';
import type { FactoryKeys } from './factory_keys';

/** Sets of keys and travel values that the keyboard keeps side by side. */
export const PROFILES = 4;

/** What the subjects of one firmware share. */
export interface Board extends Omit<Housing, 'restart'> {
  readonly factoryKeys: FactoryKeys;
  /** The profile in use. */
  profile: number;
}

/** The version that decides how values are kept. */
export function mainVersion(board: Board): number {
  return board.radioVersion || board.usbVersion;
}
