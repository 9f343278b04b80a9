import type { CSSProperties } from 'react';

/** A small dark box above the widget that holds it; that widget's box must be positioned. */
export function HoverTip({ text, style }: { text: string; style?: CSSProperties }) {
  return (
    <div role="tooltip" style={{ ...look, ...style }}>
      {text}
    </div>
  );
}

const look: CSSProperties = {
  position: 'absolute',
  top: -25,
  left: '50%',
  transform: 'translateX(-50%)',
  padding: '4px 8px',
  borderRadius: 4,
  background: 'rgb(0 0 0 / 80%)',
  color: 'var(--color-text-default)',
  fontSize: 12,
  whiteSpace: 'nowrap',
  pointerEvents: 'none',
  zIndex: 1000,
};
