/*
 * Drives `DeviceTransport` on fake time against a mocked driver service or browser HID access, and
 * checks what leaves for the device, when, and in what order. The mocks write time-stamped events
 * into `traffic`, and most expectations compare that list or its length. Objects made by `attach`
 * have already chosen their road; the tests about that choice construct the object themselves.
 * Busy and free messages travel over the shared `vendorMessages`, so they reach all objects that
 * are not disposed of. A call under test is started without awaiting it, then the timers are run,
 * since its pauses end only when fake time moves on.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { setCurrentPlatform, sleep } from '../common';
import type { ExpectedAnswer } from './answers';
import { CheckSumType } from './checksum_type';
import { type DeviceConnection, DeviceRecord } from './device_records';
import { DeviceTransport } from './device_transport';
import { DriverClient } from './driver_client';
import { DriverLauncher } from './driver_launcher';
import { vendorMessages } from './event_buses';
import { hidManager } from './hid_manager';
import { registerToastView } from './toast_view';

const { Bit7, Bit8, None } = CheckSumType;

/** What reached the service, with its time. */
let traffic: string[];
let devices: DeviceTransport[];
const log = (event: string) => traffic.push(`${Date.now()} ${event}`);
/** Each answer differs from the one before. */
let answerCount = 0;
/**
 * Byte 0 is the length of the path, so 'a' answers 1 and 'key' answers 3, and a test can tell
 * whose answer it got. The counter in byte 63 keeps an answer from looking like a repeat, which
 * `commonMsg` would ask for again.
 */
const answerTo = (path: string) => Uint8Array.from({ 0: path.length, 63: answerCount++ % 256, length: 64 });

beforeEach(() => {
  vi.useFakeTimers({ now: 0 });
  traffic = [];
  devices = [];
  // The mocked calls take no fake time, so the stamps show nothing but the pauses of the
  // transport.
  vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (bytes, path) => {
    log(`send ${path} ${bytes[0]}`);
    return true;
  });
  vi.spyOn(DriverClient, 'readMsg').mockImplementation(async (path) => {
    log(`read ${path}`);
    return answerTo(path);
  });
  vi.spyOn(DriverClient, 'sendRawMsg').mockImplementation(async (bytes, path) => {
    log(`raw send ${path} ${bytes[0]}`);
    return true;
  });
  vi.spyOn(DriverClient, 'readRawMsg').mockImplementation(async (path) => {
    log(`raw read ${path}`);
    return answerTo(path);
  });
});
// Disposing takes the objects off the shared message bus, where they would otherwise react to the
// busy messages of later tests. The platform is reset because one test sets it to Windows, which
// changes what `vendorSleep` does.
afterEach(() => {
  for (const device of devices) device.dispose();
  setCurrentPlatform(undefined);
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/**
 * This value serves twice: as the time the gate stays shut when a busy message names none, and as
 * the default length of `vendorSleep`.
 */
class SlowTransport extends DeviceTransport {
  override defaultVendorSleepTime = 500;
}

async function attach(
  devAddr: string,
  connect: DeviceConnection = 'usb',
  Transport: typeof DeviceTransport = DeviceTransport,
): Promise<DeviceTransport> {
  const device = new Transport(new DeviceRecord({ devAddr, connect, type: 'keyboard', vid: 1, pid: 1 }));
  devices.push(device);
  // Moves no time, but lets the pending choice of the road settle. Without it the gate would still
  // be shut when the test begins.
  await vi.advanceTimersByTimeAsync(0);
  return device;
}

/**
 * Without a time of its own the message makes each object use its `defaultVendorSleepTime`. A time
 * of 0 is kept as 0.
 */
const busy = (needSleepTime?: number) =>
  vendorMessages.next({ type: '开始', value: new Uint8Array(), needSleepTime });
const free = () => vendorMessages.next({ type: '停止', value: new Uint8Array() });

describe('pauses', () => {
  // Bluetooth adds 60 ms before a send and 100 ms before a read, even to a delay of 0. With the
  // default delay of 10 the send leaves at 10 + 60 = 70, and the read at 70 + 10 + 100 = 180.
  test.each([
    { connect: 'usb', delay: undefined, sent: 10, read: 20 },
    { connect: 'usb', delay: 0, sent: 0, read: 0 },
    { connect: '24g', delay: 30, sent: 30, read: 60 },
    { connect: 'bt', delay: undefined, sent: 70, read: 180 },
    { connect: 'bt', delay: 0, sent: 60, read: 160 },
  ] as const)('$connect with $delay ms', async ({ connect, delay, sent, read }) => {
    const device = await attach('a', connect);
    const reply = device.commonMsg([7], Bit7, delay, delay);
    await vi.runAllTimersAsync();
    expect((await reply)?.[0]).toBe(1);
    expect(traffic).toEqual([`${sent} send a 7`, `${read} read a`]);
  });

  const answerTime = 4;
  test.each([
    { connect: 'usb', next: 10, after: 10 },
    { connect: 'bt', next: 70, after: 10 },
  ] as const)('are over already for one that has rested: $connect', async ({ connect, next, after }) => {
    const device = await attach('a', connect);
    vi.mocked(DriverClient.sendMsg).mockImplementation(async (_, path) => {
      log(`send ${path}`);
      await sleep(answerTime);
      return true;
    });
    void device.sendMsg([1], Bit7);
    // Long enough for the first packet to leave and for the device to rest longer than the 70 ms
    // that Bluetooth asks for, so the next one leaves at 1000 without a pause.
    await vi.advanceTimersByTimeAsync(1000);
    traffic = [];
    void device.sendMsg([2], Bit7);
    void device.sendMsg([3], Bit7);
    void device.sendMsgByPath([4], Bit7, 'a');
    await vi.runAllTimersAsync();
    // The rest counts from the end of a send, not from its start. On USB the third packet leaves
    // at 1000 + 4 + 10 = 1014, and the one by path at 1014 + 4 + 10 = 1028. The road by path adds
    // no Bluetooth pause, so its gap is 10 for both connections.
    const second = 1000 + answerTime + next;
    expect(traffic).toEqual([
      '1000 send a',
      `${second} send a`,
      `${second + answerTime + after} raw send a 4`,
    ]);
  });
});

/**
 * Only a message without a type counts as news of another profile. The same bytes sent with a type
 * leave `hasProfileNews` as it is.
 */
const [first, again] = [undefined, '切配置'] as const;
test.each([
  { name: 'while it rests', type: first, at: 5, isForProfileInUse: true, isSent: false },
  {
    name: 'once more, when it may have been led back',
    type: again,
    at: 5,
    isForProfileInUse: true,
    isSent: true,
  },
  { name: 'and the packet names its own', type: first, at: 5, isForProfileInUse: false, isSent: true },
  { name: 'when the packet has left', type: first, at: 15, isForProfileInUse: true, isSent: true },
])(
  'a device tells of another profile $name: sent $isSent',
  async ({ type, at, isForProfileInUse, isSent }) => {
    const device = await attach('a');
    // The news is looked at after the pause of 10 ms, just before the send. A message at 5
    // therefore still stops the packet, which rejects and becomes false here, and one at 15 comes
    // too late.
    const packet = device.sendMsg([1], Bit7, undefined, isForProfileInUse).catch(() => false);
    await vi.advanceTimersByTimeAsync(at);
    vendorMessages.next({ type, value: Uint8Array.of(5, 1, 1, 0) });
    await vi.runAllTimersAsync();
    expect([await packet, traffic]).toEqual([isSent, isSent ? ['10 send a 1'] : []]);
  },
);

describe('one question and its answer', () => {
  test('are not torn apart by other objects at the same path, and other paths do not wait', async () => {
    // Two objects with one path share one queue, since turns are kept by path and not by object.
    const keyboard = await attach('receiver', '24g');
    const mouse = await attach('receiver', '24g');
    const other = await attach('b');
    void keyboard.commonMsg([1], Bit7);
    void mouse.commonMsg([2], Bit7);
    void keyboard.sendMsg([3], Bit7);
    void mouse.commonMsgByPath([4], Bit7, 'receiver');
    void keyboard.sendMsgNOSleep([5], Bit7);
    void mouse.readMsg();
    void other.commonMsg([6], Bit7);
    await vi.runAllTimersAsync();
    expect(traffic.filter((event) => event.includes(' b'))).toEqual(['10 send b 6', '20 read b']);
    // The stamps run from 10 to 80, two digits throughout, so cutting three characters removes the
    // stamp and its space.
    expect(traffic.filter((event) => event.includes('receiver')).map((event) => event.slice(3))).toEqual([
      'send receiver 1',
      'read receiver',
      'send receiver 2',
      'read receiver',
      'send receiver 3',
      'raw send receiver 4',
      'raw read receiver',
      'send receiver 5',
      'read receiver',
    ]);
  });

  test('end their turn when they fail', async () => {
    const device = await attach('a');
    vi.mocked(DriverClient.sendMsg).mockRejectedValueOnce(new Error('pulled out'));
    // The failing read logs nothing, so the last event remains the send of question 2. Its three
    // attempts all fail and it ends with undefined, where the refused send of question 1 rejects.
    // Question 3 gets its answer only if both gave back their turn.
    vi.mocked(DriverClient.readMsg).mockImplementation(async (path) => {
      if (traffic.at(-1)?.endsWith('send a 2')) throw new Error('no answer');
      return answerTo(path);
    });
    // The expectation is attached before the timers run, so that the rejection already has a
    // handler when it happens.
    const refused = expect(device.commonMsg([1], Bit7)).rejects.toThrow('pulled out');
    const unanswered = device.commonMsg([2], Bit7);
    const answered = device.commonMsg([3], Bit7);
    await vi.runAllTimersAsync();
    await refused;
    expect(await unanswered).toBeUndefined();
    expect((await answered)?.[0]).toBe(1);
  });

  // Spreading the numbers gives an array-like object with indexes; the places up to 64 that are
  // not named become zero.
  const report = (...bytes: number[]) => Uint8Array.from({ ...bytes, length: 64 });
  const page = report(1, 2);
  const nothing = report();
  // `accepted` is the index of the reply that `commonMsg` must give back, and an undefined reply
  // stands for a failed read. After the answer 5, 5 the same bytes are doubted once and believed
  // the second time, hence index 1. The echo 3, 4 is believed only on the last of three attempts,
  // hence index 2.
  test.each<
    [name: string, replies: (Uint8Array | undefined)[], accepted: number | undefined, ExpectedAnswer?]
  >([
    ['an answer', [page], 0],
    ['two lost answers', [undefined, undefined, page], 2],
    ['only lost answers', [undefined, undefined, undefined], undefined],
    ['a short one', [Uint8Array.of(9, 2), page], 1],
    ['one that begins otherwise', [page, report(7, 1)], 1, { hasMark: ([first]) => first === 7 }],
    ['only such ones', [page, page, page], undefined, { hasMark: ([first]) => first === 7 }],
    ['the answer before', [report(5, 5), page], 1],
    ['the same as before, which is true', [report(5, 5), report(5, 5)], 1],
    ['the packet before', [report(3, 4), page], 1],
    ['the packet before, twice', [report(3, 4), report(3, 4), page], 2],
    ['the packet before, which is true', [report(3, 4), report(3, 4), report(3, 4)], 2],
    ['the model id, which was not asked for', [report(0x8f, 0x44, 0x08), page], 1],
    ['what stood there before', [report(5, 5), report(3, 4), report(5, 5)], undefined, { isOptional: true }],
    [
      'one that differs from it in a single byte',
      [report(5, 5, 0, 0, 0, 0, 0, 0, 1)],
      0,
      { isOptional: true },
    ],
    ['what it cannot be', [report(9), page], 1, { isPossible: ([first]) => first !== 9 }],
    ['what it cannot be, and is', [report(9), report(9)], 1, { isPossible: ([first]) => first !== 9 }],
    ['zeros after zeros', [nothing], 0],
    ['zeros after zeros where they do harm', [nothing, page], 1, { doubtsZeros: true }],
  ])('are asked again until it is one: %s', async (name, replies, accepted, expected) => {
    const device = await attach('a');
    // The judge was given this same record. The reply 0x8f, 0x44, 0x08 carries this id with its
    // low byte first, and so counts as an answer to the question for the model id.
    device.deviceType.id = 0x844;
    const read = vi.mocked(DriverClient.readMsg);
    // The name of a case decides which answer came before it. Renaming the two that begin with
    // "zeros" would change what they check.
    const isAfterZeros = name.startsWith('zeros');
    read.mockResolvedValueOnce(isAfterZeros ? nothing : report(5, 5));
    void device.commonMsg([2], Bit7);
    // Makes 3, 4 the last packet sent before the question, so that a reply of 3, 4 is its echo.
    void device.sendMsg([3, 4], Bit7);
    await vi.runAllTimersAsync();
    traffic = [];
    for (const reply of replies) {
      if (reply) read.mockResolvedValueOnce(reply);
      else read.mockRejectedValueOnce(new Error('no answer'));
    }
    const answer = device.commonMsg([1], Bit7, 10, 10, expected);
    await vi.runAllTimersAsync();
    // Compares by identity, so that of two replies with equal bytes the right one must have been
    // taken.
    expect(await answer).toBe(accepted === undefined ? undefined : replies[accepted]);
    // Queued replies bypass the logging mock, so the traffic holds sends alone, one for each
    // attempt.
    expect(traffic).toHaveLength(replies.length);
  });

  test('to a command that does something are read again, and the command is not sent again', async () => {
    const device = await attach('a');
    const read = vi.mocked(DriverClient.readMsg);
    const done = report(7, 1);
    // The answer of the first run is the same as that of the second. For a command `commonMsg`
    // believes a repeat at once, as equal commands may well be answered alike.
    const erase = () =>
      device.commonMsg([7], Bit7, 10, 10, { isCommand: true, hasMark: ([first]) => first === 7 });
    read.mockResolvedValueOnce(done);
    void erase();
    void device.sendMsg([3], Bit7);
    await vi.runAllTimersAsync();
    const send = vi.mocked(DriverClient.sendMsg).mockClear();
    // The answer is late, and the same as to the one before.
    read.mockResolvedValueOnce(report(3)).mockResolvedValueOnce(done);
    // The first read finds 3, which lacks the mark. The second attempt skips the send, waits 100
    // ms and reads the answer.
    const answer = erase();
    await vi.runAllTimersAsync();
    expect([await answer, send.mock.calls.length]).toEqual([done, 1]);
  });

  test('are not asked again after a refusal', async () => {
    const wireless = await attach('bt', 'bt');
    // Refuses every send, so a second attempt would show up as a second call.
    vi.mocked(DriverClient.sendMsg).mockClear().mockRejectedValue(new Error('refused'));
    const refused = expect(wireless.commonMsg([1], Bit7)).rejects.toThrow('refused');
    await vi.runAllTimersAsync();
    await refused;
    expect(DriverClient.sendMsg).toHaveBeenCalledTimes(1);
  });
});

describe('while devices are busy', () => {
  /** When the gate of an object opens. */
  async function openingTime(device: DeviceTransport): Promise<number> {
    // Lets a timer that is already due fire. A busy message with 0 ms shuts the gate until then,
    // and must be seen to open it at 0.
    await vi.advanceTimersByTimeAsync(0);
    while (device.getBlock()) await vi.advanceTimersByTimeAsync(1);
    return Date.now();
  }

  // A new message starts the timer again, but with the longest time asked for since the gate was
  // last open. After 2000 at 0 and 100 at 500 it opens at 500 + 2000 = 2500; with 3000 asked for
  // at 1000 it opens at 4000.
  test.each([
    { name: 'the usual time', messages: [[0, undefined]], Transport: DeviceTransport, opens: 100 },
    { name: 'the time of a slow family', messages: [[0, undefined]], Transport: SlowTransport, opens: 500 },
    { name: 'no time at all', messages: [[0, 0]], Transport: DeviceTransport, opens: 0 },
    {
      name: 'the longest time asked for, from the last message on',
      messages: [
        [0, 2000],
        [500, 100],
      ],
      Transport: DeviceTransport,
      opens: 2500,
    },
    {
      name: 'a longer time asked for later',
      messages: [
        [0, 2000],
        [500, 100],
        [1000, 3000],
      ],
      Transport: DeviceTransport,
      opens: 4000,
    },
  ] as const)('the gate stays shut for $name', async ({ messages, Transport, opens }) => {
    const device = await attach('a', 'usb', Transport);
    for (const [at, time] of messages) {
      await vi.advanceTimersByTimeAsync(at - Date.now());
      busy(time);
    }
    expect(device.getBlock()).toBe(true);
    expect(await openingTime(device)).toBe(opens);
  });

  // Whoever finds the gate shut sleeps for the whole busy time, counted from his own arrival, and
  // then pauses 10 ms. A packet at 1 wakes at 2001 and leaves at 2011. One at 1999 wakes at 3999,
  // long after the gate opened at 2000, and leaves at 4009.
  test.each([
    { arrives: 1, leaves: 2011 },
    { arrives: 1999, leaves: 4009 },
  ])('a packet that comes after $arrives ms leaves after $leaves', async ({ arrives, leaves }) => {
    const device = await attach('a');
    busy(2000);
    await vi.advanceTimersByTimeAsync(arrives);
    void device.sendMsg([1], Bit7);
    await vi.runAllTimersAsync();
    expect(traffic).toEqual([`${leaves} send a 1`]);
  });

  test('a free message opens every gate at once', async () => {
    const device = await attach('a');
    busy(60_000);
    // Clears the timer and the longest time, so nothing of the 60 s remains.
    free();
    void device.sendMsg([1], Bit7);
    await vi.runAllTimersAsync();
    expect(traffic).toEqual(['10 send a 1']);
  });

  test('who waits for his turn looks again, and holds up nobody who need not wait', async () => {
    const device = await attach('a');
    void device.sendMsg([1], Bit7);
    void device.sendMsg([2], Bit7);
    await vi.advanceTimersByTimeAsync(5);
    // The first packet has passed the gate and leaves at 10. The second gets its turn then, finds
    // the gate shut, gives the turn back and sleeps until 1010. The packet by path does not look
    // at the gate, takes the free turn and leaves at 20.
    busy(1000);
    void device.sendMsgByPath([3], Bit7, 'a');
    await vi.runAllTimersAsync();
    expect(traffic).toEqual(['10 send a 1', '20 raw send a 3', '1020 send a 2']);
  });

  test('an answer is not fetched either', async () => {
    const device = await attach('a');
    void device.commonMsg([1], Bit7);
    await vi.advanceTimersByTimeAsync(5);
    // Comes before the send, which goes out at 10 nevertheless. The gate is looked at again
    // between question and answer: the wait ends at 1010, and the read follows 10 ms later.
    busy(1000);
    await vi.runAllTimersAsync();
    expect(traffic).toEqual(['10 send a 1', '1020 read a']);
  });

  test('a dropped object listens no more, and sends nothing to the device, which may be back', async () => {
    const device = await attach('a');
    device.dispose();
    busy();
    expect(device.getBlock()).toBe(false);
    // The gate of a disposed object is open, so the packet gets as far as the send, and it is
    // there that it is rejected.
    const sending = device.sendMsg([1], Bit7).catch(() => 'refused');
    await vi.runAllTimersAsync();
    expect([await sending, traffic]).toEqual(['refused', []]);
  });
});

describe('the pause after a settings write', () => {
  test('is asked of all devices on Windows, and the caller goes on', async () => {
    setCurrentPlatform('win64');
    const written = await attach('a');
    const other = await attach('b');
    // On Windows this only sends a busy message: both objects shut their gates and no time passes.
    await written.vendorSleep(300);
    expect([Date.now(), written.getBlock(), other.getBlock()]).toEqual([0, true, true]);
  });

  test('is waited for by the next packet to that device elsewhere, whoever sends it', async () => {
    const written = await attach('a', 'usb', SlowTransport);
    // Elsewhere the 500 ms are spent inside a turn at the path, which is not awaited here. Packets
    // to that path line up behind it, through another object as well, and the first leaves at 500
    // + 10. The other path has its own queue.
    await written.vendorSleep();
    expect(Date.now()).toBe(0);
    void written.sendMsg([1], Bit7);
    void (await attach('a')).sendMsgByPath([2], Bit7, 'a');
    void (await attach('b')).sendMsg([3], Bit7);
    await vi.runAllTimersAsync();
    expect(traffic).toEqual(['10 send b 3', '510 send a 1', '520 raw send a 2']);
  });
});

describe('the road to the device', () => {
  test('packets wait until it is chosen, and a failed choice ends the wait', async () => {
    // The fault of the failed choice is reported through the console, which is muted here and
    // checked below.
    const faults = vi.spyOn(console, 'error').mockImplementation(() => {});
    vi.spyOn(DriverLauncher, 'getIsUseIOTSDK').mockRejectedValue(new Error('no storage'));
    // Made without `attach`, which would let the choice settle before the shut gate can be seen.
    const device = new DeviceTransport(new DeviceRecord({ devAddr: 'a', connect: 'usb' }));
    devices.push(device);
    expect(device.getBlock()).toBe(true);
    // After a failed choice `isUseIotSDK` stays false, so the packet takes the browser's road,
    // where no such device is connected. The rejection shows that it did leave the queue.
    const sent = expect(device.sendMsg([1], Bit7)).rejects.toThrow('设备未连接');
    await vi.runAllTimersAsync();
    await sent;
    expect(faults).toHaveBeenCalled();
  });

  test('no packet waits longer than for the choice', async () => {
    const device = new DeviceTransport(new DeviceRecord({ devAddr: 'a', connect: 'usb' }));
    devices.push(device);
    void device.sendMsg([1], Bit7);
    await vi.runAllTimersAsync();
    // The packet waits for the choice itself. Were it to sleep the usual 100 ms at a shut gate, it
    // would leave at 110.
    expect(traffic).toEqual(['10 send a 1']);
  });

  // The checksum is 255 minus the byte sum modulo 256. Bytes 1 to 8 add up to 36, which gives 219
  // behind them. In the last case 255.5 and 256 become the bytes 255 and 0 first; the sum 257
  // leaves 1, which gives 254.
  test.each([
    { name: 'Bit7', bytes: [0x8f], checksum: Bit7, packet: [0x8f, 0, 0, 0, 0, 0, 0, 0x70] },
    { name: 'Bit8', bytes: [1, 2, 3, 4, 5, 6, 7, 8], checksum: Bit8, packet: [1, 2, 3, 4, 5, 6, 7, 8, 219] },
    { name: 'None', bytes: [1], checksum: None, packet: [1, 0, 0, 0, 0, 0, 0, 0] },
    {
      name: 'fractions and carries',
      bytes: [255.5, 2, 256],
      checksum: Bit7,
      packet: [255, 2, 0, 0, 0, 0, 0, 254],
    },
  ])('the browser gets the checksum with the packet: $name', async ({ bytes, checksum, packet }) => {
    // Must stand before `attach`, since the constructor already asks for the road.
    vi.spyOn(DriverLauncher, 'getIsUseIOTSDK').mockResolvedValue(false);
    const setFeature = vi.spyOn(hidManager, 'setFeature').mockResolvedValue();
    const device = await attach('key');
    const sent = device.sendMsg(bytes, checksum);
    await vi.runAllTimersAsync();
    expect(await sent).toBe(true);
    expect(setFeature).toHaveBeenCalledWith('key', 0, packet);
  });
});

test('an answer that the browser does not get is asked for again, and a plain read tells of it', async () => {
  vi.spyOn(DriverLauncher, 'getIsUseIOTSDK').mockResolvedValue(false);
  vi.spyOn(hidManager, 'setFeature').mockResolvedValue();
  const getFeature = vi.spyOn(hidManager, 'getFeature').mockImplementation(async () => answerTo('key'));
  const device = await attach('key');
  getFeature.mockRejectedValueOnce(new Error('no answer'));
  const answer = device.commonMsg([1], Bit7);
  await vi.runAllTimersAsync();
  expect((await answer)?.[0]).toBe(3);
  // On the browser's road `read` passes a failure on, and only `commonMsg` turns it into another
  // attempt. On the service's road the same failure would give undefined.
  getFeature.mockRejectedValueOnce(new Error('no answer'));
  const refused = expect(device.readMsg()).rejects.toThrow('no answer');
  await vi.runAllTimersAsync();
  await refused;
});

describe('the id of a device', () => {
  const ask = async (device: DeviceTransport) => {
    const id = device.whoAmI();
    await vi.runAllTimersAsync();
    return id;
  };
  const toasts: string[] = [];
  // Registered once for the whole group, so the cases share one array, and each empties it in
  // place.
  registerToastView(({ message }) => toasts.push(message));

  // The id is read from bytes 1 to 4, low byte first and unsigned: 0x44, 0x08, 1, 0x80 give
  // 0x80010844. When nothing is read, `commonMsg` uses up its three attempts and the outer loop
  // stops at once, so there are 3 questions and not 9.
  test.each([
    { name: 'an echo', reply: [0x8f, 0x44, 0x08, 1, 0x80], id: 0x80010844, questions: 1, toasts: 0 },
    { name: 'another byte', reply: [1, 2, 3, 4, 5], id: undefined, questions: 3, toasts: 0 },
    { name: 'zeros', reply: [0, 0, 0, 0, 0], id: undefined, questions: 3, toasts: 1 },
    { name: 'nothing', reply: undefined, id: undefined, questions: 3, toasts: 0 },
  ])('a reply that begins with $name', async (row) => {
    toasts.length = 0;
    const device = await attach('a');
    // Replies are windows into larger buffers.
    const reply = row.reply && Uint8Array.from({ ...[9, 9, 9, ...row.reply], length: 67 }).subarray(3);
    vi.mocked(DriverClient.readMsg).mockImplementation(
      async () => reply ?? Promise.reject(new Error('gone')),
    );
    // The reply starts at byte 3 of its buffer. An id read without the view's offset would take in
    // the nines in front.
    expect(await ask(device)).toBe(row.id);
    expect(traffic).toHaveLength(row.questions);
    expect(toasts).toHaveLength(row.toasts);
  });

  test('is known of the audio device without a question', async () => {
    // `attach` sets other ids, so the record is built here with a pair from the audio filters. The
    // answer -2 cannot be mistaken for an id read from a device, as those are unsigned.
    const record = new DeviceRecord({ devAddr: 'a', connect: 'usb', vid: 0x1238, pid: 0x17b8 });
    const device = new DeviceTransport(record);
    devices.push(device);
    expect(await ask(device)).toBe(-2);
    expect(traffic).toEqual([]);
  });
});
