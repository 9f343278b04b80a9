import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { type AddressInfo, createServer, type Socket } from 'node:net';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { isOfOtherUser } from './other_users';

const server = createServer();
beforeAll(async () => {
  await once(server.listen(0, '127.0.0.1'), 'listening');
});
afterAll(() => {
  server.close();
});

/** Root may be anybody; everybody else has to be himself. */
const visitor = process.getuid?.() || 65_534;

test.runIf(process.platform === 'linux').each([
  ['its own user', visitor, '127.0.0.1', 'stays', false],
  ['its own user, by an address of the newer kind', visitor, '::ffff:127.0.0.1', 'stays', false],
  ['another user', visitor + 1, '127.0.0.1', 'stays', true],
  ['another user, by an address of the newer kind', visitor + 1, '::ffff:127.0.0.1', 'stays', true],
  ['somebody who has gone', visitor, '127.0.0.1', 'goes', true],
  ['somebody who has gone without a farewell', visitor, '127.0.0.1', 'breaks off', true],
])('a service is asked by %s', async (_, owner, host, then, isOther) => {
  const { port } = server.address() as AddressInfo;
  const end = { stays: '', goes: 'process.exit()', 'breaks off': 'socket.resetAndDestroy()' }[then];
  const connect = `const socket = require('net').connect(${port}, '${host}', () => { ${end} })`;
  const program = spawn(process.execPath, ['-e', connect], { uid: visitor, cwd: '/', stdio: 'ignore' });
  const ended = once(program, 'exit');
  const [socket] = (await once(server, 'connection')) as [Socket];
  socket.on('error', () => {});
  if (end) await ended;
  vi.spyOn(process, 'getuid').mockReturnValue(owner);
  expect(isOfOtherUser(socket)).toBe(isOther);
  vi.restoreAllMocks();
  program.kill();
  socket.destroy();
});
