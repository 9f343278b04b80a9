/*
 * Keeps two Fn layers for each system and lets reports read or change them. Command 16 writes a
 * single key's cell at once, or a whole layer by pages, which changes only when PagedWrite hands
 * over the gathered cells; command 144 reads whole layers by pages. Both find their layer through
 * one lookup that refuses unknown numbers.
 */
import { CELL, dataOf, demand, PagedWrite, POSITIONS, pageOf, type Subject } from '../protocol';
import type { Board } from './board';
import type { FactoryKeys } from './factory_keys';

/** In the order of the codes by which the commands name the computer's system. */
export const systems = ['win', 'mac', 'android', 'ios'] as const;
export type System = (typeof systems)[number];

const LAYERS = 2;
const WHOLE_LAYER = 255;

/** What each key does while Fn is held, for every system of the computer. */
export class FnLayers implements Subject {
  layers = {} as Record<System, Uint8Array[]>;
  readonly #factoryKeys: FactoryKeys;
  readonly #pages = new PagedWrite(POSITIONS * CELL);

  readonly commands = {
    16: (report: Uint8Array) => this.#write(report),
    144: (report: Uint8Array) => {
      const [, system, layer, whole, page] = report;
      demand(whole === WHOLE_LAYER, 'Fn keys are read by whole layers');
      return pageOf(this.#layer(system!, layer!), page!);
    },
  };

  constructor({ factoryKeys }: Board) {
    this.#factoryKeys = factoryKeys;
    this.reset();
  }

  reset(): void {
    const { macFnLayer, windowsFnLayer } = this.#factoryKeys;
    for (const system of systems) {
      const factory = system === 'mac' ? macFnLayer : windowsFnLayer;
      // Each layer gets its own copy; a shared array would let one write change several layers and
      // the factory keys with them.
      this.layers[system] = Array.from({ length: LAYERS }, () => factory.slice());
    }
  }

  #write(report: Uint8Array): undefined {
    const [, system, number, position, page, length, last] = report;
    const layer = this.#layer(system!, number!);
    if (position !== WHOLE_LAYER) {
      demand(position! < POSITIONS, `there is no position ${position}`);
      layer.set(dataOf(report, CELL), position! * CELL);
      return;
    }
    const final = this.#pages.isFinal(page!);
    // The final page announces nothing, and its 8 bytes count all the same.
    demand(length === (final ? 0 : 56), `page ${page} announces ${length} bytes`);
    demand(last === (final ? 1 : 0), `page ${page} carries the last flag ${last}`);
    const cells = this.#pages.take(`${system}/${number}`, page!, report);
    if (cells) layer.set(cells);
  }

  #layer(system: number, layer: number): Uint8Array {
    // System 1 with layer 0 is the first layer for mac. A system code of 4 or more finds no name
    // and so no layers, and layer 2 is past the end; both lead to the refusal below.
    const cells = this.layers[systems[system]!]?.[layer];
    demand(cells !== undefined, `there is no Fn layer ${layer} for system ${system}`);
    return cells;
  }
}
