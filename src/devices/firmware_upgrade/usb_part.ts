import { sleep } from '../../common';
import { begunUpgrades, CheckSumType, type DevicePlace, type DeviceTransport } from '../../driver_link';
import type { ProgressCallback } from '../device_object';
import { type FirmwareData, type ImageForm, numberBytes } from './images';
import { isBootLoader, type ListedDevice, listedPaths, waitForNewDevice } from './listed_devices';

/** The part behind the cable. Its boot loader comes as another device. */
export interface UsbPart extends ImageForm {
  /** The USB ids of its boot loader; any will do without them. */
  readonly BOOT_INFOS?: readonly UsbIds[];
  /** Its boot loader may be listed as an ordinary device. */
  readonly isListedAsAnyKind?: true;
}

export type UsbIds = Pick<DevicePlace, 'vid' | 'pid'>;

export type UpgradeRoad = Pick<
  DeviceTransport,
  'deviceType' | 'sendMsg' | 'sendMsgByPath' | 'readMsgByPath' | 'commonMsgByPath'
>;

/** The packets around the data, and what comes back. */
export interface TransferForm {
  start(data: FirmwareData): number[];
  finish(data: FirmwareData): number[];
  /** Where the last answer has 0x55 after a good transfer. Without it, that the packet was taken must do. */
  readonly successByte?: number;
  /** Milliseconds. */
  readonly pauseAfterStart: number;
}

export const commonTransfer: TransferForm = {
  start: ({ pages, bytes }) => [0xba, 0xc0, ...numberBytes(pages.length, 2), ...numberBytes(bytes.length, 3)],
  finish: ({ pages, bytes, sum }) => [
    0xba,
    0xc2,
    ...numberBytes(pages.length, 2),
    ...numberBytes(sum, 4),
    ...numberBytes(bytes.length, 4),
  ],
  successByte: 4,
  pauseAfterStart: 1000,
};

const startTries = 10;
const looksForBootLoader = 100;
/** Milliseconds in which a boot loader puts the last page away. */
const pauseBeforeFinish = 50;

export const isBootLoaderOf = ({ BOOT_INFOS }: UsbPart, { vid, pid }: UsbIds) =>
  !BOOT_INFOS || BOOT_INFOS.some((ids) => ids.vid === vid && ids.pid === pid);

/** Sends the device into its boot loader and gives the path of that; nothing when it is not found. */
export async function boot_usb(device: UpgradeRoad, part: UsbPart): Promise<string | undefined> {
  const { isBoot, devAddr, connect } = device.deviceType;
  if (isBoot) return isBootLoaderOf(part, device.deviceType) ? String(devAddr) : undefined;
  if (connect !== 'usb') return undefined;
  const listedBefore = listedPaths();
  // It may leave before it has answered, so a failure says nothing.
  await device.sendMsg([0x7f, 0x55, 0xaa, 0x55, 0xaa], CheckSumType.Bit7).catch(() => false);
  await sleep(1000);
  // As long as the device itself is there, a boot loader belongs to another one.
  const isIts = (other: ListedDevice) =>
    (part.isListedAsAnyKind || isBootLoader(other)) &&
    isBootLoaderOf(part, other) &&
    !listedPaths().has(String(devAddr));
  const found = await waitForNewDevice(isIts, listedBefore, looksForBootLoader);
  if (!found) return undefined;
  const { vid, pid, path } = found;
  begunUpgrades.noteBootLoader(String(devAddr), { vid, pid, address: path });
  return path;
}

/** Brings the data to a boot loader. */
export async function upgrade_dev(
  device: UpgradeRoad,
  { start, finish, successByte, pauseAfterStart }: TransferForm,
  data: FirmwareData,
  path: string,
  progress?: ProgressCallback,
): Promise<boolean> {
  progress?.(0);
  if (!(await isStartAnswered())) return false;
  if (!(await sendPages(device, data, path, progress))) return false;
  if (!(await device.sendMsgByPath(finish(data), CheckSumType.None, path, pauseBeforeFinish))) return false;
  const reply = await device.readMsgByPath(path, 100).catch(() => undefined);
  // It may start the image before it has answered: whether it comes back tells more.
  return successByte === undefined || !reply || reply[successByte] === 0x55;

  async function isStartAnswered(): Promise<boolean> {
    for (let tries = 0; tries < startTries; tries += 1) {
      // A boot loader that has only just been listed may not be ready.
      const answer = device.commonMsgByPath(start(data), CheckSumType.None, path);
      const reply = await answer.catch(() => undefined);
      await sleep(pauseAfterStart);
      if (reply) return true;
    }
    return false;
  }
}

/** Any checksum would spoil a byte of the data. */
export async function sendPages(
  device: UpgradeRoad,
  { pages }: FirmwareData,
  path: string,
  progress?: ProgressCallback,
): Promise<boolean> {
  for (const [index, page] of pages.entries()) {
    if (!(await device.sendMsgByPath(page, CheckSumType.None, path))) return false;
    progress?.((index + 1) / pages.length);
  }
  return true;
}
