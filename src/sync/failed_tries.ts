import type { WJ } from '../store';
import { isServiceLost } from './tell_user';

const mostTries = 10;

/** Work that fails is tried again with every pass, but not for ever: the page waits for its end. */
export class FailedTries {
  private readonly counts = new Map<unknown, number>();

  /**
   * To be called at each failure. What a sleeping device misses waits until it wakes, and all work until the driver
   * service is back.
   */
  countFailure(work: unknown, { isSleep }: WJ): 'try again' | 'give up' {
    if (isSleep || isServiceLost()) return 'try again';
    const count = (this.counts.get(work) ?? 0) + 1;
    this.counts.set(work, count);
    if (count < mostTries) return 'try again';
    this.counts.delete(work);
    return 'give up';
  }

  /** One work has succeeded, or all that is counted here. */
  forget(...works: unknown[]): void {
    if (works.length === 0) this.counts.clear();
    for (const work of works) this.counts.delete(work);
  }
}
