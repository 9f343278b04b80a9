import { useState } from 'react';
import { leaveOnEnter, TextField } from '../../../../ui_kit';

interface DecimalInputProps {
  value: number;
  min: number;
  max: number;
  step: number;
  /** what a screen reader says */
  name?: string;
  /** Called with what was typed, once the field is left. */
  onChange: (value: number) => void;
  /** The field was left, also by Escape. */
  onEnd: () => void;
}

/**
 * A small field for a decimal value, open for typing from the start. It keeps the value that it began with: one that the
 * keyboard tells meanwhile would be mixed with what is half typed.
 */
export function DecimalInput({ value, min, max, step, name, onChange, onEnd }: DecimalInputProps) {
  const [text, setText] = useState(String(value));
  const [isEdited, setEdited] = useState(false);
  function leave() {
    if (isEdited) onChange(readDecimal(text, { min, max, step }));
    onEnd();
  }
  return (
    <TextField
      type="text"
      inputMode="decimal"
      className="decimal-input"
      aria-label={name}
      value={text}
      ref={selectOnce}
      onChange={(typed) => {
        setText(typed);
        setEdited(true);
      }}
      onBlur={leave}
      onCancel={onEnd}
      onKeyDown={leaveOnEnter}
    />
  );
}

/** The old value is marked, so that typing replaces it. */
function selectOnce(field: HTMLInputElement | null) {
  // Not every browser lets the selection bring the focus along.
  field?.focus();
  field?.select();
}

/** A text without a number gives the minimum. Many write the decimal point as a comma. */
export function readDecimal(
  text: string,
  { min, max, step }: { min: number; max: number; step: number },
): number {
  const isCommaThePoint = text.split(',').length === 2 && !text.includes('.');
  const digits = (isCommaThePoint ? text.replace(',', '.') : text).replace(/[^\d.-]/g, '');
  const typed = digits === '' || Number.isNaN(Number(digits)) ? min : Number(digits);
  const decimals = String(step).split('.')[1]?.length ?? 2;
  return Number(Math.max(min, Math.min(typed, max)).toFixed(decimals));
}
