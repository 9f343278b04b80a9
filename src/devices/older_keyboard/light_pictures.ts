/*
 * Sends colours for single keys, either as one standing picture or as a frame of an animation.
 * Both functions fill a colour buffer by key position, cut it into pages and put a header before
 * each. They take any keyboard that has the command id and key positions, not a certain class.
 */
import { CheckSumType } from '../../driver_link';
import type { ProgressCallback } from '../device_object';
import { lowHigh } from '../little_endian';
import type { HasKeyPositions } from '../shared_operations/key_positions';
import { fillColorBuffer } from '../shared_operations/light_pictures';
import {
  packetWithData,
  type Speaks,
  sendAll,
  sendSettingPages,
  toPages,
} from '../shared_operations/packets';
import type { KeyColor, LightAnimationFrame } from '../types';

export function setLightPic(
  keyboard: Speaks<'SET_USERPIC'> & HasKeyPositions,
  colors: readonly KeyColor[],
): Promise<boolean> {
  const buffer = fillColorBuffer(keyboard, colors);
  const pages = toPages(buffer).map(({ data, page }) =>
    packetWithData([keyboard.FEA_CMD_SET_USERPIC, 0, ...lowHigh(buffer.length), page], data),
  );
  return sendSettingPages(keyboard, pages);
}

/**
 * The page number comes right after the command here, whereas setLightPic has it behind the buffer
 * length.
 */
export function setUserGif(
  keyboard: Speaks<'SET_USERGIF'> & HasKeyPositions,
  { currentFrame, frameNum, frameDelay, picArr }: LightAnimationFrame,
  progress?: ProgressCallback,
): Promise<boolean> {
  const pages = toPages(fillColorBuffer(keyboard, picArr)).map(({ data, page }) =>
    packetWithData(
      [keyboard.FEA_CMD_SET_USERGIF, page, currentFrame, frameNum, Math.min(frameDelay, 0xff)],
      data,
    ),
  );
  let sent = 0;
  return sendAll(pages, async (page) => {
    const isTaken = await keyboard.sendMsg(page, CheckSumType.Bit7, 1);
    // Counts a page once the keyboard has accepted it; the last accepted one makes it 1.
    if (isTaken) progress?.(++sent / pages.length);
    return isTaken;
  });
}
