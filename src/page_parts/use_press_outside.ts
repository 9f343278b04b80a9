import { type RefObject, useEffect } from 'react';

/** Closes a menu at a press anywhere else, also on buttons that keep their presses to themselves, and when its place moves. */
export function usePressOutside(
  isOpen: boolean,
  boxes: readonly RefObject<Element | null>[],
  close: () => void,
) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: boxes and close belong to one component
  useEffect(() => {
    if (!isOpen) return;
    const hear = ({ type, target }: Event) => {
      const isInside = type === 'mousedown' && boxes.some(({ current }) => current?.contains(target as Node));
      if (!isInside) close();
    };
    const types = ['mousedown', 'scroll', 'resize'];
    for (const type of types) window.addEventListener(type, hear, true);
    return () => {
      for (const type of types) window.removeEventListener(type, hear, true);
    };
  }, [isOpen]);
}
