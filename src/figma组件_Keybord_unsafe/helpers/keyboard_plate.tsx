import { type CSSProperties, type HTMLAttributes, memo, type ReactNode } from 'react';
import type { KeyboardUiInfo, KeyboardUiKey } from '../../keys';
import { keyboardMark } from './hit_areas';

/** How far the case stands out around the keys, in px. */
const rim = 12;

interface KeyboardPlateProps extends HTMLAttributes<HTMLDivElement> {
  info: KeyboardUiInfo;
  children: ReactNode;
}

/** The case of a keyboard with its knobs; the picture of the keys lies on it. */
export function KeyboardPlate({ info, children, ...attributes }: KeyboardPlateProps) {
  const { width, height } = info;
  return (
    <div {...attributes} {...keyboardMark} style={caseLook}>
      <div style={{ position: 'relative', width, height }}>
        <Knobs {...info} />
        {children}
      </div>
    </div>
  );
}

/** Drawn once: the keys above refresh with every frame. */
const Knobs = memo(function Knobs({ width, height, layout }: KeyboardUiInfo) {
  return (
    <svg width={width} height={height} style={knobsLook} aria-hidden>
      {knobsOf(layout).map(({ x, y, size }) => (
        <Knob key={`${x} ${y}`} x={x} y={y} size={size} />
      ))}
    </svg>
  );
});

export interface KnobPlace {
  x: number;
  y: number;
  size: number;
  keys: string[];
}

/** The geometry has a box for each thing that a knob does; those side by side are one knob. */
export function knobsOf(layout: KeyboardUiInfo['layout']): KnobPlace[] {
  const parts = Object.entries(layout)
    .filter(([, part]) => part.type === 'knob')
    .sort(([, a], [, b]) => a.y - b.y || a.x - b.x);
  const knobs: KnobPlace[] = [];
  let end: KeyboardUiKey | undefined;
  for (const [key, part] of parts) {
    const isNext = end && end.y === part.y && end.x + end.width === part.x;
    if (!isNext) knobs.push({ x: part.x, y: part.y, size: part.height, keys: [] });
    knobs.at(-1)!.keys.push(key);
    end = part;
  }
  return knobs;
}

/** Seen from above: a ribbed skirt, a turned cap and the mark that shows where it points. */
function Knob({ x, y, size }: { x: number; y: number; size: number }) {
  const r = size / 2;
  return (
    <g transform={`translate(${x + r} ${y + r})`}>
      <circle cy="2" r={r - 1} fill="#0B0C10" fillOpacity="0.6" />
      <circle r={r - 1.5} fill="#2E313B" stroke="#6A6E7A" strokeWidth="1" />
      <circle r={r - 3.5} fill="none" stroke="#5B5F6B" strokeWidth="3" strokeDasharray="1.5 2.5" />
      <circle r={r - 7} fill="#4A4E5A" stroke="#7B808D" strokeWidth="1" />
      <path d={`M0 ${-r + 10}v6`} stroke="#D5D5D5" strokeWidth="2" strokeLinecap="round" />
    </g>
  );
}

const caseLook: CSSProperties = {
  width: 'max-content',
  padding: rim,
  borderRadius: 16,
  background: 'linear-gradient(#2C2F3A, #20232C)',
  boxShadow: 'inset 0 1px 0 rgb(255 255 255 / 12%), 0 4px 12px rgb(30 33 41 / 25%)',
  userSelect: 'none',
  // Its page cuts off what stands out at the top.
  outlineOffset: -2,
};

const knobsLook: CSSProperties = { position: 'absolute', overflow: 'visible', pointerEvents: 'none' };
