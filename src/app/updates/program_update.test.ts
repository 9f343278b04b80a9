/*
 * Runs updateApp against a faked cloud and desktop shell, and checks the toasts told, the
 * arguments of the installation and whether the program is relaunched. Toasts are recorded in told
 * under their text keys. Fake timers stand in for the three seconds before the relaunch, so a test
 * that gets that far has to advance them. The last test covers updateAlone, which lets one update
 * run at a time.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type ApiResult, type AppVersionInfo, type IotVersionInfo, UpdateApi } from '../../cloud';
import { type DirectToast, registerToastView } from '../../driver_link';
import { getStrings } from '../../JSON';
import { appStore } from '../../store';
import { frameState } from '../frame/frame_state';
import { appVersions } from '../shell/build_settings';
import { updateApp } from './program_update';
import { updateAlone } from './update_work';

const response = { status: 200 };
/**
 * Passes each version check against the installed 1.0.5: 1.1.0 counts as 101000 and is above
 * 100005, while the lowest version 1.0.0 counts as 100000 and is not.
 */
const newer: ApiResult<AppVersionInfo> = {
  errCode: 0,
  data: { version_str: '1.1.0', lowest_version_str: '1.0.0', file_path: 'program.zip' },
  response,
};
const drivers = (iot_driver_version_str: string): ApiResult<IotVersionInfo> => ({
  errCode: 0,
  data: { iot_driver_version_str, file_path: 'driver' },
});
/**
 * Has the same errCode -1 as the refusal in the first table, but no response: this one is told as
 * an error, the refusal as "already up to date".
 */
const noAnswer: ApiResult<never> = { errCode: -1, errMsg: '网络连接失败' };

/**
 * Narrows the reverse lookup of keyOf to these keys, so that another key with the same text cannot
 * be reported in their place.
 */
const texts = [
  '网络连接失败',
  '驱动已经是最新版本无需更新',
  '当前驱动过低无法进行更新',
  '当前驱动版本为最新无需升级',
  '驱动未拖到Applications目录下无法进行更新',
  '驱动升级成功将自动重启',
  '升级失败无法获取升级数据',
];
let told: string[];
const relaunch = vi.fn();
const stay = vi.fn();
const upgrade = vi.spyOn(UpdateApi, 'upgradeSoftware');
const askProgram = vi.spyOn(UpdateApi, 'getAppVersion');
const askDriver = vi.spyOn(UpdateApi, 'getIotVersion');

// Sets the case where all goes well, with a newer program, no answer about the driver service and
// a successful installation; each test changes only what it is about. The answers have to be set
// anew each time, because clearAllMocks forgets the calls but not an implementation such as the
// one of the failure test.
beforeEach(() => {
  vi.useFakeTimers();
  Object.assign(appVersions, { APPVersion: '1.0.5', IOTVersion: '218', IOTMacVersion: '300' });
  vi.stubGlobal('desktopShell', { programFolder: '/home/me/program', relaunch, stay });
  told = [];
  registerToastView(({ type, message }: DirectToast) => void told.push(`${type}: ${keyOf(message)}`));
  askProgram.mockResolvedValue(newer);
  askDriver.mockResolvedValue(noAnswer);
  upgrade.mockResolvedValue(true);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.clearAllMocks();
  sessionStorage.clear();
});

/** Whether the texts are there depends on who has loaded them. */
const keyOf = (message: string) =>
  Object.entries(getStrings()).find(([key, text]) => text === message && texts.includes(key))?.[0] ?? message;

/**
 * Starts the update first and awaits it last: awaiting it at once would hang in the sleep before
 * the relaunch, since fake time moves only when it is advanced.
 */
async function update(): Promise<void> {
  const done = updateApp();
  await vi.advanceTimersByTimeAsync(3000);
  await done;
}
const offer = (data: Partial<AppVersionInfo>) => ({ ...newer, data: { ...newer.data!, ...data } });

test.each([
  { answer: noAnswer, toast: 'error: 网络连接失败' },
  { answer: { errCode: -1, errMsg: 'none', response }, toast: 'info: 驱动已经是最新版本无需更新' },
  { answer: offer({ lowest_version_str: '1.0.6' }), toast: 'warning: 当前驱动过低无法进行更新' },
  { answer: offer({ version_str: '1.0.5' }), toast: 'info: 当前驱动版本为最新无需升级' },
])('nothing is installed: $toast', async ({ answer, toast }) => {
  askProgram.mockResolvedValue(answer);
  await update();
  expect(told).toEqual([toast]);
  expect(upgrade).not.toHaveBeenCalled();
});

test('on a Mac only a program in the folder of the applications is updated', async () => {
  // Only the user agent has to change: the program folder from beforeEach already lies outside
  // /Applications/.
  vi.stubGlobal('navigator', { userAgent: 'Macintosh; Intel Mac OS X 10_15_7' });
  await update();
  expect(told).toEqual(['error: 驱动未拖到Applications目录下无法进行更新']);
  expect(askProgram).not.toHaveBeenCalled();
});

// Digits alone are compared: 'v2.19' becomes 219 and is above the installed 218, while '218' is
// equal and therefore left out.
test.each([
  { name: 'a newer driver service comes along', answer: drivers('v2.19'), isTaken: true },
  { name: 'the same one does not', answer: drivers('218'), isTaken: false },
  { name: 'the program comes alone without an answer', answer: noAnswer, isTaken: false },
])('$name, and the program starts anew', async ({ answer, isTaken }) => {
  askDriver.mockResolvedValue(answer);
  await update();
  // The version goes along as the server wrote it, with its letter and dot, and not as the digits
  // used for comparing.
  const driver = isTaken ? { path: 'driver', serverVersion: 'v2.19' } : undefined;
  expect(upgrade).toHaveBeenCalledWith('win', 'program.zip', driver, expect.any(Function));
  expect(told).toEqual(['success: 驱动升级成功将自动重启']);
  expect(relaunch).toHaveBeenCalledOnce();
});

test('whoever has unsaved work is asked before it is lost', async () => {
  const hasUnsavedWork = vi.spyOn(appStore, 'hasUnsavedWork').mockReturnValue(true);
  await updateAlone(updateApp);
  // Nothing was installed, and stay was called once without arguments.
  expect([upgrade.mock.calls, stay.mock.calls]).toEqual([[], [[]]]);
  // Consents to the loss, which starts a second run through updateAlone. It gets its place because
  // the first run ended with the question and freed it.
  frameState.endInQuestion?.();
  await vi.advanceTimersByTimeAsync(3000);
  expect(relaunch).toHaveBeenCalledOnce();
  hasUnsavedWork.mockRestore();
});

test('after a failure the program goes on, and warns of a lost driver service again', async () => {
  upgrade.mockImplementation(async () => {
    // Looked at inside the installation, because the key is there only while it runs: a failure
    // has removed it by the time update returns.
    expect(sessionStorage.getItem('appUpPath')).toBe('program.zip');
    return false;
  });
  await update();
  expect(told).toEqual(['error: 升级失败无法获取升级数据']);
  expect(sessionStorage.getItem('appUpPath')).toBeNull();
  expect(relaunch).not.toHaveBeenCalled();
});

test('there is one update at a time, of whatever it is', async () => {
  const firmware = vi.fn(async () => {});
  const done = updateAlone(updateApp);
  // Refused without any waiting, because the first updateAlone marks itself busy before its first
  // await.
  await updateAlone(firmware);
  expect(firmware).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(3000);
  await done;
  await updateAlone(firmware);
  expect(firmware).toHaveBeenCalledOnce();
});
