/*
 * Keeps the actions of the keys by profile and sub-layer. Command 138 reads whole layers by pages;
 * command 10 writes one cell or a paged layer, but hands the change to a batch together with the
 * report's last flag, where the Fn layers write directly.
 */
import { Batch, CELL, dataOf, demand, PagedWrite, POSITIONS, pageOf, type Subject } from '../protocol';
import { type Board, PROFILES } from './board';

/** Layer 0 holds what a key does; 1 to 3 the further actions of advanced keys, empty from the factory. */
const SUB_LAYERS = 4;
const WHOLE_LAYER = 255;

/** What each key does, in every profile. */
export class KeyLayers implements Subject {
  /** The cells by profile and sub-layer. */
  layers: Uint8Array[][] = [];
  readonly #factoryLayer: Uint8Array;
  readonly #pages = new PagedWrite(POSITIONS * CELL);
  readonly #batch = new Batch();

  readonly commands = {
    10: (report: Uint8Array) => this.#write(report),
    138: (report: Uint8Array) => {
      const [, profile, whole, page, subLayer] = report;
      demand(whole === WHOLE_LAYER, 'keys are read by whole layers');
      return pageOf(this.#layer(profile!, subLayer!), page!);
    },
  };

  constructor({ factoryKeys }: Board) {
    this.#factoryLayer = factoryKeys.keyLayer;
    this.reset();
  }

  reset(): void {
    // Waiting changes hold the arrays they were meant for, which the loop below replaces; run
    // later, they would write into arrays no longer in use.
    this.#batch.clear();
    for (let profile = 0; profile < PROFILES; profile += 1) {
      this.layers[profile] = Array.from({ length: SUB_LAYERS }, (_, subLayer) =>
        subLayer === 0 ? this.#factoryLayer.slice() : new Uint8Array(POSITIONS * CELL),
      );
    }
  }

  #write(report: Uint8Array): undefined {
    const [, profile, position, page, length, last, subLayer] = report;
    const layer = this.#layer(profile!, subLayer!);
    if (position !== WHOLE_LAYER) {
      demand(position! < POSITIONS, `there is no position ${position}`);
      const cell = dataOf(report, CELL);
      // Layer and position are checked before the change is queued, so a refused report adds
      // nothing to the batch.
      this.#batch.add(() => layer.set(cell, position! * CELL), last!);
      return;
    }
    const final = this.#pages.isFinal(page!);
    demand(length === (final ? 8 : 56), `page ${page} announces ${length} bytes`);
    demand(last === (final ? 1 : 0), `page ${page} carries the last flag ${last}`);
    const cells = this.#pages.take(`${profile}/${subLayer}`, page!, report);
    if (cells) this.#batch.add(() => layer.set(cells), last!);
  }

  /**
   * Looked up anew for each report, since a reset or the loading of a saved memory replaces the
   * arrays.
   */
  #layer(profile: number, subLayer: number): Uint8Array {
    const layer = this.layers[profile]?.[subLayer];
    demand(layer !== undefined, `there is no layer ${subLayer} in profile ${profile}`);
    return layer;
  }
}
