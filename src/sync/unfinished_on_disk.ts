/**
 * Browsers bring local storage to the disk seconds after a change, and lose it when a log-out ends all their processes
 * at once or the power fails. A database has a change on the disk in a moment, but takes none while its page ends. So
 * what must last stands in both, and the next start goes on with the newer one.
 */
import { LocalStorageUtil, reportFault, sleep } from '../common';

export const unfinishedPrefix = 'unfinished_';
const countPlace = 'unfinishedChanges';
/** Of the database, of its one table, and of the one entry in it. */
const name = 'unfinished';
/** ms. A database that does not open must keep no device from its user. */
const longestStart = 1000;

interface Copy {
  /** How often something was changed before. */
  count: number;
  entries: Record<string, string>;
}

const lastCount = () => LocalStorageUtil.getLocalStorage<number>(countPlace) ?? 0;

const placesKept = (): string[] =>
  Array.from({ length: localStorage.length }, (_, at) => localStorage.key(at) ?? '').filter((place) =>
    place.startsWith(unfinishedPrefix),
  );

const answerTo = <Answer>(request: IDBRequest<Answer>): Promise<Answer> =>
  new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

let opening: Promise<IDBDatabase> | undefined;
function database(): Promise<IDBDatabase> {
  if (!opening) {
    const request = indexedDB.open(name);
    request.onupgradeneeded = () => request.result.createObjectStore(name);
    opening = answerTo(request);
  }
  return opening;
}

async function readCopy(): Promise<Copy | undefined> {
  const table = (await database()).transaction(name).objectStore(name);
  return answerTo<Copy | undefined>(table.get(name));
}

async function restore(): Promise<void> {
  const copy = await Promise.race([readCopy().catch(reportFault), sleep(longestStart)]);
  if (!copy || copy.count <= lastCount()) return;
  for (const place of placesKept()) localStorage.removeItem(place);
  for (const [place, text] of Object.entries(copy.entries)) localStorage.setItem(place, text);
  LocalStorageUtil.rememberInLocalStorage(countPlace, copy.count);
}

let restoring: Promise<void> | undefined;
/** Only then the local storage tells what the last page has left unfinished. */
export function unfinishedIsRestored(): Promise<void> {
  restoring ??= 'indexedDB' in globalThis ? restore().catch(reportFault) : Promise.resolve();
  return restoring;
}

let isCopyOnItsWay = false;
/** To be called with each change. */
export function copyUnfinished(): void {
  LocalStorageUtil.rememberInLocalStorage(countPlace, lastCount() + 1);
  if (isCopyOnItsWay || !('indexedDB' in globalThis)) return;
  isCopyOnItsWay = true;
  queueMicrotask(() => {
    isCopyOnItsWay = false;
    void writeCopy().catch(reportFault);
  });
}

async function writeCopy(): Promise<void> {
  const entries = Object.fromEntries(placesKept().map((place) => [place, localStorage.getItem(place)!]));
  const copy: Copy = { count: lastCount(), entries };
  const writing = (await database()).transaction(name, 'readwrite', { durability: 'strict' });
  await answerTo(writing.objectStore(name).put(copy, name));
}
