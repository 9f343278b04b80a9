import { audioHidFilters } from '../catalogue';
import { currentPlatform, inTurn, reportFault, sleep, takeTurn } from '../common';
import { AnswerJudge, type Bytes, type ExpectedAnswer, idQuery } from './answers';
import { CheckSumType } from './checksum_type';
import type { DeviceRecord } from './device_records';
import { beforeRest, beginRest, forgetRest, letRest } from './device_rest';
import { DriverClient } from './driver_client';
import { DriverLauncher } from './driver_launcher';
import { type VendorMessage, vendorMessages } from './event_buses';
import { DangleDevType, CheckSumType as DriverCheckSumType } from './gen/driver';
import { hidManager } from './hid_manager';
import { changedSetting } from './notification_decoder';
import { showToast } from './toast_view';

const attemptsPerQuestion = 3;
const audioDeviceId = -2;
const lateAnswerPause = 100;

/**
 * The road of every device object to its device. It holds packets back while devices are busy, leaves them
 * the pauses that they need, and goes through the driver service or the browser's own HID access.
 *
 * Failure has several forms, and the device classes rely on each: a refused send rejects, a question without
 * an answer gives nothing.
 */
export class DeviceTransport {
  /** The very record that discovery announced: versions and `isBoot` are written into it later. */
  deviceType: DeviceRecord;
  /** Milliseconds. Families with slower firmware have another value. */
  defaultVendorSleepTime = 100;
  deviceKey = '';
  /** True while devices must not be talked to. */
  block = false;
  /** The longest time asked for since the gate was last open. */
  maxClearTime = 0;
  timer: ReturnType<typeof setTimeout> | undefined;
  /** False: the browser's own HID access. */
  isUseIotSDK = false;
  /** "start" while the road is not chosen yet. */
  getIsUseIotSDKEvent: 'start' | 'end' = 'end';

  /** Of questions, since the object was made. */
  protected answerCount = 0;
  /**
   * The user has chosen a profile on a device, perhaps on this one. Whoever asks this one for its profile, or leads it to
   * one, strikes that out before.
   */
  protected hasProfileNews = false;

  private isDropped = false;
  private readonly roadIsChosen: Promise<void>;
  private readonly answers: AnswerJudge;

  constructor(record: DeviceRecord) {
    this.deviceType = record;
    this.deviceKey = String(record.devAddr);
    this.answers = new AnswerJudge(record);
    this.roadIsChosen = this.getIsUseIotSDK();
    vendorMessages.subscribe(this.followMessages);
  }

  /**
   * Whoever drops a device object calls this, or the object goes on listening for the life of the page. What still runs
   * sends nothing more: the device may be back already, and belong to another object.
   */
  dispose(): void {
    this.isDropped = true;
    vendorMessages.unsubscribe(this.followMessages);
    forgetRest(this.deviceKey);
  }

  /** A failure ends the wait as well: otherwise no packet would ever leave. */
  async getIsUseIotSDK(): Promise<void> {
    this.getIsUseIotSDKEvent = 'start';
    try {
      this.isUseIotSDK = await DriverLauncher.getIsUseIOTSDK();
    } catch (fault) {
      reportFault(fault);
    } finally {
      this.getIsUseIotSDKEvent = 'end';
    }
  }

  /** Browser only: the driver service writes the checksum itself. */
  async sendFeature(bytes: Bytes, checksum: CheckSumType): Promise<boolean> {
    const packet = [...Uint8Array.from(bytes)];
    while (packet.length < 8) packet.push(0);
    const checksumOver = (length: number) => 255 - (sum(packet.slice(0, length)) % 256);
    if (checksum === CheckSumType.Bit7) packet[7] = checksumOver(7);
    if (checksum === CheckSumType.Bit8) packet[8] = checksumOver(8);
    await hidManager.setFeature(this.deviceKey, hidManager.commandReport(this.deviceKey), packet);
    return true;
  }

  async readFeature(): Promise<Uint8Array> {
    const answer = await hidManager.getFeature(this.deviceKey, hidManager.commandReport(this.deviceKey));
    // The id of a numbered report stands in front of it.
    return answer.subarray(-hidManager.FEATURE_REPORT_SIZE);
  }

  hidCSToIOTCS(checksum: CheckSumType): DriverCheckSumType {
    return {
      [CheckSumType.Bit7]: DriverCheckSumType.Bit7,
      [CheckSumType.Bit8]: DriverCheckSumType.Bit8,
      [CheckSumType.None]: DriverCheckSumType.None,
    }[checksum];
  }

  getBlock(): boolean {
    return this.block || this.getIsUseIotSDKEvent === 'start';
  }

  /** `isForProfileInUse`: the packet names no profile, and must not reach another one than was in use before. */
  async sendMsg(
    bytes: Bytes,
    checksum: CheckSumType,
    delay = 10,
    isForProfileInUse = false,
  ): Promise<boolean> {
    const endTurn = await this.takeTurnWhileFree();
    try {
      await this.pause(delay, bluetoothSendPause);
      if (isForProfileInUse && this.hasProfileNews) throw new Error('The device may be on another profile.');
      return await this.send(bytes, checksum);
    } finally {
      endTurn();
    }
  }

  /** For streams of packets whose caller keeps the pace himself. */
  async sendMsgNOSleep(bytes: Bytes, checksum: CheckSumType): Promise<boolean> {
    const endTurn = await this.takeTurnWhileFree(5);
    try {
      return await this.send(bytes, checksum);
    } finally {
      endTurn();
    }
  }

  /** Reads the answer to whatever was sent last. For a question and its answer use `commonMsg`. */
  async readMsg(delay = 10): Promise<Uint8Array | undefined> {
    const endTurn = await this.takeTurnWhileFree();
    try {
      await this.pause(delay, bluetoothReadPause);
      return await this.read();
    } finally {
      endTurn();
    }
  }

  /**
   * Sends a command and reads its answer; nobody else reaches the device in between. What is no answer is asked for
   * again, and in the end there is none. A repeat of what came before is believed when it comes again, and an echo
   * when the device insists on it.
   *
   * A command that does something is sent once. Then only its answer is read again, until there is one.
   *
   * A device that misses a question twice running deceives this. Only another question in between would tell, and true
   * repeats would pay for it: nearly half of the answers with which a mouse is attached are equal empty macros.
   */
  async commonMsg(
    bytes: Bytes,
    checksum: CheckSumType,
    sendDelay = 10,
    readDelay = 10,
    expected?: ExpectedAnswer,
  ): Promise<Uint8Array | undefined> {
    let isRepeated = expected?.isCommand ?? false;
    for (let attempt = 0; attempt < attemptsPerQuestion; attempt += 1) {
      const endTurn = await this.takeTurnWhileFree();
      try {
        const isSent = attempt > 0 && expected?.isCommand;
        if (!isSent) {
          await this.pause(sendDelay, bluetoothSendPause);
          if (!(await this.send(bytes, checksum))) return undefined;
          await this.waitUntilFree();
        }
        await this.pause(isSent ? lateAnswerPause : readDelay, bluetoothReadPause);
        const reply = await this.read().catch(() => undefined);
        const verdict = this.answers.judge(reply, expected);
        const isLast = attempt === attemptsPerQuestion - 1;
        if (verdict === 'answer' || (verdict === 'repeat' && isRepeated) || (verdict === 'echo' && isLast)) {
          this.answerCount += 1;
          return reply;
        }
        isRepeated ||= verdict === 'repeat';
      } finally {
        endTurn();
      }
    }
    return undefined;
  }

  async getCommonDeviceId(): Promise<number | undefined> {
    let reply: Uint8Array | undefined;
    for (let attempt = 0; attempt < attemptsPerQuestion; attempt += 1) {
      reply = await this.commonMsg([idQuery], CheckSumType.Bit7);
      if (!reply) return undefined;
      if (reply[0] === idQuery) return new DataView(reply.buffer, reply.byteOffset).getUint32(1, true);
    }
    if (reply?.[0] === 0) showToast(browserCannotReachDevice);
    return undefined;
  }

  async getCommonAudioId(): Promise<number> {
    return audioDeviceId;
  }

  async whoAmI(): Promise<number | undefined> {
    const { vid, pid } = this.deviceType;
    const isAudioDevice = audioHidFilters.some((row) => row.vid === vid && row.pid === pid);
    return isAudioDevice ? this.getCommonAudioId() : this.getCommonDeviceId();
  }

  /** For another interface of the same hardware: its receiver, or itself in upgrade mode. */
  async sendMsgByPath(bytes: Bytes, checksum: CheckSumType, path: string, delay = 10): Promise<boolean> {
    await this.roadIsChosen;
    return inTurn(this.turnsOf(path), () => this.sendToPath(bytes, checksum, path, delay));
  }

  async readMsgByPath(path: string, delay = 10): Promise<Uint8Array> {
    await this.roadIsChosen;
    return inTurn(this.turnsOf(path), () => this.readFromPath(path, delay));
  }

  async commonMsgByPath(
    bytes: Bytes,
    checksum: CheckSumType,
    path: string,
    sendDelay = 10,
    readDelay = 10,
  ): Promise<Uint8Array | undefined> {
    await this.roadIsChosen;
    return inTurn(this.turnsOf(path), async () => {
      const isSent = await this.sendToPath(bytes, checksum, path, sendDelay);
      return isSent ? this.readFromPath(path, readDelay) : undefined;
    });
  }

  /**
   * The time that a device needs after a settings write. The caller goes on, and whoever talks to the device next
   * waits. On Windows it is asked of all devices at once.
   */
  async vendorSleep(milliseconds = this.defaultVendorSleepTime): Promise<void> {
    if (currentPlatform === 'win32' || currentPlatform === 'win64')
      vendorMessages.next({ type: '开始', value: new Uint8Array(), needSleepTime: milliseconds });
    else void inTurn(this.deviceKey, () => beforeRest(this.deviceKey, () => sleep(milliseconds)));
  }

  private readonly followMessages = ({ type, value, needSleepTime }: VendorMessage): void => {
    // The word comes once more with its type, when the device may have been led back.
    this.hasProfileNews ||= !type && changedSetting(value) === '切配置';
    if (type !== '开始' && type !== '停止') return;
    clearTimeout(this.timer);
    if (type === '停止') {
      this.openGate();
      return;
    }
    this.block = true;
    this.maxClearTime = Math.max(this.maxClearTime, needSleepTime ?? this.defaultVendorSleepTime);
    this.timer = setTimeout(() => this.openGate(), this.maxClearTime);
  };

  private openGate(): void {
    this.block = false;
    this.maxClearTime = 0;
    this.timer = undefined;
  }

  private async waitUntilFree(step?: number): Promise<void> {
    if (this.getIsUseIotSDKEvent === 'start') await this.roadIsChosen;
    while (this.getBlock()) {
      await sleep(step ?? (this.maxClearTime || 100));
      beginRest(this.deviceKey);
    }
  }

  /** Who waits while devices are busy keeps no turn, so that he holds nobody up. */
  private async takeTurnWhileFree(step?: number): Promise<() => void> {
    for (;;) {
      await this.waitUntilFree(step);
      const endTurn = await takeTurn(this.deviceKey);
      if (!this.getBlock()) return endTurn;
      endTurn();
    }
  }

  protected pause(delay: number, bluetoothPause: number): Promise<void> {
    return letRest(this.deviceKey, delay + (this.deviceType.connect === 'bt' ? bluetoothPause : 0));
  }

  private async send(bytes: Bytes, checksum: CheckSumType): Promise<boolean> {
    if (this.isDropped) throw new Error('The device has left.');
    this.answers.noteSent(bytes);
    return beforeRest(this.deviceKey, () => {
      if (!this.isUseIotSDK) return this.sendFeature(bytes, checksum);
      return DriverClient.sendMsg(bytes, this.deviceKey, this.hidCSToIOTCS(checksum), this.peer());
    });
  }

  private read(): Promise<Uint8Array | undefined> {
    return beforeRest(this.deviceKey, () => {
      if (!this.isUseIotSDK) return this.readFeature();
      return DriverClient.readMsg(this.deviceKey).catch(() => undefined);
    });
  }

  /** The driver service ignores the peer on a device that is attached directly. */
  private peer(): DangleDevType {
    const { type } = this.deviceType;
    if (type === 'keyboard') return DangleDevType.Keyboard;
    return type === 'mouse' ? DangleDevType.Mouse : DangleDevType.DangleDevTypeNone;
  }

  private async sendToPath(
    bytes: Bytes,
    checksum: CheckSumType,
    path: string,
    delay: number,
  ): Promise<boolean> {
    if (delay !== 0) await sleep(delay);
    return beforeRest(this.turnsOf(path), () => {
      if (!this.isUseIotSDK) return this.sendFeature(bytes, checksum);
      return DriverClient.sendRawMsg(bytes, path, this.hidCSToIOTCS(checksum));
    });
  }

  private async readFromPath(path: string, delay: number): Promise<Uint8Array> {
    if (delay !== 0) await sleep(delay);
    return beforeRest(this.turnsOf(path), () =>
      this.isUseIotSDK ? DriverClient.readRawMsg(path) : this.readFeature(),
    );
  }

  /** The browser knows no paths: there the object's own device is meant. */
  private turnsOf(path: string): string {
    return this.isUseIotSDK ? path : this.deviceKey;
  }
}

/** Bluetooth devices need more time, also when no other pause is asked for. */
const bluetoothSendPause = 60;
const bluetoothReadPause = 100;

const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);

export const browserCannotReachDevice = {
  type: 'error',
  message:
    '抱歉，您当前使用浏览器无法支持非 IOT 版本的驱动。您可以点击右上角按钮切换至 IOT 版本的驱动。您也可以使用最新的 Microsoft Edge 或者 Google Chrome 浏览器后尝试再次打开此页面。',
  options: {
    position: 'top-center',
    autoClose: false,
    hideProgressBar: true,
    closeOnClick: false,
    pauseOnHover: false,
    draggable: true,
    theme: 'light',
  },
} as const;
