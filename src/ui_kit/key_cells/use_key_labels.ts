import { getKeyCharacterSet, getKeyLabelMap, type KeyLabelMap } from '../../keys';
import { surroundings } from '../surroundings';

/** The key-cap labels in the language of the current keyboard, on one line and on two. */
export function useKeyLabels() {
  return labelsOf(surroundings.keyboardLanguage);
}

/** A key without a label is shown by its id. */
export function labelOfKey(keyCode = ''): string {
  return labelsOf(surroundings.keyboardLanguage).multilingualKeyCodeDisplayText[keyCode] || keyCode;
}

/** The characters that a key picker offers for the current keyboard. */
export function useKeyCharacterSet() {
  return charactersOf(surroundings.keyboardLanguage);
}

const labelsOf = once((language) => ({
  multilingualKeyCodeDisplayText: getKeyLabelMap(language),
  multilingualKeyCodeToDisplayText_wrap: getKeyLabelMap(language, true),
}));

const charactersOf = once((language) => {
  const { basic, extended } = getKeyCharacterSet(language);
  const all: KeyLabelMap = { ...basic, ...extended };
  return { multilingualKeyCodeCellText: { basic, extended, all } };
});

/** One result for each keyboard language, which every cell of every picker shares. */
function once<Result>(make: (language: string) => Result): (language: string) => Result {
  const made = new Map<string, Result>();
  return (language) => {
    if (!made.has(language)) made.set(language, make(language));
    return made.get(language)!;
  };
}
