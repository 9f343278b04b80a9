/*
 * Keeps the small settings of the older keyboard in one object and answers the commands that set
 * or read them. Setting commands merge their bytes into that object and return nothing, so a
 * `CommandTable` answers with the report itself. Each reading command has the id of its setter
 * plus 128 and puts that id first in its reply.
 */
import { factorySettings } from '../keyboard/settings';
import { demand, type Subject, setWord, word } from '../protocol';

const MAC = 2;
const WASD_SWAP = 8;
const MAGNETIC_MODES = 4;

/** The small settings. Those that share a byte stand in it bit by bit. */
export class OlderSettings implements Subject {
  values = factory();

  readonly commands = {
    17: ([, , debounce]: Uint8Array) => this.#set({ debounce: debounce! }),
    145: () => [145, 0, this.values.debounce],

    6: ([, , flags, fnKeys, powerSave]: Uint8Array) =>
      this.#set({
        flags: flags!,
        fnKeys: fnKeys!,
        powerSave: powerSave!,
        system: flags! & MAC ? 1 : 0,
        wasdSwap: flags! & WASD_SWAP ? 1 : 0,
      }),
    134: ([, profile]: Uint8Array) => {
      const { flags, system, fnKeys, powerSave } = this.values;
      // The MAC bit is rebuilt from `system`, whatever the stored flags say: flags 10 with system
      // 0 are answered as 8.
      return [134, profile!, (flags & ~MAC) + (system === 1 ? MAC : 0), fnKeys, powerSave];
    },

    /** They are written behind the header, and answered right behind the command. */
    18: (report: Uint8Array) => this.#set({ sleepTimes: [8, 10, 12, 14].map((at) => word(report, at)) }),
    146: () => {
      // One byte for the command and four words, low byte first: 300 seconds stand as 44, 1.
      const reply = new Uint8Array(9);
      reply[0] = 146;
      this.values.sleepTimes.forEach((seconds, at) => {
        setWord(reply, 1 + at * 2, seconds);
      });
      return reply;
    },

    23: ([, on]: Uint8Array) => this.#set({ autoSystem: on! }),
    151: () => [151, this.values.autoSystem],

    29: ([, mode]: Uint8Array) => {
      demand(mode! < MAGNETIC_MODES, `there is no magnetic mode ${mode}`);
      return this.#set({ magneticMode: mode! });
    },
    157: () => [157, this.values.magneticMode],
  };

  reset(): void {
    this.values = factory();
  }

  #set(values: Partial<typeof this.values>): undefined {
    Object.assign(this.values, values);
  }
}

/**
 * The deep clone keeps later changes out of the shared factory settings.
 */
const factory = () => ({ ...structuredClone(factorySettings), flags: 0, fnKeys: 0, magneticMode: 0 });
