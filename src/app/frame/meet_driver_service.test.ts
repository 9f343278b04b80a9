/*
 * Runs `meetDriverService` against a faked service, with fake timers, and records each launch,
 * look and read in `done`. The order in that list is the point: the user may be read only after a
 * launch that worked.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { DriverClient, SessionStore } from '../../driver_link';
import { appStore } from '../../store';
import { meetDriverService } from './meet_driver_service';

// The brand of a user is compared in the desktop shell alone, so the test has to run as one. The
// rest of the module stays real.
vi.mock('../../common', async (original) => ({ ...(await original<object>()), isDesktopShell: true }));

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('the user is read when the launched service answers, and one of another brand is not taken', async () => {
  vi.useFakeTimers();
  const done: string[] = [];
  const user = { id: 7, name: 'Ana', gender: 'female', email: 'ana@example.com', company: 'Lirma' };
  // The call under way is counted already, so the first two launches fail and the third succeeds.
  const launch = vi.spyOn(appStore, 'handleAutoConnectDevice').mockImplementation(async () => {
    done.push('launch');
    return { openIotResult: launch.mock.calls.length > 2, errMsg: '', openIotErrMsg: '' };
  });
  // What answers after the second launch is another user's service.
  vi.spyOn(DriverClient, 'isServiceRunning').mockImplementation(async () => done.push('look') > 3);
  vi.spyOn(DriverClient, 'getIotVersion').mockResolvedValue({ version: '218', timeStamp: '' });
  const read = vi.spyOn(SessionStore, 'getSessionUser').mockImplementation(async () => {
    done.push('read');
    return [user];
  });
  await SessionStore.setUserSessionPath(['session']);
  appStore.showInstallIotGuide = true;

  void meetDriverService();
  // The service is not awaited above: its pauses of 3000 ms pass only when the fake clock is run
  // here.
  await vi.runAllTimersAsync();
  // The looks are entries 2, 3 and 4, and only a length above 3 counts as running, so the third
  // look ends the first wait. After the second launch one look is enough.
  expect(done).toEqual(['launch', 'look', 'look', 'look', 'launch', 'look', 'launch', 'read']);
  expect(appStore.currentUser).toEqual(user);
  expect(appStore.showInstallIotGuide).toBe(false);

  // Three launches are counted by now, so the fourth works at once and no look is needed.
  read.mockResolvedValue([{ ...user, company: 'tessavik' }]);
  void meetDriverService();
  await vi.runAllTimersAsync();
  // The user of the first run is cleared, not kept.
  expect(appStore.currentUser).toBeUndefined();
});
