import { sleep } from '../../common';
import { type DeviceRecord, DriverClient, driver } from '../../driver_link';

export interface ListedDevice {
  isReceiver?: true;
  path: string;
  vid: number;
  pid: number;
  id: number;
  devType: driver.DeviceType;
}

/** Listed in place of the model id while a part of the device is in its boot loader. */
export const idInBootLoader = -1;

/** Paths of devices that were there already, so that none of them is taken for the one that is looked for. */
export type ListedBefore = ReadonlySet<string>;

/** Receivers are listed without the id of their own model. */
const notTold = 0;

/** What is attached directly, by the driver service's last list. */
const listedDevices = (): ListedDevice[] =>
  DriverClient.devlistList.flatMap(({ oneofDev }): ListedDevice[] => {
    if (oneofDev.oneofKind === 'dev') return [oneofDev.dev];
    if (oneofDev.oneofKind !== 'dangleCommonDev') return [];
    const { path, vid, pid } = oneofDev.dangleCommonDev;
    return [{ path, vid, pid, id: notTold, devType: driver.DeviceType.XRLKeyboard, isReceiver: true }];
  });

export const listedPaths = (): ListedBefore => new Set(listedDevices().map(({ path }) => path));

export const isBootLoader = ({ devType }: ListedDevice) => devType === driver.DeviceType.XRLBoot;

const pauseBetweenLooks = 500;
/** A device may be slow to start, and the driver service to learn its model. */
const looksForFirmware = 60;

/** Looks until there is one new device that fits. While there are several, it may be any of them. */
export async function waitForNewDevice(
  fits: (device: ListedDevice) => boolean,
  listedBefore: ListedBefore,
  looks: number,
  ownPath?: string,
): Promise<ListedDevice | undefined> {
  for (let look = 0; look < looks; look += 1) {
    await sleep(pauseBetweenLooks);
    const devices = listedDevices();
    const own = devices.find(({ path }) => path === ownPath);
    if (own) return own;
    const found = devices.filter((device) => !listedBefore.has(device.path) && fits(device));
    if (found.length === 1) return found[0];
  }
  return undefined;
}

/**
 * Whether a device runs again after an upgrade. A boot loader takes every whole image for a good one, also one that then
 * does not start.
 */
export async function comesBack(
  { id, type, devAddr }: DeviceRecord,
  listedBefore: ListedBefore,
): Promise<boolean> {
  const isItself = (device: ListedDevice) =>
    !isBootLoader(device) && (type === 'dongle' ? device.isReceiver === true : device.id === id);
  for (let look = 0; look < looksForFirmware; look += 1) {
    const found = listedDevices().some(
      (device) => isItself(device) && (device.path === devAddr || !listedBefore.has(device.path)),
    );
    if (found) return true;
    await sleep(pauseBetweenLooks);
  }
  return false;
}

/** The path of the device itself, which may have changed while it was away. */
export async function findSameDevPath(
  { id, devAddr }: DeviceRecord,
  listedBefore: ListedBefore,
  looks: number,
  otherId = id,
): Promise<string | undefined> {
  const isSame = (device: ListedDevice) => device.id === id || device.id === otherId;
  return (await waitForNewDevice(isSame, listedBefore, looks, String(devAddr)))?.path;
}
