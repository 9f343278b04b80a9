/*
 * Drives the close button, the tray and the middle button against a recording shell, and checks in
 * `done` what the page asked of it, in order. The driver call and the wait for changes are mocked,
 * and the clock stands still until a test advances it, so slow and hanging cases take no real
 * time. Only the first test calls `receiveData`: the bridge remembers in a module variable that it
 * listens, so a second shell would get no listeners.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { DriverClient, hasGivenWay } from '../../driver_link';
import { appStore } from '../../store';
import { untilChangesAreWritten } from '../../sync';
import { frameState } from '../frame/frame_state';
import { ShellBridge, toggleMaximized } from './shell_bridge';
import { recordingShell } from './test_support/recording_shell';

// The wait for changes resolves at once unless a test replaces it; the rest of the module stays
// real.
vi.mock('../../sync', async (load) => ({
  ...(await load<object>()),
  untilChangesAreWritten: vi.fn(async () => {}),
}));

vi.mock('../../driver_link', async (load) => ({
  ...(await load<object>()),
  hasGivenWay: vi.fn(() => false),
}));

beforeEach(() => {
  vi.useFakeTimers({ now: 0 });
  localStorage.clear();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

test('the tray gets its name once, and its "exit" ends the program if nothing is lost by it', async () => {
  const stop = vi.spyOn(DriverClient, 'changeWirelessLoopStatus').mockReturnValue(new Promise(() => {}));
  const { done, listeners } = recordingShell({ companyConfig: { displayName: 'Lirma' } });
  ShellBridge.receiveData();
  ShellBridge.receiveData();
  // One entry for two calls, because the second finds the same text already sent.
  expect(done).toEqual([['send', 'setToolTip', 'Lirma Driver']]);

  // An upgrade that is broken off leaves a device without firmware.
  const { 设备升级 } = appStore.getCurrentDevice();
  设备升级.升级事件 = 'ing_调用中';
  listeners['exit']!();
  expect([done.at(-1), stop.mock.calls]).toEqual([['stay'], []]);
  // The store is shared, so the upgrade has to be over before unsaved work alone can hold up the
  // exit.
  设备升级.升级事件 = 'none_调用结束';
  const unsaved = vi.spyOn(appStore, 'hasUnsavedGuns').mockReturnValue(true);
  listeners['exit']!();
  expect([!!frameState.endInQuestion, done.at(-1), stop.mock.calls]).toEqual([true, ['stay'], []]);
  // The taskbar closes the window as its own button does.
  localStorage.setItem('isAutoHide', 'true');
  // Hidden although work is unsaved, because the stored flag is looked at before `mayEnd` is
  // asked.
  listeners['close']!();
  await vi.advanceTimersByTimeAsync(0);
  expect(done.at(-1)).toEqual(['hideWindow']);
  unsaved.mockReturnValue(false);

  // The tray's exit does not look at the auto-hide flag, which is still set here, and it gives the
  // hanging service a patience of 0 ms.
  listeners['exit']!();
  await vi.advanceTimersByTimeAsync(0);
  expect(stop).toHaveBeenCalledWith('stop');
  expect(done.at(-1)).toEqual(['exit']);
});

describe('the close button', () => {
  test('stops the wireless loop first, but a hanging service holds it up for a second at most', async () => {
    vi.spyOn(DriverClient, 'changeWirelessLoopStatus').mockReturnValue(new Promise(() => {}));
    const { done } = recordingShell();
    const closing = ShellBridge.operateShellWindow('exit');
    // The patience is 1000 ms, so at 999 the exit is still held up.
    await vi.advanceTimersByTimeAsync(999);
    expect(done).toEqual([]);
    await vi.runAllTimersAsync();
    await closing;
    expect(done).toEqual([['exit']]);
  });

  test('lets go out first what the user has just changed', async () => {
    const stop = vi.spyOn(DriverClient, 'changeWirelessLoopStatus').mockResolvedValue(undefined as never);
    const { done } = recordingShell();
    let tellWritten = () => {};
    vi.mocked(untilChangesAreWritten).mockReturnValueOnce(
      new Promise((resolve) => {
        tellWritten = resolve;
      }),
    );
    const closing = ShellBridge.operateShellWindow('exit');
    // Even with all timers run out nothing happens: neither the stop nor the exit may overtake the
    // pending write.
    await vi.runAllTimersAsync();
    expect([done, stop.mock.calls]).toEqual([[], []]);
    tellWritten();
    await closing;
    expect(done).toEqual([['exit']]);
  });

  test('leaves the wireless loop to the program that has the devices now', async () => {
    const change = vi.spyOn(DriverClient, 'changeWirelessLoopStatus');
    vi.mocked(hasGivenWay).mockReturnValueOnce(true);
    const { done } = recordingShell();
    await ShellBridge.operateShellWindow('exit');
    expect([done, change.mock.calls]).toEqual([[['exit']], []]);
  });

  test('keeps the window on the screen while a whole layer is being written', async () => {
    vi.spyOn(DriverClient, 'changeWirelessLoopStatus').mockResolvedValue(undefined as never);
    vi.spyOn(appStore, 'isWriteConfigStarted', 'get').mockReturnValue(true);
    const { done } = recordingShell();
    await ShellBridge.operateShellWindow('exit');
    // Here `stay` does not refuse the exit: it is called before the wait for the layer, and the
    // exit follows.
    expect(done).toEqual([['stay'], ['exit']]);
  });

  test.each([
    { name: 'ends the program', isHiding: false, isUnsaved: false, asked: 'exit' },
    { name: 'asks about unsaved edits', isHiding: false, isUnsaved: true, asked: 'stay' },
    { name: 'only hides it when the user chose so', isHiding: true, isUnsaved: true, asked: 'hideWindow' },
  ])('$name', async ({ isHiding, isUnsaved, asked }) => {
    vi.spyOn(DriverClient, 'changeWirelessLoopStatus').mockResolvedValue(true);
    vi.spyOn(appStore, 'hasUnsavedGuns').mockReturnValue(isUnsaved);
    if (isHiding) localStorage.setItem('isAutoHide', 'true');
    // The row before leaves its function here, and hiding never reaches `mayEnd`, which would
    // clear it.
    frameState.endInQuestion = undefined;
    const { done } = recordingShell();
    await ShellBridge.operateShellWindow('exit');
    expect([done, !!frameState.endInQuestion]).toEqual([[[asked]], asked === 'stay']);
  });
});

describe('the middle button', () => {
  const workArea = { width: 1920, height: 1040 };
  // Sizes within 2 px of the work area count as full: 1919 by 1042 is off by 1 and 2, so that
  // window is restored although `isMaximized` is false.
  test.each([
    ['maximises a window', { isMaximized: false, width: 1595, height: 830, workArea }, 'maximizeWindow'],
    [
      'restores a maximised one',
      { isMaximized: true, width: 1595, height: 830, workArea },
      'unmaximizeWindow',
    ],
    [
      'restores one that fills the display',
      { isMaximized: false, width: 1919, height: 1042, workArea },
      'unmaximizeWindow',
    ],
  ])('%s', async (_, state, operation) => {
    const { done } = recordingShell({ getWindowState: async () => state });
    await toggleMaximized();
    expect(done).toEqual([[operation]]);
  });

  test('brings the usual size back itself when the shell fails', async () => {
    // An operation given here is not noted in `done`, so only the fallback shows up there.
    const { done } = recordingShell({ unmaximizeWindow: () => Promise.reject(new Error('no display')) });
    const restoring = ShellBridge.operateShellWindow('unmaximize');
    // Gets past the 100 ms pause between leaving the maximised state and resizing.
    await vi.runAllTimersAsync();
    await restoring;
    expect(done).toEqual([['leaveMaximized'], ['resizeAndCentreWindow', 1595, 830]]);
  });
});
