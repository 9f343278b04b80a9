import { useEffect, useLayoutEffect, useRef, useState } from 'react';

interface DragSteps {
  move: (event: MouseEvent) => void;
  /** It gets the event where the pointer was let go at another place than its last movement told. */
  release?: (moved?: MouseEvent) => void;
  /** the component went away during a drag */
  abandon?: () => void;
}

type Pointer = Pick<MouseEvent, 'clientX' | 'clientY' | 'buttons'>;

/** There is one pointer. */
let newestDrag: AbortSignal | undefined;

/** Whether the user holds something that he drags. */
export const isDragging = () => newestDrag?.aborted === false;

const windowSize = () => `${window.innerWidth} ${window.innerHeight}`;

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

  function startDrag(press: Pointer) {
    listeners.current?.abort();
    listeners.current = new AbortController();
    const { signal } = listeners.current;
    newestDrag = signal;
    let last = press;
    let lastSize = windowSize();

    const end = (moved?: MouseEvent) => {
      listeners.current?.abort();
      listeners.current = undefined;
      setDragging(false);
      newest.current.release?.(moved);
    };
    const release = (event: MouseEvent) => {
      const isElsewhere = event.clientX !== last.clientX || event.clientY !== last.clientY;
      // A window that changes its size moves under a pointer that rests.
      end(isElsewhere && windowSize() === lastSize ? event : undefined);
    };
    const move = (event: MouseEvent) => {
      // A release over a context menu is never heard of: the next movement without a button tells.
      if (press.buttons !== 0 && event.buttons === 0) return end();
      last = event;
      lastSize = windowSize();
      newest.current.move(event);
    };
    document.addEventListener('mousemove', move, { signal });
    document.addEventListener('mouseup', release, { signal });
    // Where the press lies in a selected text, the browser would carry that text along instead.
    for (const type of ['selectstart', 'dragstart'])
      document.addEventListener(type, (event) => event.preventDefault(), { signal });
    setDragging(true);
  }

  return { dragging, startDrag };
}
