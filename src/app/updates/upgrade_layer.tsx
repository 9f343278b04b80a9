import { type ComponentProps, useEffect, useRef } from 'react';
import { createPortal } from 'react-dom';
import './updates.css';

/** Lies over everything, and neither pointer nor keys reach what is below it. */
export function UpgradeLayer({ className = '', ...props }: ComponentProps<'div'>) {
  const layer = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const program = document.getElementById('app')!;
    program.inert = true;
    layer.current?.focus();
    return () => {
      program.inert = false;
    };
  }, []);
  // In a place of its own: styles of the page that opened it would make its texts as dark as its ground.
  return createPortal(
    <div
      ref={layer}
      className={`upgrade-layer ${className}`}
      role="dialog"
      aria-modal="true"
      tabIndex={-1}
      {...props}
    />,
    document.body,
  );
}
