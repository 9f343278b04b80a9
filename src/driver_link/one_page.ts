/**
 * Two pages that talk to one device read each other's answers, and a keyboard would get keys that nobody
 * chose. So only one page has the devices: the one that came last, until the user turns to another.
 */
let state: 'apart' | 'has devices' | 'gave way' = 'apart';
let letGo = () => {};
let turnedToAt = performance.timeOrigin;

/** ms since 1970, when the user last turned to this page and it took the devices. */
export const sinceWhen = () => turnedToAt;

/** Another page has the devices, and no packet may leave this one. */
export const hasGivenWay = () => state === 'gave way';

/** Takes the devices from any other page. `giveWay` is called as soon as another page takes them. */
export async function takeDevices(giveWay: () => void): Promise<void> {
  if (state === 'has devices' || typeof document === 'undefined') return;
  // Asked again: the user may have turned to it meanwhile, and would then wait for ever.
  if (document.hidden && (await isElsewhere()) && document.hidden) await untilLookedAt();
  if (await unlessPageIsAtWork(() => seizeDevices(giveWay))) return;
  // He may have gone back to the page that was at work, and be in the middle of the next thing there.
  if (!document.hasFocus() && (await isElsewhere())) await untilLookedAt();
  await takeDevices(giveWay);
}

function seizeDevices(giveWay: () => void): Promise<void> {
  return new Promise((goOn) => {
    let release = () => {};
    const lose = () => {
      if (letGo === lose) {
        letGo = () => {};
        // What is being typed counts as typed: the next page finishes it.
        if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
        state = 'gave way';
        release();
        giveWay();
      }
      goOn();
    };
    const hold = () => {
      state = 'has devices';
      turnedToAt = Date.now();
      letGo = lose;
      goOn();
      return new Promise<void>((resolve) => {
        release = resolve;
      });
    };
    if (navigator.locks) navigator.locks.request(lockName, { steal: true }, hold).catch(lose);
    else void hold();
  });
}

/** To be called when a program outside this browser has taken the devices. */
export function loseDevices(): void {
  letGo();
}

const lockName = 'devices';
let isOtherAtWork = false;

/** Another page of this browser is at work on a device, and this one gets the devices afterwards. */
export const isOtherPageAtWork = () => isOtherAtWork;

/**
 * No other page begins a work while this one acts: it may have the next one ready. Where one is at work already, this
 * only waits for its end, and gives false.
 */
async function unlessPageIsAtWork(act: () => Promise<void>): Promise<boolean> {
  const { locks } = navigator;
  const actWith = async (lock: unknown) => {
    if (lock) await act();
    return !!lock;
  };
  if (!locks) return actWith('none is needed');
  if (await locks.request(workLock, { ifAvailable: true }, actWith)) return true;
  isOtherAtWork = true;
  await locks.request(workLock, () => {});
  isOtherAtWork = false;
  return false;
}

/** A page of an older version, which may be open in another tab, knows it by this name. */
const workLock = 'firmware upgrade';
let works = 0;
let keeping: Promise<() => void> | undefined;

/** No other page gets the devices before the work has ended, and all others that have begun meanwhile. */
export async function keepDevicesWhile<Result>(work: () => Promise<Result>): Promise<Result> {
  works += 1;
  keeping ??= holdWorkLock();
  const letOthersIn = await keeping;
  try {
    return await work();
  } finally {
    works -= 1;
    if (works === 0) {
      keeping = undefined;
      letOthersIn();
    }
  }
}

/** Gives what releases it. */
function holdWorkLock(): Promise<() => void> {
  const { locks } = globalThis.navigator ?? {};
  return new Promise((hold) => {
    if (locks) void locks.request(workLock, () => new Promise<void>(hold));
    else hold(() => {});
  });
}

/** While this page must not lose the devices, it becomes the one that the user turned to last; false at other times. */
export function holdOnToDevices(): boolean {
  if (works > 0) turnedToAt = Date.now();
  return works > 0;
}

async function isElsewhere(): Promise<boolean> {
  const locks = await navigator.locks?.query();
  return !!locks?.held?.some(({ name }) => name === lockName);
}

/**
 * Resolves when the user turns to this page, or does something there: another page may have taken the devices while he
 * was already here, and then nothing tells that he turns to it.
 */
export function untilLookedAt(): Promise<void> {
  return new Promise((resolve) => {
    const listening = new AbortController();
    const look = () => {
      if (document.hidden) return;
      listening.abort();
      resolve();
    };
    for (const sign of ['focus', 'pointerdown', 'keydown']) addEventListener(sign, look, listening);
    document.addEventListener('visibilitychange', look, listening);
  });
}
