/*
 * Walks two values side by side down to the parts that differ, and gathers what the branches find
 * into one flat record, keyed by the names on the way.
 */
import { deepEqual } from '../../common';

export type Differences = Record<string, string>;

/** The values that differ, by their places. What stands by position is named by its key; some have none. */
export function differences(
  right: unknown,
  wrong: unknown,
  keyNames: string[] = [],
  place = '',
): Differences {
  if (deepEqual(right, wrong)) return {};
  // A list as long as keyNames counts as one by key, even if flat: with names A and B, [1, 2]
  // against [1, 3] is told under 'B'.
  const isByKey = Array.isArray(right) && right.length === keyNames.length;
  if (!isByKey && !(hasParts(right) && hasParts(wrong)))
    return { [place]: `${JSON.stringify(wrong)} in place of ${JSON.stringify(right)}` };
  const [old, now] = [right, wrong] as [Record<string, unknown>, Record<string, unknown>];
  const parts = Object.keys({ ...old, ...now }).map((part) => {
    const name = isByKey ? keyNames[Number(part)] : part;
    return name ? differences(old[part], now[part], keyNames, `${place} ${name}`.trim()) : {};
  });
  return Object.assign({}, ...parts);
}

const isObject = (value: unknown) => typeof value === 'object' && value !== null;
const hasParts = (value: unknown) => isObject(value) && Object.values(value as object).some(isObject);
