/*
 * Answers the commands that write and read a keyboard's small settings, and keeps their present
 * values in one object. Writers check some of the bytes and merge them into that object, while
 * readers build a reply that starts with their own command number. The active profile is the
 * exception: it lives on the board, which this code shares with the other parts of the keyboard.
 */
import { demand, type Subject, setWord, word } from '../protocol';
import { type Board, PROFILES } from './board';

const RATE_CODES = 7;

export const factorySettings = {
  reportRate: 0,
  debounce: 0,
  fnLayer: 0,
  accidentalPressProtection: 0,
  rapidTriggerStability: 0,
  wasdSwap: 0,
  system: 0,
  powerSave: 0,
  autoSystem: 0,
  sku: 0,
  /** Seconds on Bluetooth and on the receiver, then the same for deep sleep. */
  sleepTimes: [120, 120, 1680, 1680],
};

/** The keyboard's small settings, each a byte or two. */
export class Settings implements Subject {
  readonly #board: Board;
  values = structuredClone(factorySettings);

  constructor(board: Board) {
    this.#board = board;
  }

  /**
   * A setting that can be both written and read has its reader 128 above its writer, so 6 sets the
   * debounce and 134 tells it.
   */
  readonly commands = {
    4: ([, profile]: Uint8Array) => {
      demand(profile! < PROFILES, `there is no profile ${profile}`);
      this.#board.profile = profile!;
      return undefined;
    },
    132: () => [132, this.#board.profile],

    3: ([, , code]: Uint8Array) => {
      demand(code! < RATE_CODES, `there is no report rate ${code}`);
      return this.#set({ reportRate: code! });
    },
    131: () => [131, 0, this.values.reportRate],

    6: ([, debounce]: Uint8Array) => this.#set({ debounce: debounce! }),
    134: () => [134, this.values.debounce],

    /** Byte 1 would be the system, which the keyboard's own keys choose. */
    9: ([, , fnLayer, accidentalPressProtection, rapidTriggerStability, wasdSwap]: Uint8Array) => {
      demand(rapidTriggerStability! <= 5, `there is no stability ${rapidTriggerStability}`);
      return this.#set({
        fnLayer: fnLayer!,
        accidentalPressProtection: accidentalPressProtection!,
        rapidTriggerStability: rapidTriggerStability!,
        wasdSwap: wasdSwap!,
      });
    },
    137: () => {
      const { system, fnLayer, accidentalPressProtection, rapidTriggerStability, wasdSwap } = this.values;
      return [137, system, fnLayer, accidentalPressProtection, rapidTriggerStability, wasdSwap];
    },

    // Four words from byte 8 on, the same places that command 145 fills in its reply.
    17: (report: Uint8Array) => this.#set({ sleepTimes: [8, 10, 12, 14].map((at) => word(report, at)) }),
    145: () => {
      // Sixteen bytes just hold the last of the four words, at 8 + 3 * 2 = 14. Bytes 1 to 7 stay
      // zero.
      const reply = new Uint8Array(16);
      reply[0] = 145;
      this.values.sleepTimes.forEach((seconds, at) => {
        setWord(reply, 8 + at * 2, seconds);
      });
      return reply;
    },

    133: () => [133, this.values.powerSave],
    23: ([, on]: Uint8Array) => this.#set({ autoSystem: on! }),
    151: () => [151, this.values.autoSystem],
    80: ([, sku]: Uint8Array) => this.#set({ sku: sku! }),
    208: () => [208, this.values.sku],
  };

  reset(): void {
    // A deep clone, because a shallow one would share the sleepTimes array with the factory
    // values.
    this.values = structuredClone(factorySettings);
    this.#board.profile = 0;
  }

  #set(values: Partial<typeof factorySettings>): undefined {
    Object.assign(this.values, values);
  }
}
