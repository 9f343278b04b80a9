import { useRef, useState } from 'react';

/** Runs one request of a form at a time, whatever presses its button and how often. */
export function useOneRequest() {
  const wasBegun = useRef(false);
  const [isBusy, setBusy] = useState(false);

  async function run(ask: () => Promise<void>): Promise<void> {
    if (wasBegun.current) return;
    wasBegun.current = true;
    setBusy(true);
    await ask().finally(() => {
      wasBegun.current = false;
      setBusy(false);
    });
  }
  return { isBusy, run };
}
