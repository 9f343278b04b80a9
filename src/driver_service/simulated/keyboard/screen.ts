import { type Command, dataOf, demand, type Subject, word } from '../protocol';
import type { Board } from './board';

const PAGE = 56;
const ERASE_TIME = 300;

/** A picture transfer that the computer announced. */
interface Transfer {
  slot: number;
  frames: number;
  length: number;
  /** Left, top, right, bottom. */
  box: number[];
  frame: number;
  nextPage: number;
  bytes: Uint8Array;
}

export interface ScreenPicture {
  slot: number;
  box: number[];
  frames: Uint8Array[];
}

/** The small display: its pictures, clock, language and the computer's figures. */
export class Screen implements Subject {
  readonly #board: Board;
  pictures: ScreenPicture[] = [];
  clock: number[] = [];
  figures: number[] = [];
  language = 0;
  #transfer: Transfer | undefined;

  constructor(board: Board) {
    this.#board = board;
  }

  readonly commands: Record<number, Command> = {
    165: (report) => this.#announce(report),
    169: (report) => this.#announce(report),
    37: (report) => this.#takePage(report),
    41: (report) => this.#takePage(report),
    40: (report) => {
      // The year has its high byte first.
      this.clock = [report[8]! * 256 + report[9]!, ...report.subarray(10, 15)];
      return undefined;
    },
    34: (report) => {
      const sizes = [8, 10, 12, 14].map((at) => word(report, at));
      this.figures = [...sizes, report[16]!, report[17]!, word(report, 18), word(report, 20)];
      return undefined;
    },
    39: ([, language]) => {
      this.language = language!;
      return undefined;
    },
    172: () => {
      this.pictures = [];
      setTimeout(() => this.#board.notify(44, 0, 0), ERASE_TIME).unref();
      return [172, 0xaa, 0xaa, 0x55, 0x55];
    },
  };

  reset(): void {
    this.pictures = [];
    this.language = 0;
    this.#transfer = undefined;
  }

  #announce(report: Uint8Array): number[] {
    const length = word(report, 4) + 65536 * word(report, 16);
    demand(length > 0, 'the picture is empty');
    this.#transfer = {
      slot: report[18]!,
      frames: report[2]!,
      length,
      box: [0, 1, 2, 3].map((side) => report[8 + side]! + 256 * report[12 + side]!),
      frame: report[1]!,
      nextPage: 0,
      bytes: new Uint8Array(length),
    };
    return [report[0]!, 1];
  }

  #takePage(report: Uint8Array): undefined {
    const transfer = this.#transfer;
    demand(transfer !== undefined, 'no picture was announced');
    const page = word(report, 4);
    const start = page * PAGE;
    demand(report[1] === transfer.frame, `frame ${report[1]} came where ${transfer.frame} was due`);
    demand(page === transfer.nextPage, `page ${page} came where ${transfer.nextPage} was due`);
    const count = Math.min(PAGE, transfer.length - start);
    demand(report[6] === count, `page ${page} announces ${report[6]} bytes`);
    transfer.bytes.set(dataOf(report, count), start);
    transfer.nextPage += 1;
    if (start + count === transfer.length) this.#finishFrame(transfer);
  }

  #finishFrame(transfer: Transfer): void {
    const { slot, box, frame, bytes } = transfer;
    if (frame === 0) {
      this.pictures = this.pictures.filter((picture) => picture.slot !== slot);
      this.pictures.push({ slot, box, frames: [] });
    }
    this.pictures.find((picture) => picture.slot === slot)?.frames.push(bytes);
    transfer.frame += 1;
    transfer.nextPage = 0;
    transfer.bytes = new Uint8Array(transfer.length);
    if (transfer.frame === transfer.frames) this.#transfer = undefined;
  }
}
