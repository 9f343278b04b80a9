import { useEffect, useRef } from 'react';

/** Takes the focus to a dialog that opens, or keys would still press what lies below it. */
export function useFocusHere() {
  const dialog = useRef<HTMLDivElement>(null);
  useEffect(() => dialog.current?.focus(), []);
  return dialog;
}
