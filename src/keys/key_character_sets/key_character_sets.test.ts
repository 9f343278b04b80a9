/*
 * Checks the picker sets through the chooser: how many cells each language has, their order, their
 * labels and the fallback. Order is tested because the picker shows cells in the order of the
 * object's entries.
 */
import { expect, it } from 'vitest';
import { getKeyCharacterSet, keyNameLabels, keyNameLabelsMac } from './choose_key_character_set';

const cells = (language: string) => {
  const { basic, extended } = getKeyCharacterSet(language);
  return [...Object.entries(basic), ...Object.entries(extended)];
};
const ids = (language: string) => cells(language).map(([id]) => id);

// German has one extended key more than English, MetaRight. Japanese has three more basic and four
// more extended keys.
it.each([
  ['english', 47, 55],
  ['turkishQ', 47, 55],
  ['german', 47, 56],
  ['japanese', 50, 59],
  ['french', 47, 55],
])('offers every %s key once', (language, basic, extended) => {
  const set = getKeyCharacterSet(language);
  expect([Object.keys(set.basic).length, Object.keys(set.extended).length]).toEqual([basic, extended]);
  // An object cannot repeat an id, so this catches one that stands in both basic and extended.
  expect(new Set(ids(language)).size).toBe(basic + extended);
});

it('keeps the order of the cells in each language', () => {
  const order = (language: string, from: string, to: string) => {
    const all = ids(language);
    // The range includes both ends. A missing end id gives indexOf -1, hence an empty range and a
    // failed comparison.
    return all.slice(all.indexOf(from), all.indexOf(to) + 1).join(' ');
  };
  expect(ids('turkishQ')).toEqual(ids('english'));
  expect(order('german', 'MetaLeft', 'ContextMenu')).toBe('MetaLeft MetaRight ContextMenu');
  expect(order('german', 'Numpad9', 'NumLock')).toBe(
    'Numpad9 NumpadDivide NumpadMultiply NumpadSubtract NumpadAdd NumpadDecimal NumLock',
  );
  expect(order('japanese', 'NumpadSubtract', 'NonConvert')).toBe(
    'NumpadSubtract NumpadEnter NumLock KanaMode Convert NonConvert',
  );
  expect(order('french', 'Digit0', 'Slash')).toBe(
    'Digit0 Minus Equal BracketLeft BracketRight Backslash Semicolon Quote Backquote Comma Period Slash',
  );
});

it('names a place on the board, not a character', () => {
  expect(cells('french')[0]).toEqual(['KeyA', 'Q']);
  expect(cells('french').find(([, label]) => label === 'A')).toEqual(['KeyQ', 'A']);
});

it('gives US cells to the languages without a set of their own', () => {
  // Compares identity: the fallback is the same object, not an equal copy.
  expect(getKeyCharacterSet('Russian')).toBe(getKeyCharacterSet('english'));
  expect(getKeyCharacterSet('frenchQ')).toBe(getKeyCharacterSet('english'));
});

it('calls seven keys otherwise on macOS', () => {
  // Walks the US ids, so an id present only in the macOS map would go unnoticed.
  const other = Object.keys(keyNameLabels).filter((id) => keyNameLabels[id] !== keyNameLabelsMac[id]);
  expect(other.sort().join(' ')).toBe('AltLeft AltRight Backspace ControlLeft ControlRight Delete MetaLeft');
});
