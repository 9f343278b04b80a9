import { useState } from 'react';
import { appStore } from '../../../../store';
import { DecimalInput } from './decimal_input';
import { inMillimetres } from './travel_values';

interface DistanceBoxProps {
  /** mm */
  value: number;
  min: number;
  max: number;
  step: number;
  /** what a screen reader says before the value */
  name?: string;
  disabled?: boolean;
  /** Called in place of opening the field while the value is fixed. */
  onRefuse?: () => void;
  onChange: (mm: number) => void;
}

/** Shows a distance; a click lets the user type another one. */
export function DistanceBox(props: DistanceBoxProps) {
  const { value, name, disabled, onRefuse, ...field } = props;
  const [isTyping, setTyping] = useState(false);
  if (isTyping && !disabled && !onRefuse) {
    const shown = Number(value.toFixed(appStore.travelPrecision));
    return <DecimalInput {...field} value={shown} name={name} onEnd={() => setTyping(false)} />;
  }
  return (
    <button
      type="button"
      className="distance-box"
      aria-label={name && `${name} ${inMillimetres(value)}`}
      disabled={disabled}
      onClick={() => (onRefuse ? onRefuse() : setTyping(true))}
    >
      {inMillimetres(value)}
    </button>
  );
}
