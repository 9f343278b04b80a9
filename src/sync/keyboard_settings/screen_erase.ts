import type { KeyboardDevice } from '../../devices';
import type { WJ } from '../../store';

const usualTime = 55_000;
const longestTime = 240_000;
const tick = 550;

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
      const start = Date.now();
      timer = setInterval(() => {
        const time = Date.now() - start;
        this.wj.屏幕设置.state = { progress: Math.min(1, time / usualTime), errMsg: '' };
        if (time >= longestTime) this.finish(false);
      }, tick);
      return await ended;
    } finally {
      clearInterval(timer);
      this.end = undefined;
    }
  }

  /** Does nothing while no erase runs. */
  finish(isErased: boolean): void {
    this.end?.(isErased);
  }
}
