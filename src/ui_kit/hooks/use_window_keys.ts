import { useEffect } from 'react';

export interface WindowKeysOptions {
  enabled?: boolean;
  /** Cancels every key event, typing into text fields included. */
  preventDefault?: boolean;
  onKeyDown?: (event: KeyboardEvent) => void;
  onKeyUp?: (event: KeyboardEvent) => void;
  additionalCleanup?: () => void;
  /** The handlers are those of the render that installed them: what they use belongs here. */
  deps?: readonly unknown[];
}

/** Hears every key of the window, wherever the focus is. */
export function useWindowKeys(options: WindowKeysOptions) {
  const { enabled = true, preventDefault = true, onKeyDown, onKeyUp, additionalCleanup, deps = [] } = options;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller says when its handlers are renewed
  useEffect(() => {
    if (!enabled) return;
    const listen = (handler?: (event: KeyboardEvent) => void) => (event: KeyboardEvent) => {
      if (preventDefault) event.preventDefault();
      handler?.(event);
    };
    const keyDown = listen(onKeyDown);
    const keyUp = listen(onKeyUp);
    window.addEventListener('keydown', keyDown);
    window.addEventListener('keyup', keyUp);
    return () => {
      window.removeEventListener('keydown', keyDown);
      window.removeEventListener('keyup', keyUp);
      additionalCleanup?.();
    };
  }, [enabled, ...deps]);
}
