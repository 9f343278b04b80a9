import { flushSync } from 'react-dom';

/** One refreshing component: its own rate and last tick, on the clock that all share. */
export interface Ticker {
  /** ticks a second; changed through `setTickRate` */
  rate: number;
  /** time of the last tick in ms, 0 before the first frame */
  lastTick: number;
  tick: () => void;
}

const tickers = new Set<Ticker>();
let frameRequest = 0;
let sleepTimer: ReturnType<typeof setTimeout> | undefined;

/** Ticks until the returned operation is called. */
export function startTicker(ticker: Ticker): () => void {
  tickers.add(ticker);
  awaitNextFrame();
  return () => {
    tickers.delete(ticker);
    ticker.lastTick = 0;
    if (tickers.size === 0) stopClock();
  };
}

export function setTickRate(ticker: Ticker, rate: number) {
  if (ticker.rate === rate) return;
  ticker.rate = rate;
  awaitNextFrame();
}

/** Draws in this moment what idles at one render a second. */
export function drawIdlePages() {
  const idle = [...tickers].filter(({ rate }) => rate === 1);
  if (idle.length > 0) tickTogether(idle);
}

/** Draws in this moment what refreshes, at whatever rate. */
export function drawPages() {
  if (tickers.size > 0) tickTogether([...tickers]);
}

function onFrame(time: number) {
  frameRequest = 0;
  const due = [...tickers].filter((ticker) => isDue(ticker, time));
  try {
    if (due.length > 0) tickTogether(due);
  } finally {
    sleepUntilDue(time);
  }
}

function isDue(ticker: Ticker, time: number) {
  ticker.lastTick ||= time;
  const period = 1000 / ticker.rate;
  if (time - ticker.lastTick < period) return false;
  // Those that idle tick at the full second: one render a second for all of them, and not one for each.
  ticker.lastTick = ticker.rate === 1 ? time - (time % period) : time;
  return true;
}

/** In one update, and in this frame: the page renders once, and shows what the store holds now. */
function tickTogether(due: Ticker[]) {
  flushSync(() => {
    for (const { tick } of due) tick();
  });
}

/** While every component idles there is nothing to do for most of a second, not even to count frames. */
function sleepUntilDue(time: number) {
  if (tickers.size === 0 || frameRequest) return;
  const nextTick = Math.min(...[...tickers].map(({ lastTick, rate }) => lastTick + 1000 / rate));
  const sleep = nextTick - time;
  if (sleep < 100) awaitNextFrame();
  else sleepTimer = setTimeout(awaitNextFrame, sleep);
}

function awaitNextFrame() {
  clearTimeout(sleepTimer);
  frameRequest ||= requestAnimationFrame(onFrame);
}

function stopClock() {
  clearTimeout(sleepTimer);
  cancelAnimationFrame(frameRequest);
  frameRequest = 0;
}
