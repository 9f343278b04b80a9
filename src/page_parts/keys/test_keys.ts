import { useWindowKeys } from '../../ui_kit';

interface TestKeys {
  onKeyDown: (event: KeyboardEvent) => void;
  onKeyUp?: (event: KeyboardEvent) => void;
}

/**
 * Takes the keys that are pressed for a test: they do nothing else. What is typed into a text field stays there, a
 * slider in use has its arrows, and a dialog over the page has all keys to itself. The handlers are those of the render
 * that switched it on: they read what they need from the store or from refs.
 */
export function useTestKeys(isOn: boolean, { onKeyDown, onKeyUp }: TestKeys) {
  const take = (handle?: (event: KeyboardEvent) => void) => (event: KeyboardEvent) => {
    if (isForTextField(event) || isForSlider(event) || document.querySelector('[aria-modal="true"]')) return;
    event.preventDefault();
    event.stopPropagation();
    handle?.(event);
  };
  useWindowKeys({
    enabled: isOn,
    preventDefault: false,
    onKeyDown: take(onKeyDown),
    onKeyUp: take(onKeyUp),
  });
}

const isForTextField = ({ target }: KeyboardEvent) =>
  target instanceof HTMLInputElement ||
  target instanceof HTMLTextAreaElement ||
  (target instanceof HTMLElement && target.isContentEditable);

const isForSlider = ({ target, key }: KeyboardEvent) =>
  target instanceof HTMLElement &&
  target.getAttribute('role') === 'slider' &&
  /^(Arrow|Page|Home|End)/.test(key);
