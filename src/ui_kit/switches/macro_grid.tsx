import { type CSSProperties, type ReactNode, useLayoutEffect } from 'react';
import { useDivRef } from '../art/use_art_cell';
import { useScrollbarHover } from '../hooks/pointer';
import { useFrameRefresh } from '../hooks/use_frame_refresh';
import { ScrollContainer } from '../layout/scroll_container';

export interface MacroGridProps {
  children?: ReactNode;
  /** keeps the newest events in view */
  autoScroll?: boolean;
}

/** The events of a macro, 2, 4 or 6 in a row by the width of the window. */
export function MacroGrid({ children, autoScroll = false }: MacroGridProps) {
  useFrameRefresh();
  const ref = useDivRef();
  const isScrollbarHovered = useScrollbarHover(ref);

  // biome-ignore lint/correctness/useExhaustiveDependencies: every change of the children may have made it longer
  useLayoutEffect(() => {
    if (autoScroll && ref.current) ref.current.scrollTop = ref.current.scrollHeight;
  }, [children, autoScroll, ref]);

  const columns = window.innerWidth <= 800 ? 2 : window.innerWidth <= 1280 ? 4 : 6;
  return (
    <ScrollContainer
      ref={ref}
      $isScrollbarHovered={isScrollbarHovered}
      style={{ ...layout, gridTemplateColumns: `repeat(${columns}, 1fr)` }}
    >
      {children}
    </ScrollContainer>
  );
}

const vertical = 'clamp(8px, 1.5vh, 20px)';

const layout: CSSProperties = {
  display: 'grid',
  boxSizing: 'border-box',
  width: '100%',
  maxWidth: '100%',
  height: 'fit-content',
  maxHeight: '100%',
  margin: '0 auto',
  padding: `${vertical} clamp(8px, 1.5vw, 20px)`,
  rowGap: vertical,
  columnGap: 0,
  alignContent: 'start',
  justifyContent: 'center',
  overflow: 'hidden auto',
};
