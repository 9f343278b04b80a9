import { english } from './english';
import { french } from './french';
import { frenchA } from './french_a';
import { frenchQ } from './french_q';
import { frenchW } from './french_w';
import { german } from './german';
import { japanese } from './japanese';
import type { KeyLabelMap, LanguageLabels } from './language_labels';
import { russian } from './russian';
import { turkishQ } from './turkish_q';

/** The language printed on a model's caps, whatever language the program speaks. */
export type KeyboardLanguage =
  'english' | 'turkishQ' | 'french' | 'frenchQ' | 'german' | 'frenchW' | 'frenchA' | 'japanese' | 'Russian';

const languages = new Map<string, LanguageLabels>(
  Object.entries({
    english,
    turkishQ,
    french,
    frenchQ,
    german,
    frenchW,
    frenchA,
    japanese,
    Russian: russian,
  } satisfies Record<KeyboardLanguage, LanguageLabels>),
);

const secondKeys = ['KeyB', 'KeyI', 'BracketLeft', 'BracketRight', 'ArrowLeft', 'ArrowRight', 'Space'];

function buildLabels(language: LanguageLabels, twoLine: boolean): KeyLabelMap {
  const { breakAt } = language;
  // Ids come out of shared macros too: one called "constructor" has no label.
  const labels: Record<string, string> = Object.assign(Object.create(null), english.labels, language.labels);
  if (twoLine) {
    if (breakAt) for (const [id, label] of Object.entries(labels)) labels[id] = label.replace(breakAt, '\n');
    Object.assign(labels, language.twoLine);
  }
  for (const id of secondKeys) labels[`${id}_index1`] = labels[id]!;
  const without = [...(language.without ?? []), ...((twoLine && language.withoutTwoLine) || [])];
  for (const id of without) delete labels[id];
  return labels;
}

const builtMaps = new Map<string, KeyLabelMap>();

/** The shared map of a keyboard language; an unknown language gets the English one. */
export function getKeyLabelMap(keyboardLanguage = 'english', twoLine = false): KeyLabelMap {
  const language = languages.has(keyboardLanguage) ? keyboardLanguage : 'english';
  const name = `${language} ${twoLine}`;
  const labels = builtMaps.get(name) ?? buildLabels(languages.get(language)!, twoLine);
  builtMaps.set(name, labels);
  return labels;
}

/** English with the program's extra keys, for pictures that do not follow the keyboard language. */
export const defaultKeyLabels: KeyLabelMap = {
  ...getKeyLabelMap(),
  Powersave: 'PwrSave',
  Search: 'Search',
  Win_l: 'Win_l',
  Open_website: 'Open_website',
  Volume_Brightness: 'Vol_Bri',
  ledMode1: 'M1/M3',
  ledMode2: 'M2/M4',
  SelectAll: 'SelectAll',
  Enter_index1: 'Enter',
  Backspace_index1: 'BackSpace',
};

export const defaultKeyLabelsWrapped: KeyLabelMap = {
  ...getKeyLabelMap('english', true),
  Search: 'Search',
  Win_l: 'Win_l',
  Open_website: 'Open_website',
  Volume_Brightness: 'Vol_Bri',
  Enter_index1: 'Enter',
  Backspace_index1: 'Back\nSpace',
};
