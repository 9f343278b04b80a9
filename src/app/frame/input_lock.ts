import { appStore } from '../../store';
import { busyWith } from './busy';

/** What begins something. Releases go through, or a control would stay pressed. */
export const beginnings = [
  'pointerdown',
  'mousedown',
  'click',
  'dblclick',
  'contextmenu',
  'dragstart',
  'drop',
  'keydown',
  'keypress',
  'beforeinput',
  'paste',
];

/**
 * Refuses pointer and keys while the window is locked. The overlay alone would not do: it is drawn a frame later, and it
 * keeps no key away from the page below it.
 */
export function refuseWhileLocked(event: Event): void {
  const { target, type } = event;
  // What lies above the overlay says so itself and stays usable.
  if (target instanceof Element && target.closest('[data-above-lock]')) return;
  // Other screens than the frame need no device.
  if (appStore.isShowDeviceRecoveryPage || appStore.isShowWelcomePage || !busyWith()) return;
  const field = fieldInUse();
  const isEnter = type === 'keydown' && (event as KeyboardEvent).key === 'Enter';
  // A number that was begun is typed to its end, and the next one goes to its own field.
  if (field && field === target && !isEnter) return;
  event.stopImmediatePropagation();
  // The browser's own keys, such as reloading and zooming, stay.
  if (!(event instanceof KeyboardEvent) || isForPage(event)) event.preventDefault();
  if (isEnter || type === 'pointerdown') field?.blur();
}

function fieldInUse(): HTMLInputElement | undefined {
  const { activeElement: field } = document;
  return field instanceof HTMLInputElement && ['text', 'number'].includes(field.type) ? field : undefined;
}

const isForPage = ({ key, ctrlKey, metaKey, altKey }: KeyboardEvent) =>
  !ctrlKey && !metaKey && !altKey && !/^F\d/.test(key);
