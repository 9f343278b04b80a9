import { clamp } from '../../common';

export interface SliderRange {
  min: number;
  max: number;
  step: number;
}

/** The part of the range that lies below the value, 0 to 1. Without a range, or without a value, it is 0. */
export function fractionOf(value: number, { min, max }: Omit<SliderRange, 'step'>) {
  return max === min ? 0 : clamp((value - min) / (max - min), 0, 1) || 0;
}

/** The nearest step, halves upward. It may lie beyond the range, and keeps its floating-point tail. */
export function snap(value: number, step: number) {
  return step * Math.round(value / step);
}
