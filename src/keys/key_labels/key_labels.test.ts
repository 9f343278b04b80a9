/*
 * Checks the finished label maps by language and line mode: their size, sample labels, sharing and
 * the fallback to English.
 */
import { describe, expect, it } from 'vitest';
import { defaultKeyLabels, defaultKeyLabelsWrapped, getKeyLabelMap } from './key_labels';

describe('getKeyLabelMap', () => {
  // The numbers count labels on one line and on two. Japanese leaves out four more ids when there
  // are two lines.
  it.each([
    ['english', 174, 174],
    ['turkishQ', 171, 171],
    ['french', 174, 174],
    ['frenchQ', 174, 174],
    ['german', 174, 174],
    ['frenchW', 174, 174],
    ['frenchA', 174, 174],
    ['japanese', 174, 170],
    ['Russian', 174, 174],
  ])('labels the %s keys, without line breaks where there is one line', (language, oneLine, twoLine) => {
    const labels = getKeyLabelMap(language);
    expect([Object.keys(labels).length, Object.keys(getKeyLabelMap(language, true)).length]).toEqual([
      oneLine,
      twoLine,
    ]);
    expect(Object.values(labels).filter((label) => label.includes('\n'))).toEqual([]);
    // Built maps are kept, so asking again must return the same object.
    expect(getKeyLabelMap(language)).toBe(labels);
  });

  // Covers each way a label arises: 'Num7' breaks after 'Num', KeyI_index1 copies the Turkish
  // KeyI, and Lang1 is removed for two lines. FrenchA keeps 'Num7' whole.
  it.each([
    ['english', 'Numpad7', 'Num7', 'Num\n7'],
    ['english', 'CapsLock', 'CapsLk', 'Caps\nLock'],
    ['english', 'Powersave', '', 'PwrSave'],
    ['turkishQ', 'KeyI_index1', 'ı', 'ı'],
    ['turkishQ', 'NumpadComma', 'Num,', 'Num,'],
    ['turkishQ', 'Digit1', '1 !', '1 !'],
    ['french', 'Space_index1', 'Space', 'Espace'],
    ['frenchQ', 'Digit1', '& 1', '&\n1'],
    ['frenchA', 'Numpad7', 'Num7', 'Num7'],
    ['german', 'NumpadEnter', 'Num↵', 'Num\n↵'],
    ['german', 'AltRight', 'Alt Gr', 'Alt Gr'],
    ['japanese', 'Lang1', '英数', undefined],
    ['Russian', 'IntlBackslash', '> <', '>\n<'],
  ])('in %s shows %s as %j and %j', (language, id, oneLine, twoLine) => {
    expect(getKeyLabelMap(language)[id]).toBe(oneLine);
    expect(getKeyLabelMap(language, true)[id]).toBe(twoLine);
  });

  it('takes English for anything that is not exactly a keyboard language', () => {
    // 'constructor' would be found on a plain object's prototype; the lookup must not take it for
    // a language.
    for (const language of ['russian', 'English', 'constructor', undefined]) {
      expect(getKeyLabelMap(language, true)).toBe(getKeyLabelMap('english', true));
    }
  });
});

it('labels the extra keys for pictures that do not follow the language', () => {
  // Ten entries are laid over the 174 English labels, but three ids were already there, which
  // gives 181.
  expect(Object.keys(defaultKeyLabels)).toHaveLength(181);
  expect(Object.keys(defaultKeyLabelsWrapped)).toHaveLength(178);
  expect(defaultKeyLabels).toMatchObject({ Powersave: 'PwrSave', ledMode2: 'M2/M4' });
});
