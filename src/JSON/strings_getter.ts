import { loadStringsTable, noTexts } from './load_strings_table';
import type { StringsTable } from './strings_table';

let readWantedLanguage: () => string | undefined = () => undefined;

/** The texts lie below the store, so the store tells here where the chosen language is kept. */
export function registerLanguageReader(reader: () => string | undefined): void {
  readWantedLanguage = reader;
}

export function getWantedLanguage(): string {
  return readWantedLanguage() || 'cn';
}

/** Sentences that no table has stand in Chinese and English; who reads traditional characters reads both kinds. */
export const readsChinese = (code = getWantedLanguage()): boolean => code === 'cn' || code === 'tw';

/**
 * Makes the one getter of the current table. It answers at once with the table it holds; a changed language
 * is noticed at the next call, loaded beside, and announced with "languageChanged" once it is in place.
 */
export function createStringsGetter(): () => StringsTable {
  let table = noTexts;
  let tableCode: string | undefined;
  let isLoading = false;

  function load(code: string) {
    isLoading = true;
    void loadStringsTable(code).then((loaded) => {
      // Texts of another language are better than none.
      if (loaded !== noTexts) table = loaded;
      tableCode = code;
      isLoading = false;
      setTimeout(() => announce(code), 0);
    });
  }

  return function getStrings() {
    const wanted = getWantedLanguage();
    if (!isLoading && wanted !== tableCode) load(wanted);
    return table;
  };
}

function announce(code: string) {
  if (typeof window === 'undefined') return;
  window.dispatchEvent(new CustomEvent('languageChanged', { detail: code }));
}

export const getStrings = createStringsGetter();
