import { CheckSumType, type DeviceTransport, type ExpectedAnswer } from '../../driver_link';

/** What takes packets to a device. */
export type PacketRoad = Pick<DeviceTransport, 'commonMsg' | 'sendMsg' | 'vendorSleep'>;

/** A device with its own numbers for the named commands. */
export type Speaks<Command extends string> = PacketRoad & {
  readonly [Name in Command as `FEA_CMD_${Name}`]: number;
};

const pageSize = 56;

/** A command of the given length, zeros behind the given bytes; numbers are cut to bytes. */
export function packet(bytes: ArrayLike<number>, length = 64): Uint8Array<ArrayBuffer> {
  const result = new Uint8Array(length);
  result.set(bytes);
  return result;
}

/** A command of 64 bytes with data behind its header. */
export const packetWithData = (header: readonly number[], data: ArrayLike<number>) => {
  const result = packet(header);
  result.set(data, 8);
  return result;
};

export const ask = (device: PacketRoad, bytes: ArrayLike<number>, expected?: ExpectedAnswer) =>
  device.commonMsg(bytes, CheckSumType.Bit7, undefined, undefined, expected);

/** For answers in which the zeros of a page that came before would be taken for settings. */
export const askForSetting = (device: PacketRoad, bytes: ArrayLike<number>) =>
  ask(device, bytes, { doubtsZeros: true });

export const beginsWith = (byte: number | undefined) => (reply: Uint8Array) => reply[0] === byte;

/** For commands whose answers begin with their own number. */
export const askForEcho = (device: PacketRoad, bytes: ArrayLike<number>) =>
  ask(device, bytes, { hasMark: beginsWith(bytes[0]) });

export const send = (device: PacketRoad, bytes: ArrayLike<number>) =>
  device.sendMsg(bytes, CheckSumType.Bit7);

/** Writes one setting and leaves the device the time to take it. */
export async function sendSetting(
  device: PacketRoad,
  bytes: ArrayLike<number>,
  { checksum = CheckSumType.Bit7, pause }: { checksum?: CheckSumType; pause?: number } = {},
): Promise<boolean> {
  const isTaken = await device.sendMsg(bytes, checksum);
  if (isTaken) await device.vendorSleep(pause);
  return isTaken;
}

/** Sends packets in order, up to the first one that is refused. */
export async function sendAll(
  packets: Iterable<ArrayLike<number>>,
  sendOne: (bytes: ArrayLike<number>) => Promise<boolean>,
): Promise<boolean> {
  for (const bytes of packets) {
    if (!(await sendOne(bytes))) return false;
  }
  return true;
}

/** Writes a setting of several packets and leaves the device the time to take it. */
export async function sendSettingPages(device: PacketRoad, pages: Uint8Array[]): Promise<boolean> {
  const isTaken = await sendAll(pages, (page) => send(device, page));
  if (isTaken) await device.vendorSleep();
  return isTaken;
}

export interface DataPage {
  data: Uint8Array;
  /** Its number, from 0. */
  page: number;
  isLast: boolean;
}

/** Cuts data into the pages of 56 bytes that follow a header. */
export function toPages(data: Uint8Array): DataPage[] {
  const count = Math.ceil(data.length / pageSize);
  return Array.from({ length: count }, (_, page) => ({
    data: data.subarray(page * pageSize, (page + 1) * pageSize),
    page,
    isLast: page === count - 1,
  }));
}

/**
 * Reads the pages of 64 bytes that a device answers with. When one is missing the read gives nothing, since
 * zeros in its place would be taken for settings. Only pages that nobody wants are zeros.
 */
export async function readPages(
  pageCount: number,
  askForPage: (page: number) => Promise<Uint8Array | undefined>,
  isWanted: (page: number) => boolean = () => true,
): Promise<Uint8Array | undefined> {
  const data = new Uint8Array(pageCount * 64);
  for (let page = 0; page < pageCount; page++) {
    if (!isWanted(page)) continue;
    const reply = await askForPage(page);
    if (!reply) return undefined;
    data.set(reply, page * 64);
  }
  return data;
}

const pagesOfBuffer = 4;

/** Reads one of the buffers in which devices keep macros and recoil tables, up to the end of what it holds. */
export async function readBuffer(
  device: PacketRoad,
  questionFor: (page: number) => number[],
): Promise<number[] | undefined> {
  const bytes: number[] = [];
  for (let page = 0; page < pagesOfBuffer; page++) {
    const reply = await ask(device, packet(questionFor(page)), { doubtsZeros: page === 0 });
    if (!reply) return undefined;
    bytes.push(...reply);
    if (isPastTheEnd(reply)) break;
  }
  return bytes;
}

/** A pointer that rests makes up to five zeros within a macro; only a longer run at a page's end is its end. */
const isPastTheEnd = (page: Uint8Array) => page.subarray(-8).every((byte) => byte === 0);
