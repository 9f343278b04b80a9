/** One picture of an animation, with the steps that can be undone in it. */
export class Frame {
  undoList: ImageData[] = [];
  redoList: ImageData[] = [];

  /** `picture` is a PNG data URL of the screen's size. */
  constructor(public picture: string) {}
}

type Content = Pick<Drawing, 'frames' | 'currentIndex' | 'frameDelay' | 'editedWork'>;

/** What was drawn for the screens of one model. */
export class Drawing {
  frames: Frame[] = [];
  currentIndex = 0;
  /** ms */
  frameDelay = 50;
  /** Id of the saved work that it was opened from: the next animation that is saved takes its place. */
  editedWork: string | undefined;
  private before: Content | undefined;
  private after: Content | undefined;

  /**
   * Others take the place of all frames: this is another animation, and must not replace a saved one. That is a step
   * too, which can be undone.
   */
  replaceFrames(frames: Frame[], frameDelay = this.frameDelay): void {
    this.before = this.frames.length > 0 ? this.content() : undefined;
    this.after = undefined;
    Object.assign(this, { frames, frameDelay, currentIndex: 0, editedWork: undefined });
  }

  /** False when there is no such step. */
  goBack = (): boolean => this.turnTo('before', 'after');
  goForward = (): boolean => this.turnTo('after', 'before');

  /** The frames are changed from here on: what was taken back before is given up. */
  drawOn(): void {
    this.after = undefined;
  }

  private turnTo(place: 'before' | 'after', wayBack: 'before' | 'after'): boolean {
    const content = this[place];
    if (!content) return false;
    this[wayBack] = this.content();
    Object.assign(this, content, { [place]: undefined });
    return true;
  }

  private content(): Content {
    const { frames, currentIndex, frameDelay, editedWork } = this;
    return { frames, currentIndex, frameDelay, editedWork };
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
}
