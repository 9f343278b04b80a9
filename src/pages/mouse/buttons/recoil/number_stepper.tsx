/*
 * A number field with two step buttons, where typed text is a draft that reaches the parent on
 * blur or with a step.
 */
import { useState } from 'react';
import { leaveOnEnter, TextField } from '../../../../ui_kit';
import { Icon } from '../../icon_text_button';

export interface NumberStepperProps {
  value: number;
  onChange: (value: number) => void;
  range: { min: number; max: number };
  disabled?: boolean;
}

/** A whole number between a minus and a plus. */
export function NumberStepper({ value, onChange, range: { min, max }, disabled }: NumberStepperProps) {
  // Undefined means there is no draft and the field shows the value of the parent.
  const [typed, setTyped] = useState<string>();
  const read = () => {
    // Reads leading digits, so "12a" is 12; text without a number counts as 1.
    const number = Number.parseInt(typed ?? String(value), 10);
    return Number.isNaN(number) ? 1 : number;
  };
  const report = (next: number) => {
    setTyped(undefined);
    // Clamped after the step: with a range of 0 to 85, a typed 90 and a press on plus make 91,
    // which is reported as 85.
    onChange(Math.min(max, Math.max(min, next)));
  };
  const step = (icon: 'minus' | 'plus', by: number) => (
    <button
      type="button"
      aria-label={icon === 'minus' ? '−' : '+'}
      disabled={disabled}
      // The focus stays in the field, or it would be read before the button acts on it.
      onMouseDown={(event) => event.preventDefault()}
      onClick={() => report(read() + by)}
    >
      <Icon name={icon} />
    </button>
  );
  return (
    <div className="number-stepper">
      {step('minus', -1)}
      <TextField
        type="text"
        inputMode="numeric"
        value={typed ?? String(value)}
        disabled={disabled}
        onChange={setTyped}
        onBlur={() => typed !== undefined && report(read())}
        onCancel={() => setTyped(undefined)}
        onKeyDown={leaveOnEnter}
      />
      {step('plus', 1)}
    </div>
  );
}
