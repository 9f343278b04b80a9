import { useEffect, useRef, useState } from 'react';

export type Pane = 'chat' | 'tools';

/** ms, as in the stylesheet */
const timeOfSlide = 700;

/** Two panes, one in sight. The next one comes in from below, and both rest below once they have left. */
export function usePanes() {
  const [pane, setPane] = useState<Pane>('chat');
  const [leaving, setLeaving] = useState<Pane>();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  function slideTo(next: Pane) {
    if (leaving || next === pane) return;
    setPane(next);
    setLeaving(pane);
    timer.current = setTimeout(() => setLeaving(undefined), timeOfSlide);
  }
  function reset() {
    clearTimeout(timer.current);
    setLeaving(undefined);
    setPane('chat');
  }
  const placeOf = (one: Pane) => (one === pane ? 'in sight' : one === leaving ? 'above' : 'below');

  return { pane, isSliding: leaving !== undefined, slideTo, reset, placeOf };
}
