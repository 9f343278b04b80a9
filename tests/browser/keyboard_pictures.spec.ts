/*
 * Checks the keyboard pictures by themselves, on a stage that shows the kinds of picture asked for
 * with a keyboard model attached. `stage.run` executes a function inside the page, where it can
 * change the store or attach another model, and the tests then read the look, texts or selection
 * of single keys. Mouse actions use the real coordinates from `stage.middle`, so they also prove
 * that a key can be hit where it is drawn. Later steps of a test often build on the state that
 * earlier ones left.
 */
import { expect, type PictureStage, test } from '../support/picture_stage';

const keys104 = 3376;
const keys85 = 2116;
const keys61 = 2989;
const withKnob = 3073;
const withTwoSpaces = 2768;

/**
 * Takes the type of the function from `run` itself, so steps kept in a table are checked against
 * the same arguments.
 */
type Work = Parameters<PictureStage['run']>[0];

for (const width of [1280, 620])
  test(`clicks and drags find their keys on a page ${width} px wide`, async ({ page, stage }) => {
    await page.setViewportSize({ width, height: 700 });
    await stage.open(keys104);
    const picture = (await page.locator('section > div').first().boundingBox())!;
    // The picture has to shrink with the page and leave at least 16 pixels free at the right edge.
    expect(picture.x + picture.width).toBeLessThanOrEqual(width - 16);

    await page.mouse.click(...(await stage.middle('KeyA')));
    await stage.looks('KeyA', 'selected_hovered');
    await page.mouse.click(...(await stage.middle('NumpadAdd')));
    expect(await stage.selected()).toEqual(['NumpadAdd']);
    // A second click on the selected key lets it go, and the right button selects nothing, so the
    // selection ends up empty.
    await page.mouse.click(...(await stage.middle('NumpadAdd')));
    await page.mouse.click(...(await stage.middle('KeyB')), { button: 'right' });
    expect(await stage.selected()).toEqual([]);

    await stage.run(({ appStore }) => {
      appStore.按键选择方式 = '拖选';
    });
    await page.mouse.move(...(await stage.middle('KeyA')));
    await page.mouse.down();
    // The mouse jumps over seven keys at once, and then back over one.
    await page.mouse.move(...(await stage.middle('KeyL')));
    // From A to L there are nine keys in the row, and the seven jumped over must be included
    // although the mouse never reported a position on them. Both lists are sorted because the
    // order of selection does not matter here.
    expect((await stage.selected()).sort()).toEqual([...'ADFGHJKLS'].map((letter) => `Key${letter}`));
    // Moving back from L to J crosses K and enters J, and both are switched off again. Nine keys
    // less two leaves seven.
    await page.mouse.move(...(await stage.middle('KeyJ')));
    await page.mouse.up();
    expect((await stage.selected()).sort()).toEqual([...'ADFGHLS'].map((letter) => `Key${letter}`));
    expect(await stage.run(({ appStore }) => appStore.selectedKeys)).toHaveLength(7);

    // What is dragged from elsewhere, such as a slider, may cross the keyboard.
    await page.mouse.move(width - 5, 690);
    // The button goes down beside the keyboard, so the drag does not belong to it. KeyQ must stay
    // unselected when the mouse arrives there.
    await page.mouse.down();
    await page.mouse.move(...(await stage.middle('KeyQ')), { steps: 5 });
    await page.mouse.up();
    expect(await stage.selected()).toHaveLength(7);
  });

test('a click shows at once, even when the page idles', async ({ page, stage }) => {
  await stage.open(keys85);
  await stage.run(({ appStore }) => {
    appStore.mouseIdleDuration = 10;
  });
  await page.waitForTimeout(1200);
  const frames = await stage.run(async () => {
    const key = document.querySelector('[data-key="KeyH"]')!;
    // The event is sent straight to the key, since moving the real mouse there could wake the page
    // first. No pointer is over the key, so the look waited for is `selected` and not
    // `selected_hovered`.
    key.dispatchEvent(new MouseEvent('mousedown', { buttons: 1 }));
    let count = 0;
    while (key.parentElement!.dataset['look'] !== 'selected') {
      await new Promise((done) => requestAnimationFrame(done));
      count += 1;
    }
    return count;
  });
  // Without it the page draws again after a second, some sixty frames.
  expect(frames).toBeLessThan(30);
});

test('pictures that refresh without a change leave the page untouched', async ({ page, stage }) => {
  await stage.open(withKnob, 'KeyboardSettings,LightCustomization,Calibration');
  await expect(page.locator('section svg text')).not.toHaveCount(0);
  // Drawing has to settle first, or the last writes of the opening would be counted as writes of a
  // refresh.
  await page.waitForTimeout(1500);
  const writes = await stage.run(async () => {
    const seen: string[] = [];
    const observer = new MutationObserver((records) => {
      // Noting the attribute and its element, instead of a mere count, makes a failure name what
      // was written.
      for (const { type, attributeName, target } of records)
        seen.push(`${attributeName ?? type} of ${(target as Element).id || target.nodeName}`);
    });
    observer.observe(document.body, {
      subtree: true,
      childList: true,
      attributes: true,
      characterData: true,
    });
    await new Promise((done) => setTimeout(done, 700));
    return seen;
  });
  expect(writes).toEqual([]);
});

test('a key shows what became of it', async ({ stage }) => {
  await stage.open(keys85);
  // The steps share one page and run in order, each on the state left by those before it. KeyE,
  // for example, is disabled by the record added in the step for KeyQ, so moving a step changes
  // what the next ones see.
  const steps: [key: string, look: string, prepare?: Work][] = [
    ['KeyQ', 'default'],
    [
      'KeyQ',
      'changed',
      ({ appStore }) => {
        // `original` names the key that is remapped: 20 is KeyQ, 8 is KeyE. These go to the base
        // layer of the first profile, which is why KeyQ looks untouched again in the last step, on
        // the Fn layer.
        const { configs } = appStore.getCurrentDevice().KB改键设置.所有改键信息[0]!;
        configs.push({ type: 'combo', original: 20, index: 0, skey: 4, key: 5, key2: 0 });
        configs.push({ type: 'forbidden', original: 8, index: 0 });
      },
    ],
    ['KeyE', 'disabled'],
    ['ArrowUp', 'changed', ({ appStore }) => appStore.setWASDSwap(true)],
    ['KeyE', 'default', ({ appStore }) => Object.assign(appStore, { current键盘设置页SubpageIndex: 1 })],
    [
      'KeyZ',
      'invalid',
      ({ appStore }) => {
        appStore.current键盘设置页SubpageIndex = 0;
        // The same forced key looks `invalid` on the base layer and `systemKey` on the Fn layer,
        // as the next step shows.
        appStore.getCurrentDevice().deviceType.other = { forceSystemKeyCodes: ['KeyZ'] };
      },
    ],
    ['KeyZ', 'systemKey', ({ appStore }) => Object.assign(appStore, { isFnLayer: true })],
    ['Fn', 'systemKey'],
    ['KeyQ', 'default'],
  ];
  for (const [key, look, prepare] of steps) {
    if (prepare) await stage.run(prepare);
    await stage.looks(key, look);
  }
});

test('a chosen key can be told from the others whatever became of it', async ({ page, stage }) => {
  await stage.open(keys85);
  await stage.run(({ appStore }) => {
    const { configs } = appStore.getCurrentDevice().KB改键设置.所有改键信息[0]!;
    configs.push({ type: 'forbidden', original: 20, index: 0 });
  });
  // The id itself begins with a `#`, so it is matched as an attribute; a plain id selector would
  // look for a name without that sign.
  const ring = stage.look('KeyQ').locator('[id="#rect_border"]');
  await stage.looks('KeyQ', 'disabled');
  await expect(ring).toHaveAttribute('stroke', 'none');
  await page.mouse.click(...(await stage.middle('KeyQ')));
  // The look stays `disabled` after the click, so the coloured ring is the one sign of the
  // selection checked here.
  await stage.looks('KeyQ', 'disabled');
  await expect(ring).toHaveAttribute('stroke', '#FE4545');
});

test('travels stand on the keys of the magnetic tab, with the decimals of the switch', async ({ stage }) => {
  await stage.open(keys85);
  await stage.run(({ appStore }) => {
    const { 磁轴 } = appStore.getCurrentDevice();
    const travel = { type: '行程设置' as const, 死区: 0.3, 顶部死区: 0.3, 行程按下: 1.5, 行程抬起: 2.8 };
    const record = { 轴体: '磁玉', rt按下: 0.2, rt抬起: 0.25, 行程设置: travel };
    // Three cases: KeyQ with fixed travels shows press and lift, KeyW with RT shows press and its
    // two RT values in place of the lift, and KeyE with DKS shows no numbers at all.
    磁轴.所有按键 = [
      { ...record, 按键: 'KeyQ', RT: false },
      { ...record, 按键: 'KeyW', RT: true },
      { ...record, 按键: 'KeyE', RT: false, 行程设置: { type: 'DKS', 触发点行程: 1, 修改按键: [] } },
    ];
  });
  // Hidden texts stay in the picture, so they are filtered out by their style. `slice(6)` cuts the
  // leading `#text_`, which turns `#text_travelPress` into `travelPress`.
  const texts = (key: string) =>
    stage.look(key).evaluate((cell) =>
      [...cell.querySelectorAll<SVGTextElement>('text')]
        .filter((text) => text.id.includes('_travel') || text.id.includes('_rt'))
        .filter((text) => text.style.display !== 'none')
        .map((text) => `${text.id.slice(6)} ${text.textContent} ${text.getAttribute('font-size')}`),
    );
  expect(await texts('KeyQ')).toEqual([]);
  await stage.run(({ appStore }) => Object.assign(appStore, { current键盘设置页SubpageIndex: 1 }));
  await stage.looks('KeyE', 'changed');
  expect(await texts('KeyQ')).toEqual(['travelPress 1.50 8', 'travelLift 2.80 8']);
  expect(await texts('KeyW')).toEqual(['travelPress 1.50 8', 'rtPress 0.20 8', 'rtLift 0.25 8']);
  expect(await texts('KeyE')).toEqual([]);

  await stage.run(({ appStore }) => {
    appStore.getCurrentDevice().deviceType.other = {};
    // The finer precision needs a third decimal, so 1.50 becomes 1.500, and the font goes from 8
    // down to 6.4.
    appStore.getCurrentDevice().磁轴.precision = '0.005mm';
  });
  await expect.poll(() => texts('KeyQ')).toEqual(['travelPress 1.500 6.4', 'travelLift 2.800 6.4']);
});

test('a key wears the badge of its switch once the keyboard has told it', async ({ stage }) => {
  await stage.open(keys85);
  const badge = stage.look('KeyQ').locator('[id="#text_switchNumber"]');
  await stage.run(({ appStore }) => {
    appStore.getCurrentDevice().deviceType.other = { isSwitchReplaceable: true };
    appStore.keyboardState.keys['KeyQ']!.isHover = true;
  });
  await stage.looks('KeyQ', 'hovered');
  // The model allows other switches, but no key records have arrived yet, so the badge must stay
  // empty instead of showing a guess.
  await expect(badge).toHaveText('');
  await stage.run(({ appStore }) => {
    const travel = { type: '行程设置' as const, 死区: 0.3, 顶部死区: 0.3, 行程按下: 1.5, 行程抬起: 2.8 };
    const record = { 轴体: '磁玉', RT: false, rt按下: 0.2, rt抬起: 0.25, 行程设置: travel };
    appStore.getCurrentDevice().磁轴.所有按键 = [{ ...record, 按键: 'KeyQ' }];
  });
  await expect(badge).toHaveText('2');
});

test('pages leave some keys alone', async ({ page, stage }) => {
  await stage.open(withKnob);
  // The selection is reset after it has been read, so one answer cannot leak into the next, and a
  // second click on KeyA does not merely switch it off.
  const click = async (id: string) => {
    await page.mouse.click(...(await stage.middle(id)));
    const selected = await stage.selected();
    await stage.run(({ appStore }) => appStore.reset_键盘状态_UI层());
    return selected.includes(id);
  };
  // The tab number is passed as an argument because the function runs in the page and cannot see
  // variables of the test.
  const onTab = (tab: number) =>
    stage.run(
      ({ appStore }, index) => Object.assign(appStore, { current键盘设置页SubpageIndex: index }),
      tab,
    );

  expect(await click('AudioVolumeUp')).toBe(true);
  await onTab(1);
  expect(await click('AudioVolumeUp')).toBe(false);
  expect(await click('KeyA')).toBe(true);

  // An older keyboard in a preset mode has one travel for all keys.
  await stage.run(({ appStore }) => {
    appStore.getCurrentDevice().deviceType.version = { usb: 0x2ff };
    appStore.getCurrentDevice().磁轴.磁轴键盘模式 = 'comfort';
  });
  // The block holds for the magnetic tab alone: back on the first tab the same key can be selected
  // again, as its binding is still its own.
  expect(await click('KeyA')).toBe(false);
  await onTab(0);
  expect(await click('KeyA')).toBe(true);

  await stage.run(({ appStore }) => Object.assign(appStore, { isFnLayer: true }));
  await expect(stage.look('AudioVolumeUp')).toHaveCSS('pointer-events', 'none');
  expect(await click('KeyA')).toBe(true);
});

test('a tip tells in plain text what a key does, and goes with its picture', async ({ page, stage }) => {
  await stage.open(withTwoSpaces, 'KeyboardSettings', 'en');
  await stage.run(({ appStore }) => {
    const { KB改键设置, 磁轴 } = appStore.getCurrentDevice();
    // The first record is Ctrl with C on KeyQ, the third belongs to the second of the two Space
    // keys. The record for KeyW has markup as its name, which the tip must show letter by letter.
    const keys = [
      { type: 'combo', original: 20, index: 0, skey: 224, key: 6, key2: 0 },
      { type: 'ConfigFunction', original: 26, index: 0, key: '<img src=x onerror="window.hacked=1">' },
      { type: 'combo', original: 44, index: 1, skey: 4, key: 0, key2: 0 },
      { type: 'ConfigMouse', original: 8, index: 0, key: -987 },
    ] as const;
    KB改键设置.所有改键信息[0]!.configs.push(...keys);
    KB改键设置.所有Fn改键信息[0]!.configs.push(keys[0]);
    磁轴.snapKeys.push({ key1: 'KeyA', key2: 'KeyD' });
  });
  const tip = page.locator('#key-binding-tip');
  // The mouse first goes to an empty corner, so the tip is opened anew for every key and text of
  // the key before is not read. A key without a tip gives an empty list.
  const lines = async (id: string) => {
    await page.mouse.move(2, 2);
    await page.mouse.move(...(await stage.middle(id)));
    return (await tip.isVisible()) ? (await tip.innerText()).split('\n').filter(Boolean) : [];
  };
  expect(await lines('KeyQ')).toEqual(['Q', 'L-Ctrl + C']);
  const [key, box] = [await stage.key('KeyQ').boundingBox(), await tip.boundingBox()];
  expect(box!.x + box!.width / 2).toBeCloseTo(key!.x + key!.width / 2, 0);
  // The lower edge of the tip should lie 8 pixels above the key, with less than 2 pixels of
  // tolerance.
  expect(Math.abs(key!.y - 8 - (box!.y + box!.height))).toBeLessThan(2);

  expect(await lines('KeyW')).toEqual(['W', '<img src=x onerror="window.hacked=1">']);
  await expect(tip.locator('img')).toHaveCount(0);
  expect(await lines('KeyA')).toEqual(['A', 'SnapKey: D']);
  expect(await lines('KeyE')).toHaveLength(2);
  expect(await lines('KeyZ')).toEqual([]);
  // The record with index 1 must not show on the first Space key; the next line finds it on the
  // second.
  expect(await lines('Space')).toEqual([]);
  expect(await lines('Space_index1')).toEqual(['Space', 'A']);

  await stage.run(({ appStore }) => Object.assign(appStore, { isFnLayer: true }));
  expect(await lines('KeyQ')).toEqual(['Fn + Q', 'L-Ctrl + C']);
  // Attaching another model replaces the picture under a resting mouse, so the key never reports
  // that the pointer left. `void` drops the return value, so `run` has nothing to wait for.
  await stage.run(({ attachPretendedKeyboard }) => void attachPretendedKeyboard(2116));
  await expect(tip).toBeHidden();
});

test('the labels of every keyboard language fit their keys', async ({ stage }) => {
  await stage.open(keys104);
  const languages = ['turkishQ', 'french', 'frenchQ', 'german', 'frenchW', 'frenchA', 'japanese', 'Russian'];
  for (const language of ['english', ...languages]) {
    const misfits = await stage.run(async ({ appStore, attachPretendedKeyboard }, keyboardLanguageType) => {
      // Another model is attached in between so that the large picture is built anew for each
      // language and does not keep labels of the one before.
      attachPretendedKeyboard(2989);
      await new Promise((done) => setTimeout(done, 200));
      attachPretendedKeyboard(3376);
      Object.assign((appStore.supportDev!.other ??= {}), { keyboardLanguageType });
      await new Promise((done) => setTimeout(done, 400));
      return [...document.querySelectorAll<SVGTextElement>('text[id="#text_keyCode"]')]
        .filter((text) => {
          // A label fits if it leaves at least 4 units of the cap's width: on a cap 40 wide it may
          // take up to 36. The second condition stops a label from fitting by shrinking below size
          // 7.
          const cap = text.ownerSVGElement!.querySelector('rect')!;
          return (
            text.getBBox().width > cap.width.baseVal.value - 4 || Number(text.getAttribute('font-size')) < 7
          );
        })
        .map((text) => text.textContent);
    }, language);
    // The language is given as the message, so a failure tells which one has labels that do not
    // fit.
    expect(misfits, language).toEqual([]);
  }
  await expect(stage.look('KeyQ').locator('text').first()).toHaveText(/^Qй$/);
});

test('a picture that cannot be had, or breaks, leaves the page standing', async ({ page, stage }) => {
  const faults: string[] = [];
  // Listening starts before the page is opened, so errors thrown while it loads are caught too.
  page.on('pageerror', ({ message }) => faults.push(message));
  let isCutOff = true;
  // The flag is read at each request, so changing it below lets the pictures through without a new
  // route.
  await page.route(/key_mappings_rt_keyboard/, (route) => (isCutOff ? route.abort() : route.continue()));
  await page.goto(
    `${process.env['PAGE_ADDRESS']}/keyboard_gallery.html?kind=KeyboardSettings,LightEffects&model=${keys85}`,
  );
  const mapping = page.locator('[data-kind="KeyboardSettings"]');
  // One picture missing must not take the others with it: the light picture shows while the
  // mapping keeps its skeleton.
  await expect(page.locator('.lightSettingsKeyboardSvg')).toBeVisible();
  await expect(mapping.locator('[data-skeleton]')).toBeVisible();

  isCutOff = false;
  await stage.run(({ attachPretendedKeyboard }, model) => void attachPretendedKeyboard(model), keys61);
  await expect(mapping.locator('[data-key="KeyQ"]')).toBeVisible();

  await stage.run(({ appStore }) => {
    // Without the list of keys the mapping cannot be drawn and has to fall back to its skeleton.
    // Attaching the next model must bring it back.
    appStore.getCurrentDevice().磁轴.所有按键 = undefined as never;
  });
  await expect(mapping.locator('[data-skeleton]')).toBeVisible();
  await stage.run(({ attachPretendedKeyboard }, model) => void attachPretendedKeyboard(model), keys104);
  await expect(mapping.locator('[data-key="Numpad5"]')).toBeVisible();

  await stage.run(({ appStore }) => {
    appStore.deviceDic = {};
  });
  await expect(mapping.locator('[data-skeleton]')).toBeVisible();
  expect(faults).toEqual([]);
});

test('a slow picture does not take the place of the keyboard that came after', async ({ page, stage }) => {
  await stage.open(keys85);
  // The empty function gives the variable a value until the promise is made. Its callback runs at
  // once, so `release` is the real one before the route can need it.
  let release = () => {};
  const isHeldBack = new Promise<void>((done) => {
    release = done;
  });
  await page.route(/keyboard_61_menu_fn/, async (route) => {
    await isHeldBack;
    await route.continue();
  });
  // The wait begins before the model is attached, as the request could otherwise pass unnoticed.
  // The next keyboard comes after it, which ensures that the slow picture was asked for first.
  const asked = page.waitForRequest(/keyboard_61_menu_fn/);
  await stage.run(({ attachPretendedKeyboard }, model) => void attachPretendedKeyboard(model), keys61);
  await asked;
  await stage.run(({ attachPretendedKeyboard }, model) => void attachPretendedKeyboard(model), keys104);
  await expect(stage.key('Numpad5')).toBeVisible();
  const arrived = page.waitForResponse(/keyboard_61_menu_fn/);
  release();
  await arrived;
  // The late picture gets time to do harm after its response has arrived. If it took the place of
  // the newer one, Numpad5 would be gone.
  await page.waitForTimeout(300);
  await expect(stage.key('Numpad5')).toBeVisible();
});
