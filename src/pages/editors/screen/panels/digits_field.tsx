import { useId, useRef, useState } from 'react';
import { leaveOnEnter, TextField, TextLabel } from '../../../../ui_kit';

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
  // Who hears of the number shows it a moment later, and a quick hand has typed the next digit by then.
  const [typed, setTyped] = useState<number>();
  const valueBefore = useRef(value);
  return (
    <label className="screen-panel-row" htmlFor={id}>
      <TextLabel type="正文内容" text={name} wrap />
      <span className="screen-digits">
        <TextField
          id={id}
          aria-label={name}
          inputMode="numeric"
          value={String(typed ?? value)}
          onChange={(text) => {
            const number = Number(text.replace(/\D/g, '').slice(0, 6));
            setTyped(number);
            onType(number);
          }}
          onFocus={() => {
            valueBefore.current = value;
          }}
          onBlur={() => {
            setTyped(undefined);
            onLeave();
          }}
          onCancel={() => {
            setTyped(undefined);
            onType(valueBefore.current);
          }}
          onKeyDown={leaveOnEnter}
        />
        {unit}
      </span>
    </label>
  );
}
