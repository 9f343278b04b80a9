import './sliders.css';
import { useEffect, useLayoutEffect, useRef } from 'react';
import { clamp } from '../../common';
import { setAttribute } from '../art/dom_helper';
import type { DivRef } from '../art/use_art_cell';
import { useControl } from '../hooks/use_control';
import type { SliderRange } from './slider_values';

export interface SliderControl extends SliderRange {
  /** what a screen reader says before the value */
  name?: string;
  value: number;
  /** the value as it reads beside the thumb */
  text?: string;
  disabled?: boolean;
  /** where the larger values lie */
  growsTo?: 'right' | 'up' | 'down';
  /** Takes each value that the keys reach; the slider brings it to its steps and limits. */
  move: (value: number) => void;
  /** Takes the last of them when the key is let go. */
  rest?: (value: number) => void;
}

/** Lets the keyboard move the thumb, and tells screen readers where it stands. */
export function useSliderControl(ref: DivRef, control: SliderControl) {
  const { name, value, min, max, text, disabled, growsTo = 'right' } = control;
  const newest = useRef(control);
  /** What the keys have come to, until the owner has rendered it. */
  const reached = useRef<number>(undefined);
  /** What the keys have come to, until they are let go. */
  const moved = useRef<number>(undefined);

  const onKey = (event: KeyboardEvent) => {
    const wanted = valueAfter(event.key, reached.current ?? value, control);
    // With those the arrows are the browser's.
    if (wanted === undefined || event.ctrlKey || event.altKey || event.metaKey) return;
    event.preventDefault();
    reached.current = clamp(wanted, min, max);
    moved.current = reached.current;
    control.move(reached.current);
  };
  useControl(ref, { role: 'slider', name, disabled, onKey });

  useLayoutEffect(() => {
    newest.current = control;
    const element = ref.current;
    if (!element) return;
    const isUpright = growsTo !== 'right';
    setAttribute(element, 'aria-orientation', isUpright ? 'vertical' : 'horizontal');
    setAttribute(element, 'aria-valuemin', min);
    setAttribute(element, 'aria-valuemax', max);
    setAttribute(element, 'aria-valuenow', Math.round((value || 0) * 1000) / 1000);
    if (text) setAttribute(element, 'aria-valuetext', text.replaceAll('\n', ' '));
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: the owner has rendered a new value
  useLayoutEffect(() => {
    reached.current = undefined;
  }, [value]);

  useEffect(() => {
    const element = ref.current;
    if (!element) return;
    const listeners = new AbortController();
    const { signal } = listeners;
    const rest = () => {
      const last = moved.current;
      moved.current = undefined;
      if (last !== undefined) newest.current.rest?.(last);
    };
    element.addEventListener('keyup', rest, { signal });
    element.addEventListener('blur', rest, { signal });
    // From now on the pointer tells the value.
    const forget = () => {
      reached.current = undefined;
      moved.current = undefined;
    };
    element.addEventListener('mousedown', forget, { signal });
    return () => listeners.abort();
  }, [ref]);
}

/** The thumb goes where the arrow points. */
function valueAfter(key: string, value: number, { min, max, step, growsTo }: SliderControl) {
  const down = growsTo === 'down' ? step : -step;
  const moves: Record<string, number> = {
    ArrowRight: step,
    ArrowLeft: -step,
    ArrowUp: -down,
    ArrowDown: down,
    PageUp: -10 * down,
    PageDown: 10 * down,
  };
  const ends: Record<string, number> = { Home: min, End: max };
  return ends[key] ?? (key in moves ? value + moves[key]! : undefined);
}
