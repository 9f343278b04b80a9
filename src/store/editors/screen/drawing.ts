/** One picture of an animation, with the steps that can be undone in it. */
export class Frame {
  undoList: ImageData[] = [];
  redoList: ImageData[] = [];

  /** `picture` is a PNG data URL of the screen's size. */
  constructor(public picture: string) {}
}

/** What was drawn for the screens of one model. */
export interface Drawing {
  frames: Frame[];
  currentIndex: number;
  /** ms */
  frameDelay: number;
  /** Id of the saved work that it was opened from: the next animation that is saved takes its place. */
  editedWork: string | undefined;
}

/** Drawings last until the program ends, so that a loose cable or a look at another device costs none. */
export class Drawings {
  private readonly byModel = new Map<number | undefined, Drawing>();

  of(modelId: number | undefined): Drawing {
    let drawing = this.byModel.get(modelId);
    if (!drawing) {
      drawing = { frames: [], currentIndex: 0, frameDelay: 50, editedWork: undefined };
      this.byModel.set(modelId, drawing);
    }
    return drawing;
  }
}
