import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { setTickRate, startTicker, type Ticker } from './frame_clock';
import { refreshRate } from './refresh_rate';

/**
 * What `read` finds in the store, looked up as often as a refreshing component renders. This component renders
 * only when it has changed: a key picker with a hundred cells costs next to nothing then.
 */
export function useFollowed<Value extends string | number | boolean | object>(read: () => Value): Value {
  const [, setSeen] = useState(read);
  const newestRead = useRef(read);
  useLayoutEffect(() => {
    newestRead.current = read;
  });

  useEffect(() => {
    const tick = () => {
      setTickRate(ticker, refreshRate(false));
      setSeen(newestRead.current);
    };
    const ticker: Ticker = { rate: refreshRate(false), lastTick: 0, tick };
    return startTicker(ticker);
  }, []);

  return read();
}
