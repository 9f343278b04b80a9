/*
 * Checks against a local server that `sendRequest` rejects on a redirect instead of following it.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { expect, test } from 'vitest';
import { sendRequest } from './http';

test('a password goes to no address to which the server sends it on', async () => {
  const visited: (string | undefined)[] = [];
  const server = createServer(({ url }, response) => {
    visited.push(url);
    // Status 307 keeps method and body, so a client that followed it would post the password again
    // to `/elsewhere`, and `visited` would show that.
    response.writeHead(url === '/login' ? 307 : 200, { Location: '/elsewhere' }).end();
  });
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
  const { port } = server.address() as AddressInfo;
  await expect(sendRequest({ url: `http://127.0.0.1:${port}/login`, body: 'secret' })).rejects.toThrow();
  server.close();
  expect(visited).toEqual(['/login']);
});
