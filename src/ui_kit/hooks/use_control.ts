import { useLayoutEffect } from 'react';
import { setAttribute } from '../art/dom_helper';
import type { DivRef } from '../art/use_art_cell';

export interface Control {
  role?: 'button' | 'tab' | 'switch' | 'radio' | 'option';
  /** what a screen reader says where the control shows no text of its own */
  name?: string;
  disabled?: boolean;
  /** for buttons that stay down, and for the current tab */
  isCurrent?: boolean;
  /** for switches and radio buttons */
  isChecked?: boolean;
}

/** Makes a drawn widget a control: it takes the focus, Enter and Space press it, screen readers know it. */
export function useControl(ref: DivRef, { role = 'button', name, disabled, isCurrent, isChecked }: Control) {
  useLayoutEffect(() => {
    const element = ref.current;
    if (!element) return;
    setAttribute(element, 'data-control', '');
    setAttribute(element, 'role', role);
    setAttribute(element, 'tabindex', disabled ? -1 : 0);
    setAttribute(element, 'aria-disabled', Boolean(disabled));
    if (name) setAttribute(element, 'aria-label', name);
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
  const isPress = event.key === 'Enter' || event.key === ' ';
  const control = event.target;
  if (!isPress || event.defaultPrevented || event.repeat) return;
  if (!(control instanceof HTMLElement) || !('control' in control.dataset)) return;
  // A control that was switched off keeps the focus it had.
  if (control.ariaDisabled === 'true') return;
  event.preventDefault();
  control.click();
}

/** After a click of the pointer the focus goes back to the page, or the next keys typed would press again. */
function giveFocusBack(event: MouseEvent) {
  const focused = document.activeElement;
  const isByPointer = event.detail > 0;
  if (isByPointer && focused instanceof HTMLElement && 'control' in focused.dataset) focused.blur();
}
