import { DeviceTransport, DriverLauncher } from '../../driver_link';
import type { DeviceObject, FirmwareMethod, ProgressCallback } from '../device_object';
import { dataOf, type FirmwareData, type ImageForm } from './images';
import { type InnerPart, type ScreenFlash, upgradeInnerPart, writeScreenFlash } from './inner_part';
import { findSameDevPath, idInBootLoader, type ListedBefore, listedPaths } from './listed_devices';
import {
  boot_usb,
  commonTransfer,
  isBootLoaderOf,
  type TransferForm,
  type UsbPart,
  upgrade_dev,
} from './usb_part';
import { boot_rf, startsWirelessFirmware, type WirelessPart } from './wireless_part';

/** How the parts of a device take new firmware. One without an entry takes none. */
export interface FirmwareParts {
  readonly usb?: UsbPart;
  readonly rf?: WirelessPart | InnerPart;
  readonly oled?: InnerPart;
  readonly mled?: InnerPart;
  readonly flash?: ScreenFlash;
}

type ImageForPart = Parameters<DeviceObject['oledUpgrade']>;
type DataForPart = [data: FirmwareData, path: string, progress?: ProgressCallback];

/**
 * The firmware upgrades of every kind of device; each family names its parts and has no more to do. `listedBefore` are
 * the devices that were there when the upgrade of all parts began.
 */
export class UpgradableDevice extends DeviceTransport {
  firmwareParts: FirmwareParts = {};
  transferForm: TransferForm = commonTransfer;
  /** Twice a second it is looked for after it was away. */
  looksForItself = 20;

  /** False when the image is cut off, or cannot be meant for the part. */
  canTake(method: FirmwareMethod, image: Uint8Array): boolean {
    const part = (this.firmwareParts as Partial<Record<FirmwareMethod, ImageForm>>)[method];
    return !part || dataOf(image, part) !== undefined;
  }

  upgrade(image: Uint8Array, progress?: ProgressCallback): Promise<boolean> {
    const find = (part: UsbPart) => boot_usb(this, part);
    return this.write(this.firmwareParts.usb, image, progress, find, (_, data, path) =>
      this.transfer(data, path, progress),
    );
  }

  async rfUpgrade(
    image: Uint8Array,
    progress?: ProgressCallback,
    listedBefore = listedPaths(),
  ): Promise<boolean> {
    const { usb, rf } = this.firmwareParts;
    // The boot loader of the USB part cannot take this image.
    if (this.deviceType.isBoot && usb?.BOOT_INFOS && isBootLoaderOf(usb, this.deviceType)) return false;
    const find = () => this.findItself(listedBefore, idInBootLoader);
    return this.write(rf, image, progress, find, async (part, data, path) => {
      if ('commands' in part) return upgradeInnerPart(this, part, data, path, progress);
      return (
        (this.deviceType.isBoot || (await boot_rf(this, part, path))) &&
        (await this.transfer(data, path, progress)) &&
        startsWirelessFirmware(this, part, path)
      );
    });
  }

  oledUpgrade(...image: ImageForPart): Promise<boolean> {
    return this.writeBehind(this.firmwareParts.oled, upgradeInnerPart, ...image);
  }
  mledUpgrade(...image: ImageForPart): Promise<boolean> {
    return this.writeBehind(this.firmwareParts.mled, upgradeInnerPart, ...image);
  }
  flashUpgrade(...image: ImageForPart): Promise<boolean> {
    return this.writeBehind(this.firmwareParts.flash, writeScreenFlash, ...image);
  }

  /** For parts that get their image through the device itself. */
  private writeBehind<Part extends ImageForm>(
    part: Part | undefined,
    send: (device: this, part: Part, ...rest: DataForPart) => Promise<boolean>,
    image: Uint8Array,
    progress?: ProgressCallback,
    listedBefore = listedPaths(),
  ): Promise<boolean> {
    const find = () => this.findItself(listedBefore);
    return this.write(part, image, progress, find, (part, data, path) =>
      send(this, part, data, path, progress),
    );
  }

  private findItself(listedBefore: ListedBefore, otherId?: number): Promise<string | undefined> {
    return findSameDevPath(this.deviceType, listedBefore, this.looksForItself, otherId);
  }

  /** A boot loader that still waits for the rest of another image takes the first announcement for data. */
  private async transfer(data: FirmwareData, path: string, progress?: ProgressCallback): Promise<boolean> {
    const attempt = () => upgrade_dev(this, this.transferForm, data, path, progress);
    if (!this.deviceType.isBoot) return attempt();
    return (await attempt().catch(() => false)) || attempt();
  }

  /** Sends nothing unless there is a part for the image, and a way to find its boot loader. */
  private async write<Part extends ImageForm>(
    part: Part | undefined,
    image: Uint8Array,
    progress: ProgressCallback | undefined,
    find: (part: Part) => Promise<string | undefined>,
    send: (part: Part, data: FirmwareData, path: string) => Promise<boolean>,
  ): Promise<boolean> {
    const data = part && dataOf(image, part);
    // Without the driver service every path means the device itself.
    if (!data || !(await DriverLauncher.getIsUseIOTSDK())) return false;
    progress?.(0);
    const path = await find(part);
    const isDone = path !== undefined && (await send(part, data, path));
    if (isDone) progress?.(1);
    return isDone;
  }
}
