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
  /** Takes the last of them once the user rests. */
  rest?: (value: number) => void;
}

/** ms without a further key: a written value may lock the window, which would swallow quick presses. */
const pause = 400;

/** Lets the keyboard move the thumb, and tells screen readers where it stands. */
export function useSliderControl(ref: DivRef, control: SliderControl) {
  const { name, value, min, max, text, disabled, growsTo = 'right' } = control;
  const newest = useRef(control);
  /** What the keys have come to. The owner may not have rendered it yet. */
  const reached = useRef<number>(undefined);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const onKey = (event: KeyboardEvent) => {
    const wanted = valueAfter(event.key, reached.current ?? value, control);
    // With those the arrows are the browser's.
    if (wanted === undefined || event.ctrlKey || event.altKey || event.metaKey) return;
    event.preventDefault();
    clearTimeout(timer.current);
    reached.current = clamp(wanted, min, max);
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

  useEffect(() => {
    const element = ref.current;
    if (!element) return;
    const listeners = new AbortController();
    const { signal } = listeners;
    const forget = () => {
      clearTimeout(timer.current);
      reached.current = undefined;
    };
    const rest = () => {
      const last = reached.current;
      forget();
      if (last !== undefined) newest.current.rest?.(last);
    };
    const restSoon = () => {
      clearTimeout(timer.current);
      timer.current = setTimeout(rest, pause);
    };
    element.addEventListener('keyup', restSoon, { signal });
    element.addEventListener('blur', rest, { signal });
    // From now on the pointer tells the value.
    element.addEventListener('mousedown', forget, { signal });
    return () => {
      listeners.abort();
      forget();
    };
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
