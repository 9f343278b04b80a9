import { flushSync } from 'react-dom';

/** One refreshing component: its own rate and last tick, on the clock that all share. */
export interface Ticker {
  /** ticks a second */
  rate: number;
  /** time of the last tick in ms, 0 before the first frame */
  lastTick: number;
  tick: () => void;
}

const tickers = new Set<Ticker>();
let frameRequest = 0;

/** Ticks until the returned operation is called. */
export function startTicker(ticker: Ticker): () => void {
  tickers.add(ticker);
  frameRequest ||= requestAnimationFrame(onFrame);
  return () => {
    tickers.delete(ticker);
    ticker.lastTick = 0;
    if (tickers.size > 0) return;
    cancelAnimationFrame(frameRequest);
    frameRequest = 0;
  };
}

function onFrame(time: number) {
  frameRequest = requestAnimationFrame(onFrame);
  const due = [...tickers].filter((ticker) => isDue(ticker, time));
  // All in one update, and in this frame: the page renders once, and shows what the store holds now.
  if (due.length === 0) return;
  flushSync(() => {
    for (const { tick } of due) tick();
  });
}

function isDue(ticker: Ticker, time: number) {
  ticker.lastTick ||= time;
  if (time - ticker.lastTick < 1000 / ticker.rate) return false;
  ticker.lastTick = time;
  return true;
}
