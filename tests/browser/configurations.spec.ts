/*
 * Drives the list of saved configurations in a real page, against a simulated keyboard, a light
 * effect, a screen and a mouse. The pattern repeats: a change goes in through the page's store, is
 * saved under a name, something else takes its place, and the saved row is written back. What
 * counts is the state that the service's control reports for the device, not only the message on
 * the page. The locators are gathered in one class, which also waits for the page between steps
 * that would otherwise overlap.
 */
import type { MouseState } from '../../src/driver_service/simulated/mouse/create_mouse';
import type { AppStore } from '../../src/store';
import { type AppPage, expect, test } from '../support/app_page';

// The locators below find buttons and messages by their Chinese texts, so in another language none
// of them would match.
test.use({ locale: 'zh-CN' });

/** The page of saved configurations as a user drives it, in Chinese. */
class Configurations {
  constructor(readonly app: AppPage) {}

  get page() {
    return this.app.page;
  }
  button = (name: string) => this.page.getByRole('button', { name, exact: true });
  /**
   * The filter matches a part of the text: '游戏' also finds the row '游戏(2)'. While both rows exist
   * only the longer name can be addressed alone, so the first test uses '游戏' by itself only after
   * the other row has been renamed.
   */
  row = (name: string) => this.page.locator('.works-table-row').filter({ hasText: name });
  inRow = (name: string, button: string) => this.row(name).getByRole('button', { name: button, exact: true });
  /**
   * The same text may stand on the page more than once, and a strict locator would fail then,
   * hence first().
   */
  says = (text: string | RegExp) => expect(this.page.getByText(text).first()).toBeVisible();

  open = () => this.button('本地配置').click();
  async save(name: string) {
    await this.app.store((store) => {
      store.showSaveToMyWorkDialog = true;
    });
    await this.app.refresh();
    const dialog = this.page.getByRole('dialog', { name: '保存配置' });
    await dialog.getByRole('textbox').fill(name);
    await dialog.getByRole('button', { name: '确定' }).click();
    await this.says('保存配置成功');
    await this.app.untilReady();
    // Or the next one would seem to be saved at once.
    await expect(this.page.getByText('保存配置成功')).toHaveCount(0);
  }
  async reset() {
    // One function both starts the reset and watches it. With begin as true it sets the event; the
    // poll below calls it without an argument, so begin is false and it merely reads the value.
    // The flag travels as an argument because the callback runs in the page and can't see
    // variables of the test.
    const request = (begin = false) =>
      this.app.store((store, isBegun) => {
        const device = store.getCurrentDevice();
        if (isBegun) device.恢复默认状态事件 = 'start_开始调用';
        return device.恢复默认状态事件;
      }, begin);
    await request(true);
    await expect.poll(request).toBe('none_调用结束');
    await this.app.untilReady();
  }
  async rename(name: string, newName: string) {
    // A click on the name turns it into an input, fill replaces the whole old name, and Enter
    // confirms. The result isn't awaited here, since one caller expects a failure.
    await this.inRow(name, name).click();
    await this.page.locator('.works-name input').fill(newName);
    await this.page.keyboard.press('Enter');
  }
}

/** A remap, an advanced key, a travel and a macro. */
const edits: ((store: AppStore) => void)[] = [
  (store) => {
    // The last call is told only the kind of change. The selected key and the combination are
    // therefore put in the store before it.
    store.当前选中按键_单键 = 'KeyA';
    store.改键_组合键列表_全局 = ['KeyB'];
    store.设置改键('组合键');
  },
  (store) => {
    store.当前选中按键_单键 = 'KeyD';
    // The reset comes before the values are filled in, so that they are what the last call of this
    // edit finds in the editor.
    store.reset_高级键_动态键程();
    const editor = store.state_高级键_动态键程;
    editor.array_组合键[0] = ['KeyE'];
    editor.array_动态行程[0] = [1, 0, 0, 2];
    editor.触发行程 = 1.25;
    store.同步到设备_高级键_dks_组合键();
  },
  (store) => {
    store.当前选中按键_单键 = 'KeyG';
    store.设置按下(1.2);
  },
  (store) => {
    store.当前选中按键_单键 = 'KeyM';
    const stroke = (action: 'down' | 'up') => ({ type: 'keyboard', action, value: 4 }) as const;
    const delay = { type: 'delay', value: 5 } as const;
    // Press, wait 5, release, wait 5. With repeatCount 1 these four steps are played once.
    const macro = [stroke('down'), delay, stroke('up'), delay];
    const times = { macroType: 'repeat_times', repeatCount: 1 } as const;
    store.addConfig({ type: 'ConfigMacro', original: 16, index: 0, ...times, macro });
  },
];

test('a configuration is saved, renamed, applied after a reset and after a restart, and deleted', async ({
  app,
  page,
  service,
  keyboard,
}) => {
  const list = new Configurations(app);
  // Reduces the state of a keyboard to what the edits touch: the first layer, the first magnetic
  // entry and the macros. The lift travel becomes undefined, which toEqual treats like a missing
  // property. The path is a parameter because the keyboard plugged in after the restart is asked,
  // too.
  const heldBy = async (path: string) => {
    const { layers, magnetic, macros } = await service.control.state(path);
    // An advanced key has no use for a lift travel, and no keyboard tells it.
    return { layer: layers[0], magnetic: { ...magnetic[0], liftTravel: undefined }, macros };
  };
  for (const edit of edits) {
    await app.store(edit);
    // Each edit selects another key in the same store, so the next one starts only when the page
    // is done with this one.
    await app.untilReady();
  }
  // Taken after all four edits, this is what both later writes must bring back.
  const before = await heldBy(keyboard);
  await list.save('游戏');
  // The second save under the same name replaces nothing: it becomes '游戏(2)' and stands above the
  // first, as the newest row.
  await list.save('游戏');
  await list.open();
  await expect(page.locator('.works-name')).toHaveText(['游戏(2)', '游戏']);

  // The click opens the name for editing and the typed text goes to the focused input. Escape must
  // drop it, so the list is compared unchanged.
  await list.inRow('游戏(2)', '游戏(2)').click();
  await page.keyboard.type('办公');
  await page.keyboard.press('Escape');
  await expect(page.locator('.works-name')).toHaveText(['游戏(2)', '游戏']);

  // The service refuses the new name: the old one stays.
  await page.route('**/insertDb', (route) => route.abort());
  await list.rename('游戏(2)', '办公');
  await list.says('保存失败');
  await expect(list.row('游戏(2)')).toBeVisible();
  await page.unroute('**/insertDb');
  // The same rename again, now with the route gone, shows that the failure before has left the row
  // usable. It keeps its place at the top.
  await list.rename('游戏(2)', '办公');
  await list.says('重命名成功');
  await expect(page.locator('.works-name')).toHaveText(['办公', '游戏']);

  // The menu of a row can be had without a mouse.
  const more = list.inRow('办公', '操作');
  // press() focuses the button before it sends the key. The focus must then move to an entry of
  // the menu, and return to the button on Escape, or a user without a mouse would lose his place.
  await more.press('Enter');
  await expect(list.button('重命名')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(more).toBeFocused();
  // In another window it would stand beside its row.
  await more.click();
  await expect(list.button('重命名')).toBeVisible();
  const { width, height } = page.viewportSize()!;
  // A change of the width alone must close the menu. The old size is set again afterwards for the
  // steps that follow.
  await page.setViewportSize({ width: width + 100, height });
  await expect(list.button('重命名')).toHaveCount(0);
  await page.setViewportSize({ width, height });

  const applyAfterReset = async (path: string) => {
    await list.reset();
    // Without this check the last comparison could hold even if writing did nothing, because the
    // reset might have left the edits in place.
    expect((await heldBy(path)).layer).not.toEqual(before.layer);
    await list.open();
    await list.inRow('办公', '写入').click();
    // The state is read only once below, without polling, so the message has to be awaited first.
    await list.says('写入成功');
    expect(await heldBy(path)).toEqual(before);
  };
  await applyAfterReset(keyboard);
  // After the restart a keyboard is plugged in anew and the page is loaded again. The row that is
  // then written must come from storage that outlasts both the service process and the page.
  await service.restart();
  const later = await service.control.plug({});
  await page.reload();
  await app.untilReady();
  await applyAfterReset(later);

  // Nobody is signed in here, so sharing ends with a request to do so.
  await list.inRow('办公', '操作').click();
  await page.getByTestId('dropdown-menu').getByRole('button', { name: '分享' }).click();
  await list.says('请登录后再尝试');
  for (const name of ['办公', '游戏']) {
    await list.inRow(name, '删除').click();
    await expect(list.row(name)).toHaveCount(0);
  }
  await list.says('暂无数据');
  // This keyboard was plugged in by the test itself, so the test also takes it away.
  await service.control.unplug(later);
});

test('one that takes the Fn key away is written only after a question', async ({
  app,
  page,
  service,
  keyboard,
}) => {
  const list = new Configurations(app);
  const fnKey = async () => (await service.control.key('Fn', keyboard)).cells[0];
  const before = await fnKey();
  // Saves straight through the store, without the dialog, because the value is made by hand: a
  // single entry that forbids one key. The end of the test shows which one, as the cell of Fn
  // becomes four zeros.
  await app.store((store) =>
    store.localConfigStore.saveConfig({
      name: '游戏',
      value: [{ type: 'forbidden', original: 0x0a01_0000, index: 0 }],
    }),
  );
  await list.open();
  const question = page.getByRole('dialog').filter({ hasText: '将无法使用 Fn 层的功能' });
  await list.inRow('游戏', '写入').click();
  // The name may match more than one button of the dialog, and last() settles on one of them.
  await question.getByRole('button', { name: '取消' }).last().click();
  await expect(question).toHaveCount(0);
  // Refusing must leave the key as it was. The dialog is gone by now, so a write that ignored the
  // answer would have had its chance to begin.
  expect(await fnKey()).toEqual(before);

  await list.inRow('游戏', '写入').click();
  await question.getByRole('button', { name: '确定' }).click();
  await list.says('写入成功');
  expect(await fnKey()).toEqual([0, 0, 0, 0]);
});

test('a saved light effect is shown with its picture, written and opened', async ({
  app,
  page,
  service,
  keyboard,
}) => {
  const list = new Configurations(app);
  const openWorks = async () => {
    await list.button('灯光设置').click();
    await page.getByRole('tab', { name: '我的作品', exact: true }).click();
  };
  await app.store(async (store) => {
    const editor = store.state_lightCustomizationPage;
    editor.totalFrames = [{ allKey: [{ key: 'KeyA', rgb: 0xff0000 }], delay: 50 }];
    // The save is awaited before the frames are replaced, so that it is the red KeyA that gets the
    // name '红'.
    await editor.handleSaveLightEffect('红', 'static');
    // Leaves something else in the editor than in the saved work. Only so can the checks below
    // tell which of the two was written and opened.
    editor.totalFrames = [{ allKey: [{ key: 'KeyB', rgb: 0x00ff00 }], delay: 50 }];
  });
  await openWorks();
  await expect(list.row('红').locator('img')).toBeVisible();
  await list.inRow('红', '写入').click();
  await list.says('写入成功');
  const { lightPictures, keyNames } = await service.control.state(keyboard);
  // The picture is ordered like keyNames, so the index of a name finds its colour: 0xff0000
  // arrives as [255, 0, 0].
  expect(lightPictures[0]![keyNames.indexOf('KeyA')]).toEqual([255, 0, 0]);
  // KeyB is green in the editor alone. Had the editor's frames been written in place of the saved
  // ones, this would be [0, 255, 0].
  expect(lightPictures[0]![keyNames.indexOf('KeyB')]).toEqual([0, 0, 0]);

  await list.inRow('红', '操作').click();
  await page.getByTestId('dropdown-menu').getByRole('button', { name: '编辑' }).click();
  await list.says('请在灯光编辑页编辑后保存');
  const frames = () => app.store((store) => store.state_lightCustomizationPage.totalFrames);
  // Entries with rgb 0 are falsy and dropped, so only lit keys are compared: one frame in which
  // KeyA is red.
  expect((await frames()).map(({ allKey }) => allKey.filter(({ rgb }) => rgb))).toEqual([
    [{ key: 'KeyA', rgb: 0xff0000 }],
  ]);
});

test.describe('pictures and animations for a screen', () => {
  test.use({ simulate: { id: 3032 } });

  test('are written without touching the drawing board, and replaced after an edit', async ({
    app,
    page,
    service,
    keyboard,
  }) => {
    const list = new Configurations(app);
    const held = async () => (await service.control.state(keyboard)).screen;
    const board = () => app.store(({ drawingBoard }) => drawingBoard.totalFrames);
    await app.store(async (store) => {
      // Defined inside the callback because it needs the document of the page. It fills a canvas
      // of 65 by 7 with one colour and returns it as a data URL.
      const bar = (colour: string) => {
        const canvas = Object.assign(document.createElement('canvas'), { width: 65, height: 7 });
        const context = canvas.getContext('2d')!;
        context.fillStyle = colour;
        context.fillRect(0, 0, 65, 7);
        return canvas.toDataURL();
      };
      const { drawingBoard } = store;
      store.fitBoardToScreen();
      drawingBoard.totalFrames = [bar('red')];
      await store.saveScreenWork('图', 'image');
      drawingBoard.totalFrames = [bar('lime'), bar('blue')];
      drawingBoard.frameDelay = 120;
      await store.saveScreenWork('动画', 'gif');
      // White is in neither saved work. If writing one of them loaded it into the drawing board,
      // the comparison with drawn would fail.
      drawingBoard.totalFrames = [bar('white')];
    });
    const drawn = await board();
    await list.button('屏幕设置').click();
    await page.getByRole('tab', { name: '我的作品', exact: true }).click();
    await expect(page.locator('.works-name')).toHaveText(['动画', '图']);
    await expect(page.locator('.works-table-row img')).toHaveCount(2);

    // Takes the first three bytes of each base64 frame as hex, which is enough since every frame
    // has a single colour: 'lime' gives 00ff00, 'blue' 0000ff and 'red' ff0000.
    const firstPixels = (frames: string[] = []) =>
      frames.map((frame) => Buffer.from(frame, 'base64').subarray(0, 3).toString('hex'));
    await list.inRow('动画', '写入').click();
    await expect
      .poll(async () => firstPixels((await held()).animations[0]?.frames))
      .toEqual(['00ff00', '0000ff']);
    expect((await held()).animations[0]!.delay).toBe(120);
    await list.says('写入成功');
    await app.untilIdle();
    await list.inRow('图', '写入').click();
    await expect.poll(async () => firstPixels((await held()).pictures[0]?.frames)).toEqual(['ff0000']);
    await app.untilIdle();
    expect(await board()).toEqual(drawn);

    const edit = async (name: string) => {
      await list.inRow(name, '操作').click();
      await page.getByTestId('dropdown-menu').getByRole('button', { name: '编辑' }).click();
      await expect(page.locator('.screen-board canvas')).toBeVisible();
      // The visible canvas alone doesn't tell that the work is being edited, and the saves below
      // depend on that state.
      await expect.poll(() => app.store((store) => store.state_screenSettingsPage.isEditing)).toBe(true);
    };
    // Saves the board as an animation and compares the whole list, newest first. A row that is
    // missing from worksThen was replaced; one that is still there was left alone.
    const saveAnimation = async (name: string, worksThen: string[]) => {
      await app.store((store, name) => store.saveScreenWork(name, 'gif'), name);
      await page.getByRole('tab', { name: '我的作品', exact: true }).click();
      await expect(page.locator('.works-name')).toHaveText(worksThen);
    };
    await edit('动画');
    await list.says('请在画布编辑后保存');
    expect(await board()).toHaveLength(2);
    // '动画' was being edited, so '新' takes its place and the list still has two rows.
    await saveAnimation('新', ['新', '图']);

    // In the place of all frames comes another work, and goes with "undo".
    await edit('图');
    await list.button('删除所有帧').click();
    // With all frames deleted the board no longer belongs to '图'. The save adds '猫' as a third
    // row, and '图' stays.
    await saveAnimation('猫', ['猫', '新', '图']);
    await page.getByRole('tab', { name: '画板', exact: true }).click();
    await expect.poll(() => app.store(({ drawingBoard }) => drawingBoard.isReady)).toBe(true);
    await list.button('撤回').click();
    // The undo has brought back the frames of '图' and with them the tie to that work, so this save
    // replaces it: '图' is gone and '猫' remains.
    await saveAnimation('狗', ['狗', '猫', '新']);
  });
});

test.describe('of a mouse', () => {
  test.use({ simulate: { id: 9998 } });

  test('a profile is saved and applied again; a damaged one can only be deleted', async ({
    app,
    page,
    service,
    keyboard: mouse,
  }) => {
    const list = new Configurations(app);
    // Only the first set of buttons and the macros are compared. The type argument is needed
    // because a mouse reports its state in another shape than a keyboard.
    const held = async () => {
      const { buttons, macros } = await service.control.state<MouseState>(mouse);
      return { buttons: buttons[0], macros };
    };
    await app.store((store) => {
      const stroke = (action: 'down' | 'up') => ({ type: 'keyboard', action, value: 4 }) as const;
      const delay = { type: 'delay', value: 5 } as const;
      const macro = [stroke('down'), delay, stroke('up'), delay];
      const times = { macroType: 'repeat_times', repeatCount: 1 } as const;
      store.state_鼠标改键.addConfig({ type: 'ConfigMacro', original: -996, index: 0, ...times, macro });
      store.getCurrentDevice().按键修改动作 = { type: '改键', keys: [-996] };
    });
    await app.untilReady();
    const before = await held();
    // Makes sure that the macro has reached the mouse. Otherwise the last comparison could be one
    // between two states without any macro.
    expect(Object.keys(before.macros)).toHaveLength(1);

    // What the macro does is known from the mouse alone.
    await page.evaluate(() => localStorage.clear());
    await page.reload();
    await app.untilReady();
    await app.store((store) => store.handleSaveConfig('办公', false));
    // A number stands where a list of entries belongs, and the cast gets it past the type check.
    // It is the damaged row of the steps below.
    await app.store((store) => store.localConfigStore.saveConfig({ name: '坏', value: 7 as never }));
    // Gives the same button another assignment, so that writing the profile has something to undo.
    // The inequality below proves that the change has arrived.
    await app.store((store) => {
      store.state_鼠标改键.当前选择的鼠标按键 = -996;
      store.改键_组合键列表_全局 = ['KeyC'];
      store.state_鼠标改键.设置改键('组合键');
    });
    await app.untilReady();
    expect(await held()).not.toEqual(before);

    await list.open();
    await expect(list.row('坏')).toContainText('加载失败');
    // The button stays in the row but is marked as disabled, while deleting the same row must
    // still work.
    await expect(list.inRow('坏', '写入')).toHaveAttribute('aria-disabled', 'true');
    await list.inRow('坏', '删除').click();
    await expect(page.locator('.works-name')).toHaveText(['办公']);
    await list.inRow('办公', '写入').click();
    await list.says('写入成功');
    expect(await held()).toEqual(before);
  });
});
