/*
 * Checks on a fake clock that `Turns` loses no time on aborted commands, and that a caller's live
 * command survives the aborted ones around it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Turns } from './turns';

beforeEach(() => void vi.useFakeTimers({ now: 0 }));
afterEach(() => void vi.useRealTimers());

test('nobody waits for the answers to commands whose senders have gone', async () => {
  const turns = new Turns();
  const begun: string[] = [];
  const send = (caller: string, signal = new AbortController().signal) =>
    turns
      .send('port', caller, async () => void begun.push(`${caller} ${Date.now()}`), signal)
      .catch(() => {});

  const all = [send('first')];
  for (let gone = 0; gone < 200; gone += 1) all.push(send(`gone ${gone}`, AbortSignal.abort()));
  // One page sends several at once.
  all.push(send('page', AbortSignal.abort()), send('page'), send('page', AbortSignal.abort()), send('next'));
  await vi.runAllTimersAsync();
  await Promise.all(all);
  // Nobody reads, so each live command holds its turn for 300 ms; the 200 aborted ones add
  // nothing.
  expect(begun).toEqual(['first 0', 'page 300', 'next 600']);
});
