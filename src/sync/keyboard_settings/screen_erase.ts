import type { KeyboardDevice } from '../../devices';
import type { WJ } from '../../store';

const usualTime = 55_000;
const longestTime = 240_000;
const tick = 550;

/** Those that have begun, in that order. */
const underWay = new Set<ScreenErase>();

/** The keyboard says when its screen is erased, and nothing before: the progress is that of the clock. */
export class ScreenErase {
  private end: ((isErased: boolean) => void) | undefined;

  constructor(
    private readonly dev: KeyboardDevice,
    private readonly wj: WJ,
  ) {}

  async perform(): Promise<boolean> {
    const ended = new Promise<boolean>((resolve) => {
      this.end = resolve;
    });
    let timer: ReturnType<typeof setInterval> | undefined;
    try {
      if (!(await this.dev.setFlashChipErase())) return false;
      underWay.add(this);
      const start = performance.now();
      timer = setInterval(() => {
        const time = performance.now() - start;
        this.wj.屏幕设置.state = { progress: Math.min(1, time / usualTime), errMsg: '' };
        if (time >= longestTime) this.finish(false);
      }, tick);
      return await ended;
    } finally {
      clearInterval(timer);
      this.end = undefined;
      // Not before everybody has heard of the notice that ended it, or that would end the next one as well.
      underWay.delete(this);
    }
  }

  /** A notice does not tell whose it is: it is taken for that of the keyboard which has been at it the longest. */
  takeNotice(): void {
    const [longest] = underWay;
    if (longest === this) this.finish(true);
  }

  /** Does nothing while no erase runs. */
  finish(isErased: boolean): void {
    this.end?.(isErased);
  }
}
