import type { Subject } from '../protocol';
import type { Board } from './board';

/** Who the keyboard is, and the versions of its parts. */
export class Identity implements Subject {
  readonly #board: Board;

  constructor(board: Board) {
    this.#board = board;
  }

  readonly commands = {
    143: () => {
      const { modelId, usbVersion } = this.#board;
      const reply = new Uint8Array(11);
      const numbers = new DataView(reply.buffer);
      reply[0] = 143;
      numbers.setUint32(1, modelId, true);
      numbers.setUint16(7, usbVersion, true);
      reply[10] = Number(this.#board.wasResetByCafe ?? false);
      return reply;
    },
    128: () => [128, this.#board.radioVersion % 256, Math.floor(this.#board.radioVersion / 256)],
    /** The light and the screen have no firmware of their own. */
    173: () => [173],
    174: () => [174],
  };

  reset(): void {}
}
