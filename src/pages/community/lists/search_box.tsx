/*
 * Turns typing into a keyword and a flag that says whether a search is on. A pause in typing
 * starts a search, Enter and the magnifier button start one at once, and Escape or ✕ ends it. They
 * share one timer, which search, take and clear each cancel first, so no older text can follow a
 * newer one.
 */
import { type KeyboardEvent, useEffect, useRef, useState } from 'react';
import { getStrings } from '../../../JSON';
import { TextField } from '../../../ui_kit';

export interface SearchBoxProps {
  placeholder?: string;
  setKeyword: (text: string) => void;
  setIsSearching: (isSearching: boolean) => void;
  /** ms after the last letter */
  debounceTime?: number;
}

/** Searches while the user types, once he pauses. While an input method composes, nothing is a word yet. */
export function SearchBox(props: SearchBoxProps) {
  const { placeholder = '搜索', setKeyword, setIsSearching, debounceTime = 300 } = props;
  const [text, setText] = useState('');
  const pending = useRef<ReturnType<typeof setTimeout>>(undefined);
  const field = useRef<HTMLInputElement>(null);
  // Without this, a timer could still report a keyword after the box has gone.
  useEffect(() => () => clearTimeout(pending.current), []);

  // Blank text can get here by Enter or the button. useSearch then gives no keyword, so the list
  // stays unsearched.
  function search(keyword: string) {
    clearTimeout(pending.current);
    setKeyword(keyword);
    setIsSearching(true);
  }
  // With a debounceTime of 600, letters at 0 and 400 ms lead to one search, at 1000 ms.
  function take(typed: string) {
    setText(typed);
    clearTimeout(pending.current);
    // An emptied field ends the search without a pause. The old keyword stays set, but useSearch
    // ignores it while the flag is false.
    if (!typed.trim()) setIsSearching(false);
    else pending.current = setTimeout(() => search(typed), debounceTime);
  }
  function clear() {
    clearTimeout(pending.current);
    setText('');
    setKeyword('');
    setIsSearching(false);
  }
  function press({ key, nativeEvent }: KeyboardEvent<HTMLInputElement>) {
    // Enter may only accept a composed word here, and Escape only drop it.
    if (nativeEvent.isComposing) return;
    if (key === 'Enter') search(text);
    if (key !== 'Escape') return;
    clear();
    field.current?.blur();
  }
  return (
    <search className="community-search">
      <TextField
        ref={field}
        aria-label={placeholder}
        placeholder={placeholder}
        value={text}
        onChange={take}
        onKeyDown={press}
      />
      {text && (
        <button
          type="button"
          aria-label={getStrings().取消 || '取消'}
          onClick={() => {
            // The button vanishes with the text, so the focus is put back into the field.
            clear();
            field.current?.focus();
          }}
        >
          ✕
        </button>
      )}
      <button type="button" aria-label={getStrings().搜索 || '搜索'} onClick={() => search(text)}>
        <svg width="18" height="18" viewBox="0 0 18 18" aria-hidden="true">
          <circle cx="7.5" cy="7.5" r="5" fill="none" stroke="currentColor" strokeWidth="1.8" />
          <path d="M11.5 11.5 16 16" stroke="currentColor" strokeWidth="1.8" strokeLinecap="round" />
        </svg>
      </button>
    </search>
  );
}
