import type { ComponentProps } from 'react';
import './scroll_container.css';

export interface ScrollContainerProps extends ComponentProps<'div'> {
  /** from `useScrollbarHover` on the same box */
  $isScrollbarHovered?: boolean;
}

/** A box that scrolls; its thumb lights up under the pointer. */
export function ScrollContainer({ $isScrollbarHovered, className, style, ...rest }: ScrollContainerProps) {
  const classes = ['kit-scroll', $isScrollbarHovered && 'kit-scroll-hovered', className];
  return (
    <div {...rest} className={classes.filter(Boolean).join(' ')} style={{ overflowY: 'auto', ...style }} />
  );
}
