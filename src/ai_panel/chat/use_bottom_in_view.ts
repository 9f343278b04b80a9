import { type UIEvent, useCallback, useEffect, useLayoutEffect, useRef } from 'react';

const nearEnough = 4;

/**
 * Keeps the end of a list in sight while it grows or its room shrinks, unless the reader has scrolled up. Only the
 * list itself scrolls: `scrollIntoView` would move everything around it as well.
 */
export function useBottomInView(content: unknown) {
  const list = useRef<HTMLDivElement>(null);
  const follows = useRef(true);
  const lastTop = useRef(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: whatever changes makes the list grow
  useLayoutEffect(() => {
    const { current } = list;
    if (follows.current) current?.scrollTo({ top: current.scrollHeight, behavior: 'smooth' });
  }, [content]);

  useEffect(() => {
    const { current } = list;
    if (!current) return undefined;
    const rooms = new ResizeObserver(() => {
      if (follows.current) current.scrollTo({ top: current.scrollHeight });
    });
    rooms.observe(current);
    return () => rooms.disconnect();
  }, []);

  const onScroll = useCallback(({ currentTarget }: UIEvent) => {
    const { scrollTop, scrollHeight, clientHeight } = currentTarget;
    // The list itself moves down alone, so whoever moves it up is the reader.
    if (scrollTop + clientHeight >= scrollHeight - nearEnough) follows.current = true;
    else if (scrollTop < lastTop.current) follows.current = false;
    lastTop.current = scrollTop;
  }, []);
  const follow = useCallback(() => {
    follows.current = true;
  }, []);

  return { list, onScroll, follow };
}
