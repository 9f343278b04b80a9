/*
 * Drives the screen page with picture files, GIFs and the mouse, and compares what it shows with
 * what the simulated device holds after a write. ScreenPage bundles the user's steps and turns the
 * shown frames into plain RGB bytes. Those bytes are first checked against known colours and then
 * serve as the expected value for the device. The device state is fetched anew for each check,
 * after the page has reported the end of the write.
 */
import type { KeyboardState } from '../../src/driver_service/simulated/keyboard/keyboard_state';
import type { ScreenReceiverState } from '../../src/driver_service/simulated/receiver/screen_receiver';
import { AppPage, expect, test } from '../support/app_page';
import { type GifFrame, gifFile } from '../support/gif_file';

test.use({ locale: 'zh-CN' });

/** The screen page as a user drives it, in Chinese. */
class ScreenPage {
  constructor(readonly app: AppPage) {}

  get page() {
    return this.app.page;
  }
  button = (name: string) => this.page.getByRole('button', { name, exact: true });
  says = (text: string) => expect(this.page.getByText(text, { exact: true }).first()).toBeVisible();

  async open() {
    await this.button('屏幕设置').click();
    await this.page.locator('.screen-board canvas').waitFor();
    await this.app.refresh();
  }
  /**
   * Only hands the file over and leaves the dialog alone, so that a test can look at an error
   * message or measure what happens after the confirmation. The place method goes on to confirm.
   */
  async choose(name: string, mimeType: string, buffer: Buffer) {
    await this.page.locator('input[type=file]').setInputFiles({ name, mimeType, buffer });
  }
  async place(name: string, mimeType: string, buffer: Buffer) {
    await this.choose(name, mimeType, buffer);
    await this.button('确定').click();
    await expect(this.page.getByRole('dialog')).toHaveCount(0);
  }
  async write(what: '写入图片' | '写入动画') {
    await this.button(what).click();
    // A busy machine takes its time for hundreds of packets.
    await expect(this.page.getByText('写入成功', { exact: true }).first()).toBeVisible();
    // The message is clicked away and its absence awaited. Otherwise the next write could take the
    // message of this one for its own and read the device too early.
    await this.page.getByText('写入成功', { exact: true }).first().click();
    await expect(this.page.getByText('写入成功', { exact: true })).toHaveCount(0);
  }

  /** A picture file made by the browser, striped in many colours. */
  async picture(type: string, width: number, height: number): Promise<Buffer> {
    // The function runs in the browser and sees nothing of the test's variables, so type and size
    // travel as one serialised argument.
    const url = await this.page.evaluate(
      ([type, width, height]) => {
        const canvas = Object.assign(document.createElement('canvas'), { width, height });
        const context = canvas.getContext('2d')!;
        for (let x = 0; x < width; x += 1) {
          // The hue runs once round the colour circle over the width: at 650 pixels, column 325
          // gets hue 180.
          context.fillStyle = `hsl(${(x * 360) / width} 90% 50%)`;
          context.fillRect(x, 0, 1, height);
        }
        // The quality of 1 matters for lossy types such as JPEG; PNG ignores it.
        return canvas.toDataURL(type, 1);
      },
      [type, width, height] as const,
    );
    // A data URL carries its content after the first comma, and the base64 alphabet has no comma,
    // so the second part is the whole file.
    return Buffer.from(url.split(',')[1]!, 'base64');
  }

  /** Red, green and blue of the frames that the page shows. */
  async frames(): Promise<Buffer[]> {
    const frames = await this.page.evaluate(async () => {
      const result: string[] = [];
      for (const source of window.appStore.drawingBoard.totalFrames) {
        const image = Object.assign(new Image(), { src: source });
        // Before decoding has finished, width and height could still be 0 and the canvas would
        // stay empty.
        await image.decode();
        const canvas = Object.assign(document.createElement('canvas'), {
          width: image.width,
          height: image.height,
        });
        const context = canvas.getContext('2d')!;
        context.drawImage(image, 0, 0);
        const { data } = context.getImageData(0, 0, image.width, image.height);
        // Each byte becomes one character with a code of at most 255, the only kind that btoa
        // accepts. The string is built by joining, as spreading a large picture into one call
        // could exceed the limit of arguments.
        result.push(Array.from(data, (byte) => String.fromCharCode(byte)).join(''));
      }
      return result.map(btoa);
    });
    // The canvas gives four bytes per pixel, and the filter drops the fourth, which is the alpha
    // value. Bytes 0 to 2 stay, 3 goes, 4 to 6 stay, so the pixel at x, y starts at 3 * (y * width
    // + x).
    return frames.map((frame) => Buffer.from(frame, 'base64').filter((_, at) => at % 4 < 3) as Buffer);
  }
}

/**
 * A device that holds no picture yields an empty list here, so the comparison fails with a
 * readable difference and not with an exception.
 */
const decoded = (frames: string[] = []) => frames.map((frame) => [...Buffer.from(frame, 'base64')]);
const plain = (frames: Buffer[]) => frames.map((frame) => [...frame]);

/**
 * The GIFs are built in this size and the offsets of the colour checks use the same width, so the
 * page has to show them unscaled.
 */
const [w, h] = [65, 7];
/**
 * Counts row by row from the top left: in a width of 65, index 66 is x 1, y 1.
 */
const filled = (width: number, height: number, colour: (x: number, y: number) => number) =>
  Array.from({ length: width * height }, (_, at) => colour(at % width, Math.floor(at / width)));
/**
 * Red rises while green falls, so no two of the 256 entries are equal and a wrong index always
 * shows. Entry 1 is 0x01fe07.
 */
const rainbow = Array.from({ length: 256 }, (_, at) => (at << 16) | ((255 - at) << 8) | ((at * 7) & 0xff));

/** Each GIF with the colours that single places have in its frames. */
const gifs: [name: string, frames: GifFrame[], seen: [frame: number, x: number, y: number, rgb: number][]][] =
  [
    [
      'transparent',
      [
        { width: w, height: h, palette: [0xff0000], pixels: filled(w, h, () => 0) },
        {
          ...{ x: 10, y: 2, width: 4, height: 3, disposal: 3, transparent: 1 },
          ...{ palette: [0x00ff00, 0], pixels: filled(4, 3, (x) => x % 2) },
        },
        { x: 0, y: 0, width: 1, height: 1, palette: [0x0000ff], pixels: [0], disposal: 2 },
        { x: 5, y: 5, width: 1, height: 1, palette: [0xffffff], pixels: [0] },
      ],
      [
        [1, 10, 2, 0x00ff00],
        [1, 11, 2, 0xff0000],
        [2, 10, 2, 0xff0000],
        [2, 0, 0, 0x0000ff],
        [3, 0, 0, 0],
        [3, 5, 5, 0xffffff],
      ],
    ],
    [
      'interlaced',
      [0, 100].map((shift) => ({
        ...{ width: w, height: h, palette: rainbow, isInterlaced: true },
        pixels: filled(w, h, (x, y) => (x + y * 20 + shift) % 256),
      })),
      [
        [0, 3, 5, rainbow[103]!],
        [1, 3, 6, rainbow[223]!],
      ],
    ],
    [
      'more than 256 colours in parts',
      [
        { width: w, height: h, palette: rainbow, pixels: filled(w, h, (x, y) => (x * h + y) % 256) },
        {
          ...{ x: 30, width: 35, height: h, palette: rainbow.map((rgb) => rgb ^ 0x0f0f0f) },
          pixels: filled(35, h, (x, y) => (x * h + y) % 256),
        },
      ],
      [
        [1, 29, 0, rainbow[203]!],
        [1, 30, 1, rainbow[1]! ^ 0x0f0f0f],
      ],
    ],
  ];

test.describe('a keyboard with a screen', () => {
  test.use({ simulate: { id: 3032 } });

  test('shows every pixel of the pictures and animations that were placed', async ({
    app,
    service,
    keyboard,
  }) => {
    const screen = new ScreenPage(app);
    // A function and not a value, because the state has to be read again after each write.
    const held = async () => (await service.control.state<KeyboardState>(keyboard)).screen;
    await screen.open();

    for (const type of ['image/png', 'image/jpeg']) {
      await screen.place('picture', type, await screen.picture(type, 650, 70));
      const [shown] = await screen.frames();
      // Counts the different byte values in the first frame. A blank or plain picture would have
      // only a few, and the comparison with the device would then prove little.
      expect(new Set(shown).size).toBeGreaterThan(50);
      await screen.write('写入图片');
      // The device is compared with the frame that the page shows, not with the source file,
      // because the picture has been scaled on the way and JPEG loses detail.
      expect(decoded((await held()).pictures[0]?.frames)).toEqual(plain([shown!]));
    }

    // Icons for the web have no size of their own.
    const icon =
      '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 65 7"><path fill="red" d="M0 0h9v7H0z"/></svg>';
    await screen.place('icon.svg', 'image/svg+xml', Buffer.from(icon));
    const [drawn] = await screen.frames();
    // The red path covers the first 9 of 65 columns, so the first pixel is red and the last one,
    // where nothing is drawn, is black.
    expect([...drawn!.subarray(0, 3), ...drawn!.subarray(-3)]).toEqual([255, 0, 0, 0, 0, 0]);

    // Keeps the frames in the order of the table, so that the second loop can find its counterpart
    // by index.
    const shownGifs: Buffer[][] = [];
    for (const [name, frames, seen] of gifs) {
      await screen.place(`${name}.gif`, 'image/gif', gifFile(w, h, frames));
      const shown = await screen.frames();
      shownGifs.push(shown);
      expect(shown, name).toHaveLength(frames.length);
      // The places tell right from wrong composition. In the first GIF, disposal 3 brings back the
      // red at 10, 2 in frame 2, and disposal 2 clears 0, 0 in frame 3. In the interlaced one, x
      // 3, y 5 is entry 3 + 5 * 20 = 103. In the last one, column 29 still belongs to the first
      // part (29 * 7 = 203), and column 30 is the first of the second.
      for (const [frame, x, y, rgb] of seen) {
        // Three bytes per pixel: x 10, y 2 begins at 3 * (2 * 65 + 10) = 420.
        const place = 3 * (y * w + x);
        expect(shown[frame]!.readUIntBE(place, 3), `${name} ${frame} ${x} ${y}`).toBe(rgb);
      }
      await screen.write('写入动画');
      const [animation] = (await held()).animations;
      expect(animation!.delay).toBe(100);
      expect(decoded(animation!.frames)).toEqual(plain(shown));
    }

    // Safari has no decoder for whole animations.
    await app.page.evaluate(() => Reflect.deleteProperty(window, 'ImageDecoder'));
    // The decoder stays deleted for the rest of this page, so this pass has to come last. It must
    // give the same bytes as the first pass, frame by frame.
    for (const [at, [name, frames]] of gifs.entries()) {
      await screen.place(`${name}.gif`, 'image/gif', gifFile(w, h, frames));
      expect(plain(await screen.frames()), name).toEqual(plain(shownGifs[at]!));
    }
  });

  test('a long write can be seen on every page, and no other tab breaks it off', async ({
    app,
    service,
    keyboard,
  }) => {
    const screen = new ScreenPage(app);
    await screen.open();
    // Each frame shifts the colours by one entry, so neighbouring frames differ, and thirty of
    // them keep the write going while the test changes pages.
    const frames = Array.from(
      { length: 30 },
      (_, at): GifFrame => ({
        ...{ width: w, height: h, palette: rainbow },
        pixels: filled(w, h, (x) => (x + at) % 256),
      }),
    );
    await screen.place('long.gif', 'image/gif', gifFile(w, h, frames));
    // The button is clicked directly, since the write method would wait for the success message
    // and the write would be over.
    await screen.button('写入动画').click();
    await screen.button('键盘设置').click();
    const sign = /^正在写入设备，其他更改随后生效/;
    await expect(app.page.getByText(sign)).toBeVisible();

    // A page of the same context shares its storage with the first one, as a second tab of the
    // user does.
    const other = new AppPage(await app.page.context().newPage());
    await other.page.goto('/');
    await expect(other.page.getByText('写入中，请稍候...')).toBeVisible();
    // The state is set by hand and no connection is cut, so the write itself can go on while the
    // notice disappears.
    await app.store((store) => (store.changeIotMethod = 'reconnecting'));
    await expect(app.page.getByText(/随后生效/)).toHaveCount(0);
    await app.store((store) => (store.changeIotMethod = 'success'));
    // The second tab had to wait for the write, so its readiness comes before the look at the
    // device. All 30 frames must have arrived.
    await other.untilReady();
    const { animations } = (await service.control.state<KeyboardState>(keyboard)).screen;
    expect(animations.map((animation) => animation.frames.length)).toEqual([30]);
  });

  test('a GIF of 300 frames neither stops the page nor ends it, and a damaged one changes nothing', async ({
    app,
  }) => {
    const screen = new ScreenPage(app);
    await screen.open();
    const before = await screen.frames();
    // A frame covers a quarter of the 320 by 240 picture, and its colours shift with its number,
    // so the frames differ from their neighbours.
    const frame = (at: number): GifFrame => ({
      ...{ width: 160, height: 120, palette: rainbow, delay: 200 },
      pixels: filled(160, 120, (x) => (x + at) % 256),
    });
    const long = gifFile(
      320,
      240,
      Array.from({ length: 300 }, (_, at) => frame(at)),
    );
    await screen.choose('damaged.gif', 'image/gif', Buffer.from('GIF89a, but no more than that'));
    await screen.says('无法识别该 GIF 图，请重新上传');
    await screen.choose('damaged.png', 'image/png', Buffer.from('no picture'));
    await screen.says('加载失败');
    // Both errors must leave the frames from before in place, with no half-loaded picture among
    // them.
    expect(plain(await screen.frames())).toEqual(plain(before));

    await screen.choose('long.gif', 'image/gif', long);
    // The file has been read by the time the button appears, so the measurement below covers only
    // the work after the confirmation.
    await screen.button('确定').waitFor();
    await app.page.evaluate(() => {
      let last = performance.now();
      Object.assign(window, { longestPause: 0 });
      // The timer can run only when the main thread is free, so the longest gap between two runs
      // is the longest time the page was blocked. It is kept on the window because the test reads
      // it in a later call.
      setInterval(() => {
        const now = performance.now();
        const { longestPause } = window as unknown as { longestPause: number };
        Object.assign(window, { longestPause: Math.max(longestPause, now - last) });
        last = now;
      }, 10);
    });
    const start = Date.now();
    await screen.button('确定').click();
    await expect(app.page.getByRole('dialog')).toHaveCount(0);
    const time = Date.now() - start;
    // Of the 300 frames 255 are kept: a file that is too long is shortened and not refused.
    expect(await app.store(({ drawingBoard }) => drawingBoard.totalFrames.length)).toBe(255);
    expect(await app.store(({ drawingBoard }) => drawingBoard.frameDelay)).toBe(255);
    const pause = await app.page.evaluate(() => (window as unknown as { longestPause: number }).longestPause);
    // The limit is a share of the whole time, so a slow machine does not fail by its speed: with
    // 3000 ms in all, no single pause may reach 1000 ms.
    expect(pause).toBeLessThan(time / 3);
  });
});

test.describe('a receiver with a screen', () => {
  test.use({ simulate: { id: 9996 } });

  test('takes a drawing again after its cable was pulled', async ({ app, service, keyboard: receiver }) => {
    const screen = new ScreenPage(app);
    const { page } = app;
    const held = () => service.control.state<ScreenReceiverState>(receiver);
    // dispatchEvent returns false when a listener of a cancelable event has called preventDefault,
    // which is how a page asks the browser to warn before closing. The negation makes true mean
    // that it asks.
    const asksBeforeClosing = () =>
      page.evaluate(() => !window.dispatchEvent(new Event('beforeunload', { cancelable: true })));
    await screen.open();
    expect(await asksBeforeClosing()).toBe(false);
    await screen.place('picture.png', 'image/png', await screen.picture('image/png', 160, 80));
    // A hasty owner presses twice: that must not close at once what he has opened.
    await screen.button('预览图片').dblclick();
    await page.getByRole('dialog').click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    // Whoever comes back has the pen in his hand, not the eraser that he used last.
    await screen.button('橡皮擦').click();
    for (const tab of ['我的作品', '画板']) await page.getByRole('tab', { name: tab, exact: true }).click();
    // The board was left and opened again, so its box is measured only once it is ready.
    await expect.poll(() => app.store(({ drawingBoard }) => drawingBoard.isReady)).toBe(true);
    const board = (await page.locator('.screen-board canvas').boundingBox())!;
    // Turns a pixel of the 160 by 80 picture into a point of the window. The 0.3 aims inside the
    // pixel and not at its edge, where rounding could hit the neighbour: on a board 1600 wide, x
    // 10 lies 103 from the left.
    const at = (x: number, y: number) =>
      [board.x + ((x + 0.3) * board.width) / 160, board.y + ((y + 0.3) * board.height) / 80] as const;
    // The space bar, which moves the board, is let go in another window.
    await page.keyboard.down('Space');
    // The blur is sent by hand and the key never comes up. If the page still took the space bar as
    // held, the drag below would move the board and draw nothing.
    await page.evaluate(() => window.dispatchEvent(new Event('blur')));
    await page.mouse.move(...at(10, 10));
    await page.mouse.down();
    await page.mouse.move(...at(40, 25));
    await page.mouse.up();
    const [shown] = await screen.frames();
    const colourAt = (x: number, y: number) => shown!.readUIntBE(3 * (y * 160 + x), 3);
    // The mouse jumps from 10, 10 to 40, 25 in one move. The point 20, 15 lies on the line between
    // them and is white only if the page joins the two points.
    expect([colourAt(10, 10), colourAt(20, 15), colourAt(40, 25)]).toEqual(Array(3).fill(0xffffff));
    expect(await asksBeforeClosing()).toBe(true);
    /** Which frames hold more than black. */
    const drawn = async () => (await screen.frames()).map((frame) => frame.some(Boolean));
    await screen.button('加帧').click();
    await expect.poll(drawn).toEqual([true, false]);
    // The first frame, which holds the drawing, is selected so that the removal hits it and leaves
    // the empty one. That makes the undo visible.
    await page.locator('.frame-strip > *').first().click();
    await screen.button('减帧').click();
    await expect.poll(drawn).toEqual([false]);
    await screen.button('撤回').click();
    await expect.poll(drawn).toEqual([true, false]);
    // The second click finds nothing left to delete and must not count as a step of its own, since
    // a single undo has to bring both frames back.
    for (const _ of ['in haste', 'once more']) await screen.button('删除所有帧').click({ delay: 90 });
    await expect.poll(drawn).toEqual([false]);
    await screen.button('撤回').click();
    await expect.poll(drawn).toEqual([true, false]);
    await screen.button('恢复').click();
    await expect.poll(async () => (await screen.frames()).length).toBe(1);
    await page.evaluate(() => {
      // On a Russian layout the Z key gives another letter, so only the code of the physical key
      // identifies the shortcut.
      const undoInRussian = { ctrlKey: true, key: 'я', code: 'KeyZ', bubbles: true };
      document.body.dispatchEvent(new KeyboardEvent('keydown', undoInRussian));
    });
    await expect.poll(async () => (await screen.frames()).length).toBe(2);
    // An empty field stays empty: with a 0 in it, this would become 500.
    const interval = page.getByRole('textbox', { name: '图片间隔' });
    await interval.press('ControlOrMeta+A');
    await interval.press('Backspace');
    await interval.pressSequentially('50');
    await expect(interval).toHaveValue('50');
    // The empty last frame goes, so that a single picture with the drawing is left to write.
    await page.locator('.frame-strip > *').last().click();
    await screen.button('减帧').click();

    await screen.button('写入图片').click();
    // Matches 1% to 99% but neither 0% nor 100%, so the cable is pulled in the middle of the
    // write.
    await expect(page.locator('.progress-mask').getByText(/^[1-9]\d?%$/)).toBeVisible();
    await service.control.unplug(receiver);
    // Behind the name of the receiver, which is no longer the current device.
    await expect(page.getByText('写入失败').first()).toBeVisible();
    // A write that was broken off must not leave part of a picture behind.
    expect((await held()).pictures).toEqual([]);
    await service.control.plugAgain(receiver);
    await app.untilReady();
    await screen.open();
    expect(plain(await screen.frames())).toEqual(plain([shown!]));

    // The failed write does not count as saved, so the page still asks. Only the completed one
    // below ends that.
    expect(await asksBeforeClosing()).toBe(true);
    await screen.write('写入图片');
    expect(await asksBeforeClosing()).toBe(false);
    // The screen keeps five bits of red and blue and six of green, so 255 becomes 248 or 252. In
    // each group of three bytes the middle one is green.
    const inColoursOfScreen = [...shown!].map((byte, place) => byte & (place % 3 === 1 ? 0xfc : 0xf8));
    expect(decoded((await held()).pictures[0]?.frames)).toEqual([inColoursOfScreen]);

    await page.getByRole('tab', { name: '其他设置', exact: true }).click();
    await expect(screen.button('同步')).toHaveCount(0);
    await screen.button('同步屏幕时间').click();
    await screen.says('同步时间成功');
    expect((await held()).clock[0]).toBe(new Date().getFullYear());
    await screen.button('一键清屏').click();
    await screen.says('清除屏幕成功');
    expect((await held()).pictures).toEqual([]);
  });
});
