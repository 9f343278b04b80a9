import { useEffect, useLayoutEffect, useRef, useState } from 'react';

interface DragSteps {
  move: (event: MouseEvent) => void;
  release?: (event: MouseEvent) => void;
  /** the component went away during a drag */
  abandon?: () => void;
}

/**
 * Follows the pointer over the whole page, from a press to the release. Nothing holds its movements back:
 * the frame tells by them that somebody is at work, and keeps the page quick.
 */
export function useDrag(steps: DragSteps) {
  const [dragging, setDragging] = useState(false);
  const listeners = useRef<AbortController>(undefined);
  const newest = useRef(steps);
  useLayoutEffect(() => {
    newest.current = steps;
  });

  useEffect(() => {
    return () => {
      if (!listeners.current) return;
      listeners.current.abort();
      newest.current.abandon?.();
    };
  }, []);

  function startDrag() {
    listeners.current?.abort();
    listeners.current = new AbortController();
    const { signal } = listeners.current;
    const release = (event: MouseEvent) => {
      listeners.current?.abort();
      listeners.current = undefined;
      setDragging(false);
      newest.current.release?.(event);
    };
    // A release over a context menu is never heard of: the next movement without a button tells.
    const move = (event: MouseEvent) => (event.buttons === 0 ? release(event) : newest.current.move(event));
    document.addEventListener('mousemove', move, { signal });
    document.addEventListener('mouseup', release, { signal });
    // Where the press lies in a selected text, the browser would carry that text along instead.
    for (const type of ['selectstart', 'dragstart'])
      document.addEventListener(type, (event) => event.preventDefault(), { signal });
    setDragging(true);
  }

  return { dragging, startDrag };
}
