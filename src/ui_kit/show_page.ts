import { options } from 'preact';
import type { ReactNode } from 'react';
import { createRoot } from 'react-dom/client';
import { measureInPagePx } from './measure_in_page_px';
import { type Surroundings, surroundWith } from './surroundings';

/**
 * Fills an element of the document, for good, once the module that asks has run to its end. All widgets get what they
 * need of the store from here. Effects run with the render that brings them: later, as they would by themselves, they
 * would undo what a quick hand has typed or pressed meanwhile.
 */
export function showPage(place: HTMLElement, store: Surroundings, content: ReactNode) {
  surroundWith(store);
  options.requestAnimationFrame = queueMicrotask;
  measureInPagePx();
  queueMicrotask(() => createRoot(place).render(content));
}
