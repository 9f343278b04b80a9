import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { missingRight } from './missing_right';

/** Where Linux keeps the rules by which it hands out rights. */
const folders = ['/etc', '/run', '/usr/local/lib', '/usr/lib', '/lib'].map((root) => `${root}/udev/rules.d`);

/**
 * Fails with what the user has to do when he could not open a device that came to this path. Rights are handed out
 * only when a device comes, and one that comes as its boot loader is no keyboard any more to type commands with.
 */
export async function demandFutureRight(path: string): Promise<void> {
  const ids = /^hid#VID_([0-9A-F]{4})&PID_([0-9A-F]{4})#/.exec(path);
  if (process.platform !== 'linux' || process.getuid?.() === 0 || !ids) return;
  const [vid, pid] = ids.slice(1).map((id) => Number.parseInt(id, 16)) as [number, number];
  const files = await Promise.all(folders.map(readRules));
  if (!files.flat().some(({ name, text }) => isOpened(name, text, vid, pid)))
    throw new Error(missingRight(vid, pid));
}

async function readRules(folder: string): Promise<{ name: string; text: string }[]> {
  const names = await readdir(folder).catch(() => []);
  return Promise.all(
    names.map(async (name) => ({ name, text: await readFile(join(folder, name), 'utf8').catch(() => '') })),
  );
}

/** The file that gives the person at the screen what earlier files have marked for him. */
const handOut = '73-seat-late.rules';

/** Whether a file of rules opens such a device to the user. What the device would have to be asked for counts as no. */
export function isOpened(fileName: string, text: string, vid: number, pid: number): boolean {
  const [vendor, product] = [vid, pid].map((id) => id.toString(16).padStart(4, '0')) as [string, string];
  const facts: Record<string, string[]> = {
    ACTION: ['add'],
    KERNEL: ['hidraw0'],
    SUBSYSTEM: ['hidraw'],
    KERNELS: ['hidraw0', `0003:${vendor}:${product}.0001`.toUpperCase()],
    SUBSYSTEMS: ['hidraw', 'hid', 'usb'],
    'ATTRS{idVendor}': [vendor],
    'ATTRS{idProduct}': [product],
  };
  const lines = text.replaceAll('\\\n', '').split('\n');
  return lines.some((line) => {
    if (line.trimStart().startsWith('#')) return false;
    const parts = [...line.matchAll(/([A-Z]+(?:\{\w+\})?)\s*([=!+:]?=)\s*"([^"]*)"/g)];
    const isMet = parts.every(([, key, sign, value]) => {
      if (sign !== '==' && sign !== '!=') return true;
      const known = facts[key!];
      return !!known && known.some((fact) => isLike(fact, value!)) === (sign === '==');
    });
    const isGiven = parts.some(
      ([, key, sign, value]) =>
        (key === 'TAG' && sign === '+=' && value === 'uaccess' && fileName < handOut) ||
        (key === 'MODE' && sign !== '==' && /[67]$/.test(value!)),
    );
    return isMet && isGiven;
  });
}

/** By the patterns of the rules: `*`, `?` and several behind `|`. */
function isLike(fact: string, patterns: string): boolean {
  const expression = patterns
    .replaceAll(/[.+^${}()\\]/g, '\\$&')
    .replaceAll('*', '.*')
    .replaceAll('?', '.');
  return new RegExp(`^(${expression})$`).test(fact);
}
