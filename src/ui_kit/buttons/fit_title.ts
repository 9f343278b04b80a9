import type { CSSProperties } from 'react';
import { domHelper, setStyles } from '../art/dom_helper';
import { fontArrivals } from '../theme/fonts';

const startSize = 16;
const smallestSize = 6;
/** Rather than smaller than this, a title takes two lines where its button is high enough. */
const smallestOnOneLine = 13;
const lineHeight = 1.2;
/** px, above and below two lines */
const margin = 3;

interface Room {
  w?: number;
  h?: number;
  zoom: number;
  style?: CSSProperties;
}

/** What each title was last fitted for. Measuring makes the browser lay the page out, so it is done once. */
const fittedFor = new WeakMap<HTMLElement, string>();

/** Writes the text and lowers its size until it fits the button, on two lines if need be. */
export function fitTitle(title: HTMLElement, text: string, { w, h, zoom, style }: Room) {
  const surroundings = [fontArrivals(), w, h, zoom, window.innerWidth, ...Object.values(style ?? {})];
  const task = `${surroundings.join()} ${text}`;
  if (fittedFor.get(title) === task) return;

  domHelper.setText(title, text);
  // A face without a height of its own would grow with its title.
  const height = h || Number.parseFloat(title.parentElement!.style.minHeight);
  const overflows = () => title.scrollHeight > height || isCutOff(title);
  function shrinkFrom(largest: number) {
    let size = largest;
    title.style.fontSize = `${largest}px`;
    while (size > smallestSize && overflows()) {
      size -= 1;
      title.style.fontSize = `${size * zoom}px`;
    }
    return size;
  }
  setStyles(title, { whiteSpace: 'nowrap', lineHeight: 'normal', textAlign: 'center' });
  const largestOnTwoLines = Math.floor((height - 2 * margin) / (2 * lineHeight));
  if (shrinkFrom(startSize) < Math.min(smallestOnOneLine, largestOnTwoLines)) {
    setStyles(title, { whiteSpace: 'normal', lineHeight });
    shrinkFrom(largestOnTwoLines);
  }
  // A title in a hidden part of the page has no size yet: it is fitted again at the next refresh.
  if (title.clientWidth > 0 || text === '') fittedFor.set(title, task);
}

/** Elements tell their sizes in whole pixels, and a part of one is enough for the dots. */
function isCutOff(title: HTMLElement): boolean {
  if (title.scrollWidth > title.clientWidth) return true;
  const range = document.createRange();
  range.selectNodeContents(title);
  return range.getBoundingClientRect().width > title.getBoundingClientRect().width + 0.01;
}
