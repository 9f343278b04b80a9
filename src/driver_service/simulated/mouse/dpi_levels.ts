/*
 * Keeps the resolution levels of each profile in the layout of the reports, so that writing stores
 * a copy of the report and reading sends it back with a new head. Byte 2 is the current level and
 * byte 3 the count, followed by tables of x, y and colour. The state is decoded from those bytes
 * on demand.
 */
import type { CatalogueRow } from '../../../catalogue';
import { type Command, demand, type Subject, setWord, word } from '../protocol';

/**
 * Eight levels fill the 64 bytes exactly: x in 8 to 23, y in 24 to 39 and three colour bytes each
 * in 40 to 63.
 */
const MOST = 8;
const Y_VALUES = 24;
const COLOURS = 40;
const factoryColours = [0xff0000, 0x00ff00, 0x0000ff, 0xffff00, 0x00ffff, 0xff00ff, 0xff8000, 0xffffff];

export interface DpiLevel {
  x: number;
  y: number;
  rgb: number;
}

/** The steps of resolution that the DPI button goes through, for each profile. */
export class DpiLevels implements Subject {
  /** By profile, as the reports carry them from byte 2 on. */
  profiles: Uint8Array[] = [];
  readonly commands: Record<number, Command>;
  readonly #count: number;
  readonly #factory: NonNullable<CatalogueRow['other']>;

  constructor([write, read]: [number, number], { layer = 1, other = {} }: Partial<CatalogueRow>) {
    this.#count = layer;
    this.#factory = other;
    this.commands = {
      [write]: (report) => {
        const [, profile, current, count] = report;
        // Called for its check alone, before anything is stored under that profile.
        this.#at(profile!);
        demand(count! <= MOST, `${count} levels do not fit`);
        demand(current! < MOST, `there is no level ${current}`);
        // Bytes 0 and 1 stay those of the writing command, which is why the reader replaces both.
        const bytes = report.slice();
        bytes[7] = 0;
        this.profiles[profile!] = bytes;
      },
      [read]: ([, profile]) => Uint8Array.of(read, profile!, ...this.#at(profile!).subarray(2)),
    };
    this.reset();
  }

  reset(): void {
    const { defaultDPI = [800, 1600], defaultCurrentDPI = 0 } = this.#factory;
    const bytes = new Uint8Array(64);
    bytes.set([defaultCurrentDPI, defaultDPI.length], 2);
    defaultDPI.forEach((dpi, level) => {
      setWord(bytes, 8 + 2 * level, dpi);
      setWord(bytes, Y_VALUES + 2 * level, dpi);
      const rgb = factoryColours[level]!;
      // Red, green and blue in turn: 0xff8000 becomes 255, 128, 0.
      bytes.set([rgb >> 16, (rgb >> 8) & 255, rgb & 255], COLOURS + 3 * level);
    });
    // Each profile gets its own copy, as choosing a level writes into the array.
    this.profiles = Array.from({ length: this.#count }, () => bytes.slice());
  }

  /** What the button on the mouse does. */
  choose(profile: number, level: number): void {
    this.#at(profile)[2] = level;
  }

  state(): { current: number; levels: DpiLevel[] }[] {
    // Levels beyond the count are left out, even if their bytes are filled. Level 1 has x at byte
    // 10, y at 26 and its colour from 43.
    return this.profiles.map((bytes) => ({
      current: bytes[2]!,
      levels: Array.from({ length: bytes[3]! }, (_, level) => {
        const [red, green, blue] = bytes.subarray(COLOURS + 3 * level);
        return {
          x: word(bytes, 8 + 2 * level),
          y: word(bytes, Y_VALUES + 2 * level),
          rgb: red! * 65536 + green! * 256 + blue!,
        };
      }),
    }));
  }

  #at(profile: number): Uint8Array {
    demand(profile < this.#count, `there is no profile ${profile}`);
    return this.profiles[profile]!;
  }
}
