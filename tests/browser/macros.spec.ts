/*
 * Tests macros from recording to the bytes that the keyboard holds. MacroPage works the editor and
 * KeyPage binds the result to a key; steps are counted on the page, macros are read from the store
 * and slots from the simulated keyboard. A recorded press makes four steps, the press, a delay,
 * the release and a delay, which is where counts such as 4, 8 and 120 come from. Each test starts
 * without macros, so that new ones get the names and numbers that the tests expect.
 */
import type { Locator, Page } from '@playwright/test';
import { AppPage, expect, test } from '../support/app_page';
import { KeyPage } from '../support/key_page';

test.use({ locale: 'zh-CN' });

/** The macro page as a user drives it, in Chinese. */
class MacroPage {
  readonly steps: Locator;
  readonly rows: Locator;

  constructor(readonly page: Page) {
    this.steps = page.locator('.macro-step');
    this.rows = page.locator('.macro-row');
  }

  async open(): Promise<void> {
    await this.button('宏编辑').first().click();
    await this.page.locator('.macro-page').waitFor();
  }
  button = (name: string) => this.page.getByRole('button', { name, exact: true });
  says = (text: string) => expect(this.page.getByText(text).first()).toBeVisible();

  /** Chooses from the menu of a step, counted from 0. */
  async choose(step: number, ...entries: string[]): Promise<void> {
    await this.steps.nth(step).click({ position: { x: 5, y: 5 } });
    const menu = this.page.locator('.macro-menu');
    const [first, second] = entries.map((name) => menu.getByRole('button', { name, exact: true }));
    // The second entry is in a submenu that opens when the pointer is over the first.
    if (second) await first!.hover();
    await (second ?? first!).click();
    // The next call looks for the same menu, so this one has to be gone first.
    await expect(menu).toHaveCount(0);
  }
}

const letters = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ', ...'ABCD'];
/**
 * USB keyboard codes count the letters from A = 4, so C is 67 - 65 + 4 = 6.
 */
const codeOf = (letter: string) => letter.charCodeAt(0) - 65 + 4;

// The service keeps the macros of the tests before.
test.beforeEach(async ({ app }) => {
  await app.store(async (store) => {
    // Macros that the service alone has are fetched into the list first, or the loop would miss
    // them.
    await store.syncIotDbMacrosToLocalStorage();
    for (const macro of store.宏列表) await store.deleteMacro(macro);
  });
});

test('a macro is recorded, edited, given to a key and there after a restart', async ({
  app,
  page,
  keyboard,
  service,
  browser,
  baseURL,
}) => {
  const macros = new MacroPage(page);
  await macros.open();
  await page.getByRole('switch').click();
  const interval = page.locator('.macro-interval input');
  await interval.fill('20');
  await interval.press('Enter');

  await macros.button('开始录制').click();
  for (const letter of letters) await page.keyboard.press(`Key${letter}`);
  await macros.button('结束录制').click();
  await macros.says('保存成功');
  // The 26 letters and 4 repeated ones give 30 × 4 steps.
  await expect(macros.steps).toHaveCount(120);

  await macros.choose(1, '修改');
  await page.keyboard.type('300');
  await page.keyboard.press('Enter');
  // Both deletions are at the same place because the steps move up. They take out B with its
  // delays, four steps, and the right click added next brings four, so 120 remain.
  await macros.choose(4, '删除');
  await macros.choose(4, '删除');
  await macros.choose(3, '添加', '按键');
  await page.mouse.click(700, 400, { button: 'right' });
  await macros.says('保存成功');
  await macros.rows.getByRole('button', { name: '重命名' }).click();
  const name = macros.rows.getByRole('textbox');
  // What is typed replaces the old name.
  await page.keyboard.type('连招');
  await name.press('Enter');
  await macros.button('保存').click();

  const keys = new KeyPage(app);
  await keys.open('键盘设置');
  await keys.openPanel('宏设置');
  await keys.key('KeyQ').click();
  await keys.press('连招').click();
  await keys.press('确认').click();
  await keys.isWritten();

  // The delay of 20 after a press arrives as 0x94, which is 0x80 + 20, and after a release as
  // plain 20. The strokes start at C because A is edited and B deleted.
  const strokes = letters.slice(2).flatMap((letter) => [codeOf(letter), 0x94, codeOf(letter), 20]);
  // A's first delay is now 300 and takes three bytes: 0x80, then 300 % 256 = 44, then 1, as 1 ×
  // 256 + 44 = 300. 0xf1 is the right button.
  const bytes = [1, 0, 4, 0x80, 300 % 256, 1, 4, 20, 0xf1, 0x94, 0xf1, 20, ...strokes];
  const { macros: slots } = await service.control.state(keyboard);
  expect(slots).toEqual({ 0: [...bytes, ...new Array(256 - bytes.length).fill(0)] });
  expect((await service.control.key('KeyQ', keyboard)).cells[0]).toEqual([9, 0, 0, 0]);

  // Another browser has nothing of its own: all comes from the service.
  await service.restart();
  const path = await service.control.plug({});
  const context = await browser.newContext({ baseURL, locale: 'zh-CN' });
  const later = new AppPage(await context.newPage());
  await later.page.goto('/');
  await later.untilReady();
  await new KeyPage(later).openPanel('宏设置');
  await expect(later.page.getByRole('button', { name: '连招', exact: true })).toBeVisible();
  await new MacroPage(later.page).open();
  await expect(later.page.locator('.macro-step')).toHaveCount(120);
  await context.close();
  await service.control.unplug(path);
});

test('a new macro leaves the old ones alone, and each keeps how it is played', async ({ app, page }) => {
  const press = { delay: 90 };
  const macros = new MacroPage(page);
  const record = async (...keys: string[]) => {
    await macros.button('新建宏').click(press);
    await macros.button('开始录制').click(press);
    for (const key of keys) await page.keyboard.press(key);
    await macros.button('结束录制').click(press);
    await macros.says('保存成功');
  };
  const listed = () =>
    app.store((store) =>
      store.宏列表.map(({ type, loopTime, event }) => {
        const keys = event.flatMap((step) => (step.type === 'keyboard' && step.isDown ? step.keyCode : []));
        return [type, loopTime, ...keys].join(' ');
      }),
    );
  await macros.open();
  await record('KeyA');
  // It is said during the recording, and may be gone by its end.
  await Promise.all([macros.says('设备无法在宏中播放此按键'), record('KeyB', 'AudioVolumeUp', 'KeyC')]);
  expect(await listed()).toEqual(['循环次数 1 KeyA', '循环次数 1 KeyB KeyC']);

  const keys = new KeyPage(app);
  await keys.open('键盘设置');
  await keys.openPanel('宏设置');
  await keys.key('KeyQ').click(press);
  await keys.press('新的宏1').click(press);
  const repeats = page.locator('.macro-modes input');
  // Until the next refresh it is that of no macro.
  await expect(repeats).toHaveValue('1');
  // Both macros are changed before one confirmation: 7 belongs to the first and 自动 to the second,
  // and after the reload neither may have the other's.
  await repeats.fill('7');
  await keys.press('新的宏2').click(press);
  await keys.press('自动').click(press);
  await keys.press('确认').click(press);
  await keys.isWritten();
  await page.reload();
  await app.untilReady();
  // They come from the driver service, after the page.
  await expect.poll(listed).toEqual(['循环次数 7 KeyA', '使用指派按键切换开/关播放 1 KeyB KeyC']);
});

test('what cannot be played is named, by the recorder, at saving and at binding', async ({ app, page }) => {
  const macros = new MacroPage(page);
  await macros.open();
  await macros.button('开始录制').click();
  await page.keyboard.down('KeyB');
  await macros.button('结束录制').click();
  // Read and closed, or the third word from here on would cover a button.
  await page.getByText('KeyB没有对应的抬起事件 , 建议删除该按键的按下事件').click();
  await page.keyboard.up('KeyB');

  // Long delays take 3 bytes: 62 events and as many delays fill the 248 of the recorder.
  await macros.button('清空').click();
  await page.getByRole('switch').click();
  const interval = page.locator('.macro-interval input');
  await interval.fill('999');
  await interval.press('Enter');
  await macros.button('开始录制').click();
  // 31 presses reach the limit: 62 events of 1 byte and 62 delays of 3 make 248. The last two
  // presses go beyond it, but the message is there once.
  for (let count = 0; count < 33; count += 1) await page.keyboard.press('KeyA');
  await expect(page.getByText('(249/248)')).toHaveCount(1);
  await macros.button('结束录制').click();
  await macros.says('保存成功');
  await expect(macros.steps).toHaveCount(124);

  for (const step of [124, 126]) {
    await macros.button('添加').click();
    await macros.button('坐标').click();
    await expect(macros.steps.nth(step).getByRole('textbox')).toBeFocused();
    await page.keyboard.type('300');
    await page.keyboard.press('Enter');
    // 300 is held to 127, and the delay that comes with each coordinate puts the second one at
    // 126.
    await expect(macros.steps.nth(step)).toContainText('X: 127');
  }
  await macros.button('保存').click();
  const keys = new KeyPage(app);
  await keys.open('键盘设置');
  await keys.openPanel('宏设置');
  await keys.key('KeyQ').click();
  await keys.press('新的宏1').click();
  await keys.press('确认').click();
  // Steps added by hand are not stopped by the recorder's limit: the two coordinates bring 248 to
  // 260, and the binding refuses what exceeds 254.
  await macros.says('(260/254)');
  expect(await app.store((store) => store.getCurrentDevice().按键修改动作)).toBeUndefined();
});

test('a captured press does nothing else, and a recording ends with its page', async ({
  app,
  page,
  keyboard,
  service,
}) => {
  const macros = new MacroPage(page);
  const recorder = () => app.store((store) => store.宏编辑.isRecord);
  const capture = async () => {
    await macros.button('添加').click();
    await macros.button('按键').click();
    expect(await recorder()).toBe('single');
  };
  await macros.open();

  await capture();
  // Playwright's mouse has no back button, so the event is sent through the DevTools protocol.
  // Uncaptured, it could take the page away.
  const devTools = await page.context().newCDPSession(page);
  for (const type of ['mousePressed', 'mouseReleased'] as const)
    await devTools.send('Input.dispatchMouseEvent', { type, x: 700, y: 400, button: 'back', clickCount: 1 });
  await expect(macros.steps).toHaveCount(4);

  await capture();
  await expect(macros.button('清空')).toBeDisabled();
  // The forced click lands on a disabled button and is captured as a mouse press: four more steps,
  // and nothing cleared.
  await macros.button('清空').click({ force: true });
  await expect(macros.steps).toHaveCount(8);
  await macros.button('键盘设置').click();
  await expect(page.locator('.macro-page')).toHaveCount(0);
  await macros.open();

  await macros.button('开始录制').click();
  await page.keyboard.press('KeyX');
  await macros.button('键盘设置').click();
  await macros.says('宏录制已停止');
  await macros.open();
  // X was recorded before the page was left and is kept: 8 + 4 = 12.
  await expect(macros.steps).toHaveCount(12);

  for (const begin of [capture, () => macros.button('开始录制').click()]) {
    await begin();
    await service.control.unplug(keyboard);
    await expect(page.locator('.macro-page')).toHaveCount(0);
    expect(await recorder()).toBe('stop');
    // The handle keeps the array in the page, where the listener goes on filling it. One false
    // means that the press was heard once and no recorder still suppressed it.
    const heard = await page.evaluateHandle(() => {
      const presses: boolean[] = [];
      addEventListener('keydown', (event) => presses.push(event.defaultPrevented));
      return presses;
    });
    await page.keyboard.press('KeyX');
    expect(await heard.jsonValue()).toEqual([false]);
    await service.control.plugAgain(keyboard);
    await app.untilReady();
    await macros.open();
  }
});
