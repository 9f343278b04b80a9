import { type CSSProperties, type KeyboardEvent, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useWindowWidth } from '../hooks/use_window_width';
import { leaveOnEnter } from './leave_on_enter';
import { TextField } from './text_field';

export interface IntegerStepperProps {
  /** what a screen reader says: its text stands beside it */
  name: string | undefined;
  value: number;
  onChange: (value: number) => void;
  range?: { min: number; max: number };
  /** typed values snap to its multiples, the arrows move by it */
  step?: number;
  disabled?: boolean;
  /** left margin in px */
  left?: number;
  style?: CSSProperties;
}

/** A small field for a whole number, with an arrow up and one down. */
export function IntegerStepper(props: IntegerStepperProps) {
  const { value, onChange, range, step, disabled = false, style } = props;
  const { min = Number.NEGATIVE_INFINITY, max = Number.POSITIVE_INFINITY } = range ?? {};
  const look = lookFor(useWindowWidth());
  const [text, setText] = useState(String(value));
  const isEdited = useRef(false);
  const reported = useRef<number>(undefined);

  // Before the user can type the next number, which it would wipe out.
  useLayoutEffect(() => {
    const isOwn = value === reported.current;
    reported.current = undefined;
    // It comes back with the owner's next render, and by then the next number may be half typed.
    if (isOwn) return;
    setText(String(value));
    isEdited.current = false;
  }, [value]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: one report for each value and range, whoever hears it
  useEffect(() => {
    if (value < min) onChange(min);
    else if (value > max) onChange(max);
  }, [value, min, max]);

  const read = () => {
    // biome-ignore lint/correctness/useParseIntRadix: a number typed as 0x1F is taken as one
    const typed = Number.parseInt(text);
    return Number.isNaN(typed) || (typed === 0 && !range) ? 1 : typed;
  };
  const report = (next: number) => {
    isEdited.current = false;
    reported.current = next;
    setText(String(next));
    onChange(next);
  };
  const commit = () => {
    if (!isEdited.current) return;
    const allowed = Math.min(max, Math.max(min, read()));
    report(step ? step * Math.round(allowed / step) : allowed);
  };

  const takeBack = () => {
    isEdited.current = false;
    setText(String(value));
  };

  const stepUp = () => report(Math.min(max, read() + (step ?? 1)));
  const stepDown = () => report(Math.max(min, read() - (step ?? 1)));
  const press = (event: KeyboardEvent<HTMLInputElement>) => {
    leaveOnEnter(event);
    const move = { ArrowUp: stepUp, ArrowDown: stepDown }[event.key];
    if (!move) return;
    event.preventDefault();
    move();
  };

  const arrow = (sign: string, move: () => void) => (
    <button
      type="button"
      tabIndex={-1}
      aria-hidden
      disabled={disabled}
      // The focus stays in the field, or it would commit before the arrow acts on its text.
      onMouseDown={(event) => event.preventDefault()}
      onClick={move}
      style={{ ...arrowStyle, fontSize: look.arrowSize, cursor: disabled ? 'not-allowed' : 'pointer' }}
    >
      {sign}
    </button>
  );
  return (
    <div style={{ ...boxStyle, marginLeft: props.left ?? look.left }}>
      <TextField
        type="text"
        inputMode="numeric"
        aria-label={props.name}
        value={text}
        disabled={disabled}
        onChange={(typed) => {
          isEdited.current = true;
          setText(typed);
        }}
        onBlur={commit}
        onCancel={takeBack}
        onKeyDown={press}
        style={{ ...fieldStyle, ...look.field, ...(disabled && disabledStyle), ...style }}
      />
      <div style={{ ...arrowsStyle, height: look.arrowsHeight, opacity: disabled ? 0.5 : 1 }}>
        {arrow('▲', stepUp)}
        {arrow('▼', stepDown)}
      </div>
    </div>
  );
}

function lookFor(windowWidth: number) {
  if (windowWidth <= 1280) {
    const field = { width: 50, height: 26, fontSize: 12, borderRadius: 8, padding: '0 15px 0 5px' };
    return { field, left: 5, arrowSize: 8, arrowsHeight: 18 };
  }
  const width = windowWidth <= 1440 ? 55 : 60;
  const field = { width, height: 30, fontSize: 14, borderRadius: 12, padding: '0 20px 0 8px' };
  return { field, left: 10, arrowSize: 10, arrowsHeight: 20 };
}

const boxStyle: CSSProperties = { position: 'relative', display: 'inline-flex', flexShrink: 0 };

const fieldStyle: CSSProperties = {
  boxSizing: 'content-box',
  border: '1px solid #3e3e3e',
  background: '#FFFFFF',
  color: 'var(--color-text-dark)',
  textAlign: 'center',
};

const disabledStyle: CSSProperties = {
  background: 'var(--color-background-disabled)',
  cursor: 'not-allowed',
};

const arrowsStyle: CSSProperties = {
  position: 'absolute',
  right: 5,
  top: '50%',
  transform: 'translateY(-50%)',
  display: 'flex',
  flexDirection: 'column',
  justifyContent: 'space-between',
};

const arrowStyle: CSSProperties = {
  padding: 0,
  // A letter's box is higher than its line.
  overflow: 'hidden',
  border: 'none',
  background: 'none',
  color: 'var(--color-text-dark)',
  lineHeight: 1,
};
