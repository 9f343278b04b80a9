/*
 * Runs the settings of a simulated keyboard against the page's state, in both directions. A test
 * changes `keyboard.wj` as the user would, or lets `control` act as the keyboard's own keys or as
 * a faulty link. It then waits with `soon` or runs a pass, and compares the state and the commands
 * that the keyboard has received. Each test begins with a newly plugged keyboard, and the desk is
 * cleared after it, while the desk itself serves the whole run.
 */
import { afterAll, afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { KeyboardDevice } from '../../devices';
import { DriverClient, type driver } from '../../driver_link';
import { appStore } from '../../store';
import { Desk, soon } from '../testing/desk';
import type { DeviceOnDesk } from '../testing/device_on_desk';
import { disable } from '../testing/user';
import { untilChangesAreWritten } from '../unwritten_changes';

// Vitest hoists this above the imports, so code that waits, such as the start of a calibration,
// gets the replacement from the beginning.
vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const desk = Desk.start();
let keyboard: DeviceOnDesk;

beforeEach(async () => {
  keyboard = await desk.plugKnown();
});
afterEach(() => desk.clear());
afterAll(() => desk.stop());

const settings = async () => (await keyboard.state()).settings;
/**
 * The first byte of a packet is its command, so this also counts repeated attempts.
 */
const commandsOf = async (command: number) =>
  (await keyboard.commands()).filter((bytes) => bytes[0] === command).length;

test('changed settings reach the keyboard, each with one command', async () => {
  const { 其他设置, 磁轴, light, sideLight } = keyboard.wj;
  // Only the first of the four sleep times is set, and the other three must come back unchanged in
  // the same command.
  其他设置.sleepTime.time_bt = 300;
  其他设置.reportRate = 1000;
  其他设置.autoOsen = true;
  其他设置.debounce = 4;
  磁轴.RTStab_value = 50;
  磁轴.WASDSwap = true;
  light.lightType = 'LightWave';
  light.data['LightWave']!.color_type = '单色';
  light.data['LightWave']!.color_value = 0x123456;
  sideLight.data[sideLight.lightType]!.亮度_value = 1;
  await keyboard.pass();
  expect(await settings()).toMatchObject({
    sleepTimes: [300, 120, 1680, 1680],
    reportRate: 3,
    autoSystem: 1,
    debounce: 4,
    rapidTriggerStability: 2,
    wasdSwap: 1,
  });
  // The first number is the effect, and the last three are the colour: 0x123456 splits into 0x12 =
  // 18, 0x34 = 52 and 0x56 = 86. `toMatchObject` also compares the length of an array, so the four
  // in between need their placeholders.
  expect((await keyboard.state()).mainLight).toMatchObject([
    4,
    ...Array(3).fill(expect.anything()),
    18,
    52,
    86,
  ]);
  expect((await keyboard.state()).sideLight[2]).toBe(1);
  // Ten assignments make seven writes, as values of one record travel together: type, colour kind
  // and colour of the main light are one.
  expect(await keyboard.writes()).toHaveLength(7);
});

test('a setting that is refused is written again, and keeps no other back', async () => {
  const { 其他设置 } = keyboard.wj;
  const startLight = vi.spyOn(DriverClient, 'startLight');
  // Three refusals outlast the first attempt, so the report rate arrives only if later passes
  // write it again.
  await keyboard.control.fail({ how: 'refused', command: [3], times: 3 }, keyboard.path);
  其他设置.reportRate = 1000;
  其他设置.debounce = 4;
  await soon(async () => expect((await settings()).debounce).toBe(4));
  // The host's own light effect goes on, whatever became of the write.
  expect(startLight).toHaveBeenCalled();
  await soon(async () => expect((await settings()).reportRate).toBe(3));
  // The debounce time was taken the first time, so the repeated attempts for the report rate must
  // not send it again.
  expect(await commandsOf(6)).toBe(1);
});

test('a light that was picked in the last moment goes out before the window closes', async () => {
  keyboard.wj.light.lightType = 'LightWave';
  // No pass is asked for here: waiting for unwritten changes must itself last until the light has
  // gone out.
  await untilChangesAreWritten(60_000);
  expect((await keyboard.state()).mainLight[0]).toBe(4);
});

test('what the user changes on the keyboard itself is shown, and not written back', async () => {
  const { control, path, wj } = keyboard;
  // Each change is awaited before the next, so that every report is seen to reach the page by
  // itself. The first number of a light selects its effect: 4 is LightWave, 2 is LightBreath.
  await control.ownKeys({ mainLight: [4, 3, 2, 0x17, 1, 2, 3] }, path);
  await soon(() => expect(wj.light.lightType).toBe('LightWave'));
  await control.ownKeys({ sideLight: [2, 1, 3, 0x07, 9, 8, 7] }, path);
  await soon(() => expect(wj.sideLight.lightType).toBe('LightBreath'));
  await control.ownKeys({ system: 'mac' }, path);
  await soon(() => expect(wj.KB改键设置.当前Fn系统).toBe('mac'));
  await control.ownKeys({ powerSave: true }, path);
  await soon(() => expect(wj.其他设置.低功耗模式是否开启).toBe(true));
  // The rate travels as a code, not in hertz: 4 is shown as 500 here, while 1000 is written as 3
  // in the first test.
  await control.ownKeys({ reportRate: 4 }, path);
  await soon(() => expect(wj.其他设置.reportRate).toBe(500));
  await control.ownKeys({ sleepTimes: [60, 70, 900, 910] }, path);
  await soon(() => expect(wj.其他设置.sleepTime.time_bt).toBe(60));
  // The pass gives the program its chance to write. Values that came from the keyboard must
  // already count as in step, or they would be sent back.
  await keyboard.pass();
  expect(await keyboard.writes()).toEqual([]);
  expect(wj.KB改键设置.所有Fn改键信息[0]!.fnSys).toBe('mac');
});

test('music that the user chose on the keyboard for its side light plays on after a key edit', async () => {
  const { control, path, wj } = keyboard;
  const startLight = vi.spyOn(DriverClient, 'startLight');
  await control.ownKeys({ sideLight: [6, 1, 3, 4, 9, 8, 7] }, path);
  await soon(() => expect(startLight.mock.lastCall?.[0]).toBe('LightMusicFollow2'));
  // Forgets the start that the side light caused, so that the last call below can only come from
  // after the key edit.
  startLight.mockClear();
  await keyboard.edit(() => disable('KeyA'));
  expect(wj.light.lightType).not.toBe('LightMusicFollow2');
  expect(startLight.mock.lastCall?.[0]).toBe('LightMusicFollow2');
});

test('the lights are out of reach while the keyboard spares its battery, by a key of its own', async () => {
  const { control, path, wj } = keyboard;
  // With this company set, the same report is expected in 省电模式是否开启, and not in 低功耗模式是否开启 as in the
  // test above.
  Object.assign(wj.deviceType, { company: 'DRUX' });
  for (const powerSave of [true, false]) {
    await control.ownKeys({ powerSave }, path);
    await soon(() => expect(wj.其他设置.省电模式是否开启).toBe(powerSave));
  }
});

test('the switches of an older keyboard, which are written together, follow its own keys', async () => {
  const older = await desk.plug({ id: 853 });
  await desk.service.control.ownKeys({ system: 'mac' }, older.path);
  await desk.service.control.ownKeys({ powerSave: true }, older.path);
  // Both values are expected together: the second report must not undo the system that the first
  // one brought.
  await soon(() => expect(older.wj.其他设置.LED).toMatchObject({ system: 'mac', powerSaveMode: true }));
});

describe('what a keyboard did not tell when it came', () => {
  const mainLight = [4, 3, 2, 0x17, 1, 2, 3];
  const sideLight = [1, 1, 3, 7, 9, 8, 7];
  // No effect known to the program has the number 27.
  const effectOfItsOwn = [27, 3, 2, 0x17, 1, 2, 3];

  test('stays as it is, until the user changes that very thing', async () => {
    const late = await desk.lay();
    const { control, path } = late;
    // The keyboard is not plugged in yet, so these values are on it before the program asks its
    // first question.
    for (const change of [{ mainLight }, { sideLight }, { sleepTimes: [60, 70, 900, 910] }]) {
      await control.ownKeys(change, path);
    }
    // So many losses that repeated questions fail too, until `heal` below. The program has to get
    // ready without these answers.
    for (const question of [135, 136, 137, 145]) {
      await control.fail({ how: 'lost', command: [question], times: 1000 }, path);
    }
    await late.plugIn();
    await late.isReady();
    await late.pass();
    // Defaults of the page must not be taken for wishes of the user, or they would overwrite what
    // the keyboard holds.
    expect(await late.writes()).toEqual([]);

    await control.heal(path);
    late.wj.其他设置.sleepTime.time_24 = 300;
    late.wj.磁轴.WASDSwap = true;
    await soon(async () => expect((await late.state()).settings.wasdSwap).toBe(1));
    const { settings: held, ...lights } = await late.state();
    // Only the second time was changed, from 70 to 300. All four are written together, so the
    // others must be learned from the keyboard before the write, or defaults would replace 60, 900
    // and 910.
    expect(held.sleepTimes).toEqual([60, 300, 900, 910]);
    expect(lights).toMatchObject({ mainLight, sideLight });
  });

  test('includes an effect that the program does not know', async () => {
    const { control, path, wj } = keyboard;
    await control.ownKeys({ mainLight: effectOfItsOwn }, path);
    await keyboard.readAgain();
    await keyboard.pass();
    expect((await keyboard.state()).mainLight).toEqual(effectOfItsOwn);
    // A choice of the user does replace the unknown effect: LightBreath is written as 2.
    wj.light.lightType = 'LightBreath';
    await soon(async () => expect((await keyboard.state()).mainLight[0]).toBe(2));
  });
});

test('a stabiliser that was set on another computer is shown as the keyboard has it', async () => {
  keyboard.wj.磁轴.RTStab_value = 50;
  await soon(async () => expect((await settings()).rapidTriggerStability).toBe(2));
  // What the browser remembers now contradicts the keyboard, which holds 50 and has the stabiliser
  // on. The keyboard's answer has to win.
  localStorage.setItem('2116_RTStab_open', 'false');
  localStorage.setItem('2116_RTStab_value', '100');
  await keyboard.readAgain();
  const shown = () => [appStore.state_行程设置.isRTStab启用, appStore.getRTStabValue()];
  expect(shown()).toEqual([true, 50]);

  // Plugging in and reading another keyboard of the same model must not disturb the values shown
  // either.
  const ofSameModel = await desk.plug();
  await keyboard.isReady();
  await ofSameModel.readAgain();
  expect(shown()).toEqual([true, 50]);
});

test('what the user sets while the keyboard is being asked for its own change stands', async () => {
  const { control, path, wj } = keyboard;
  // Kept from before the spy is set, as the replacement would otherwise call itself without end.
  const { readMsg } = DriverClient;
  const read = vi.spyOn(DriverClient, 'readMsg').mockImplementation(async (from) => {
    // The last command sent is the question whose answer is about to be read. Changing the page's
    // state here puts the user's change between question and answer.
    const question = (await keyboard.commands()).at(-1)![0];
    if (question === 135) wj.light.lightType = 'LightBreath';
    if (question === 137) wj.磁轴.WASDSwap = true;
    return readMsg(from);
  });
  await control.ownKeys({ mainLight: [1, 1, 1, 7, 1, 1, 1] }, path);
  // The keyboard reported effect 1, but the user picked LightBreath meanwhile, so 2 must be
  // written.
  await soon(async () => expect((await keyboard.state()).mainLight[0]).toBe(2));
  await control.ownKeys({ system: 'mac' }, path);
  await soon(async () => expect((await settings()).wasdSwap).toBe(1));
  read.mockRestore();
  await keyboard.pass();
  // Only what the user touched is kept from the page: the system, read in the same round as
  // WASDSwap, still follows the keyboard.
  expect([wj.light.lightType, wj.磁轴.WASDSwap, wj.KB改键设置.当前Fn系统]).toEqual([
    'LightBreath',
    true,
    'mac',
  ]);
});

test('live travel follows a key while the key test runs', async () => {
  const { 磁轴 } = keyboard.wj;
  await keyboard.control.press('KeyA', 1, keyboard.path);
  磁轴.模拟测试_是否开始 = true;
  await soon(async () => expect((await keyboard.state()).reportsTravel).toBe(true));
  // The key was already down by 1 before the reports began, and that earlier press is not shown.
  // Only the next movement brings a value.
  expect(磁轴.模拟测试数值).toBe(0);
  await keyboard.control.press('KeyA', 3, keyboard.path);
  await soon(() => expect(磁轴.模拟测试数值).toBe(3));
});

test('a key test that was left on by a page that is gone ends with the first report', async () => {
  const { control, path } = keyboard;
  const reports = async () => (await keyboard.state()).reportsTravel;
  // Goes straight to the device, past the page's state, so the keyboard reports while this page
  // knows of no key test.
  await (keyboard.served.dev as KeyboardDevice).setKeyMagnetismReport(true);
  await keyboard.pass();
  // A pass alone does not end the reports, as nothing tells the page of them until a key moves.
  expect(await reports()).toBe(true);
  await control.press('KeyA', 1, path);
  await soon(async () => expect(await reports()).toBe(false));
});

describe('calibration', () => {
  const calibrating = async () => (await keyboard.state()).calibrating;

  test('runs from its start to its end, with readings for the page', async () => {
    const { 磁轴 } = keyboard.wj;
    磁轴.磁轴按键校准页面是否开启 = true;
    // There is one reading for each slot of the keyboard, so the length is 128 whatever number of
    // keys it has.
    await soon(() => expect(磁轴.磁轴按键校准数组).toHaveLength(128));
    磁轴.磁轴按键校准事件 = 'start_开始调用';
    await soon(() => expect(磁轴.磁轴按键校准事件).toBe('ing_调用中'));
    expect(await calibrating()).toBe('pressed keys');
    await keyboard.control.press('KeyD', 3.4, keyboard.path);
    // Travel is read in hundredths: a press of 3.4 arrives as 340. Slots without a key stay in the
    // list, but have no `code`.
    await soon(() => expect(磁轴.磁轴按键校准数组.find(({ code }) => code === 'KeyD')?.行程值).toBe(340));
    expect(磁轴.磁轴按键校准数组.filter(({ code }) => code === undefined).length).toBeGreaterThan(0);

    磁轴.磁轴按键校准事件 = 'none_调用结束';
    // The end of a run also closes the calibration page, and the keyboard must have left
    // calibration by then.
    await soon(() => expect(磁轴.磁轴按键校准页面是否开启).toBe(false));
    expect(await calibrating()).toBeNull();
  });

  test.each([
    ['in the first phase', [28, 1]],
    ['between the phases', [28, 0]],
    ['in the second phase', [30, 1]],
  ])('cancelled %s of its start it ends all the same', async (_, [command, on]) => {
    const { 磁轴 } = keyboard.wj;
    const { sendMsg } = DriverClient;
    const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation((bytes, ...rest) => {
      // Cancels just before the chosen packet goes out, so while `startRun` is still waiting for
      // the keyboard. It must notice this after the start and end the run itself.
      if (bytes[0] === command && bytes[1] === on) 磁轴.磁轴按键校准事件 = 'none_调用结束';
      return sendMsg(bytes, ...rest);
    });
    磁轴.磁轴按键校准事件 = 'start_开始调用';
    // The last packet must switch the second phase off, whichever packet the cancelling met.
    await soon(async () => expect((await keyboard.commands()).at(-1)).toMatchObject({ 0: 30, 1: 0 }));
    send.mockRestore();
    await keyboard.pass();
    expect([磁轴.磁轴按键校准事件, await calibrating()]).toEqual(['none_调用结束', null]);
  });

  test('that cannot be started ends, and is told', async () => {
    const { 磁轴 } = keyboard.wj;
    // This packet comes after [28, 1], so the first phase is already running when the start fails.
    // The run has to be switched off as well as reported.
    await keyboard.control.fail({ how: 'refused', command: [28, 0] }, keyboard.path);
    磁轴.磁轴按键校准事件 = 'start_开始调用';
    await soon(() => expect(磁轴.磁轴按键校准事件).toBe('none_调用结束'));
    await keyboard.pass();
    expect([await calibrating(), desk.toasts]).toEqual([null, ['执行失败']]);
  });
});

describe('the light editor', () => {
  const frame = (rgb: number, delay: number) => ({ allKey: [{ key: 'KeyA', rgb }], delay });
  type Request = '读取自定义层' | '写入自定义层' | '写入动态灯效';

  async function request(name: Request) {
    const { 灯效编辑 } = keyboard.wj;
    灯效编辑[name] = 'start_开始调用';
    // A request is over when its event falls back to this value, and `errMsg` is then the outcome,
    // empty on success.
    await soon(() => expect(灯效编辑[name]).toBe('none_调用结束'));
    return 灯效编辑.errMsg;
  }

  test('writes and reads pictures, and writes animations', async () => {
    const { 灯效编辑 } = keyboard.wj;
    灯效编辑.灯效rgb_frames = [frame(0x00ff00, 100), frame(0xff0000, 200)];
    灯效编辑.currentIndex = 1;
    灯效编辑.写入自定义层_index = 灯效编辑.读取自定义层_index = 2;
    expect(await request('写入自定义层')).toBe('');
    // The selected frame, index 1, goes to layer 2, so KeyA is red there.
    expect((await keyboard.holds('KeyA')).colours[2]).toEqual([255, 0, 0]);
    // A picture holds only one frame, so the work counts as saved only after the whole animation
    // is written.
    expect(appStore.hasUnsavedWork()).toBe(true);
    expect(await request('写入动态灯效')).toBe('');
    expect(appStore.hasUnsavedWork()).toBe(false);
    const delays = async () => (await keyboard.state()).lightAnimation.map(({ delay }) => delay);
    expect(await delays()).toEqual([100, 200]);
    // These frames go out once in place of the edited ones: the first request writes delays 30 and
    // 40, the next one 100 and 200 again.
    灯效编辑.needUploadFrames = [frame(1, 30), frame(2, 40)];
    for (const written of [
      [30, 40],
      [100, 200],
    ]) {
      await request('写入动态灯效');
      expect(await delays()).toEqual(written);
    }

    灯效编辑.灯效rgb_frames = [frame(0, 50), ...灯效编辑.灯效rgb_frames.slice(1)];
    // The second frame is selected, yet the picture read goes into the first, whose delay falls
    // from 50 to 0, and the selection moves there.
    灯效编辑.currentIndex = 1;
    expect(await request('读取自定义层')).toBe('');
    expect(灯效编辑.灯效rgb_frames).toHaveLength(2);
    expect(灯效编辑.currentIndex).toBe(0);
    expect(灯效编辑.灯效rgb_frames[0]!.delay).toBe(0);
    expect(灯效编辑.灯效rgb_frames[0]!.allKey).toContainEqual({ key: 'KeyA', rgb: 0xff0000 });
    expect(appStore.hasUnsavedWork()).toBe(false);
  });

  test('sends what was drawn before a read replaces it', async () => {
    const { 灯效编辑 } = keyboard.wj;
    灯效编辑.灯效rgb_frames = [frame(0x0000ff, 1)];
    // Both requests are set before any pass can run. If the read went first, the drawn blue would
    // be lost from the page and the keyboard.
    Object.assign(灯效编辑, { 读取自定义层: 'start_开始调用', 写入自定义层: 'start_开始调用' });
    await soon(() => expect(灯效编辑.读取自定义层).toBe('none_调用结束'));
    expect((await keyboard.holds('KeyA')).colours[0]).toEqual([0, 0, 255]);
    expect(灯效编辑.灯效rgb_frames[0]!.allKey).toContainEqual({ key: 'KeyA', rgb: 0x0000ff });
  });

  test('keeps frames and steps over a short absence of the keyboard', async () => {
    const { 灯效编辑 } = keyboard.wj;
    const frames = [frame(1, 1), frame(2, 2)];
    const undoList = [{ currentIndex: 0, totalFrames: [frame(1, 1)] }];
    Object.assign(灯效编辑, { 灯效rgb_frames: frames, currentIndex: 1, undoList });
    await keyboard.pullOut();
    await soon(() => expect(keyboard.wj.isOnline).toBe(false));
    await keyboard.plugIn();
    await keyboard.isReady();
    // The returning keyboard has a new state object, so the drawing must have been carried over to
    // it.
    expect(keyboard.wj.灯效编辑).not.toBe(灯效编辑);
    expect(keyboard.wj.灯效编辑).toMatchObject({ 灯效rgb_frames: frames, currentIndex: 1, undoList });
  });

  test.each([
    ['写入自定义层', 12, '写入失败'],
    ['写入动态灯效', 18, '写入失败'],
    ['读取自定义层', 140, '加载失败'],
  ] as const)('%s ends with the reason when the keyboard refuses', async (name, command, reason) => {
    const frames = [frame(1, 1)];
    keyboard.wj.灯效编辑.灯效rgb_frames = frames;
    await keyboard.control.fail({ how: 'refused', command: [command] }, keyboard.path);
    expect(await request(name)).toBe(reason);
    // Only one refusal was ordered, so the second request succeeds and must also clear the former
    // reason.
    expect(await request(name)).toBe('');
  });

  test('has nothing to write without frames', async () => {
    expect([await request('写入自定义层'), await request('写入动态灯效')]).toEqual(['写入失败', '写入失败']);
    expect(await keyboard.writes()).toEqual([]);
  });
});

test('figures of the computer feed one screen, and the next one when that wants no more or is gone', async () => {
  let pass: (figures: driver.SystemInfo) => void = () => {};
  const watch = vi.spyOn(DriverClient, 'watchSystemInfo').mockImplementation((receive) => {
    // Keeps the program's receiver, so that the test can hand out figures when it likes.
    pass = receive;
  });
  // The clock stands still unless the test moves it, which makes the pause between two writes to a
  // screen testable.
  const now = vi.spyOn(performance, 'now').mockReturnValue(1_000_000);
  const figures = { cpuUsage: 5, cpuTemperater: 40 } as driver.SystemInfo;
  const second = await desk.plug();
  const screenWrites = async (of: DeviceOnDesk) =>
    (await of.commands()).filter(([command]) => command === 34).length;

  for (const wanting of [keyboard, second]) {
    wanting.wj.屏幕设置.是否开启系统信息同步 = true;
    await wanting.pass();
  }
  pass(figures);
  // Comes at the same moment as the one before, so it is dropped and a single write remains. After
  // 600 ms figures go out again.
  pass(figures);
  await soon(async () => expect(await screenWrites(keyboard)).toBe(1));
  now.mockReturnValue(1_000_600);
  pass(figures);
  await soon(async () => expect(await screenWrites(keyboard)).toBe(2));
  expect(await screenWrites(second)).toBe(0);

  // The service may have been started anew.
  watch.mockClear();
  await keyboard.pass();
  expect(watch).toHaveBeenCalled();

  keyboard.wj.屏幕设置.是否开启系统信息同步 = false;
  await second.pass();
  // The clock has not moved since the first screen was written, so that write must not hold back
  // the second screen.
  pass(figures);
  await soon(async () => expect(await screenWrites(second)).toBe(1));

  // The first keyboard wants figures again, but gets its third write only once the second one is
  // gone.
  keyboard.wj.屏幕设置.是否开启系统信息同步 = true;
  await second.pullOut();
  await soon(() => expect(appStore.getCurrentDeviceList()).toHaveLength(1));
  await keyboard.pass();
  pass(figures);
  await soon(async () => expect(await screenWrites(keyboard)).toBe(3));
  now.mockRestore();
});
