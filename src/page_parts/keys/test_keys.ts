import { useWindowKeys } from '../../ui_kit';

interface TestKeys {
  onKeyDown: (event: KeyboardEvent) => void;
  onKeyUp?: (event: KeyboardEvent) => void;
}

interface TestKeyOptions {
  /** Leaves the keys to a dialog while one lies over the page. */
  yieldsToDialogs?: boolean;
}

/** Takes the keys that are pressed for a test: they do nothing else. What is typed into a text field stays there. */
export function useTestKeys(isOn: boolean, keys: TestKeys, { yieldsToDialogs }: TestKeyOptions = {}) {
  const { onKeyDown, onKeyUp } = keys;
  const take = (handle?: (event: KeyboardEvent) => void) => (event: KeyboardEvent) => {
    if (isForTextField(event) || (yieldsToDialogs && document.querySelector('[aria-modal="true"]'))) return;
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
