import { useEffect, useRef } from 'react';
import { deepEqual } from '../../common';
import { useForceUpdate } from '../../ui_kit';

/**
 * A list that the page keeps: it is told of each change and hands the list in again at its next refresh. Until then
 * further changes build on the last one told. A copy with the same entries changes nothing.
 */
export function useOwnedList<Item>(given: readonly Item[], tell: (list: Item[]) => void) {
  const refresh = useForceUpdate();
  const lastGiven = useRef(given);
  const list = useRef(given);
  if (!deepEqual(lastGiven.current, given)) {
    lastGiven.current = given;
    list.current = given;
  }
  const change = (next: Item[]) => {
    list.current = next;
    refresh();
    tell(next);
  };
  return [list, change] as const;
}

/** Wherever the mouse is by then. */
export function useMouseUp(end: () => void) {
  const latest = useRef(end);
  latest.current = end;
  useEffect(() => {
    const listen = () => latest.current();
    document.addEventListener('mouseup', listen);
    return () => document.removeEventListener('mouseup', listen);
  }, []);
}
