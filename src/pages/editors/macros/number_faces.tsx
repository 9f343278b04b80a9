/*
 * Shows the numbers of a delay or position step in its cell and lets them be typed in place. The
 * owner holds which number is open, so a face only asks for a change through the setter. Finished
 * values are written straight into the step object of the current macro; a delay is then also
 * joined into the macro's list of steps.
 */
import { type MouseEvent, useState } from 'react';
import type { UiMacroEvent } from '../../../devices';
import { appStore, longestDelay } from '../../../store';
import { leaveOnEnter, TextField } from '../../../ui_kit';
import { type Delay, joinDelay } from './step_edits';

export type NumberName = 'delay' | 'x' | 'y';
type Position = Extract<UiMacroEvent, { type: 'position' }>;

interface FaceProps<Step> {
  step: Step;
  /** The number whose field is open. */
  edited?: NumberName;
  /**
   * Called without a name, it closes the open field.
   */
  setEdited: (name?: NumberName) => void;
}

export function DelayFace({ step, edited, setEdited }: FaceProps<Delay>) {
  function finish(delay: number) {
    // Written before joining, because the join is given this same step. Cancelling comes through
    // here too, with the old value.
    step.delay = delay;
    const macro = appStore.currentSelectMacro;
    macro.event = joinDelay(macro.event, step);
    setEdited();
  }
  return (
    <div className="macro-number">
      {edited ? (
        <NumberField value={step.delay} min={1} max={longestDelay} onDone={finish} />
      ) : (
        <NumberText text={String(step.delay)} onClick={() => setEdited('delay')} />
      )}
      <hr />
      <span>ms</span>
    </div>
  );
}

export function PositionFace({ step, edited, setEdited }: FaceProps<Position>) {
  const line = (name: 'x' | 'y') => (
    <div className="macro-axis">
      {`${name.toUpperCase()}: `}
      {edited === name ? (
        <NumberField
          value={step[name]}
          min={-127}
          max={127}
          onDone={(value) => {
            step[name] = value;
            // Cleared after a cancel as well, since the field reports both endings through the
            // same callback.
            appStore.shouldAutoFocusPositionMacro = false;
            setEdited();
          }}
        />
      ) : (
        <NumberText text={String(step[name])} onClick={() => setEdited(name)} />
      )}
    </div>
  );
  return (
    <div className="macro-number">
      {line('x')}
      <hr />
      {line('y')}
    </div>
  );
}

/** A click on the number itself opens its field, not the menu of the cell. */
function NumberText({ text, onClick }: { text: string; onClick: () => void }) {
  const open = (event: MouseEvent) => {
    // While recording, the click opens no field and goes on to the cell.
    if (appStore.宏编辑.isRecord !== 'stop') return;
    event.stopPropagation();
    onClick();
  };
  return (
    // biome-ignore lint/a11y: the menu of the cell offers the same to the keyboard
    <span className="macro-number-text" onClick={open}>
      {text}
    </span>
  );
}

interface NumberFieldProps {
  value: number;
  min: number;
  max: number;
  onDone: (value: number) => void;
}

/** What is only looked at stays as it was, also a value that could not be typed here. */
function NumberField({ value, min, max, onDone }: NumberFieldProps) {
  // Kept as text, because an empty field or a lone minus sign must be possible while typing.
  const [text, setText] = useState(String(value));
  // Text without a number counts as 0 and is then brought into range: for a delay, an empty field
  // gives 1; for a position, 500 gives 127 and -300 gives -127. Used only if the text differs from
  // the initial value, so an untouched delay of 0 stays 0.
  const typed = Math.min(max, Math.max(min, Number.parseInt(text, 10) || 0));
  return (
    <TextField
      autoFocus
      inputMode="numeric"
      value={text}
      onFocus={(event) => event.currentTarget.select()}
      onChange={(next) => /^-?\d*$/.test(next) && setText(next)}
      onKeyDown={leaveOnEnter}
      onBlur={() => onDone(text === String(value) ? value : typed)}
      onCancel={() => onDone(value)}
    />
  );
}
