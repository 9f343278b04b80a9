/*
 * Checks the icons that show a device's state and the button that picks a colour. These widgets
 * are loaded on demand, so a test must await their loader and merge the result into `window.kit`
 * before showing one. Handlers such as `refuse` are created inside the page, because functions
 * cannot be passed into it.
 */
import { expect, type KitStage, test } from '../support/kit_stage';

/** They come with their first use. */
async function loadIcons(kit: KitStage) {
  await kit.page.evaluate(async () => {
    window.kit = { ...window.kit, ...(await window.kit.loadStatusIcons()) };
  });
}

test('the battery shows its charge, and the leaf while the device saves power', async ({ kit }) => {
  await loadIcons(kit);
  // The charge is rounded down to a drawn level: 19 shows 0 and 99 shows 80. `status` wins over
  // `battery` even when it is 0, so it must be tested for absence and not for truth; -1 stands for
  // the leaf.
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
  await loadIcons(kit);
  const deviceName = `<img src=x> ${'long '.repeat(12)}68`;
  // Pushes the icon over the left edge, so the tip has to be moved back to 8 pixels inside the
  // window.
  const atTheEdge = { position: 'absolute', left: -95 };
  await kit.show('OnOffIcon', { type: '键盘usb', status: 'on', deviceName, style: atTheEdge });
  await kit.box.locator('svg').first().hover();
  const tip = kit.page.getByRole('tooltip');
  await expect(tip).toHaveText(deviceName);
  expect((await tip.boundingBox())!.x).toBeCloseTo(8, 0);
});

test('a colour is chosen unless its owner refuses', async ({ kit }) => {
  await kit.page.evaluate(async () => {
    window.kit = { ...window.kit, ...(await window.kit.loadColorSwatchButton()) };
  });
  await kit.show('ColorSwatchButton', { color: 0xff0000 }, { hears: ['onClick', 'onChange'] });
  await kit.page.evaluate(() => window.update({ refuse: () => true }));
  await kit.box.getByRole('button').click();
  // A refusal stops everything: no colour field is created and not even `onClick` is heard.
  await expect(kit.box.locator('input')).toHaveCount(0);
  expect(await kit.reports()).toEqual([]);
  await kit.page.evaluate(() => window.update({ refuse: () => false }));
  await kit.box.getByRole('button').click();
  // The browser's own chooser does not open here: what it would do is done to its field.
  await kit.box.locator('input[type=color]').evaluate((input: HTMLInputElement) => {
    input.value = '#00ff00';
    input.dispatchEvent(new Event('input'));
  });
  // The owner gets the colour as a number, not as the text the field holds.
  expect(await kit.reports()).toEqual([['onClick'], [0x00ff00]]);
});
