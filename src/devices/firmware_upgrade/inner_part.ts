import { sleep } from '../../common';
import { CheckSumType } from '../../driver_link';
import type { ProgressCallback } from '../device_object';
import { type FirmwareData, type ImageForm, numberBytes } from './images';
import { sendPages, type UpgradeRoad } from './usb_part';

/**
 * A chip behind the main one, such as that of a screen. The device goes on working, and passes on what the chip's boot
 * loader is sent.
 */
export interface InnerPart extends ImageForm {
  readonly commands: Readonly<Record<'enter' | 'state' | 'start' | 'finish', number>>;
  readonly isReady: (reply: Uint8Array) => boolean;
  readonly questions: number;
  readonly pauseBetweenQuestions: number;
  /** It takes its image also when it has never said that it is ready. */
  readonly mayBeSilent?: true;
  /** How often it is asked whether it has the image whole. */
  readonly ends: number;
  /** Milliseconds before each of these questions; 10 without it. */
  readonly pauseBeforeEnd?: number;
  /** Milliseconds that it takes to answer them. */
  readonly timeToEnd: number;
  readonly endChecksum?: CheckSumType;
  /** The device starts anew with the image, perhaps before it has answered: that it comes back tells more. */
  readonly restartsDevice?: true;
}

const timeToEnter = 3000;
const pauseAroundStart = 100;

export async function upgradeInnerPart(
  device: UpgradeRoad,
  part: InnerPart,
  { sum, ...data }: FirmwareData,
  path: string,
  progress?: ProgressCallback,
): Promise<boolean> {
  const { enter, state, start, finish } = part.commands;
  const command = [enter, 0x55, 0xaa, 0x55, 0xaa, 0, 0, 0];
  if (!(await device.sendMsgByPath(command, CheckSumType.Bit7, path))) return false;
  if (!(await isReady()) && !part.mayBeSilent) return false;

  await sleep(pauseAroundStart);
  const announcement = [start, ...numberBytes(data.pages.length, 2)];
  await device.sendMsgByPath(announcement, CheckSumType.Bit7, path);
  await sleep(pauseAroundStart);
  return (await sendPages(device, { sum, ...data }, path, progress)) && (await isWhole());

  async function isReady(): Promise<boolean> {
    await sleep(timeToEnter);
    for (let question = 0; question < part.questions; question += 1) {
      const answer = device.commonMsgByPath([state], CheckSumType.Bit7, path, 10, 100);
      const reply = await answer.catch(() => undefined);
      if (reply && part.isReady(reply)) return true;
      await sleep(part.pauseBetweenQuestions);
    }
    return false;
  }

  async function isWhole(): Promise<boolean> {
    const { ends, pauseBeforeEnd, timeToEnd, endChecksum = CheckSumType.Bit7, restartsDevice = false } = part;
    const question = [finish, ...numberBytes(sum, 4)];
    for (let end = 0; end < ends; end += 1) {
      const isAsked = device.sendMsgByPath(question, endChecksum, path, pauseBeforeEnd);
      if (!(await isAsked.catch(() => false))) continue;
      const reply = await device.readMsgByPath(path, timeToEnd).catch(() => undefined);
      // Once it has started anew, a device answers with nothing but zeros.
      if (reply?.some(Boolean) ? reply[1] === 0x55 : restartsDevice) return true;
    }
    return false;
  }
}

/** The pictures of a screen's own menus. */
export interface ScreenFlash extends ImageForm {
  readonly commands: Readonly<Record<'start' | 'page', number>>;
  /** It hears beforehand how many pages will come. */
  readonly isToldPages: boolean;
  /** Milliseconds before each page. */
  readonly pause: number;
}

export async function writeScreenFlash(
  device: UpgradeRoad,
  { commands, isToldPages, pause }: ScreenFlash,
  { pages }: FirmwareData,
  path: string,
  progress?: ProgressCallback,
): Promise<boolean> {
  const announcement = [commands.start, ...(isToldPages ? numberBytes(pages.length, 2) : [])];
  const reply = await device.commonMsgByPath(announcement, CheckSumType.Bit7, path);
  if (reply?.[0] !== commands.start || reply[1] !== 1) return false;
  for (const [index, page] of pages.entries()) {
    const packet = [commands.page, ...numberBytes(index, 2), page.length, 0, 0, 0, 0, ...page];
    if (!(await device.sendMsgByPath(packet, CheckSumType.Bit7, path, pause))) return false;
    progress?.((index + 1) / pages.length);
  }
  return true;
}
