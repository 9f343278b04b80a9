/*
 * Pins structural equality by a table of pairs, and then the two key searches that are built on
 * it.
 */
import { describe, expect, it } from 'vitest';
import { deepEqual } from './deep_equal';
import { findKeyByValue, findNumericKeyByValue } from './find_key';

describe('deepEqual', () => {
  it.each([
    [{ a: 1, b: [2, { c: null }] }, { b: [2, { c: null }], a: 1 }, true],
    [{ a: 1 }, { a: 1, b: undefined }, false],
    [{ a: undefined }, { b: undefined }, false],
    [[1, [2, 3]], [1, [2, 3]], true],
    [[1, 2], [1, 2, 3], false],
    [[], {}, false],
    [{}, null, false],
    [null, undefined, false],
    [Number.NaN, Number.NaN, true],
    [0, -0, true],
    [1, '1', false],
    [new Uint8Array([1, 2]), new Uint8Array([1, 2]), true],
    [new Uint8Array([1, 2]), new Uint8Array([1, 3]), false],
    [new Uint8Array([1, 2]), [1, 2], false],
  ])('of %j and %j is %s, both ways', (a, b, equal) => {
    // Equal field counts are not enough: { a: undefined } and { b: undefined } have one field each
    // and differ only by name.
    expect([deepEqual(a, b), deepEqual(b, a)]).toEqual([equal, equal]);
  });
});

it('finds the first key with an equal value', () => {
  // Integer-like keys are listed in ascending order whatever the literal says, here 3, 5, 7, none,
  // so '3' is met before '5'.
  const cells = { 7: [1, 2], 3: [0, 1], 5: [0, 1], none: [] };
  expect(findKeyByValue(cells, [0, 1])).toBe('3');
  expect(findNumericKeyByValue(cells, [1, 2])).toBe(7);
  expect(findKeyByValue(cells, [0])).toBeUndefined();
  expect(findNumericKeyByValue(cells, [0])).toBeUndefined();
});
