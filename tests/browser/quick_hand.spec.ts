import { differences } from '../../src/sync/testing/differences';
import type { AppPage } from '../support/app_page';
import { expect, test } from '../support/app_page';
import { type GifFrame, gifFile } from '../support/gif_file';
import { MagneticPage } from '../support/magnetic_page';
import { MousePage } from '../support/mouse_page';
import { QuickHand, type Stroke } from '../support/quick_hand';

test.use({ locale: 'zh-CN' });
test.setTimeout(240_000);

/** What the device holds afterwards, by its places: what stands by key is named by it. */
type Held = Record<string, unknown>;

interface Deed<Page> {
  /** Slowly, and nothing that changes the device. */
  prepare: (page: Page) => Promise<void>;
  strokes: (page: Page) => Stroke[];
  held: Held;
}

const each = (keys: string[], held: Held): Held =>
  Object.fromEntries(
    keys.flatMap((key) => Object.entries(held).map(([place, value]) => [`${place} ${key}`, value])),
  );

const top = [...'QWERTYUIOP'];
const wasd = ['KeyW', 'KeyA', 'KeyS', 'KeyD'];
const holdTap = (key: string, hold: number, tap: number): Held => ({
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
      return [first, first, '5', 'Tab', '12', 'Tab', '12', 'Enter'];
    },
    held: { 'settings sleepTimes': [720, 300, 720, 1680] },
  },
  'sleep times, from one to the next by double click': {
    prepare: (page) => page.openTab('其他设置'),
    strokes: ({ panel }) => {
      const [first, next] = ['2.4G 关闭背光时间', '蓝牙关闭背光时间'].map((name) => panel.getByLabel(name));
      return [first!, first!, '7', next!, next!, '981', 'Enter'];
    },
    held: { 'settings sleepTimes': [981 * 60, 420, 720, 1680] },
  },
  'press and release travel': {
    async prepare(page) {
      await page.openTab('磁轴设置');
      await page.select('KeyQ');
      await page.toggle('单独设置按下、抬起触发行程').click();
      await page.distance('抬起行程').waitFor();
    },
    strokes: (page) => [page.distance('按下行程'), '1.25', page.distance('抬起行程'), '0.85', 'Enter'],
    held: { 'magnetic 0 travel KeyQ': 125, 'magnetic 0 liftTravel KeyQ': 85 },
  },
  'a travel by arrow keys, and then typed': {
    async prepare(page) {
      await page.openTab('磁轴设置');
      await page.select('KeyE');
    },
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
    strokes: (page) =>
      top.flatMap((key, at) => [page.key(`Key${key}`), page.press('ASDFGHJKLZ'[at]!), page.press('确认')]),
    held: Object.fromEntries(
      top.map((key, at) => [`layers 0 0 Key${key}`, [0, [4, 22, 7, 9, 10, 11, 13, 14, 15, 29][at], 0, 0]]),
    ),
  },
};

const onMouse: Record<string, Deed<MousePage>> = {
  'two buttons': {
    prepare: (mouse) => mouse.tab('组合键').click(),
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
      return [first, first, '60', 'Tab', 'Tab', '90', 'Enter'];
    },
    held: { 'settings sleep24': 60, 'settings sleepBluetooth': 90 },
  },
};

/** Does everything in the table, and compares the whole memory each time. */
async function playAll<Page extends { app: AppPage }>(
  deeds: Record<string, Deed<Page>>,
  page: Page,
  pause: number,
  state: () => Promise<object>,
): Promise<void> {
  const hand = new QuickHand(page.app.page, pause);
  const expected = await state();
  const keyNames = (expected as { keyNames?: string[] }).keyNames ?? [];
  for (const [name, { prepare, strokes, held }] of Object.entries(deeds)) {
    await prepare(page);
    await page.app.untilReady();
    await hand.does(...strokes(page));
    for (const [place, value] of Object.entries(held)) put(expected, keyNames, place, value);
    await page.app.untilReady();
    const faults = async () => differences(expected, await state(), keyNames);
    await expect.soft
      .poll(faults, { message: name, timeout: Number(process.env['T'] ?? 20_000) })
      .toEqual({});
  }
}

function put(held: object, keyNames: string[], place: string, value: unknown): void {
  const names = place.split(' ');
  const last = names.pop()!;
  let owner = held as Record<string, unknown>;
  for (const name of names) owner = owner[name] as Record<string, unknown>;
  const position = keyNames.indexOf(last);
  owner[position < 0 ? last : position] = value;
}

for (const [connect, pause] of [
  ['usb', 60],
  ['usb', 300],
  ['bt', 60],
] as const)
  test.describe(`a keyboard, ${connect}, a stroke each ${pause} ms`, () => {
    test.use({ simulate: { connect } });

    test('holds what a quick hand has set', async ({ app, keyboard, service }) => {
      const page = new MagneticPage(app);
      await page.isDrawn();
      await playAll(onKeyboard, page, pause, () => service.control.state(keyboard));
    });
  });

for (const id of [9998, 9997])
  test.describe(`the mouse ${id}`, () => {
    test.use({ simulate: { id } });

    test('holds what a quick hand has set', async ({ app, keyboard, service }) => {
      const mouse = new MousePage(app, service.control, keyboard);
      await mouse.dot('Left').waitFor();
      await playAll(onMouse, mouse, 60, mouse.state);
    });
  });

/** Gives keys other letters. */
const remaps = (page: MagneticPage, keys: string, letters: string) =>
  [...keys].flatMap((key, at) => [page.key(`Key${key}`), page.press(letters[at]!), page.press('确认')]);
const remapped = (keys: string, letters: string, profile = 0): Held =>
  Object.fromEntries(
    [...keys].map((key, at) => [`layers ${profile} 0 Key${key}`, [0, letters.charCodeAt(at) - 61, 0, 0]]),
  );

test.describe('edits', () => {
  test.use({ simulate: { connect: (process.env['LINK'] ?? 'usb') as 'usb' } });

  test('arrive whatever follows them at once', async ({ app, keyboard, service }) => {
    const page = new MagneticPage(app);
    const { control } = service;
    const hand = new QuickHand(app.page, 60);
    const mouse = await control.plug({ id: 9998 });
    const devices = app.page.locator('.device-list > *');
    await expect(devices).toHaveCount(2);
    await app.untilReady();
    await page.isDrawn();
    const expected = await control.state(keyboard);
    const holds = async (letters: string, profile = 0) => {
      for (const [place, value] of Object.entries(remapped('QWE', letters, profile)))
        put(expected, expected.keyNames, place, value);
      const faults = async () => differences(expected, await control.state(keyboard), expected.keyNames);
      await expect
        .poll(faults, { message: letters, timeout: Number(process.env['T'] ?? 30_000) })
        .toEqual({});
    };
    const t = Date.now();
    const log = (n: string) => console.log(n, Date.now() - t);

    await hand.does(...remaps(page, 'QWE', 'ASD'));
    await hand.does(devices.first());
    await holds('ASD');
    log('device');
    await hand.does(devices.last());
    await page.isDrawn();
    await app.untilReady();
    log('back');

    await hand.does(...remaps(page, 'QWE', 'FGH'));
    await app.page.reload();
    await holds('FGH');
    log('reload');
    await page.isDrawn();
    await app.untilReady();

    await hand.does(...remaps(page, 'QWE', 'JKL'));
    await control.unplug(keyboard);
    await app.page.waitForFunction(() => window.appStore.getCurrentDeviceList().length === 1);
    await control.plugAgain(keyboard);
    await holds('JKL');
    log('cable');
    await app.untilReady();
    await hand.does(devices.last());
    await page.isDrawn();
    await app.untilReady();

    await hand.does(...remaps(page, 'QWE', 'ZXC'));
    await hand.does(page.profile);
    await hand.does(app.page.getByRole('option', { name: '板载 2', exact: true }));
    expected.profile = 1;
    await holds('ZXC');
    await page.isWritten();
    await hand.does(...remaps(page, 'QWE', 'VBN'));
    await holds('VBN', 1);
    log('profile');
    await control.unplug(mouse);
  });
});

test.describe('a keyboard with a screen', () => {
  test.use({ simulate: { id: 3032 } });

  test('takes the edits of a quick hand during a long write', async ({ app, keyboard, service }) => {
    const { page } = app;
    const keys = new MagneticPage(app);
    const hand = new QuickHand(page, 60);
    const mouse = await service.control.plug({ id: 9998 });
    const devices = page.locator('.device-list > *');
    await expect(devices).toHaveCount(2);
    await app.untilReady();
    const expected = await service.control.state(keyboard);
    await page.getByRole('button', { name: '屏幕设置' }).click();
    const [width, height] = [65, 7];
    const frames = Array.from(
      { length: 16 },
      (_, at): GifFrame => ({
        ...{ width, height, palette: [0xff0000 + at] },
        pixels: Array<number>(width * height).fill(0),
      }),
    );
    const buffer = gifFile(width, height, frames);
    await page.locator('input[type=file]').setInputFiles({ name: 'a.gif', mimeType: 'image/gif', buffer });
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();
    await page.getByRole('button', { name: '写入动画' }).click();
    const t = Date.now();
    const log = (n: string) => console.log(n, Date.now() - t);
    await keys.open('键盘设置');
    await keys.press('确认').waitFor();
    log('open');
    await hand.does(...remaps(keys, 'QWER', 'ASDF'));
    await hand.does(devices.first());
    await hand.does(devices.last());
    await keys.isDrawn();
    await keys.press('确认').waitFor();
    log('back');
    await hand.does(...remaps(keys, 'TYU', 'JKL'));
    log('done');
    const held = { ...remapped('QWER', 'ASDF'), ...remapped('TYU', 'JKL') };
    for (const [place, value] of Object.entries(held)) put(expected, expected.keyNames, place, value);
    const faults = async () => {
      const { screen, ...others } = await service.control.state(keyboard);
      const writes = screen.animations.map((animation) => animation.frames.length);
      return {
        ...differences({ ...expected, screen: 0 }, { ...others, screen: 0 }, expected.keyNames),
        writes,
      };
    };
    await expect.poll(faults, { timeout: 60_000 }).toEqual({ writes: [16] });
    log('end');
    await service.control.unplug(mouse);
  });
});
