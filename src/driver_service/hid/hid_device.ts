import { access, constants } from 'node:fs/promises';
import { setTimeout as wait } from 'node:timers/promises';
import { REPORT_SIZE, toReport } from '../checksum';
import type { Device, Listing } from '../device';
import { CheckSumType, DeviceType } from '../gen/driver_pb';
import type { Collection, DeviceKind } from './known_devices';
import { missingRight } from './missing_right';

/** An opened collection, as the HID library gives it. */
export interface HidHandle {
  sendFeatureReport(data: Buffer): Promise<number>;
  getFeatureReport(id: number, length: number): Promise<Buffer>;
  on(event: 'data', listener: (data: Buffer) => void): unknown;
  on(event: 'error', listener: (error: Error) => void): unknown;
  close(): Promise<void>;
}

export interface HidLibrary {
  devicesAsync(): Promise<Collection[]>;
  open(path: string): Promise<HidHandle>;
}

const LONGEST_ANSWER = 2000;
const SILENT = 'The device does not answer: plug it in again.';
const ID_ATTEMPTS = 3;
/** A device that answers, but never with an id, waits for new firmware. A busy one may need a second look. */
const LOOKS_WITHOUT_ID = 3;
const NOT_TOLD = 0;
const NO_ID = -1;
/** Audio devices have this id in common, and do not understand the question for it. */
const AUDIO_ID = -2;

/** A device that is really there. */
export class HidDevice implements Device {
  readonly path: string;
  readonly #collection: Collection;
  readonly #kind: DeviceKind;
  readonly #library: HidLibrary;
  #handle: Promise<HidHandle> | undefined;
  #id = NOT_TOLD;
  #looksWithoutId = 0;
  #isStuck = false;

  constructor(path: string, kind: DeviceKind, collection: Collection, library: HidLibrary) {
    this.path = path;
    this.#kind = kind;
    this.#collection = collection;
    this.#library = library;
  }

  /** Until then it is listed as a device without a model, and worth another look. */
  get isIdentified(): boolean {
    return this.#id !== NOT_TOLD;
  }

  /** Finds out the model id that the list carries. Fails when the device cannot be opened. */
  async identify(): Promise<void> {
    await this.#open();
    if (this.#kind === 'wired' || this.#kind === 'bluetooth') await this.#askForId();
    else this.#id = this.#kind === 'audio' ? AUDIO_ID : NO_ID;
  }

  async #askForId(): Promise<void> {
    const question = toReport(Uint8Array.of(0x8f), CheckSumType.Bit7);
    try {
      for (let attempt = 0; attempt < ID_ATTEMPTS; attempt += 1) {
        // Without these pauses a device misses the question, or gives it back for an answer.
        await wait(this.#kind === 'bluetooth' ? 70 : 10);
        await this.sendRaw(question);
        await wait(this.#kind === 'bluetooth' ? 110 : 10);
        const answer = await this.readRaw();
        if (answer[0] !== 0x8f) continue;
        this.#id = new DataView(answer.buffer).getInt32(1, true);
        return;
      }
      this.#looksWithoutId += 1;
      if (this.#looksWithoutId === LOOKS_WITHOUT_ID) this.#id = NO_ID;
    } catch {
      // The next look asks again.
    }
  }

  listing(): Listing {
    const { vendorId: vid, productId: pid } = this.#collection;
    const { path } = this;
    if (this.#kind === 'receiver' && this.isIdentified)
      return { oneofDev: { case: 'dangleCommonDev', value: { path, vid, pid } } };
    const devType = this.#kind === 'boot' ? DeviceType.XRLBoot : DeviceType.XRLKeyboard;
    const value = { devType, path, id: this.#id, battery: 100, isOnline: true, vid, pid };
    return { oneofDev: { case: 'dev', value } };
  }

  /** The peer does not matter: the device is attached directly. */
  send(report: Uint8Array): Promise<void> {
    return this.sendRaw(report);
  }

  read(): Promise<Uint8Array> {
    return this.readRaw();
  }

  async sendRaw(report: Uint8Array): Promise<void> {
    await this.#exchange((handle) => handle.sendFeatureReport(Buffer.from([0, ...report])));
  }

  async readRaw(): Promise<Uint8Array> {
    // The library puts the report id in front.
    const answer = await this.#exchange((handle) => handle.getFeatureReport(0, REPORT_SIZE + 1));
    return Uint8Array.from(answer.subarray(1));
  }

  setLight(): void {}

  close(): void {
    this.#handle?.then((handle) => handle.close()).catch(() => {});
    this.#handle = undefined;
  }

  async #exchange<Result>(work: (handle: HidHandle) => Promise<Result>): Promise<Result> {
    // Each call to a silent device keeps one of the few threads that all devices and the database share.
    if (this.#isStuck) throw new Error(SILENT);
    const done = this.#open().then(work);
    try {
      return await inTime(done, () => {
        this.#isStuck = true;
        const goOn = () => {
          this.#isStuck = false;
        };
        done.then(goOn, goOn);
      });
    } catch (error) {
      // A device that was pulled out and came back needs a new handle.
      this.close();
      throw error;
    }
  }

  #open(): Promise<HidHandle> {
    this.#handle ??= openCollection(this.#collection, this.#library).catch((error) => {
      this.#handle = undefined;
      throw error;
    });
    return this.#handle;
  }
}

/** Fails with what the user can do about it. */
export async function openCollection(collection: Collection, library: HidLibrary): Promise<HidHandle> {
  const { path = '', vendorId, productId } = collection;
  try {
    return await library.open(path);
  } catch (error) {
    if (process.platform === 'linux' && !(await mayUse(path)))
      throw new Error(missingRight(vendorId, productId));
    throw new Error(`The device cannot be opened: ${(error as Error).message}. Plug it in again.`);
  }
}

async function mayUse(path: string): Promise<boolean> {
  return access(path, constants.R_OK | constants.W_OK).then(
    () => true,
    (error) => error.code !== 'EACCES',
  );
}

async function inTime<Result>(work: Promise<Result>, giveUp: () => void): Promise<Result> {
  let timer: NodeJS.Timeout | undefined;
  const tooLate = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      giveUp();
      reject(new Error(SILENT));
    }, LONGEST_ANSWER);
  });
  return Promise.race([work, tooLate]).finally(() => clearTimeout(timer));
}
