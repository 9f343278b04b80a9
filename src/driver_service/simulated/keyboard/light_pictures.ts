/*
 * Stores the colours a user gives to single keys, as five still pictures and one animation.
 * Reports arrive through `commands`, and pages gather in a `PagedWrite` until a picture or frame
 * is whole; only then does the stored state change. Pictures can be read back by page, while
 * frames are only written here.
 */
import { demand, PagedWrite, POSITIONS, pageOf, type Subject, word } from '../protocol';

const PICTURES = 5;
const WHOLE_PICTURE = 255;
const COLOURS = POSITIONS * 3;
/** The firmware takes 126 keys of a picture; the last two positions stay dark. */
const STORED = 126 * 3;

export interface LightFrame {
  /** Milliseconds until the next frame. */
  delay: number;
  colours: Uint8Array;
}

/** The user's own colour for each key: still pictures and one animation. */
export class LightPictures implements Subject {
  pictures: Uint8Array[] = [];
  /** By number; a frame that never came whole is missing. */
  animation: (LightFrame | undefined)[] = [];
  /**
   * Pictures and frames gather apart, so pages of one do not mix with pages of the other.
   */
  readonly #picturePages = new PagedWrite(COLOURS);
  readonly #framePages = new PagedWrite(COLOURS);

  readonly commands = {
    12: (report: Uint8Array) => this.#writePicture(report),
    140: ([, picture, whole, page]: Uint8Array) => {
      demand(whole === WHOLE_PICTURE, 'light pictures are read whole');
      return pageOf(this.#picture(picture!), page!);
    },
    18: (report: Uint8Array) => this.#writeAnimation(report),
  };

  constructor() {
    this.reset();
  }

  reset(): void {
    for (let picture = 0; picture < PICTURES; picture += 1) this.pictures[picture] = new Uint8Array(COLOURS);
    this.animation = [];
  }

  #writePicture(report: Uint8Array): undefined {
    const [, number, whole, page, length, last] = report;
    const picture = this.#picture(number!);
    demand(whole === WHOLE_PICTURE, 'light pictures are written whole');
    // The checks come before `take`, so a report they refuse adds no page.
    const final = this.#picturePages.isFinal(page!);
    demand(length === (final ? 42 : 56), `page ${page} announces ${length} bytes`);
    demand(last === (final ? 1 : 0), `page ${page} carries the last flag ${last}`);
    const colours = this.#picturePages.take(`${number}`, page!, report);
    // Copies 378 of 384 bytes; the last six keep the zeros from `reset`.
    if (colours) picture.set(colours.subarray(0, STORED));
  }

  #writeAnimation(report: Uint8Array): undefined {
    const [, number, page, isFrame, frames] = report;
    // Clears the whole animation, whatever frame number the report names.
    if (isFrame === 0) {
      this.animation = [];
      return;
    }
    demand(number! < frames!, `frame ${number} is beyond the ${frames} announced`);
    const colours = this.#framePages.take(`${number}`, page!, report);
    // Frames have no last flag: the final page completes them. Delay bytes 0x2c, 1 give 300.
    if (colours) this.animation[number!] = { delay: word(report, 5), colours };
  }

  #picture(number: number): Uint8Array {
    const picture = this.pictures[number];
    demand(picture !== undefined, `there is no light picture ${number}`);
    return picture;
  }
}
