/*
 * Checks the comparison of driver service versions and the three ways in which the page acts on
 * it: the request for a comparison, the silent look at the start, and the search page. The
 * service's answer and the expected version are mocked. The outcome is read from the store's
 * prompt flags and from the toast messages collected in one list, which is emptied before each
 * test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { DriverClient, toastRequests } from '../../driver_link';
import { appStore } from '../../store';
import {
  askForNewerDriverService,
  checkIotUpdate,
  compareIotVersions,
  silencePrompt,
} from './driver_service_version';

const told: unknown[] = [];
toastRequests.subscribe(({ message }) => void told.push(message));

beforeEach(() => {
  // Emptied in place, because the subscription above goes on writing into this same array.
  told.length = 0;
  localStorage.clear();
  Object.assign(appStore, { isUseIotSDK: true, showDownloadIotPrompt: false });
});

// A leading "v" is dropped, so "v215" equals 215. An empty version counts as 0 and is thus too
// old, while "beta" gives NaN, on which nothing is said or offered. Without an expected version
// there is only the error toast.
test.each([
  { running: '214', expected: '215', toast: undefined, isOffered: true },
  { running: 'v215', expected: '215', toast: '当前IOT版本为最新无需升级', isOffered: false },
  { running: '', expected: 'v215', toast: undefined, isOffered: true },
  { running: 'beta', expected: '215', toast: undefined, isOffered: false },
  { running: '215', expected: undefined, toast: '获取不到版本', isOffered: false },
])('a service $running where $expected is needed', async ({ running, expected, toast, isOffered }) => {
  appStore.webClientIotVersionFromIotConnector = running;
  vi.spyOn(appStore, 'getServerIotVersion').mockResolvedValue(expected);
  expect(await compareIotVersions()).toBe(isOffered);
  expect([told[0], appStore.showDownloadIotPrompt]).toEqual([toast, isOffered]);
});

test('the start tells of an old service, until it is newer, but not for a month after the user has asked for quiet', async () => {
  vi.useFakeTimers({ now: Date.UTC(2026, 0, 1) });
  vi.spyOn(appStore, 'getServerIotVersion').mockResolvedValue('215');
  appStore.webClientIotVersionFromIotConnector = '200';
  // Quiet lasts 30 days from 1 January. On the 30th 29 days have passed and nothing is told, on
  // the 32nd 31 have. The quiet case must come first, since the loop does not reset the prompt.
  for (const { day, isTold } of [
    { day: 30, isTold: false },
    { day: 32, isTold: true },
  ]) {
    vi.setSystemTime(Date.UTC(2026, 0, 1));
    silencePrompt(true);
    vi.setSystemTime(Date.UTC(2026, 0, day));
    await askForNewerDriverService();
    expect(appStore.showDownloadIotPrompt).toBe(isTold);
  }
  // The prompt is still open for a version that is too low, and an equal version is enough to
  // withdraw it.
  appStore.webClientIotVersionFromIotConnector = '215';
  await askForNewerDriverService();
  expect(appStore.showDownloadIotPrompt).toBe(false);
  vi.useRealTimers();
});

test('the search page leads through the installation also when the service has ended since the start', async () => {
  // The version remembered from the start is good enough, but the fresh question finds no service
  // and must win over it.
  appStore.webClientIotVersionFromIotConnector = '215';
  vi.spyOn(DriverClient, 'getIotVersion').mockResolvedValue(undefined);
  await checkIotUpdate();
  expect([told, appStore.showInstallIotGuide]).toEqual([[], true]);
});
