import type { KeyIdentity } from '../../devices';

interface HasKeys {
  /** A device object without it is taken to have each key. */
  findIndexInDefaultMatrix?(code: number, index?: number): number | undefined;
}

/** False for a key or button that the device lacks. */
export const hasKey = (device: HasKeys, { original, index }: KeyIdentity): boolean =>
  !device.findIndexInDefaultMatrix || device.findIndexInDefaultMatrix(original, index) !== undefined;
