import { ColorUtil } from '../../../common';
import {
  contextOf,
  createCanvas,
  drawFitted,
  type Gif,
  ImageUtil,
  isGif,
  loadGifWriter,
  loadPicture,
  openGif,
  type PictureFile,
} from '../../../pictures';
import type { AppStore } from '../../app_store_shape';
import { type BoardSize, cellsOf, colourOfGaps, makeGray, pixelsOf } from './cells';
import { type Drawing, Drawings, Frame, nextChange, type Snapshot } from './drawing';
import { freeMemoryOf, maxFrameCountOf, type ScreenOfBoard } from './screen_memory';

const mostSteps = 10;
const longestDelay = 255;
/** ms, of a GIF that tells none. */
export const usualGifDelay = 60;

export const tooManyFrames = '帧数超过最大限制';

/** Where a picture is drawn, in pixels of the screen. */
export interface Place {
  x: number;
  y: number;
  w: number;
  h: number;
}

/**
 * The pictures and animations for the small screen of the current device. A frame is edited on the canvas of the page
 * and comes back from there with `saveCanvas`.
 */
export class DrawingBoard {
  drawBoardSize: BoardSize & ScreenOfBoard & { isCircle: boolean } = {
    kbW: 160,
    kbH: 80,
    pxSize: 2,
    space: 1,
    isCircle: false,
    rgb: '16',
    memorySize: 7,
  };
  pen = { size: 0, color: 0xffffff };
  /** What the pen paints with again once it is no eraser any more. */
  penColour = 0xffffff;
  canvas: HTMLCanvasElement | null = null;
  ctx: CanvasRenderingContext2D | null = null;
  screenMenu = { menu: false, time: 1 };

  private readonly drawings = new Drawings();
  /** The frame that stands on the canvas; none while another one is being loaded. */
  private shown: Frame | undefined;
  private newestPainting = 0;

  constructor(private readonly store: AppStore) {}

  get maxFrameCount(): number {
    return maxFrameCountOf(this.store.getCurrentDevice().deviceType, this.drawBoardSize);
  }

  /** PNG data URLs. Of a list that is too long, the first frames are kept. */
  get totalFrames(): string[] {
    return this.drawing.frames.map(({ picture }) => picture);
  }
  set totalFrames(pictures: readonly string[]) {
    this.drawing.frames = pictures.slice(0, this.maxFrameCount).map((picture) => new Frame(picture));
    this.shown = undefined;
  }

  get currentIndex(): number {
    return this.drawing.currentIndex;
  }
  set currentIndex(index: number) {
    this.drawing.currentIndex = index;
  }

  /** ms */
  get frameDelay(): number {
    return this.drawing.frameDelay;
  }
  set frameDelay(delay: number) {
    this.drawing.frameDelay = delay;
  }

  get editedWork(): string | undefined {
    return this.drawing.editedWork;
  }
  set editedWork(id: string | undefined) {
    this.drawing.editedWork = id;
  }

  /** The current frame stands on the canvas: a stroke would meet no other one. */
  get isReady(): boolean {
    return this.shown !== undefined && this.shown === this.frame;
  }

  setCanvas(canvas: HTMLCanvasElement | null): void {
    this.canvas = canvas;
    this.ctx = canvas && contextOf(canvas);
    this.shown = undefined;
  }

  setPen(pen: { size: number; color: number }): void {
    this.pen = pen;
  }

  /** Paints a square of cells around this one, as large as the pen. */
  stamp(x: number, y: number): void {
    const { ctx, pen, drawBoardSize } = this;
    if (!ctx) return;
    const { pxSize, space } = drawBoardSize;
    const step = pxSize + space;
    const [left, top, width] = [(x - pen.size) * step, (y - pen.size) * step, (2 * pen.size + 1) * step];
    ctx.fillStyle = ColorUtil.numToUiColor(pen.color);
    ctx.clearRect(left, top, width, width);
    ctx.globalAlpha = colourOfGaps;
    ctx.fillRect(left, top, width, width);
    ctx.globalAlpha = 1;
    for (let across = left; across < left + width; across += step)
      for (let down = top; down < top + width; down += step) ctx.fillRect(across, down, pxSize, pxSize);
  }

  /** Paints every cell black. */
  initCanvas(): void {
    if (!this.ctx) return;
    const { kbW, kbH } = this.drawBoardSize;
    const black = new ImageData(kbW, kbH);
    new Uint32Array(black.data.buffer).fill(0xff000000);
    this.newestPainting += 1;
    this.paint(black);
    this.shown = this.frame;
  }

  /** Shows a picture in the place of the current frame. Of several, only the newest one is painted. */
  async png2Canvas(source: string): Promise<void> {
    if (!this.ctx) return;
    this.newestPainting += 1;
    const painting = this.newestPainting;
    const before = this.shown;
    this.shown = undefined;
    try {
      const pixels = this.read(await this.imageToKBCanvas(source));
      if (painting !== this.newestPainting) return;
      this.paint(pixels);
      this.shown = this.frame;
    } catch (fault) {
      if (painting === this.newestPainting) this.shown = before;
      throw fault;
    }
  }

  /** The picture in the size of the screen, whole and in the middle. */
  async imageToKBCanvas(source: string): Promise<HTMLCanvasElement> {
    const image = await loadPicture(source);
    return this.draw((context, { kbW, kbH }) => drawFitted(context, image, kbW, kbH));
  }

  /** Brings what stands on the canvas back into its frame. */
  saveCanvas(): void {
    const pixels = this.snapshot();
    if (!pixels || !this.shown) return;
    const canvas = createCanvas(pixels.width, pixels.height);
    contextOf(canvas).putImageData(pixels, 0, 0);
    this.shown.picture = canvas.toDataURL();
  }

  /**
   * For saved works. False for what is no picture, or larger than the memory of the screen: it changes nothing.
   */
  async file2Canvas(file: File | undefined): Promise<boolean> {
    const isFitting =
      file?.type.includes('image/') && file.size <= freeMemoryOf(this.drawBoardSize.memorySize);
    if (!file || !isFitting) return false;
    if (!isGif(file)) {
      const source = URL.createObjectURL(file);
      const { drawing } = this;
      const canvas = await this.imageToKBCanvas(source).finally(() => URL.revokeObjectURL(source));
      const { frames, frameDelay, currentIndex } = drawing;
      const opened = new Frame(canvas.toDataURL());
      drawing.replaceFrames(frames.toSpliced(currentIndex, 1, opened), frameDelay, currentIndex);
      if (drawing === this.drawing) await this.showCurrentFrame();
      return true;
    }
    const gif = await openGif(new Uint8Array(await file.arrayBuffer()));
    await this.gif2Canvas(gif).finally(() => gif.close());
    return true;
  }

  /** The frames of a GIF replace all frames, each drawn at the same place. */
  async gif2Canvas(gif: Gif, place?: Place): Promise<void> {
    const { drawing } = this;
    const { pictures, delays } = await this.framesOf(gif, place);
    const wholeTime = delays.reduce((sum, delay) => sum + delay, 0);
    // The device may have left meanwhile: the frames belong to its model all the same.
    drawing.replaceFrames(
      pictures.map((picture) => new Frame(picture)),
      Math.round(wholeTime / delays.length) || usualGifDelay,
    );
    if (drawing === this.drawing) await this.showCurrentFrame();
  }

  /** As many frames as an animation may have, in the size of the screen, and how long each is shown. */
  async framesOf(
    gif: Gif,
    { x, y, w, h }: Place = this.placeFor(gif),
  ): Promise<{ pictures: string[]; delays: number[] }> {
    const count = Math.min(gif.frameCount, this.maxFrameCount);
    const pictures: string[] = [];
    const delays: number[] = [];
    for (let index = 0; index < count; index += 1) {
      const { picture, delay } = await gif.frame(index);
      pictures.push(this.draw((context) => context.drawImage(picture, x, y, w, h)).toDataURL());
      picture.close();
      delays.push(Math.min(delay, longestDelay));
    }
    return { pictures, delays };
  }

  checkGifFrameCount({ frameCount }: Pick<Gif, 'frameCount'>): boolean {
    return frameCount <= this.maxFrameCount;
  }

  /** Draws a file of the user's into the current frame; an animation replaces all frames. */
  async takePicture(file: PictureFile, place: Place): Promise<void> {
    if (file.gif) return this.gif2Canvas(file.gif, place);
    const canvas = this.draw(() => {});
    await file.draw(contextOf(canvas), place.x, place.y, place.w, place.h);
    if (this.store.needGray) this.writeGray(canvas);
    // In the place of the only frame it makes another work.
    if (this.drawing.frames.length === 1) this.drawing.replaceFrames([this.blackFrame()]);
    else this.addUndoList();
    await this.png2Canvas(canvas.toDataURL());
    this.saveCanvas();
  }

  placeFor(image: { width: number; height: number }): Place {
    const { kbW, kbH } = this.drawBoardSize;
    return ImageUtil.calculateAutoSize(image, kbW, kbH);
  }

  selectFrame(index: number): Promise<void> {
    this.currentIndex = index;
    return this.showCurrentFrame();
  }

  async showCurrentFrame(): Promise<void> {
    if (this.frame) await this.png2Canvas(this.frame.picture);
  }

  /** Fails when the screen has no room for another frame. */
  async addFrame(): Promise<void> {
    const { frames, currentIndex } = this.drawing;
    if (frames.length >= this.maxFrameCount) throw new Error(tooManyFrames);
    const next = currentIndex + 1;
    this.drawing.changeFrames(frames.toSpliced(next, 0, this.blackFrame()), next);
    await this.showCurrentFrame();
  }

  async copyPrevious(): Promise<void> {
    const previous = this.drawing.frames[this.currentIndex - 1];
    if (!previous || !this.frame) return;
    this.addUndoList();
    this.frame.picture = previous.picture;
    await this.showCurrentFrame();
  }

  async reduceFrame(): Promise<void> {
    const { frames, currentIndex } = this.drawing;
    if (frames.length < 2) return;
    this.drawing.changeFrames(frames.toSpliced(currentIndex, 1), Math.min(currentIndex, frames.length - 2));
    await this.showCurrentFrame();
  }

  clearCurrentFrame(): void {
    this.addUndoList();
    this.initCanvas();
    this.saveCanvas();
  }

  /** A single black frame is left. */
  async cleanAll(): Promise<void> {
    const black = this.blackFrame();
    const [frame, ...others] = this.totalFrames;
    // A step that changed nothing would take one press of "undo".
    if (frame === black.picture && others.length === 0 && !this.editedWork) return;
    this.drawing.replaceFrames([black]);
    await this.showCurrentFrame();
  }

  /** The animation as a file; nothing when it cannot be made. */
  async getGif(): Promise<Uint8Array<ArrayBuffer> | undefined> {
    const { frames, frameDelay } = this.drawing;
    if (frames.length === 0) return undefined;
    try {
      const { GifWriter } = await loadGifWriter();
      const writer = new GifWriter();
      for (const { picture } of frames) {
        writer.add(this.read(await this.imageToKBCanvas(picture)), frameDelay);
      }
      return writer.finish();
    } catch {
      return undefined;
    }
  }

  /** To be called before a change of the canvas that can be undone. */
  addUndoList(): void {
    const pixels = this.snapshot();
    if (!pixels || !this.shown) return;
    this.drawing.drawOn();
    this.shown.undoList = [...this.shown.undoList, { pixels, at: nextChange() }].slice(-mostSteps);
    this.shown.redoList = [];
  }

  /** Takes back what came last, in this frame or in the list of frames. */
  undo(): void {
    if (!this.shown) return;
    const { undoList, redoList } = this.shown;
    const { lastChange = 0 } = this.drawing;
    if ((undoList.at(-1)?.at ?? 0) > lastChange) this.step(undoList, redoList);
    else if (this.drawing.goBack()) void this.showCurrentFrame();
  }

  redo(): void {
    if (!this.shown) return;
    const { undoList, redoList } = this.shown;
    const { nextChange = Number.POSITIVE_INFINITY } = this.drawing;
    if ((redoList.at(-1)?.at ?? Number.POSITIVE_INFINITY) < nextChange) this.step(redoList, undoList);
    else if (this.drawing.goForward()) void this.showCurrentFrame();
  }

  /** The user has these pictures elsewhere. */
  keep(pictures: readonly string[]): void {
    for (const frame of this.drawings.unsavedFrames) if (pictures.includes(frame.picture)) frame.keep();
  }

  /** Something was drawn that is neither saved nor on a screen. */
  get isUnsaved(): boolean {
    const onScreens = Object.values(this.store.deviceDic).flatMap(({ 屏幕设置: screen }) =>
      screen.写入事件 === 'none_调用结束' && !screen.outcomes.写入事件.errMsg ? screen.needUploadPic : [],
    );
    return this.drawings.unsavedFrames.some(({ picture }) => !onScreens.includes(picture));
  }

  private get drawing(): Drawing {
    return this.drawings.of(this.store.getCurrentDeviceId());
  }

  private get frame(): Frame | undefined {
    return this.drawing.frames[this.drawing.currentIndex];
  }

  private blackFrame(): Frame {
    const { kbW, kbH } = this.drawBoardSize;
    return new Frame(ImageUtil.getBlackPic(kbW, kbH));
  }

  private step(from: Snapshot[], to: Snapshot[]): void {
    const present = this.snapshot();
    const step = from.pop();
    if (!present || !step) return;
    to.push({ pixels: present, at: step.at });
    this.paint(step.pixels);
  }

  private snapshot(): ImageData | undefined {
    const { canvas, ctx } = this;
    return canvas && ctx ? pixelsOf(this.read(canvas, ctx), this.drawBoardSize) : undefined;
  }

  private paint(pixels: ImageData): void {
    this.ctx?.putImageData(cellsOf(pixels, this.drawBoardSize), 0, 0);
  }

  /** Draws on black, in the size of the screen. */
  private draw(paint: (context: CanvasRenderingContext2D, size: BoardSize) => void): HTMLCanvasElement {
    const { kbW, kbH } = this.drawBoardSize;
    const canvas = createCanvas(kbW, kbH);
    const context = contextOf(canvas);
    context.fillStyle = '#000000';
    context.fillRect(0, 0, kbW, kbH);
    paint(context, this.drawBoardSize);
    if (this.store.needGray) this.writeGray(canvas);
    return canvas;
  }

  private writeGray(canvas: HTMLCanvasElement): void {
    const pixels = this.read(canvas);
    makeGray(pixels);
    contextOf(canvas).putImageData(pixels, 0, 0);
  }

  private read(canvas: HTMLCanvasElement, context = contextOf(canvas)): ImageData {
    return context.getImageData(0, 0, canvas.width, canvas.height);
  }
}
