/**
 * Two pages that talk to one device read each other's answers, and a keyboard would get keys that nobody
 * chose. So only one page has the devices: the one that came last, until the user turns to another.
 */
let state: 'apart' | 'has devices' | 'gave way' = 'apart';

/** Another page has the devices, and no packet may leave this one. */
export const hasGivenWay = () => state === 'gave way';

/** Takes the devices from any other page. `giveWay` is called as soon as another page takes them. */
export async function takeDevices(giveWay: () => void): Promise<void> {
  if (state === 'has devices' || typeof document === 'undefined' || !navigator.locks) return;
  if (document.hidden && (await isElsewhere())) await untilLookedAt();
  await new Promise<void>((goOn) => {
    const hold = () => {
      state = 'has devices';
      goOn();
      return new Promise(() => {});
    };
    navigator.locks.request(lockName, { steal: true }, hold).catch(() => {
      if (state === 'has devices') {
        state = 'gave way';
        giveWay();
      }
      goOn();
    });
  });
}

const lockName = 'devices';

async function isElsewhere(): Promise<boolean> {
  const { held } = await navigator.locks.query();
  return !!held?.some(({ name }) => name === lockName);
}

/** Resolves when the user turns to this page. */
export function untilLookedAt(): Promise<void> {
  return new Promise((resolve) => {
    const listening = new AbortController();
    const look = () => {
      if (document.hidden) return;
      listening.abort();
      resolve();
    };
    addEventListener('focus', look, listening);
    document.addEventListener('visibilitychange', look, listening);
  });
}
