import { useEffect, useReducer } from 'react';
import type { DivRef } from '../art/use_art_cell';

/** An operation that renders the component once more. */
export function useForceUpdate(): () => void {
  const [, update] = useReducer((count: number) => count + 1, 0);
  return update;
}

/** Renders the component again whenever the size of the element changes. */
export function useResizeRefresh(ref: DivRef) {
  const update = useForceUpdate();
  useEffect(() => {
    if (!ref.current) return;
    const observer = new ResizeObserver(update);
    observer.observe(ref.current);
    return () => observer.disconnect();
  }, [ref, update]);
}
