import { useEffect } from 'react';
import { appStore } from '../../store';
import { beginNextPass, passEnds } from '../../sync';
import { drawIdlePages } from '../../ui_kit';
import { busyWith } from './busy';
import { followPresses } from './presses';
import { createRuleRunner } from './rules';
import { upkeep } from './upkeep';

/** ms between two looks: while a device is at work for the user, as a rule, and when it rests with nobody there */
const shortPause = 16;
const pause = 100;
const longPause = 500;

/**
 * What locks the window, and the edit that the current device was last asked to take, as long as it is at work; and
 * whether it has anything to take, since a long write locks nothing.
 */
const lookAtWork = () => ({
  lock: busyWith(),
  edit: appStore.getCurrentDevice().waitingKeyEdits.at(-1),
  isLoading: appStore.isLoading,
});

function pauseUntilNextLook(isAtWork: boolean): number {
  if (isAtWork) return shortPause;
  return appStore.isDeviceConnected && appStore.mouseIdleDuration > 3 ? longPause : pause;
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
      // They idle while a device is at work, and an open window must not show what held before.
      if (before.lock && !shown.lock) drawIdlePages();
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
    followPresses(lookAgain, listeners.signal);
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
