import type { CSSProperties } from 'react';

/** A small dark box above the widget that holds it; that widget's box must be positioned. */
export function HoverTip({ text, style }: { text: string; style?: CSSProperties }) {
  return (
    <div ref={keepInView} role="tooltip" style={{ ...look, ...style }}>
      {text}
    </div>
  );
}

const windowMargin = 8;

/**
 * A long name would leave the window beside a widget that stands at its edge, and a box that scrolls would cut the tip
 * off above its first row.
 */
function keepInView(tip: HTMLElement | null) {
  if (!tip) return;
  const { left, right, top, width } = tip.getBoundingClientRect();
  if (top < topOfView(tip)) Object.assign(tip.style, { top: 'auto', bottom: `${above}px` });
  const shift = Math.max(windowMargin - left, Math.min(0, window.innerWidth - windowMargin - right));
  // The widget may be drawn smaller, and the tip with it.
  if (shift !== 0) tip.style.translate = `${(shift * tip.offsetWidth) / width}px`;
}

function topOfView(element: Element): number {
  const around = element.parentElement;
  if (!around) return 0;
  return getComputedStyle(around).overflowY === 'visible'
    ? topOfView(around)
    : around.getBoundingClientRect().top;
}

const above = -25;

const look: CSSProperties = {
  position: 'absolute',
  top: above,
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
