/*
 * Runs the calibration of a simulated keyboard through its dialog and ends it in different ways:
 * finished, cancelled, unplugged, reloaded, taken over by another tab or put to sleep. The measure
 * is the keyboard's own calibrating state, which is null outside a run and "pressed keys" once the
 * start button has taken effect. However a run ends, that state has to return to null and stay
 * there, because a keyboard left in calibration would not be ready for use.
 */
import { AppPage, expect, test } from '../support/app_page';
import type { DriverService } from '../support/driver_service';
import { MagneticPage } from '../support/magnetic_page';

test.use({ locale: 'zh-CN' });

const calibrating = async ({ control }: DriverService, keyboard: string) =>
  (await control.state(keyboard)).calibrating;

/** The keyboard has left its calibration, and nothing brings it back. */
async function expectOver(service: DriverService, keyboard: string) {
  await expect.poll(() => calibrating(service, keyboard)).toBeNull();
  // One look at null is not enough, since a step of the run that was still waiting could start the
  // calibration again. The wait is longer than 3300 ms, the latest moment at which a test below
  // cancels.
  await new Promise((resolve) => setTimeout(resolve, 3500));
  expect(await calibrating(service, keyboard)).toBeNull();
}

test('keys fill as they are pressed, and stay full until the run is finished', async ({
  app,
  keyboard,
  service,
}) => {
  const page = new MagneticPage(app);
  await page.isDrawn();
  await page.aside('行程校准').click();
  await page.dialog().getByRole('button', { name: '开始校准' }).click();
  // Presses count for this stage only, so the test must not go on before the keyboard has reached
  // it.
  await expect.poll(() => calibrating(service, keyboard)).toBe('pressed keys');

  /** The part of the key that is green. */
  const fill = (label: string) =>
    page
      .dialog()
      .getByText(label, { exact: true })
      .evaluate((text) => {
        // The bar is the element right before the label, and its height is taken as a share of the
        // whole key. A press of 1.5 has to give between 0.3 and 0.6, one of 3.3 more than 0.8.
        const bar = text.previousElementSibling!;
        return bar.getBoundingClientRect().height / text.parentElement!.getBoundingClientRect().height;
      });
  await service.control.press('KeyQ', 1.5, keyboard);
  await expect.poll(() => fill('Q')).toBeGreaterThan(0.3);
  expect(await fill('Q')).toBeLessThan(0.6);
  await service.control.press('KeyQ', 3.3, keyboard);
  await expect.poll(() => fill('Q')).toBeGreaterThan(0.8);
  // Key Q is let go, yet its bar must stay full. F5 and Enter must do nothing to the run: a reload
  // would lose the dialog, and a pressed button could end it.
  await service.control.press('KeyQ', 0, keyboard);
  await app.page.keyboard.press('F5');
  await app.page.keyboard.press('Enter');
  expect(await fill('Q')).toBeGreaterThan(0.8);
  expect(await fill('W')).toBe(0);

  await page.dialog().getByRole('button', { name: '完成校准' }).click();
  await expect(page.dialog()).toHaveCount(0);
  await expectOver(service, keyboard);
});

// The times count from the opening of the dialog. The start button is not pressed in these runs,
// so they cover the stage that begins with the dialog itself.
for (const [stage, milliseconds] of [
  ['at once', 0],
  ['while released keys are measured', 2000],
  ['when the keyboard is about to be ready', 3300],
] as const)
  test(`a run can be cancelled ${stage}`, async ({ app, keyboard, service }) => {
    const page = new MagneticPage(app);
    await page.isDrawn();
    await page.aside('行程校准').click();
    await app.page.waitForTimeout(milliseconds);
    await page.dialog().getByRole('button', { name: '取消' }).click();
    await expect(page.dialog()).toHaveCount(0);
    await expectOver(service, keyboard);
  });

test('a keyboard that is pulled out in the middle comes back ready for use, and its user hears of it', async ({
  app,
  keyboard,
  service,
}) => {
  const page = new MagneticPage(app);
  await page.isDrawn();
  // The second round shows that the first left nothing behind, in the page or in the keyboard,
  // that keeps a new run from starting or being broken off.
  for (let run = 0; run < 2; run += 1) {
    await page.aside('行程校准').click();
    await page.dialog().getByRole('button', { name: '开始校准' }).click();
    await service.control.unplug(keyboard);
    await expect(page.dialog()).toHaveCount(0);
    await expect(app.page.getByText('请重新校准')).toBeVisible();
    // The same keyboard returns under the same id, so the check below looks at the one that was
    // pulled out during its run.
    await service.control.plugAgain(keyboard);
    await app.untilReady();
    expect(await calibrating(service, keyboard)).toBeNull();
  }
});

test('a page that is closed in the middle leaves no keyboard in calibration', async ({
  app,
  keyboard,
  service,
}) => {
  const page = new MagneticPage(app);
  await page.isDrawn();
  await page.aside('行程校准').click();
  await page.dialog().getByRole('button', { name: '开始校准' }).click();
  // A reload gives the page no time to end the run in its usual way. By the time the new page is
  // ready, the keyboard must have left the calibration.
  await app.page.reload();
  await app.untilReady();
  expect(await calibrating(service, keyboard)).toBeNull();
});

test('another tab that takes the keyboard in the middle ends its calibration', async ({
  app,
  keyboard,
  service,
}) => {
  const other = new AppPage(await app.page.context().newPage());
  await other.page.goto('/');
  await other.untilReady();
  // Loading the second tab gave it the keyboard. A click in the first takes it back, so the run
  // starts there and the later click in the other tab takes it away in the middle.
  await app.page.mouse.click(5, 5);
  await app.untilReady();
  const page = new MagneticPage(app);
  await page.isDrawn();
  await page.aside('行程校准').click();
  await page.dialog().getByRole('button', { name: '开始校准' }).click();
  await expect.poll(() => calibrating(service, keyboard)).toBe('pressed keys');
  await other.page.mouse.click(5, 5);
  await other.untilReady();
  await expectOver(service, keyboard);
});

test.describe('a wireless keyboard', () => {
  test.use({ simulate: { connect: '24g' } });

  test('a run ends on its own keyboard when another one becomes current', async ({
    app,
    keyboard,
    service,
  }) => {
    const page = new MagneticPage(app);
    // A second keyboard has to be there before the run, so that the page has one to turn to when
    // the first falls asleep.
    const other = await service.control.plug({ id: 2117 });
    await page.isDrawn();
    await page.aside('行程校准').click();
    await page.dialog().getByRole('button', { name: '开始校准' }).click();
    await service.control.sleep(keyboard);
    await expect(page.dialog()).toHaveCount(0);
    await service.control.wake(keyboard);
    await expectOver(service, keyboard);
    // Ending the run must be addressed to the keyboard that was being calibrated. The one that
    // became current in the meantime is not to be touched.
    expect(await calibrating(service, other)).toBeNull();
    await service.control.unplug(other);
  });
});

test('the layer can be changed on the keyboard during a run', async ({ app, keyboard, service }) => {
  const page = new MagneticPage(app);
  await page.isDrawn();
  await page.aside('行程校准').click();
  await page.dialog().getByRole('button', { name: '开始校准' }).click();
  // The change comes from the keyboard and not from the page, and the run has to go on: the key
  // press and the finish button below are still expected to work.
  await service.control.ownKeys({ profile: 1 }, keyboard);
  await service.control.press('KeyQ', 3.3, keyboard);
  await app.page.waitForTimeout(2000);
  await page.dialog().getByRole('button', { name: '完成校准' }).click();
  await expectOver(service, keyboard);
  await app.refresh();
  // Profiles are counted from 0 in the keyboard and from 1 on the page, so profile 1 shows as
  // number 2.
  await expect(app.page.locator('.profile-button')).toHaveText('板载 2');
  // A key that can be remapped afterwards shows that the page and the keyboard agree on the layer
  // and that normal writing works again.
  await page.remap('KeyW', 'A');
  expect((await service.control.key('KeyW', keyboard)).cells[0]).toEqual([0, 4, 0, 0]);
});
