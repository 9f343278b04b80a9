import type { KeyboardEvent } from 'react';

/** Enter leaves the field, and leaving commits: so there is one report, not two. */
export function leaveOnEnter(event: KeyboardEvent<HTMLInputElement>) {
  if (event.key === 'Enter') event.currentTarget.blur();
}
