import { demand } from '../firmware';

const PAGE = 64;

export const numberAt = (bytes: Uint8Array, at: number, length: number): number =>
  bytes.subarray(at, at + length).reduceRight((number, byte) => number * 256 + byte, 0);

/** Takes the pages that were announced, in order, and tells whether they are what was sent. */
export class ImageIntake {
  bytes = new Uint8Array();
  pages = 0;
  taken = 0;

  announce(pages: number, length = pages * PAGE): void {
    demand(pages > 0, 'there is no data to come');
    demand(Math.ceil(length / PAGE) === pages, `${length} bytes do not make ${pages} pages`);
    this.bytes = new Uint8Array(length);
    this.pages = pages;
    this.taken = 0;
  }

  get isOpen(): boolean {
    return this.taken < this.pages;
  }

  take(page: Uint8Array): void {
    const start = this.taken * PAGE;
    this.bytes.set(page.subarray(0, Math.min(PAGE, this.bytes.length - start)), start);
    this.taken += 1;
  }

  /** Every page has come, and the sum of their bytes is right. */
  isWhole(pages: number, sum: number): boolean {
    const own = this.bytes.reduce((total, byte) => total + byte, 0) % 2 ** 32;
    return !this.isOpen && this.pages > 0 && pages === this.pages && sum === own;
  }

  /** What a chip without power has left of a transfer. */
  forget(): void {
    this.pages = 0;
    this.taken = 0;
  }
}
