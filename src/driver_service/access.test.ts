import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { admit } from './access';
import { isOfOtherUser, isOwnPort } from './other_users';

vi.mock('./other_users', () => ({ isOfOtherUser: vi.fn(() => false), isOwnPort: vi.fn(() => true) }));

const ownPage = 'http://127.0.0.1:3815';
const freePage = 'http://127.0.0.1:3817';
const namedPage = 'http://named.example';

const server = createServer((request, response) => {
  if (admit(request, response, [namedPage])) response.end();
});
beforeAll(async () => {
  await once(server.listen(0, '127.0.0.1'), 'listening');
});
afterAll(() => {
  server.close();
});

/** What a page of that address gets, and whether its browser lets it read that. */
async function ask(Origin: string, method = 'POST') {
  const { port } = server.address() as AddressInfo;
  const { status, headers } = await fetch(`http://127.0.0.1:${port}`, { method, headers: { Origin } });
  return [status, headers.get('Access-Control-Allow-Origin') === Origin];
}

test('a page that another user serves at a free address of the usual ones has no devices', async () => {
  vi.mocked(isOwnPort).mockImplementation((port) => port === 3815);
  expect(await Promise.all([ownPage, freePage, namedPage].map((page) => ask(page)))).toEqual([
    [200, true],
    [403, true],
    [200, true],
  ]);
});

test('a page whose user is refused can tell him why', async () => {
  vi.mocked(isOfOtherUser).mockReturnValue(true);
  expect(await ask(ownPage, 'OPTIONS')).toEqual([204, true]);
  expect(await ask(ownPage)).toEqual([403, true]);
});
