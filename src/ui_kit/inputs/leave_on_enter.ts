import type { KeyboardEvent } from 'react';

/** Enter leaves the field, and leaving commits: so there is one report, not two. An input method ends its word with it. */
export function leaveOnEnter(event: KeyboardEvent<HTMLInputElement>) {
  if (event.key === 'Enter' && !event.nativeEvent.isComposing) event.currentTarget.blur();
}
