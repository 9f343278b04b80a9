import { access, constants } from 'node:fs/promises';
import { setTimeout as wait } from 'node:timers/promises';
import { REPORT_SIZE, toReport } from '../checksum';
import type { Device, Listing } from '../device';
import { CheckSumType, DeviceType } from '../gen/driver_pb';
import type { Collection, DeviceKind } from './known_devices';
import { missingRight } from './missing_right';
import { readDescriptor, reportIds } from './report_descriptor';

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
const ID_QUESTION = 0x8f;
const ID_ATTEMPTS = 3;
/** A device that answers, but never with an id, waits for new firmware. One that starts may take seconds. */
const LOOKS_WITHOUT_ID = 10;
/** ms between later questions. Whoever brings firmware to a device never pauses as long. */
const QUIET_TIME = 10_000;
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
  readonly #reportId: Promise<number>;
  #handle: Promise<HidHandle> | undefined;
  #id = NOT_TOLD;
  #looksWithoutId = 0;
  /** The service's own question for the id. */
  #question: Promise<void> | undefined;
  /** Until then the device is not asked for its id. */
  #quietUntil = 0;
  #isStuck = false;

  constructor(path: string, kind: DeviceKind, collection: Collection, library: HidLibrary) {
    this.path = path;
    this.#kind = kind;
    this.#collection = collection;
    this.#library = library;
    this.#reportId = commandReportId(collection);
  }

  get #canTellId(): boolean {
    return this.#kind === 'wired' || this.#kind === 'bluetooth';
  }

  /** Until then it is worth another look. */
  get isIdentified(): boolean {
    return this.#id !== NOT_TOLD && !(this.#canTellId && this.#id === NO_ID);
  }

  /** Finds out the model id that the list carries; true when it changed. Fails when the device cannot be opened. */
  async identify(): Promise<boolean> {
    const before = this.#id;
    await this.#open();
    if (!this.#canTellId) this.#id = this.#kind === 'audio' ? AUDIO_ID : NO_ID;
    else if (performance.now() >= this.#quietUntil) {
      this.#question = this.#askForId();
      await this.#question;
    }
    return this.#id !== before;
  }

  async #askForId(): Promise<void> {
    const question = toReport(Uint8Array.of(ID_QUESTION), CheckSumType.Bit7);
    try {
      for (let attempt = 0; attempt < ID_ATTEMPTS; attempt += 1) {
        // Without these pauses a device misses the question, or gives it back for an answer.
        await wait(this.#kind === 'bluetooth' ? 70 : 10);
        await this.#send(question);
        await wait(this.#kind === 'bluetooth' ? 110 : 10);
        const answer = await this.readRaw();
        const id = new DataView(answer.buffer).getInt32(1, true);
        // The question itself has none.
        if (answer[0] !== ID_QUESTION || id === NOT_TOLD) continue;
        this.#id = id;
        return;
      }
      this.#looksWithoutId += 1;
      if (this.#looksWithoutId < LOOKS_WITHOUT_ID) return;
      this.#id = NO_ID;
      this.#quietUntil = performance.now() + QUIET_TIME;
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
    await this.#question;
    await this.#send(report);
    // Among the pages of an image the question for the id would be taken for one of them.
    if (report[0] !== ID_QUESTION) this.#quietUntil = performance.now() + QUIET_TIME;
  }

  async #send(report: Uint8Array): Promise<void> {
    const id = await this.#reportId;
    await this.#exchange((handle) => handle.sendFeatureReport(Buffer.from([id, ...report])));
  }

  async readRaw(): Promise<Uint8Array> {
    const id = await this.#reportId;
    const answer = await this.#exchange((handle) => handle.getFeatureReport(id, REPORT_SIZE + 1));
    // The report id stands in front, but not always over Bluetooth.
    return Uint8Array.from(answer.length === REPORT_SIZE ? answer : answer.subarray(1));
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

/** An interface has a report 0 only when it numbers none. */
async function commandReportId(collection: Collection): Promise<number> {
  const descriptor = await readDescriptor(collection);
  const [id = 0] = descriptor ? reportIds(descriptor, collection, 'feature') : [];
  return id;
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
