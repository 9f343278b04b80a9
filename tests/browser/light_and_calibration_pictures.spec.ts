/*
 * Browser tests of the keyboard drawings used by the light editor, the effects tab, calibration
 * and key selection. A test opens the stage for a keyboard model, changes the page's store inside
 * stage.run and compares plain values read back from the drawing or the store. In the lighting
 * drawings a key exists in several versions, one for each state such as hover or current, and the
 * version that is not hidden tells the state. Where the page redraws some time after the store has
 * changed, the check polls.
 */
import { expect, type PictureStage, test } from '../support/picture_stage';

const keys85 = 2116;
const keys61 = 2989;
const withoutLayout = 2157;

/** Shows the picture of the per-key light editor. */
async function openEditor(stage: PictureStage) {
  await stage.open(keys61, 'LightCustomization');
  await stage.run(async ({ appStore, attachPretendedKeyboard }) => {
    // The callback runs in the page, where keys85 is out of reach, so its number is written out.
    // The stage was opened for another model, so the key states have to be created anew after this
    // one is attached.
    attachPretendedKeyboard(2116);
    appStore.keyboardState = await appStore.createKeyboardStateAsync();
  });
  await expect(stage.key('F12')).toBeAttached();
}

/** Which version of a key shows, and the colour of its face. */
const shown = (stage: PictureStage, id: string) =>
  stage.run((_page, key) => {
    // The ids themselves begin with '#', so they are matched as attribute values; a selector of
    // the form #KeyA would not find them.
    const versions = [...document.querySelectorAll<SVGElement>(`.lightSettingsKeyboardSvg [id="#${key}"]`)];
    return versions
      .filter((version) => version.style.display !== 'none')
      .map((version) => [version.closest('svg')!.id, version.querySelector('rect')!.getAttribute('fill')]);
  }, id);

test('a stroke over the keys paints every one of them, and the eyedropper takes a colour', async ({
  page,
  stage,
}) => {
  await openEditor(stage);
  await page.mouse.move(...(await stage.middle('KeyA')));
  await expect.poll(() => shown(stage, 'KeyA')).toEqual([['hover', '#000000']]);
  await page.mouse.down();
  // Playwright sends a single move event here, so the keys between A and H get no event of their
  // own and have to be painted by the editor along the way.
  await page.mouse.move(...(await stage.middle('KeyH')));
  await page.mouse.up();
  await expect.poll(() => shown(stage, 'KeyH')).toEqual([['current_hover', '#7184f1']]);
  for (const key of ['KeyA', 'KeyS', 'KeyF'])
    expect(await shown(stage, key)).toEqual([['current', '#7184f1']]);
  expect(await shown(stage, 'KeyJ')).toEqual([['default', '#000000']]);

  const setPen = (penColor: number, penColorPickerOn: boolean) =>
    stage.run(
      ({ appStore }, pen) => {
        Object.assign(appStore.state_lightCustomizationPage, pen);
      },
      { penColor, penColorPickerOn },
    );
  await setPen(0xff0000, false);
  await page.mouse.click(...(await stage.middle('KeyZ')));
  // The pen is green now, but a click with the eyedropper on takes the red of Z instead of
  // painting it. The next click already paints: X becomes red, so one click has ended the picking.
  await setPen(0x00ff00, true);
  await page.mouse.click(...(await stage.middle('KeyZ')));
  await page.mouse.click(...(await stage.middle('KeyX')));
  await expect.poll(() => shown(stage, 'KeyX')).toEqual([['current_hover', '#ff0000']]);
  expect(await shown(stage, 'KeyZ')).toEqual([['current', '#ff0000']]);
});

test('the light editor finds keys and faces where it looks for them', async ({ stage }) => {
  await openEditor(stage);
  const picture = await stage.run(({ appStore }) => {
    const svg = appStore.state_lightCustomizationPage.keyboardSvg!;
    const faceOf = (key: string) => {
      const face = svg.querySelector(`svg[id="current"] g g[id="#${key}"] rect`)!;
      return ['x', 'y', 'width', 'height'].map((side) => Number(face.getAttribute(side)));
    };
    return {
      size: [svg.getAttribute('width'), svg.getAttribute('height')],
      states: [...svg.querySelectorAll(':scope > svg')].map(({ id }) => id),
      keys: svg.querySelectorAll('svg[id="default"] g g').length,
      faces: ['Escape', 'Backspace', 'Space', 'ArrowRight'].map(faceOf),
      comma: svg.querySelector('svg[id="default"] [id="#Comma"]')!.textContent,
    };
  });
  // The faces fit the size of the drawing: the right arrow ends at 752 + 42 = 794 across and at
  // 239 + 42 = 281 down.
  expect(picture).toEqual({
    size: ['794', '281'],
    states: ['default', 'hover', 'current', 'current_hover', 'disable'],
    keys: 85,
    faces: [
      [0, 0, 42, 42],
      [598, 55, 88, 42],
      [162, 239, 314, 42],
      [752, 239, 42, 42],
    ],
    comma: ',<',
  });
  const isRestored = await stage.run(async ({ appStore }) => {
    appStore.deviceDic = {};
    // Waits until the drawing has left the page. After that the store may hold no drawing or a
    // detached one, but not one that is still connected.
    while (document.querySelector('.lightSettingsKeyboardSvg'))
      await new Promise((done) => setTimeout(done, 20));
    return appStore.state_lightCustomizationPage.keyboardSvg?.isConnected ?? false;
  });
  expect(isRestored).toBe(false);
});

test('colours go into a drawing of the keyboard, and come back from one', async ({ stage }) => {
  await openEditor(stage);
  const seen = await stage.run(async ({ appStore }) => {
    const editor = appStore.state_lightCustomizationPage;
    const allKey = [
      { key: 'KeyA', rgb: 0x0000ff },
      { key: 'KeyB', rgb: 0xff8000 },
    ];
    const drawing = editor.frameToSvg({ allKey, delay: 0 })!;
    const source = editor.svgElement2ImageSource(drawing);
    const image = new Image();
    image.src = editor.svgElement2ImageSource(editor.convertDivToSVG(document.querySelector('section')!));
    await image.decode();

    // The source was made before these changes, so it still has both colours. The text is made
    // after them: B's default version is hidden and comes back as 0, while A is read although the
    // current version is gone.
    const hidden = drawing.querySelector<SVGElement>('svg[id="default"] [id="#KeyB"]')!;
    hidden.style.display = 'none';
    drawing.querySelector('svg[id="current"]')!.remove();
    const text = new TextEncoder().encode(new XMLSerializer().serializeToString(drawing));
    // The colours are reset before each reading; otherwise B would keep the 0xff8000 of the first
    // reading when the second finds no colour for it.
    const coloursAfter = (read: () => void) => {
      appStore.resetKeyColors();
      read();
      return ['KeyA', 'KeyB'].map((key) => appStore.keyboardState.keys[key]!.keyColor);
    };
    return {
      fromSource: coloursAfter(() => editor.syncKeyboardWithCurrentFrame(source)),
      fromText: coloursAfter(() => editor.base64BufferToKeyboardState(text)),
      keys: editor.base64StringToKeyboardSvg(source).querySelectorAll('svg[id="default"] g g').length,
      hasSize: image.width > 0,
      ofNothing: editor.svgElement2ImageSource(null),
    };
  });
  expect(seen).toEqual({
    fromSource: [0x0000ff, 0xff8000],
    fromText: [0x0000ff, 0],
    ...{ keys: 85, hasSize: true, ofNothing: '' },
  });
});

test('on the tab of effects the keys keep their own colour and take no paint', async ({ stage }) => {
  await stage.open(keys85, 'LightEffects');
  await expect(stage.key('KeyQ')).toHaveCount(0);
  await stage.run(({ appStore }) => {
    Object.assign(appStore.keyboardState.keys['KeyQ']!, { keyColor: 0xff0000, isSelected: true });
  });
  await expect.poll(() => shown(stage, 'KeyQ')).toEqual([['current', '#3E3E3E']]);
  const brushes = await stage.run(async ({ getArtCell, keyboardSvgHelper, lightingArt, ...page }) => {
    const info = await page.loadKeyboardUiInfo(page.appStore.keyLayout);
    const picture = getArtCell(document.body, lightingArt(info!), 'Keyboard_85_drawn_LightSettings');
    return [0, 1, 2].map((tab) => {
      page.appStore.current灯光设置页SubpageIndex = tab;
      // A function cannot leave the page, so its type is returned instead.
      return typeof keyboardSvgHelper.addColorBrushEffects(picture);
    });
  });
  expect(brushes).toEqual(['undefined', 'function', 'undefined']);
});

for (const [name, model] of [
  ['from its geometry', keys85],
  ['with 104 keys where its layout is unknown', withoutLayout],
] as const)
  test(`a keyboard drawn ${name} fills its keys while it is calibrated`, async ({ stage }) => {
    await stage.open(model, 'Calibration');
    const report = (values: Record<string, number>) =>
      stage.run(({ appStore }, readings) => {
        const { 磁轴 } = appStore.getCurrentDevice();
        磁轴.磁轴按键校准事件 = 'ing_调用中';
        磁轴.磁轴按键校准数组 = Object.entries(readings).map(([code, 行程值]) => ({
          code,
          行程值,
          磁通量: 0,
        }));
      }, values);
    /** Height of the fill in parts of a full one, and its opacity. */
    const fill = (label: string) =>
      stage.run((_page, text) => {
        const cell = [...document.querySelectorAll('section span, section text')].find(
          (element) => element.textContent === text,
        )!.parentElement!;
        // The bar is a rect in a cell drawn as SVG and a div in one built of HTML.
        const bar = cell.querySelector('rect[id]') ?? cell.querySelector('div')!;
        const unscaled = cell.getBoundingClientRect();
        // A full bar is 6 less than the cell: in a cell 42 high, a bar of 18 is 18 / 36 = 0.5.
        const part = bar.getBoundingClientRect().height / (unscaled.height - 6);
        const { opacity } = getComputedStyle(bar);
        return part === 0 ? 'empty' : `${part.toFixed(1)} at ${Number(opacity).toFixed(1)}`;
      }, label);

    expect(await fill('Q')).toBe('empty');
    await report({ KeyQ: 150, KeyW: 300 });
    await expect.poll(() => fill('Q')).toBe('0.5 at 0.3');
    await expect.poll(() => fill('W')).toBe('1.0 at 0.8');
    await report({ KeyQ: 0, KeyW: 10 });
    await expect.poll(() => fill('Q')).toBe('empty');
    // W has been full at 300 and stays so at 10, while Q, which got halfway, fell back with its
    // reading. Q was polled first, so this reading is already drawn.
    expect(await fill('W')).toBe('1.0 at 0.8');

    await stage.run(({ appStore }) => {
      appStore.getCurrentDevice().deviceType.version = { usb: 0x2ff };
    });
    // E has had no reading yet, so its full bar comes from this 1 alone: with the version set
    // above, a tiny reading counts as full.
    await report({ KeyE: 1 });
    await expect.poll(() => fill('E')).toBe('1.0 at 0.8');
  });

test('a picture drawn for one layout takes selections and tells bindings', async ({ page, stage }) => {
  await stage.open(keys85);
  await stage.run(async ({ getArtCell, keyboardSvgHelper, lightingArt, loadKeyboardUiInfo, appStore }) => {
    const info = await loadKeyboardUiInfo(appStore.keyLayout);
    const picture = getArtCell(document.body, lightingArt(info!), 'Keyboard_85_drawn_KeyMappings_RT');
    picture.show((state) => state['default']!);
    document.querySelector('#gallery')!.remove();
    const { configs } = appStore.getCurrentDevice().KB改键设置.所有改键信息[0]!;
    // Both entries have the number 3, and their key codes 4 and 7 are A and D, so the tip over A
    // has D to name as the partner.
    configs.push(
      { type: 'ConfigSnap', original: 4, index: 0, number: 3, keyCode: 4 },
      { type: 'ConfigSnap', original: 7, index: 0, number: 3, keyCode: 7 },
    );
    Object.assign(window, { removeEffects: keyboardSvgHelper.addKeySelectionAndMappingEffects(picture) });
  });
  await page.mouse.click(...(await stage.middle('KeyA')));
  expect(await stage.selected()).toEqual(['KeyA']);
  const tip = page.locator('#key-binding-tip');
  await expect(tip).toContainText('SnapKey: D');
  // The pointer still rests on A, so the tip has to go with the effects and not by the pointer
  // leaving.
  await page.evaluate('removeEffects()');
  await expect(tip).toBeHidden();
  await expect(stage.key('KeyA')).toHaveCount(0);
});
