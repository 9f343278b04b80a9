/*
 * Checks how the launcher finds or starts the driver service, when it opens the streams, and how
 * the choice between service and no service is made. The stream openers of `DriverClient` are
 * replaced by spies, so counting their calls shows whether a launch went through, and the
 * callbacks handed to them can be called by hand. Time is faked from zero, so `Date.now()` reads
 * as the milliseconds since the start of the test. Spies, stubs, the stored switch and the
 * registered starter outlive a test unless the hooks take them back.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { LocalStorageUtil, WebLoaclKey } from '../common';
import { DriverClient } from './driver_client';
import { DriverLauncher, type DriverStarter, registerDriverStarter } from './driver_launcher';
import { isServiceWanted } from './service_choice';

const running = { version: '217', timeStamp: '' };

beforeEach(() => {
  vi.useFakeTimers({ now: 0 });
  vi.spyOn(DriverClient, 'changeWirelessLoopStatus').mockResolvedValue(true);
  vi.spyOn(DriverClient, 'watchDevList').mockReturnValue();
  vi.spyOn(DriverClient, 'watchVender').mockReturnValue();
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
  vi.useRealTimers();
  // The stored switch takes part in `isServiceWanted`, so one left behind would decide the outcome
  // of later tests.
  LocalStorageUtil.removeLocalStorage(WebLoaclKey.IOTSwitch);
});

// Looks come 100 milliseconds apart, from 0 to 500, which makes six. Five silent ones still leave
// the look at 500 to succeed; a sixth silent one ends the launch at that same moment.
describe('a launch', () => {
  test.each([
    { name: 'finds a running service at once', silentLooks: 0, result: true, time: 0 },
    { name: 'finds a service that starts slowly', silentLooks: 5, result: true, time: 500 },
    { name: 'gives up after half a second', silentLooks: 6, result: false, time: 500 },
  ])('$name', async ({ silentLooks, result, time }) => {
    const isServiceRunning = vi.spyOn(DriverClient, 'isServiceRunning').mockResolvedValue(true);
    for (let look = 0; look < silentLooks; look += 1) isServiceRunning.mockResolvedValueOnce(false);
    // The time is taken when the launch settles, because `runAllTimersAsync` may move the clock
    // further.
    const launch = DriverLauncher.autoConnect().then((answer) => ({ ...answer, time: Date.now() }));
    // The second caller has to join the launch under way. With looks of his own the silent answers
    // would be used up in pairs, five of them by 200 instead of 500, and the streams would be
    // opened twice.
    const secondCaller = DriverLauncher.autoConnect();
    await vi.runAllTimersAsync();
    expect(await launch).toEqual({ result, time });
    expect(await secondCaller).toEqual({ result });
    expect(DriverClient.watchDevList).toHaveBeenCalledTimes(result ? 1 : 0);
    expect(DriverClient.watchVender).toHaveBeenCalledTimes(result ? 1 : 0);
  });
});

test('when the streams have given up, they are opened again as soon as the service answers', async () => {
  vi.spyOn(DriverClient, 'isServiceRunning').mockResolvedValue(true);
  const getIotVersion = vi.spyOn(DriverClient, 'getIotVersion').mockResolvedValue(running);
  const told: string[] = [];
  await DriverLauncher.autoConnect((status) => told.push(`${Date.now()} ${status}`));
  // Takes the status callbacks that the launcher passed to the spies, so that the test can play
  // the part of the streams.
  const [tellDevices] = vi.mocked(DriverClient.watchDevList).mock.lastCall!;
  const [tellNotifications] = vi.mocked(DriverClient.watchVender).mock.lastCall!;
  // The first question after the failure finds no service and the second finds one, which brings
  // the clock to 6000. Only then is the list watched a second time.
  getIotVersion.mockResolvedValueOnce(undefined);
  // Nobody would ever take this back: a sound stream of notifications may stay silent.
  tellNotifications!('reconnecting');
  tellNotifications!('reconnect_failed');
  tellDevices!('reconnect_failed');
  await vi.runAllTimersAsync();
  expect(told).toEqual(['0 reconnect_failed']);
  expect(DriverClient.watchDevList).toHaveBeenCalledTimes(2);
  expect(Date.now()).toBe(6000);
});

describe('the driver service is used', () => {
  const mac = 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7)';
  const windows = 'Mozilla/5.0 (Windows NT 10.0; Win64; x64)';
  // A row without `wanted` stores no choice, which is not the same as false: on macOS with
  // `hasService` the first gives true and the second false. The Windows rows share one user agent,
  // except for Windows 7, so there the hint decides: 13.0.0 follows the choice, 8.0.0 uses the
  // service against it.
  test.each([
    { name: 'Linux', agent: 'Mozilla/5.0 (X11; Linux x86_64)', wanted: false, used: true },
    { name: 'macOS when wanted', agent: mac, wanted: true, used: true },
    { name: 'macOS when not wanted', agent: mac, wanted: false, used: false },
    { name: 'Windows when wanted', agent: windows, hint: '13.0.0', wanted: true, used: true },
    { name: 'Windows when not wanted', agent: windows, hint: '13.0.0', wanted: false, used: false },
    {
      name: 'an older Windows that hides behind a newer name',
      agent: windows,
      hint: '8.0.0',
      wanted: false,
      used: true,
    },
    { name: 'macOS when it comes with the page', agent: mac, hasService: true, used: true },
    {
      name: 'macOS when it comes and is not wanted',
      agent: mac,
      hasService: true,
      wanted: false,
      used: false,
    },
    { name: 'macOS without a choice', agent: mac, used: false },
    { name: 'Windows when it comes with the page', agent: windows, hasService: true, used: true },
    { name: 'Windows without hints', agent: windows, wanted: false, used: false },
    {
      name: 'Windows 7',
      agent: 'Mozilla/5.0 (Windows NT 6.1; WOW64)',
      hint: '0.1.0',
      wanted: false,
      used: false,
    },
  ])('on $name: $used', async ({ agent, hint, hasService, wanted, used }) => {
    // Without a hint `userAgentData` is undefined, as in browsers that do not offer it.
    const userAgentData = hint && { getHighEntropyValues: async () => ({ platformVersion: hint }) };
    vi.stubGlobal('navigator', { userAgent: agent, userAgentData });
    if (hasService) vi.stubEnv('HAS_DRIVER_SERVICE', 'true');
    if (wanted !== undefined) LocalStorageUtil.setLocalStorage(WebLoaclKey.IOTSwitch, wanted);
    expect(await isServiceWanted()).toBe(used);
  });
});

test('the way to the devices stays as it was at the start, whatever another tab chooses', async () => {
  const way = await DriverLauncher.getIsUseIOTSDK();
  // On macOS the stored choice decides, whereas Linux would ignore it. So the opposite choice
  // surely turns `isServiceWanted` round, while the launcher must keep its first answer.
  vi.stubGlobal('navigator', { userAgent: 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7)' });
  LocalStorageUtil.setLocalStorage(WebLoaclKey.IOTSwitch, !way);
  expect(await isServiceWanted()).toBe(!way);
  expect(await DriverLauncher.getIsUseIOTSDK()).toBe(way);
});

describe('in the desktop program', () => {
  const start = vi.fn<DriverStarter>();
  beforeEach(() => {
    start.mockClear();
    registerDriverStarter(start);
  });
  // The starter is kept outside the test, and later launches would go through it if it stayed
  // registered.
  afterEach(() => registerDriverStarter(undefined));

  test('the service is started there, again and again until that has worked', async () => {
    start.mockResolvedValueOnce(false).mockResolvedValueOnce(false).mockResolvedValueOnce(true);
    // Resolves although the faked clock has not moved: the caller hears of the first attempt, and
    // the two others follow by timer.
    expect(await DriverLauncher.autoConnect()).toEqual({ result: false });
    expect(DriverClient.watchDevList).not.toHaveBeenCalled();
    await vi.runAllTimersAsync();
    expect(start).toHaveBeenCalledTimes(3);
    expect(DriverClient.watchDevList).toHaveBeenCalledTimes(1);
  });

  // The first error reaches the caller. The second comes from a later attempt that nobody awaits,
  // and it must not end the series before the third succeeds.
  test('what the user has to mend is tried again until he has', async () => {
    start.mockRejectedValueOnce(new Error('port taken')).mockRejectedValueOnce(new Error('port taken'));
    start.mockResolvedValueOnce(true);
    await expect(DriverLauncher.autoConnect()).rejects.toThrow('port taken');
    await vi.runAllTimersAsync();
    expect(start).toHaveBeenCalledTimes(3);
    expect(DriverClient.watchDevList).toHaveBeenCalledTimes(1);
  });
});
