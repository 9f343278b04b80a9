import faces from '@fontsource-variable/noto-sans-sc/index.css?inline';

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

if (typeof document !== 'undefined') installFonts();

function installFonts() {
  const style = document.createElement('style');
  style.id = 'kit-fonts';
  style.textContent = families
    .map(({ name, weights }) =>
      faces
        .replaceAll(/font-family:\s*['"]?Noto Sans SC Variable['"]?/g, `font-family:"${name}"`)
        .replaceAll(/font-weight:\s*100 900/g, `font-weight:${weights}`)
        .replaceAll(/font-display:\s*swap/g, 'font-display:block'),
    )
    .join('\n');
  document.head.append(style);
  document.fonts.addEventListener('loadingdone', () => {
    arrivals += 1;
  });
}
