import { CheckSumType, DeviceTransport } from '../../driver_link';
import type { AudioDevice } from '../device_object';
import { lowHigh } from '../little_endian';

const frameStart = [0xa5, 0x5a];
const frameEnd = 0x16;
const versionProbe = 17;
const parameterAccess = 18;
const volumeParameter = 2;

/** A headset. It speaks in frames of its own, and the program knows its volume. */
export class commonAudio extends DeviceTransport implements AudioDevice {
  readonly type = 'audio';

  sendData(command: number, data: readonly number[]): Promise<boolean> {
    return this.sendMsg(frame(command, data), CheckSumType.None);
  }

  commonData(command: number, data: readonly number[]): Promise<Uint8Array | undefined> {
    return this.commonMsg(frame(command, data), CheckSumType.None);
  }

  /** It tells no version, only that it is there. */
  async getUSBVersion(): Promise<number | undefined> {
    return (await this.commonData(versionProbe, [1])) && 0;
  }

  async getVolume(): Promise<number | undefined> {
    const reply = await this.commonData(parameterAccess, [volumeParameter]);
    return reply && reply[5]! * 256 + reply[6]!;
  }

  /** Low byte first, though the headset itself tells the high one first. */
  setVolume(volume: number): Promise<boolean> {
    return this.sendData(parameterAccess, [volumeParameter, ...lowHigh(volume)]);
  }

  async getRFVersion(): Promise<undefined> {
    return undefined;
  }
  async getMledVersion(): Promise<undefined> {
    return undefined;
  }
  async getOledVersion(): Promise<undefined> {
    return undefined;
  }
  async getDeviceIsBoot(): Promise<boolean> {
    return false;
  }
  async reset(): Promise<boolean> {
    return false;
  }

  canTake = () => false;
  upgrade = notOffered;
  rfUpgrade = notOffered;
  oledUpgrade = notOffered;
  mledUpgrade = notOffered;
  flashUpgrade = notOffered;

  // Asked for by nobody

  readonly defaultMatrix: readonly number[] = [];
  setLightSetting = notOffered;
  getLightSetting = notOffered;
}

const frame = (command: number, data: readonly number[]) => [
  ...frameStart,
  command,
  data.length,
  ...data.map((byte) => byte & 0xff),
  frameEnd,
];

async function notOffered(): Promise<never> {
  throw new Error('Method not implemented.');
}
