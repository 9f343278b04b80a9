/*
 * Builds the packets with which a host fills the screen of a device, and sends some of them. A
 * picture takes two steps: one packet announces its frame, size and box, then its bytes follow
 * page by page, and `mode` picks the matching command in both. The clock and the flash erase are
 * single packets, while the host figures are returned as bare bytes for the caller to send.
 */
import { CheckSumType } from '../../driver_link';
import type { ProgressCallback } from '../device_object';
import { lowHigh } from '../little_endian';
import type { ScreenMode, ScreenPicture, SystemFigures } from '../types';
import { ask, packet, packetWithData, type Speaks, toPages } from './packets';

/** The packet that announces a picture. An animation is announced with its first frame. */
export function announcementOf(
  device: { readonly FEA_CMD_GETTFTLCDDATA: number; readonly FEA_CMD_GET_SCREEN_24BITDATA: number },
  mode: ScreenMode,
  { currentFrame, frameNum, frameDelay, data, left, top, right, bottom }: ScreenPicture,
  slot: number,
): Uint8Array {
  const command = mode === '16' ? device.FEA_CMD_GETTFTLCDDATA : device.FEA_CMD_GET_SCREEN_24BITDATA;
  // Edges may exceed a byte, so all four low bytes go first and then all four high bytes: 300
  // travels as 44 here and 1 there. The length is split too, its lower 16 bits in the header and
  // the rest behind the box.
  const box = [left, top, right, bottom];
  return packetWithData(
    [command, currentFrame, frameNum, frameDelay, ...lowHigh(data.length)],
    [...box, ...box.map((edge) => edge >> 8), ...lowHigh(data.length >> 16), slot],
  );
}

export async function setTFTLCDDataRGBImg(
  device: Speaks<'SETTFTLCDDATA' | 'SET_SCREEN_24BITDATA'>,
  mode: ScreenMode,
  { currentFrame, frameNum, frameDelay, data }: ScreenPicture,
  progress?: ProgressCallback,
): Promise<boolean> {
  const command = mode === '16' ? device.FEA_CMD_SETTFTLCDDATA : device.FEA_CMD_SET_SCREEN_24BITDATA;
  const pages = toPages(Uint8Array.from(data));
  // Pages go out one after another, and the first that is not taken ends the transfer with false.
  for (const { data: bytes, page } of pages) {
    const header = [command, currentFrame, frameNum, frameDelay, ...lowHigh(page), bytes.length];
    if (!(await device.sendMsg(packetWithData(header, bytes), CheckSumType.Bit7, 1))) return false;
    progress?.(page / pages.length);
  }
  // Full progress is told once every page has been taken.
  progress?.(1);
  return true;
}

/** Sets the clock of the screen to local time. It goes out at once, or it would be late. */
export function setOLEDClock(device: Speaks<'SET_OLEDCLOCK'>): Promise<boolean> {
  // One reading of the time serves all fields, so they cannot straddle a change of minute or year.
  const now = new Date();
  const year = now.getFullYear();
  const time = [now.getMonth() + 1, now.getDate(), now.getHours(), now.getMinutes(), now.getSeconds()];
  // The year goes high byte first, unlike the lengths above: 2025 becomes 7 and 233.
  const clock = packetWithData([device.FEA_CMD_SET_OLEDCLOCK], [year >> 8, year, ...time]);
  return device.sendMsg(clock, CheckSumType.Bit7, 0);
}

/** What a screen shows of its host, sizes in whole gibibytes. */
export function figureBytes(figures: SystemFigures): number[] {
  // Rounds to the nearest whole: 1.5 GiB counts as 2, and less than half a GiB as 0.
  const gibibytes = (bytes: string | number) => lowHigh(Math.round(Number(bytes) / 1024 ** 3));
  return [
    ...gibibytes(figures.diskSpceAvailable),
    ...gibibytes(figures.diskSpaceTotal),
    ...gibibytes(figures.memUsed),
    ...gibibytes(figures.memTotal),
    figures.cpuUsage,
    figures.cpuTemperater,
    ...gibibytes(figures.netWorkTotalUp),
    ...gibibytes(figures.netWorkTotalDown),
  ];
}

const eraseAccepted = [0xaa, 0xaa, 0x55, 0x55];

export async function setFlashChipErase(device: Speaks<'SET_FLASHCHIPERASSE'>): Promise<boolean> {
  const command = device.FEA_CMD_SET_FLASHCHIPERASSE;
  // The answer has to repeat the command and then hold these four bytes; a shorter one fails, as
  // its missing bytes equal nothing.
  const isAccepted = (answer: Uint8Array) =>
    [command, ...eraseAccepted].every((byte, position) => answer[position] === byte);
  const answer = await ask(device, packet([command]), { isCommand: true, hasMark: isAccepted });
  return !!answer && isAccepted(answer);
}
