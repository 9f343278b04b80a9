import type { Housing } from '../firmware';
import type { FactoryKeys } from './factory_keys';

/** Sets of keys and travel values that the keyboard keeps side by side. */
export const PROFILES = 4;

/** What the subjects of one firmware share. */
export interface Board extends Omit<Housing, 'restart'> {
  readonly factoryKeys: FactoryKeys;
  /** Units that a millimetre is counted in. */
  readonly precision?: number;
  /** The profile in use. */
  profile: number;
  /** Boards of internet cafés tell when they were reset there. */
  wasResetByCafe?: boolean;
}

/** How finely the firmware counts travel, unless its board says so. */
export function unitsPerMillimetre({ precision, radioVersion, usbVersion }: Board): number {
  if (precision) return precision;
  const version = radioVersion || usbVersion;
  if (version >= 0x500) return 200;
  return version >= 0x300 ? 100 : 10;
}
