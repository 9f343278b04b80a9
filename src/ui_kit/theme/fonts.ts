import koreanFaces from '@fontsource-variable/noto-sans-kr/index.css?url';
// The build gives both sets the names of the one type face, see vite.config.ts.
import '@fontsource-variable/noto-sans-sc/index.css';

let arrivals = 0;

/** Grows whenever more of the type face has arrived: texts measured before have other widths now. */
export function fontArrivals() {
  return arrivals;
}

let hasKoreanLetters = false;

/** Its Korean letters come with the first Korean text: the list of their subsets alone would slow every start. */
export function addKoreanLetters(): void {
  if (hasKoreanLetters) return;
  hasKoreanLetters = true;
  const link = document.createElement('link');
  link.rel = 'stylesheet';
  link.href = koreanFaces;
  // The system's own letters do as well, and the next Korean text tries again.
  link.onerror = () => {
    hasKoreanLetters = false;
    link.remove();
  };
  // Where two sets have the same character, the later one counts, and that is to be the Chinese.
  document.head.prepend(link);
}

if (typeof document !== 'undefined') {
  document.fonts.addEventListener('loadingdone', () => {
    arrivals += 1;
  });
  window.addEventListener('languageChanged', (event) => {
    if ((event as CustomEvent).detail === 'kr') addKoreanLetters();
  });
}
