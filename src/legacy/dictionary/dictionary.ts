import { getCachedLanguages, type LanguageCode, loadStringsTable } from '../../JSON';
import { legacyKeys } from './keys';
import { olderWording } from './older_wording';
import { ownTexts } from './own_texts';

const languages = ['cn', 'tw', 'jp', 'en', 'kr', 'de', 'fr'] as const satisfies LanguageCode[];
type LegacyLanguage = (typeof languages)[number];

/** The texts of one language by their keys. */
export type LegacyStrings = Readonly<Record<string, string | undefined>>;

const tables = await Promise.all(languages.map(loadStringsTable));
// A table that cannot be had is replaced by that of another language.
const missing = languages.filter((code) => !getCachedLanguages().includes(code));
if (missing.length > 0) throw new Error(`The texts of these languages cannot be had: ${missing.join(', ')}`);

function textOf(key: string, language: LegacyLanguage): string {
  const place = languages.indexOf(language);
  const older = language === 'cn' ? olderWording[key] : undefined;
  const text = ownTexts[key]?.[place] ?? older ?? tables[place]![key];
  if (!text) throw new Error(`The older interface has no text "${key}" in ${language}`);
  return text;
}

const entryOf = (key: string) =>
  Object.fromEntries(languages.map((code) => [code, textOf(key, code)])) as Record<LegacyLanguage, string>;

export const legacyDictionary: Readonly<Record<string, Readonly<Record<LegacyLanguage, string>>>> =
  Object.fromEntries(legacyKeys.map((key) => [key, entryOf(key)]));

/** Looked up with names from outside, which may be those of what every object has. */
const views = new Map<string, LegacyStrings>(
  languages.map((code) => {
    const texts = legacyKeys.map((key) => [key, legacyDictionary[key]![code]]);
    return [code, Object.assign(Object.create(null), Object.fromEntries(texts))];
  }),
);

export const viewOf = (code: string): LegacyStrings | undefined => views.get(code);
