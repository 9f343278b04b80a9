import { getSupportDevById } from '../../../catalogue';
import { type Command, dataOf, demand, type Subject, word } from '../protocol';

const PAGE = 56;

export interface Panel {
  readonly width: number;
  readonly height: number;
  /** Two bytes a pixel hold five, six and five bits of red, green and blue; three hold eight of each. */
  readonly bytesPerPixel: 2 | 3;
  /** The direction in which pixels follow each other in a picture. */
  readonly order: 'down' | 'across';
}

/** The panel of a model; those that the catalogue gives no screen have a usual one. */
export function panelOf(modelId: number, order: Panel['order']): Panel {
  const { size = { w: 160, h: 80 }, mode = '16' } = getSupportDevById(modelId)?.other?.screen ?? {};
  return { width: size.w, height: size.h, bytesPerPixel: mode === '24' ? 3 : 2, order };
}

/** What a slot shows: one frame when it is a still picture. Frames hold all pixels, row by row. */
export interface SlotContent {
  slot: number;
  delay: number;
  frames: Uint8Array[];
}

/** A picture transfer that the computer announced. */
interface Transfer extends SlotContent {
  isAnimation: boolean;
  frameCount: number;
  /** Of one frame. */
  length: number;
  box: { left: number; top: number; right: number; bottom: number };
  /** What the next page has to carry. */
  frame: number;
  page: number;
  bytes: Uint8Array;
}

/** A small display: its pictures, its animations and its clock. */
export class Screen implements Subject {
  readonly #panel: Panel;
  pictures: SlotContent[] = [];
  animations: SlotContent[] = [];
  clock: number[] = [];
  #transfer: Transfer | undefined;

  constructor(panel: Panel) {
    this.#panel = panel;
  }

  get commands(): Record<number, Command> {
    const [announce, page] = this.#panel.bytesPerPixel === 2 ? [165, 37] : [169, 41];
    return {
      [announce!]: (report) => this.#announce(report),
      [page!]: (report) => this.#takePage(report),
      40: (report) => {
        // The year has its high byte first.
        this.clock = [report[8]! * 256 + report[9]!, ...report.subarray(10, 15)];
        return undefined;
      },
      172: () => {
        this.#forgetPictures();
        return [172, 0xaa, 0xaa, 0x55, 0x55];
      },
    };
  }

  reset(): void {
    this.#forgetPictures();
  }

  /** Red, green and blue of every pixel, row by row, in Base64. */
  state() {
    const told = ({ frames, ...content }: SlotContent) => ({
      ...content,
      frames: frames.map((frame) => Buffer.from(this.#colours(frame)).toString('base64')),
    });
    return { pictures: this.pictures.map(told), animations: this.animations.map(told), clock: this.clock };
  }

  #forgetPictures(): void {
    this.pictures = [];
    this.animations = [];
    this.#transfer = undefined;
  }

  #announce(report: Uint8Array): number[] {
    const { width, height, bytesPerPixel } = this.#panel;
    const length = word(report, 4) + 65536 * word(report, 16);
    const [left, top, right, bottom] = [0, 1, 2, 3].map(
      (side) => report[8 + side]! + 256 * report[12 + side]!,
    );
    const box = { left: left!, top: top!, right: right!, bottom: bottom! };
    demand(box.right <= width && box.bottom <= height, 'the picture is larger than the screen');
    const area = (box.right - box.left) * (box.bottom - box.top);
    demand(length === area * bytesPerPixel, `a picture of ${area} pixels cannot have ${length} bytes`);
    const frameCount = report[2]!;
    demand(frameCount > 0, 'the picture has no frame');
    const isAnimation = frameCount > 1;
    demand(!isAnimation || report[1] === 0, 'an animation begins with its first frame');
    this.#transfer = {
      isAnimation,
      // A still picture has its slot where an animation counts its frames.
      slot: isAnimation ? report[18]! : report[1]!,
      delay: report[3]!,
      frames: [],
      frameCount,
      length,
      box,
      frame: report[1]!,
      page: 0,
      bytes: new Uint8Array(length),
    };
    // A black picture has no pages.
    if (length === 0) while (this.#transfer) this.#finishFrame(this.#transfer);
    return [report[0]!, 1];
  }

  #takePage(report: Uint8Array): undefined {
    const transfer = this.#transfer;
    demand(transfer !== undefined, 'no picture was announced');
    const page = word(report, 4);
    const start = page * PAGE;
    demand(report[1] === transfer.frame, `frame ${report[1]} came where ${transfer.frame} was due`);
    demand(report[2] === transfer.frameCount, `${report[2]} frames were not announced`);
    demand(page === transfer.page, `page ${page} came where ${transfer.page} was due`);
    const count = Math.min(PAGE, transfer.length - start);
    demand(report[6] === count, `page ${page} announces ${report[6]} bytes`);
    transfer.bytes.set(dataOf(report, count), start);
    transfer.page += 1;
    if (start + count === transfer.length) this.#finishFrame(transfer);
  }

  /** A slot changes when its new content is whole. */
  #finishFrame(transfer: Transfer): void {
    const { slot, delay, frames, isAnimation } = transfer;
    frames.push(this.#place(transfer));
    transfer.frame += 1;
    transfer.page = 0;
    if (frames.length < transfer.frameCount) return;
    const kind = isAnimation ? 'animations' : 'pictures';
    this[kind] = [...this[kind].filter((other) => other.slot !== slot), { slot, delay, frames }];
    this.#transfer = undefined;
  }

  /** What a picture does not cover is black. */
  #place({ bytes, box }: Transfer): Uint8Array {
    const { width, height, bytesPerPixel, order } = this.#panel;
    const frame = new Uint8Array(width * height * bytesPerPixel);
    const [columns, rows] = [box.right - box.left, box.bottom - box.top];
    for (let at = 0; at < columns * rows; at += 1) {
      const x = box.left + (order === 'down' ? Math.floor(at / rows) : at % columns);
      const y = box.top + (order === 'down' ? at % rows : Math.floor(at / columns));
      const pixel = bytes.subarray(at * bytesPerPixel, (at + 1) * bytesPerPixel);
      frame.set(pixel, (y * width + x) * bytesPerPixel);
    }
    return frame;
  }

  #colours(frame: Uint8Array): Uint8Array {
    if (this.#panel.bytesPerPixel === 3) return frame;
    const colours = new Uint8Array((frame.length / 2) * 3);
    for (let pixel = 0; pixel < frame.length / 2; pixel += 1) {
      const value = frame[2 * pixel]! * 256 + frame[2 * pixel + 1]!;
      colours.set([(value >> 11) << 3, ((value >> 5) & 63) << 2, (value & 31) << 3], 3 * pixel);
    }
    return colours;
  }
}
