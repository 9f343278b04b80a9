import { type MouseEvent, useRef } from 'react';
import { domHelper } from '../art/dom_helper';
import type { DivRef } from '../art/use_art_cell';
import { fractionOf, type SliderRange, snap } from './slider_values';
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
  const valueAt = usePointerValue(slider);
  useSliderControl(ref, {
    ...slider,
    move: (value) => onChange(snap(value, step), false),
    rest: (value) => onChange(snap(value, step), true),
  });
  const { dragging, startDrag } = useDrag({
    move: (event) => onChange(valueAt(event), false),
    release: (event) => onChange(valueAt(event), true),
  });
  const press = (event: MouseEvent) => {
    if (disabled) return;
    event.stopPropagation();
    valueAt.measure(ref.current!);
    onChange(valueAt(event), false);
    startDrag();
  };
  return { dragging, press };
}

/** The value under the pointer. The box is measured at the press and serves the whole drag. */
export function usePointerValue({ min, max, step }: SliderRange) {
  const box = useRef({ x: 0, w: 1 });
  const valueAt = (event: { clientX: number }) => {
    const fraction = fractionOf(event.clientX, { min: box.current.x, max: box.current.x + box.current.w });
    return snap(min + fraction * (max - min), step);
  };
  valueAt.measure = (container: Element) => {
    box.current = domHelper.getRect(container);
  };
  return valueAt;
}
