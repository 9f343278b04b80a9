/*
 * Checks that a program is replaced as a whole or not at all, even when the process dies halfway.
 * Each test gets a temporary root with the old program in place and the new parts waiting in the
 * folder that `newParts` names, and compares the files in that root with one of the two lists.
 * Deaths are staged in a child process, after which `undoBrokenSwap` has to repair the root.
 */
import { spawnSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { newParts, swapProgram, undoBrokenSwap, undoUpdate } from '../../scripts/program_swap.mjs';

const module = new URL('../../scripts/program_swap.mjs', import.meta.url).href;
/**
 * The two programs differ by one file that goes (`src/gone.ts`) and one that comes (`added/y`), so
 * leftovers and losses both show.
 */
const oldProgram = { 'src/a.ts': 'old', 'src/gone.ts': 'old', 'package.json': 'old', 'company/x': 'old' };
const newProgram = { 'src/a.ts': 'new', 'package.json': 'new', 'company/x': 'new', 'added/y': 'new' };
/**
 * These are the parts to swap: whole folders, a single file, and a nested path whose folder the
 * old program does not have.
 */
const paths = ['src', 'package.json', 'company', 'added/y'];
let folders: string[];

beforeEach(() => {
  folders = [];
});
afterEach(() => {
  for (const folder of folders) rmSync(folder, { recursive: true });
});

function installProgram(): string {
  const root = mkdtempSync(join(tmpdir(), 'swap-'));
  folders.push(root);
  write(root, oldProgram);
  write(newParts(root), newProgram);
  return root;
}

function write(root: string, files: Record<string, string>): void {
  for (const [path, text] of Object.entries(files)) {
    mkdirSync(dirname(join(root, path)), { recursive: true });
    writeFileSync(join(root, path), text);
  }
}

/**
 * Whatever starts with a dot at the top of the root does not count as part of the program. Paths
 * are relative to the root.
 */
function programIn(root: string): Record<string, string> {
  const paths = readdirSync(root, { recursive: true, encoding: 'utf8', withFileTypes: true })
    .filter((file) => file.isFile())
    .map(({ parentPath, name }) => join(parentPath, name).slice(root.length + 1));
  return Object.fromEntries(
    paths
      .filter((path) => !path.startsWith('.'))
      .map((path) => [path, readFileSync(join(root, path), 'utf8')]),
  );
}

/** Runs it in a process that dies instead of changing the disk for the nth time. */
function runUntilDeath(changes: number, code: string): number | null {
  // The functions are replaced before the swap module is imported, and `syncBuiltinESMExports`
  // carries them over to its named imports. With `changes` at 2, two calls go through and the
  // third exits with 9, a status that tells a staged death from a normal end.
  const script = `
    import fs from 'node:fs';
    import { syncBuiltinESMExports } from 'node:module';
    let left = ${changes};
    for (const name of ['renameSync', 'rmSync']) {
      const change = fs[name];
      fs[name] = (...values) => (left-- > 0 ? change(...values) : process.exit(9));
    }
    syncBuiltinESMExports();
    const { swapProgram, undoBrokenSwap } = await import('${module}');
    ${code}`;
  return spawnSync(process.execPath, ['--input-type=module', '-e', script]).status;
}

test('a part that cannot be moved brings back those that were', () => {
  const root = installProgram();
  // The missing part is the last one, so the others have already been moved when it fails.
  expect(() => swapProgram(root, [...paths, 'missing'])).toThrow();
  expect(programIn(root)).toEqual(oldProgram);
});

test('a new program that cannot start makes room for the old one, once', () => {
  const root = installProgram();
  swapProgram(root, paths);
  expect(programIn(root)).toEqual(newProgram);
  // The first undo uses up what was kept of the old program, so the second finds nothing to do and
  // says so.
  expect([undoUpdate(root), undoUpdate(root)]).toEqual([true, false]);
  expect(programIn(root)).toEqual(oldProgram);
});

test('a swap that ends with its process is undone by the next start', async () => {
  const deaths = [];
  // At 0 the very first change is fatal; each round lets one more through. The checks below make
  // sure that the range reaches from deaths between the parts to a swap that completes.
  for (let changes = 0; changes < 12; changes += 1) {
    const root = installProgram();
    const status = runUntilDeath(changes, `swapProgram(${JSON.stringify(root)}, ${JSON.stringify(paths)});`);
    deaths.push({ root, hasDied: status === 9 });
  }
  expect(deaths.filter(({ hasDied }) => hasDied).length).toBeGreaterThan(paths.length);
  expect(deaths.some(({ hasDied }) => !hasDied)).toBe(true);
  await Promise.all(
    deaths.map(async ({ root, hasDied }) => {
      // This runs on completed swaps too, and must leave their new program alone.
      await undoBrokenSwap(root);
      expect(programIn(root)).toEqual(hasDied ? oldProgram : newProgram);
    }),
  );
});
