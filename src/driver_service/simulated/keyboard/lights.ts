import type { Subject } from '../protocol';

/** Effect, speed, brightness, variant with colour code, red, green, blue. */
const SETTING = { start: 1, end: 8 };
/** The colour code for all colours, unless the board has another. */
const ALL_COLOURS = 8;

/** The effects of the main light and of the side light. */
export class Lights implements Subject {
  main: number[] = [];
  side: number[] = [];
  readonly #allColours: number;

  readonly commands = {
    7: (report: Uint8Array) => {
      this.main = [...report.subarray(SETTING.start, SETTING.end)];
      return undefined;
    },
    135: () => [135, ...this.main],
    8: (report: Uint8Array) => {
      this.side = [...report.subarray(SETTING.start, SETTING.end)];
      return undefined;
    },
    136: () => [136, ...this.side],
  };

  constructor(allColours = ALL_COLOURS) {
    this.#allColours = allColours;
    this.reset();
  }

  reset(): void {
    this.main = [4, 2, 4, this.#allColours, 255, 255, 255];
    this.side = [3, 2, 4, this.#allColours, 255, 255, 255];
  }
}
