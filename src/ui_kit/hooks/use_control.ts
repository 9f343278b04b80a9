import { useLayoutEffect } from 'react';
import { setAttribute } from '../art/dom_helper';
import type { DivRef } from '../art/use_art_cell';

export interface Control {
  role?: 'button' | 'tab' | 'switch' | 'radio' | 'option' | 'slider';
  /** what a screen reader says where the control shows no text of its own */
  name?: string;
  /** what it says after that */
  description?: string;
  disabled?: boolean;
  /** for buttons that stay down, and for the current tab */
  isCurrent?: boolean;
  /** for switches and radio buttons */
  isChecked?: boolean;
  /** Takes the keys in place of the click that Enter and Space make. */
  onKey?: (event: KeyboardEvent) => void;
}

const keyHandlers = new WeakMap<Element, (event: KeyboardEvent) => void>();

/** Makes a drawn widget a control: it takes the focus, Enter and Space press it, screen readers know it. */
export function useControl(ref: DivRef, control: Control) {
  const { role = 'button', name, description, disabled, isCurrent, isChecked, onKey } = control;
  useLayoutEffect(() => {
    const element = ref.current;
    if (!element) return;
    if (onKey) keyHandlers.set(element, onKey);
    setAttribute(element, 'data-control', '');
    setAttribute(element, 'role', role);
    setAttribute(element, 'tabindex', disabled ? -1 : 0);
    setAttribute(element, 'aria-disabled', Boolean(disabled));
    if (name) setAttribute(element, 'aria-label', name);
    if (description) setAttribute(element, 'aria-description', description);
    if (isCurrent !== undefined)
      setAttribute(element, role === 'tab' ? 'aria-selected' : 'aria-pressed', isCurrent);
    if (isChecked !== undefined) setAttribute(element, 'aria-checked', isChecked);
  });
}

if (typeof window !== 'undefined') {
  window.addEventListener('keydown', awaitOthers, { capture: true });
  window.addEventListener('click', giveFocusBack);
}

/**
 * Pages that record keys listen on the window and cancel what they take. So the control under the focus is
 * pressed last of all, and only by a key that nobody took: listeners run in the order of their adding.
 */
function awaitOthers() {
  window.removeEventListener('keydown', pressFocused);
  window.addEventListener('keydown', pressFocused);
}

function pressFocused(event: KeyboardEvent) {
  const control = event.target;
  if (event.defaultPrevented || !(control instanceof HTMLElement) || !('control' in control.dataset)) return;
  // A control that was switched off keeps the focus it had.
  if (control.ariaDisabled === 'true') return;
  const takeKey = keyHandlers.get(control);
  if (takeKey) return takeKey(event);
  if (event.repeat || (event.key !== 'Enter' && event.key !== ' ')) return;
  event.preventDefault();
  control.click();
}

/**
 * After a click of the pointer the focus goes back to the page, or the next keys typed would press again. A slider keeps
 * it: the arrows move it on from there.
 */
function giveFocusBack(event: MouseEvent) {
  const focused = document.activeElement;
  const isByPointer = event.detail > 0;
  if (!isByPointer || !(focused instanceof HTMLElement)) return;
  if ('control' in focused.dataset && focused.getAttribute('role') !== 'slider') focused.blur();
}
