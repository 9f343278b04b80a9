import type { UsbIds } from './device_options';
import type { Draw } from './draw';

/** Why a firmware refuses a report. */
export class Refusal extends Error {}

export function demand(condition: boolean, reason: string): asserts condition {
  if (!condition) throw new Refusal(reason);
}

/** What a firmware knows of the device that it runs in, and can do to it. */
export interface Housing {
  readonly modelId: number;
  /** Firmware version of the part behind the cable: 0x400 is 4.00. 0 leaves it to the firmware. */
  readonly usbVersion: number;
  /** Firmware version of the wireless part, 0 without one. */
  readonly radioVersion: number;
  /** Sends a notification to the computer. */
  notify(...data: number[]): void;
  /** Leaves the computer and comes back as its boot loader, or as itself, perhaps in another version. */
  restart(as: Restart): void;
}

export type Restart =
  | { bootLoader: UsbIds }
  /** The device keeps its USB ids and is no use until that part has its firmware again. */
  | 'wireless boot loader'
  | { version?: number; radioVersion?: number };

/** The firmware of a simulated device, whatever its kind. Only what a device has is there. */
export interface Firmware {
  /** Takes a report with its checksum in place; throws a `Refusal` when it makes no sense. */
  receive(report: Uint8Array): void;
  /** What a read finds now. */
  answer(): Uint8Array;

  /** All that the device holds, as plain data. */
  state?(): object;
  /** All that it holds for one key or button. */
  key?(name: string): object;
  /** Presses a key or button to a depth in millimetres; 0 lets it go. */
  press?(name: string, millimetres: number): void;
  /** Changes settings as its user does on the device itself. */
  ownKeys?(change: object): void;
  /** Gives it other values than those of the factory, everywhere. */
  wear?(): void;
  /** Gives it any memory that such a device can have. */
  draw?(draw: Draw): void;

  /** Its cable is pulled: whatever was under way is lost. */
  powerOff?(): void;

  /** What outlives a loss of power; nothing without it. */
  memory?: {
    /** To be raised whenever another form is saved: what was saved in an older one is laid aside. */
    format: number;
    save(): object;
    load(saved: object): void;
  };
}
