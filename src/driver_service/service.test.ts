/*
 * Runs the whole driver service and talks to it as programs and pages do, over gRPC-web on
 * HTTP/1.1. Calls go through the generated client, or through `call` where headers or raw bytes
 * matter, while `service.control` plays the hardware: it plugs and unplugs devices and makes them
 * fail. One service lives through nearly all the tests and each test gets a new keyboard, so a
 * list may also hold devices of earlier tests. Only the test of the port's release starts a
 * service of its own, as it has to stop it.
 */
import { once } from 'node:events';
import { mkdtemp, rm } from 'node:fs/promises';
import { Agent, type IncomingMessage, request } from 'node:http';
import { createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { setTimeout as wait } from 'node:timers/promises';
import { create } from '@bufbuild/protobuf';
import { Code, createClient } from '@connectrpc/connect';
import { createGrpcWebTransport } from '@connectrpc/connect-node';
import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest';
import { type DriverService, startDriverService } from '../../tests/support/driver_service';
import {
  CheckSumType,
  DangleDevType,
  type DeviceList,
  DriverGrpc,
  ReadMsgSchema,
  SendMsgSchema,
} from './gen/driver_pb';
import { startService } from './service';

/** Of another computer: nobody serves them here. */
const pages = ['http://page.example', 'http://other.example'] as const;
const [page, otherPage] = pages;

let service: DriverService;
let client: ReturnType<typeof clientOf>;
let keyboard: string;

const clientOf = ({ address }: DriverService) =>
  createClient(DriverGrpc, createGrpcWebTransport({ baseUrl: address, httpVersion: '1.1' }));

beforeAll(async () => {
  service = await startDriverService({ simulate: [], origins: [...pages] });
  client = clientOf(service);
});
beforeEach(async () => {
  keyboard = await service.control.plug();
});
afterAll(() => service.stop());

/** A plain HTTP call: the message goes out, and the body comes back, as bytes framed by hand. */
async function call(method: string, message: number[], headers: Record<string, string> = {}, path?: string) {
  const post = request(`${service.address}${path ?? `/driver.DriverGrpc/${method}`}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/grpc-web+proto', 'X-Grpc-Web': '1', ...headers },
  });
  // A frame is a flag, a length of four bytes with the highest first, and the message. Only the
  // lowest byte of the length is filled in, so a message must stay below 256 bytes; an empty one
  // goes out as five zeros.
  post.end(Buffer.from([0, 0, 0, 0, message.length, ...message]));
  const [response] = (await once(post, 'response')) as [IncomingMessage];
  return { response, body: await buffer(response) };
}

const query = (command: number) =>
  create(SendMsgSchema, {
    devicePath: keyboard,
    msg: Uint8Array.of(command),
    dangleDevType: DangleDevType.Keyboard,
  });

test('a client of another make gets the same bytes', async () => {
  // Each field starts with its number times eight plus its wire type: 1 * 8 + 2 = 0x0a for the
  // path, 2 * 8 + 2 = 0x12 for the command, 4 * 8 + 0 = 0x20 for the peer. The path's length
  // stands in a single byte, which can tell no more than 127.
  const path = [...Buffer.from(keyboard)];
  // Field 1 the path, field 2 the command, field 4 the peer; the checksum kind 0 stays out.
  const report = [0x0a, path.length, ...path, 0x12, 1, 0x8f, 0x20, 1];
  const { body: sent, response } = await call('sendMsg', report, { Origin: page });
  expect(Date.now() - Number(response.headers['report-time'])).toBeLessThan(60_000);
  expect(response.headers['access-control-expose-headers']).toContain('Report-Time');
  // An empty answer, then the trailer: its flag, its length and the status.
  expect([...sent.subarray(0, 6)]).toEqual([0, 0, 0, 0, 0, 0x80]);
  expect(sent.toString()).toContain('grpc-status: 0');
  const { body: answer } = await call('readMsg', [0x0a, path.length, ...path]);
  const [flag, , , , length] = answer;
  expect([flag, length]).toEqual([0, 66]);
  // The frame's header takes 5 bytes, and the field's tag and length take 2, so the report begins
  // at 7. Of the 66 bytes of the message 64 are left for it, and they end at 5 + 66 = 71.
  const plain = [...answer.subarray(7, 5 + 66)];

  await client.sendMsg(query(0x8f));
  const { msg } = await client.readMsg(create(ReadMsgSchema, { devicePath: keyboard }));
  expect([...msg]).toEqual(plain);
  // 0x44 + 0x08 * 256 = 2116, the id that the list gives for such a keyboard.
  expect(plain.slice(0, 3)).toEqual([0x8f, 0x44, 0x08]);
});

test('the list comes at once and again after every change', async () => {
  const lists = client.watchDevList({})[Symbol.asyncIterator]();
  const next = async () =>
    ((await lists.next()).value as DeviceList).devList.map(({ oneofDev }) => oneofDev.value);
  expect(await next()).toContainEqual(expect.objectContaining({ path: keyboard, id: 2116, isOnline: true }));

  const receiver = await service.control.plug({ connect: '24g', id: 77 });
  const status = { case: 'status', value: expect.objectContaining({ isOnline: true, battery: 100 }) };
  expect(await next()).toContainEqual(
    expect.objectContaining({
      path: receiver,
      keyboardId: 77,
      keyboard: expect.objectContaining({ dangleDev: status }),
    }),
  );
  // Nobody asks the receivers while their loop is stopped.
  await client.changeWirelessLoopStatus({ lock: true });
  // The sleep goes unnoticed for now, so the next list is due to the unplugged keyboard. With the
  // loop running, a list for the sleep could come first and still hold that keyboard.
  await service.control.sleep(receiver);
  await service.control.unplug(keyboard);
  const afterwards = await next();
  expect(afterwards).not.toContainEqual(expect.objectContaining({ path: keyboard }));
  await client.changeWirelessLoopStatus({ lock: false });
  await next();
  await service.control.unplug(receiver);
  await lists.return?.();
});

test('notifications arrive with their report id in front', async () => {
  const notifications = client.watchVender({})[Symbol.asyncIterator]();
  const next = async () => [...(await notifications.next()).value!.msg];
  // It comes at once and tells that the service listens.
  expect(await next()).toEqual([]);
  // Not before the empty message has come: keys pressed before the service listens might go
  // unheard.
  await service.control.ownKeys({ profile: 3 }, keyboard);
  expect(await next()).toEqual([5, 1, 3, 0]);
  await notifications.return?.();
});

describe('a call that goes wrong', () => {
  const read = () => client.readMsg({ devicePath: keyboard });

  test('names what the user can do about a device that is gone', async () => {
    const { err } = await client.sendMsg({ devicePath: 'nowhere' });
    expect(err).toContain('plug it in');
  });

  test('tells why the device refused a report, and the device is unchanged', async () => {
    // The later `msg` replaces the one from `query`, so the device gets 4 and 9 instead of 4
    // alone. The refusal comes back in `err` of an ordinary answer; the call itself does not
    // throw.
    const { err } = await client.sendMsg({ ...query(4), msg: Uint8Array.of(4, 9) });
    expect(err).toContain('no profile 9');
    expect((await service.control.state(keyboard)).profile).toBe(0);
    expect(await service.control.reports(keyboard)).toMatchObject([{ refused: 'there is no profile 9' }]);
  });

  test('a checksum of the wrong kind reaches the device as it was asked for', async () => {
    const { err } = await client.sendMsg({ ...query(0x8f), checkSumType: CheckSumType.None });
    expect(err).toContain('checksum');
  });

  test('ends when the device is pulled out while it is awaited', async () => {
    await service.control.fail({ how: 'late', milliseconds: 60_000 }, keyboard);
    await client.sendMsg(query(0x8f));
    const answer = read();
    // Gives the read time to reach the service and wait there. Were the device gone first, the
    // call would fail for want of a device, and not because its wait was cut short.
    await wait(50);
    await service.control.unplug(keyboard);
    expect((await answer).err).toContain('unplugged');
  });

  test('goes wrong as the control channel asks', async () => {
    const ask = async (command: number) =>
      [(await client.sendMsg(query(command))).err, await read()] as const;
    // `after: 1` lets the first 132 through, and the second gets no answer. The first 134 is not
    // heard, so the read still finds an answer to 132. That fault is used up by then, and the
    // second 134 is answered.
    await service.control.fail({ how: 'lost', command: [132], after: 1 }, keyboard);
    await service.control.fail({ how: 'unheard', command: [134] }, keyboard);
    expect((await ask(132))[1].msg[0]).toBe(132);
    expect((await ask(132))[1].err).not.toBe('');
    expect((await ask(134))[1].msg[0]).toBe(132);
    expect((await ask(134))[1].msg[0]).toBe(134);
  });
});

test('a service that ends keeps its port until browsers have sent their broken calls again', async () => {
  const data = await mkdtemp(join(tmpdir(), 'driver-data-'));
  const options = { port: 0, data, origins: [], simulate: [], control: false, isShared: false };
  const { port, stop } = await startService(options);
  const stranger = createServer();
  // Not awaited yet: the stranger has to try the port while the service is still stopping.
  const stopped = stop();
  await expect(once(stranger.listen(port, '127.0.0.1'), 'listening')).rejects.toThrow('EADDRINUSE');
  await stopped;
  await once(stranger.listen(port, '127.0.0.1'), 'listening');
  stranger.close();
  await rm(data, { recursive: true });
});

test('a stream that the service drops does not end well', async () => {
  const lists = client.watchDevList({})[Symbol.asyncIterator]();
  await lists.next();
  await service.control.breakStreams();
  await expect(lists.next()).rejects.toThrow();
});

describe('who may call', () => {
  test.each<[string, Record<string, string>, number]>([
    ['the page', { Origin: page }, 200],
    [
      'who listens at the port of the usual page at another address',
      { Origin: 'http://localhost:3815' },
      403,
    ],
    ['a program on this computer', {}, 200],
    ['the service under another port', { Host: '127.0.0.1:3814' }, 200],
    ['another website', { Origin: 'https://example.org' }, 403],
    ['a page without an address', { Origin: 'null' }, 403],
    ['the page on another port', { Origin: `${page}:81` }, 403],
    ['a foreign name of this computer', { Host: 'example.org:3814' }, 403],
    ['a request that is too large', { 'Content-Length': String(65 * 1024 * 1024) }, 413],
  ])('%s', async (_, headers, status) => {
    // The empty message sends only five bytes, so the call that announces 65 MiB has to be refused
    // by its Content-Length, without waiting for the rest.
    const { response } = await call('getVersion', [], headers);
    expect(response.statusCode).toBe(status);
    // A call that is let in gets its own Origin back; one without an Origin, and every refused
    // one, gets no such header.
    const allowed = status === 200 ? headers['Origin'] : undefined;
    expect(response.headers['access-control-allow-origin']).toBe(allowed);
  });

  test('no website reaches the control channel', async () => {
    const { response } = await call('', [], { Origin: page }, '/control/unplug');
    expect(response.statusCode).toBe(403);
  });
});

test('a request that cannot be understood leaves the service running', async () => {
  const { response } = await call('getVersion', [], { Host: '127.0.0.1:99999' });
  expect(response.statusCode).toBe(400);
  expect((await client.getVersion({})).baseVersion).not.toBe('');
});

describe('programs that ask one device at once', () => {
  /** Each with a connection of its own, as every program and every browser has. */
  const programs = [0x8f, 132, 134].map((command) => {
    // A single socket that is kept open makes all calls of a program share one connection. With
    // more of them, a read could travel on another connection than the report it belongs to.
    const agent = new Agent({ keepAlive: true, maxSockets: 1 });
    const client = () => {
      const nodeOptions = { agent };
      return createClient(
        DriverGrpc,
        createGrpcWebTransport({ baseUrl: service.address, httpVersion: '1.1', nodeOptions }),
      );
    };
    return { command, client, end: () => agent.destroy() };
  });
  afterAll(() => {
    for (const { end } of programs) end();
  });

  test('get their own answers', async () => {
    const answers = programs.map(async ({ command, client }) => {
      const program = client();
      const read: (number | undefined)[] = [];
      while (read.length < 50) {
        await program.sendMsg(query(command));
        // Waits of 0, 1 and 2 ms in turn shift the programs against each other, so that their
        // sends and reads interleave differently.
        await wait(read.length % 3);
        const { msg, err } = await program.readMsg({ devicePath: keyboard });
        // On a busy machine he may come too late, and asks again.
        if (!err.includes('ask again')) read.push(msg[0]);
      }
      return read;
    });
    expect(await Promise.all(answers)).toEqual(programs.map(({ command }) => Array(50).fill(command)));
  });

  test('hold nobody up for long, and are told when they read too late', async () => {
    const [slow, next] = programs.map(({ client }) => client());
    await slow!.sendMsg(query(0x8f));
    // Goes through although `slow` has not read its answer, which is thereby lost to it.
    await next!.sendMsg(query(132));
    expect((await slow!.readMsg({ devicePath: keyboard })).err).toContain('ask again');
    expect((await next!.readMsg({ devicePath: keyboard })).msg[0]).toBe(132);
    await slow!.sendMsg(query(0x8f));
    expect((await slow!.readMsg({ devicePath: keyboard })).msg[0]).toBe(0x8f);
  });
});

test('the page that asks last has the devices, and the other one is told', async () => {
  // `since` tells, through the Referer, when somebody last turned to the page; by default that is
  // the moment of the call. Without an Origin no headers are added, as for a program.
  const watch = (Origin?: string, since = Date.now()) => {
    const headers = Origin && { Origin, Referer: `${Origin}/?since=${since}` };
    return client.watchDevList({}, headers ? { headers } : {})[Symbol.asyncIterator]();
  };
  const program = watch();
  await program.next();
  const first = watch(page);
  // Each list is awaited before the next page asks, so the order in which they reach the service
  // is certain.
  await first.next();
  // It may be open in another browser.
  const sameAddress = watch(page);
  await sameAddress.next();
  await expect(first.next()).rejects.toMatchObject({ code: Code.Aborted });
  const other = watch(otherPage);
  await other.next();
  await expect(sameAddress.next()).rejects.toMatchObject({ code: Code.Aborted });
  // Its connection was broken, and nobody has turned to it.
  const former = watch(page, Date.now() - 60_000);
  // It asks last, but its `since` is a minute older than that of the other page, so it is turned
  // away itself.
  await expect(former.next()).rejects.toMatchObject({ code: Code.Aborted });
  await service.control.unplug(keyboard);
  // The unplugging brings a new list to those who are still connected: the program, which lost
  // nothing to the pages, and the page that has the devices.
  for (const list of [program, other]) {
    expect((await list.next()).done).toBe(false);
    await list.return?.();
  }
});

test('what nothing serves says so', async () => {
  expect((await client.muteMicrophone({ needMute: true })).err).toContain('microphone');
  await expect(client.getWeather({})).rejects.toThrow('weather');
});
