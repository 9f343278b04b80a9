import { useEffect } from 'react';
import { appStore } from '../../store';
import { beginNextPass, bringChanges } from '../../sync';
import { busyWith } from './busy';
import { createRuleRunner } from './rules';
import { upkeep } from './upkeep';

/** ms between two looks, and between those at a device that rests with nobody at work */
const pause = 100;
const longPause = 500;
const whatPostsEdits = ['click', 'pointerup', 'keydown', 'change'];
/** A slider that is dragged, or moved by a key that is held, changes its setting many times before. */
const whatEndsChanges = ['click', 'pointerup', 'keyup', 'change'];

/**
 * Looks after the store, also while the pages idle at one refresh a second, and lets the frame render at once when
 * something has followed. What the user does is looked after in the same moment.
 */
export function useUpkeep(update: () => void): void {
  useEffect(() => {
    const rules = createRuleRunner(upkeep);
    let shownBusy = busyWith();
    function look() {
      const hasFollowed = rules.look();
      const busy = busyWith();
      // The user waits for it.
      if (busy && !shownBusy) beginNextPass();
      if (!hasFollowed && busy === shownBusy) return;
      shownBusy = busy;
      update();
    }
    // After the handlers of the event, which may be listening on the window as well.
    const lookSoon = () => void setTimeout(look, 0);
    const bringSoon = () => void setTimeout(bringChanges, 0);
    let timer: ReturnType<typeof setTimeout>;
    function lookAgain() {
      const isResting = appStore.isDeviceConnected && !shownBusy && appStore.mouseIdleDuration > 3;
      timer = setTimeout(lookAgain, isResting ? longPause : pause);
      look();
    }
    lookAgain();
    for (const type of whatPostsEdits) window.addEventListener(type, lookSoon);
    for (const type of whatEndsChanges) window.addEventListener(type, bringSoon);
    return () => {
      clearTimeout(timer);
      for (const type of whatPostsEdits) window.removeEventListener(type, lookSoon);
      for (const type of whatEndsChanges) window.removeEventListener(type, bringSoon);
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
