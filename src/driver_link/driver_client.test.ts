/*
 * Drives the page's client of the local driver service through real connections, first against a
 * driver service with a simulated keyboard, then against a small HTTP server that answers as each
 * test tells it. Device events and link statuses are pushed into the one list `told`, so a test
 * can compare their order as well as their content. Both groups go through the same
 * `DriverClient`, whose streams and device list outlive a test, so the hooks have to connect it
 * before each test and clear it afterwards.
 */
import { createServer, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { type DriverService, startDriverService } from '../../tests/support/driver_service';
import { soon } from '../../tests/support/soon';
import { CheckSumType } from './checksum_type';
import { DeviceRecord } from './device_records';
import { DeviceTransport } from './device_transport';
import { DriverClient } from './driver_client';
import { DriverLauncher } from './driver_launcher';
import { deviceListEvents, missedTimes, type VendorMessage, vendorMessages } from './event_buses';
import { DangleDevType, DeviceList, CheckSumType as DriverCheckSumType } from './gen/driver';
import type { LinkStatus } from './kept_stream';

/**
 * Two enumerations share this name. The transports take the page's own `Bit7`, while
 * `DriverClient.sendMsg` and `sendRawMsg` are called with the generated one.
 */
const { Bit7 } = CheckSumType;

/** What the page was told, in one list. */
let told: string[];
const tellDevices = ({ type, deviceType }: { type: string; deviceType: DeviceRecord }) =>
  told.push(`${type} ${deviceType.id}`);
const tellStatus = (status: LinkStatus) => told.push(status);

// `tellDevices` and `tellStatus` read the variable `told` at each push, so a fresh array here is
// enough to part the tests.
beforeEach(() => {
  told = [];
  deviceListEvents.subscribe(tellDevices);
});
// The streams are closed before the list is emptied, so that no open stream can fill it again.
// `findSupportDev` then runs on the empty list, which lets the next test wait for its own 'add'.
afterEach(async () => {
  DriverClient.closeStreams();
  DriverClient.devlistList = [];
  await DriverClient.findSupportDev();
  deviceListEvents.unsubscribe(tellDevices);
  vi.useRealTimers();
});

const until = (condition: () => boolean) => soon(() => expect(condition()).toBe(true));

// The mocked calls resolve to nothing but a `response`, with no headers, status or trailers. An
// empty `err` has to be enough for `true`, and for the bytes of `msg` to be handed on.
test('an answer is enough, whatever comes with it', async () => {
  const answered = (response: object) => Promise.resolve({ response }) as never;
  const msg = Uint8Array.of(7);
  vi.spyOn(DriverClient.client, 'sendMsg').mockReturnValue(answered({ err: '' }));
  vi.spyOn(DriverClient.client, 'readMsg').mockReturnValue(answered({ err: '', msg }));
  const sent = DriverClient.sendMsg([1], 'path', DriverCheckSumType.Bit7, DangleDevType.Keyboard);
  expect(await Promise.all([sent, DriverClient.readMsg('path')])).toEqual([true, msg]);
});

describe('with the driver service', () => {
  let service: DriverService;
  let path: string;
  let keyboard: DeviceTransport;

  beforeAll(async () => {
    service = await startDriverService();
  });
  // One service serves the whole group, but each test connects anew because the streams were
  // closed after the last one. `insertList[0]` may be read only once 'add 2116' was told.
  beforeEach(async () => {
    DriverClient.connectTo(service.address);
    DriverClient.watchDevList();
    await until(() => told.includes('add 2116'));
    keyboard = new DeviceTransport(DriverClient.insertList[0]!);
    path = keyboard.deviceKey;
  });
  afterEach(() => keyboard.dispose());
  afterAll(() => service.stop());

  test('the attached keyboard answers its id, and is heard', async () => {
    expect(await keyboard.whoAmI()).toBe(2116);

    const heard: number[][] = [];
    const hear = ({ value }: VendorMessage) => heard.push([...value]);
    vendorMessages.subscribe(hear);
    DriverClient.watchVender();
    // The first message is an empty one that comes without any `notify`. Waiting for it makes sure
    // that the stream is open before the device reports something; a report sent earlier could be
    // missed.
    await until(() => heard.length > 0);
    await service.control.notify([1, 2, 0]);
    await until(() => heard.length > 1);
    vendorMessages.unsubscribe(hear);
    expect(heard).toEqual([[], [5, 1, 2, 0]]);
  });

  // Two transports share one path here, so an order kept inside a single transport would not be
  // enough. An answer begins with the id that was asked, which makes a mix-up visible. Turn 6, for
  // instance, asks 173 (6 % 4 is 2) through `other` with `commonMsg`, and turn 15 asks 174 through
  // `other` by path.
  test('every caller gets his own answer, however many ask at once', async () => {
    const other = new DeviceTransport(keyboard.deviceType);
    const questions = Array.from({ length: 30 }, (_, turn) => [143, 128, 173, 174][turn % 4]!);
    const answers = await Promise.all(
      questions.map(async (question, turn) => {
        const device = turn % 3 ? keyboard : other;
        return turn % 5 ? device.commonMsg([question], Bit7) : device.commonMsgByPath([question], Bit7, path);
      }),
    );
    expect(answers.map((answer) => answer?.[0])).toEqual(questions);
    other.dispose();
  });

  // A refusal rejects with the service's words. Lost answers differ by method: `commonMsg`
  // resolves to undefined after three losses, while `commonMsgByPath` rejects after one.
  test('refused, lost and late answers end as the device classes expect', async () => {
    const refusal = 'The device refused the report: it was told to.';
    await service.control.fail({ how: 'refused' });
    await expect(keyboard.commonMsg([143], Bit7)).rejects.toThrow(refusal);
    await service.control.fail({ how: 'refused' });
    await expect(keyboard.sendMsgByPath([143], Bit7, path)).rejects.toThrow(refusal);

    await service.control.fail({ how: 'lost', times: 3 });
    expect(await keyboard.commonMsg([143], Bit7)).toBeUndefined();
    await service.control.fail({ how: 'lost' });
    await expect(keyboard.commonMsgByPath([143], Bit7, path)).rejects.toThrow('did not answer');

    // Two questions are out while an answer is held back for 100 milliseconds. The second must not
    // take the late answer to 143 for its own.
    await service.control.fail({ how: 'late', milliseconds: 100 });
    const [late, next] = await Promise.all([143, 128].map((id) => keyboard.commonMsg([id], Bit7)));
    expect([late?.[0], next?.[0]]).toEqual([143, 128]);
  });

  test('the computer drives only the effects that need it, and names the right peer', async () => {
    const setLightType = vi.spyOn(DriverClient.client, 'setLightType');
    const record = (connect: 'usb' | '24g' | 'bt', type: 'keyboard' | 'mouse' | 'dongle') =>
      new DeviceRecord({ devAddr: path, connect, type });
    await DriverClient.startLight('LightOff', 0, keyboard.deviceType);
    expect(setLightType).not.toHaveBeenCalled();
    await DriverClient.startLight('LightScreenColor', 0, keyboard.deviceType);
    expect(await service.control.hostLight()).toBe('Screen');
    await DriverClient.stopLight(keyboard.deviceType);
    expect(await service.control.hostLight()).toBe('Other');
    // Forgets the calls so far, so that the next check concerns the second `stopLight` alone: a
    // light that is already stopped causes no further call.
    setLightType.mockClear();
    await DriverClient.stopLight(keyboard.deviceType);
    expect(setLightType).not.toHaveBeenCalled();
    // The peer follows from connection and type together: a 24g keyboard gives Keyboard, a 24g
    // dongle gives Mouse, and a mouse over bt gives none, although it is a mouse.
    await DriverClient.stopLight(record('24g', 'keyboard'));
    await DriverClient.stopLight(record('24g', 'dongle'));
    await DriverClient.stopLight(record('bt', 'mouse'));
    expect(setLightType.mock.calls.map(([request]) => request.dangleDevType)).toEqual([
      DangleDevType.Keyboard,
      DangleDevType.Mouse,
      DangleDevType.DangleDevTypeNone,
    ]);
  });

  // The list empties, yet `told` still holds only the 'add' from the hook, with no 'remove' after
  // it.
  test('while attachment is off the list is followed, but nobody comes or goes', async () => {
    DriverClient.HIDAttachSwich(false);
    await service.control.unplug();
    await until(() => DriverClient.devlistList.length === 0);
    expect(told).toEqual(['add 2116']);
    // The service is shared with the tests that follow, so attachment and keyboard are put back.
    // Otherwise their hook would wait in vain for 'add 2116'.
    DriverClient.HIDAttachSwich(true);
    await service.control.plugAgain();
    await until(() => DriverClient.devlistList.length === 1);
  });

  // This test kills a service of its own, not the shared one. The successor takes the same port,
  // so the page finds it without another `connectTo`, and its different id tells new devices from
  // old. The single 'add 2116' dates from the hook: moving to the second service adds no other.
  test('a service that dies and returns brings its devices back', async () => {
    const mortal = await startDriverService();
    DriverClient.connectTo(mortal.address);
    expect(await DriverLauncher.autoConnect(tellStatus)).toEqual({ result: true });
    await until(() => DriverClient.devlistList.length > 0);
    await mortal.kill();
    const again = await startDriverService({ port: mortal.port, simulate: [{ id: 9999 }] });
    await until(() => told.includes('add 9999'));
    expect(told.filter((event) => /add|remove/.test(event))).toEqual(['add 2116', 'remove 2116', 'add 9999']);
    expect(told).toContain('success');
    for (const service of [mortal, again]) await service.stop();
  });
});

// `answer` is looked up at each request, so a test can change the behaviour midway and the next
// request meets it. `calls` counts requests, whether they are answered or not.
describe('with a service that', () => {
  let answer: (response: ServerResponse) => void;
  let calls = 0;
  const server = createServer((_, response) => {
    calls += 1;
    answer(response);
  });

  beforeAll(async () => {
    await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
  });
  beforeEach(() => {
    calls = 0;
    DriverClient.connectTo(`http://127.0.0.1:${(server.address() as AddressInfo).port}`);
  });
  // `close` only stops new connections, and one test leaves its requests unanswered, so the open
  // connections are cut first.
  afterAll(() => {
    server.closeAllConnections();
    server.close();
  });

  /** A whole, well-ended answer: frames of a kind byte, a length of four bytes and the content. */
  function answerOnce(response: ServerResponse, message: Uint8Array) {
    // Only the lowest length byte is filled, so the content must stay below 256 bytes. The 16
    // bytes of the status line give the head 128, 0, 0, 0, 16.
    const frame = (kind: number, content: Uint8Array) =>
      Buffer.concat([Buffer.of(kind, 0, 0, 0, content.length), content]);
    response.writeHead(200, { 'Content-Type': 'application/grpc-web+proto' });
    // Kind 128 marks the trailers of gRPC-Web. Their status 0 makes this a proper end of the
    // stream instead of a broken one.
    response.end(Buffer.concat([frame(0, message), frame(128, Buffer.from('grpc-status: 0\r\n'))]));
  }

  test('ends its streams well, they stay closed until somebody watches again', async () => {
    answer = (response) => answerOnce(response, DeviceList.toBinary({ devList: [], type: 0 }));
    const figures: unknown[] = [];
    const watchAll = () => {
      DriverClient.watchDevList(tellStatus);
      DriverClient.watchVender(tellStatus);
      DriverClient.watchSystemInfo((info) => figures.push(info));
    };
    watchAll();
    await until(() => figures.length === 1);
    // Longer than the second that a failed stream waits before its next try, so a wrong retry
    // would show up as a fourth call.
    await new Promise((done) => setTimeout(done, 1200));
    expect(calls).toBe(3);
    // Subscribed only after the first round, so the two calls counted below belong to the second
    // `watchAll`.
    const missed = vi.fn(async () => {});
    missedTimes.subscribe(missed);
    watchAll();
    await until(() => calls === 6);
    // By the list of devices, and by what they report on their own.
    await until(() => missed.mock.calls.length === 2);
    expect(told).toEqual([]);
    missedTimes.unsubscribe(missed);
  });

  // A 403 gives no version, but it still proves that something is running there. 'success' is told
  // because a bad status came before it; the test above shows that a good stream alone tells
  // nothing.
  test('is another user’s, the page hears so, and of the day when it is let in', async () => {
    answer = (response) => response.writeHead(403).end();
    expect(await DriverClient.getIotVersion()).toBeUndefined();
    expect(await DriverClient.isServiceRunning()).toBe(true);
    DriverClient.watchDevList(tellStatus);
    await until(() => told.length === 1);
    answer = (response) => answerOnce(response, DeviceList.toBinary({ devList: [], type: 0 }));
    DriverClient.watchDevList(tellStatus);
    await until(() => told.length === 2);
    expect(told).toEqual(['reconnect_refused', 'success']);
  });

  test('never answers, a call fails after ten seconds, and the user hears of it', async () => {
    answer = () => {};
    DriverClient.watchDevList(tellStatus);
    await until(() => calls === 1);
    // Only the two timeout functions are faked, and only once the stream's request has arrived, so
    // network traffic and `setImmediate` go on as usual.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const { Bit7 } = DriverCheckSumType;
    // The handler is attached at once, because the rejection comes while the clock is being
    // advanced below.
    const send = DriverClient.sendMsg([1], 'path', Bit7, DangleDevType.Keyboard).catch(String);
    const others = [
      DriverClient.sendRawMsg([1], 'path', Bit7),
      DriverClient.changeWirelessLoopStatus('stop'),
      DriverClient.cleanDevByPath('path'),
      DriverClient.getIotVersion(),
    ];
    await vi.advanceTimersByTimeAsync(9_900);
    // One timer for each of the five calls still waiting. 9,900 and then 200 milliseconds step
    // across the limit of 10,000.
    expect(vi.getTimerCount()).toBe(5);
    await vi.advanceTimersByTimeAsync(200);
    expect(await send).toContain('no answer to sendMsg within 10 seconds');
    expect(await Promise.all(others)).toEqual([false, false, false, undefined]);
    expect(told).toEqual(['reconnecting']);
    await vi.advanceTimersByTimeAsync(60_000);
    expect(told).toEqual([...Array(5).fill('reconnecting'), 'reconnect_failed']);
  });

  // The first try and five more make six requests, with exactly 1,000 milliseconds between a
  // failure and the next try: nothing at 999, a request at the next one. After that a new
  // `watchDevList` gets a single try and fails at once.
  test('is not there, each stream is tried five more times, then at every call', async () => {
    answer = (response) => response.destroy();
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    // Polls with `setImmediate`, which stays real, since a wait built on `setTimeout` would stand
    // still here.
    const settled = async (statuses: number) => {
      while (told.length < statuses) await new Promise(setImmediate);
    };
    DriverClient.watchDevList(tellStatus);
    for (let failures = 1; failures <= 5; failures += 1) {
      await settled(failures);
      await vi.advanceTimersByTimeAsync(999);
      expect(calls).toBe(failures);
      await vi.advanceTimersByTimeAsync(1);
    }
    await settled(6);
    expect(told).toEqual([...Array(5).fill('reconnecting'), 'reconnect_failed']);
    await vi.advanceTimersByTimeAsync(60_000);
    expect(calls).toBe(6);
    DriverClient.watchDevList(tellStatus);
    await settled(7);
    expect(told.at(-1)).toBe('reconnect_failed');
    // Another page takes the devices, and this one would say so for ever.
    DriverClient.closeStreams();
    expect(told.at(-1)).toBe('success');
  });
});
