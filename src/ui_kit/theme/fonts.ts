import koreanLetters from '@fontsource-variable/noto-sans-kr/index.css?url';
// The build gives both sets the names of the one type face, see vite.config.ts.
import '@fontsource-variable/noto-sans-sc/index.css?common';
import chineseLetters from '@fontsource-variable/noto-sans-sc/index.css?url';
import './theme.css';

let arrivals = 0;

/** Grows whenever more of the type face has arrived: texts measured before have other widths now. */
export function fontArrivals() {
  return arrivals;
}

const letters: Partial<Record<string, string>> = {
  cn: chineseLetters,
  tw: chineseLetters,
  jp: chineseLetters,
  kr: koreanLetters,
};
const links = new Map<string, Promise<void>>();

/**
 * The letters of Asia come with the first text of their language: the list of their subsets alone would slow every
 * start. Done when they can be drawn, or cannot be had: the system's own do as well.
 */
export function addLettersOf(language: string): Promise<void> {
  const url = letters[language];
  if (!url) return Promise.resolve();
  if (!links.has(url)) links.set(url, link(url));
  return links.get(url)!;
}

function link(url: string): Promise<void> {
  return new Promise((done) => {
    const element = document.createElement('link');
    element.rel = 'stylesheet';
    element.href = url;
    element.onload = () => {
      awaitFaces();
      done();
    };
    element.onerror = () => {
      // The next text tries again.
      links.delete(url);
      element.remove();
      done();
    };
    // Where two sets have the same character, the later one counts, and that is to be the Chinese.
    if (url === koreanLetters) document.head.prepend(element);
    else document.head.append(element);
  });
}

/**
 * Whoever reads another language may still meet them, in the names of works. The first one to be shown loads a face that
 * claims them all, and has none of them: see vite.config.ts.
 */
const languageOfClaim = { 'U+2E80-2FFF': 'cn', 'U+1100-11FF': 'kr' };

function answerClaim({ unicodeRange }: FontFace) {
  for (const [claim, language] of Object.entries(languageOfClaim))
    if (unicodeRange.toUpperCase().startsWith(claim)) void addLettersOf(language);
}

const awaited = new WeakSet<FontFace>();

/** Safari tells the page of no arrival, and nobody of one that was there before the page listened. So each is asked. */
function awaitFaces() {
  const isTold = 'FontFaceSetLoadEvent' in window;
  for (const face of document.fonts) {
    if (awaited.has(face)) continue;
    awaited.add(face);
    face.loaded.then(
      () => {
        if (!isTold) arrivals += 1;
        answerClaim(face);
      },
      () => {},
    );
  }
}

if (typeof document !== 'undefined') {
  document.fonts.addEventListener('loadingdone', ({ fontfaces }) => {
    arrivals += 1;
    for (const face of fontfaces) answerClaim(face);
  });
  awaitFaces();
  window.addEventListener('languageChanged', (event) => {
    void addLettersOf((event as CustomEvent).detail);
  });
}
