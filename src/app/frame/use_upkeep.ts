import { useEffect } from 'react';
import { appStore } from '../../store';
import { busyWith } from './busy';
import { createRuleRunner } from './rules';
import { upkeep } from './upkeep';

/**
 * Looks after the store in every animation frame, also while the pages idle at one refresh a second, and lets
 * the frame render at once when something has followed.
 */
export function useUpkeep(update: () => void): void {
  useEffect(() => {
    const rules = createRuleRunner(upkeep);
    let shownBusy = busyWith();
    let request = requestAnimationFrame(look);
    function look() {
      request = requestAnimationFrame(look);
      const hasFollowed = rules.look();
      const busy = busyWith();
      if (!hasFollowed && busy === shownBusy) return;
      shownBusy = busy;
      update();
    }
    return () => {
      cancelAnimationFrame(request);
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
