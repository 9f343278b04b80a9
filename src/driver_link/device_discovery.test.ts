import { afterEach, describe, expect, test, vi } from 'vitest';
import { soon } from '../../tests/support/soon';
import { loadModel } from '../catalogue';
import type { DeviceRecord } from './device_records';
import { beginRest, letRest } from './device_rest';
import { DriverClient } from './driver_client';
import { deviceListEvents, devicePowerEvents, deviceSupportErrors } from './event_buses';
import { type DangleCommon, Device, DeviceType, type WJDev } from './gen/driver';
import * as reportCalls from './report_calls';

vi.mock('../catalogue', async (importOriginal) => {
  const original = await importOriginal<typeof import('../catalogue')>();
  const row = {
    vid: 0x3151,
    pid: 0x4444,
    name: 'board',
    displayName: 'Board',
    type: 'keyboard',
    company: 'tessavik',
  };
  const models = [1, 2, 0x2345].map((id) => ({ ...row, id }));
  const receiver = { ...row, id: 0x1234, type: 'dongle' };
  const ofOtherBrand = { ...row, id: 77, company: 'ruvo' };
  const deviceCatalogue = [...models, receiver, ofOtherBrand, ...original.bootHelpRows];
  return { ...original, deviceCatalogue, loadModel: vi.fn(async () => {}) };
});
vi.mock('./report_calls', { spy: true });

const direct = (id: number, path: string, fields: Partial<Device> = {}): WJDev => ({
  oneofDev: {
    oneofKind: 'dev',
    dev: Device.create({ id, path, vid: 1, pid: 1, battery: 90, isOnline: true, ...fields }),
  },
});

const online = (battery: number, isOnline = true) =>
  ({ dangleDev: { oneofKind: 'status', status: { battery, isOnline } } }) as const;
const noState = { dangleDev: { oneofKind: 'empty', empty: {} } } as const;

const receiver = (fields: Partial<DangleCommon>): WJDev => ({
  oneofDev: {
    oneofKind: 'dangleCommonDev',
    dangleCommonDev: { path: 'r', keyboardId: 0, mouseId: 0, vid: 0x3151, pid: 0x4011, ...fields },
  },
});
const bluetooth = { vid: 0x3151, pid: 0x5027 };
const receiverWithId = { vid: 0x3151, pid: 0x5007 };

let events: string[] = [];
const name = ({ id, devAddr }: DeviceRecord) => `${id}@${devAddr}`;
deviceListEvents.subscribe(({ type, deviceType, battery }) => {
  events.push(`${type} ${name(deviceType)} ${battery ?? '-'}`);
});
devicePowerEvents.subscribe(({ type, deviceType, battery }) => {
  events.push(`${type} ${name(deviceType)} ${battery}`);
});
deviceSupportErrors.subscribe(({ errMsg }) => events.push(errMsg));

afterEach(async () => {
  vi.useRealTimers();
  await list();
  vi.restoreAllMocks();
});

/** What the page tells when the service lists these devices. */
async function list(...devices: WJDev[]): Promise<string[]> {
  events = [];
  DriverClient.devlistList = devices;
  await DriverClient.findSupportDev();
  return events;
}

describe('the first list with', () => {
  test.each([
    { name: 'a cable', device: direct(1, 'a'), tells: ['add 1@a 90'] },
    { name: 'a notification channel', device: direct(1, 'a', { devType: DeviceType.XRLVender }), tells: [] },
    { name: 'Bluetooth', device: direct(1, 'a', bluetooth), tells: ['add 1@a 90'] },
    { name: 'Bluetooth, asleep', device: direct(1, 'a', { ...bluetooth, isOnline: false }), tells: [] },
    {
      name: 'peers of a receiver',
      device: receiver({ keyboard: online(80), keyboardId: 0x12345, mouse: online(70), mouseId: 2 }),
      tells: ['add 9029@r 80', 'add 2@r 70'],
    },
    {
      name: 'peers without state or id',
      device: receiver({ keyboard: noState, keyboardId: 1, mouse: online(70), mouseId: 0 }),
      tells: [],
    },
    { name: 'an unknown model', device: direct(555, 'a'), tells: ['存在不支持的设备'] },
    { name: 'a model of another brand', device: direct(77, 'a'), tells: [] },
  ])('$name', async ({ device, tells }) => {
    expect(await list(device)).toEqual(tells);
  });
});

test('devices come once, tell of sleep in between when they are wireless, and go', async () => {
  const wired = direct(1, 'a');
  const wireless = (isOnline: boolean) => direct(2, 'b', { ...bluetooth, isOnline, battery: 60 });
  expect(await list(wired, wireless(true))).toEqual(['add 1@a 90', 'add 2@b 60']);
  expect(await list(wired, wireless(false))).toEqual(['sleep 2@b 60']);
  expect(await list(wireless(true), wired)).toEqual(['wake 2@b 60']);
  expect(await list(direct(2, 'a'))).toEqual(['remove 1@a -', 'remove 2@b -', 'add 2@a 90']);
  DriverClient.removeDevice(2, 'a');
  expect(events.at(-1)).toBe('remove 2@a -');
  expect(await list(direct(2, 'a'))).toEqual(['add 2@a 90']);
});

test('who asks for the devices gets them also while attachment is off', async () => {
  DriverClient.HIDAttachSwich(false);
  expect(await list(direct(1, 'a'))).toEqual(['add 1@a 90']);
  DriverClient.HIDAttachSwich(true);
});

test('a device waits while the data of its model cannot be had, and then comes by itself', async () => {
  vi.mocked(loadModel).mockRejectedValueOnce(new Error('The server is gone.'));
  expect(await list(direct(1, 'a'), direct(2, 'b'))).toEqual(['add 2@b 90']);
  await soon(() => expect(events).toEqual(['add 2@b 90', 'add 1@a 90']));
});

test('a device in upgrade mode comes once, under the id of its row', async () => {
  const booting = direct(-1, 'a', { pid: 0x402a, devType: DeviceType.XRLBoot });
  expect(await list(booting)).toEqual(['存在不支持的设备', 'add -110@a 90']);
  expect(await list(booting)).toEqual(['存在不支持的设备']);
  expect(await list(direct(1, 'a'))).toEqual(['remove -110@a -', 'add 1@a 90']);
});

describe('a receiver that is a device of its own', () => {
  test.each([
    {
      name: 'its id',
      read: async () => Uint8Array.of(0xf1, 0x34, 0x12),
      tells: ['add 4660@r 100', 'add 1@a 90'],
    },
    { name: 'something else', read: async () => Uint8Array.of(0, 0x34, 0x12), tells: ['add 1@a 90'] },
    { name: 'nothing', read: async () => Promise.reject(new Error('no answer')), tells: ['add 1@a 90'] },
  ])('answers $name', async ({ read, tells }) => {
    vi.mocked(reportCalls.sendRawMsg).mockResolvedValue(true);
    vi.mocked(reportCalls.readRawMsg).mockImplementation(read);
    expect(await list(receiver(receiverWithId), direct(1, 'a'))).toEqual(tells);
  });
});

test('a receiver that has told its id stays, and is asked again only after it was gone', async () => {
  vi.mocked(reportCalls.sendRawMsg).mockResolvedValue(true);
  const read = vi.mocked(reportCalls.readRawMsg);
  read.mockRejectedValueOnce(new Error('lost')).mockResolvedValueOnce(Uint8Array.of(0xf1, 0x34, 0x12));
  read.mockRejectedValue(new Error('lost'));
  expect(await list(receiver(receiverWithId))).toEqual(['add 4660@r 100']);
  expect(await list(receiver(receiverWithId), direct(1, 'a'))).toEqual(['add 1@a 90']);
  expect(await list()).toEqual(['remove 4660@r -', 'remove 1@a -']);
  expect(await list(receiver(receiverWithId))).toEqual([]);
});

test('a receiver that is slow holds up no other device, and comes when it has answered', async () => {
  let answer = (_: Uint8Array) => {};
  const late = new Promise<Uint8Array>((resolve) => {
    answer = resolve;
  });
  vi.mocked(reportCalls.sendRawMsg).mockResolvedValue(true);
  vi.mocked(reportCalls.readRawMsg).mockReturnValue(late);
  expect(await list(receiver(receiverWithId), direct(1, 'a'))).toEqual(['add 1@a 90']);
  answer(Uint8Array.of(0xf1, 0x34, 0x12));
  await soon(() => expect(events).toEqual(['add 1@a 90', 'add 4660@r 100']));
});

test('what a receiver is asked late begins the rest of the devices behind it', async () => {
  vi.useFakeTimers();
  beginRest('r');
  await vi.advanceTimersByTimeAsync(1000);
  vi.mocked(reportCalls.sendRawMsg).mockResolvedValue(true);
  vi.mocked(reportCalls.readRawMsg).mockResolvedValue(Uint8Array.of(0xf1, 0x34, 0x12));
  const listed = list(receiver(receiverWithId));
  await vi.advanceTimersByTimeAsync(10);
  expect(await listed).toEqual(['add 4660@r 100']);
  const rested = vi.fn();
  void letRest('r', 10).then(rested);
  await vi.advanceTimersByTimeAsync(9);
  expect(rested).not.toHaveBeenCalled();
  await vi.runAllTimersAsync();
  expect(rested).toHaveBeenCalled();
});

test('updates run one after another, and the newest list is the last', async () => {
  vi.mocked(reportCalls.sendRawMsg).mockResolvedValue(true);
  vi.mocked(reportCalls.readRawMsg).mockResolvedValue(Uint8Array.of(0xf1, 0x34, 0x12));
  const older = list(receiver(receiverWithId), direct(1, 'a'));
  const skipped = list(direct(1, 'a'));
  const newest = list(direct(2, 'b'));
  await Promise.all([older, skipped, newest]);
  expect(DriverClient.insertList.map(({ id }) => id)).toEqual([2]);
});
