import { useEffect } from 'react';
import { appStore } from '../../store';
import { beginNextPass, bringChanges, passEnds } from '../../sync';
import { drawIdlePages } from '../../ui_kit';
import { busyWith } from './busy';
import { createRuleRunner } from './rules';
import { upkeep } from './upkeep';

/** ms between two looks: while a device is at work for the user, as a rule, and when it rests with nobody there */
const shortPause = 16;
const pause = 100;
const longPause = 500;
const whatPostsEdits = ['click', 'pointerup', 'keydown', 'change'];
/**
 * A slider that is dragged, or moved by a key that is held, changes its setting many times before. What goes to a device
 * draws nothing, so it leaves with the release, before the click that follows.
 */
const whatEndsChanges = ['click', 'pointerup', 'mouseup', 'keyup', 'change'];
const pressesAndStrokes = ['pointerdown', 'pointerup', 'keydown', 'keyup'];

/**
 * What locks the window, and the edit that the current device was last asked to take, as long as it is at work; and
 * whether it has anything to take, since a long write locks nothing.
 */
const lookAtWork = () => ({
  lock: busyWith(),
  edit: appStore.getCurrentDevice().按键修改动作,
  isLoading: appStore.isLoading,
});

function pauseUntilNextLook(isAtWork: boolean): number {
  if (isAtWork) return shortPause;
  return appStore.isDeviceConnected && appStore.mouseIdleDuration > 3 ? longPause : pause;
}

/**
 * Acts in the same moment, before the browser draws what the event has changed, and once more after the handlers that
 * listen on the window as well. A release is followed by its click, which nothing may come in between.
 */
function afterEach(type: string, act: () => void, signal: AbortSignal): void {
  const follow = () => {
    if (type !== 'pointerup') queueMicrotask(act);
    setTimeout(act, 0);
  };
  window.addEventListener(type, follow, { signal });
}

/**
 * Looks after the store, also while the pages idle at one refresh a second, and lets the frame render at once when
 * something has followed. What the user does is looked after in the same moment.
 */
export function useUpkeep(update: () => void): void {
  useEffect(() => {
    const rules = createRuleRunner(upkeep);
    let shown = lookAtWork();
    const isAtWork = () => !!(shown.lock || shown.edit);
    function look() {
      const hasFollowed = rules.look();
      const before = shown;
      shown = lookAtWork();
      const isEditNew = shown.edit !== before.edit;
      const isLoadingNow = shown.isLoading && !before.isLoading;
      // Not everything that is asked of a device comes from a press or a stroke.
      if ((shown.lock && !before.lock) || (shown.edit && isEditNew) || isLoadingNow) beginNextPass();
      if (hasFollowed || isEditNew || shown.lock !== before.lock) update();
    }
    let timer: ReturnType<typeof setTimeout>;
    function lookAgain() {
      clearTimeout(timer);
      try {
        look();
      } finally {
        timer = setTimeout(lookAgain, pauseUntilNextLook(isAtWork()));
      }
    }
    lookAgain();
    const endWait = () => {
      if (isAtWork()) lookAgain();
    };
    passEnds.subscribe(endWait);
    const listeners = new AbortController();
    for (const type of whatPostsEdits) afterEach(type, lookAgain, listeners.signal);
    for (const type of whatEndsChanges) afterEach(type, bringChanges, listeners.signal);
    // What has changed by itself is dealt with before the user acts on it, or his first choice would go with it.
    for (const type of ['pointerdown', 'keydown'])
      window.addEventListener(type, lookAgain, { capture: true, signal: listeners.signal });
    // What a page derives from a choice has to be there before the next press.
    const drawSoon = () => void setTimeout(drawIdlePages, 0);
    for (const type of pressesAndStrokes)
      window.addEventListener(type, drawSoon, { capture: true, signal: listeners.signal });
    return () => {
      clearTimeout(timer);
      passEnds.unsubscribe(endWait);
      listeners.abort();
      rules.end();
    };
  }, [update]);
}

/** Counts the seconds since the user did something. The pages idle after a few, and wake at once. */
export function useIdleTime(update: () => void): void {
  useEffect(() => {
    let timer: ReturnType<typeof setInterval>;
    function restart() {
      const wasIdle = appStore.mouseIdleDuration > 0;
      appStore.mouseIdleDuration = 0;
      clearInterval(timer);
      timer = setInterval(() => {
        appStore.mouseIdleDuration += 1;
      }, 1000);
      if (wasIdle) update();
    }
    restart();
    const signs = ['mousemove', 'mousedown', 'keydown'];
    for (const sign of signs) window.addEventListener(sign, restart);
    return () => {
      clearInterval(timer);
      for (const sign of signs) window.removeEventListener(sign, restart);
    };
  }, [update]);
}
