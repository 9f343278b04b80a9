/*
 * Guards the key code table with counts and sums, then checks the conversions built on it and the
 * packing of codes into bytes. Many expectations depend on row order, because the converter keeps
 * the first row of a doubled value.
 */
import { describe, expect, it } from 'vitest';
import { bytesToUint32, uint32ToBytes } from './bytes';
import { getKeyIndex, KeyCodeConverter } from './key_code_converter';
import { keyCodeTable } from './key_code_table';

/**
 * A missing code counts as 0, so rows without one can stay in the sum.
 */
const sum = (numbers: (number | undefined)[]) => numbers.reduce<number>((total, n) => total + (n ?? 0), 0);

describe('keyCodeTable', () => {
  it('has every key once and only the empty row without a code', () => {
    expect(keyCodeTable).toHaveLength(168);
    expect(new Set(keyCodeTable.map((row) => row.htmlCode)).size).toBe(168);
    expect(keyCodeTable.filter((row) => row.hidCode <= 0)).toEqual([
      { value: '', scanCode: -1, hidCode: -1, keyCode: undefined, htmlCode: '' },
    ]);
  });

  it('has not been changed by accident', () => {
    const plain = keyCodeTable.filter((row) => row.hidCode > 0 && row.hidCode <= 0xff);
    // Works as a checksum: an intended table edit must update these totals, while two changes that
    // cancel out go unseen.
    expect([
      plain.length,
      sum(plain.map((row) => row.hidCode)),
      sum(keyCodeTable.map((row) => row.keyCode)),
      sum(keyCodeTable.map((row) => row.scanCode)),
    ]).toEqual([134, 9495, 10343, 1006471]);
  });

  it('gives a second key of a kind the codes of the first', () => {
    for (const row of keyCodeTable) {
      // An id without a suffix is compared with itself. A second key whose first is missing fails,
      // since spreading undefined leaves no codes.
      const base = keyCodeTable.find((other) => other.htmlCode === row.htmlCode.replace(/_(index1|2)$/, ''));
      expect({ ...row, htmlCode: '', value: '' }).toEqual({ ...base, htmlCode: '', value: '' });
    }
  });
});

describe('KeyCodeConverter', () => {
  const c = KeyCodeConverter;

  // The index is matched against the end of the id: 135 with 4 finds 'F24'. With 74 and 1 no id
  // ends in 1, so the first row, 'Home', is returned.
  it.each([
    [135, undefined, 'R_IntlBackslash'],
    [135, 4, 'F24'],
    [0x05, undefined, 'KeyB'],
    [0x05, 1, 'KeyB_index1'],
    [0x0300e900, 2, 'AudioVolumeUp_2'],
    [0x0300e900, 1, 'AudioVolumeUp'],
    [0x1e, 1, 'Digit1'],
    [74, 1, 'Home'],
    [50, undefined, 'IntlRo'],
    [-1, undefined, ''],
    [0x7777, 1, undefined],
  ])('finds the id of code %i, index %s', (hidCode, index, htmlCode) => {
    expect(c.hidCodeMapHtmlCode(hidCode, index)).toBe(htmlCode);
  });

  it('takes the first row of a doubled code or label', () => {
    expect(c.keyCodeMapHIDCode(13)).toBe(0x28);
    expect(c.keyCodeMapHIDCode(16)).toBe(0xe1);
    expect(c.keyCodeMapHIDCode(37)).toBe(80);
    expect(c.scanCodeMapHIDCode(0x2b)).toBe(0x31);
    expect(c.hidCodeMapKeyName(0x2c)).toBe('(space)');
    // The first row of code 0x2c is labelled '(space)', so the label 'Space' leads to the second
    // key.
    expect(c.keyNameMapHtmlCode('Space')).toBe('Space_index1');
    expect(c.keyNameMapHtmlCode('Enter')).toBe('Enter');
  });

  it('leads from a label back to the key it was made of', () => {
    for (const { hidCode } of keyCodeTable) {
      // Holds only while the first row of each code is also the first row with its label.
      expect(c.keyNameMapHtmlCode(c.hidCodeMapKeyName(hidCode)!)).toBe(c.hidCodeMapHtmlCode(hidCode));
    }
  });

  it('takes 0 for a value and only a missing argument for none', () => {
    expect(c.scanCodeMapHIDCode(0)).toBe(0x0a010000);
    expect(c.scanCodeMapHIDCode()).toBeUndefined();
    expect(c.keyCodeMapHIDCode()).toBeUndefined();
    // A result of 0 does not tell a missing argument or unknown code from a known one.
    expect([c.hidToKeyCode(), c.hidToKeyCode(0x0a010000), c.hidToKeyCode(0x7777)]).toEqual([0, 0, 0]);
    expect(c.htmlCodeMapHIDCode('')).toBe(-1);
    expect(c.htmlCodeMapHIDCode('SpaceLeft')).toBeUndefined();
  });
});

it('reads the occurrence from "_index" alone', () => {
  expect(['KeyB_index1', 'KeyB_index12', 'KeyB', 'Digit1', 'AudioVolumeUp_2'].map(getKeyIndex)).toEqual([
    1, 12, 0, 0, 0,
  ]);
});

it('turns key codes into cell bytes and back, with their sign', () => {
  for (const bytes of [
    [10, 1, 0, 0],
    [255, 255, 255, 1],
    [0, 0, 0, 0],
  ]) {
    expect(uint32ToBytes(bytesToUint32(bytes))).toEqual(bytes);
  }
  // The first byte is the highest: 255, 255, 255, 1 is 0xffffff01, which is -255 as a signed
  // 32-bit number.
  expect(bytesToUint32([255, 255, 255, 1])).toBe(-255);
  expect(bytesToUint32([1, 2, 3])).toBe(0);
  // 0x100000000 needs a 33rd bit, which is cut off, leaving four zero bytes.
  expect(uint32ToBytes(0x100000000)).toEqual([0, 0, 0, 0]);
});
