/*
 * Gives a component the texts of the interface language and renders it again when the window
 * receives `languageChanged`. The table is read anew at each render; the state held here causes
 * those renders and reports the language code and the loading.
 */
import { useCallback, useEffect, useState } from 'react';
import type { LanguageCode } from './languages';
import { getCachedLanguages, preloadStringsTable } from './load_strings_table';
import { getStrings, getWantedLanguage } from './strings_getter';

/** Texts for a component that must follow a change of language by itself. */
export function useLanguage() {
  const wanted = getWantedLanguage() as LanguageCode;
  const [currentLanguage, setCurrentLanguage] = useState<LanguageCode>(wanted);
  const [isLoading, setIsLoading] = useState(false);

  // The wanted code may also differ at a render that no event caused; the state then catches up.
  useEffect(() => setCurrentLanguage(wanted), [wanted]);

  // React skips a render when a state gets the value it already has; a raised count never is.
  const [, setAnnounced] = useState(0);
  useEffect(() => {
    function follow(event: Event) {
      setCurrentLanguage((event as CustomEvent<LanguageCode>).detail);
      // The code may be the one already shown while its table has only now arrived.
      setAnnounced((count) => count + 1);
    }
    window.addEventListener('languageChanged', follow);
    return () => window.removeEventListener('languageChanged', follow);
  }, []);

  const strings = getStrings();
  // An empty text counts as missing, so the fallback and then the key take its place. The function
  // stays the same as long as the table object does.
  const getString = useCallback(
    (key: string, fallback?: string) => strings[key] || fallback || key,
    [strings],
  );

  const loadLanguage = useCallback(async (code: string) => {
    setIsLoading(true);
    await preloadStringsTable(code);
    setIsLoading(false);
  }, []);

  return { currentLanguage, isLoading, strings, getString, loadLanguage, getCachedLanguages };
}

export function useLanguageStrings() {
  const { strings, getString } = useLanguage();
  return { strings, getString };
}
