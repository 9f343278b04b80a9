/*
 * Draws the page buttons that pageEntries gives and a field for jumping to a page. The current
 * page belongs to the owner: buttons and field only report through onChoose, and the new page
 * comes back as a prop. An ellipsis leads to the middle of what it hides, page 14 for 9 to 19. The
 * typed text is held both as state, for drawing, and in a ref, for handlers that run before the
 * next render.
 */
import { type KeyboardEvent, type MouseEvent, useRef, useState } from 'react';
import { getStrings } from '../../JSON';
import { TextField } from '../../ui_kit';
import { pageEntries } from './data_table_pages';
import './pager.css';

interface PagerProps {
  page: number;
  pageCount: number;
  /** It keeps its room. */
  isHidden: boolean;
  onChoose: (page: number) => void;
}

export function Pager({ page, pageCount, isHidden, onChoose }: PagerProps) {
  const strings = getStrings();
  const [typed, setTyped] = useState('');
  /** The field is left after the press that leaves it, which must not go to the number in it. */
  const newest = useRef('');
  // Both must change together: the ref is new at once, while the state seen by handlers already
  // made stays old.
  const type = (text: string) => {
    newest.current = text;
    setTyped(text);
  };

  function choose(next: number) {
    // Has to come before the blur that follows a press: jump then parses an empty text and does
    // nothing.
    type('');
    if (next !== page) onChoose(next);
  }
  function jump() {
    const wanted = Number.parseInt(newest.current, 10);
    // Negated as a whole so that NaN, which an empty field gives, ends here too.
    if (!(wanted >= 1 && wanted <= pageCount)) return;
    // Emptied after a jump by Enter, the field has nothing left to jump to when it is blurred
    // later.
    type('');
    onChoose(wanted);
  }
  // Limits the number while it is typed: of 12 pages, 50 becomes 12 and 0 becomes 1. Text that is
  // no number changes nothing, and 2.5 stays until jump cuts it to 2.
  function take(text: string) {
    const number = Number(text);
    if (!text.trim()) type('');
    else if (!Number.isNaN(number)) type(String(Math.max(1, Math.min(number, pageCount))));
  }

  return (
    <div className="works-pager" style={{ visibility: isHidden ? 'hidden' : undefined }}>
      <button type="button" aria-label="‹" disabled={page <= 1} {...pressed(() => choose(page - 1))}>
        <Chevron d="M10 3 5 8 10 13" />
      </button>
      {pageEntries(page, pageCount).map((entry) =>
        entry.type === 'page' ? (
          <button
            type="button"
            key={entry.page}
            aria-current={entry.page === page ? 'page' : undefined}
            {...pressed(() => choose(entry.page))}
          >
            {entry.page}
          </button>
        ) : (
          <button
            type="button"
            key={`to ${entry.range[1]}`}
            {...pressed(() => choose(Math.floor((entry.range[0] + entry.range[1]) / 2)))}
          >
            ...
          </button>
        ),
      )}
      <button type="button" aria-label="›" disabled={page >= pageCount} {...pressed(() => choose(page + 1))}>
        <Chevron d="M6 3 11 8 6 13" />
      </button>
      <span className="works-pager-jump">{strings.跳至 || '跳至'}</span>
      <TextField
        inputMode="numeric"
        aria-label={strings.跳至 || '跳至'}
        value={typed}
        onChange={take}
        onKeyDown={(event: KeyboardEvent) => event.key === 'Enter' && jump()}
        onBlur={jump}
        onCancel={() => type('')}
      />
      <span>{strings.页 || '页'}</span>
    </div>
  );
}

/** By the mouse as soon as it goes down, by keys with the click that they make. */
const pressed = (action: () => void) => ({
  onMouseDown: ({ button }: MouseEvent) => button === 0 && action(),
  // A click made by a key has detail 0. One made by the mouse counts from 1 and is passed over, or
  // the action would run twice.
  onClick: ({ detail }: MouseEvent) => detail === 0 && action(),
});

const Chevron = ({ d }: { d: string }) => (
  <svg width="16" height="16" viewBox="0 0 16 16" aria-hidden="true">
    <path
      d={d}
      fill="none"
      stroke="currentColor"
      strokeWidth="2"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </svg>
);
