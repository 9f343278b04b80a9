import { useEffect } from 'react';
import { busyWith } from './busy';

/** What begins something. Releases go through, or a control would stay pressed. */
const beginnings = [
  ...['pointerdown', 'mousedown', 'click', 'dblclick', 'contextmenu', 'dragstart', 'drop'],
  ...['keydown', 'keypress', 'beforeinput', 'paste'],
];

/**
 * Refuses pointer and keys while the program is busy. The overlay alone would not do: it is drawn a frame later,
 * and it keeps no key away from the page below it.
 */
export function useInputLock(): void {
  useEffect(() => {
    for (const type of beginnings) window.addEventListener(type, refuseWhileBusy, { capture: true });
    return () => {
      for (const type of beginnings) window.removeEventListener(type, refuseWhileBusy, { capture: true });
    };
  }, []);
}

function refuseWhileBusy(event: Event): void {
  // What lies above the overlay says so itself and stays usable.
  const isAbove = event.target instanceof Element && event.target.closest('[data-above-lock]');
  if (isAbove || !busyWith()) return;
  event.stopImmediatePropagation();
  // The browser's own keys, such as reloading and zooming, stay.
  if (!(event instanceof KeyboardEvent) || isForPage(event)) event.preventDefault();
}

const isForPage = ({ key, ctrlKey, metaKey, altKey }: KeyboardEvent) =>
  !ctrlKey && !metaKey && !altKey && !/^F\d/.test(key);
