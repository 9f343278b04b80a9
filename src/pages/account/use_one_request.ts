import { useEffect, useRef, useState } from 'react';

/**
 * Runs one request of a form at a time, whatever presses its button and how often. The signal that it gets tells when
 * the user has left the form.
 */
export function useOneRequest() {
  const wasBegun = useRef(false);
  const [isBusy, setBusy] = useState(false);
  const visit = useRef<AbortController>(undefined);
  useEffect(() => {
    visit.current = new AbortController();
    return () => visit.current!.abort();
  }, []);

  async function run(ask: (visit: AbortSignal) => Promise<void>): Promise<void> {
    if (wasBegun.current) return;
    wasBegun.current = true;
    setBusy(true);
    await ask(visit.current!.signal).finally(() => {
      wasBegun.current = false;
      setBusy(false);
    });
  }
  return { isBusy, run };
}
