import { type RefObject, useEffect, useLayoutEffect, useRef } from 'react';

/** Hears the wheel over an element, and keeps the page from scrolling: the renderer itself listens passively. */
export function useWheel(ref: RefObject<HTMLElement | null>, turn: (event: WheelEvent) => void): void {
  const newest = useRef(turn);
  useLayoutEffect(() => {
    newest.current = turn;
  });
  useEffect(() => {
    const element = ref.current!;
    function listen(event: WheelEvent) {
      event.preventDefault();
      newest.current(event);
    }
    element.addEventListener('wheel', listen, { passive: false });
    return () => element.removeEventListener('wheel', listen);
  }, [ref]);
}
