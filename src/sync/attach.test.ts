/*
 * Puts keyboards, a mouse and a boot loader device on a shared desk and checks what attaching them
 * does to the pages, the cache and the devices. A test usually lays a device, arranges trouble
 * through its control, plugs it in and waits for one of several stages: ready, wholly read or at
 * rest. Then it compares what the pages show, what the device holds and which reports went out.
 * The trouble has to be arranged before the plug goes in, as the first questions follow at once.
 * The store, the cache and the sync entries are shared by the whole module, so the desk is cleared
 * after each test.
 */
import { afterAll, afterEach, describe, expect, test, vi } from 'vitest';
import { extraKeyboardRows, getSupportDevById } from '../catalogue';
import { type DeviceRecord, DriverClient, unservedDevices, vendorMessages } from '../driver_link';
import { appStore } from '../store';
import { followDeviceList } from './attach';
import { loadKeyConfigCache } from './key_cache/key_config_cache';
import { deviceSyncEntries } from './sync_entries';
import { Desk, soon } from './testing/desk';
import { bindCombination, bindMacro, disable, onFnLayer, pick } from './testing/user';

// Vitest lifts this call above the imports, so the modules under test get the replaced sleep from
// their first load.
vi.mock('../common/sleep', () => import('./testing/fast_sleep'));

/**
 * The two layers here are the 2 in the counts below: 2 layers with 4 sub-layers each make 8 cached
 * key lists.
 */
const desk = Desk.start({ layers: 2 });
afterEach(() => desk.clear());
afterAll(() => desk.stop());

/**
 * These are the first numbers of the reports that read key layers, Fn layers and travels. A
 * trouble names a report by its leading numbers, so [keyPage, 1] concerns layer 1 and [keyPage]
 * concerns both layers.
 */
const keyPage = 138;
const fnPage = 144;
const magneticPage = 229;

describe('the window is free', () => {
  test('on the first visit of a model as soon as the layer in use is read', async () => {
    const keyboard = await desk.lay();
    // Layer 0 is in use, so layer 1 and the Fn layers can be slow without keeping the window
    // closed.
    for (const command of [[keyPage, 1], [fnPage]]) {
      await keyboard.control.fail({ how: 'late', command, milliseconds: 500 }, keyboard.path);
    }
    await keyboard.plugIn();
    await keyboard.isReady();
    // No Fn layer has been read yet, though more than fifty Fn keys are on the pages two lines
    // later. These cannot come from the keyboard's answers.
    expect(loadKeyConfigCache(2116).fnConfigs).toEqual([]);
    const { remaps, travels, fnRemaps } = keyboard.shownKeys();
    expect([remaps[0]!.profile, travels.length]).toEqual([0, 85]);
    expect(fnRemaps[0]!.configs.length).toBeGreaterThan(50);

    await keyboard.isWhollyRead();
    // Reading the Fn layers afterwards must not change what the user already sees.
    expect(keyboard.shownKeys().fnRemaps).toEqual(fnRemaps);
    expectWholeCache();
    const pages = (await keyboard.commands()).filter(([command]) => command === keyPage);
    // Each list takes 6 pages, so 2 layers × 4 sub-layers × 6 pages make 48 different questions.
    // The set leaves out questions that were repeated.
    expect(new Set(pages.map(String)).size).toBe(2 * 4 * 6);
    // Reading must leave the keyboard as it is: a write here would put assumed values over its
    // own.
    expect(await keyboard.writes()).toEqual([]);
  });

  test('for a macro too, which takes no slot of a layer that is still unread', async () => {
    const keyboard = await desk.plug();
    // The macro for KeyQ goes on layer 1, the one that is read late after the next plug. Layer 0
    // is then opened again.
    appStore.板载 = 1;
    await keyboard.pass();
    await keyboard.edit(() => bindMacro('KeyQ', 2));
    appStore.板载 = 0;
    await keyboard.pass();
    const { macros } = await keyboard.state();

    // Without the cache the program cannot know from the earlier visit that layer 1 uses a macro
    // slot.
    localStorage.clear();
    await keyboard.pullOut();
    // The old state has to be offline first, or the wait for readiness could be met by the visit
    // that is ending.
    await soon(() => expect(keyboard.wj.isOnline).toBe(false));
    await keyboard.control.fail({ how: 'late', command: [keyPage, 1], milliseconds: 2000 }, keyboard.path);
    await keyboard.plugIn();
    await keyboard.isReady();
    await keyboard.edit(() => bindMacro('KeyA'));
    // A 9 opens a macro cell and the third number is its slot. KeyA gets slot 1, because slot 0 is
    // taken by KeyQ on the layer that is still held up.
    expect((await keyboard.holds('KeyA')).cells[0]).toEqual([9, 0, 1, 0]);
    // The macro in slot 0 must be the same as before the cable was pulled, or KeyQ would play
    // something else.
    expect((await keyboard.state()).macros[0]).toEqual(macros[0]);
  });

  test('at once when its cache has a picture, which is corrected', async () => {
    const first = await desk.plug();
    // This remap gets into the cache of the model, which the second keyboard shares although it
    // does not hold the remap itself.
    await first.edit(() => bindCombination('KeyA', 'KeyB'));
    const second = await desk.lay();
    await second.control.fail({ how: 'late', command: [keyPage], milliseconds: 500 }, second.path);
    await second.plugIn();
    await second.isReady();
    // Every key page of the second one is late, so what it shows when ready is the picture that
    // the first one left.
    expect(second.shownKeys()).toEqual(first.shownKeys());
    await second.isWhollyRead();
    // Its own answers have replaced the picture: KeyA is not remapped on this one.
    expect(second.shownKeys().remaps).toEqual([{ profile: 0, configs: [] }]);
    // The borrowed picture is for show and must not be written to a keyboard that never had it.
    expect(await second.writes()).toEqual([]);
  });
});

test('a keyboard that falls asleep while its class is fetched is read when it wakes', async () => {
  const keyboard = await desk.lay({ connect: '24g' });
  await keyboard.plugIn();
  // Sleep follows the plug without any wait, so it falls into the time in which attaching still
  // loads the class and the tasks.
  await keyboard.control.sleep(keyboard.path);
  await soon(() => expect(keyboard.wj.isSleep).toBe(true));
  await keyboard.control.wake(keyboard.path);
  await soon(() => expect(keyboard.wj.磁轴.所有按键).toHaveLength(85));
  expect(desk.toasts).toEqual([]);
});

test('a device that no class serves is named to the user instead of being searched for', async () => {
  const deviceType = { id: 5, devAddr: 'x', type: 'keyboard', name: 'nobody', displayName: 'Lumo 5' };
  // The promise settles once the entry is forgotten again, so the results can be checked without
  // polling. With no device object, attaching stops before it makes a state for the store.
  await followDeviceList({ type: 'add', deviceType: deviceType as DeviceRecord });
  expect(appStore.deviceDic).not.toHaveProperty('5_x');
  expect(unservedDevices.get('5_x')).toEqual({ name: 'Lumo 5' });
  // This map is not tied to a device on the desk, so the test empties it itself.
  unservedDevices.clear();
});

/** Everything of the model is in the cache, as only a whole read leaves it there. */
function expectWholeCache() {
  const { configs, 磁轴, fnConfigs } = loadKeyConfigCache(2116);
  // Expects the pairs in order, from [0, 0] to [0, 3] and then from [1, 0] to [1, 3].
  expect(configs.map(({ profile, sonProfile }) => [profile, sonProfile])).toEqual(
    [0, 1].flatMap((profile) => [0, 1, 2, 3].map((sonProfile) => [profile, sonProfile])),
  );
  // Sub-layer 0 has to be listed but without remaps, so this check suits a keyboard whose basic
  // keys are unchanged.
  expect(configs.filter(({ sonProfile }) => sonProfile === 0).flatMap((layer) => layer.configs)).toEqual([]);
  // Travels are cached for the layer in use, unlike the key lists, which are there for both
  // layers.
  expect(磁轴.map(({ profile }) => profile)).toEqual([0]);
  expect(fnConfigs.map(({ fnSys }) => fnSys)).toEqual(['win', 'mac']);
}

// Each row cuts the cable at another step of the first read, so that no step leaves a half-read
// state behind.
test.each([
  ['its version is asked', 143],
  ['a key layer is read', keyPage],
  ['the travels are read', magneticPage],
  ['its settings are read', 145],
])('a keyboard pulled out while %s comes back whole', async (_, command) => {
  const keyboard = await desk.lay();
  // A minute's delay keeps the question open until the cable is pulled.
  await keyboard.control.fail({ how: 'late', command: [command], milliseconds: 60_000 }, keyboard.path);
  await keyboard.plugIn();
  await soon(async () => expect((await keyboard.commands()).at(-1)?.[0]).toBe(command));
  await keyboard.pullOut();
  await soon(() => expect(keyboard.wj.isOnline).toBe(false));
  // Both are cleared when the device goes offline, without waiting for the open question.
  // Otherwise the pages would wait for a keyboard that is gone.
  expect(appStore.初始化设备列表).toEqual([]);
  expect(appStore.isDeviceConnected).toBe(false);

  // The old visit may still be ending now. In that case the announcement is kept as its comeback
  // and is followed once the old entry is forgotten.
  await keyboard.plugIn();
  await keyboard.isReady();
  await keyboard.isWhollyRead();
  expectWholeCache();
  expect(keyboard.shownKeys().travels).toHaveLength(85);
  expect(await keyboard.writes()).toEqual([]);
  await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
  // KeyB is 5 in the USB HID table of keys, and KeyA is 4. An ordinary remap has the new key in
  // the second number.
  expect((await keyboard.holds('KeyA')).cells[0]).toEqual([0, 5, 0, 0]);
});

test('a keyboard that is torn out and put back in one breath is attached once', async () => {
  const keyboard = await desk.plug();
  // Nothing is awaited between the rounds, so events meet an entry that is still leaving. Another
  // removal cancels the comeback noted before, and the last plug decides.
  for (let time = 0; time < 5; time += 1) {
    await keyboard.pullOut();
    await keyboard.plugIn();
  }
  await keyboard.isReady();
  await keyboard.pass();
  expect(appStore.getCurrentDeviceList()).toHaveLength(1);
  await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
  expect((await keyboard.holds('KeyA')).cells[0]).toEqual([0, 5, 0, 0]);
  await keyboard.pullOut();
  // One listener left over from any of the five rounds would keep this above 0.
  await soon(() => expect(vendorMessages.observers.size).toBe(0));
});

describe('when the keyboard does not answer', () => {
  test.each([
    ['its version', 143],
    ['its profile', 132],
  ])('it is asked again for %s', async (_, command) => {
    const keyboard = await desk.lay();
    // Layer 1 differs from the default 0, so the pages can show it only if the answer finally
    // came.
    await keyboard.control.ownKeys({ profile: 1 }, keyboard.path);
    // Two questions are lost and the third gets through.
    await keyboard.control.fail({ how: 'lost', command: [command], times: 2 }, keyboard.path);
    await keyboard.plugIn();
    await keyboard.isReady();
    expect(keyboard.wj.KB改键设置.当前按键层).toBe(1);
    // How travels are counted depends on the version, so right values here also show that the
    // version has arrived.
    expect(keyboard.wj.磁轴.所有按键[0]).toMatchObject({ 行程设置: { 行程按下: 2, 死区: 0.3 } });
  });

  test('with a layer that its model has, it is shown on the first one', async () => {
    const keyboard = await desk.lay();
    // The two layers are numbered 0 and 1, so 2 names none of them and the pages fall back to 0.
    // All 2 × 4 key lists are still read.
    await keyboard.control.ownKeys({ profile: 2 }, keyboard.path);
    await keyboard.plugIn();
    await keyboard.isReady();
    await keyboard.isWhollyRead();
    expect(keyboard.shownKeys().layers[0]).toBe(0);
    expect(loadKeyConfigCache(2116).configs).toHaveLength(2 * 4);
  });

  test('what it did not tell is asked for again, and a change of the user waits for that', async () => {
    const keyboard = await desk.lay();
    // Three losses outlast the first attempts for one key page and for the travels, so the window
    // opens with gaps.
    await keyboard.control.fail({ how: 'lost', command: [keyPage, 0, 255, 3, 0], times: 3 }, keyboard.path);
    await keyboard.control.fail({ how: 'lost', command: [magneticPage, 0], times: 3 }, keyboard.path);
    await keyboard.plugIn();
    await keyboard.isReady();
    // These changes touch both gaps. Written before the missing parts are read, they could carry
    // assumed values for the neighbouring keys.
    await keyboard.edit(() => {
      disable('KeyA');
      pick('KeyC');
      appStore.设置按下(1);
    });
    const [a, c] = [await keyboard.holds('KeyA'), await keyboard.holds('KeyC')];
    // A disabled key is a cell of four zeros. The travel of 1 is held as 100, so the keyboard
    // counts in hundredths.
    expect([a.cells[0], c.magnetic.travel, c.magnetic.liftTravel]).toEqual([[0, 0, 0, 0], 100, 250]);
    expect(keyboard.shownKeys().travels).toHaveLength(85);
    // The array must match in length too: KeyA, whose code is 4, is the one remap.
    expect(keyboard.shownKeys().remaps[0]!.configs).toMatchObject([{ original: 4, type: 'forbidden' }]);
    expect(desk.toasts).toEqual([]);
  });
});

test('a keyboard that falls silent while it is read behind the pages is read when it answers again', async () => {
  const keyboard = await desk.lay();
  await keyboard.plugIn();
  await keyboard.isReady();
  // Without a command the trouble concerns any report. It starts after readiness, so it strikes
  // the reading behind the pages.
  await keyboard.control.fail({ how: 'lost', times: 200 }, keyboard.path);
  // The program asks in vain which layer it works on now.
  await keyboard.control.ownKeys({ profile: 1 }, keyboard.path);
  await keyboard.isWhollyRead();
  // The 8 key lists and the 2 Fn lists are complete, so the silence has ended none of the reading
  // for good.
  expect(loadKeyConfigCache(2116).configs).toHaveLength(2 * 4);
  expect(loadKeyConfigCache(2116).fnConfigs).toHaveLength(2);
});

test('an Fn layer stays on the pages while it is still to be read', async () => {
  const keyboard = await desk.plug();
  await keyboard.edit(() => onFnLayer(() => bindCombination('F1', 'KeyB')));
  const { fnRemaps } = keyboard.shownKeys();
  // The loss lasts longer than the read, so the pages have to keep the F1 remap from before
  // instead of showing an empty layer.
  await keyboard.control.fail({ how: 'lost', command: [fnPage], times: 1000 }, keyboard.path);
  await keyboard.readAgain();
  expect(keyboard.shownKeys().fnRemaps).toEqual(fnRemaps);
  // The remaining losses have to be lifted first, as the comparison with the keyboard needs its
  // answers.
  await keyboard.control.heal(keyboard.path);
  await keyboard.expectAgreement();
});

test.each([2, 5])(
  'switches that were read while the user changed the layer, after %i answers, are not taken for those of the old one',
  async (answers) => {
    const keyboard = await desk.lay();
    // Taken before the spy is set, so the replacement can still call the real method.
    const { readMsg } = DriverClient;
    let reads = 0;
    const read = vi.spyOn(DriverClient, 'readMsg').mockImplementation(async (path) => {
      const [question] = (await keyboard.commands()).slice(-1);
      // The count goes up for travel pages alone, as the second condition is evaluated after the
      // first one holds. With 2, the layer changes just before the second such answer is handed
      // over.
      if (question![0] === magneticPage && ++reads === answers) {
        await keyboard.control.ownKeys({ profile: 1 }, path);
      }
      return readMsg(path);
    });
    await keyboard.plugIn();
    await keyboard.isAtRest();
    read.mockRestore();
    // Nothing may be filed under layer 0, since part of those answers could already belong to
    // layer 1.
    expect(loadKeyConfigCache(2116).磁轴.map(({ profile }) => profile)).toEqual([1]);
    await keyboard.expectAgreement();
  },
);

describe('when the driver service refuses a report', () => {
  test('the engine reads the keyboard again by itself, and writes none of its defaults', async () => {
    const keyboard = await desk.lay();
    // A refused report breaks the attaching, which then leaves three more reads to the passes. No
    // reload and no user is needed.
    await keyboard.control.fail({ how: 'refused', command: [145], times: 3 }, keyboard.path);
    await keyboard.plugIn();
    await soon(() => expect(keyboard.wj.其他设置.sleepTime.time_bt).toBe(120));
    await keyboard.isWhollyRead();
    // The settings were unknown for a while. Had the defaults been taken for changes of the user,
    // they would show up here as writes.
    expect(await keyboard.writes()).toEqual([]);
    expect(desk.toasts).toEqual([]);
    expectWholeCache();
  });

  test('it gives up after three more reads, and says so once', async () => {
    const keyboard = await desk.lay();
    await keyboard.control.fail({ how: 'refused', command: [143], times: 1000 }, keyboard.path);
    await keyboard.plugIn();
    // The message asks the user to plug the device in again. It appears once the further reads are
    // used up.
    await soon(() => expect(desk.toasts).toEqual(['设备没有响应请重新插拔']));
    await keyboard.pass();
    expect(await keyboard.writes()).toEqual([]);
    // The request to read has to be closed even after failure, or a page that waits for it would
    // stay blocked.
    expect(keyboard.wj.读取设备状态事件).toBe('none_调用结束');

    // Its travels would be misread as long as its version is unknown.
    await keyboard.edit(() => {
      // The same request is made when the user switches to a device, and it would normally fetch
      // the travels.
      keyboard.wj.按键修改动作 = { type: '切换设备', keys: [] };
    });
    expect(loadKeyConfigCache(2116).磁轴).toEqual([]);
    await keyboard.edit(() => disable('KeyA'));
    // An edit in this state fails aloud with its own message. The first message is still there
    // just once.
    expect(desk.toasts).toEqual(['设备没有响应请重新插拔', '写入失败']);
    await keyboard.control.heal(keyboard.path);
    // Giving up is not final: a new request reads everything when the keyboard answers again.
    await keyboard.readAgain();
    await keyboard.isWhollyRead();
    expectWholeCache();
  });

  test.each([2116, 2811, 9998])(
    'model %i, of which nothing could be read, is read as soon as it answers, and nothing is written before',
    async (id) => {
      const device = await desk.lay({ id });
      await device.control.wear(device.path);
      await device.control.fail({ how: 'refused', times: 10_000 }, device.path);
      await device.plugIn();
      await soon(() => expect(desk.toasts).toEqual(['设备没有响应请重新插拔']));
      await device.control.heal(device.path);
      await device.isAtRest();
      // Taken before the explicit read below, so it shows what the engine fetched by itself after
      // the device was healed.
      const shown = device.shown();
      expect(await device.writes()).toEqual([]);
      await device.readAgain();
      await device.isAtRest();
      // If the engine had missed anything, the explicit read would have changed the picture.
      expect(shown).toEqual(device.shown());
    },
  );
});

test('a version that is not told a second time leaves the travels as they are counted', async () => {
  const keyboard = await desk.lay();
  const { control, path } = keyboard;
  // One refusal breaks the first read and forces a second one. The next trouble lets the first
  // version question pass and loses those after it.
  await control.fail({ how: 'refused', command: [174] }, path);
  await control.fail({ how: 'lost', command: [143], after: 1, times: 1000 }, path);
  await keyboard.plugIn();
  await keyboard.isReady();
  await keyboard.isWhollyRead();
  await keyboard.edit(() => {
    pick('KeyC');
    appStore.设置按下(1.5);
  });
  // 1.5 is still written as 150. The version from the first read has to be kept, or the scale
  // would be lost with it.
  expect((await keyboard.holds('KeyC')).magnetic.travel).toBe(150);
  expect(desk.toasts).toEqual([]);
});

test('a keyboard that has trouble holds up no other', async () => {
  const sound = await desk.plug();
  const troubled = await desk.lay();
  await troubled.control.fail({ how: 'refused', times: 1000 }, troubled.path);
  await troubled.plugIn();
  // The troubled one has to be on the desk's list before the other is edited, or the test would
  // prove nothing.
  await soon(() => expect(troubled.wj.isOnline).toBe(true));
  await sound.isReady();
  await sound.edit(() => bindCombination('KeyA', 'KeyB'));
  expect((await sound.holds('KeyA')).cells[0]).toEqual([0, 5, 0, 0]);
});

test('neither a keyboard that is silent nor a long transfer to one holds up another', async () => {
  const [sound, busy] = [await desk.plug(), await desk.plug()];
  const silent = await desk.lay();
  await silent.control.fail({ how: 'lost', times: 100_000 }, silent.path);
  await silent.plugIn();
  await soon(() => expect(silent.wj.isOnline).toBe(true));
  await busy.control.fail({ how: 'late', command: [140], milliseconds: 20_000 }, busy.path);
  // A page asks for a transfer by setting this field, and the engine answers by moving it on to
  // the running state.
  busy.wj.灯效编辑.读取自定义层 = 'start_开始调用';
  await soon(() => expect(busy.wj.灯效编辑.读取自定义层).toBe('ing_调用中'));

  await sound.isReady();
  await sound.edit(() => bindCombination('KeyA', 'KeyB'));
  expect((await sound.holds('KeyA')).cells[0]).toEqual([0, 5, 0, 0]);
  // Still running after the edit of the other keyboard is finished, so the edit did not wait for
  // the transfer.
  expect(busy.wj.灯效编辑.读取自定义层).toBe('ing_调用中');
});

test('a device in its boot loader is left in peace, and no page waits for it', async () => {
  const { control } = desk.service;
  const path = await control.plug({ boot: true });
  const device = await soon(() => {
    const found = appStore.getCurrentDeviceList()[0];
    expect(found?.deviceType.isBoot).toBe(true);
    return found!;
  });
  // Both requests come from pages that wait for them to be closed. The passes must close them
  // without asking the device anything.
  device.按键修改动作 = { type: '切换设备', keys: [] };
  device.读取设备状态事件 = 'start_开始调用';
  await soon(() =>
    expect([device.按键修改动作, device.读取设备状态事件]).toEqual([undefined, 'none_调用结束']),
  );
  // A boot loader does not understand the usual questions, so not a single report may reach it.
  expect(await control.reports(path)).toEqual([]);
});

test('a calibration that was cut off by the cable ends before anything is read', async () => {
  const keyboard = await desk.plug();
  const { 磁轴 } = keyboard.wj;
  磁轴.磁轴按键校准页面是否开启 = true;
  磁轴.磁轴按键校准事件 = 'start_开始调用';
  await soon(() => expect(磁轴.磁轴按键校准事件).toBe('ing_调用中'));
  // Makes sure that the keyboard itself is calibrating, and not just the page.
  expect((await keyboard.state()).calibrating).toBe('pressed keys');

  await keyboard.pullOut();
  await soon(() => expect(keyboard.wj.isOnline).toBe(false));
  // The page closes its dialog, and with it the run on the old state.
  磁轴.磁轴按键校准事件 = 'none_调用结束';
  // Empties the record, so that the search below finds the first report of the new visit.
  await keyboard.forgetReports();
  await keyboard.plugIn();
  await keyboard.isReady();
  // Of the first visit, one last reading may still be under way.
  const first = (await keyboard.commands()).find(([command]) => command !== magneticPage);
  // The report that ends the calibration has to come before the questions, as the keyboard is
  // still in that mode when it returns.
  expect(first!.slice(0, 2)).toEqual([30, 0]);
  expect((await keyboard.state()).calibrating).toBeNull();
});

test('a keyboard behind a receiver is read with its versions, and served when it wakes', async () => {
  const keyboard = await desk.lay({ connect: '24g', radioVersion: 0x501 });
  // The question for a version behind the receiver gets through at the third attempt, and
  // readiness has to wait for it.
  await keyboard.control.fail({ how: 'lost', command: [128], times: 2 }, keyboard.path);
  await keyboard.plugIn();
  await keyboard.isReady();
  expect(keyboard.wj.deviceType).toMatchObject({ version: { usb: 0x400, rf: 0x501 }, dongleVersion: {} });
  await keyboard.control.sleep(keyboard.path);
  await soon(() => expect(keyboard.wj.isSleep).toBe(true));
  // Called directly and not through the keyboard's edit, which would wait for an end that cannot
  // come during sleep.
  bindCombination('KeyA', 'KeyB');
  // Twelve passes go by in which the change must neither be given up nor reported as failed.
  for (let pass = 0; pass < 12; pass += 1) await keyboard.pass();
  await keyboard.control.wake(keyboard.path);
  await keyboard.isEditDone();
  expect(desk.toasts).toEqual([]);
  expect((await keyboard.holds('KeyA')).cells[0]).toEqual([0, 5, 0, 0]);
});

describe('when all devices come back together', () => {
  /** Gives the device that was current, and what happens when the first of them is announced. */
  async function comeBack(whenFirstIsThere: (key: string) => void): Promise<string> {
    const devices = [await desk.plug(), await desk.plug({ id: 9998 })];
    const current = appStore.getCurrentDeviceIdAddr();
    // The device plugged in last is the current one, which the two tests below rely on.
    expect(current).toMatch(/^9998/);
    for (const { wj, path } of devices) DriverClient.removeDevice(wj.deviceType.id!, path);
    // Every old visit must have ended, or the new announcements would just be kept as comebacks.
    await soon(() => expect(deviceSyncEntries.size).toBe(0));
    const { 初始化设备列表: announced } = appStore;
    const announce = announced.push.bind(announced);
    // Attaching pushes a key to this list when a device is entered, so the spy marks that moment.
    // The callback runs before the key is added, and for the first device alone.
    const look = vi.spyOn(announced, 'push').mockImplementation((key) => {
      if (look.mock.calls.length === 1) whenFirstIsThere(key);
      return announce(key);
    });
    void DriverClient.findSupportDev();
    await soon(() => expect(look).toHaveBeenCalledTimes(2));
    look.mockRestore();
    return current;
  }

  test('the one that the user had chosen is open again', async () => {
    // The frame may ask at any moment who is current.
    const chosen = await comeBack(() => appStore.getCurrentDevice());
    // Asking for the current device while just the other is there may select that one. Attaching
    // noted the choice before it began to load, and sets it again.
    expect(appStore.getCurrentDeviceIdAddr()).toBe(chosen);
  });

  test('he stays with another that he picks before his own is there', async () => {
    let picked = '';
    await comeBack((key) => {
      picked = key;
      // A pick made meanwhile outweighs the noted choice, which attaching detects by comparing the
      // number of picks.
      void appStore.handleSwitchDevice(key);
    });
    expect(appStore.getCurrentDeviceIdAddr()).toBe(picked);
  });
});

test('recoil steps that were not saved yet outlive a pulled cable', async () => {
  const mouse = await desk.plug({ id: 9998 });
  const steps = [{ delay: 9, x: 1, y: 2 }];
  appStore.setGunSteps(3, steps);
  await mouse.pullOut();
  await mouse.plugIn();
  await mouse.isReady();
  // The mark has to return with the steps. Without it they would look as if the mouse already held
  // them.
  expect([appStore.getGunSteps(3), appStore.isGunUnsaved(3)]).toEqual([steps, true]);
});

test('a keyboard of an internet café that was reset between two guests forgets the first', async () => {
  const first = await desk.plug();
  await first.edit(() => bindCombination('KeyA', 'KeyB'));
  // This is the prototype that all objects of the model share, so a spy on it also reaches the
  // object made for the next visit.
  const classOfModel = Object.getPrototypeOf([...deviceSyncEntries.values()][0]!.served!.dev);
  // He has more in mind when he leaves.
  await first.control.fail({ how: 'refused', times: 1000 }, first.path);
  disable('KeyC');
  appStore.getCurrentDevice().其他设置.sleepTime.time_bt = 999;
  await first.pullOut();
  localStorage.setItem('2116_RTStab_open', 'true');

  // The café reset is reported for each device of this class attached from now on, so the state of
  // an earlier visit is not taken over.
  const cafe = vi.spyOn(classOfModel, 'getWangBaReset').mockResolvedValue(1);
  extraKeyboardRows.push(getSupportDevById(2116)!);
  const second = await desk.plug();
  // The cache held the remap of the first guest, and the second one must not see it.
  expect(second.shownKeys().remaps).toEqual([{ profile: 0, configs: [] }]);
  expect(appStore.state_行程设置.isRTStab启用).toBe(false);

  await first.control.heal(first.path);
  await first.control.forgetReports(first.path);
  await first.plugIn();
  await first.isReady();
  await first.isWhollyRead();
  // The disabled KeyC and the sleep time of 999 belong to the guest who left, so they must not be
  // written on his keyboard's return.
  expect(await first.writes()).toEqual([]);
  expect(first.wj.waitingKeyEdits).toEqual([]);
  // The catalogue list is shared with other tests, so the added row is taken out again.
  extraKeyboardRows.pop();
  cafe.mockRestore();
});
