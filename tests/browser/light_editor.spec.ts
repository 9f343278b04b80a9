/*
 * Drives the light editor as a user would and compares three places: the keys drawn on the page,
 * the page's store and what the simulated keyboard has received. LightEditor does the clicking and
 * painting, and its shows method polls the drawing until the coloured keys match. litKeys pairs
 * the keyboard's key names with its colours by position and leaves out black ones, so that a
 * received picture can be compared with a painted one. Writing goes on after the click, so the
 * tests wait for it to end, or for its message, before they rely on the keyboard's state.
 */
import type { Locator, Page } from '@playwright/test';
import { type AppPage, expect, test } from '../support/app_page';

// The helpers find buttons and messages by their exact Chinese words, so the page has to come up
// in Chinese.
test.use({ locale: 'zh-CN' });

/** The light editor as a user drives it, in Chinese. */
class LightEditor {
  readonly page: Page;
  readonly frames: Locator;

  constructor(readonly app: AppPage) {
    this.page = app.page;
    this.frames = app.page.locator('.light-frame');
  }

  async open() {
    await this.button('灯光设置').click();
    await this.page.getByRole('tab', { name: '灯光编辑', exact: true }).click();
    await this.key('KeyQ').waitFor();
    await this.app.refresh();
  }
  key = (id: string) => this.page.locator(`.light-editor-picture [data-key="${id}"]`);
  button = (name: string) => this.page.getByRole('button', { name, exact: true });
  mode = (name: string) => this.page.getByRole('radio', { name, exact: true });
  says = (text: string) => expect(this.page.getByText(text, { exact: true }).first()).toBeVisible();

  /** The browser's own chooser does not open here: what it would do is done to its field. */
  async choosePen(colour: string) {
    await this.page.locator('.light-editor-pen [role="button"]').first().click();
    await this.page.locator('input[type=color]').evaluate((input: HTMLInputElement, value) => {
      input.value = value;
      // Setting the value from a script fires no event, so it is sent by hand. It does not bubble,
      // so it reaches listeners on the field itself.
      input.dispatchEvent(new Event('input'));
    }, colour);
  }

  async stroke(...keys: string[]) {
    const { mouse } = this.page;
    for (const [place, key] of keys.entries()) {
      const { x, y, width, height } = (await this.key(key).boundingBox())!;
      await mouse.move(x + width / 2, y + height / 2);
      // The button goes down when the pointer is on the first key. With one key the stroke is a
      // plain click.
      if (place === 0) await mouse.down();
    }
    // To the right of the last column, the button is released where no key hears of it.
    if (keys.at(-1) === 'End') await mouse.move(this.page.viewportSize()!.width - 5, 100);
    await mouse.up();
  }

  /** The colours that the keys show, of those that are not black. */
  async shows(colours: Record<string, string>) {
    const read = () =>
      this.page.evaluate(() => {
        const parts = [...document.querySelectorAll<SVGElement>('.lightSettingsKeyboardSvg g g[id]')];
        const seen = parts.filter(({ style }) => style.display !== 'none');
        const faces = seen.map((part) => [
          part.id.slice(1),
          part.querySelector('rect')!.getAttribute('fill'),
        ]);
        // Black keys are dropped, so an expected {} means that no key is coloured, and a coloured
        // key that the caller did not name fails the comparison.
        return Object.fromEntries(faces.filter(([, colour]) => colour !== '#000000'));
      });
    await expect.poll(read).toEqual(colours);
  }
}

/** The lit keys by their names. */
const litKeys = (names: string[], colours: number[][]) =>
  Object.fromEntries(
    colours.flatMap((colour, position) =>
      colour.some(Boolean) ? [[names[position], colour.join(' ')]] : [],
    ),
  );

test.describe('on a keyboard that takes animations', () => {
  // These tests need several frames. The keyboard simulated without this setting, in the last
  // test, does not offer to add one.
  test.use({ simulate: { id: 3251 } });

  test('a picture and an animation arrive as they were painted, and come back', async ({
    app,
    service,
    keyboard,
  }) => {
    const editor = new LightEditor(app);
    await editor.open();
    await editor.choosePen('#ff2080');
    await editor.stroke('KeyQ', 'KeyR');
    await editor.choosePen('#102030');
    // This stroke is let go beside the keys. Had the editor missed that, the later way to the
    // buttons could paint more keys than the five expected.
    await editor.stroke('End');
    const picture = { KeyQ: '#ff2080', KeyW: '#ff2080', KeyE: '#ff2080', KeyR: '#ff2080', End: '#102030' };
    await editor.shows(picture);

    const layerAfterWriting = async () => {
      await editor.button('写入自定义层').click({ delay: 90 });
      await expect.poll(() => app.store((store) => store.eventStarted)).toBe(false);
      await app.untilIdle();
      const { keyNames, lightPictures } = await service.control.state(keyboard);
      return litKeys(keyNames, lightPictures[0]!);
    };
    const pink = '255 32 128';
    const sent = { KeyQ: pink, KeyW: pink, KeyE: pink, KeyR: pink, End: '16 32 48' };
    expect(await layerAfterWriting()).toEqual(sent);
    await editor.says('写入成功');

    await editor.mode('自动生成帧动画').click();
    await editor.stroke('KeyA', 'KeyD');
    // The first frame stays, and the stroke over A, S and D adds one for each: 1 + 3 = 4. The
    // first of them starts from the painted picture, the other two hold their own key alone.
    await expect(editor.frames).toHaveCount(4);
    await editor.frames.nth(2).getByRole('button').last().click();
    await app.page.keyboard.type('300');
    await app.page.keyboard.press('Enter');
    // The text is the frame's number, 3, followed by its delay: the 300 typed is held to 255.
    await expect(editor.frames.nth(2)).toHaveText('3255cs');
    await editor.button('写入动态灯效').click();
    await expect.poll(async () => (await service.control.state(keyboard)).lightAnimation.length).toBe(4);
    await app.untilIdle();
    const { keyNames, lightAnimation } = await service.control.state(keyboard);
    const dark = '16 32 48';
    expect(lightAnimation.map(({ delay, colours }) => [delay, litKeys(keyNames, colours)])).toEqual([
      [50, sent],
      [50, { ...sent, KeyA: dark }],
      [255, { KeyS: dark }],
      [50, { KeyD: dark }],
    ]);

    const frames = () => app.store((store) => store.state_lightCustomizationPage.totalFrames);
    const drawn = await frames();
    await editor.frames.nth(3).getByRole('button').first().click({ delay: 90 });
    expect(await layerAfterWriting()).toEqual({ KeyD: dark });
    expect(await frames()).toEqual(drawn);
    await editor.frames.nth(0).getByRole('button').first().click({ delay: 90 });
    expect(await layerAfterWriting()).toEqual(sent);

    // The keyboard's layer holds the first frame, written last. The editor is emptied before
    // reading, or its old colours would pass for the answer.
    await editor.button('删除所有帧').click();
    await editor.shows({});
    await editor.button('读取自定义层').click();
    await editor.says('读取成功');
    await editor.shows(picture);

    // What is asked about one keyboard must not be answered with the drawing of its like.
    const second = await service.control.plug({ id: 3251 });
    await expect(app.page.locator('.device-list > *')).toHaveCount(2);
    await editor.button('保存静态灯效').click();
    await expect(app.page.getByRole('dialog')).toBeVisible();
    // The second keyboard stays plugged in, so the dialog has to close because its own keyboard
    // left, not because none is there.
    await service.control.unplug(keyboard);
    await expect(app.page.getByRole('dialog')).toHaveCount(0);
    await service.control.unplug(second);
  });

  test('a long animation arrives as it was sent, and its owner goes on meanwhile', async ({
    app,
    page,
    service,
    keyboard,
  }) => {
    const editor = new LightEditor(app);
    await editor.open();
    await app.store(({ state_lightCustomizationPage: editor }) => {
      const frame = (rgb: number) => ({ delay: 50, allKey: [{ key: 'KeyQ', rgb }] });
      // Each frame has its own shade, so a lost or swapped one shows. Counting starts at 1 because
      // a 0 would be black and litKeys would leave it out.
      editor.totalFrames = Array.from({ length: 60 }, (_, at) => frame(at + 1));
    });
    await app.refresh();
    await editor.button('写入动态灯效').click();
    // The frames are deleted from the editor while they are being sent; the writing must go on
    // with those it began with.
    await editor.button('删除所有帧').click();
    const sign = page.getByText('正在写入设备，其他更改随后生效');
    await expect(sign).toBeVisible();
    await editor.button('键盘设置').click();
    await app.store((store) => {
      store.当前选中按键_单键 = 'KeyA';
      store.禁用按键();
    });
    const held = () => service.control.state(keyboard);
    // Shows that the writing is still under way; otherwise nothing below would tell that the key
    // edit had to wait.
    expect((await held()).lightAnimation.length).toBeLessThan(60);

    await editor.says('写入成功');
    await expect(sign).toHaveCount(0);
    const { lightAnimation, keyNames } = await held();
    const sent = Array.from({ length: 60 }, (_, at) => ({ KeyQ: `0 0 ${at + 1}` }));
    expect(lightAnimation.map(({ colours }) => litKeys(keyNames, colours))).toEqual(sent);
    await expect
      .poll(async () => (await service.control.key('KeyA', keyboard)).cells[0])
      .toEqual([0, 0, 0, 0]);
  });

  test('no pen colour can be chosen while the keyboard saves power', async ({ app, page }) => {
    const editor = new LightEditor(app);
    await editor.open();
    await app.store((store) => {
      store.getCurrentDevice().其他设置.省电模式是否开启 = true;
    });
    await page.locator('.light-editor-pen [role="button"]').first().click();
    await editor.says('省电模式下无法设置灯效');
    await expect(page.locator('input[type=color]')).toHaveCount(0);
  });

  test('ten steps back lead to the first state, and a saved effect is there after a restart', async ({
    app,
    page,
  }) => {
    const editor = new LightEditor(app);
    await editor.open();
    await editor.stroke('KeyQ');
    // The stroke before, these five operations and the four strokes after make the ten steps taken
    // back below. Playing and saving do not count as steps.
    for (const operation of ['加帧', '复制上一帧', '清空当前帧', '加帧', '减帧'])
      await editor.button(operation).click();
    for (const key of ['KeyA', 'KeyS', 'KeyD', 'KeyF']) await editor.stroke(key);
    await editor.button('播放/暂停').click();
    await editor.shows({ KeyA: '#7184f1', KeyS: '#7184f1', KeyD: '#7184f1', KeyF: '#7184f1' });

    await editor.button('保存动态灯效').click();
    await page.getByRole('textbox', { name: '灯效名称' }).fill('晚霞');
    // A hasty owner presses twice: no key below the dialog may hear of it.
    await editor.button('确定').dblclick();
    await editor.says('保存动态灯效成功');
    expect(await app.store((store) => store.hasUnsavedWork())).toBe(false);
    // Kept before the steps back empty the editor, to compare with what the saved effect brings
    // back after the restart.
    const frames = await app.store((store) => store.state_lightCustomizationPage.totalFrames);

    for (let step = 0; step < 10; step += 1) await editor.button('撤回').click();
    await expect(editor.frames).toHaveCount(0);
    await editor.shows({});

    await page.reload();
    await app.untilReady();
    await editor.open();
    await expect
      .poll(() => app.store((store) => store.allPicsInDb.map(({ title }) => title)))
      .toContain('晚霞');
    await app.store(async (store) => {
      const work = store.allPicsInDb.find(({ title }) => title === '晚霞')!;
      await store.state_lightCustomizationPage.handleEditDynamicLightEffect(work);
    });
    expect(await app.store((store) => store.state_lightCustomizationPage.totalFrames)).toEqual(frames);
    const preview = await app.store(async (store) => {
      const { data } = store.allPicsInDb.find(({ title }) => title === '晚霞')!;
      const inflated = new Blob([data as Uint8Array<ArrayBuffer>])
        .stream()
        .pipeThrough(new DecompressionStream('deflate-raw'));
      // The inflated text has the effect's data before the marker and the preview as base64 after
      // it. The decode call below rejects if that is no image.
      const [, picture] = (await new Response(inflated).text()).split('|||IMG_DATA_START|||');
      const image = new Image();
      image.src = `data:image/gif;base64,${picture}`;
      await image.decode();
      return [image.width, image.height];
    });
    expect(preview).toEqual([100, 33]);
  });
});

test('a keyboard that takes pictures alone has one frame', async ({ app, service, keyboard }) => {
  const editor = new LightEditor(app);
  await editor.open();
  await expect(editor.button('加帧')).toHaveCount(0);
  await editor.stroke('KeyQ');
  await editor.page.locator('.light-layer-row').first().getByRole('button').last().click();
  await editor.page.getByRole('option', { name: '2', exact: true }).click();
  await editor.button('写入自定义层').click();
  await editor.says('写入成功');
  const { keyNames, lightPictures } = await service.control.state(keyboard);
  // Five layers, of which the second was chosen; the pen was left as it came, #7184f1, which is
  // 113, 132, 241.
  expect(lightPictures.map((colours) => litKeys(keyNames, colours))).toEqual([
    {},
    { KeyQ: '113 132 241' },
    ...[{}, {}, {}],
  ]);
  await editor.button('清空当前帧').click();
  await editor.shows({});
});
