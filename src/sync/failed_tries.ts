import type { WJ } from '../store';
import { isServiceLost } from './tell_user';

const mostTries = 10;

/** Work that fails is tried again with every pass, but not for ever: the page waits for its end. */
export class FailedTries {
  private work: unknown;
  private count = 0;

  /**
   * Counts a failure; true when the work is to be given up. What a sleeping device misses waits until it wakes, and
   * all work until the driver service is back.
   */
  isLast(work: unknown, { isSleep }: WJ): boolean {
    if (isSleep || isServiceLost()) return false;
    this.count = work === this.work ? this.count + 1 : 1;
    this.work = work;
    if (this.count < mostTries) return false;
    this.forget();
    return true;
  }

  forget(): void {
    this.work = undefined;
    this.count = 0;
  }
}
