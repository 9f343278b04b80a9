import type { PixelOrder } from '../types';
import { CommonDongle } from './common_dongle';

/** A receiver of the CH585 chip. It has no wireless part with firmware of its own. */
export class CommonDgCh585 extends CommonDongle {
  override getOLEDDataDirection(): PixelOrder {
    return 'row';
  }

  override async getUSBVersion(): Promise<number> {
    const reply = await this.askReceiver(this.FEA_CMD_GET_USBVERSION);
    return reply ? reply[1]! * 256 + reply[0]! : 0;
  }

  override async getRFVersion(): Promise<number> {
    return 0;
  }

  override getOledVersion() {
    return this.readScreenVersions();
  }

  /** It has no answer to that question. */
  override async getDeviceIsBoot(): Promise<boolean> {
    return false;
  }
}
