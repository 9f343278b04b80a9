/*
 * Draws a field like a native select, with its list of options placed in the document body. One
 * state value holds everything about an open list, its place and its marked row, and undefined
 * means closed. The place is measured once on opening, so scrolling the page, resizing the window,
 * pressing elsewhere or losing focus closes the list instead of moving it. Focus stays on the
 * button throughout, which is why the button's key handler moves the mark and takes the choice.
 */
import { type CSSProperties, type KeyboardEvent, useEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { pageZoom, zoomedPlace } from '../layout/page_zoom';
import './drop_down_list.css';

export interface DropDownOption<Value> {
  /**
   * Also serves as the React key of its row, so no two options may share a value.
   */
  value: Value;
  text: string;
}

export interface DropDownListProps<Value> {
  value: Value;
  options: readonly DropDownOption<Value>[];
  onChange: (value: Value) => void;
  /** what a screen reader says before the value */
  name?: string;
  /** shown while the value is none of the options */
  placeholder?: string;
  disabled?: boolean;
  /** px */
  width?: number;
  height?: number;
}

interface OpenList {
  place: CSSProperties;
  /** position of the option that Enter takes */
  marked: number;
}

/**
 * The least height of a row, and the estimate by which placeList judges the space before any row
 * is drawn.
 */
const rowHeight = 36;
const windowMargin = 8;

/** A field that opens the list of its values. */
export function DropDownList<Value extends string | number>(props: DropDownListProps<Value>) {
  const { value, options, onChange, name, placeholder = '', disabled, width = 240, height = 48 } = props;
  const field = useRef<HTMLButtonElement>(null);
  const [list, setList] = useState<OpenList>();
  // Disabling the field hides an open list at once, whatever the state still holds.
  const isOpen = !!list && !disabled;
  // It is -1 when no option has the value: the placeholder then shows, the mark starts at row 0
  // and every row counts as a change.
  const current = options.findIndex((option) => option.value === value);

  useEffect(() => {
    if (!isOpen) return;
    const listeners = new AbortController();
    const close = () => setList(undefined);
    // A press on the field counts as inside; otherwise it would close the list and the click that
    // follows would open it again. Scrolling the list's own rows must not close it either.
    const closeFromOutside = ({ target }: Event) => {
      const isInside = target instanceof Element && target.closest('.drop-down-list');
      if (!isInside && !field.current?.contains(target as Node)) close();
    };
    const { signal } = listeners;
    document.addEventListener('mousedown', closeFromOutside, { signal });
    // Captured, since the scrolling of a box within the page does not bubble.
    document.addEventListener('scroll', closeFromOutside, { signal, capture: true });
    window.addEventListener('resize', close, { signal });
    return () => listeners.abort();
  }, [isOpen]);

  const open = () =>
    setList({ place: placeList(field.current!, options.length), marked: Math.max(0, current) });
  // Taking the current row just closes the list. With no options there is nothing at the marked
  // position, so onChange is not called.
  const choose = (position: number) => {
    setList(undefined);
    const option = options[position];
    if (option && position !== current) onChange(option.value);
  };
  // Adding the length keeps the remainder from going negative: with 5 options, up from row 0 gives
  // (0 - 1 + 5) % 5 = 4, and down from row 4 gives 0.
  const move = (by: number) =>
    setList((now) => now && { ...now, marked: (now.marked + by + options.length) % options.length });

  function press(event: KeyboardEvent) {
    // While closed, Enter and space are left to the button, whose click opens the list. While open
    // they are taken here, and preventDefault keeps Enter from also clicking the button and
    // opening the list again.
    const steps: Record<string, () => void> = isOpen
      ? {
          ArrowDown: () => move(1),
          ArrowUp: () => move(-1),
          Enter: () => choose(list.marked),
          ' ': () => choose(list.marked),
          Escape: () => setList(undefined),
        }
      : { ArrowDown: open, ArrowUp: open };
    const step = steps[event.key];
    if (!step) return;
    event.preventDefault();
    step();
  }

  return (
    <>
      <button
        ref={field}
        type="button"
        role="combobox"
        aria-label={name}
        aria-haspopup="listbox"
        aria-expanded={isOpen}
        className="drop-down-field"
        style={{ width, height }}
        disabled={disabled}
        onClick={() => (isOpen ? setList(undefined) : open())}
        onKeyDown={press}
        onBlur={() => setList(undefined)}
      >
        {options[current]?.text ?? placeholder}
      </button>
      {isOpen &&
        createPortal(
          <div className="drop-down-list" role="listbox" style={list.place}>
            {options.map(({ value: key, text }, position) => (
              // biome-ignore lint/a11y/useKeyWithClickEvents: the field has the focus and takes the keys
              <div
                key={key}
                role="option"
                tabIndex={-1}
                aria-selected={position === current}
                data-marked={position === list.marked || undefined}
                style={{ minHeight: rowHeight }}
                // The focus stays in the field, or the list would close before the click.
                onMouseDown={(event) => event.preventDefault()}
                onMouseEnter={() => setList({ ...list, marked: position })}
                onClick={() => choose(position)}
              >
                {text}
              </div>
            ))}
          </div>,
          document.body,
        )}
    </>
  );
}

/** Below the field, or above it where there is more room. */
function placeList(field: Element, count: number): CSSProperties {
  const { top, bottom, left, width } = field.getBoundingClientRect();
  const roomBelow = window.innerHeight - bottom - windowMargin;
  const roomAbove = top - windowMargin;
  // Ten rows at zoom 1 need 360 px. With 244 px below and 492 above, the list opens above; five
  // rows need 180 and open below. If neither side has enough, the larger one wins.
  const isBelow = roomBelow >= Math.min(count * rowHeight * pageZoom(), roomAbove);
  // Just one of top and bottom is set. Anchored by its bottom, a list above the field ends 4 px
  // from it whatever its real height.
  return zoomedPlace({
    left,
    width,
    maxHeight: isBelow ? roomBelow : roomAbove,
    ...(isBelow ? { top: bottom + 4 } : { bottom: window.innerHeight - top + 4 }),
  });
}
