import { type ReactNode, useState } from 'react';
import { IntegerStepper, ValueSlider } from '../../../ui_kit';
import type { DpiStages } from './dpi_stages';

interface DpiControlProps extends Pick<DpiStages, 'min' | 'max' | 'stepAt'> {
  name: string;
  value: number;
  disabled?: boolean;
  onChange: (value: number) => void;
  /** beside the field, also where there is no room for both beside the slider */
  children?: ReactNode;
}

/** Slider and field for one value. */
export function DpiControl(props: DpiControlProps) {
  const { name, value, min, max, stepAt, disabled, onChange, children } = props;
  const step = stepAt(value);
  const [zeros, setZeros] = useState(0);
  function change(next: number) {
    if (next !== value) onChange(next);
    // The last stage stays on: its field must not go on showing what was refused.
    if (next === 0) setZeros(zeros + 1);
  }
  // The field would change a value outside its range as soon as it is shown.
  const range = { min: Math.min(min, value), max: Math.max(Math.floor(max / step) * step, value) };
  return (
    <>
      <ValueSlider
        name={name}
        value={value}
        min={min}
        max={max}
        step={step}
        disabled={disabled}
        str={String(value)}
        onChange={change}
      />
      <div className="dpi-field">
        <IntegerStepper
          key={zeros}
          name={name}
          value={value}
          range={range}
          step={step}
          disabled={disabled}
          onChange={change}
        />
        {children}
      </div>
    </>
  );
}
