/*
 * Adds upgrade commands to a finished firmware by replacing its receive and answer on the same
 * object. For an inner chip the order is enter, start, bare pages, finish; for a boot loader one
 * command restarts the device as something else. The variables of the function hold one transfer
 * at a time, shared by the inner chips. What is no upgrade command goes on to the firmware's
 * former receive, and its former answer replies.
 */
import { checksum, REPORT_SIZE } from '../../checksum';
import { demand, type Firmware, type Housing } from '../firmware';
import type { Chip } from './chips';
import { readImageHead } from './firmware_image';
import { ImageIntake, numberAt } from './image_intake';

/** The commands by which a device passes an image on to a chip behind its main one. */
interface InnerChip {
  enter: number;
  state: number;
  start: number;
  finish: number;
  /** What the question for its version is answered with afterwards. */
  version?: number;
}

const screen: InnerChip = { enter: 48, state: 176, start: 49, finish: 177, version: 173 };
const lights: InnerChip = { enter: 64, state: 192, start: 65, finish: 193, version: 174 };
const nordic: InnerChip = { enter: 67, state: 195, start: 68, finish: 196 };
const MAGIC = [0x55, 0xaa, 0x55, 0xaa];
const PAGE = 56;

/** Lets a firmware take images for the parts of its device, or make way for their boot loaders. */
export function takeUpgrades(
  firmware: Firmware,
  housing: Housing,
  chip: Chip,
  kind: 'keyboard' | 'mouse' | 'dongle',
): Firmware {
  // Bound before Object.assign replaces both; looked up later, they would call themselves without
  // end.
  const own = { receive: firmware.receive.bind(firmware), answer: firmware.answer.bind(firmware) };
  const innerChips = {
    keyboard: [screen, lights, ...(chip.isNordic ? [nordic] : [])],
    mouse: [],
    dongle: [screen],
  }[kind];
  const image = new ImageIntake();
  const versions = new Map<number, number>();
  let open: InnerChip | undefined;
  let answer: number[] | undefined;
  let nextFlashPage = 0;

  const commands: Record<number, (report: Uint8Array) => number[] | undefined> = {
    127: () => {
      housing.restart({ bootLoader: chip.bootLoader });
      return [127];
    },
  };
  if (kind === 'keyboard') {
    commands[178] = (report) => {
      const pages = numberAt(report, 1, 2);
      // Read as (pages > 0) !== flag: a chip with uncounted flash must announce 0 pages, another
      // one at least 1.
      demand(pages > 0 !== !!chip.hasUncountedFlash, `${pages} pages cannot be announced`);
      nextFlashPage = 0;
      return [178, 1];
    };
    commands[50] = (report) => {
      const page = numberAt(report, 1, 2);
      // A page sent twice is refused too, since the count has moved on; a new 178 sets it back to
      // 0.
      demand(page === nextFlashPage, `page ${page} came where page ${nextFlashPage} was due`);
      demand(report[3]! > 0 && report[3]! <= PAGE, 'the page has no such length');
      nextFlashPage += 1;
      return [50];
    };
  }
  if (!chip.isNordic && !chip.hasNoRadio) {
    commands[247] = () => [247, 0, 0, 0, 0, 0, 0, 0, 0];
    commands[248] = () => {
      housing.restart('wireless boot loader');
      return [248];
    };
  }
  for (const inner of innerChips) {
    commands[inner.enter] = () => {
      open = inner;
      return [inner.enter];
    };
    commands[inner.state] = () => (open === inner ? [inner.state, 1] : [0]);
    commands[inner.start] = (report) => {
      demand(open === inner, 'the chip is not in its boot loader');
      image.announce(numberAt(report, 1, 2));
      return [inner.start];
    };
    commands[inner.finish] = (report) => {
      // The finish carries no page count, so the announced one is compared with itself, and
      // missing pages and the sum decide.
      const isGood = open === inner && image.isWhole(image.pages, numberAt(report, 1, 4));
      const head = isGood ? readImageHead(image.bytes) : undefined;
      // An image of another model with a right sum is still answered with 0x55, but the chip stays
      // open and no version is kept.
      if (head?.modelId === housing.modelId) {
        open = undefined;
        // The nordic chip has no version command, so its version reaches the device by a restart.
        if (inner.version) versions.set(inner.version, head.version);
        else housing.restart({ radioVersion: head.version });
      }
      return [inner.finish, isGood ? 0x55 : 0];
    };
  }
  const needsMagic = [127, 248, ...innerChips.map(({ enter }) => enter)];

  return Object.assign(firmware, {
    receive(report: Uint8Array) {
      if (image.isOpen) return image.take(report);
      const [id] = report;
      const version = versions.get(id!);
      const command = commands[id!];
      // Version 0x123 is answered as 35 and 1, low byte first.
      if (version !== undefined) answer = [id!, version % 256, Math.floor(version / 256)];
      else if (
        !command ||
        (needsMagic.includes(id!) && !MAGIC.every((byte, at) => report[at + 1] === byte))
      ) {
        // Clears the last upgrade answer, so that the firmware's own answer is given again.
        answer = undefined;
        own.receive(report);
      } else {
        const hasChecksum = report[7] === checksum(report, 7) || id === nordic.finish;
        demand(hasChecksum, `the checksum of command ${id} is wrong`);
        answer = command(report);
      }
    },
    answer() {
      if (!answer) return own.answer();
      const reply = new Uint8Array(REPORT_SIZE);
      reply.set(answer);
      return reply;
    },
    powerOff() {
      // With no pages due, the next report is read as a command again.
      image.forget();
    },
  });
}
