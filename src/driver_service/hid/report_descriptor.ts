import { readFile } from 'node:fs/promises';
import type { Collection } from './known_devices';
import { systemFolder } from './place';

/** Nothing where the system does not tell it. */
export async function readDescriptor({ path }: Collection): Promise<Uint8Array | undefined> {
  return readFile(`${systemFolder(path)}/report_descriptor`).catch(() => undefined);
}

const USAGE_PAGE = 0x04;
const USAGE = 0x08;
const REPORT_ID = 0x84;
const COLLECTION = 0xa0;
const END_COLLECTION = 0xc0;
const reportItems = { input: 0x80, feature: 0xb0 };

/** The ids of a collection's reports of one kind, in their order; 0 when reports are not numbered. */
export function reportIds(
  descriptor: Uint8Array,
  wanted: Pick<Collection, 'usagePage' | 'usage'>,
  kindOfReport: keyof typeof reportItems,
): Set<number> {
  const ids = new Set<number>();
  let usagePage = 0;
  let usage = 0;
  let reportId = 0;
  let depth = 0;
  let inside = false;
  // The low two bits of each item tell how much data follows it.
  for (let at = 0; at < descriptor.length; ) {
    const item = descriptor[at]!;
    const size = [0, 1, 2, 4][item & 3]!;
    const value = descriptor.subarray(at + 1, at + 1 + size).reduceRight((sum, byte) => sum * 256 + byte, 0);
    at += 1 + size;
    const kind = item & 0xfc;
    if (kind === USAGE_PAGE) usagePage = value;
    if (kind === USAGE) usage = value;
    if (kind === REPORT_ID) reportId = value;
    if (kind === COLLECTION) {
      if (depth === 0) inside = usagePage === wanted.usagePage && usage === wanted.usage;
      depth += 1;
    }
    if (kind === END_COLLECTION) depth -= 1;
    if (kind === reportItems[kindOfReport] && inside) ids.add(reportId);
  }
  return ids;
}
