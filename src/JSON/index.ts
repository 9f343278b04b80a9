export {
  isLanguageCode,
  type LanguageCode,
  languageCodeOfTag,
  languageCodes,
  languageCodeToDisplayName,
  languageNames,
  languageNameToCode,
  languageTraits,
} from './languages';
export {
  codesWithTable,
  getCachedLanguages,
  loadStringsTable,
  preloadStringsTable,
} from './load_strings_table';
export {
  createStringsGetter,
  getStrings,
  getWantedLanguage,
  readsChinese,
  registerLanguageReader,
} from './strings_getter';
export type { StringsTable } from './strings_table';
export { loadTermsOfUse, useTermsOfUse } from './terms_of_use';
export type { TextKey } from './text_keys';
export { areFullSize, areSideTabsStacked, joinTexts } from './text_layout';
export { sentenceOf, textOf } from './text_of';
export { useLanguage, useLanguageStrings } from './use_language';
