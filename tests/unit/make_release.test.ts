/*
 * Runs the release script in child processes, serves the folder it filled from a local server, and
 * downloads the package as an updating program would. The public key is taken from what the script
 * printed, so signing and checking are tested against each other.
 */
import { execFileSync } from 'node:child_process';
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Uint8ArrayReader, ZipReader } from '@zip.js/zip.js';
import { afterAll, expect, test } from 'vitest';
import { startServer } from '../../src/cloud_server/server';
import { updateCalls } from '../../src/cloud_server/update_calls';
import { fetchSigned } from '../../src/shell/update/signed_package';

const place = mkdtempSync(join(tmpdir(), 'release-'));
const folder = join(place, 'releases');
afterAll(() => rmSync(place, { recursive: true }));

/**
 * Throws when the script exits with a failure, which the refused key below relies on. The result
 * is what the script printed, including its public key line.
 */
function make(key: string): string {
  const command = ['--import', 'tsx', 'src/cloud_server/make_release.ts', folder, key];
  return execFileSync(process.execPath, command, { encoding: 'utf8', stdio: ['ignore', 'pipe', 'ignore'] });
}

test('a release is what programs with its key take, also when it is made again', async () => {
  const [first, second] = [make(join(place, 'key.pem')), make(join(place, 'key.pem'))];
  expect(second).toBe(first);
  // The whole folder is read and handed to the server below, so a private key must not be kept in
  // it.
  expect(() => make(join(folder, 'key.pem'))).toThrow();

  const names = readdirSync(folder);
  const files = Object.fromEntries(names.map((name) => [name, readFileSync(join(folder, name))]));
  const releases = JSON.parse(files['releases.json']!.toString());
  const server = await startServer([updateCalls({ ...releases, files })]);
  const address = `http://127.0.0.1:${server.port}/download/${releases.programs.tessavik.file_path}`;
  const publicKey = /VITE_UPDATE_PUBLIC_KEY=(\S+)/.exec(first)![1]!;
  // The server is stopped when the download fails, too.
  const bytes = await fetchSigned(address, publicKey).finally(() => server.stop());
  const archive = new ZipReader(new Uint8ArrayReader(bytes), { useWebWorkers: false });
  const paths = (await archive.getEntries()).map(({ filename }) => filename);
  expect(paths).toEqual(expect.arrayContaining(['src/shell/program.ts', 'index.html', 'APPVersion.json']));
});
