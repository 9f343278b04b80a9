import { type ComponentProps, useLayoutEffect, useRef } from 'react';
import './fitted_row.css';

/** A row that is made smaller as a whole where it would be wider than its place. */
export function FittedRow({ className = '', ...rest }: ComponentProps<'div'>) {
  const place = useRef<HTMLDivElement>(null);
  const row = useRef<HTMLDivElement>(null);

  useLayoutEffect(() => {
    const [outer, inner] = [place.current!, row.current!];
    const observer = new ResizeObserver(() => {
      const scale = outer.clientWidth / inner.offsetWidth;
      inner.style.transform = scale < 1 ? `scale(${scale})` : '';
    });
    observer.observe(outer);
    observer.observe(inner);
    return () => observer.disconnect();
  }, []);

  return (
    <div ref={place} className="kit-fitted-place">
      <div {...rest} ref={row} className={`kit-fitted-row ${className}`} />
    </div>
  );
}
