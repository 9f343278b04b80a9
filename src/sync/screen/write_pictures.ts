/*
 * Sends the pictures chosen on a page to a screen, as a still picture or as an animation.
 * `serveWrite` first copies what it needs into a `Job`, then lets `serveScreenRequest` run the
 * transfer and tell its end. Both kinds cut the pictures to the box of their lit pixels, announce
 * a frame, and send pixels only once the device has accepted that.
 */
import type { PixelOrder, ProgressCallback, ScreenMode, ScreenOperations } from '../../devices';
import { ImageUtil, type ScreenRect } from '../../pictures';
import { deviceRequests, maxFrameCountOf, type WJ } from '../../store';
import { serveScreenRequest } from './serve_screen_request';

/** One byte carries it. */
const longestDelay = 255;
const modes: readonly string[] = ['16', '24'] satisfies ScreenMode[];

export interface ScreenRoad {
  readonly dev: ScreenOperations;
  readonly order: PixelOrder;
  /** How often a still picture is announced before it is given up. */
  readonly announcements: number;
}

/** What is written, as it was when the write began: the page may be preparing the next one. */
interface Job {
  readonly pictures: readonly string[];
  readonly w: number;
  readonly h: number;
  readonly mode: ScreenMode;
  readonly frameDelay: number;
  readonly layer: number;
  readonly gifLayer: number;
}

export function serveWrite(wj: WJ, road: ScreenRoad): Promise<void> {
  const screen = wj.屏幕设置;
  const { w, h, rgb: mode } = screen.屏幕尺寸;
  const { layer, gifLayer } = screen;
  const { id, name, other } = wj.deviceType;
  // A model that tells nothing of its screen has the one that is written to.
  const written = other?.screen ?? { size: { w, h }, mode };
  // Pictures beyond the model's limit are dropped from the end. What is left decides the kind:
  // exactly one goes out as a still picture.
  const pictures = screen.needUploadPic.slice(0, maxFrameCountOf({ id, name, other: { screen: written } }));
  const frameDelay = Math.min(longestDelay, screen.frameDelay);
  const job: Job = { pictures, w, h, mode, frameDelay, layer, gifLayer };
  const progress = (fraction: number) => {
    screen.state = { progress: fraction, errMsg: '' };
  };
  // Chosen before the transfer, since it serves for whatever goes wrong in it, an animation's
  // failure included.
  const reason = pictures.length > 0 ? '静态图传输失败' : '图片数据为空';
  return serveScreenRequest(wj, deviceRequests.写入事件, reason, async () => {
    // Ends the request as failed before anything is decoded or sent.
    if (pictures.length === 0 || !modes.includes(mode)) return false;
    return pictures.length === 1 ? ___pngToDevice(road, job, progress) : ___gifToDevice(road, job, progress);
  });
}

async function ___pngToDevice(
  { dev, order, announcements }: ScreenRoad,
  { pictures, w, h, mode, layer }: Job,
  progress: ProgressCallback,
): Promise<boolean> {
  const pixels = await ImageUtil.base64ToCImageData(pictures[0]!, w, h);
  const box = ImageUtil.calculateDataPos(pixels);
  const data = ImageUtil.cImageDataToScreenData(pixels, box, mode, order);
  const frame = { frameNum: 1, currentFrame: layer, frameDelay: 0, data, ...box };
  for (let announcement = 0; announcement < announcements; announcement += 1) {
    // Only a refused announcement is repeated. Once one is accepted, the answer to the pixels is
    // final, be it yes or no.
    if (await dev.getTFTLCDDataRGBImg(mode, frame)) return dev.setTFTLCDDataRGBImg(mode, frame, progress);
  }
  return false;
}

/** Pictures are decoded twice, since the pixels of a long animation would take hundreds of megabytes. */
async function ___gifToDevice(
  { dev, order }: ScreenRoad,
  { pictures, w, h, mode, frameDelay, gifLayer }: Job,
  progress: ProgressCallback,
): Promise<boolean> {
  const boxes: ScreenRect[] = [];
  for (const picture of pictures)
    boxes.push(ImageUtil.calculateDataPos(await ImageUtil.base64ToCImageData(picture, w, h)));
  // All frames share one box, so a pixel lit in only one of them is sent as black in the others.
  const box = around(boxes);

  const frameNum = pictures.length;
  for (const [currentFrame, picture] of pictures.entries()) {
    const pixels = await ImageUtil.base64ToCImageData(picture, w, h);
    const data = ImageUtil.cImageDataToScreenData(pixels, box, mode, order);
    const frame = { frameNum, currentFrame, frameDelay, data, ...box };
    // Only the first frame is announced, and just once; a refusal gives up the whole animation.
    // `gifLayer` goes beside the frame, whose `currentFrame` is the place in the animation here
    // and not a layer.
    if (currentFrame === 0 && !(await dev.getTFTLCDDataRGBImg(mode, frame, gifLayer))) return false;
    // Half of the second of four frames makes (1 + 0.5) / 4 = 0.375 of the whole.
    const isTaken = await dev.setTFTLCDDataRGBImg(mode, frame, (fraction) =>
      progress((currentFrame + fraction) / frameNum),
    );
    if (!isTaken) return false;
  }
  progress(1);
  return true;
}

/**
 * The smallest box that holds all the others. It needs at least one, as the minimum of nothing is
 * Infinity; `serveWrite` comes here with two or more.
 */
const around = (boxes: readonly ScreenRect[]): ScreenRect => ({
  left: Math.min(...boxes.map(({ left }) => left)),
  top: Math.min(...boxes.map(({ top }) => top)),
  right: Math.max(...boxes.map(({ right }) => right)),
  bottom: Math.max(...boxes.map(({ bottom }) => bottom)),
});
