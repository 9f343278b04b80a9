import { type ReactNode, useRef } from 'react';
import { ScrollContainer, useScrollbarHover } from '../../ui_kit';
import './panels.css';

/** What lies under the head of a panel. It scrolls when the panel is too low for it. */
export function PanelScroll({ children }: { children?: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  const isScrollbarHovered = useScrollbarHover(box);
  return (
    <ScrollContainer ref={box} $isScrollbarHovered={isScrollbarHovered} className="panel-scroll">
      {children}
    </ScrollContainer>
  );
}
