/*
 * A number field that keeps a draft apart from the value. Typing changes only the local `text`;
 * leaving the field clamps the draft and reports it through `onChange`, and cancelling puts
 * `value` back. While `isEdited` is set, a new `value` from the parent does not overwrite the
 * draft.
 */
import { type CSSProperties, useEffect, useRef, useState } from 'react';
import { TextLabel } from '../text/text_label';
import { leaveOnEnter } from './leave_on_enter';
import { TextField } from './text_field';

export interface IntegerInputProps {
  value: number;
  onChange: (value: number) => void;
  min?: number;
  max?: number;
  /** a length */
  width?: string;
  unit?: string;
}

/** A wide field that takes digits only. */
export function IntegerInput(props: IntegerInputProps) {
  // Without limits given, the range is 0 to 1080.
  const { value, onChange, min = 0, max = 18 * 60, width = '368px', unit } = props;
  const [text, setText] = useState(String(value));
  const [look, setLook] = useState<keyof typeof boxLooks>('rest');
  const isEdited = useRef(false);

  useEffect(() => {
    if (!isEdited.current) setText(String(value));
  }, [value]);

  const type = (typed: string) => {
    // Empty text passes, so the field can be cleared; a minus sign or a point does not. The range
    // waits until leaving, or with a minimum of 10 nobody could begin 50 with a 5.
    if (!/^\d*$/.test(typed)) return;
    isEdited.current = true;
    setText(typed);
  };
  const takeBack = () => {
    setLook('rest');
    // Reset here so that a blur that follows finds no edit and reports nothing.
    isEdited.current = false;
    setText(String(value));
  };
  const leave = () => {
    setLook('rest');
    // A visit without typing does not call `onChange`.
    if (!isEdited.current) return;
    isEdited.current = false;
    // With 0 and 1080 as limits, empty text gives 0, "2000" gives 1080 and "007" gives 7.
    const next = text === '' ? min : Math.min(max, Math.max(min, Number.parseInt(text, 10)));
    setText(String(next));
    onChange(next);
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the box only changes its look; the field inside is the control
    <div
      style={{ ...boxStyle, ...boxLooks[look], width }}
      onMouseEnter={() => setLook((current) => (current === 'focus' ? current : 'hover'))}
      onMouseLeave={() => setLook('rest')}
    >
      <TextField
        type="text"
        inputMode="numeric"
        pattern="[0-9]*"
        placeholder={`${min}-${max}`}
        value={text}
        onChange={type}
        onFocus={() => setLook('focus')}
        onBlur={leave}
        onCancel={takeBack}
        onKeyDown={leaveOnEnter}
        style={{ ...fieldStyle, width: unit ? 'calc(100% - 40px)' : '100%' }}
      />
      {unit && (
        <TextLabel
          type="正文内容"
          text={unit}
          style={{ color: '#666666', fontSize: 14, whiteSpace: 'nowrap', userSelect: 'none' }}
        />
      )}
    </div>
  );
}

const boxLooks = {
  rest: { background: '#F8F8F8', borderColor: 'transparent' },
  hover: { background: '#F0F0F0', borderColor: '#E5E5E5' },
  focus: { background: '#FFFFFF', borderColor: '#0066FF' },
};

/**
 * `border` names no colour; the look spread after it adds one. In the other order the shorthand
 * would reset it.
 */
const boxStyle: CSSProperties = {
  display: 'flex',
  alignItems: 'center',
  boxSizing: 'border-box',
  height: 48,
  minWidth: 120,
  maxWidth: '100%',
  padding: '0 12px',
  border: '1px solid',
  borderRadius: 8,
};

/**
 * `minWidth` 0 lets the field shrink inside the flex row.
 */
const fieldStyle: CSSProperties = {
  minWidth: 0,
  border: 'none',
  background: 'transparent',
  color: '#000000',
  fontSize: 16,
  textAlign: 'center',
  outline: 'none',
};
