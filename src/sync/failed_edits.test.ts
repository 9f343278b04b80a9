/*
 * Puts key edits, travels and layer choices through a failing link and checks where they end up.
 * Trouble comes from `control.fail`, a pulled cable or a spy on `DriverClient`, and has to be in
 * place before the edit that should meet it. The edit itself goes into the store as a user would
 * make it, and the sync work carries it to the keyboard. Afterwards the tests compare what the
 * device holds, what the page shows and which toasts the user got. One desk with three layers
 * serves all tests, with a newly plugged keyboard for each.
 */
import { setImmediate } from 'node:timers/promises';
import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest';
import { asSoonAs } from '../../tests/support/soon';
import { inTurn } from '../common';
import type { KeyboardDevice } from '../devices';
import { DriverClient, driver, vendorMessages } from '../driver_link';
import { appStore } from '../store';
import { deviceSyncEntries } from './sync_entries';
import { Desk, soon } from './testing/desk';
import type { DeviceOnDesk } from './testing/device_on_desk';
import {
  bindCombination,
  bindDynamicKeystroke,
  bindHoldTap,
  bindMacro,
  disable,
  onFnLayer,
  pick,
  restore,
} from './testing/user';

// Vitest lifts this call above the imports, so modules that import the sleep helper get the
// replacement even though the line stands below them.
vi.mock('../common/sleep', () => import('./testing/fast_sleep'));

const desk = Desk.start({ layers: 3 });
let keyboard: DeviceOnDesk;

beforeEach(async () => {
  keyboard = await desk.plugKnown();
});
afterEach(() => desk.clear());
afterAll(() => desk.stop());

/**
 * First bytes of the reports that write a remap, an Fn key, and a travel or advanced key. Faults
 * are aimed at them, and the spy below compares them with `bytes[0]`.
 */
const keyWrite = 10;
const fnWrite = 16;
const magneticWrite = 101;

/**
 * The store's setter takes only the distance, so the keys have to be picked first. A travel of 1
 * here is read back from the device as 100 in the tests below.
 */
const setTravel = (mm: number, ...keys: string[]) => {
  pick(...keys);
  appStore.设置按下(mm);
};

/**
 * Pairs each kind of edit with the command whose failure must hit it. The changes are functions
 * because they may only run inside a test, when `beforeEach` has plugged the keyboard.
 */
const edits: [name: string, command: number, change: () => void][] = [
  ['a remap', keyWrite, () => bindCombination('KeyA', 'KeyB')],
  ['an Fn key', fnWrite, () => onFnLayer(() => bindCombination('F1', 'KeyB'))],
  ['an advanced key', magneticWrite, () => bindDynamicKeystroke('KeyA', 'KeyW', 'KeyX', 'KeyY', 'KeyZ')],
  ['a travel', magneticWrite, () => setTravel(1, 'KeyA')],
  ['several travels', magneticWrite, () => setTravel(1, 'KeyA', 'KeyB')],
];

test.each(edits)('%s that is refused for a while gets through', async (_, command, change) => {
  await keyboard.control.fail({ how: 'refused', command: [command], after: 1, times: 2 }, keyboard.path);
  await keyboard.control.fail({ how: 'refused', command: [command] }, keyboard.path);
  await keyboard.edit(change);
  expect(desk.toasts).toEqual([]);
  await keyboard.expectAgreement();
});

test.each(edits)('%s that is refused for good is taken back, and told once', async (_, command, change) => {
  const before = keyboard.shownKeys();
  // A thousand refusals outlast the tries that an edit gets, so it must be given up. The exact
  // list of toasts then shows that the user is told once and not at every try.
  await keyboard.control.fail({ how: 'refused', command: [command], times: 1000 }, keyboard.path);
  await keyboard.edit(change);
  expect(desk.toasts).toEqual(['写入失败']);
  // The refusals that are left over have to go before the last edit, which must succeed on the
  // same link.
  await keyboard.control.heal(keyboard.path);
  await keyboard.isAtRest();
  expect(keyboard.shownKeys()).toEqual(before);
  await keyboard.expectAgreement();
  // The next edit is taken as if nothing had been.
  await keyboard.edit(() => disable('KeyC'));
  await keyboard.expectAgreement();
});

test.each(edits)(
  '%s that was taken when the cable was pulled leaves no false cache',
  async (_, command, change) => {
    // The real function is taken before the spy replaces it; looked up inside the mock, it would
    // call itself without end.
    const { sendMsg } = DriverClient;
    // The report reaches the keyboard first and only then the error is thrown. So the device holds
    // the edit while the program must take it for failed.
    const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (bytes, ...rest) => {
      await sendMsg(bytes, ...rest);
      if (bytes[0] === command) throw new Error('no answer');
      return true;
    });
    change();
    // The cable may go only after the keyboard has seen the write. Pulled earlier, it would test
    // an edit that never arrived, not one that was taken without an answer.
    await soon(async () => expect((await keyboard.writes()).map(([first]) => first)).toContain(command));
    await keyboard.pullOut();
    await soon(() => expect(keyboard.wj.isOnline).toBe(false));
    send.mockRestore();
    await keyboard.plugIn();
    await keyboard.isReady();
    await keyboard.expectAgreement();
  },
);

test.each(['reconnecting', 'program_ended'])(
  'an edit waits until the driver service is back: %s',
  async (trouble) => {
    // Fifteen refusals are more than the ten failures at which `FailedTries` gives up. The edit
    // survives them because failures are not counted while the driver service is lost, so no toast
    // may appear either.
    await keyboard.control.fail({ how: 'refused', command: [keyWrite], times: 15 }, keyboard.path);
    appStore.changeIotMethod = trouble;
    await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
    appStore.changeIotMethod = 'success';
    expect(desk.toasts).toEqual([]);
    // KeyB gives 5 in the second byte of the cell and KeyC gives 6 in a later test: the USB HID
    // usages of the two letters.
    expect((await keyboard.holds('KeyA')).cells[0]).toEqual([0, 5, 0, 0]);
  },
);

test('a key that the keyboard lacks cannot be remapped', async () => {
  await keyboard.edit(() => bindCombination('Numpad5', 'KeyB'));
  expect(desk.toasts).toEqual(['写入失败']);
  // The page drops the remap that could not be written, and its list of travels keeps its 85 keys
  // without a new one for Numpad5.
  expect(keyboard.shownKeys().remaps[0]!.configs).toEqual([]);
  expect(keyboard.shownKeys().travels).toHaveLength(85);
});

test.each<[more: string, refused: number, edit: () => void]>([
  ['and nothing else is set', fnWrite, () => {}],
  [
    'and an Fn key comes behind it as that is refused once',
    keyWrite,
    () => onFnLayer(() => bindCombination('KeyU', 'KeyB')),
  ],
])(
  'half an advanced key is taken back when the keyboard does not tell how it counts distances, %s',
  async (_, refused, edit) => {
    const { control, path } = keyboard;
    const before = await keyboard.holds('KeyA');
    await keyboard.pullOut();
    await soon(() => expect(keyboard.wj.isOnline).toBe(false));
    const versions = [128, 143];
    // The questions are made to fail while the cable is out, so that the first reading after
    // `plugIn` already goes without their answers.
    for (const command of versions)
      await control.fail({ how: 'lost', command: [command], times: 1000 }, path);
    await keyboard.plugIn();
    await asSoonAs(() => keyboard.isFree);
    await control.fail({ how: 'refused', command: [refused], after: 2 }, path);
    // Both edits are posted without an `await` between them, so the second one already waits when
    // the first is worked on.
    bindHoldTap('KeyA', 'KeyN', 'KeyO');
    edit();
    await asSoonAs(() => desk.toasts.includes('写入失败'));
    await control.heal(path);
    await keyboard.isAtRest();
    // The device must hold for KeyA exactly what it held before, both its cells and its magnetic
    // part. A half that was written and left behind would show here.
    expect([await keyboard.holds('KeyA'), desk.toasts]).toEqual([before, ['写入失败']]);
  },
);

test('an edit that was taken is not written twice because the light of the host fails', async () => {
  vi.spyOn(DriverClient, 'startLight').mockRejectedValueOnce(new Error('no light'));
  await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
  // One more pass gives an edit that was wrongly kept the chance to be written again. Without it,
  // a count of one would prove nothing.
  await keyboard.pass();
  expect(await keyboard.writes()).toHaveLength(1);
});

test('an edit that is posted while another is under way has its turn', async () => {
  await keyboard.control.fail({ how: 'late', command: [132], milliseconds: 100 }, keyboard.path);
  keyboard.wj.按键修改动作 = { type: '切换设备', keys: [] };
  await keyboard.isEditDone();
  // Forgets the reports of the device switch, so that the first write seen below can only belong
  // to the edit of KeyA.
  keyboard.forgetReports();
  bindDynamicKeystroke('KeyA', 'KeyW', 'KeyX', 'KeyY', 'KeyZ');
  // As soon as the first write of KeyA is seen, its edit is under way; the one for KeyB is posted
  // at that moment and must not be swallowed when the other ends.
  await soon(async () => expect(await keyboard.writes()).not.toEqual([]));
  bindCombination('KeyB', 'KeyC');
  await keyboard.isEditDone();
  expect((await keyboard.holds('KeyB')).cells[0]).toEqual([0, 6, 0, 0]);
  expect((await keyboard.holds('KeyA')).magnetic.mode).toBe(2);
  await keyboard.expectAgreement();
});

test('an edit that waits outlives the notice that the layer of some keyboard has changed', async () => {
  // Five refusals keep the edit of KeyA waiting long enough for the notice to come in between.
  await keyboard.control.fail({ how: 'refused', command: [keyWrite], times: 5 }, keyboard.path);
  keyboard.forgetReports();
  bindCombination('KeyA', 'KeyB');
  setTravel(1, 'KeyC');
  vendorMessages.next({ type: '切配置', value: new Uint8Array() });
  // Question 132 shows that the program has begun to deal with the notice. Only then does it mean
  // something that the edits are still there.
  await asSoonAs(async () => (await keyboard.commands()).some(([command]) => command === 132));
  expect(keyboard.wj.按键修改动作).toBeDefined();
  await keyboard.isEditDone();
  const [a, c] = [await keyboard.holds('KeyA'), await keyboard.holds('KeyC')];
  expect([a.cells[0], c.magnetic.travel, desk.toasts]).toEqual([[0, 5, 0, 0], 100, []]);
});

test('edits that wait for a long write arrive, though their user chooses another layer on the keyboard', async () => {
  // Takes the turn that the passes for this keyboard share. When the job starts, it hands out the
  // `resolve` of its own promise, which becomes `goOn`; until that is called the job does not end,
  // and no pass can begin.
  const goOn = await new Promise<() => void>((hold) => {
    void inTurn(`passes at ${keyboard.path}`, () => new Promise<void>(hold));
  });
  bindCombination('KeyA', 'KeyB');
  setTravel(1, 'KeyC');
  await keyboard.control.ownKeys({ profile: 1 }, keyboard.path);
  goOn();
  await keyboard.isAtRest();
  const { layers, magnetic, keyNames } = await keyboard.state();
  const [a, c] = ['KeyA', 'KeyC'].map((key) => keyNames.indexOf(key)) as [number, number];
  // The edits were made on layer 0 and must land there, although the keyboard has been on layer 1
  // since before they were written.
  expect([layers[0]![0]![a], magnetic[0]!.travel[c], appStore.板载, desk.toasts]).toEqual([
    [0, 5, 0, 0],
    100,
    1,
    [],
  ]);
});

test('a layer switch that is refused takes the pages back to the layer of the keyboard', async () => {
  await keyboard.control.fail({ how: 'refused', command: [4], times: 1000 }, keyboard.path);
  appStore.板载 = 1;
  await soon(() => expect(desk.toasts).toEqual(['写入失败']));
  // The switch has to be over before the page is looked at, since the layer is taken back only
  // when it has failed for good.
  await soon(() => expect(keyboard.wj.按键层切换事件).toBe('none_调用结束'));
  expect(appStore.板载).toBe(0);
  await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
  expect((await keyboard.holds('KeyA')).cells[0]).toEqual([0, 5, 0, 0]);
});

test('a layer chosen on the keyboard is shown, and leaves an edit of the same layer alone', async () => {
  await keyboard.control.ownKeys({ profile: 1 }, keyboard.path);
  await soon(() => expect(keyboard.shownKeys().remaps).toEqual([{ profile: 1, configs: [] }]));
  await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
  // Place 9 is that of KeyA, and the first index is the layer: the edit must lie in layer 1, which
  // was chosen on the keyboard.
  expect((await keyboard.state()).layers[1]![0]![9]).toEqual([0, 5, 0, 0]);
  await keyboard.expectAgreement();
});

test.each([
  ['refused', 2],
  ['lost', 12],
] as const)('it is shown too when the question for it is %s', async (how, times) => {
  await keyboard.control.fail({ how, command: [132], times }, keyboard.path);
  await keyboard.control.ownKeys({ profile: 1 }, keyboard.path);
  await soon(() => expect(keyboard.shownKeys().remaps).toEqual([{ profile: 1, configs: [] }]));
});

test('travels that are on their way as another layer is chosen on the keyboard reach the one before, and are shown in both', async () => {
  const { dev } = deviceSyncEntries.get(`2116_${keyboard.path}`)!.served!;
  const device = dev as KeyboardDevice;
  const write = device.setMagnetismInfoSimple.bind(device);
  // Slips a layer change in just before the travels are written. The original method is put back
  // first, so this happens once and later writes go straight through; it is bound because it is
  // called apart from its object.
  device.setMagnetismInfoSimple = async (...modes) => {
    device.setMagnetismInfoSimple = write;
    await keyboard.control.ownKeys({ profile: 1 }, keyboard.path);
    return write(...modes);
  };
  await keyboard.edit(() => setTravel(1, 'KeyA', 'KeyB'));
  await soon(() => expect(appStore.板载).toBe(1));
  await keyboard.isAtRest();
  await keyboard.expectAgreement();
  const travelOf = (key: string) => keyboard.wj.磁轴.所有按键.find((record) => record.按键 === key)?.行程设置;
  expect(travelOf('KeyA')).toMatchObject({ 行程按下: 1 });
  // Goes back to the layer on which the edit was made, to see that its travel is shown there as
  // well.
  appStore.板载 = 0;
  await keyboard.isAtRest();
  expect(travelOf('KeyA')).toMatchObject({ 行程按下: 1 });
  await keyboard.expectAgreement();
});

test('a keyboard that becomes the current one is shown with the layer that it works on', async () => {
  // Without a word of the keyboard about it.
  await DriverClient.sendMsg([4, 1], keyboard.path, driver.CheckSumType.Bit7, driver.DangleDevType.Keyboard);
  // The page still believes in layer 0 here. Announcing a device switch makes the program ask the
  // keyboard again.
  await keyboard.edit(() => {
    keyboard.wj.按键修改动作 = { type: '切换设备', keys: [] };
  });
  expect(appStore.板载).toBe(1);
  await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
  expect((await keyboard.state()).layers[1]![0]![9]).toEqual([0, 5, 0, 0]);
  await keyboard.expectAgreement();
});

test('Fn keys that cannot be read at first are shown later', async () => {
  await keyboard.control.fail({ how: 'refused', command: [144], times: 2 }, keyboard.path);
  await keyboard.readAgain();
  await keyboard.isWhollyRead();
  expect(keyboard.wj.KB改键设置.所有Fn改键信息[0]!.configs.length).toBeGreaterThan(50);
});

test('an Fn key whose new macro is refused plays nothing again, as before', async () => {
  const play = (times: number) => onFnLayer(() => bindMacro('F1', times, 'repeat_times', 0));
  await keyboard.edit(() => play(0));
  // Only the write of the Fn key is refused, not that of the macro. The empty `macros` at the end
  // shows that no macro stays behind for a key that does not use it.
  await keyboard.control.fail({ how: 'refused', command: [fnWrite], times: 1000 }, keyboard.path);
  await keyboard.edit(() => play(3));
  expect([(await keyboard.state()).macros, desk.toasts]).toEqual([{}, ['写入失败']]);
});

test('what the keyboard does for itself with Fn is not lost to a user who cannot see it yet', async () => {
  const fnKeys = async () => (await keyboard.state()).fnLayers;
  // The keyboard has a function for Fn and A that the program has not been told of.
  const { Bit7 } = driver.CheckSumType;
  // Byte 3 is the place of the key, 9 for KeyA, and the last four bytes are its function. Sent
  // past the store, it stays unknown to the page.
  const report = [fnWrite, 0, 0, 9, 0, 0, 0, 0, 13, 99, 0, 0];
  await DriverClient.sendMsg(report, keyboard.path, Bit7, driver.DangleDevType.Keyboard);
  const before = await fnKeys();
  // The reading of the Fn keys fails as well, so the edit comes while the page has no picture of
  // what it would overwrite. It must be refused with a toast, and the device left as it is.
  await keyboard.control.fail({ how: 'refused', command: [144], times: 5 }, keyboard.path);
  await keyboard.readAgain();
  await keyboard.edit(() => onFnLayer(() => bindCombination('KeyA', 'KeyB')));
  expect([await fnKeys(), desk.toasts]).toEqual([before, ['写入失败']]);
});

test('a layer that is chosen on the page while another one is chosen on the keyboard is there in the end', async () => {
  // Chooses layer 1 on the page in the very moment when the notice about layer 2 arrives, so the
  // two choices cross.
  const choose = ({ type }: { type?: string }) => {
    if (type === '切配置') appStore.板载 = 1;
  };
  vendorMessages.subscribe(choose);
  await keyboard.control.ownKeys({ profile: 2 }, keyboard.path);
  await soon(() => expect(appStore.板载).toBe(1));
  vendorMessages.unsubscribe(choose);
  await soon(() => expect(appStore.isWindowLocked).toBe(false));
  await keyboard.edit(() => setTravel(1, 'KeyA'));
  const { profile } = await keyboard.state();
  expect([profile, appStore.板载, (await keyboard.holds('KeyA')).magnetic.travel, desk.toasts]).toEqual([
    1,
    1,
    100,
    [],
  ]);
});

test.each([2116, 9998])(
  'a layer of model %i that was chosen just before the cable was pulled gives way to the one that was chosen on the device since',
  async (id) => {
    const device = id === 2116 ? keyboard : await desk.plug({ id });
    const goOn = await new Promise<() => void>((hold) => {
      void inTurn(`passes at ${device.path}`, () => new Promise<void>(hold));
    });
    // With the turn for passes held, the choice of layer 1 cannot reach the device before the
    // cable is out. Layer 2 is then chosen on the unplugged device, and being the later choice it
    // wins.
    appStore.板载 = 1;
    await device.pullOut();
    await soon(() => expect(device.wj.isOnline).toBe(false));
    goOn();
    await device.control.ownKeys({ profile: 2 }, device.path);
    await device.plugIn();
    await device.isAtRest();
    expect([device.wj.KB改键设置.当前按键层, appStore.isWindowLocked]).toEqual([2, false]);
  },
);

test('a layer that was chosen just before the page was loaded again locks the window until its keys are there', async () => {
  await keyboard.control.fail({ how: 'refused', command: [keyWrite], times: 3 }, keyboard.path);
  bindCombination('KeyA', 'KeyB');
  appStore.板载 = 1;
  await keyboard.reloadPage();
  while (!keyboard.isFree || appStore.isWindowLocked) await setImmediate();
  await keyboard.edit(() => disable('KeyC'));
  const { layers, keyNames } = await keyboard.state();
  // The index serves as the layer too: KeyA is looked up in layer 0, where it was edited before
  // the reload, and KeyC in layer 1.
  const held = ['KeyA', 'KeyC'].map((key, layer) => layers[layer]![0]![keyNames.indexOf(key)]);
  expect(held).toEqual([
    [0, 5, 0, 0],
    [0, 0, 0, 0],
  ]);
});

test('a chosen layer locks the window until its keys are there, and its first edit arrives', async () => {
  await keyboard.control.fail({ how: 'refused', command: [229], after: 3 }, keyboard.path);
  appStore.板载 = 1;
  await soon(() => expect(appStore.isLoading).toBe(false));
  await keyboard.edit(() => setTravel(1, 'KeyA'));
  expect((await keyboard.holds('KeyA')).magnetic.travel).toBe(100);
});

test.each([
  ['layer', { profile: 1 }, () => appStore.板载 === 1, () => keyboard.shownKeys().remaps[0]!.profile === 1],
  [
    'system of the Fn layers',
    { system: 'mac' },
    () => keyboard.wj.KB改键设置.当前Fn系统 === 'mac',
    () => keyboard.shownKeys().fnRemaps[0]!.fnSys === 'mac',
  ],
] as const)(
  'another %s, chosen on the keyboard, locks the window until its keys are there',
  async (_, change, isNamed, isShown) => {
    // With the storage emptied and the device read again, no kept keys can fill the page at once,
    // so there is a time between the name of the layer and its keys.
    localStorage.clear();
    keyboard.wj.读取设备状态事件 = 'start_开始调用';
    await soon(() => expect(keyboard.wj.读取设备状态事件).toBe('none_调用结束'));
    await keyboard.control.ownKeys(change, keyboard.path);
    while (!isNamed()) await setImmediate();
    // Looks at every turn of the event loop, since a single moment without the lock would let an
    // edit through to the wrong keys.
    while (!isShown()) {
      expect(appStore.isLoading).toBe(true);
      await setImmediate();
    }
    await soon(() => expect(appStore.isLoading).toBe(false));
  },
);

test('a mouse that comes back with another profile chosen takes no edit until its buttons are there', async () => {
  const mouse = await desk.plug({ id: 9998 });
  const [setProfile, setRate] = [2, 8];
  // Neither the profile nor the report rate gets through, so the mouse leaves with both still
  // waiting and is on another profile than the page.
  for (const command of [setProfile, setRate])
    await mouse.control.fail({ how: 'refused', command: [command], times: 1000 }, mouse.path);
  mouse.wj.其他设置.reportRate = 500;
  appStore.板载 = 1;
  await mouse.pass();
  await mouse.pullOut();
  await soon(() => expect(mouse.wj.isOnline).toBe(false));
  await mouse.control.heal(mouse.path);
  await mouse.plugIn();
  while (mouse.wj.KB改键设置.所有改键信息[0]!.profile !== 1) {
    // Free means online, with no device being set up and nothing loading. All three at once would
    // let a user edit buttons of the old profile.
    const isFree = mouse.wj.isOnline && !appStore.初始化设备列表.length && !appStore.isLoading;
    expect(isFree).toBe(false);
    await setImmediate();
  }
  await mouse.isReady();
  await soon(() => expect(appStore.isLoading).toBe(false));
  expect(await mouse.state()).toMatchObject({ settings: { profile: 1 } });
});

test('rapid trigger gets the distances on the page, though they are an old picture', async () => {
  // The edit followed by a new connection leaves the page with distances from an earlier picture;
  // rapid trigger must still write 20 for both of them.
  await keyboard.edit(() => restore('KeyA'));
  await keyboard.pullOut();
  await soon(() => expect(keyboard.wj.isOnline).toBe(false));
  await keyboard.plugIn();
  await keyboard.isReady();
  pick('KeyA');
  await keyboard.edit(() => appStore.设置RT(true));
  expect((await keyboard.holds('KeyA')).magnetic).toMatchObject({ firePressTravel: 20, fireLiftTravel: 20 });
});
