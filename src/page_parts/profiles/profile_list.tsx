import type { KeyboardEvent, MouseEvent } from 'react';
import { getStrings } from '../../JSON';

interface ProfileListProps {
  names: readonly string[];
  current: number;
  onChoose: (profile: number) => void;
  /** Opens the menu of an entry; without it entries have none. */
  onMore?: (event: MouseEvent, profile: number) => void;
  /** A key closes the list, with or without a choice: the focus needs another place. */
  onLeaveByKey: () => void;
}

/** The open list of profiles. It takes the focus: at the end of the document the Tab key would hardly find it. */
export function ProfileList({ names, current, onChoose, onMore, onLeaveByKey }: ProfileListProps) {
  function press(event: KeyboardEvent) {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (!step && event.key !== 'Escape') return;
    event.preventDefault();
    if (!step) return onLeaveByKey();
    const options = [...event.currentTarget.querySelectorAll<HTMLElement>('[role="option"]')];
    const place = options.indexOf(event.target as HTMLElement);
    options.at((place + step) % options.length)?.focus();
  }

  return (
    <div className="dropdown-menu" role="listbox" tabIndex={-1} onKeyDown={press}>
      {names.map((name, profile) => (
        <div key={name} className="profile-entry" aria-current={profile === current}>
          <button
            ref={profile === current ? takeFocus : undefined}
            type="button"
            role="option"
            aria-selected={profile === current}
            onClick={({ detail: clicks }) => {
              if (clicks === 0) onLeaveByKey();
              onChoose(profile);
            }}
          >
            {name}
          </button>
          {onMore && (
            <button
              type="button"
              className="profile-more"
              aria-label={getStrings().保存}
              onClick={(event) => onMore(event, profile)}
            >
              ⋯
            </button>
          )}
        </div>
      ))}
    </div>
  );
}

const takeFocus = (element: HTMLElement | null) => element?.focus();
