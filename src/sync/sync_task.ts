import type { DeviceKinds } from '../devices';
import type { VendorMessage } from '../driver_link';
import type { WJ } from '../store';

/** Keeps one part of a device and its state in step. Made when the device is attached. */
export interface SyncTask {
  /** Reads the device into its state, then listens to its notifications. */
  writeToAppState(): Promise<void>;
  /** One pass: brings to the device what pages have changed since the last one, and serves their requests. */
  writeToDevice(): Promise<void>;
  /**
   * After the pass: reads a piece of what no page waits for, and gives whether there is more. Where `isCalled` says
   * that the next pass was called for, it may end with `GivenWay`.
   */
  readOn?(isCalled: () => boolean): Promise<boolean>;
  /** One fixed function for each task, so that it can be unsubscribed. */
  readonly ___vendorSubscribe?: (message: VendorMessage) => Promise<void>;
  /** Reads the lights alone. */
  UpLight?(): Promise<void>;

  /** Performs and clears the key edits of the device. */
  readonly servesKeyEdits?: true;
  /** Has something to do for a device in its boot loader; every other task leaves it in peace. */
  readonly servesBootMode?: true;
  /** The pages went back to defaults by themselves, which are no wishes of the user. */
  takePagesAsWritten?(): void;
  /** The pages show a setting that the device has not taken. */
  hasChanges?(): boolean;
  /** The device goes, or its page ends: what it has not taken is for its next visit. */
  keepUnfinished?(): void;
  /** The device is gone. */
  leave?(): void;
}

export type SyncTaskClass<Kind extends keyof DeviceKinds> = new (dev: DeviceKinds[Kind], wj: WJ) => SyncTask;
