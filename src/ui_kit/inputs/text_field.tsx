import {
  type ChangeEvent,
  type ComponentProps,
  type FocusEvent,
  type FocusEventHandler,
  type KeyboardEvent,
  type KeyboardEventHandler,
  type Ref,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';

interface Typing<Field> {
  value: string;
  /** Hears of every letter, and of a word that an input method composes once it is complete. */
  onChange: (text: string) => void;
  onBlur?: FocusEventHandler<Field>;
  /** Takes back what was typed: with it, Escape leaves the field, and is answered by this in place of `onBlur`. */
  onCancel?: () => void;
  onKeyDown?: KeyboardEventHandler<Field>;
  autoFocus?: boolean;
  ref?: Ref<Field>;
}

export type TextFieldProps = Omit<ComponentProps<'input'>, 'value' | 'onChange' | 'onCancel'> &
  Typing<HTMLInputElement>;
type TextAreaProps = Omit<ComponentProps<'textarea'>, 'value' | 'onChange'> & Typing<HTMLTextAreaElement>;

/** Takes what the user types. It always shows its value, so what `onChange` refuses is gone at once. */
export const TextField = (props: TextFieldProps) => <input {...props} {...useTyping(props)} />;

/** Takes a text of several lines, as `TextField` takes one. */
export const TextArea = (props: TextAreaProps) => <textarea {...props} {...useTyping(props)} />;

interface Typed {
  text: string;
  caret: number | null;
  isComposing: boolean;
}

function useTyping<Field extends HTMLInputElement | HTMLTextAreaElement>(props: Typing<Field>) {
  const { value, onChange, onBlur, onCancel, onKeyDown, autoFocus, ref } = props;
  const field = useRef<Field>(null);
  const isGoing = useRef(false);
  const isCancelled = useRef(false);
  const [typed, setTyped] = useState<Typed>();

  useImperativeHandle(ref, () => field.current!, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: it takes the focus once, when it appears
  useLayoutEffect(() => {
    if (autoFocus) field.current!.focus();
    isGoing.current = false;
    return () => {
      isGoing.current = true;
    };
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each text that was typed is answered once
  useLayoutEffect(() => {
    if (!typed || typed.isComposing || typed.text === value) return;
    field.current!.value = value;
    if (typed.caret === null) return;
    const caret = caretIn(value, typed.text, typed.caret);
    field.current!.setSelectionRange(caret, caret);
  }, [typed]);

  function take(isComposing: boolean) {
    const { value: text, selectionStart: caret } = field.current!;
    setTyped({ text, caret, isComposing });
    if (!isComposing) onChange(isForNumber(field.current!) ? asProgramsCount(text) : text);
  }
  function press(event: KeyboardEvent<Field>) {
    onKeyDown?.(event);
    if (!onCancel || event.key !== 'Escape' || event.nativeEvent.isComposing) return;
    isCancelled.current = true;
    event.currentTarget.blur();
  }
  function leave(event: FocusEvent<Field>) {
    const answer = isCancelled.current ? onCancel : onBlur;
    isCancelled.current = false;
    // The user has not left a field that is taken away from under his hands.
    if (!isGoing.current) answer?.(event);
  }
  return {
    ref: field,
    autoFocus: undefined,
    // An input method loses its word when anybody else writes in the field.
    value: typed?.isComposing ? typed.text : value,
    onChange: ({ nativeEvent }: ChangeEvent<Field>) => take(!!(nativeEvent as InputEvent).isComposing),
    onCompositionEnd: () => take(false),
    onBlur: leave,
    onCancel: undefined,
    onKeyDown: press,
  };
}

const isForNumber = ({ inputMode }: HTMLElement) => inputMode === 'numeric' || inputMode === 'decimal';

/** Input methods of Asia write wide digits, and Arabic and Persian keyboards have digits of their own. */
const asProgramsCount = (text: string) =>
  text.normalize('NFKC').replace(/[٠-٩۰-۹]/g, (digit) => String(digit.charCodeAt(0) % 16));

/** Where the caret belongs once another text has taken the place of the typed one. */
function caretIn(shown: string, typed: string, caret: number): number {
  if (shown.startsWith(typed.slice(0, caret))) return caret;
  return Math.max(0, shown.length - (typed.length - caret));
}
