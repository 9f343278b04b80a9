import type { MessageInitShape } from '@bufbuild/protobuf';
import type { DangleDevType, LightType, WJDevSchema } from './gen/driver_pb';

/** An entry of the device list, as the page gets it. */
export type Listing = MessageInitShape<typeof WJDevSchema>;

/**
 * A device as the service talks to it, real or simulated. Sends and reads fail with a sentence for
 * the person in front of the page.
 */
export interface Device {
  /** A device that is plugged in again at the same place has it again. */
  readonly path: string;
  listing(): Listing;
  /** Sends a report to the device, or to the peer that is meant when the device is a receiver. */
  send(report: Uint8Array, peer: DangleDevType): Promise<void>;
  /** The answer to the last report that was sent with `send`. */
  read(): Promise<Uint8Array>;
  /** As `send` and `read`, but always for the device at the path itself. */
  sendRaw(report: Uint8Array): Promise<void>;
  readRaw(): Promise<Uint8Array>;
  /** Names the light effect that the computer drives from now on. */
  setLight(effect: LightType, peer: DangleDevType): void;
  /** Lets go of the device; the next send takes hold of it again. */
  close(): void;
}
