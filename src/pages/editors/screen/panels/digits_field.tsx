import { useId, useRef, useState } from 'react';
import { leaveOnEnter, TextField, TextLabel } from '../../../../ui_kit';

interface DigitsFieldProps {
  name: string;
  unit: string;
  value: number;
  /** With each digit; an empty field counts as 0. */
  onType: (value: number) => void;
  onLeave: () => void;
}

/** A number that counts from the first digit on. */
export function DigitsField({ name, unit, value, onType, onLeave }: DigitsFieldProps) {
  const id = useId();
  // Who hears of the number shows it a moment later, when a quick hand has typed the next digit; and an empty field
  // would become a 0 that gets into the next number.
  const [typed, setTyped] = useState<string>();
  const valueBefore = useRef(value);
  return (
    <label className="screen-panel-row" htmlFor={id}>
      <TextLabel type="正文内容" text={name} wrap />
      <span className="screen-digits">
        <TextField
          id={id}
          aria-label={name}
          inputMode="numeric"
          value={typed ?? String(value)}
          onChange={(text) => {
            const digits = text.replace(/\D/g, '').slice(0, 6);
            setTyped(digits && String(Number(digits)));
            onType(Number(digits));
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
