/*
 * Adapts the common receiver to one chip by replacing its firmware layout, transfer timing and
 * version reads, while the asking and repeating stay in the base class.
 */
import { screenPart } from '../firmware_upgrade/common_parts';
import type { FirmwareParts } from '../firmware_upgrade/upgradable_device';
import { commonTransfer } from '../firmware_upgrade/usb_part';
import { number16 } from '../little_endian';
import type { PixelOrder } from '../types';
import { CommonDongle } from './common_dongle';

/** A receiver of the CH585 chip. It has no wireless part with firmware of its own. */
export class CommonDgCh585 extends CommonDongle {
  override firmwareParts: FirmwareParts = {
    usb: {
      offset: 0x5000,
      BOOT_INFOS: [
        { vid: 0x3151, pid: 0x503e },
        { vid: 0x3151, pid: 0x5046 },
      ],
      isListedAsAnyKind: true,
    },
    oled: screenPart,
  };
  override transferForm = { ...commonTransfer, pauseAfterStart: 50 };
  override looksForItself = 40;

  override getOLEDDataDirection(): PixelOrder {
    return 'row';
  }

  override async getUSBVersion(): Promise<number> {
    // The number starts at byte 0 here, so a reply of 0x23, 0x01 gives 0x0123. Without two equal
    // answers running, the version is 0.
    return (await this.askVersion(this.FEA_CMD_GET_USBVERSION, (reply) => number16(reply, 0))) ?? 0;
  }

  override async getRFVersion(): Promise<number> {
    return 0;
  }

  /**
   * Unlike the base method, this one asks without stopping the wireless loop first.
   */
  override getOledVersion() {
    return this.readScreenVersions();
  }

  /** It has no answer to that question. */
  override async getDeviceIsBoot(): Promise<boolean> {
    return false;
  }
}
