import { sleep } from '../../common';
import type { KeyColor } from '../../devices';
import { identify, keyIdOf } from '../../keys';
import { deviceRequests, keepLightFrames, type LightFrame } from '../../store';
import { serveRequest } from '../serve_request';
import type { KeyboardSettings } from './keyboard_settings';

const timeToStartAnimation = 500;

/** Serves the requests of the per-key light editor. A read replaces what a write has still to send, so it comes last. */
export async function checkLightEdit(keyboard: KeyboardSettings): Promise<void> {
  const { 读取自定义层, 写入自定义层, 写入动态灯效 } = deviceRequests;
  await serveRequest(keyboard.wj, 写入自定义层, () => writePicture(keyboard));
  await serveRequest(keyboard.wj, 写入动态灯效, () => writeAnimation(keyboard));
  await serveRequest(keyboard.wj, 读取自定义层, () => readPicture(keyboard));
}

async function readPicture({ dev, wj }: KeyboardSettings): Promise<boolean> {
  const { 灯效编辑: editor } = wj;
  const colors = await dev.getLightPic(editor.读取自定义层_index);
  if (!colors) return false;
  const allKey = colors.flatMap(({ hid, index, rgb }) => {
    const key = keyIdOf({ original: hid, index });
    return key === undefined ? [] : [{ key, rgb }];
  });
  const frame: LightFrame = { allKey, delay: 0 };
  keepLightFrames([frame]);
  editor.灯效rgb_frames = [frame, ...editor.灯效rgb_frames.slice(1)];
  editor.currentIndex = 0;
  return true;
}

async function writePicture({ dev, wj }: KeyboardSettings): Promise<boolean> {
  const { 灯效rgb_frames: frames, currentIndex, 写入自定义层_index: picture } = wj.灯效编辑;
  const frame = frames[currentIndex];
  if (!frame || !(await dev.setLightPic(colorsOf(frame), picture))) return false;
  keepLightFrames([frame]);
  return true;
}

/** A frame that is refused does not keep the others back. */
async function writeAnimation({ dev, wj }: KeyboardSettings): Promise<boolean> {
  const { 灯效编辑: editor } = wj;
  // Who names no frames means those of the editor.
  const frames = editor.needUploadFrames.length > 0 ? editor.needUploadFrames : editor.灯效rgb_frames;
  editor.needUploadFrames = [];
  if (frames.length === 0 || !(await dev.setUserGifStart())) return false;
  await sleep(timeToStartAnimation);
  let isWhole = true;
  for (const [currentFrame, frame] of frames.entries()) {
    const isTaken = await dev.setUserGif(
      { picArr: colorsOf(frame), currentFrame, frameNum: frames.length, frameDelay: frame.delay },
      (fraction) => {
        editor.progress = (currentFrame + fraction) / frames.length;
      },
    );
    isWhole &&= isTaken;
  }
  if (isWhole) keepLightFrames(frames);
  return isWhole;
}

const colorsOf = ({ allKey }: LightFrame): KeyColor[] =>
  allKey.flatMap(({ key, rgb }) => {
    const identity = identify(key);
    return identity ? [{ hid: identity.original, index: identity.index, rgb }] : [];
  });
