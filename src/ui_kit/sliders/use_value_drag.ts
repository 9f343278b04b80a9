import { type MouseEvent, useRef } from 'react';
import type { DivRef } from '../art/use_art_cell';
import { fractionAlong } from './pointer_place';
import { type SliderRange, snap } from './slider_values';
import { useDrag } from './use_drag';
import { useSliderControl } from './use_slider_control';

interface ValueDrag extends SliderRange {
  name: string | undefined;
  value: number;
  text?: string;
  disabled: boolean;
  onChange: (value: number, final: boolean) => void;
}

/** Reports provisional values from the press on, and the final one on release; keys do the same. */
export function useValueDrag(ref: DivRef, { onChange, ...slider }: ValueDrag) {
  const { disabled, step } = slider;
  const shown = useRef(slider.value);
  const follow = (event: { clientX: number }) => {
    shown.current = valueAt(ref.current!, event, slider);
    onChange(shown.current, false);
  };
  useSliderControl(ref, {
    ...slider,
    move: (value) => onChange(snap(value, step), false),
    rest: (value) => onChange(snap(value, step), true),
  });
  const { dragging, startDrag } = useDrag({
    move: follow,
    // What the user saw last, if the pointer rested: the window may have moved the slider away from it.
    release: (moved) => onChange(moved ? valueAt(ref.current!, moved, slider) : shown.current, true),
  });
  const press = (event: MouseEvent) => {
    if (disabled) return;
    event.stopPropagation();
    follow(event);
    startDrag(event);
  };
  return { dragging, press };
}

/** The value under the pointer. */
export function valueAt(slider: Element, event: { clientX: number }, { min, max, step }: SliderRange) {
  return snap(min + fractionAlong(slider, event) * (max - min), step);
}
