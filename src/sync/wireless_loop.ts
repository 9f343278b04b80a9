import { DriverClient } from '../driver_link';

let rests = 0;

/**
 * The service's own traffic with the receivers would mix with a long exchange. It rests until the last exchange that
 * asked for it has ended.
 */
export async function whileWirelessLoopRests<Result>(exchange: () => Promise<Result>): Promise<Result> {
  rests += 1;
  if (rests === 1) await change('stop');
  try {
    return await exchange();
  } finally {
    rests -= 1;
    if (rests === 0) await change('start');
  }
}

/** For whoever may find it stopped by a page that has ended. An exchange that is under way keeps its rest. */
export async function startWirelessLoop(): Promise<void> {
  if (rests === 0) await change('start');
}

const change = (mode: 'start' | 'stop') => DriverClient.changeWirelessLoopStatus(mode);
