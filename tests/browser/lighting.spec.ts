/*
 * Tests the lighting page against a simulated keyboard. The light fixture builds a LightPage and
 * opens it before each test; its methods act through the page, and holds polls the keyboard until
 * one light has the seven expected numbers. For states that are not reached by clicking, change
 * edits the store and refreshes the page. Settings are kept for each effect separately, so the
 * expected numbers depend on the effect that was picked last.
 */
import type { Locator } from '@playwright/test';
import type { AppStore } from '../../src/store';
import { type AppPage, expect, test } from '../support/app_page';
import type { DriverService } from '../support/driver_service';

test.use({ locale: 'zh-CN' });

/** The lighting page as a user drives it. */
class LightPage {
  constructor(
    readonly app: AppPage,
    private readonly service: DriverService,
    private readonly keyboard: string,
  ) {}

  async open() {
    await this.openEntry('灯光设置');
    await expect(this.tab('灯光')).toHaveAttribute('aria-selected', 'true');
    await this.button('炫彩').waitFor();
  }
  openEntry = (name: string) => this.button(name).click();

  tab = (name: string) => this.app.page.getByRole('tab', { name, exact: true });
  button = (name: string) => this.app.page.getByRole('button', { name, exact: true });
  get mode(): Locator {
    return this.app.page.getByRole('combobox', { name: '灯光播放模式' });
  }

  async isChosen(effect: string) {
    await expect(this.button(effect)).toHaveAttribute('aria-pressed', 'true');
  }

  /** `part` is how far along the slider, 0 to 1. */
  async slide(name: '灯光亮度' | '灯光速度', part: number) {
    const slider = this.app.page.locator('.light-param', { hasText: name }).locator('svg').first();
    const { x, y, width, height } = (await slider.boundingBox())!;
    // The last point inside is x + width - 1: a slider 200 wide at 100 is clicked at 299 for a
    // part of 1, as 300 would miss it.
    await this.app.page.mouse.click(x + part * (width - 1), y + height / 2);
  }

  async chooseMode(name: string) {
    await this.mode.click();
    await this.app.page.getByRole('option', { name, exact: true }).click();
  }

  /** The browser's own chooser does not open here: what it would do is done to its field. */
  async chooseColour(colour: string) {
    // The field has to be open already, and it stays open afterwards, so a later colour needs no
    // new click on 自定义色彩.
    await this.app.page.locator('input[type=color]').evaluate((input: HTMLInputElement, value) => {
      input.value = value;
      input.dispatchEvent(new Event('input'));
    }, colour);
  }

  /** Effect, speed, brightness, mode with the kind of colour, red, green, blue. */
  async holds(light: 'mainLight' | 'sideLight', setting: number[]) {
    const held = async () => (await this.service.control.state(this.keyboard))[light];
    await expect.poll(held).toEqual(setting);
  }

  async change(edit: (store: AppStore) => void) {
    await this.app.store(edit);
    await this.app.refresh();
  }
}

const it = test.extend<{ light: LightPage }>({
  light: async ({ app, service, keyboard }, use) => {
    const light = new LightPage(app, service, keyboard);
    await light.open();
    await use(light);
  },
});

it('the keyboard takes the effects that the user picks, with all their settings', async ({ light }) => {
  await light.button('波浪').click();
  await light.chooseMode('向下');
  await light.slide('灯光亮度', 0.25);
  await light.slide('灯光速度', 1);
  // On the main light the speed runs backwards: the far end of the slider arrives as 0. A quarter
  // of the brightness arrives as 1.
  await light.holds('mainLight', [4, 0, 1, 0x28, 250, 255, 250]);

  await light.button('流星').click();
  await light.button('自定义色彩').click();
  await light.chooseColour('#ff2080');
  // Speed and brightness are 2 and 4 here, because those set for 波浪 belong to that effect alone.
  // The colour arrives as ff = 255, 20 = 32, 80 = 128.
  await light.holds('mainLight', [18, 2, 4, 0x07, 255, 32, 128]);

  await light.tab('灯带').click();
  await light.isChosen('霓虹');
  await light.button('呼吸').click();
  await light.button('自定义色彩').click();
  await light.chooseColour('#0000ff');
  await light.slide('灯光速度', 1);
  // The strip counts its speed the other way round: the same end of the slider arrives as 3, not
  // 0.
  await light.holds('sideLight', [2, 3, 4, 0x07, 0, 0, 255]);

  await light.openEntry('键盘设置');
  await light.open();
  await light.isChosen('流星');
});

it('what the keyboard changes by itself comes back, also to an open colour chooser', async ({
  light,
  service,
  keyboard,
}) => {
  await light.button('常亮').click();
  await light.button('自定义色彩').click();
  await light.holds('mainLight', [1, 4, 4, 0x07, 250, 255, 250]);
  await service.control.ownKeys({ mainLight: [14, 1, 3, 0x07, 0, 255, 0] }, keyboard);
  await light.isChosen('镭射');
  // The field was opened for 常亮, but its colour must go to the effect that the keyboard has
  // changed to, leaving that effect's speed 1 and brightness 3 alone.
  await light.chooseColour('#0000ff');
  await light.holds('mainLight', [14, 1, 3, 0x07, 0, 0, 255]);
});

it('a colour goes to the selected keys too, and to no keyboard that takes the place of this one', async ({
  light,
}) => {
  await light.button('常亮').click();
  await light.button('自定义色彩').click();
  await light.app.store((store) => {
    Object.assign(store.keyboardState.keys, {
      KeyA: { isSelected: true, keyColor: 1 },
      KeyB: { isSelected: false, keyColor: 1 },
    });
  });
  await light.chooseColour('#0000ff');
  const colours = await light.app.store(({ keyboardState: { keys } }) => [
    keys['KeyA']!.keyColor,
    keys['KeyB']!.keyColor,
  ]);
  expect(colours).toEqual([255, 1]);

  await light.app.store((store) => {
    const device = store.getCurrentDevice();
    // The other device inherits everything from the first but has a copy of its light, so a colour
    // set on one does not show on the other.
    const other = Object.create(device, { light: { value: structuredClone(device.light) } });
    store.getCurrentDevice = () => other;
    Object.assign(window, { lights: [device.light, other.light] });
  });
  await light.chooseColour('#00ff00');
  // The field belongs to the first device, so the green went there. The copy keeps 255, the blue
  // that it was made with.
  const held = await light.app.page.evaluate(`lights.map(({ data }) => data.LightAlwaysOn.color_value)`);
  expect(held).toEqual([0x00ff00, 255]);
});

it('effects that the computer draws are set on the keyboard and streamed to it', async ({
  light,
  service,
  keyboard,
}) => {
  for (const [effect, setting, stream] of [
    ['光影', [21, 4, 4, 0, 250, 255, 250], 'Screen'],
    ['音乐律动', [22, 4, 4, 0, 250, 255, 250], 'Music2'],
    ['常亮', [1, 4, 4, 0x08, 250, 255, 250], 'Other'],
  ] as const) {
    await light.button(effect).click();
    await light.holds('mainLight', [...setting]);
    await expect.poll(() => service.control.hostLight(keyboard)).toBe(stream);
  }
});

it('a mode that the effect does not offer is not shown as if it were set', async ({ light }) => {
  await light.change((store) => {
    const { data } = store.getCurrentDevice().light;
    // The position in this list counts: 向上 at 3 arrives as 0x38, as 向下 arrived as 0x28 in the
    // first test. Closing the two gaps would move both.
    data['LightWave']!.option_arr = [undefined, undefined, '向下', '向上'];
  });
  await expect(light.mode).toHaveText('');
  await light.chooseMode('向上');
  await light.holds('mainLight', [4, 2, 4, 0x38, 250, 255, 250]);
});

it('nothing changes the light while the keyboard saves power', async ({ light }) => {
  await light.change((store) => {
    store.getCurrentDevice().其他设置.省电模式是否开启 = true;
  });
  await expect(light.mode).toBeDisabled();
  // A normal click waits until the button is enabled; force sends it anyway, to show that nothing
  // comes of it.
  for (const name of ['常亮', '自定义色彩']) await light.button(name).click({ force: true });
  await light.slide('灯光亮度', 0);
  expect(await light.app.store((store) => store.getCurrentDevice().light)).toMatchObject({
    lightType: 'LightWave',
    data: { LightWave: { color_type: '炫彩', 亮度_value: 4 } },
  });
});

it('without the driver service it is offered for the effects that need it', async ({ light }) => {
  const { page } = light.app;
  await light.change((store) => {
    store.isUseIotSDK = false;
  });
  await expect(light.tab('我的作品')).toHaveCount(0);
  await light.button('音乐律动').click();
  // A click beside the dialog turns the offer down, so the effect has to stay as it was.
  await page.mouse.click(5, 5);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await light.isChosen('波浪');

  await light.button('光影').click();
  await page.getByRole('button', { name: '启用IOT驱动' }).click();
  await light.app.untilReady();
  expect(await page.evaluate(() => localStorage.getItem('IOTSwitch'))).toBe('true');
});

it('without the driver service the keyboard leaves an effect that needs it', async ({ light }) => {
  await light.button('音乐律动').click();
  await light.isChosen('音乐律动');
  // The service goes away while the other tab is shown, so the change has to be noticed at the
  // latest on the way back.
  await light.tab('灯带').click();
  await light.change((store) => {
    store.isUseIotSDK = false;
  });
  await light.tab('灯光').click();
  await light.isChosen('波浪');
});
