/*
 * Sets keys, buttons and times with strokes that follow each other within a fraction of a second,
 * then compares the state of the whole device with what is expected. Two tables list deeds for the
 * keyboard and the mouse, and playAll runs them in order on one device. The ExpectedMemory starts
 * from the real state and gathers the changes of every deed, so a late write that spoils an
 * earlier result is noticed too. Further tests follow the strokes at once with a reload, an
 * unplugging or another device or profile. Two tests look at the selection of keys in the store
 * instead.
 */
import type { Locator } from '@playwright/test';
import { type AppPage, expect, test } from '../support/app_page';
import { type Changes, ExpectedMemory } from '../support/expected_memory';
import { type GifFrame, gifFile } from '../support/gif_file';
import { MagneticPage } from '../support/magnetic_page';
import { MousePage } from '../support/mouse_page';
import { QuickHand, type Stroke } from '../support/quick_hand';

test.use({ locale: 'zh-CN' });

/**
 * One thing to do on a page of the device. The strokes are locators to click and strings to type
 * or press, such as '12' or 'Tab'. The words in the names of held lead through the device's state:
 * 'layers 0 0 KeyQ' is one key's entry in the first layer of the first profile.
 */
interface Deed<Page> {
  /** As slowly as the program wants it. */
  prepare: (page: Page) => Promise<void>;
  strokes: (page: Page) => Stroke[];
  /** All that the device then holds otherwise. */
  held: Changes;
}

/**
 * Repeats the same changes for several keys by adding each key's name to each place. Two keys and
 * { 'magnetic 0 mode': 128 } give two entries, 'magnetic 0 mode KeyW' and 'magnetic 0 mode KeyA'.
 */
const each = (keys: string[], held: Changes): Changes =>
  Object.fromEntries(
    keys.flatMap((key) => Object.entries(held).map(([place, value]) => [`${place} ${key}`, value])),
  );

/** The row of letters at the top. */
const top = [...'QWERTYUIOP'];
const wasd = ['KeyW', 'KeyA', 'KeyS', 'KeyD'];
/**
 * What is held goes into the first layer and the tap into the second. Both are USB key codes, in
 * which A is 4, so C and D are 6 and 7.
 */
const holdTap = (key: string, hold: number, tap: number): Changes => ({
  [`layers 0 0 ${key}`]: [0, hold, 0, 0],
  [`layers 0 1 ${key}`]: [0, tap, 0, 0],
  [`magnetic 0 holdTime ${key}`]: 20,
  [`magnetic 0 mode ${key}`]: 3,
});

const onKeyboard: Record<string, Deed<MagneticPage>> = {
  'sleep times, from one to the next by Tab': {
    prepare: (page) => page.openTab('其他设置'),
    strokes: ({ panel }) => {
      const first = panel.getByLabel('2.4G 关闭背光时间');
      // The two clicks on the field make the 5 replace the old number. Tab has to do the same for
      // the next two fields. The minutes arrive as seconds: 5 as 300 in the second place, 12 as
      // 720 in the first and third.
      return [first, first, '5', 'Tab', '12', 'Tab', '12', 'Enter'];
    },
    held: { 'settings sleepTimes 0': 720, 'settings sleepTimes 1': 300, 'settings sleepTimes 2': 720 },
  },
  'sleep times, from one to the next by double click': {
    prepare: (page) => page.openTab('其他设置'),
    strokes: ({ panel }) => {
      const [first, next] = ['2.4G 关闭背光时间', '蓝牙关闭背光时间'].map((name) => panel.getByLabel(name));
      // No Enter after the 7: the click on the next field has to confirm it. It arrives as 420 in
      // the second place, and 981 minutes as 58860 in the first.
      return [first!, first!, '7', next!, next!, '981', 'Enter'];
    },
    held: { 'settings sleepTimes 0': 981 * 60, 'settings sleepTimes 1': 420 },
  },
  'press and release travel': {
    // The field for the release travel exists only after the toggle is on, so the strokes cannot
    // begin before it has come.
    async prepare(page) {
      await page.openTab('磁轴设置');
      await page.select('KeyQ');
      await page.toggle('单独设置按下、抬起触发行程').click();
      await page.distance('抬起行程').waitFor();
    },
    // Travel is held in hundredths, so 1.25 becomes 125. The first value is confirmed only by the
    // move to the second field.
    strokes: (page) => [page.distance('按下行程'), '1.25', page.distance('抬起行程'), '0.85', 'Enter'],
    held: { 'magnetic 0 travel KeyQ': 125, 'magnetic 0 liftTravel KeyQ': 85 },
  },
  'a travel by arrow keys, and then typed': {
    async prepare(page) {
      await page.openTab('磁轴设置');
      await page.select('KeyE');
    },
    // The arrow keys start changes of their own, and the typed 1.75 has to win over them. Release
    // travel is not set apart for this key, so it has to follow to 175 as well.
    strokes: (page) => [
      ...[page.panel.getByRole('slider', { name: '按下行程' }), 'ArrowUp', 'ArrowUp', 'ArrowUp'],
      ...[page.distance('按下行程'), '1.75', 'Enter'],
    ],
    held: { 'magnetic 0 travel KeyE': 175, 'magnetic 0 liftTravel KeyE': 175 },
  },
  'both distances of rapid trigger': {
    async prepare(page) {
      await page.openTab('磁轴设置');
      await page.select(...wasd);
      await page.toggle('全程连续快速触发').click();
      await page.toggle('单独设置按键再次按下触发').click();
      await page.distance('松开按键重置所需的行程').waitFor();
    },
    // Four keys are selected, so two numbers have to lead to twelve entries: the mode and both
    // distances for each key.
    strokes: (page) => [
      ...[page.distance('再次按下按键触发所需的行程'), '0.55'],
      ...[page.distance('松开按键重置所需的行程'), '1.25', 'Enter'],
    ],
    held: each(wasd, {
      'magnetic 0 mode': 128,
      'magnetic 0 firePressTravel': 55,
      'magnetic 0 fireLiftTravel': 125,
    }),
  },
  'hold and tap of three keys': {
    async prepare(page) {
      await page.tab('高级键').click();
      await page.tab('按住/单击').click();
      await expect(page.tab('按住/单击')).toHaveAttribute('aria-selected', 'true');
    },
    // Each word is split into three letters: the key, what it does when held and what it does when
    // tapped. 'Zcd' selects Z, types c, moves on by Tab, types d and confirms.
    strokes: (page) =>
      ['Zcd', 'Xfg', 'Chi'].flatMap(([key, hold, tap]) => [
        ...[page.key(`Key${key}`), hold!, 'Tab', tap!, page.press('确认')],
      ]),
    held: { ...holdTap('KeyZ', 6, 7), ...holdTap('KeyX', 9, 10), ...holdTap('KeyC', 11, 12) },
  },
  'ten keys, one after the other': {
    async prepare(page) {
      await page.tab('自定义按键').click();
      await page.press('确认').waitFor();
    },
    // Pairs the two rows by their place: Q gets A, W gets S, and so on to P, which gets Z. The
    // codes below stand in the same order, from 4 for A to 29 for Z.
    strokes: (page) =>
      top.flatMap((key, at) => [page.key(`Key${key}`), page.press('ASDFGHJKLZ'[at]!), page.press('确认')]),
    held: Object.fromEntries(
      top.map((key, at) => [`layers 0 0 Key${key}`, [0, [4, 22, 7, 9, 10, 11, 13, 14, 15, 29][at], 0, 0]]),
    ),
  },
  'one function for three keys': {
    async prepare(page) {
      await page.tab('自定义按键').click();
      await page.openPanel('功能');
    },
    // The function is chosen once. For M and B only the key and the confirmation follow, so the
    // choice has to survive the first confirmation.
    strokes: (page) => [
      ...[page.key('KeyN'), page.press('静音'), page.press('确认')],
      ...['KeyM', 'KeyB'].flatMap((key) => [page.key(key), page.press('确认')]),
    ],
    held: each(['KeyN', 'KeyM', 'KeyB'], { 'layers 0 0': [3, 0, 226, 0] }),
  },
};

const onMouse: Record<string, Deed<MousePage>> = {
  'two buttons': {
    prepare: (mouse) => mouse.tab('组合键').click(),
    // The second button gets Z alone, [0, 29, 0, 0]. Anything left from Ctrl and C, which are 224
    // and 6, would show in its entry.
    strokes: (mouse) => [
      ...[mouse.dot('Back'), mouse.button('L-Ctrl'), mouse.button('C'), mouse.button('确定')],
      ...[mouse.dot('Forward'), mouse.button('Z'), mouse.button('确定')],
    ],
    held: { 'buttons 0 4': [0, 224, 6, 0], 'buttons 0 3': [0, 29, 0, 0] },
  },
  'two functions': {
    prepare: (mouse) => mouse.tab('功能').click(),
    strokes: (mouse) => [
      ...[mouse.dot('Middle'), mouse.button('枪械切换+'), mouse.button('确定')],
      ...[mouse.dot('Right'), mouse.button('停止'), mouse.button('确定')],
    ],
    held: { 'buttons 0 2': [22, 1, 0, 0], 'buttons 0 1': [3, 0, 183, 0] },
  },
  'the values of two DPI stages, and the report rate': {
    prepare: (mouse) => mouse.open('指针设置'),
    strokes: ({ app: { page }, radio }) => {
      const stage = (place: number) => page.locator('.dpi-list-row').nth(place).getByRole('radio');
      const value = page.locator('.dpi-controls input[type=text]').first();
      // Neither number is confirmed by Enter. The same input serves all stages, so 700 has to go
      // to the stage that is being left and not to the one just clicked. Of the three report rates
      // only the last may remain: 500 Hz, held as 2 on a mouse, whereas 2 on the keyboard means
      // 2000 Hz.
      return [
        ...[stage(1), value, value, '700', stage(2), value, value, '1900', stage(1)],
        ...[125, 8000, 500].map((rate) => radio(`${rate} Hz`).first()),
      ];
    },
    held: {
      'dpi 0 current': 1,
      'dpi 0 levels 1 x': 700,
      'dpi 0 levels 1 y': 700,
      'dpi 0 levels 2 x': 1900,
      'dpi 0 levels 2 y': 1900,
      'settings reportRate': 2,
    },
  },
  'both standby times by Tab': {
    prepare: (mouse) => mouse.open('性能设置'),
    strokes: (mouse) => {
      const first = mouse.row('2.4G').locator('input');
      // There is one more stop between the two inputs, hence two Tabs. Unlike the keyboard's
      // minutes, these numbers are held just as they are typed.
      return [first, first, '60', 'Tab', 'Tab', '90', 'Enter'];
    },
    held: { 'settings sleep24': 60, 'settings sleepBluetooth': 90 },
  },
};

/** Does each deed of a table, and compares the whole memory of the device each time. */
async function playAll<Page extends { app: AppPage }>(
  deeds: Record<string, Deed<Page>>,
  page: Page,
  hand: QuickHand,
  memory: ExpectedMemory,
): Promise<void> {
  for (const [name, { prepare, strokes, held }] of Object.entries(deeds))
    await test.step(name, async () => {
      await prepare(page);
      // The page has to be at rest before the quick part starts. The strokes are asked for only
      // after prepare, when the fields they name are there.
      await page.app.untilReady();
      await hand.does(...strokes(page));
      // Adds to what earlier deeds have changed and does not start afresh. Two deeds that touch
      // the same place therefore have to stay in this order.
      memory.change(held);
      await page.app.untilReady();
      await memory.isHeld();
    });
}

/** What went wrong with longer pauses as well. */
const slowly: (keyof typeof onKeyboard)[] = [
  'sleep times, from one to the next by double click',
  'press and release travel',
  'hold and tap of three keys',
];
const overTheAir: (keyof typeof onKeyboard)[] = [
  'hold and tap of three keys',
  'ten keys, one after the other',
];
// Each row gives one run: the connection, the pause between strokes and the deeds to play. The
// keyboard plays the full table by cable at 60 ms and shorter lists otherwise. A name in such a
// list has to match the table exactly, or there is no deed to play.
for (const [connect, pause, names] of [
  ['usb', 60, Object.keys(onKeyboard)],
  ['usb', 300, slowly],
  ['bt', 60, overTheAir],
] as const)
  test.describe(`a keyboard by ${connect}`, () => {
    test.use({ simulate: { connect } });

    test(`holds what was set with ${pause} ms from one stroke to the next`, async ({
      app,
      keyboard,
      service,
    }) => {
      const page = new MagneticPage(app);
      await page.isDrawn();
      const memory = await ExpectedMemory.of(() => service.control.state(keyboard));
      const deeds = Object.fromEntries(names.map((name) => [name, onKeyboard[name]!]));
      await playAll(deeds, page, new QuickHand(app.page, pause), memory);
    });
  });

for (const [family, id] of [
  ['CH585', 9998],
  ['PAN1080', 9997],
] as const)
  test.describe(`a ${family} mouse`, () => {
    test.use({ simulate: { id } });

    test('holds what a quick hand has set', async ({ app, keyboard, service }) => {
      const mouse = new MousePage(app, service.control, keyboard);
      await mouse.dot('Left').waitFor();
      const hand = new QuickHand(app.page, 60);
      const memory = await ExpectedMemory.of(mouse.state);
      await playAll(onMouse, mouse, hand, memory);

      await mouse.open('改键设置');
      await mouse.tab('组合键').click();
      await app.untilReady();
      // The profile button follows the confirmation at once. The X, code 27, has to reach the
      // first profile although the mouse is then switched to the second.
      await hand.does(
        mouse.dot('SCROLLUP'),
        mouse.button('X'),
        mouse.button('确定'),
        app.page.locator('.profile-button'),
      );
      await hand.does(app.page.getByRole('option', { name: '板载 2' }));
      // Each profile has a report rate of its own.
      memory.change({ 'buttons 0 14': [0, 27, 0, 0], 'settings profile': 1, 'settings reportRate': 1 });
      await memory.isHeld();
    });
  });

test('a key that is pressed as soon as the Fn page has it stays selected', async ({ app }) => {
  const { page } = app;
  await new MagneticPage(app).isDrawn();
  // Runs inside the page and looks again after every turn of its event loop, which is faster than
  // any click sent from outside. It has to be started before the Fn button is clicked, or it would
  // miss the first moment at which the key exists.
  await page.evaluate(() => {
    const pressKey = () => {
      const key = window.appStore.isFnLayer && document.querySelector('[data-key=KeyQ]');
      if (!key) return void setTimeout(pressKey);
      key.dispatchEvent(new MouseEvent('mousedown', { buttons: 1 }));
    };
    pressKey();
  });
  await page.getByRole('button', { name: 'Fn层设置', exact: true }).click();
  await page.waitForFunction(() => window.appStore.当前选中按键_单键 === 'KeyQ');
  // Gives whatever the page still does after the change time to undo the selection, which must not
  // happen.
  await page.waitForTimeout(500);
  expect(await app.store(({ keyboardState: { keys } }) => keys['KeyQ']!.isSelected)).toBe(true);
});

test.describe('over the air', () => {
  test.use({ simulate: { connect: '24g' } });

  test('keys that are selected while the keyboard goes on to another profile all stay selected', async ({
    app,
    keyboard,
    service,
  }) => {
    const page = new MagneticPage(app);
    await page.isDrawn();
    const choose = (profile: number) => service.control.ownKeys({ profile }, keyboard);
    // Starts in the second profile, since the rounds below choose 0, 1, 0 and 1. Each of them is
    // then a real change, the first included.
    await choose(1);
    await expect(page.profile).toHaveText('板载 2');
    await app.untilReady();
    const keys = [...'QWERTYUI'].map((key) => page.key(`Key${key}`));
    const hand = new QuickHand(app.page, 30);
    // Nine strokes at 30 ms take about a quarter of a second. The moments from 0 to 300 ms
    // therefore spread the change of profile from the start of the row to about its end.
    for (const [at, moment] of [0, 100, 200, 300].entries()) {
      await page.tab('自定义按键').click();
      // Not awaited here, so that the keyboard changes its profile while the keys are still being
      // clicked.
      const strokes = hand.does(page.tab('磁轴设置'), ...keys);
      await app.page.waitForTimeout(moment);
      await choose(at % 2);
      await strokes;
      await expect(page.profile).toHaveText(`板载 ${(at % 2) + 1}`);
      expect(await app.store((store) => store.selectedKeys.length)).toBe(8);
    }
  });
});

/** Gives keys other letters, each in three strokes. */
const remaps = (page: MagneticPage, keys: string, letters: string): Stroke[] =>
  [...keys].flatMap((key, at) => [page.key(`Key${key}`), page.press(letters[at]!), page.press('确认')]);
/**
 * Works out the USB code from the letter: S is 83, less 65 for A, plus 4, which makes 22. The
 * profile is the first number in the place and is the first profile unless given.
 */
const remapped = (keys: string, letters: string, profile = 0): Changes =>
  Object.fromEntries(
    [...keys].map((key, at) => [
      `layers ${profile} 0 Key${key}`,
      [0, letters.charCodeAt(at) - 'A'.charCodeAt(0) + 4, 0, 0],
    ]),
  );

test.describe('beside another device', () => {
  const it = test.extend<{ devices: { keyboard: Locator; mouse: Locator } }>({
    // Plugs in a mouse for as long as the test runs and removes it afterwards. The test gets
    // locators, which are looked up anew at every use, so they mean the last and the first row of
    // the list as it is at that moment.
    devices: async ({ app, service }, use) => {
      const path = await service.control.plug({ id: 9998 });
      const listed = app.page.locator('.device-list > *');
      await expect(listed).toHaveCount(2);
      await app.untilReady();
      await use({ keyboard: listed.last(), mouse: listed.first() });
      await service.control.unplug(path);
    },
  });

  it('edits arrive whatever follows them at once', async ({ app, devices, keyboard, service }) => {
    const { control } = service;
    const page = new MagneticPage(app);
    const hand = new QuickHand(app.page, 60);
    const memory = await ExpectedMemory.of(() => control.state(keyboard));
    // Waits for the page to be ready and then gives Q, W and E new letters in nine quick strokes.
    // Whatever the caller does next comes right after the last confirmation.
    const set = async (letters: string) => {
      await page.isDrawn();
      await page.press('确认').waitFor();
      await app.untilReady();
      await hand.does(...remaps(page, 'QWE', letters));
    };

    await set('ASD');
    // Leaves for the mouse at once. The letters still have to reach the keyboard and not the
    // device that is now shown.
    await hand.does(devices.mouse);
    memory.change(remapped('QWE', 'ASD'));
    await memory.isHeld();

    await hand.does(devices.keyboard);
    await set('FGH');
    // The reload throws away everything the page had in memory, so letters that were still waiting
    // there would be lost.
    await app.page.reload();
    memory.change(remapped('QWE', 'FGH'));
    await memory.isHeld();

    await set('JKL');
    await control.unplug(keyboard);
    // The page has to notice that the keyboard has gone. If it were plugged in again sooner, the
    // loss of the connection might never be seen.
    await app.page.waitForFunction(() => window.appStore.getCurrentDeviceList().length === 1);
    await control.plugAgain(keyboard);
    memory.change(remapped('QWE', 'JKL'));
    await memory.isHeld();

    await app.untilReady();
    await hand.does(devices.keyboard);
    await set('ZXC');
    await hand.does(page.profile);
    await hand.does(app.page.getByRole('option', { name: '板载 2', exact: true }));
    // The letters were set before the change of profile, so they belong to the first profile even
    // though the second is in use when they are compared.
    memory.change({ ...remapped('QWE', 'ZXC'), profile: 1 });
    await memory.isHeld();
    await page.isWritten();
    await set('VBN');
    // These go to the second profile. The memory still expects ZXC in the first, so a write to the
    // wrong one shows up twice.
    memory.change(remapped('QWE', 'VBN', 1));
    await memory.isHeld();
  });

  it.describe('with a screen', () => {
    it.use({ simulate: { id: 3032 } });

    it('keys are set during a long write', async ({ app, devices, keyboard, service }) => {
      const { page } = app;
      const keys = new MagneticPage(app);
      const hand = new QuickHand(page, 60);
      // Keeps only the number of frames of each animation in place of the screen's contents. The
      // expected state can then be written as [12], without the pixels.
      const memory = await ExpectedMemory.of(async () => {
        const { screen, ...others } = await service.control.state(keyboard);
        return { ...others, frames: screen.animations.map(({ frames }) => frames.length) };
      });
      await page.getByRole('button', { name: '屏幕设置' }).click();
      const [width, height] = [65, 7];
      const frame = { width, height, palette: [0xff0000], pixels: Array<number>(width * height).fill(0) };
      // Twelve equal frames of 65 × 7 pixels, all in the one colour of the palette. Their number
      // is what makes the write long enough to set keys meanwhile.
      const buffer = gifFile(width, height, Array<GifFrame>(12).fill(frame));
      await page.locator('input[type=file]').setInputFiles({ name: 'a.gif', mimeType: 'image/gif', buffer });
      await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();
      await page.getByRole('button', { name: '写入动画' }).click();

      await keys.open('键盘设置');
      await keys.press('确认').waitFor();
      // Starts without waiting for the animation, and goes on to the mouse right after the fourth
      // key.
      await hand.does(...remaps(keys, 'QWER', 'ASDF'), devices.mouse);
      await page.locator('[data-button]').first().waitFor();
      await app.untilIdle();
      await hand.does(devices.keyboard);
      await keys.isDrawn();
      await keys.press('确认').waitFor();
      await hand.does(...remaps(keys, 'TYU', 'JKL'));
      // Both rounds of keys and one animation with all its twelve frames have to be there: neither
      // write may push out the other.
      memory.change({ ...remapped('QWER', 'ASDF'), ...remapped('TYU', 'JKL'), frames: [12] });
      await memory.isHeld();
    });
  });
});
