import { deepEqual } from './deep_equal';

/** The first key, in the record's key order, whose value equals `value`. */
export function findKeyByValue(
  record: Readonly<Record<string, unknown>>,
  value: unknown,
): string | undefined {
  return Object.keys(record).find((key) => deepEqual(record[key], value));
}

export function findNumericKeyByValue(
  record: Readonly<Record<string, unknown>>,
  value: unknown,
): number | undefined {
  const key = findKeyByValue(record, value);
  return key === undefined ? undefined : Number(key);
}
