import { type ReactNode, useLayoutEffect, useRef } from 'react';

interface FittedProps {
  /** The room in px that the content is made for. */
  width: number;
  height: number;
  /** how much larger it may become */
  mostZoom?: number;
  className?: string;
  children: ReactNode;
}

const leastZoom = 0.65;

/**
 * Gives its content all the room of its parent, and draws it as a whole smaller or larger, so that it fits. What is
 * still too much scrolls.
 */
export function Fitted({ width, height, mostZoom = 1.25, className, children }: FittedProps) {
  const content = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const { style, parentElement: room } = content.current!;
    const observer = new ResizeObserver(([entry]) => {
      const { contentRect } = entry!;
      const fitting = Math.min(contentRect.width / width, contentRect.height / height);
      style.zoom = Math.max(leastZoom, Math.min(fitting, mostZoom)).toFixed(3);
    });
    observer.observe(room!);
    return () => observer.disconnect();
  }, [width, height, mostZoom]);
  return (
    <div ref={content} className={className}>
      {children}
    </div>
  );
}
