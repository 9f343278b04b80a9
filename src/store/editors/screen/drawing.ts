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
}

/** Drawings last until the program ends, so that a loose cable or a look at another device costs none. */
export class Drawings {
  private readonly byModel = new Map<number | undefined, Drawing>();

  of(modelId: number | undefined): Drawing {
    let drawing = this.byModel.get(modelId);
    if (!drawing) {
      drawing = { frames: [], currentIndex: 0, frameDelay: 50 };
      this.byModel.set(modelId, drawing);
    }
    return drawing;
  }
}
