import { ColorUtil } from '../../common';
import { CheckSumType, type DeviceTransport, sleep } from '../../driver_link';
import type { ProgressCallback } from '../device_object';
import { createOccurrenceCounter } from '../key_cells';
import { lowHigh } from '../little_endian';
import type { KeyColor, LightAnimationFrame } from '../types';
import { findWritablePosition, type HasKeyPositions, positionCount } from './key_positions';
import {
  askForSetting,
  type PacketRoad,
  packet,
  packetWithData,
  readPages,
  type Speaks,
  sendAll,
  sendSetting,
  sendSettingPages,
  toPages,
} from './packets';

const readablePages = 6;
const animationStartTime = 300;
const pauseBetweenFramePages = 5;

/** Three bytes for each position; keys without a colour stay dark. */
export function fillColorBuffer(keyboard: HasKeyPositions, colors: readonly KeyColor[]): Uint8Array {
  const buffer = new Uint8Array(positionCount * 3);
  for (const { hid, index, rgb } of colors) {
    const position = findWritablePosition(keyboard, { original: hid, index });
    const { r, g, b } = ColorUtil.numToRgb(rgb);
    if (position !== undefined) buffer.set([r, g, b], position * 3);
  }
  return buffer;
}

export async function setLightPic(
  keyboard: Speaks<'SET_USERPIC'> & HasKeyPositions,
  colors: readonly KeyColor[],
  picture: number,
): Promise<boolean> {
  const pages = toPages(fillColorBuffer(keyboard, colors)).map(({ data, page, isLast }) => {
    // The length of the last page counts the bytes of 126 keys, not those that the page carries.
    const header = [keyboard.FEA_CMD_SET_USERPIC, picture, 255, page, isLast ? 42 : 56, isLast ? 1 : 0];
    return packetWithData(header, data);
  });
  return sendSettingPages(keyboard, pages);
}

type NamesKeys = PacketRoad & { findHidWithIndexInMatrix(position: number): number };

export const getLightPic = (keyboard: Speaks<'GET_USERPIC'> & NamesKeys, picture: number) =>
  readColors(keyboard, (page) => [keyboard.FEA_CMD_GET_USERPIC, picture, 255, page]);

export async function readColors(
  keyboard: NamesKeys,
  questionFor: (page: number) => number[],
): Promise<KeyColor[] | undefined> {
  const buffer = await readPages(readablePages, (page) =>
    askForSetting(keyboard, packet(questionFor(page), 8)),
  );
  if (!buffer) return undefined;
  const countEqualKeys = createOccurrenceCounter();
  return Array.from({ length: positionCount }, (_, position) => {
    const hid = keyboard.findHidWithIndexInMatrix(position);
    const [r, g, b] = buffer.subarray(position * 3);
    return { hid, index: countEqualKeys(hid), rgb: ColorUtil.rgbToNum(r, g, b) };
  }).filter(({ hid }) => hid !== 0);
}

export const setUserGifStart = (keyboard: Speaks<'SET_USERGIF'>) =>
  sendSetting(keyboard, packet([keyboard.FEA_CMD_SET_USERGIF], 8), { pause: animationStartTime });

export async function setUserGif(
  keyboard: Speaks<'SET_USERGIF'> & HasKeyPositions & Pick<DeviceTransport, 'sendMsgNOSleep'>,
  { currentFrame, frameNum, frameDelay, picArr }: LightAnimationFrame,
  progress?: ProgressCallback,
): Promise<boolean> {
  const pages = toPages(fillColorBuffer(keyboard, picArr)).map(({ data, page }) =>
    packetWithData(
      // Byte 3 tells a page of a frame from the command that starts the animation.
      [keyboard.FEA_CMD_SET_USERGIF, currentFrame, page, 1, frameNum, ...lowHigh(frameDelay)],
      data,
    ),
  );
  const isTaken = await sendAll(pages, async (page) => {
    await sleep(pauseBetweenFramePages);
    return keyboard.sendMsgNOSleep(page, CheckSumType.Bit7);
  });
  if (isTaken) progress?.(1);
  return isTaken;
}
