import type { Locator, Page } from '@playwright/test';

/** A place to press, or what is typed: numbers digit by digit, keys by their names. */
export type Stroke = Locator | string;

/** Presses and types without a look whether the program is ready for it. */
export class QuickHand {
  #last = 0;

  /** ms from one stroke to the next. On a busy machine it becomes more. */
  constructor(
    readonly page: Page,
    readonly pause: number,
  ) {}

  /** Each place must be in sight from the start. One that follows itself is a double click. */
  async does(...strokes: Stroke[]): Promise<void> {
    const places = new Map<string, [x: number, y: number]>();
    for (const stroke of strokes) {
      if (typeof stroke === 'string' || places.has(String(stroke))) continue;
      const { x, y, width, height } = (await stroke.boundingBox())!;
      places.set(String(stroke), [x + width / 2, y + height / 2]);
    }
    for (const [at, stroke] of strokes.entries()) {
      const isSame = (other: number) => String(strokes[other]) === String(stroke);
      if (typeof stroke === 'string') {
        for (const key of /^[\d.]+$/.test(stroke) ? stroke : [stroke]) await this.#type(key);
      } else if (!isSame(at + 1)) await this.#press(places.get(String(stroke))!, isSame(at - 1) ? 2 : 1);
    }
  }

  async #type(key: string): Promise<void> {
    await this.#rest();
    await this.page.keyboard.press(key, { delay: 10 });
    this.#last = Date.now();
  }

  async #press(place: [x: number, y: number], clickCount: number): Promise<void> {
    await this.#rest();
    await this.page.mouse.click(...place, { clickCount, delay: 30 });
    this.#last = Date.now();
  }

  async #rest(): Promise<void> {
    await this.page.waitForTimeout(Math.max(0, this.#last + this.pause - Date.now()));
    // Who sees nothing move on a busy machine waits as well.
    await this.page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn))));
  }
}
