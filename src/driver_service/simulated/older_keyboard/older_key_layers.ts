/*
 * Keeps the cells that say what each key does, in one class for the normal layers and one for the
 * Fn layers. Both take a whole layer in pages or a single cell, through the shared `takeLayer` and
 * `setCell`, and both look up the layer first, so an unknown number is refused before anything is
 * stored. Resetting the normal layers also puts the board back to its first profile.
 */
import type { Board } from '../keyboard/board';
import { type System, systems } from '../keyboard/fn_layers';
import { CELL, dataOf, demand, PagedWrite, POSITIONS, pageOf, type Subject, word } from '../protocol';

const SUB_LAYERS = 4;
const FN_LAYERS = 2;
/** A whole layer leaves out the last two positions, which have no key. */
const SENT = (POSITIONS - 2) * CELL;

/**
 * What each key does, in every profile. Magnetic boards have four layers for each and count through: profile 2,
 * layer 3 is 11.
 */
export class OlderKeyLayers implements Subject {
  /** The cells by profile and sub-layer. */
  layers: Uint8Array[][] = [];
  readonly #board: Board;
  readonly #profiles: number;
  readonly #subLayers: number;
  readonly #pages = new PagedWrite(SENT);

  readonly commands = {
    5: ([, number]: Uint8Array) => {
      // Called only for its check, so that an unknown number leaves the profile as it was.
      this.#layer(number!);
      this.#board.profile = Math.floor(number! / this.#subLayers);
      return undefined;
    },
    // Answers with the first layer of the profile: on a magnetic board, choosing 6 gives profile
    // 1, which is told as 4.
    133: () => [133, this.#board.profile * this.#subLayers],

    9: (report: Uint8Array) => {
      const layer = this.#layer(report[1]!);
      const cells = takeLayer(this.#pages, report);
      // There are cells only once the layer is complete. They are shorter than the layer, whose
      // last two positions keep what they held.
      if (cells) layer.set(cells);
      return undefined;
    },
    137: ([, number, page]: Uint8Array) => pageOf(this.#layer(number!), page!),
    19: (report: Uint8Array) => {
      setCell(this.#layer(report[1]!), report);
      return undefined;
    },
  };

  constructor(board: Board, profiles: number, isMagnetic: boolean) {
    this.#board = board;
    this.#profiles = profiles;
    this.#subLayers = isMagnetic ? SUB_LAYERS : 1;
    this.reset();
  }

  reset(): void {
    this.#board.profile = 0;
    // Only the first sub-layer starts with the factory keys, as a copy, so that later writes leave
    // the originals alone. The others start as zeros.
    this.layers = Array.from({ length: this.#profiles }, () =>
      Array.from({ length: this.#subLayers }, (_, subLayer) =>
        subLayer === 0 ? this.#board.factoryKeys.keyLayer.slice() : new Uint8Array(POSITIONS * CELL),
      ),
    );
  }

  #layer(number: number): Uint8Array {
    // With two profiles of four layers, 8 leads to profile 2. That is undefined, and `?.` lets it
    // reach the check below.
    const layer = this.layers[Math.floor(number / this.#subLayers)]?.[number % this.#subLayers];
    demand(layer !== undefined, `there is no layer ${number}`);
    return layer;
  }
}

/** What each key does while Fn is held, whatever the computer's system. */
export class OlderFnLayers implements Subject {
  layers = {} as Record<System, Uint8Array[]>;
  readonly #board: Board;
  readonly #pages = new PagedWrite(SENT);

  readonly commands = {
    16: (report: Uint8Array) => {
      const layer = this.#layer(report[1]!);
      const cells = takeLayer(this.#pages, report);
      if (cells) layer.set(cells);
      return undefined;
    },
    144: ([, number, page]: Uint8Array) => pageOf(this.#layer(number!), page!),
    21: (report: Uint8Array) => {
      setCell(this.#layer(report[1]!), report);
      return undefined;
    },
  };

  constructor(board: Board) {
    this.#board = board;
    this.reset();
  }

  reset(): void {
    const { windowsFnLayer } = this.#board.factoryKeys;
    const layers = Array.from({ length: FN_LAYERS }, () => windowsFnLayer.slice());
    // All systems share the same arrays, so a key written through `win` shows under each of them.
    for (const system of systems) this.layers[system] = layers;
  }

  #layer(number: number): Uint8Array {
    const layer = this.layers.win[number];
    demand(layer !== undefined, `there is no Fn layer ${number}`);
    return layer;
  }
}

function takeLayer(pages: PagedWrite, report: Uint8Array): Uint8Array | undefined {
  const [command, number, , , page] = report;
  // 126 positions of 4 bytes make 504.
  demand(word(report, 2) === SENT, `the layer announces ${word(report, 2)} bytes`);
  return pages.take(`${command}/${number}`, page!, report);
}

function setCell(layer: Uint8Array, report: Uint8Array): void {
  const position = report[2]!;
  demand(position < POSITIONS, `there is no position ${position}`);
  // Position 9 starts at byte 36.
  layer.set(dataOf(report, CELL), position * CELL);
}
