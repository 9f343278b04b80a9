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
  /** Escape: the name stays as it was. */
  onCancel: () => void;
}

const longestName = 20;

const tellTooLong = () => toastRequests.next({ type: 'error', message: '名称不能超过20个字符' });

/** The new name of a work. While an input method composes it, neither keys nor the limit act. */
export function NameField(props: NameFieldProps) {
  const { label, name = '', className, tooLong, onTooLong = tellTooLong } = props;
  const [text, setText] = useState(name);
  const accepted = useRef(name);
  const lastKey = useRef('');

  function take(typed: string) {
    // A name from elsewhere may be longer, and can be shortened step by step.
    const isLong = typed.length > Math.max(longestName, accepted.current.length);
    if (isLong) onTooLong();
    if (!isLong) accepted.current = typed;
    // An emoji takes two places, and half of one is no letter.
    else if (tooLong === 'cut')
      accepted.current = typed.slice(0, longestName).replace(/[\uD800-\uDBFF]$/, '');
    setText(accepted.current);
  }
  function leaveByKey({ key, nativeEvent, currentTarget }: KeyboardEvent<HTMLInputElement>) {
    if (!['Enter', 'Escape'].includes(key) || nativeEvent.isComposing) return;
    lastKey.current = key;
    currentTarget.blur();
  }
  function end() {
    if (lastKey.current === 'Escape') props.onCancel();
    else props.onDone(accepted.current.trim() ? accepted.current : '', lastKey.current === 'Enter');
  }
  return (
    <TextField
      autoFocus
      className={className}
      aria-label={label}
      value={text}
      onFocus={(event) => event.currentTarget.select()}
      onChange={take}
      onKeyDown={leaveByKey}
      onBlur={end}
    />
  );
}
