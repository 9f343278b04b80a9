/*
 * Sends real requests through admit on a loopback server and checks the status together with the
 * header that lets a page read the answer. Who serves a page comes from a plain record, and
 * whether the caller is another user from a mock, so neither depends on the computer that runs the
 * tests.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { admit } from './access';
import { isOfOtherUser } from './other_users';
import type { PageOwner } from './page_owners';

vi.mock('./other_users', () => ({ isOfOtherUser: vi.fn(async () => false) }));

const ownPage = 'http://127.0.0.1:3815';
const freePage = 'http://127.0.0.1:3817';
const namedPage = 'http://named.example';

const owners: Record<string, PageOwner> = {};
const pageOwners = { of: async (page: string) => owners[page] ?? 'this user' };
const server = createServer(async (request, response) => {
  if (await admit(request, response, { origins: [namedPage], pageOwners })) response.end();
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

test.each<[PageOwner, number]>([
  ['this user', 200],
  ['another computer', 200],
  ['another user', 403],
  ['nobody', 412],
])('a page that %s serves gets %i, also when it was named', async (owner, status) => {
  // The usual page gets no entry, so it counts as this user's and passes in every row.
  owners[freePage] = owners[namedPage] = owner;
  expect(await Promise.all([ownPage, freePage, namedPage].map((page) => ask(page)))).toEqual([
    [200, true],
    [status, true],
    [status, true],
  ]);
});

test('a page whose user is refused can tell him why', async () => {
  // This answer stays for later calls too, so a test added below would start out refused.
  vi.mocked(isOfOtherUser).mockResolvedValue(true);
  // The preflight is answered before any user is checked; otherwise the browser would never send
  // the request whose refusal the page reads.
  expect(await ask(ownPage, 'OPTIONS')).toEqual([204, true]);
  expect(await ask(ownPage)).toEqual([403, true]);
});
