import { useEffect } from 'react';
import { busyWith } from './busy';
import { pressLater, whenFree } from './late_presses';

/** What begins something. Releases go through, or a control would stay pressed. */
const beginnings = [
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
 * Refuses pointer and keys while the program is busy. The overlay alone would not do: it is drawn a frame later,
 * and it keeps no key away from the page below it. What the user had begun before is finished: leaving a field is
 * what makes the program busy, and the click that left it and the typing that goes on are meant.
 */
export function useInputLock(): void {
  useEffect(() => {
    for (const type of beginnings) window.addEventListener(type, refuseWhileBusy, { capture: true });
    window.addEventListener('pointerup', finishPress, { capture: true });
    return () => {
      for (const type of beginnings) window.removeEventListener(type, refuseWhileBusy, { capture: true });
      window.removeEventListener('pointerup', finishPress, { capture: true });
    };
  }, []);
}

/**
 * What was pressed while the window was free, and where it lay then: leaving a field redraws the page, which moves
 * controls and replaces what is drawn in them.
 */
let pressed: { control: Element; place: DOMRect } | undefined;

function rememberPress({ target, button }: PointerEvent) {
  if (button !== 0 || !(target instanceof Element)) return;
  const control = target.closest('[data-control], button') ?? target;
  pressed = { control, place: control.getBoundingClientRect() };
}

function refuseWhileBusy(event: Event): void {
  const { target, type } = event;
  // What lies above the overlay says so itself and stays usable.
  if (target instanceof Element && target.closest('[data-above-lock]')) return;
  if (!busyWith()) {
    if (type === 'pointerdown') rememberPress(event as PointerEvent);
    return;
  }
  if (isTypingOn(event)) return;
  if (type === 'pointerdown' && (event as PointerEvent).button === 0) pressLater(event as PointerEvent);
  event.stopImmediatePropagation();
  // The browser's own keys, such as reloading and zooming, stay.
  if (!(event instanceof KeyboardEvent) || isForPage(event)) event.preventDefault();
  if (event instanceof KeyboardEvent && event.key === 'Enter' && type === 'keydown' && isFieldInUse(target)) {
    const { key } = event;
    whenFree(() => target?.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true })));
  }
}

/** The browser would give the click to the overlay, which has come between press and release. */
function finishPress({ clientX, clientY }: PointerEvent): void {
  const press = pressed;
  pressed = undefined;
  if (!press || !busyWith()) return;
  const { left, right, top, bottom } = press.place;
  if (clientX < left || clientX > right || clientY < top || clientY > bottom) return;
  const click = { bubbles: true, cancelable: true, clientX, clientY, detail: 1, view: window };
  whenFree(() => press.control.dispatchEvent(new MouseEvent('click', click)));
}

/** Text goes into the field that has the focus. It means nothing to a device until the field is left. */
const isTypingOn = ({ target, type, key }: Event & { key?: string }) =>
  isFieldInUse(target) &&
  (type === 'beforeinput' || (key !== undefined && (key.length === 1 || editingKeys.includes(key))));

const editingKeys = ['Backspace', 'Delete', 'ArrowLeft', 'ArrowRight', 'Home', 'End', 'Escape'];

const isFieldInUse = (target: EventTarget | null) =>
  target instanceof HTMLInputElement &&
  ['text', 'number'].includes(target.type) &&
  target === document.activeElement;

const isForPage = ({ key, ctrlKey, metaKey, altKey }: KeyboardEvent) =>
  !ctrlKey && !metaKey && !altKey && !/^F\d/.test(key);
