import { CheckSumType } from '../../driver_link';
import type { MainKeyboard } from './main_keyboard';

const pageSize = 56;
const attemptsPerPage = 3;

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

export const ask = (keyboard: MainKeyboard, bytes: ArrayLike<number>) =>
  keyboard.commonMsg(bytes, CheckSumType.Bit7);

export const send = (keyboard: MainKeyboard, bytes: ArrayLike<number>) =>
  keyboard.sendMsg(bytes, CheckSumType.Bit7);

/** Writes one setting and leaves the keyboard the time to take it. */
export async function sendSetting(
  keyboard: MainKeyboard,
  bytes: ArrayLike<number>,
  { checksum = CheckSumType.Bit7, pause }: { checksum?: CheckSumType; pause?: number } = {},
): Promise<boolean> {
  const isTaken = await keyboard.sendMsg(bytes, checksum);
  if (isTaken) await keyboard.vendorSleep(pause);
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

/** Writes a setting of several packets and leaves the keyboard the time to take it. */
export async function sendSettingPages(keyboard: MainKeyboard, pages: Uint8Array[]): Promise<boolean> {
  const isTaken = await sendAll(pages, (page) => send(keyboard, page));
  if (isTaken) await keyboard.vendorSleep();
  return isTaken;
}

/** Cuts data into the pages of 56 bytes that follow a header. */
export function toPages(data: Uint8Array): { data: Uint8Array; page: number; isLast: boolean }[] {
  const count = Math.ceil(data.length / pageSize);
  return Array.from({ length: count }, (_, page) => ({
    data: data.subarray(page * pageSize, (page + 1) * pageSize),
    page,
    isLast: page === count - 1,
  }));
}

/**
 * Reads the pages of 64 bytes that a keyboard answers with. A lost answer is asked for again; when a page
 * stays missing the read gives nothing, since zeros in its place would be taken for settings.
 */
export async function readPages(
  pageCount: number,
  askForPage: (page: number) => Promise<Uint8Array | undefined>,
): Promise<Uint8Array | undefined> {
  const data = new Uint8Array(pageCount * 64);
  for (let page = 0; page < pageCount; page++) {
    const reply = await askAgain(() => askForPage(page));
    if (!reply) return undefined;
    data.set(reply.subarray(0, 64), page * 64);
  }
  return data;
}

export async function askAgain(
  question: () => Promise<Uint8Array | undefined>,
): Promise<Uint8Array | undefined> {
  for (let attempt = 0; attempt < attemptsPerPage; attempt++) {
    const reply = await question();
    if (reply) return reply;
  }
  return undefined;
}
