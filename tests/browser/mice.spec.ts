/*
 * Drives the mouse pages in a browser against a simulated mouse and compares what the page shows
 * with what the device ends up holding. The tests get their steps and checks from the `mouse`
 * fixture, which also looks, once a test is over, for reports that the device refused. One group
 * of tests runs for two mouse families that differ in some settings, and two single tests cover a
 * mouse with lights and one whose macros cannot be read back. Within a test the steps build on
 * each other: later checks rely on buttons, profiles and stages that earlier steps have set.
 */
import type { Locator } from '@playwright/test';
import { expect, test } from '../support/app_page';
import { MousePage } from '../support/mouse_page';

declare global {
  // Exists in the page only after `typeAll` has put it there; it ends the time in which no frame
  // is drawn.
  interface Window {
    drawAgain: () => void;
  }
}

test.use({ locale: 'zh-CN' });

/**
 * What follows `use` runs after the test body, so a test whose page looks right still fails if the
 * device refused one of its reports.
 */
const it = test.extend<{ mouse: MousePage }>({
  mouse: async ({ app, service, keyboard }, use) => {
    await use(new MousePage(app, service.control, keyboard));
    const refused = (await service.control.reports(keyboard)).filter((report) => report.refused);
    expect(refused).toEqual([]);
  },
});

// The same tests are declared once for each pair. The id chooses the simulated device, the family
// only the title and the expectations that differ.
for (const [family, id] of [
  ['CH585', 9998],
  ['PAN1080', 9997],
] as const) {
  const isCh585 = family === 'CH585';
  it.describe(`a ${family} mouse`, () => {
    it.use({ simulate: { id } });

    it('does with its buttons what the user gave them', async ({ mouse, service, keyboard }) => {
      const { app } = mouse;
      const { page } = app;
      await mouse.dot('Left').waitFor();

      // Turning the left button into a key is refused with a message, because one button has to
      // keep that function. The first button given away below is therefore another one.
      await mouse.dot('Left').click();
      await mouse.button('A').click();
      await mouse.button('确定').click();
      await expect(page.getByText('至少保留一个')).toBeVisible();
      await mouse.dot('Left').click();

      await mouse.give('Back', '组合键', async () => {
        await mouse.button('L-Ctrl').click();
        await mouse.button('C').click();
      });
      // Keys are held as USB HID usage ids in the order they were chosen: 224 is the left Ctrl, 6
      // is C. A single key stands in the second place, as Z does further down with [0, 29, 0, 0].
      await mouse.does(4, [0, 224, 6, 0]);
      await mouse.give('Middle', '功能', () => mouse.button('鼠标左键').last().click());
      // 240 is the left mouse button. The right one is 241, both in the rapid fire below and after
      // the reset of the button Right.
      await mouse.does(2, [1, 0, 240, 0]);
      await mouse.give('Dpi', '功能', () => mouse.button('枪械切换+').click());
      await mouse.does(5, [22, 1, 0, 0]);

      await mouse.give('Forward', '其他', async () => {
        const fire = page.locator('.rapid-fire');
        await fire.getByRole('button').click();
        await mouse.button('鼠标右键').last().click();
        // The third argument of `type` picks the field, counted from 0, and the first field is
        // taken without it. So 30 and 5 come out as the last two numbers of [11, 241, 30, 5].
        await mouse.type(fire, 30);
        await mouse.type(fire, 5, 1);
      });
      await mouse.does(3, [11, 241, 30, 5]);
      await mouse.tab('功能').click();
      // A button is chosen but no function for it, so confirming has to end in a message.
      await mouse.dot('Forward').click();
      await mouse.button('确定').click();
      await expect(page.getByText('请选择需要设置的功能或按键')).toBeVisible();
      await mouse.dot('Forward').click();
      await mouse.tab('其他').click();

      await mouse.dot('Right').click();
      await mouse.button('禁用按键').click();
      // A disabled button is four zeros. This differs from a reset, which brings back [1, 0, 241,
      // 0] for the same button.
      await mouse.does(1, [0, 0, 0, 0]);
      await expect(mouse.dot('Right')).toHaveAttribute('data-state', 'disableBk');
      await app.untilIdle();

      // The macro goes straight into the store, as its recording is not what is tested here. It
      // presses A, waits 10 ms, lets go and waits 10 ms.
      await app.store((store) => {
        const event = [
          { type: 'keyboard' as const, keyCode: 'KeyA', isDown: true },
          { type: 'delay' as const, delay: 10 },
          { type: 'keyboard' as const, keyCode: 'KeyA', isDown: false },
          { type: 'delay' as const, delay: 10 },
        ];
        store.宏列表 = [{ id: 'one', name: '连点', delay: 0, loopTime: 1, type: '循环次数', event }];
      });
      await mouse.give('SCROLLUP', '宏设置', async () => {
        await mouse.button('连点').click();
        // The wheel has no state of being held, so this mode is refused for it and a count is
        // typed instead.
        await mouse.button('按下').click();
        await expect(page.getByText(/禁止设置/)).toBeVisible();
        await mouse.type(page.locator('.macro-modes'), 7);
      });
      await mouse.does(14, [9, 0, 0, 0]);
      // The count is the 7 typed above and not the `loopTime` of 1 in the macro. Then come two
      // pairs of key and delay: A is 4, and 0x8a is the delay 10 with 0x80 added for the press,
      // while the release has the plain 10.
      expect((await mouse.state()).macros[0]!.slice(0, 6)).toEqual([7, 0, 4, 0x8a, 4, 10]);

      await mouse.dot('Right').click();
      await mouse.button('重置').click();
      await mouse.does(1, [1, 0, 241, 0]);
      await app.untilIdle();

      await page.locator('.profile-button').click();
      await page.getByRole('option', { name: '板载 2' }).click();
      await app.untilIdle();
      await expect(mouse.dot('Back')).toHaveAttribute('data-state', 'active');
      await mouse.give('Back', '组合键', () => mouse.button('Z').click());
      await mouse.does(4, [0, 29, 0, 0], 1);
      // The last argument is the profile, counted from 0. The edit in 板载 2 must reach profile 1
      // and leave Ctrl and C in profile 0.
      await mouse.does(4, [0, 224, 6, 0], 0);

      await service.control.unplug(keyboard);
      await expect(mouse.dot('Back')).toHaveCount(0);
      // With the storage of the page emptied, the profile and the button functions checked below
      // have to be read from the mouse itself.
      await page.evaluate(() => localStorage.clear());
      await service.control.plugAgain(keyboard);
      await app.untilReady();
      await page.reload();
      await app.untilReady();
      await expect(page.locator('.profile-button')).toHaveText('板载 2');
      await mouse.dot('Back').hover();
      await expect(page.locator('.mouse-tip')).toHaveText('Z');
      await page.locator('.profile-button').click();
      await page.getByRole('option', { name: '板载 1' }).click();
      await app.untilIdle();
      // These were set in the first profile before the mouse was unplugged. Right shows its
      // default because it was reset after having been disabled.
      for (const [name, text] of [
        ['Middle', '鼠标左键'],
        ['Dpi', '枪械切换+'],
        ['Forward', '火力键'],
        ['SCROLLUP', '宏'],
        ['Right', '鼠标右键'],
      ] as const) {
        await expect(mouse.dot(name)).toHaveAttribute('aria-label', text);
      }
    });

    it('fires as its recoil tables say, and none is lost', async ({ mouse }) => {
      const { app } = mouse;
      const { page } = app;
      await mouse.tab('压枪').click();
      await mouse.button('枪支3 ···').click();
      await mouse.button('编辑').click();
      await mouse.button('+').click();
      await mouse.button('+').click();
      const bullets = page.locator('.gun-step:not(.gun-step-head)');
      await mouse.type(bullets.first(), 20);
      await mouse.type(bullets.first(), -5, 1);
      await mouse.type(bullets.first(), 127, 2);

      // Going to another part of the page and back must not drop the table, which has not been
      // saved yet.
      await mouse.open('指针设置');
      await mouse.open('改键设置');
      await mouse.tab('压枪').click();
      // `dispatchEvent` returns false when a listener has prevented the default of a cancelable
      // event. False therefore means that the page would hold back a reload while there are
      // unsaved changes.
      const mayEnd = () => dispatchEvent(new Event('beforeunload', { cancelable: true }));
      expect(await page.evaluate(mayEnd)).toBe(false);
      await mouse.dot('Back').click();
      await mouse.button('确定').click();
      await expect(page.getByRole('dialog')).toContainText('当前枪械未保存');
      await page.keyboard.press('Enter');

      await mouse.button('枪支3 ···').click();
      await mouse.button('编辑').click();
      // Both rows are still there after the refused assignment, so the question about the unsaved
      // gun has cost no edits.
      await expect(bullets).toHaveCount(2);
      await mouse.button('枪支3').click();
      await expect(page.getByRole('dialog')).toContainText('未保存的修改');
      // Escape stays in the editor with the edits, so that they can still be saved in the next
      // step.
      await page.keyboard.press('Escape');
      await mouse.button('保存').click();
      await expect(page.getByText('保存成功')).toBeVisible();
      // Guns are counted from 0, so 枪支3 is 2. A row holds delay, x and y; the second row was never
      // typed into and keeps the values that a new one gets.
      expect((await mouse.state()).guns).toEqual({
        2: [
          [20, -5, 127],
          [50, 0, 0],
        ],
      });
      await app.untilIdle();
      await mouse.button('枪支3').click();

      await mouse.radio('开关压枪（切换）').click();
      await mouse.button('确定').click();
      // The 2 is again the place of 枪支3 counted from 0.
      await mouse.does(4, [22, 7, 2, 0]);
      await app.untilIdle();

      await mouse.button('同步枪数据').click();
      await app.untilIdle();
      await mouse.button('枪支3 ···').click();
      await mouse.button('编辑').click();
      // A negative number has to come back with its sign after the synchronisation, and not as a
      // large positive one.
      await expect(bullets.first().locator('input').nth(1)).toHaveValue('-5');
      await mouse.button('清空').click();
      await mouse.button('枪支3').click();
      await expect(page.getByRole('dialog')).toContainText('未保存的修改');
      // Enter answers the question, and the list of guns comes back. Nothing may count as unsaved
      // afterwards, or the page would go on asking.
      await page.keyboard.press('Enter');
      await expect(mouse.button('枪支1')).toBeVisible();
      expect(await app.store((store) => store.hasUnsavedGuns())).toBe(false);
    });

    it('takes each number that is typed while the page is too busy to draw the one before', async ({
      mouse,
    }) => {
      const { page } = mouse.app;
      // Types one value into each text field of `place`, in order, while no frame of the page is
      // drawn. `andThen` runs before drawing goes on, so it meets the page in the same state as
      // the typing did.
      const typeAll = async (place: Locator, values: number[], andThen = async () => {}) => {
        await place.waitFor();
        await page.evaluate(() => {
          const draw = window.requestAnimationFrame;
          const waiting: FrameRequestCallback[] = [];
          // The callbacks are only collected. `push` returns the new length, which serves as the
          // number that a caller expects back.
          window.requestAnimationFrame = (act) => waiting.push(act);
          window.drawAgain = () => {
            // The real function has to be back in place before the page goes on, or whatever asks
            // for a further frame would wait for good.
            window.requestAnimationFrame = draw;
            for (const act of waiting) draw(act);
          };
        });
        for (const [at, value] of values.entries()) {
          await place.locator('input[type=text]').nth(at).focus();
          // Selecting everything first makes the number replace the old value instead of being
          // added to it.
          await page.keyboard.press('Control+A');
          await page.keyboard.type(String(value));
          await page.keyboard.press('Enter');
        }
        await andThen();
        await page.evaluate(() => window.drawAgain());
      };
      await mouse.tab('压枪').click();
      await mouse.button('枪支3 ···').click();
      await mouse.button('编辑').click();
      const addBullet = () => mouse.button('+').first().click({ noWaitAfter: true });
      await addBullet();
      // The second bullet is added while the page still has not drawn the three numbers. They must
      // be in the first row all the same, and the new row must have its own defaults.
      await typeAll(page.locator('.gun-step:not(.gun-step-head)'), [20, -5, 127], addBullet);
      expect(await mouse.app.store((store) => store.getGunSteps(2))).toEqual([
        { delay: 20, x: -5, y: 127 },
        { delay: 50, x: 0, y: 0 },
      ]);

      await mouse.open('指针设置');
      // The axes have to be separated first, as otherwise there would be no second field for y.
      await mouse.row('轴同步').getByRole('switch').click();
      await typeAll(page.locator('.dpi-controls'), [900, 1500]);
      const level = async () => {
        const { current, levels } = (await mouse.state()).dpi[0]!;
        return levels[current];
      };
      await expect.poll(level).toMatchObject({ x: 900, y: 1500 });
    });

    it('moves the pointer and saves power as it was set', async ({ mouse, service, keyboard }) => {
      const { app } = mouse;
      const { page } = app;
      await mouse.open('指针设置');
      // The rates are pressed without a wait in between, and only the last may remain: 4000 Hz is
      // the `reportRate` of 130 expected below.
      for (const rate of [125, 8000, 500, 4000]) await mouse.radio(`${rate} Hz`).first().click();
      await mouse.row('击杀模式').getByRole('switch').click();
      if (isCh585) await mouse.row('运动同步').getByRole('switch').click();
      // The row for motion sync is there for one family only, so its absence is checked for the
      // other.
      await expect(mouse.row('运动同步')).toHaveCount(isCh585 ? 1 : 0);

      const stage = (place: number) => page.locator('.dpi-list-row').nth(place);
      const controls = page.locator('.dpi-controls');
      await stage(3).getByRole('switch').click();
      await stage(1).getByRole('radio').click();
      await mouse.type(controls, 700);
      await mouse.type(controls, 900);
      await mouse.row('轴同步').getByRole('switch').click();
      // Until the axes are separated one number counts for both. Afterwards field 1 is y alone, so
      // x keeps 900 and y becomes 1500.
      await mouse.type(controls, 1500, 1);
      await controls.locator('[data-control][aria-label^="#"]').click();
      // Setting the value from a script fires no event, so the page learns of the colour only
      // through the one dispatched here.
      await page.locator('input[type=color]').evaluate((input: HTMLInputElement) => {
        input.value = '#123456';
        input.dispatchEvent(new Event('input'));
      });
      await mouse.holds({ settings: { reportRate: 130, [isCh585 ? 'fps20000' : 'fps']: 1 } });
      const level = async () => (await mouse.state()).dpi[0];
      await expect.poll(level).toMatchObject({ current: 1 });
      await expect.poll(async () => (await level())!.levels[1]).toEqual({ x: 900, y: 1500, rgb: 0x123456 });
      // A stage that is switched off is held as 0 for both axes. Stage 3 is the one switched off
      // above.
      expect((await level())!.levels[3]).toMatchObject({ x: 0, y: 0 });

      // The button of the mouse goes on to a stage that is off, and the page to the next one.
      await service.control.ownKeys({ dpi: 2 }, keyboard);
      await expect(stage(2).getByRole('radio')).toHaveAttribute('aria-checked', 'true');
      // Stage 3 is off, so the page has to choose stage 4 and also tell the mouse, whose `current`
      // is checked next.
      await service.control.ownKeys({ dpi: 3 }, keyboard);
      await expect(stage(4).getByRole('radio')).toHaveAttribute('aria-checked', 'true');
      await expect.poll(level).toMatchObject({ current: 4 });

      await mouse.open('性能设置');
      await mouse.radio('2 mm').click();
      await mouse.row('直线修正').getByRole('switch').click();
      await mouse.row('波纹修正').getByRole('switch').click();
      await mouse.type(mouse.row('2.4G'), 600);
      // Waiting here lets the mouse take the 600 before the switch turns the sleep off, which
      // makes it 0.
      await app.untilIdle();
      await mouse.row('2.4G').getByRole('switch').click();
      await app.untilIdle();
      await mouse.row('蓝牙').getByRole('switch').click();
      await app.untilIdle();
      for (const [place, part] of [0.5, 0.6].entries()) {
        const slider = page.locator('.performance-range').nth(place).locator('svg').first();
        const { x, y, width, height } = (await slider.boundingBox())!;
        // The click lands at a part of the width of the slider, half way down its height: 0.5 for
        // the first and 0.6 for the second.
        await page.mouse.click(x + width * part, y + height / 2);
      }
      // Both families get the same choices but keep them under different names: the lift height of
      // 2 mm is `silentHeight` in one and `liftCutOff` in the other.
      await mouse.holds({
        settings: {
          sleep24: 0,
          sleepBluetooth: 0,
          debounce: 6,
          ...(isCh585
            ? { silentHeight: 2, lineRepair: 1, waveRepair: 1, scrollRelease: 128 }
            : { liftCutOff: 2, angleSnap: 1, flags: 5, wheelToButton: 128 }),
        },
      });

      await service.control.unplug(keyboard);
      await service.control.plugAgain(keyboard);
      await app.untilReady();
      await mouse.open('性能设置');
      await expect(mouse.radio('2 mm')).toHaveAttribute('aria-checked', 'true');
      // The setting in the mouse is 0 by now, yet the field still offers 600, and switching the
      // sleep on again writes that number.
      await expect(mouse.row('2.4G').locator('input')).toHaveValue('600');
      await mouse.row('2.4G').getByRole('switch').click();
      await mouse.holds({ settings: { sleep24: 600 } });
      await mouse.open('指针设置');
      await expect(mouse.radio('4000 Hz')).toHaveAttribute('aria-checked', 'true');
      await expect(stage(1)).toContainText('y: 1500');
    });
  });
}

it.describe('a mouse with lights', () => {
  it.use({ simulate: { id: 3173 } });

  it('shines as it was told, and has one value for both axes', async ({ mouse, service, keyboard }) => {
    const { page } = mouse.app;
    await mouse.open('灯光设置');
    await mouse.button('呼吸').click();
    await mouse.button('自定义色彩').click();
    await page.locator('input[type=color]').evaluate((input: HTMLInputElement) => {
      input.value = '#ff2080';
      input.dispatchEvent(new Event('input'));
    });
    await mouse.row('灯光开关').getByRole('switch').click();
    await expect.poll(async () => (await mouse.state()).light).toMatchObject({ isOn: false });
    const { values } = (await mouse.state()).light;
    // The colour is the last three values: #ff2080 is 255, 32 and 128. Switching the light off
    // must leave it and the mode in place.
    expect([values[0], ...values.slice(4)]).toEqual([2, 255, 32, 128]);

    await mouse.open('指针设置');
    const stage = page.locator('.dpi-stage');
    await mouse.type(stage.nth(2), 30_100);
    await stage.nth(5).getByRole('switch').click();
    const levels = async () => (await mouse.state()).dpi[0]!.levels;
    // This mouse has one field for a stage, and its number has to arrive in both x and y.
    await expect.poll(async () => (await levels())[2]).toMatchObject({ x: 30_100, y: 30_100 });
    await expect.poll(async () => (await levels())[5]).toMatchObject({ x: 0, y: 0 });
    await mouse.button('重置').click();
    // A reset also brings back a stage that was switched off and therefore held 0.
    await expect.poll(async () => (await levels())[5]!.x).toBe(6400);
    await mouse.button('DPI设置').click();
    await expect(page.locator('.dpi-list-row')).toHaveCount(6);
    await mouse.button('DPI调节').click();
    await expect(stage).toHaveCount(6);

    // What was being typed is not for its like that takes its place.
    const other = await service.control.plug({ id: 3173 });
    // The second mouse has the same id, so the number of devices in the store is what shows that
    // it has arrived.
    await page.waitForFunction(() => window.appStore.getCurrentDeviceList().length === 2);
    await mouse.app.untilReady();
    const field = stage.first().locator('input[type=text]');
    const dpi = await field.inputValue();
    // `fill` sends no Enter, so the 1 is still an unfinished entry when the mouse is unplugged.
    // The other mouse must show its own value, which equals the one read before since the first
    // stage was not changed.
    await field.fill('1');
    await service.control.unplug(keyboard);
    await page.waitForFunction(() => window.appStore.getCurrentDeviceList().length === 1);
    await mouse.app.untilReady();
    await expect(field).toHaveValue(dpi);
    await service.control.unplug(other);
  });
});

it.describe('a mouse that does not tell what its macros do', () => {
  it.use({ simulate: { id: 9997 } });

  it('is saved with macros of an earlier visit only when the user says that they still hold', async ({
    mouse,
  }) => {
    const { app } = mouse;
    const { page } = app;
    // Saves the first profile in the list under the name A. The caller checks what comes of it, as
    // the outcome differs each time.
    const save = async () => {
      await page.locator('.profile-button').click();
      await page.locator('.profile-more').first().click();
      await page.locator('.more-menu').getByRole('button').click();
      await page.getByRole('dialog').getByRole('textbox').fill('A');
      await mouse.button('确定').last().click();
    };
    await app.store((store) => {
      const event = [{ type: 'keyboard' as const, keyCode: 'KeyA', isDown: false }];
      store.宏列表 = [{ id: 'one', name: '连点', delay: 0, loopTime: 1, type: '循环次数', event }];
    });
    await mouse.give('Forward', '宏设置', () => mouse.button('连点').click());
    await mouse.does(3, [9, 0, 0, 0]);
    // The macro was set during this visit, so its steps are known and no question comes up.
    await save();
    await expect(page.getByText('保存配置成功')).toBeVisible();

    // The reload keeps the local storage, so the macro is remembered but may no longer be what the
    // mouse holds. Saving therefore needs a yes from the user.
    await page.reload();
    await app.untilReady();
    await save();
    const question = page.getByRole('dialog').filter({ hasText: '鼠标不会告知宏的步骤' });
    await expect(question).toBeVisible();
    await question.getByRole('button', { name: '确定' }).click();
    await expect(page.getByText('保存配置成功')).toBeVisible();

    // Without the storage nothing is left that tells the steps of the macro, so the page asks for
    // it to be set again instead of offering a confirmation.
    await page.evaluate(() => localStorage.clear());
    await page.reload();
    await app.untilReady();
    await save();
    await expect(page.getByText(/请重新为按键设置宏/)).toBeVisible();
  });
});
