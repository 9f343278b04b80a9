import { useEffect, useReducer, useRef } from 'react';
import { setTickRate, startTicker, type Ticker } from './frame_clock';
import { refreshRate } from './refresh_rate';

/**
 * Renders the component again and again, since the store tells nobody what changed in it.
 * `force` keeps the full rate for views that must move while the device is busy.
 */
export function useFrameRefresh(force = false) {
  const [, tick] = useReducer((count: number) => (count + 1) % 100_000, 0);
  const ticker = useRef<Ticker>({ rate: 60, lastTick: 0, tick });

  useEffect(() => startTicker(ticker.current), []);

  // After every render: a component that idles at one render a second finds out there that it shall hurry.
  useEffect(() => {
    setTickRate(ticker.current, refreshRate(force));
  });
}
