import type { WJ } from '../store';
import { isServiceLost } from './tell_user';

const mostTries = 10;

/** Work that fails is tried again with every pass, but not for ever: the page waits for its end. */
export class FailedTries {
  private readonly counts = new Map<unknown, number>();

  /**
   * Counts a failure; true when the work is to be given up. What a sleeping device misses waits until it wakes, and
   * all work until the driver service is back.
   */
  isLast(work: unknown, { isSleep }: WJ): boolean {
    if (isSleep || isServiceLost()) return false;
    const count = (this.counts.get(work) ?? 0) + 1;
    this.counts.set(work, count);
    if (count < mostTries) return false;
    this.counts.delete(work);
    return true;
  }

  /** One work has succeeded, or all that is counted here. */
  forget(...works: unknown[]): void {
    if (works.length === 0) this.counts.clear();
    for (const work of works) this.counts.delete(work);
  }
}
