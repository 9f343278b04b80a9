/*
 * Sets travels, dead zones, modes and switch types through the page and compares them with what
 * the simulated keyboard holds. MagneticPage carries out the user's steps, the app fixture reaches
 * the store inside the page, and the service reads the device. An edit reaches the device later
 * than the page, so the tests wait for isWritten before they read. The page works in millimetres
 * and the device in whole steps whose size depends on its firmware, so 1.15 mm is 115 in one test
 * and 1.23 mm is 12 in another.
 */
import type { Route } from '@playwright/test';
import { languageCodes } from '../../src/JSON/languages';
import { type AppPage, expect, test } from '../support/app_page';
import { findLayoutFaults } from '../support/layout_faults';
import { MagneticPage } from '../support/magnetic_page';

test.use({ locale: 'zh-CN' });

test('travels set by slider, button and typing are what the keyboard holds', async ({
  app,
  keyboard,
  service,
}) => {
  const page = new MagneticPage(app);
  const holds = async (key: string) => (await service.control.key(key, keyboard)).magnetic;
  await page.openTab('磁轴设置');

  await page.select('KeyQ');
  await page.type('按下行程', '1.15');
  await page.isWritten();
  // One typed travel sets both the press and the lift travel.
  expect(await holds('KeyQ')).toMatchObject({ travel: 115, liftTravel: 115 });

  const slider = (await page.panel.locator('[id="#track"]:visible').first().boundingBox())!;
  // A point in the middle of the track, with part running from 0 at its top to 1 at its bottom.
  const at = (part: number) => [slider.x + slider.width / 2, slider.y + slider.height * part] as const;
  const { mouse } = app.page;
  // Clears the record of reports, so that the count below covers the drag alone.
  await service.control.forgetReports(keyboard);
  await mouse.move(...at(0.3));
  await mouse.down();
  for (const part of [0.5, 0.7, 0.9]) await mouse.move(...at(part));
  // The pointer leaves the track with the button held. The travel has to stop at its end, 3.00 mm,
  // and the release outside must still end the drag.
  await mouse.move(slider.x, slider.y + slider.height + 100);
  await mouse.up();
  await page.isWritten();
  expect(await holds('KeyQ')).toMatchObject({ travel: 300, liftTravel: 300 });
  const writes = (await service.control.reports(keyboard)).filter(({ bytes }) => bytes[0] === 101);
  // One press and four moves lead to just two of these reports, so the moves in between are not
  // written one by one.
  expect(writes).toHaveLength(2);

  const decrease = page.panel.locator('[id="#button_decrease"]:visible');
  // Five steps of 0.01 mm bring 300 down to 295; none may be lost when the clicks follow fast.
  for (let step = 0; step < 5; step += 1) await decrease.click({ delay: 20 });
  await app.refresh();
  await page.isWritten();
  expect(await holds('KeyQ')).toMatchObject({ travel: 295, liftTravel: 295 });
});

test.describe('over the air', () => {
  test.use({ simulate: { connect: 'bt' } });

  test('the panel comes when a new keyboard has told its travels, and holds nobody up until then', async ({
    app,
  }) => {
    const page = new MagneticPage(app);
    const cap = page.key('KeyQ').locator('..');
    await page.openTab('磁轴设置');
    await expect(page.panel.getByRole('progressbar')).toBeVisible();
    // Travels are shown with decimals, so a cap without a point has no travel yet.
    await expect(cap).not.toContainText('.');
    expect(await app.store((store) => store.isWindowLocked)).toBe(false);
    await page.select('KeyQ');
    await expect(page.distance('按下行程')).toBeVisible();
    await expect(cap).toContainText('2.00');
    await page.looks('KeyQ', 'selected_hovered');
  });

  test('a travel stays in the hand that holds it while the edit before it is written', async ({ app }) => {
    const page = new MagneticPage(app);
    await page.openTab('磁轴设置');
    await page.select('KeyQ');
    const slider = (await page.panel.locator('[id="#track"]:visible').first().boundingBox())!;
    const { mouse } = app.page;
    const moveTo = (part: number) => mouse.move(slider.x + slider.width / 2, slider.y + slider.height * part);
    const shown = () => app.store((store) => store.state_行程设置.按下行程);
    // The first round drags up to 0.3 and lets go, which starts a write. The second drags down to
    // 0.8 and keeps the button pressed while that write is under way.
    for (const part of [0.3, 0.8]) {
      await moveTo(0.5);
      await mouse.down();
      await moveTo(part);
      if (part === 0.3) await mouse.up();
    }
    const held = await shown();
    // Makes sure that the second drag has taken effect; the value left by the first one would be
    // smaller.
    expect(held).toBeGreaterThan(2);
    await app.page.waitForFunction(() => !window.appStore.getCurrentDevice().按键修改动作);
    // The write of the first edit is over by now, and the extra time lets a late answer arrive. It
    // must not replace the value under the pointer.
    await app.page.waitForTimeout(300);
    expect(await shown()).toBe(held);
    await mouse.up();
    await page.isWritten();
    expect(await shown()).toBe(held);
  });
});

// The same test runs for two resolutions, as rounding errors depend on the size of a step.
for (const [firmware, id, steps] of [
  [0x400, 2116, 100],
  [0x500, 2117, 200],
] as const) {
  test.describe(`with ${steps} steps to the millimetre`, () => {
    test.use({ simulate: { id, version: firmware } });

    test('no travel drifts, however often it is read and written', async ({ app, keyboard, service }) => {
      const page = new MagneticPage(app);
      const travels = async () => {
        const { magnetic } = await service.control.state(keyboard);
        // The order of the three lists matches the triples in wanted, which are compared by index.
        return [magnetic[0]!.travel, magnetic[0]!.liftTravel, magnetic[0]!.deadZone];
      };
      const writeAll = async () => {
        await app.store((store) => {
          // The spread takes a snapshot, so the loop keeps to these records even if adding one
          // changes the list.
          for (const record of [...store.getCurrentDevice().磁轴.所有按键]) store.add磁轴(record);
        });
        await page.isWritten();
      };
      await page.openTab('磁轴设置');
      // Together the keys go through the whole range.
      const wanted = await app.store((store, steps) => {
        const records = store.getCurrentDevice().磁轴.所有按键;
        return records.map((record, place) => {
          // Travels run from 0.1 to 3.3 mm: with 100 steps the first key gets 10 and the last 330.
          // They are rounded to whole steps, so each value is one the keyboard can hold.
          const travel = Math.round((0.1 + (3.2 * place) / (records.length - 1)) * steps);
          // Divided by the full length, so even the last key stays below 1 mm.
          const deadZone = Math.round((place / records.length) * steps);
          // The store takes millimetres, so the whole steps are divided here and must come out as
          // the same whole numbers after the write.
          Object.assign(record.行程设置, {
            行程按下: travel / steps,
            行程抬起: travel / steps,
            死区: deadZone / steps,
          });
          return [travel, travel, deadZone];
        });
      }, steps);
      await writeAll();
      const held = await travels();
      // Compares travel, lift travel and dead zone list by list. arrayContaining allows the
      // keyboard more places than the page has keys, and it does not look at the order.
      for (const [list, values] of held.entries())
        expect(values).toEqual(expect.arrayContaining(wanted.map((key) => key[list])));
      // What one round leaves as it is, no further one changes.
      for (let round = 0; round < 2; round += 1) {
        // Without reading again, the page would write its own old values once more and a drift
        // between reading and writing would stay hidden.
        await page.readAgain();
        await writeAll();
        expect(await travels()).toEqual(held);
      }
    });
  });
}

test('one key between two changes of several keys loses nothing', async ({ app, keyboard, service }) => {
  const page = new MagneticPage(app);
  // Promise.all keeps the order of the names, so the numbers can be compared by position.
  const travels = async (...keys: string[]) =>
    Promise.all(keys.map(async (key) => (await service.control.key(key, keyboard)).magnetic.travel));
  const set = async (travel: string) => {
    await page.type('按下行程', travel);
    await page.isWritten();
  };
  await page.openTab('磁轴设置');

  await page.select('KeyQ', 'KeyW', 'KeyE');
  await set('1.50');
  // KeyR was not selected and shows that the other keys stay at 2.00 mm.
  expect(await travels('KeyQ', 'KeyW', 'KeyE', 'KeyR')).toEqual([150, 150, 150, 200]);
  // A click on a selected key takes it out of the selection. Q and E leave, so W alone gets 0.80;
  // the same two clicks below bring them back, and all three get 1.50 again.
  await page.select('KeyQ', 'KeyE');
  await set('0.80');
  await page.select('KeyQ', 'KeyE');
  await set('1.50');
  expect(await travels('KeyQ', 'KeyW', 'KeyE')).toEqual([150, 150, 150]);

  // Whoever goes on to another key by a click has typed for those that were selected.
  await page.panel.getByRole('button', { name: '按下行程 ' }).click();
  await page.panel.getByRole('textbox', { name: '按下行程' }).fill('1');
  await page.select('KeyT');
  await page.isWritten();
  // The typed 1 mm went to the keys selected before the click. T joined the selection by that same
  // click and must keep its 200.
  expect(await travels('KeyQ', 'KeyW', 'KeyT')).toEqual([100, 100, 200]);
  await expect(page.panel).toContainText('已选择 4 个按键');
});

test('a press on the travel lights up the keyboard while no key is selected', async ({ app }) => {
  const page = new MagneticPage(app);
  await page.openTab('磁轴设置');
  // The force option skips Playwright's checks whether the element can take a click, so the press
  // goes through even where they would hold it back.
  const press = () => page.panel.locator('[id="#track"]:visible').first().click({ force: true });
  await press();
  await expect(app.page.locator('.page-dim')).toBeVisible();
  await page.select('KeyQ');
  await expect(app.page.locator('.page-dim')).toHaveCount(0);
});

/** As if the keyboard had told 1.23 mm for each key, a while after the page was opened. */
async function tellTravels(app: AppPage): Promise<void> {
  // Only the store in the page changes; the simulated keyboard keeps its own values. A key that
  // nobody edits therefore still holds 200 there.
  await app.store((store) => {
    const { 磁轴 } = store.getCurrentDevice();
    // The list and its records are replaced by new ones and not changed in place.
    磁轴.所有按键 = 磁轴.所有按键.map((record) => ({
      ...record,
      行程设置: { type: '行程设置', 行程按下: 1.23, 行程抬起: 1.23, 死区: 0.3, 顶部死区: 0.3 },
    }));
  });
  await app.refresh();
}

test('without a selection the panel shows what the keyboard tells, however late', async ({ app }) => {
  const page = new MagneticPage(app);
  await page.openTab('磁轴设置');
  // The first value has to be on the panel before the new one is told, or the test would not show
  // that it follows a change.
  await expect(page.panel).toContainText('2.00mm');
  await tellTravels(app);
  await expect(page.panel).toContainText('1.23mm');
});

test('typing ends with the click that was meant for something else, and Escape takes it back', async ({
  app,
  keyboard,
  service,
}) => {
  const page = new MagneticPage(app);
  const travel = async (key: string) => (await service.control.key(key, keyboard)).magnetic.travel;
  const field = page.panel.getByRole('textbox', { name: '按下行程' });
  // Uses press, which is declared further down, so it can be called only after that line has run.
  const typeOver = async (text: string) => {
    await page.panel.getByRole('button', { name: '按下行程 ' }).click(press);
    await app.page.keyboard.type(text);
  };
  // As long as a finger takes: the travel is being written when it lets go.
  const press = { delay: 90 };
  await page.openTab('磁轴设置');
  await page.select('KeyQ');
  // The number is left half typed while new travels arrive. The field has to keep its 1. so that
  // the 5 makes it 1.5.
  await typeOver('1.');
  await tellTravels(app);
  await expect(page.key('KeyQ').locator('..')).toContainText('1.23');
  await app.page.keyboard.type('5');
  // This click ends the typing and selects all keys at once. The 1.5 belongs to Q, selected until
  // then, so W stays at 200.
  await page.press('全选').click(press);
  await expect(page.panel).toContainText('已选择 85 个按键');
  await page.isWritten();
  expect([await travel('KeyQ'), await travel('KeyW')]).toEqual([150, 200]);

  await typeOver('0.01');
  // Escape discards the text, so the click that follows has nothing to write and Q keeps its 150.
  await app.page.keyboard.press('Escape');
  await expect(field).toHaveCount(0);
  await page.press('取消选择').click(press);
  await expect(page.panel).toContainText('未选择按键');
  await page.isWritten();
  expect([await travel('KeyQ'), await travel('KeyW')]).toEqual([150, 200]);
});

test('distances of rapid trigger can be typed with a comma, and set apart', async ({
  app,
  keyboard,
  service,
}) => {
  const page = new MagneticPage(app);
  const holds = async () => (await service.control.key('KeyA', keyboard)).magnetic;
  await page.openTab('磁轴设置');
  await page.select('KeyA');
  await page.toggle('全程连续快速触发').click();
  await page.isWritten();
  expect(await holds()).toMatchObject({ mode: 128, firePressTravel: 20, fireLiftTravel: 20 });

  // The comma counts as a decimal point. The two distances are still joined, so 0.25 mm sets both.
  await page.type('再次按下按键触发和松开按键重置所需的行程', '0,25');
  await page.isWritten();
  expect(await holds()).toMatchObject({ firePressTravel: 25, fireLiftTravel: 25 });

  await page.toggle('单独设置按键再次按下触发和松开重置行程').click();
  await page.type('松开按键重置所需的行程', '1.3');
  await page.isWritten();
  // Once they are set apart, 1.3 mm changes only the lift distance and the press distance keeps
  // its 25.
  expect(await holds()).toMatchObject({ mode: 128, firePressTravel: 25, fireLiftTravel: 130 });
});

test('a larger dead zone lowers only the travels that would end in it', async ({
  app,
  keyboard,
  service,
}) => {
  const page = new MagneticPage(app);
  const holds = async (key: string) => (await service.control.key(key, keyboard)).magnetic;
  await page.openTab('磁轴设置');
  await page.select('KeyA');
  await page.type('按下行程', '1');
  await page.isWritten();
  await page.select('KeyS');

  await page.setLongestDeadZone();
  // A keeps the 1.00 mm typed for it although the dead zone is as long, and S keeps its press
  // travel of 2.00 mm. Press and lift are checked apart, because in S they end at different
  // values.
  expect(await holds('KeyA')).toMatchObject({ deadZone: 100, travel: 100, liftTravel: 100 });
  expect(await holds('KeyS')).toMatchObject({ deadZone: 100, travel: 200, liftTravel: 230 });
});

test('nothing is written by hand before the button is pressed', async ({ app, keyboard, service }) => {
  const page = new MagneticPage(app);
  const holds = async () => (await service.control.key('KeyA', keyboard)).magnetic;
  await page.openTab('磁轴设置');
  await page.select('KeyA');
  await page.toggle('自动保存').click();
  await page.type('按下行程', '0.7');
  // The dead zones have a button of their own.
  await page.setLongestDeadZone();
  // Nothing marks a write that does not happen, so the test waits long enough for an automatic one
  // to show itself.
  await app.page.waitForTimeout(1500);
  // The dead zone has been written, yet the typed 0.7 has not: the travel is still at 200.
  expect(await holds()).toMatchObject({ travel: 200, deadZone: 100 });
  await page.press('确认').click();
  await page.isWritten();
  expect(await holds()).toMatchObject({ travel: 70, deadZone: 100 });

  await page.type('按下行程', '0.9');
  // Switching the automatic saving on again writes the pending 0.9 without a press on the button.
  await page.toggle('自动保存').click();
  await page.isWritten();
  expect(await holds()).toMatchObject({ travel: 90 });
});

test('restoring several keys gives back their travels and their functions', async ({
  app,
  keyboard,
  service,
}) => {
  const page = new MagneticPage(app);
  const holds = async (key: string) => {
    const { cells, magnetic } = await service.control.key(key, keyboard);
    return { action: cells[0], travel: magnetic.travel, mode: magnetic.mode };
  };
  const keys = ['KeyQ', 'KeyW', 'KeyE', 'KeyR'];
  // The results come in the order of keys, so one index serves both lists.
  const holdAll = () => Promise.all(keys.map(holds));
  // Read before the first change, as this is what the restored keys must equal in the end.
  const factory = await holdAll();
  await page.isDrawn();
  await page.remap('KeyQ', 'A');
  await page.remap('KeyW', 'B');
  await page.tab('高级键').click();
  await page.tab('切换开关').click();
  for (const key of ['KeyE', 'KeyR']) {
    await page.select(key);
    await page.press('A').click();
    await page.press('确认').click();
    await page.isWritten();
    // Each key must really differ from its first state, or the comparison after restoring would
    // prove nothing.
    expect(await holds(key)).not.toEqual(factory[keys.indexOf(key)]);
  }
  await page.openTab('磁轴设置');
  await page.select('KeyQ', 'KeyW');
  await page.type('按下行程', '1');
  await page.isWritten();
  expect(await holds('KeyQ')).toMatchObject({ action: [0, 4, 0, 0], travel: 100 });

  const changed = await holdAll();
  await page.press('取消选择').click();
  await page.press('全选').click();
  await page.aside('恢复按键').click();
  await page.dialog().getByText('取消').click();
  // A cancelled dialog must leave all four keys as they were changed.
  expect(await holdAll()).toEqual(changed);
  await page.aside('恢复按键').click();
  await page.dialog().getByRole('button', { name: '确定' }).click();
  await page.isWritten();
  expect(await holdAll()).toEqual(factory);
  // The page takes its data from the keyboard again, so the default look below rests on what was
  // written and not on what the page remembers.
  await page.readAgain();
  await page.tab('自定义按键').click();
  await page.looks('KeyQ', 'default');
  await page.looks('KeyW', 'default');
});

test('the switches that the user put in are told to the keyboard', async ({ app, keyboard, service }) => {
  const page = new MagneticPage(app);
  const types = async () => {
    const { magnetic, keyNames } = await service.control.state(keyboard);
    // Switch types are stored by the key's place, which is the index of its name in keyNames.
    return ['KeyQ', 'KeyW', 'KeyE'].map((key) => magnetic[0]!.switchType[keyNames.indexOf(key)]);
  };
  await page.openTab('磁轴设置');
  await page.openSideTab('轴体设置');
  await expect(page.press('确认')).toHaveAttribute('aria-disabled', 'true');
  await page.select('KeyQ', 'KeyE');
  await page.press('天王').click();
  await page.press('确认').click();
  await page.isWritten();
  // W lies between the two selected keys and must keep its 0.
  expect(await types()).toEqual([4, 0, 4]);
});

test.describe('older firmware', () => {
  test.use({ simulate: { version: 0x2ff } });

  test('counts in tenths, and lets the dead zone take the whole travel', async ({
    app,
    keyboard,
    service,
  }) => {
    const page = new MagneticPage(app);
    const holds = async () => (await service.control.key('KeyA', keyboard)).magnetic;
    await page.openTab('磁轴设置');
    await page.select('KeyA');
    await page.type('按下行程', '1.23');
    await page.isWritten();
    // This firmware counts in tenths of a millimetre: 1.23 becomes 12, and the panel shows the
    // 1.20 that is really held.
    expect(await holds()).toMatchObject({ travel: 12, liftTravel: 12 });
    await expect(page.panel.getByRole('button', { name: '按下行程 1.20mm' })).toBeVisible();

    await page.setLongestDeadZone();
    // A dead zone of 40 tenths leaves no room, and both travels drop to one step, 0.1 mm.
    expect(await holds()).toMatchObject({ deadZone: 40, travel: 1, liftTravel: 1 });
    await page.type('按下行程', '3');
    await page.isWritten();
    // A larger travel typed afterwards is cut down again, because the dead zone goes first.
    expect(await holds()).toMatchObject({ deadZone: 40, travel: 1, liftTravel: 1 });
  });

  test('has no travel modes where its chip knows none', async ({ app }) => {
    const page = new MagneticPage(app);
    await page.openTab('磁轴设置');
    // A missing element also counts as hidden, so the test first waits for the page to be there.
    await expect(page.press('全选')).toBeVisible();
    await expect(page.panel.getByRole('radio', { name: '游戏模式' })).toBeHidden();
  });

  test('keys that are clicked before the panel has come are chosen for it', async ({ app }) => {
    const page = new MagneticPage(app);
    // The handler is the resolve function, so the script's request is caught and hangs until
    // continue is called. The keys are clicked in that gap, before the panel can exist.
    const panel = new Promise<Route>((resolve) => app.page.route(/magnetic_settings_page.*js$/, resolve));
    await page.openTab('磁轴设置');
    await page.select('KeyQ', 'KeyA');
    await (await panel).continue();
    await expect(page.panel.getByText('已选择 2 个按键')).toBeVisible();
  });
});

test.describe('travel modes', () => {
  test.use({ simulate: { id: 985, version: 0x2ff } });

  test('shows what its fixed modes do, and lets nothing of them be changed', async ({
    app,
    keyboard,
    service,
  }) => {
    const page = new MagneticPage(app);
    await page.openTab('磁轴设置');
    const mode = (name: string) => page.panel.getByRole('radio', { name });
    // Finds the drawing of one key by its direct child, so that its texts can be read together.
    const cap = page.picture.locator('svg:has(> [data-key="KeyA"])');
    await mode('自定义模式').click();
    await expect(mode('自定义模式')).toBeChecked();
    // The mode before has shown 2.0 for both travels.
    await expect(cap).toContainText('2.8');
    // Taken once the custom travels are on the cap, to be compared after the fixed mode has been
    // left.
    const shown = (await cap.textContent())!;
    const before = (await service.control.key('KeyA', keyboard)).magnetic;
    await mode('游戏模式').click();
    await expect(cap).toContainText('0.50');
    await page.chooseProfile('板载 2');
    // The travels of the fixed mode must stay on the cap when the profile changes.
    await expect(cap).toContainText('0.50');
    await expect(page.press('死区设定')).toHaveAttribute('aria-disabled', 'true');
    await page.panel.getByRole('button', { name: /^松开按键重置所需的行程 0.5/ }).click();
    await expect(app.page.getByText('请先切换到自定义模式')).toBeVisible();

    // As when the user changes it on the keyboard itself.
    await app.store((store) => {
      store.getCurrentDevice().磁轴.磁轴键盘模式 = 'custom';
    });
    await expect(mode('自定义模式')).toBeChecked();
    await expect(cap).toContainText(shown);
    // The fixed mode has only changed what is shown; the key's own values in the keyboard are the
    // same as before.
    expect((await service.control.key('KeyA', keyboard)).magnetic).toEqual(before);
  });

  test('have room for their names in every language', async ({ app }) => {
    await new MagneticPage(app).openTab('磁轴设置');
    for (const language of languageCodes) {
      // The callback runs inside the page, so the language is passed as an argument and not taken
      // from the loop.
      await app.store((store, code) => {
        store.languageCode = code!;
      }, language);
      // The name is read from the page's own text file, so the test needs no list of translations.
      const texts = await import(`../../src/JSON/strings_json_${language}.ts`);
      const { 自定义模式 } = texts[`strings_json_${language}`];
      // Waits until the new language is drawn; otherwise the layout of the language before would
      // be examined.
      await expect(app.page.getByRole('radio', { name: 自定义模式 })).toBeVisible();
      // A soft expectation lets the loop go on after a failure, so one run names every language
      // with a fault.
      await expect
        .configure({ soft: true })
        .poll(() => app.page.evaluate(findLayoutFaults), language)
        .toEqual([]);
    }
  });
});
