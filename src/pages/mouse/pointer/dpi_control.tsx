import { IntegerStepper, lazyWidget, loadColourWidgets, ValueSlider } from '../../../ui_kit';
import type { DpiStages } from './dpi_stages';

export const ColorSwatchButton = lazyWidget(async () => (await loadColourWidgets()).ColorSwatchButton);

interface DpiControlProps extends Pick<DpiStages, 'min' | 'max' | 'stepAt'> {
  name: string;
  value: number;
  disabled?: boolean;
  onChange: (value: number) => void;
}

/** Slider and field for one value. */
export function DpiControl({ name, value, min, max, stepAt, disabled, onChange }: DpiControlProps) {
  const step = stepAt(value);
  const change = (next: number) => next !== value && onChange(next);
  // The field would change a value outside its range as soon as it is shown.
  const range = { min: Math.min(min, value), max: Math.max(max, value) };
  return (
    <>
      <ValueSlider {...{ name, value, min, max, step, disabled }} str={String(value)} onChange={change} />
      <IntegerStepper {...{ name, value, range, step, disabled }} onChange={change} />
    </>
  );
}
