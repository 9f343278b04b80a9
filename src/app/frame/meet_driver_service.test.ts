import { afterEach, expect, test, vi } from 'vitest';
import { DriverClient, SessionStore } from '../../driver_link';
import { appStore } from '../../store';
import { meetDriverService } from './meet_driver_service';

vi.mock('../../common', async (original) => ({ ...(await original<object>()), isDesktopShell: true }));

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('the user is read when the launched service answers, and one of another brand is not taken', async () => {
  vi.useFakeTimers();
  const done: string[] = [];
  const user = { id: 7, name: 'Ana', gender: 'female', email: 'ana@example.com', company: 'Lirma' };
  const launch = vi.spyOn(appStore, 'handleAutoConnectDevice').mockImplementation(async () => {
    done.push('launch');
    return { openIotResult: launch.mock.calls.length > 1, errMsg: '', openIotErrMsg: '' };
  });
  vi.spyOn(DriverClient, 'getIotVersion').mockImplementation(async () => {
    const answers = done.push('ask') > 3;
    return answers ? { version: '218', timeStamp: '' } : undefined;
  });
  const read = vi.spyOn(SessionStore, 'getSessionUser').mockImplementation(async () => {
    done.push('read');
    return [user];
  });
  await SessionStore.setUserSessionPath(['session']);
  appStore.showInstallIotGuide = true;

  void meetDriverService();
  await vi.runAllTimersAsync();
  expect(done).toEqual(['launch', 'ask', 'ask', 'ask', 'launch', 'ask', 'read']);
  expect(appStore.currentUser).toEqual(user);
  expect(appStore.showInstallIotGuide).toBe(false);

  read.mockResolvedValue([{ ...user, company: 'tessavik' }]);
  void meetDriverService();
  await vi.runAllTimersAsync();
  expect(appStore.currentUser).toBeUndefined();
});
