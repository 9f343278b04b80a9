import { contextOf, createCanvas } from './canvas';
import type { GifFrame } from './gif_frames';
import type { Size } from './screen_pixels';

/**
 * Puts the pictures of a GIF together one after the other, each on what the ones before have left. A picture that was
 * there already begins all over.
 */
export class GifComposer {
  private readonly canvas: HTMLCanvasElement;
  private readonly context: CanvasRenderingContext2D;
  private drawn = 0;
  private dispose = () => {};

  constructor(
    private readonly frames: readonly GifFrame[],
    { width, height }: Size,
  ) {
    this.canvas = createCanvas(width, height);
    this.context = contextOf(this.canvas);
  }

  async picture(index: number): Promise<ImageBitmap> {
    if (index < this.drawn) {
      this.context.clearRect(0, 0, this.canvas.width, this.canvas.height);
      this.dispose = () => {};
      this.drawn = 0;
    }
    for (; this.drawn <= index; this.drawn += 1) await this.draw(this.frames[this.drawn]!);
    return createImageBitmap(this.canvas);
  }

  private async draw({ x, y, width, height, disposal, file }: GifFrame): Promise<void> {
    const { context } = this;
    const picture = await createImageBitmap(file);
    this.dispose();
    const below = disposal === 3 && context.getImageData(x, y, width, height);
    this.dispose = () => {
      if (disposal === 2) context.clearRect(x, y, width, height);
      if (below) context.putImageData(below, x, y);
    };
    context.drawImage(picture, x, y);
    picture.close();
  }
}
