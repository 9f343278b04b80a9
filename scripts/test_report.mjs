/** Carries the figures of a test run from its reporter to the command that started it. */
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const folder = 'test-results';
const pathOf = (kind) => join(folder, `${kind}.json`);

export function writeReport(kind, report) {
  mkdirSync(folder, { recursive: true });
  writeFileSync(pathOf(kind), JSON.stringify(report));
}

/** Nothing ran where there is no report. */
export function readReport(kind) {
  const nothing = { passed: 0, failed: 0, unsteady: [] };
  return existsSync(pathOf(kind)) ? JSON.parse(readFileSync(pathOf(kind), 'utf8')) : nothing;
}

export function forgetReport(kind) {
  rmSync(pathOf(kind), { force: true });
}
