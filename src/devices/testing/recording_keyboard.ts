import { CheckSumType, type DeviceRecord, type DeviceTransport, KeyboardRecord } from '../../driver_link';
import type { DeviceObject } from '../device_object';
import { CommonKbVq5088 } from '../main_keyboard/common_kb_vq5088';

/** A report without its trailing zeros. */
export type Report = number[];

const trimmed = (report: Report) => report.slice(0, report.findLastIndex((byte) => byte !== 0) + 1);

/** The report as the transport brings it to the device, checksum included. */
function toReport(bytes: ArrayLike<number>, checksum: CheckSumType): Report {
  const report = [...Uint8Array.from(bytes), ...Array(64).fill(0)].slice(0, 64);
  const place = { [CheckSumType.Bit7]: 7, [CheckSumType.Bit8]: 8, [CheckSumType.None]: undefined }[checksum];
  if (place) report[place] = 255 - (report.slice(0, place).reduce((sum, byte) => sum + byte, 0) % 256);
  return trimmed(report);
}

interface Answers {
  /** The answer to a question; nothing when the keyboard stays silent. */
  answer?: (report: Report) => ArrayLike<number> | undefined;
  /** What becomes of a packet: taken, not taken, or refused by the driver service with an error. */
  accept?: (report: Report) => boolean;
}

/**
 * A keyboard without a device: it notes what would reach the device, and how long the class leaves it in
 * peace, without waiting.
 */
export function recordKeyboard(record: Partial<DeviceRecord> = {}, answers: Answers = {}) {
  return recordDevice(CommonKbVq5088, record, answers);
}

export function recordDevice<Device extends DeviceObject>(
  Protocol: new (record: DeviceRecord) => Device,
  record: Partial<DeviceRecord> = {},
  { answer, accept }: Answers = {},
) {
  const sent: Report[] = [];
  const pauses: number[] = [];
  const keyboard = new Protocol(
    new KeyboardRecord({ devAddr: 'here', connect: 'usb', type: 'keyboard', ...record } as DeviceRecord & {
      devAddr: string;
    }),
  );
  // It has nothing to listen to, but goes on sending.
  keyboard.dispose();
  Object.defineProperty(keyboard, 'isDropped', { value: false });
  // The road of a page without the driver service, where it needs no waiting for.
  Object.defineProperty(keyboard, 'isUseIotSDK', { get: () => false, set: () => {} });
  const road = {
    getBlock: () => false,
    pause: async () => {},
    async sendFeature(bytes: ArrayLike<number>, checksum: CheckSumType) {
      sent.push(toReport(bytes, checksum));
      return accept?.(sent.at(-1)!) ?? true;
    },
    async readFeature() {
      const reply = answer?.(sent.at(-1)!);
      return reply && Uint8Array.from({ ...reply, length: 64 });
    },
    async vendorSleep(milliseconds = (keyboard as unknown as DeviceTransport).defaultVendorSleepTime) {
      pauses.push(milliseconds);
    },
  };
  return { keyboard: Object.assign(keyboard, road), sent, pauses };
}
