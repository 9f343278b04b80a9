/*
 * Lays its children out as a scrolling grid of fixed-width columns that fills its parent.
 */
import type { CSSProperties, ReactNode } from 'react';
import { useDivRef } from '../art/use_art_cell';
import { useScrollbarHover } from '../hooks/pointer';
import { ScrollContainer } from '../layout/scroll_container';

/** Tiles of 110 px, as many in a row as fit. */
export function TileGrid({ children }: { children?: ReactNode }) {
  const ref = useDivRef();
  const isScrollbarHovered = useScrollbarHover(ref);
  return (
    <ScrollContainer ref={ref} $isScrollbarHovered={isScrollbarHovered} style={layout}>
      {children}
    </ScrollContainer>
  );
}

/**
 * The padding counts within the width. A box 700 px wide has 650 px left, enough for five tiles: 5
 * × 110 + 4 × 25 = 650, if no scrollbar takes room.
 */
const layout: CSSProperties = {
  display: 'grid',
  boxSizing: 'border-box',
  width: '100%',
  height: '100%',
  padding: 25,
  gap: 25,
  gridTemplateColumns: 'repeat(auto-fill, 110px)',
  alignContent: 'start',
  overflow: 'auto',
};
