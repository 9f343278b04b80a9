/*
 * Runs takeInstance against a real port and a fresh folder, with other starts of the program
 * played by further calls in the same process. Before each test the first instance holds the port
 * and has `show` as its listener; a second call finds the port taken and asks over HTTP, with the
 * secret it reads from the shared folder. Tests that end the first instance put its successor into
 * `instance`, so that the port is freed afterwards.
 */
import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { request } from 'node:http';
import { type AddressInfo, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { soon } from '../../tests/support/soon';
import { isOwnPort } from '../driver_service/other_users';
import { servePage } from './page_server';
import { type Instance, takeInstance } from './single_instance';

vi.mock('../driver_service/other_users', () => ({ isOwnPort: vi.fn(async () => true) }));

let folder: string;
let port: number;
let instance: Instance | undefined;
const show = vi.fn(async () => {});

beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'instance-'));
  // Port 0 lets the system choose a free port. This server must be closed before takeInstance can
  // listen there.
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  port = (server.address() as AddressInfo).port;
  await new Promise((done) => server.close(done));
  instance = await takeInstance(port, folder);
  instance!.onShow(show);
});
afterEach(() => {
  instance?.end();
  show.mockClear();
  rmSync(folder, { recursive: true });
});

/**
 * Node's own request sends the path as written and lets a test set Host; fetch would resolve
 * `/../instance` before sending it.
 */
async function ask(method: string, path: string, headers: Record<string, string> = {}): Promise<number> {
  const call = request({ host: '127.0.0.1', port, path, method, headers });
  const answered = once(call, 'response');
  call.end();
  const [response] = await answered;
  response.resume();
  return response.statusCode;
}

test('a later start gets no instance of its own, but has the first one shown', async () => {
  expect(await takeInstance(port, folder)).toBeUndefined();
  expect(show).toHaveBeenCalledOnce();
});

test('a start that comes before there is a window has it shown later', async () => {
  // The new instance has no listener yet, so the request is answered with 204 and only remembered;
  // onShow then calls `show` at once.
  instance!.end();
  instance = await takeInstance(port, folder);
  expect(await takeInstance(port, folder)).toBeUndefined();
  instance!.onShow(show);
  expect(show).toHaveBeenCalledOnce();
});

test('a start while the first one ends takes its place', async () => {
  // The rejection becomes a 503, so the later start keeps trying and gets the port once the first
  // one has ended.
  show.mockRejectedValueOnce(new Error('about to end'));
  const later = takeInstance(port, folder);
  await soon(() => expect(show).toHaveBeenCalled());
  instance!.end();
  instance = await later;
  expect(instance).toBeDefined();
});

test('another user at the port hears no secret and cannot keep the program from starting', async () => {
  // Earlier calls are cleared, or the wait below would be over at once. The single `false` skips
  // the request for this round, and the port has to be free before the next one.
  vi.mocked(isOwnPort).mockClear().mockResolvedValueOnce(false);
  const later = takeInstance(port, folder);
  await soon(() => expect(isOwnPort).toHaveBeenCalled());
  instance!.end();
  instance = await later;
  expect(instance).toBeDefined();
  expect(show).not.toHaveBeenCalled();
});

test('a website cannot have the window shown', async () => {
  const secret = readFileSync(join(folder, 'instance'), 'utf8');
  const Host = `127.0.0.1:${port}`;
  for (const [method, headers] of [
    ['POST', {}],
    ['POST', { Authorization: 'a guess' }],
    ['POST', { Authorization: secret, Origin: 'http://example.org' }],
    ['POST', { Authorization: secret, Host: 'example.org' }],
    ['GET', { Authorization: secret }],
  ] as const)
    expect(await ask(method, '/show-window', { Host, ...headers })).toBe(403);
  expect(show).not.toHaveBeenCalled();
  expect(await ask('POST', '/show-window', { Host, Authorization: secret })).toBe(204);
  expect(show).toHaveBeenCalledOnce();
});

test('only the files of the page are served, and never into the frame of a website', async () => {
  writeFileSync(join(folder, 'index.html'), 'page');
  instance!.serve(servePage(folder));
  const answers = ['/', '/index.html?a=1', '/missing.js', '/../instance', '/%2e%2e/instance', '/%'].map(
    (path) => ask('GET', path),
  );
  expect(await Promise.all(answers)).toEqual([200, 200, 404, 404, 404, 404]);
  const { headers } = await fetch(`http://127.0.0.1:${port}/`);
  expect(headers.get('Content-Security-Policy')).toBe("frame-ancestors 'none'");
});
