import { deepEqual } from '../common';

/** What a device does, value by value. Of one that is missing, nothing is known. */
export type Values = ReadonlyMap<string, unknown>;

/**
 * Whether the device still holds what it held then, or what it was to hold, as far as that is known. Otherwise somebody
 * has set it anew.
 */
export const stillHolds = (now: Values, then: Values, wanted: Values = then): boolean =>
  [...wanted].every(([name, value]) => {
    const [held, former] = [now.get(name), then.get(name)];
    if (held === undefined || former === undefined) return true;
    return deepEqual(held, former) || deepEqual(held, value);
  });
