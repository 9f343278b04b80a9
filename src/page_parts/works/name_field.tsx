import { type KeyboardEvent, useRef, useState } from 'react';
import { toastRequests } from '../../driver_link';
import { TextField } from '../../ui_kit';

export interface NameFieldProps {
  label: string;
  /** What stands in it at first. */
  name?: string;
  className?: string;
  /** What becomes of a name that is too long: its end is cut off, or what was typed last is refused. */
  tooLong: 'cut' | 'refuse';
  onTooLong?: () => void;
  /** The name, empty where nothing was typed, and whether the user ended with Enter. */
  onDone: (name: string, isByEnter: boolean) => void;
}

const longestName = 20;

const tellTooLong = () => toastRequests.next({ type: 'error', message: '名称不能超过20个字符' });

/** The new name of a work. While an input method composes it, neither Enter nor the limit acts. */
export function NameField(props: NameFieldProps) {
  const { label, name = '', className, tooLong, onTooLong = tellTooLong, onDone } = props;
  const [text, setText] = useState(name);
  const accepted = useRef(name);
  const isByEnter = useRef(false);

  function take(typed: string) {
    // A name from elsewhere may be longer, and can be shortened step by step.
    const isLong = typed.length > Math.max(longestName, accepted.current.length);
    if (isLong) onTooLong();
    if (!isLong) accepted.current = typed;
    else if (tooLong === 'cut') accepted.current = typed.slice(0, longestName);
    setText(accepted.current);
  }
  function leaveOnEnter(event: KeyboardEvent<HTMLInputElement>) {
    if (event.key !== 'Enter' || event.nativeEvent.isComposing) return;
    isByEnter.current = true;
    event.currentTarget.blur();
  }
  return (
    <TextField
      autoFocus
      className={className}
      aria-label={label}
      value={text}
      onChange={take}
      onKeyDown={leaveOnEnter}
      onBlur={() => onDone(accepted.current.trim() ? accepted.current : '', isByEnter.current)}
    />
  );
}
