/*
 * Runs the upkeep rules against the real store, with devices put in by attach, and checks what the
 * store and the toasts show afterwards. A test changes the store, calls settle so that the rules
 * can follow, and then asserts; without settle the rules have not yet seen the change. Time is
 * faked, so the search for an awake device moves on just when a test advances the clock. The store
 * is shared between tests: detachAll clears the devices and the current key, and a test that sets
 * other fields which would disturb later ones has to reset them itself.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { DeviceCapabilities } from '../../catalogue';
import { type ToastRequest, toastRequests } from '../../driver_link';
import { appStore, pageFlags } from '../../store';
import { busyWith } from './busy';
import { createRuleRunner } from './rules';
import { attach, detachAll } from './test_support/attach';
import { newestHealthyDevice, upkeep } from './upkeep';

let rules: ReturnType<typeof createRuleRunner>;
/** A few looks: what one rule writes, another may watch. */
const settle = () => {
  for (let look = 0; look < 4; look += 1) rules.look();
};

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('document', { documentElement: {} });
  detachAll();
  rules = createRuleRunner(upkeep);
  settle();
});
afterEach(() => {
  // Ended before the real timers return, since an interval made on the fake clock has to be
  // cleared there.
  rules.end();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

describe('which screen', () => {
  test('the welcome page gives way to a device and comes back when the last one goes', () => {
    expect(appStore.isShowWelcomePage).toBe(true);
    const device = attach();
    settle();
    expect(appStore.isShowWelcomePage).toBe(false);
    device.isOnline = false;
    settle();
    expect(appStore.isShowWelcomePage).toBe(true);
  });

  test('keys are called as on the caps of the current keyboard, in English where no language is named', () => {
    const languageWith = (other?: DeviceCapabilities) => {
      detachAll();
      settle();
      // The language rule watches the id, so the two cases use different ones.
      attach({ id: other ? 2 : 1, other });
      settle();
      return appStore.keyboardLanguage;
    };
    expect(languageWith({ keyboardLanguageType: 'turkishQ' })).toBe('turkishQ');
    expect(languageWith()).toBe('english');
  });

  test('a device that works takes the place of one in boot mode, until the user turns to that', () => {
    attach({ id: -104, isBoot: true, devAddr: 'port1' });
    settle();
    expect(appStore.isShowDeviceRecoveryPage).toBe(true);
    const healthy = attach({ devAddr: 'port2' });
    settle();
    expect(appStore.getCurrentDevice()).toBe(healthy);
    // The rule sets this flag but does not clear it, so finding it true again below shows that the
    // rule ran for the switch.
    appStore.isShowDeviceRecoveryPage = false;
    void appStore.handleSwitchDevice('-104_port1');
    settle();
    expect(appStore.isShowDeviceRecoveryPage).toBe(true);
    // The rule that leaves a device in boot mode watches this value. It has not changed, so the
    // user's own choice is not undone.
    expect(newestHealthyDevice()).toBe(healthy);
  });

  test('a device that comes back leaves the window to the one that took its place', () => {
    const [first, second] = [attach(), attach({ devAddr: 'port2' })];
    settle();
    first.isOnline = false;
    settle();
    first.isOnline = true;
    settle();
    expect(appStore.getCurrentDevice()).toBe(second);
  });

  test('another device opens the first page of its own menu', () => {
    attach();
    settle();
    appStore.currentHomePageIndex = 4;
    // Names the key that attach builds from id and address, so the mouse is current as soon as it
    // is in the store.
    appStore.currentDeviceIdAddr = '9998_port2';
    attach({ id: 9998, type: 'mouse', devAddr: 'port2' });
    settle();
    expect(appStore.currentHomePageIndex).toBe(0);
    expect(pageFlags).toEqual({ isMousePage: true, isDanglePage: false });
  });
});

describe('a device that becomes current', () => {
  test('has its keys loaded, unless an edit of the user still waits there', () => {
    // The constant makes the keys read-only, hence the copy that is handed to the device below.
    const edit = { type: '改键', keys: ['KeyA'] } as const;
    const first = attach();
    settle();
    expect(first.按键修改动作).toEqual({ type: '切换设备', keys: [] });

    appStore.currentDeviceIdAddr = '2117_port2';
    const second = attach(
      { id: 2117, devAddr: 'port2' },
      { 按键修改动作: { ...edit, keys: [...edit.keys] } },
    );
    settle();
    expect(second.按键修改动作).toEqual(edit);
  });

  test('has no key selected, none to be saved and no dialog open, though that was so on the device before', () => {
    const first = attach();
    // Both devices have the id 2116 and differ in address, so rules that watch the id alone would
    // miss this change.
    attach({ devAddr: 'port2' });
    settle();
    const dialogs = [
      'showSaveToMyWorkDialog',
      'MsShowSaveToMyWorkDialog',
      'isShowReadDeviceConfigPrompt',
      'isShowRTStabSettingsDialogWindow',
      'isHighlightKeyCells',
    ] as const;
    for (const dialog of dialogs) appStore[dialog] = true;
    appStore.当前选中按键_单键 = 'KeyQ';
    first.isOnline = false;
    settle();
    expect(appStore.当前选中按键_单键).toBeNull();
    expect(dialogs.filter((dialog) => appStore[dialog])).toEqual([]);
  });

  test('locks the window while it sleeps, until it wakes or another one is there, best one that works', async () => {
    const sleeper = attach({ connect: '24g' });
    settle();
    // Removes the edit that takeUpDevice posted, so that what busyWith gives next comes from the
    // sleep.
    sleeper.按键修改动作 = undefined;
    settle();
    expect(busyWith()).toBeUndefined();
    sleeper.isSleep = true;
    settle();
    expect(busyWith()).toBe('设备未连接');

    // It may only have been away for a moment.
    const sleepyHead = attach({ id: 2117, devAddr: 'port4' }, { isSleep: true });
    // Ten rounds of the 500 ms search pass, but both devices sleep, so none can take over.
    await vi.advanceTimersByTimeAsync(5000);
    sleeper.isSleep = false;
    sleepyHead.isSleep = false;
    // The sleeper has woken, so the search is over, and the next five seconds must not hand the
    // window to the other one.
    settle();
    await vi.advanceTimersByTimeAsync(5000);
    expect(appStore.getCurrentDevice()).toBe(sleeper);
    sleepyHead.isOnline = false;
    sleeper.isSleep = true;
    settle();

    // Awake and attached first, yet in boot mode: the search has to pass it over for the 2117.
    attach({ id: -104, isBoot: true, devAddr: 'port3' });
    const other = attach({ id: 2117, devAddr: 'port2' });
    // Exactly one round of the search.
    await vi.advanceTimersByTimeAsync(500);
    expect(appStore.getCurrentDevice()).toBe(other);
    settle();
    other.按键修改动作 = undefined;
    settle();
    expect(busyWith()).toBeUndefined();
  });
});

describe('what locks the window', () => {
  test('a configuration does from the moment it is posted until it is taken, other edits do not', () => {
    const device = attach();
    settle();
    device.postKeyEdit({ type: '改键', keys: ['KeyA'] });
    // Asked before any settle: an ordinary key edit counts as loading at once, but locks nothing.
    expect([busyWith(), appStore.isLoading]).toEqual([undefined, true]);
    device.postKeyEdit({ type: '配置修改', keys: [] });
    expect(busyWith()).toBe('请稍候');
    settle();
    expect(busyWith()).toBe('请稍候');
    device.dropKeyEdits();
    settle();
    expect(busyWith()).toBeUndefined();
  });

  test('the gravest reason is told', () => {
    const device = attach();
    settle();
    // From here each step adds a reason and leaves the earlier ones standing, so every answer
    // shows which of them busyWith ranks higher.
    device.读取设备状态事件 = 'ing_调用中';
    expect(busyWith()).toBe('读取设备配置加载文本_有线模式');
    device.恢复默认状态事件 = 'start_开始调用';
    expect(busyWith()).toBe('恢复出厂提示文本');
    appStore.初始化设备列表 = ['2116_port1'];
    expect(busyWith()).toBe('初始化设备加载文本');
    appStore.changeIotMethod = 'reconnecting';
    expect(busyWith()).toBe('正在尝试重启IOT');
    // With this entry stored the reconnecting is no longer told, and the initialising, still set,
    // shows through.
    sessionStorage.setItem('appUpPath', 'update.zip');
    expect(busyWith()).toBe('初始化设备加载文本');
    // detachAll resets none of these three, so they would lock the window in later tests.
    sessionStorage.clear();
    appStore.初始化设备列表 = [];
    appStore.changeIotMethod = '';
  });
});

/** What is told while something is done. */
function toldWhile(act: () => void): ToastRequest[] {
  // Notes toasts just while act runs, so act has to do its work synchronously, settling included.
  const told: ToastRequest[] = [];
  const note = (toast: ToastRequest) => void told.push(toast);
  toastRequests.subscribe(note);
  act();
  toastRequests.unsubscribe(note);
  return told;
}

test('the end of a request is told once, though another device is current by then', () => {
  const told = toldWhile(() => {
    // Held from the first device, so the request can end there after the second has become
    // current.
    const { 灯效编辑 } = attach();
    灯效编辑.写入动态灯效 = 'start_开始调用';
    // The rules must see the request running, or its end would be no change to them.
    settle();
    appStore.currentDeviceIdAddr = '2117_port2';
    attach({ id: 2117, devAddr: 'port2' });
    settle();
    灯效编辑.写入动态灯效 = 'none_调用结束';
    settle();
  });
  // One toast, naming 2116 although 2117 is current by now.
  expect(told).toMatchObject([{ type: 'success', message: '写入成功', device: { id: 2116 } }]);
});

test('the end of a write is told as it was, also when the keyboard refused or left', () => {
  const told: ToastRequest[] = [];
  const note = (toast: ToastRequest) => void told.push(toast);
  toastRequests.subscribe(note);
  const device = attach();
  settle();
  const { 灯效编辑 } = device;
  // The same write ends twice: an empty errMsg gives the success toast, a filled one an error
  // toast with that text.
  for (const errMsg of ['', '写入失败']) {
    灯效编辑.写入自定义层 = 'start_开始调用';
    settle();
    Object.assign(灯效编辑, { errMsg, 写入自定义层: 'none_调用结束' });
    settle();
  }
  // Cleared, so that the third toast comes from the device leaving in the middle of a read and not
  // from the refusal before.
  灯效编辑.errMsg = '';
  灯效编辑.读取自定义层 = 'ing_调用中';
  settle();
  device.isOnline = false;
  settle();
  toastRequests.unsubscribe(note);
  expect(told).toMatchObject([
    { type: 'success', message: '写入成功' },
    { type: 'error', message: '写入失败' },
    { type: 'error', message: '加载失败' },
  ]);
});
