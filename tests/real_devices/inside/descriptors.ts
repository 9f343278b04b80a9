import type { HidFilter } from '../../../src/catalogue/hid_filters';

const word = (value: number) => [value & 255, value >> 8];
const numbered = (id: number) => (id ? [0x85, id] : []);
const INPUT = 0x81;
const FEATURE = 0xb1;

/** Reports of whole bytes. Where the reports of a device are numbered, each collection has an id of its own. */
const bytes = (kind: number, usagePage: number, usage: number, count: number, id: number) => [
  ...[0x06, ...word(usagePage), 0x0a, ...word(usage), 0xa1, 1, ...numbered(id)],
  ...[0x15, 0, 0x26, 255, 0, 0x75, 8, 0x95, count, 0x0a, ...word(usage), kind, 2, 0xc0],
];

/** What takes the commands of the program. */
export const commands = ({ usage_page, usage }: HidFilter, id = 0) =>
  bytes(FEATURE, usage_page, usage, 64, id);

export const notifications = (id: number) => bytes(INPUT, 0xffff, 1, 63, id);

/** The keys beside the letters: enough to make it a keyboard for the system. */
export const keys = (id: number) => [
  ...[0x05, 1, 0x09, 6, 0xa1, 1, ...numbered(id), 0x05, 7, 0x19, 0xe0, 0x29, 0xe7],
  ...[0x15, 0, 0x25, 1, 0x75, 1, 0x95, 8, INPUT, 2, 0xc0],
];
