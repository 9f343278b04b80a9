import { useId } from 'react';
import { leaveOnEnter, SteadyInput, TextLabel } from '../../../../ui_kit';

interface DigitsFieldProps {
  name: string;
  unit: string;
  value: number;
  /** With each digit; an empty field is 0. */
  onType: (value: number) => void;
  onLeave: () => void;
}

/** A number that counts from the first digit on. */
export function DigitsField({ name, unit, value, onType, onLeave }: DigitsFieldProps) {
  const id = useId();
  return (
    <label className="screen-panel-row" htmlFor={id}>
      <TextLabel type="正文内容" text={name} />
      <span className="screen-digits">
        <SteadyInput
          id={id}
          aria-label={name}
          inputMode="numeric"
          value={String(value)}
          onChange={({ target }) => onType(Number(target.value.replace(/\D/g, '').slice(0, 6)))}
          onBlur={onLeave}
          onKeyDown={leaveOnEnter}
        />
        {unit}
      </span>
    </label>
  );
}
