/*
 * Plays a device that waits for new firmware. A start report announces the image, the pages follow
 * bare, and a finish report brings the page count and byte sum to compare. Receiving a report just
 * prepares an answer; reading the answer to a good finish is what restarts the device, so the
 * sender hears of success first. Where the numbers lie in a report depends on whether the chip is
 * wide.
 */
import { REPORT_SIZE } from '../../checksum';
import { demand, type Firmware, type Housing } from '../firmware';
import type { Chip } from './chips';
import { readImageHead } from './firmware_image';
import { ImageIntake, numberAt } from './image_intake';

const START = 0xc0;
const FINISH = 0xc2;
const STATE = 247;
const GOOD = 0x55;

export type BootLoaderPart = 'usb' | 'wireless';

export interface BootLoaderState {
  part: BootLoaderPart;
  /** Pages that have come, of those that were announced. */
  taken: number;
  pages: number;
}

/** Takes an image and starts it once it is whole. Anything less leaves the device where it is. */
export class BootLoader implements Firmware {
  readonly #housing: Housing;
  readonly #chip: Chip;
  readonly #part: BootLoaderPart;
  readonly #image = new ImageIntake();
  #announcement = '';
  #answer: number[] = [];
  #isDone = false;

  constructor(housing: Housing, chip: Chip, part: BootLoaderPart) {
    this.#housing = housing;
    this.#chip = chip;
    this.#part = part;
  }

  receive(report: Uint8Array): void {
    // An announcement whose answer was lost comes again.
    const isRepeated = this.#image.taken === 0 && String(report) === this.#announcement;
    // While pages are due, a report counts as data whatever its first byte, unless it repeats the
    // announcement, so this comes before any look at the command.
    if (this.#image.isOpen && !isRepeated) {
      this.#image.take(report);
      return;
    }
    const [command, step] = report;
    if (this.#part === 'wireless' && command === STATE) {
      this.#answer = [STATE, 0, 0, 0, 0, 0, 0, 1, 1];
      return;
    }
    demand(command === 0xba && (step === START || step === FINISH), 'it is in its boot loader');
    if (step === START) this.#begin(report);
    else this.#end(report);
  }

  /** It leaves with its last answer. */
  answer(): Uint8Array {
    const answer = new Uint8Array(REPORT_SIZE);
    answer.set(this.#answer);
    if (this.#isDone) this.#start();
    return answer;
  }

  state = (): BootLoaderState => {
    const { taken, pages } = this.#image;
    return { part: this.#part, taken, pages };
  };

  powerOff(): void {
    this.#image.forget();
    this.#announcement = '';
    this.#isDone = false;
  }

  #begin(report: Uint8Array): void {
    // Wide chips give just the page count, so the length is that times 64. The others add a length
    // that must fit: 6390 bytes make 100 pages, and an announcement of 99 would be refused.
    if (this.#chip.isWide) this.#image.announce(numberAt(report, 8, 4));
    else this.#image.announce(numberAt(report, 2, 2), numberAt(report, 4, 3));
    this.#announcement = String(report);
    this.#answer = [0xba, START];
  }

  #end(report: Uint8Array): void {
    const { isWide } = this.#chip;
    const [pages, sum] = isWide
      ? [numberAt(report, 8, 4), numberAt(report, 12, 4)]
      : [numberAt(report, 2, 2), numberAt(report, 4, 4)];
    this.#isDone = this.#image.isWhole(pages, sum);
    this.#answer = [0xba, FINISH, 0, 0, 0];
    if (this.#isDone) this.#answer[isWide ? 2 : 4] = GOOD;
  }

  /** Firmware of another model, or what is none at all, does not run. */
  #start(): void {
    // Cleared first, so that reading the answer again starts nothing twice.
    this.#isDone = false;
    const head = readImageHead(this.#image.bytes);
    // The finish was still answered with GOOD, since that stands for the pages and their sum
    // alone.
    if (head?.modelId !== this.#housing.modelId) return;
    const { version } = head;
    this.#housing.restart(this.#part === 'usb' ? { version } : { radioVersion: version });
  }
}
