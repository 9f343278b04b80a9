import type { Subject } from '../protocol';

/** Effect, speed, brightness, variant with colour code, red, green, blue. */
const SETTING = { start: 1, end: 8 };
const factoryMain = [4, 2, 4, 8, 255, 255, 255];
const factorySide = [3, 2, 4, 8, 255, 255, 255];

/** The effects of the main light and of the side light. */
export class Lights implements Subject {
  main: number[] = factoryMain;
  side: number[] = factorySide;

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

  reset(): void {
    this.main = factoryMain;
    this.side = factorySide;
  }
}
