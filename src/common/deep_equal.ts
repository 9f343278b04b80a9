type Fields = Record<string, unknown>;

const isByteArray = (value: object): value is Uint8Array => value instanceof Uint8Array;

function equalElements(a: ArrayLike<unknown>, b: ArrayLike<unknown>): boolean {
  if (a.length !== b.length) return false;
  for (let i = 0; i < a.length; i++) if (!deepEqual(a[i], b[i])) return false;
  return true;
}

function equalFields(a: Fields, b: Fields): boolean {
  const names = Object.keys(a);
  if (names.length !== Object.keys(b).length) return false;
  return names.every((name) => Object.hasOwn(b, name) && deepEqual(a[name], b[name]));
}

/**
 * Structural equality of plain data. A field that holds nothing is not a missing field, so whoever
 * builds records to be compared leaves a field out instead of setting it to undefined.
 */
export function deepEqual(a: unknown, b: unknown): boolean {
  if (a === b) return true;
  if (typeof a === 'number' && typeof b === 'number') return Number.isNaN(a) && Number.isNaN(b);
  if (typeof a !== 'object' || typeof b !== 'object' || a === null || b === null) return false;
  if (Array.isArray(a) || Array.isArray(b)) {
    return Array.isArray(a) && Array.isArray(b) && equalElements(a, b);
  }
  // Device buffers reach 100 kB: compared as records, sorting their indexes would stall the page.
  if (isByteArray(a) || isByteArray(b)) return isByteArray(a) && isByteArray(b) && equalElements(a, b);
  return equalFields(a as Fields, b as Fields);
}
