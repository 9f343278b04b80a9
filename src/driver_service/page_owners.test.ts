/*
 * Checks PageOwners against real HTTP servers that run as child processes. The user of a running
 * server stays what it is, while a mocked `process.getuid` changes whom the service takes itself
 * for, so a change of owner can be played without root. The first test follows one port through
 * its life: served, ended, served again for somebody else, and back. The others look at pages
 * reached by a name and at a page of another computer.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { connect, type Socket } from 'node:net';
import { finished } from 'node:stream';
import { afterEach, describe, expect, test, vi } from 'vitest';
import { soon } from '../../tests/support/soon';
import { PageOwners } from './page_owners';

/** Root may be anybody; everybody else has to be himself. */
const isRoot = process.getuid?.() === 0;
/**
 * Not 0, even for root: `listenersAt` would then read no list and answer 'this user', whoever
 * listens.
 */
const user = process.getuid?.() || 65_534;

const servers: ChildProcess[] = [];
afterEach(() => {
  vi.restoreAllMocks();
  for (const server of servers.splice(0)) server.kill();
});

/** Gives the port. */
async function serve(host: string, port = 0, uid = user): Promise<number> {
  const code = `require('http').createServer().listen(${port}, '${host}', function () { process.send(this.address().port) })`;
  const server = spawn(process.execPath, ['-e', code], {
    uid,
    cwd: '/',
    stdio: ['ignore', 'ignore', 'ignore', 'ipc'],
  });
  servers.push(server);
  return (await once(server, 'message'))[0];
}

async function endServer(): Promise<void> {
  const server = servers.pop()!;
  server.kill();
  // The port is sure to be free only once the process has exited, and the test serves at it again.
  await once(server, 'exit');
}

async function openLine(port: number): Promise<Socket> {
  const line = connect(port, '127.0.0.1').resume();
  await once(line, 'connect');
  return line;
}

/** A line that the server has not taken yet breaks off. */
const end = (line: Socket) => new Promise<void>((done) => finished(line, { writable: false }, () => done()));

const serviceOf = (uid: number) => void vi.spyOn(process, 'getuid').mockReturnValue(uid);

describe.runIf(process.platform === 'linux')('a page belongs', () => {
  test('to whoever serves it now, from the moment when its port changes hands', async () => {
    const onEnd = vi.fn();
    const owners = new PageOwners(onEnd);
    serviceOf(user);
    const port = await serve('127.0.0.1');
    const page = `http://127.0.0.1:${port}`;
    const before = await openLine(port);
    // The second call finds the promise of the first in the map, so both share one look and one
    // line.
    expect(await Promise.all([owners.of(page), owners.of(page)])).toEqual(['this user', 'this user']);
    const after = await openLine(port);
    // Once both have ended, the service's own line between them has as well.
    await Promise.all([endServer(), end(before), end(after)]);
    expect(await owners.of(page)).toBe('nobody');
    await serve('127.0.0.1', port);
    serviceOf(user + 1);
    expect(await owners.of(page)).toBe('another user');
    // This comes late: half a second passes after the line's end before PageOwners looks again.
    await soon(() => expect(onEnd).toHaveBeenCalledWith(page));
    serviceOf(user);
    // An answer of 'another user' is not kept, so this call looks anew.
    expect(await owners.of(page)).toBe('this user');
  });

  test.runIf(isRoot)('to another user where a browser may come to him by its name', async () => {
    serviceOf(user);
    const port = await serve('127.0.0.1');
    const owners = new PageOwners(() => {});
    const pages = [`http://localhost:${port}`, `http://any.localhost:${port}`, `http://127.0.0.1:${port}`];
    const ownersOfAll = () => Promise.all(pages.map((page) => owners.of(page)));
    expect(await ownersOfAll()).toEqual(['this user', 'this user', 'this user']);
    await serve('::1', port, user + 1);
    expect(await ownersOfAll()).toEqual(['another user', 'another user', 'this user']);
  });
});

test('nobody looks for the user of a page that another computer serves', async () => {
  expect(await new PageOwners(() => {}).of('https://example.org')).toBe('another computer');
});
