// The build gives the one type face that ships its names here, see vite.config.ts.
import '@fontsource-variable/noto-sans-sc/index.css';

let arrivals = 0;

/** Grows whenever more of the type face has arrived: texts measured before have other widths now. */
export function fontArrivals() {
  return arrivals;
}

if (typeof document !== 'undefined') {
  document.fonts.addEventListener('loadingdone', () => {
    arrivals += 1;
  });
}
