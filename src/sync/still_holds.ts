import { deepEqual } from '../common';

/** What a device does, value by value. That there is nothing is a value as well; one that is missing is not known. */
export type Values = ReadonlyMap<string, unknown>;

/**
 * Whether the device still holds what it held then, or what it was to hold, as far as that is known. Otherwise somebody
 * has set it anew. Of several tries, an earlier one may have left what the last one has met.
 */
export const stillHolds = (now: Values, then: Values, wanted: Values = then, met: Values = then): boolean =>
  [...wanted].every(([name, value]) => {
    const [held, former] = [now.get(name), then.get(name)];
    const isUnknown = [held, former, value].includes(undefined);
    return isUnknown || [former, value, met.get(name)].some((state) => deepEqual(held, state));
  });
