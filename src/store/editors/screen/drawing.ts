/** What a frame looked like before a change, or after one that was taken back. */
export interface Snapshot {
  pixels: ImageData;
  /** Counts the changes of all drawings, so that they are taken back in their order. */
  at: number;
}

let changes = 0;
export const nextChange = () => ++changes;

/** One picture of an animation, with the steps that can be undone in it. */
export class Frame {
  undoList: Snapshot[] = [];
  redoList: Snapshot[] = [];
  /** The picture as it was opened or saved last. */
  private kept: string;

  /** `picture` is a PNG data URL of the screen's size. */
  constructor(public picture: string) {
    this.kept = picture;
  }

  get isUnsaved(): boolean {
    return this.picture !== this.kept;
  }

  keep(): void {
    this.kept = this.picture;
  }
}

type Content = Pick<Drawing, 'frames' | 'currentIndex' | 'frameDelay' | 'editedWork'>;

/** What has to be put back to undo or redo a change of the list of frames. */
interface Step {
  content: Partial<Content>;
  at: number;
}

const mostSteps = 10;

/** What was drawn for the screens of one model. */
export class Drawing {
  frames: Frame[] = [];
  currentIndex = 0;
  /** ms */
  frameDelay = 50;
  /** Id of the saved work that was opened here: the next animation that is saved takes its place. */
  editedWork: string | undefined;
  private back: Step[] = [];
  private forward: Step[] = [];

  /** Frames come or go. That is a step, which can be undone. */
  changeFrames(frames: Frame[], currentIndex: number): void {
    this.change({ frames, currentIndex });
  }

  /** What stands here from now on is another work: the edit of a saved one ends, and comes back with its frames. */
  replaceFrames(frames: Frame[], frameDelay = this.frameDelay, currentIndex = 0): void {
    this.change({ frames, frameDelay, currentIndex, editedWork: undefined });
  }

  /** When the change was made that `goBack` takes back, or `goForward` brings again. */
  get lastChange(): number | undefined {
    return this.back.at(-1)?.at;
  }
  get nextChange(): number | undefined {
    return this.forward.at(-1)?.at;
  }

  /** False when there is no such step. */
  goBack = (): boolean => this.turn(this.back, this.forward);
  goForward = (): boolean => this.turn(this.forward, this.back);

  /** The frames are changed from here on: what was taken back before is given up. */
  drawOn(): void {
    this.forward = [];
  }

  private change(next: Partial<Content>): void {
    // Nothing was there before the first frame.
    if (this.frames.length > 0)
      this.back = [...this.back, { content: this.presentOf(next), at: nextChange() }].slice(-mostSteps);
    this.forward = [];
    Object.assign(this, next);
  }

  private turn(from: Step[], to: Step[]): boolean {
    const step = from.pop();
    if (!step) return false;
    to.push({ content: this.presentOf(step.content), at: step.at });
    Object.assign(this, step.content);
    return true;
  }

  private presentOf(content: Partial<Content>): Partial<Content> {
    const names = Object.keys(content) as (keyof Content)[];
    return Object.fromEntries(names.map((name) => [name, this[name]]));
  }
}

/** Drawings last until the program ends, so that a loose cable or a look at another device costs none. */
export class Drawings {
  private readonly byModel = new Map<number | undefined, Drawing>();

  of(modelId: number | undefined): Drawing {
    let drawing = this.byModel.get(modelId);
    if (!drawing) {
      drawing = new Drawing();
      this.byModel.set(modelId, drawing);
    }
    return drawing;
  }

  /** Drawn by the user and not saved. */
  get unsavedFrames(): Frame[] {
    return [...this.byModel.values()].flatMap(({ frames }) => frames).filter(({ isUnsaved }) => isUnsaved);
  }
}
