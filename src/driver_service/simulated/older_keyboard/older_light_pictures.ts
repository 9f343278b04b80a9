/*
 * Stores one still picture and the frames of one animation, each with three bytes a key. Pages are
 * gathered apart from the stored colours, which change only when a picture or frame is complete.
 */
import type { LightFrame } from '../keyboard/light_pictures';
import { demand, PagedWrite, POSITIONS, pageOf, type Subject, word } from '../protocol';

const COLOURS = POSITIONS * 3;

/** The user's own colour for each key: one still picture and one animation. */
export class OlderLightPictures implements Subject {
  pictures: Uint8Array[] = [new Uint8Array(COLOURS)];
  /** By number; a frame that never came whole is missing. */
  animation: (LightFrame | undefined)[] = [];
  readonly #picturePages = new PagedWrite(COLOURS);
  readonly #framePages = new PagedWrite(COLOURS);

  readonly commands = {
    12: (report: Uint8Array) => {
      demand(word(report, 2) === COLOURS, `the picture announces ${word(report, 2)} bytes`);
      const colours = this.#picturePages.take('', report[4]!, report);
      // Until the last page is in, the old picture stays and is what 140 answers.
      if (colours) this.pictures[0] = colours;
      return undefined;
    },
    140: ([, , page]: Uint8Array) => pageOf(this.pictures[0]!, page!),
    24: () => {
      this.animation = [];
      return undefined;
    },
    25: (report: Uint8Array) => {
      const [, page, number, frames, delay] = report;
      // Frames count from 0: of 2 announced, 0 and 1 are taken.
      demand(number! < frames!, `frame ${number} is beyond the ${frames} announced`);
      const colours = this.#framePages.take(`${number}`, page!, report);
      // A frame may arrive before a lower one, whose place then stays empty.
      if (colours) this.animation[number!] = { delay: delay!, colours };
      return undefined;
    },
  };

  reset(): void {
    this.pictures = [new Uint8Array(COLOURS)];
    this.animation = [];
  }
}
