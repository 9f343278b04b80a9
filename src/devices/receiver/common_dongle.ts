/*
 * Talks to a receiver through the driver service, addressing it by its device path, to read
 * versions, drive its screen and upgrade its firmware. Messages pass through two raw methods that
 * turn a rejection into false or undefined, and the other methods build on these. Screen
 * operations shared with keyboards get a small adapter object instead of the device itself.
 * Version and boot questions depend on the receiver being listed by the driver service, and
 * questions are repeated because a reply may be absent or belong to an earlier one.
 */
import { sleep } from '../../common';
import { CheckSumType, type CheckSumType as Checksum, DriverClient } from '../../driver_link';
import type { DongleDevice, ProgressCallback } from '../device_object';
import { screenPart } from '../firmware_upgrade/common_parts';
import { type FirmwareParts, UpgradableDevice } from '../firmware_upgrade/upgradable_device';
import { number16 } from '../little_endian';
import { type PacketRoad, packet } from '../shared_operations/packets';
import {
  announcementOf,
  setFlashChipErase,
  setOLEDClock,
  setTFTLCDDataRGBImg,
} from '../shared_operations/screen';
import type { PixelOrder, ScreenMode, ScreenPicture, ScreenPlayback } from '../types';

const announcementTries = 10;
const bootQuestions = 30;
const versionQuestions = 5;

/** A receiver with a small screen. Its operations never reject. */
export class CommonDongle extends UpgradableDevice implements DongleDevice {
  readonly type = 'dongle';

  /**
   * The codes are instance fields, so roadWith can copy the ones that the shared screen operations
   * look up by name.
   */
  FEA_CMD_GETOLED_VERSION = 173;
  FEA_CMD_GETTFTLCDDATA = 165;
  FEA_CMD_GET_SCREEN_24BITDATA = 169;
  FEA_CMD_SETTFTLCDDATA = 37;
  FEA_CMD_SET_SCREEN_24BITDATA = 41;
  FEA_CMD_SET_OLEDCLOCK = 40;
  FEA_CMD_SET_FLASHCHIPERASSE = 172;
  FEA_CMD_SET_MENU = 47;
  FEA_CMD_GET_USBVERSION = 240;
  FEA_CMD_GET_RFVERSION = 251;
  FEA_CMD_GET_BOOTSTATE = 247;

  override firmwareParts: FirmwareParts = {
    usb: { offset: 0x5000, BOOT_INFOS: [{ vid: 0x3151, pid: 0x402e }] },
    rf: { offset: 0x10000, timeToEnter: 2000, pauseBetweenQuestions: 100 },
    oled: screenPart,
  };

  /**
   * A rejected send becomes false, which lets callers chain sends without a catch of their own.
   */
  sendRawMsg(bytes: ArrayLike<number>, checksum: Checksum, delay = 10): Promise<boolean> {
    return this.sendMsgByPath(bytes, checksum, this.path, delay).catch(() => false);
  }

  /**
   * A failed exchange looks the same as no reply, so the loops below treat both as a reason to ask
   * again.
   */
  commonRawMsg(
    bytes: ArrayLike<number>,
    checksum: Checksum,
    sendDelay = 10,
    readDelay = 10,
  ): Promise<Uint8Array | undefined> {
    return this.commonMsgByPath(bytes, checksum, this.path, sendDelay, readDelay).catch(() => undefined);
  }

  getUSBVersion(): Promise<number | undefined> {
    // With byte 2 at 0, a byte 1 of 24 is told as 0x24, which is 36. A byte 2 of 3 gives 768.
    return this.askVersion(this.FEA_CMD_GET_USBVERSION, (reply) =>
      reply[2] === 0 ? digitsAsHex(reply[1]!) : reply[2]! * 256,
    );
  }

  async getRFVersion(): Promise<number | undefined> {
    await DriverClient.changeWirelessLoopStatus('stop');
    const version = (await this.askVersion(this.FEA_CMD_GET_RFVERSION, (reply) => reply[3]!)) ?? 0;
    // Below 200 the decimal digits are taken as hexadecimal ones, so 24 becomes 36, while 200
    // stays 200. A version that could not be read is 0 and stays 0.
    return version < 200 ? digitsAsHex(version) : version;
  }

  async getOledVersion(): Promise<{ oledVersion: number; flashVersion: number } | undefined> {
    await DriverClient.changeWirelessLoopStatus('stop');
    return this.readScreenVersions();
  }

  async getMledVersion(): Promise<undefined> {
    return undefined;
  }

  /** The first answer settles it; only silence is asked again. */
  async getDeviceIsBoot(): Promise<boolean> {
    // An unlisted receiver is not asked at all, so false can also mean that it is absent.
    if (!this.isListed) return false;
    for (let question = 0; question < bootQuestions; question += 1) {
      const reply = await this.commonRawMsg([this.FEA_CMD_GET_BOOTSTATE], CheckSumType.Bit7);
      if (reply) return reply[8] === 1;
      await sleep(100);
    }
    // Thirty questions without a reply count as not being in boot state.
    return false;
  }

  getOLEDDataDirection(): PixelOrder {
    return 'col';
  }

  async getTFTLCDDataRGBImg(mode: ScreenMode, picture: ScreenPicture, slot = 0): Promise<boolean> {
    // The reply is dropped; the announcement goes out whatever the state is.
    await this.commonRawMsg([this.FEA_CMD_GET_BOOTSTATE], CheckSumType.Bit7);
    const announcement = announcementOf(this, mode, picture, slot);
    let isReady = false;
    // The same announcement is repeated until byte 1 of a reply is 1, at most ten times. Silence
    // and any other value both lead to the next try.
    for (let tries = 0; tries < announcementTries && !isReady; tries += 1) {
      await sleep(100);
      isReady = (await this.commonRawMsg(announcement, CheckSumType.Bit7, 10, 100))?.[1] === 1;
    }
    await sleep(100);
    return isReady;
  }

  setTFTLCDDataRGBImg(
    mode: ScreenMode,
    picture: ScreenPicture,
    progress?: ProgressCallback,
  ): Promise<boolean> {
    // Pages need a little more air than commands.
    return setTFTLCDDataRGBImg(this.roadWith(2), mode, picture, progress);
  }

  setOLEDClock(): Promise<boolean> {
    return setOLEDClock(this.roadWith(0));
  }

  setFlashChipErase(): Promise<boolean> {
    return setFlashChipErase(this.roadWith(0));
  }

  setScreenMenu({ menu, time }: ScreenPlayback): Promise<boolean> {
    // No reply is read, so the result tells only how the sending went.
    return this.sendRawMsg(packet([this.FEA_CMD_SET_MENU, menu ? 1 : 0, time]), CheckSumType.Bit7, 0);
  }

  /**
   * Taking the parameter types from the base class keeps the signature in step with it, as in the
   * two overrides below.
   */
  override upgrade(...image: Parameters<UpgradableDevice['upgrade']>): Promise<boolean> {
    return super.upgrade(...image).catch(() => false);
  }
  override rfUpgrade(...image: Parameters<UpgradableDevice['rfUpgrade']>): Promise<boolean> {
    return super.rfUpgrade(...image).catch(() => false);
  }
  override oledUpgrade(...image: Parameters<UpgradableDevice['oledUpgrade']>): Promise<boolean> {
    return super.oledUpgrade(...image).catch(() => false);
  }

  async reset(): Promise<boolean> {
    return false;
  }

  protected async readScreenVersions(): Promise<{ oledVersion: number; flashVersion: number } | undefined> {
    const command = this.FEA_CMD_GETOLED_VERSION;
    for (let question = 0; question < versionQuestions; question += 1) {
      const reply = await this.commonRawMsg([command], CheckSumType.Bit7, 10, 100);
      // Byte 0 must repeat the command, or the reply may belong to another question and the next
      // try follows.
      if (reply?.[0] === command)
        return { oledVersion: number16(reply, 1), flashVersion: number16(reply, 3) };
    }
    return undefined;
  }

  /**
   * Told only while the driver service lists the receiver itself. An answer does not tell which question it belongs
   * to, and a receiver that missed one gives that before again: a version is believed when it comes twice running.
   */
  protected async askVersion(
    command: number,
    read: (reply: Uint8Array) => number,
  ): Promise<number | undefined> {
    let before: number | undefined;
    // The listing is checked before each question, so a receiver that is unplugged midway ends the
    // loop early.
    for (let question = 0; question < versionQuestions && this.isListed; question += 1) {
      const reply = await this.commonRawMsg([command], CheckSumType.Bit7, 5, 0);
      const version = reply && read(reply);
      // Replies of 7, 9, 9 give 9 at the third question. Silence clears the memory, so 9, silence,
      // 9 needs one more 9, and two silences never count as a match.
      if (version !== undefined && version === before) return version;
      before = version;
    }
    return undefined;
  }

  private get path(): string {
    return String(this.deviceType.devAddr);
  }

  /**
   * The kind is compared first because the path is read from the entry of that kind.
   */
  private get isListed(): boolean {
    return DriverClient.devlistList.some(
      ({ oneofDev }) =>
        oneofDev.oneofKind === 'dangleCommonDev' && oneofDev.dangleCommonDev.path === this.path,
    );
  }

  /** The operations that keyboards have as well, on the road of a receiver. */
  private roadWith(pause: number) {
    // The extra pause is added to sends only: a send without a delay waits 10 + 2 = 12 for
    // pictures, while exchanges keep their delays.
    const road: PacketRoad = {
      sendMsg: (bytes, checksum, delay = 10) => this.sendRawMsg(bytes, checksum, delay + pause),
      commonMsg: (bytes, checksum, sendDelay, readDelay) =>
        this.commonRawMsg(bytes, checksum, sendDelay, readDelay),
      vendorSleep: (milliseconds) => this.vendorSleep(milliseconds),
    };
    const { FEA_CMD_SETTFTLCDDATA, FEA_CMD_SET_SCREEN_24BITDATA, FEA_CMD_SET_OLEDCLOCK } = this;
    const { FEA_CMD_SET_FLASHCHIPERASSE } = this;
    return {
      ...road,
      FEA_CMD_SETTFTLCDDATA,
      FEA_CMD_SET_SCREEN_24BITDATA,
      FEA_CMD_SET_OLEDCLOCK,
      FEA_CMD_SET_FLASHCHIPERASSE,
    };
  }

  // Asked for by nobody

  readonly defaultMatrix: readonly number[] = [];
  async setLightSetting(): Promise<boolean> {
    return false;
  }
  async getLightSetting(): Promise<undefined> {
    return undefined;
  }
}

/** 24 is told for version 0x24. */
const digitsAsHex = (version: number) => Number.parseInt(String(version), 16);
