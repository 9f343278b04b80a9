/*
 * Opens several pages on one driver service and checks which of them has the keyboard. The store's
 * isDeviceConnected tells a page's side of it, and the state, keys and reports that the service
 * gives tell what reached the keyboard. Opening a page or turning back to it moves the keyboard
 * there, and the page that had it is disconnected. The later tests leave something written, half
 * typed or under way at the moment of the change, so that a lost write shows in what the keyboard
 * holds.
 */
import { AppPage, expect, test } from '../support/app_page';
import { ExpectedMemory } from '../support/expected_memory';
import { KeyPage } from '../support/key_page';
import { MagneticPage } from '../support/magnetic_page';
import { QuickHand } from '../support/quick_hand';
import { beginScreenWrite, isScreenWritten } from '../support/screen_write';

/** How many keys the page takes for remapped. */
const remapped = (app: AppPage) =>
  app.store(
    (store) => store.getCurrentDevice().KB改键设置.所有改键信息.flatMap(({ configs }) => configs).length,
  );

test('only the page that the user turned to last has the keyboard', async ({ app, keyboard, service }) => {
  const second = new AppPage(await app.page.context().newPage());
  // The wait starts before the page is opened, as the request goes out while it loads; begun after
  // goto, it could miss the call.
  const call = second.page.waitForRequest(/sendMsg/);
  await second.page.goto('/');
  await second.untilReady();
  // The service would take each connection for another caller, and have it wait for the one before.
  expect((await (await call).allHeaders())['referer']).toMatch(/since=\d/);
  expect(await remapped(second)).toBe(0);
  expect(await app.store((store) => store.isDeviceConnected)).toBe(false);

  const third = new AppPage(await app.page.context().newPage());
  await third.page.goto('/');
  await third.untilReady();

  // It had the focus all the time.
  await app.page.mouse.click(5, 5);
  // Ready again without a reload: the click alone has to bring the keyboard back.
  await app.untilReady();
  expect(await remapped(app)).toBe(0);
  expect(await third.store((store) => store.isDeviceConnected)).toBe(false);
  // Three pages have had the keyboard by now. If one had gone on sending out of turn, a refused
  // report could be left here.
  const refused = (await service.control.reports(keyboard)).filter((report) => report.refused);
  expect(refused).toEqual([]);
});

/** Gives a key a macro that types another one. */
const bindMacro = (app: AppPage, key: 'KeyX' | 'KeyZ', typed: number) =>
  app.store(
    (store, { key, original, typed }) => {
      // Selecting the key and adding its macro happen in one synchronous call, so nothing in the
      // page can select another key in between.
      store.当前选中按键_单键 = key;
      store.addConfig({
        type: 'ConfigMacro',
        original,
        index: 0,
        macroType: 'repeat_times',
        repeatCount: 1,
        macro: [
          { type: 'keyboard', action: 'down', value: typed },
          { type: 'delay', value: 5 },
          { type: 'keyboard', action: 'up', value: typed },
          { type: 'delay', value: 5 },
        ],
      });
    },
    { key, original: key === 'KeyX' ? 27 : 29, typed },
  );

for (const address of ['another address', 'the same address']) {
  test(`a page in another browser, at ${address}, takes the keyboard until the user returns, who finds what he did there`, async ({
    app,
    browser,
    baseURL,
    otherAddress,
    keyboard,
    service,
  }) => {
    // Gives back a function because expect.poll calls it again and again; a single look needs the
    // second pair of parentheses.
    const isConnected = (page: AppPage) => () => page.store((store) => store.isDeviceConnected);
    const playedBy = async (key: string) => {
      // Follows the key to its macro: the third number of its first cell picks the macro, and the
      // third number of that macro is the typed key. For KeyX this gives [9, 5], the 5 being what
      // bindMacro was given. Two keys that share one macro by mistake would show the same second
      // number.
      const { cells } = await service.control.key<{ cells: number[][] }>(key, keyboard);
      const { macros } = await service.control.state<{ macros: Record<number, number[]> }>(keyboard);
      return [cells[0]![0], macros[cells[0]![2]!]?.[2]];
    };
    await bindMacro(app, 'KeyZ', 4);
    await app.untilReady();

    // A new context has its own storage, so even at the same address the two pages can't learn of
    // each other through it.
    const context = await browser.newContext();
    const other = new AppPage(await context.newPage());
    await other.page.goto(address === 'another address' ? otherAddress : baseURL!);
    await other.untilReady();
    await expect.poll(isConnected(app)).toBe(false);
    // Longer than a broken stream takes to come back: nobody may take turns by himself.
    await app.page.waitForTimeout(2500);
    expect(await isConnected(other)()).toBe(true);
    await bindMacro(other, 'KeyX', 5);
    await other.untilReady();

    // The event stands for the user's return, as this page never lost the focus for the browser.
    await app.page.evaluate(() => dispatchEvent(new Event('focus')));
    await app.untilReady();
    await expect.poll(isConnected(other)).toBe(false);
    // This page has bound KeyZ alone. It counts 2 only if it has read the keyboard anew and found
    // the other page's KeyX.
    await expect.poll(() => remapped(app)).toBe(2);
    // KeyZ gets a new macro while KeyX must keep the one from the other page. Written from an
    // outdated list, it could land on that one's place.
    await bindMacro(app, 'KeyZ', 6);
    await app.untilReady();
    expect([await playedBy('KeyX'), await playedBy('KeyZ')]).toEqual([
      [9, 5],
      [9, 6],
    ]);
    await context.close();
  });
}

test.describe('in the middle of a number', () => {
  test.use({ locale: 'zh-CN' });

  test('a page that loses the keyboard takes what was typed for typed', async ({
    app,
    keyboard,
    service,
  }) => {
    const keys = new MagneticPage(app);
    await keys.openTab('磁轴设置');
    await keys.select('KeyQ');
    await keys.distance('按下行程').click();
    // No Enter follows, so the number is still being typed when the second page opens.
    await app.page.keyboard.type('1.25');
    const second = await app.page.context().newPage();
    await second.goto('/');
    const travel = async () => (await service.control.key('KeyQ', keyboard)).magnetic.travel;
    // The keyboard holds hundredths of what is typed: 1.25 becomes 125. The poll leaves time for
    // the write that losing the keyboard sets off.
    await expect.poll(travel).toBe(125);
  });
});

test.describe('while a page writes to the screen of a keyboard', () => {
  test.use({ locale: 'zh-CN', simulate: { id: 3032 } });

  test('another one that was opened and left does not take the devices when the write has ended', async ({
    app,
    keyboard,
    service,
  }) => {
    const keys = new KeyPage(app);
    await keys.isDrawn();
    await keys.press('确认').waitFor();
    const memory = await ExpectedMemory.of(async () => {
      // The screen is left out because the test itself rewrites it; the rest must stay as it is
      // but for the remapped keys.
      const { screen: _, ...others } = await service.control.state(keyboard);
      return others;
    });
    await beginScreenWrite(app, 25);
    const second = await app.page.context().newPage();
    await second.goto('/');
    await expect(second.getByText('写入中')).toBeVisible();
    // Browsers that are steered show and focus all their pages.
    await second.evaluate(() => {
      Object.defineProperty(document, 'hidden', { value: true });
      document.hasFocus = () => false;
    });

    const hand = new QuickHand(app.page, 60);
    const letters = [...'QWERTYUIOP'];
    // Q, W and E are remapped without waiting for the screen. Before R the loop waits until it is
    // written, so seven keys come after the end of the write, when the second page could take the
    // devices.
    for (const [at, key] of letters.entries()) {
      if (at === 3) await expect.poll(() => isScreenWritten(app)).toBe(true);
      await hand.does(keys.key(`Key${key}`), keys.press('A'), keys.press('确认'));
    }
    // Every letter was given A, which the keyboard holds as [0, 4, 0, 0].
    memory.change(Object.fromEntries(letters.map((key) => [`layers 0 0 Key${key}`, [0, 4, 0, 0]])));
    await memory.isHeld();
    expect(await app.store((store) => store.isDeviceConnected)).toBe(true);
  });
});
