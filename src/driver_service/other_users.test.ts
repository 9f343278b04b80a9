import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { openSync } from 'node:fs';
import { type AddressInfo, connect, createServer, type Socket } from 'node:net';
import { afterAll, afterEach, beforeAll, describe, expect, test, vi } from 'vitest';
import { soon } from '../../tests/support/soon';
import { readList } from './connections';
import { isOfOtherUser, isOwnPort } from './other_users';

vi.mock('node:fs', async (original) => {
  const fs = await original<typeof import('node:fs')>();
  return { ...fs, openSync: vi.fn(fs.openSync) };
});
vi.mock('./connections', async (original) => {
  const { readList } = await original<typeof import('./connections')>();
  return { readList: vi.fn(readList) };
});

const server = createServer((socket) => socket.on('error', () => {}));
let port: number;
beforeAll(async () => {
  await once(server.listen(0, '127.0.0.1'), 'listening');
  port = (server.address() as AddressInfo).port;
});
afterAll(() => {
  server.close();
});

/** Root may be anybody; everybody else has to be himself. */
const isRoot = process.getuid?.() === 0;
const visitor = process.getuid?.() || 65_534;

let program: ChildProcess | undefined;
afterEach(() => {
  vi.resetAllMocks();
  program?.kill();
});

function runAsVisitor(code: string): ChildProcess {
  const stdio = ['ignore', 'ignore', 'ignore', 'ipc'] as const;
  program = spawn(process.execPath, ['-e', code], { uid: visitor, cwd: '/', stdio: [...stdio] });
  return program;
}

async function nextConnection(): Promise<Socket> {
  const [socket] = (await once(server, 'connection')) as [Socket];
  return socket;
}

const asks = (user: number, socket: Socket) => {
  vi.spyOn(process, 'getuid').mockReturnValue(user);
  return isOfOtherUser(socket);
};

describe.runIf(process.platform === 'linux')('a service is asked by', () => {
  test.each([
    ['its own user', visitor, '127.0.0.1', 'stays', false],
    ['its own user, by an address of the newer kind', visitor, '::ffff:127.0.0.1', 'stays', false],
    ['another user', visitor + 1, '127.0.0.1', 'stays', true],
    ['another user, by an address of the newer kind', visitor + 1, '::ffff:127.0.0.1', 'stays', true],
    ['somebody who has gone', visitor, '127.0.0.1', 'goes', true],
    ['somebody who has gone without a farewell', visitor, '127.0.0.1', 'breaks off', true],
  ])('%s', async (_, owner, host, then, isOther) => {
    const end = { stays: '', goes: 'process.exit()', 'breaks off': 'socket.resetAndDestroy()' }[then];
    const connection = nextConnection();
    const program = runAsVisitor(
      `const socket = require('net').connect(${port}, '${host}', () => { ${end} })`,
    );
    const ended = end && once(program, 'exit');
    const socket = await connection;
    await ended;
    expect(await asks(owner, socket)).toBe(isOther);
    socket.destroy();
  });

  test('somebody whose end has vanished, though the connection stands', async () => {
    const client = connect(port, '127.0.0.1');
    const socket = await nextConnection();
    const clientPort = client.localPort!.toString(16).toUpperCase().padStart(4, '0');
    const hisLine = new RegExp(`^.*: \\w+:${clientPort} .*\n`, 'm');
    const read = vi.mocked(readList).getMockImplementation()!;
    vi.mocked(readList).mockImplementation(async function* (kind) {
      for await (const lines of read(kind)) yield lines.replace(hisLine, '');
    });
    expect(await asks(visitor, socket)).toBe(true);
    client.destroy();
  });

  test.each([
    ['another user, who has left no file to open for it', 'EMFILE', true],
    ['anybody, on a system that does not tell who it is', 'ENOENT', false],
  ])('%s', async (_, code, isOther) => {
    const client = connect(port, '127.0.0.1');
    const socket = await nextConnection();
    vi.mocked(openSync).mockImplementation(() => {
      throw Object.assign(new Error(), { code });
    });
    expect(await asks(visitor, socket)).toBe(isOther);
    client.destroy();
  });

  test('many at once, who wait for the same readings of the list', async () => {
    const clients = Array.from({ length: 20 }, () => connect(port, '127.0.0.1'));
    const sockets: Socket[] = [];
    for (const _ of clients) sockets.push(await nextConnection());
    vi.mocked(readList).mockClear();
    const answers = await Promise.all(sockets.map((socket) => asks(visitor + 1, socket)));
    expect(new Set(answers)).toEqual(new Set([!isRoot]));
    expect(vi.mocked(readList).mock.calls.length).toBeLessThan(5);
    for (const client of clients) client.destroy();
  });

  test.runIf(isRoot)('two users who have the same port at different addresses', async () => {
    const client = connect(port, '127.0.0.1');
    const own = await nextConnection();
    // Which of them the system lists first depends on the address.
    const others: Socket[] = [];
    const add = (socket: Socket) => void others.push(socket);
    server.on('connection', add);
    runAsVisitor(`for (const end of [2, 3, 4, 5, 6, 7, 8, 9])
      require('net').connect({ port: ${port}, host: '127.0.0.1', localPort: ${client.localPort}, localAddress: '127.0.0.' + end })`);
    await soon(() => expect(others).toHaveLength(8));
    server.off('connection', add);
    expect(await Promise.all(others.map((socket) => asks(visitor + 1, socket)))).toEqual(Array(8).fill(true));
    expect(await asks(visitor + 1, own)).toBe(false);
    client.destroy();
  });
});

describe.runIf(process.platform === 'linux')('a port belongs to', () => {
  test.each(['127.0.0.1', '0.0.0.0', '::'])('who listens at %s', async (host) => {
    const listen = `require('net').createServer().listen(0, '${host}', function () { process.send(this.address().port) })`;
    const [port] = await once(runAsVisitor(listen), 'message');
    const isOwnPortOf = (user: number) => {
      vi.spyOn(process, 'getuid').mockReturnValue(user);
      return isOwnPort(port);
    };
    expect([await isOwnPortOf(visitor), await isOwnPortOf(visitor + 1)]).toEqual([true, false]);
    program!.kill();
    await once(program!, 'exit');
    expect(await isOwnPortOf(visitor)).toBe(false);
  });
});
