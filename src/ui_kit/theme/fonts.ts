import chineseFaces from '@fontsource-variable/noto-sans-sc/index.css?inline';

/**
 * The one type face that ships, under the names that widgets and sprites use. It comes in a hundred subsets,
 * and the browser fetches those alone whose characters a page shows.
 */
const families = [
  { name: 'Source Han Sans SC', weights: '400 500' },
  { name: 'SourceHanSansSC-Regular-2', weights: '400' },
  { name: 'SourceHanSansSC-Medium-2', weights: '500' },
];

let arrivals = 0;

/** Grows whenever more of the type face has arrived: texts measured before have other widths now. */
export function fontArrivals() {
  return arrivals;
}

let koreanLetters: Promise<void> | undefined;

/** Its Korean letters come with the first Korean text: the list of their subsets alone would slow every start. */
export function addKoreanLetters(): Promise<void> {
  koreanLetters ??= import('@fontsource-variable/noto-sans-kr/index.css?inline').then(
    ({ default: koreanFaces }) => installFaces(koreanFaces),
    () => {
      // The system's own letters do as well, and the next Korean text tries again.
      koreanLetters = undefined;
    },
  );
  return koreanLetters;
}

if (typeof document !== 'undefined') {
  installFaces(chineseFaces);
  document.fonts.addEventListener('loadingdone', () => {
    arrivals += 1;
  });
  window.addEventListener('languageChanged', (event) => {
    if ((event as CustomEvent).detail === 'kr') void addKoreanLetters();
  });
}

/** First in the page: where two sets have the same character, the later one counts, and that is the Chinese. */
function installFaces(faces: string) {
  const style = document.createElement('style');
  style.textContent = families
    .map(({ name, weights }) =>
      faces
        .replaceAll(/font-family:\s*['"]?Noto Sans \w+ Variable['"]?/g, `font-family:"${name}"`)
        .replaceAll(/font-weight:\s*100 900/g, `font-weight:${weights}`)
        .replaceAll(/font-display:\s*swap/g, 'font-display:block'),
    )
    .join('\n');
  document.head.prepend(style);
}
