import { closeSync, openSync, readSync } from 'node:fs';
import { setImmediate as letOthersGo } from 'node:timers/promises';

/** The system's lists of connections, of the older and of the newer kind of addresses. Only Linux has them. */
export type ConnectionList = 'tcp' | 'tcp6';

/** ms */
const longestStay = 1;

/**
 * Gives a list as text, some whole lines at a time. Any user can fill it with a hundred thousand connections that have
 * ended, so nobody else waits until it is read.
 */
export async function* readList(kind: ConnectionList): AsyncGenerator<string> {
  // The system gives a few lines at each call, however many would fit. New room for each took most of the time.
  const room = Buffer.allocUnsafe(65_536);
  let file: number;
  try {
    file = openSync(`/proc/net/${kind}`, 'r');
  } catch (fault) {
    // Any user can bring it about that no more files can be opened. Whom an empty list lacks is not let in.
    if ((fault as NodeJS.ErrnoException).code !== 'ENOENT') yield '';
    return;
  }
  try {
    let stayUntil = performance.now() + longestStay;
    for (let size = readSync(file, room); size > 0; size = readSync(file, room)) {
      yield room.toString('latin1', 0, size);
      if (performance.now() < stayUntil) continue;
      await letOthersGo();
      stayUntil = performance.now() + longestStay;
    }
  } finally {
    closeSync(file);
  }
}
