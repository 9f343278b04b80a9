import { expect, type KitStage, test } from '../support/kit_stage';

/** Widgets that pages load on first use come through the kit's loaders. */
async function load(kit: KitStage, loader: 'loadStatusIcons' | 'loadColourWidgets') {
  await kit.page.evaluate(async (name) => {
    window.kit = { ...window.kit, ...(await window.kit[name]()) };
  }, loader);
}

test('the battery shows its charge, and the leaf while the device saves power', async ({ kit }) => {
  await load(kit, 'loadStatusIcons');
  const cases: [props: object, state: string][] = [
    [{ status: 0, battery: 80 }, 'EQ_0'],
    [{ status: 19 }, 'EQ_0'],
    [{ status: 20 }, 'EQ_20'],
    [{ battery: 99 }, 'EQ_80'],
    [{ status: 100 }, 'EQ_100'],
    [{ status: -1 }, 'ico_leaf'],
    [{}, 'EQ_0'],
  ];
  for (const [props, state] of cases) {
    await kit.show('BatteryIcon', props);
    await expect(kit.box.locator('svg svg:visible'), JSON.stringify(props)).toHaveId(state);
  }
});

test('a device is named as text, not as markup, and a long name stays in the window', async ({ kit }) => {
  await load(kit, 'loadStatusIcons');
  const deviceName = `<img src=x> ${'long '.repeat(12)}68`;
  const atTheEdge = { position: 'absolute', left: -95 };
  await kit.show('OnOffIcon', { type: '键盘usb', status: 'on', deviceName, style: atTheEdge });
  await kit.box.locator('svg').first().hover();
  const tip = kit.page.getByRole('tooltip');
  await expect(tip).toHaveText(deviceName);
  expect((await tip.boundingBox())!.x).toBeCloseTo(8, 0);
});

test('a chosen colour goes into the record that the effect has by then, and onto the selected keys', async ({
  kit,
}) => {
  await load(kit, 'loadColourWidgets');
  const readDevice = (colours: '炫彩' | '单色') =>
    kit.page.evaluate((color_type) => {
      const { light } = window.appStore.getCurrentDevice();
      light.lightType = 'LightAlwaysOn';
      light.data['LightAlwaysOn'] = { has_color: true, color_type, color_value: 0xffffff } as never;
    }, colours);
  await readDevice('炫彩');
  await kit.page.evaluate(() => {
    const key = (isSelected: boolean) => ({ isSelected, keyColor: 1 });
    window.appStore.keyboardState = { keys: { KeyA: key(true), KeyB: key(false) } } as never;
  });
  await kit.show('LightColorModeSelector', {});
  await kit.page.evaluate(() => {
    window.update({ currentLightData: window.appStore.getCurrentDevice().light.data['LightAlwaysOn'] });
  });
  await kit.box.getByRole('button').nth(1).click();
  await readDevice('单色');
  await chooseColour(kit, '#0000ff');
  const written = await kit.page.evaluate(() => {
    const { light } = window.appStore.getCurrentDevice();
    const { KeyA, KeyB } = window.appStore.keyboardState.keys;
    return { ...light.data['LightAlwaysOn'], keys: [KeyA!.keyColor, KeyB!.keyColor] };
  });
  expect(written).toMatchObject({ color_type: '单色', color_value: 255, keys: [255, 1] });

  // The chooser is still open when another device becomes the current one.
  await kit.page.evaluate(() => {
    const { appStore } = window;
    const device = appStore.getCurrentDevice();
    const other = Object.create(device, { light: { value: structuredClone(device.light) } });
    appStore.getCurrentDevice = () => other;
    Object.assign(window, { lights: [device.light, other.light] });
  });
  await chooseColour(kit, '#00ff00');
  const colours = await kit.page.evaluate(`lights.map(({ data }) => data.LightAlwaysOn.color_value)`);
  expect(colours).toEqual([0x00ff00, 255]);
});

test('no colour can be chosen while the device saves power', async ({ kit }) => {
  await load(kit, 'loadColourWidgets');
  await kit.show('ColorSwatchButton', { color: 0xff0000 }, { hears: ['onClick', 'onChange'] });
  const savePower = (on: boolean) =>
    kit.page.evaluate((value) => {
      window.appStore.getCurrentDevice().其他设置.省电模式是否开启 = value;
    }, on);
  await savePower(true);
  await kit.box.getByRole('button').click();
  await expect(kit.box.locator('input')).toHaveCount(0);
  expect(await kit.reports()).toEqual([]);
  await savePower(false);
  await kit.box.getByRole('button').click();
  await chooseColour(kit, '#00ff00');
  expect(await kit.reports()).toEqual([['onClick'], [0x00ff00]]);
});

/** The browser's own chooser does not open here: what it would do is done to its field. */
async function chooseColour(kit: KitStage, colour: string) {
  await kit.box.locator('input[type=color]').evaluate((input: HTMLInputElement, value) => {
    input.value = value;
    input.dispatchEvent(new Event('input'));
  }, colour);
}
