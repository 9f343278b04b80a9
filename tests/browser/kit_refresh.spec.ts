/*
 * Measures how often a component using `useFrameRefresh` renders, and checks that such renders
 * leave the page untouched when nothing has changed. The first group prepares the store inside the
 * page, mounts a probe that counts its own renders, and compares them with the animation frames of
 * the same period. The last test keeps the mouse moving over the gallery and records DOM writes
 * with a `MutationObserver`.
 */
import { expect, test } from '../support/kit_stage';

/**
 * `start` is a path into the device that ends with the request and its state; a part of the device
 * may come first.
 */
type Busy = Partial<{ idle: number; start: string[]; force: boolean }>;

/**
 * Only a request in the "ing" state slows the page, and erasing the screen is excepted. `force`
 * outweighs both the busy device and nine idle seconds.
 */
const cases: [name: string, situation: Busy, isFast: boolean][] = [
  ['a moving mouse', { idle: 0 }, true],
  ['a mouse that rested three seconds', { idle: 3 }, true],
  ['a mouse that rested four seconds', { idle: 4 }, false],
  ['a device that is being read', { start: ['读取设备状态事件', 'ing_调用中'] }, false],
  ['a request that nobody has taken yet', { start: ['读取设备状态事件', 'start_开始调用'] }, true],
  ['a screen that is being erased', { start: ['屏幕设置', '清除屏幕事件', 'ing_调用中'] }, true],
  [
    'a view that must move while the device is busy',
    { start: ['读取设备状态事件', 'ing_调用中'], idle: 9, force: true },
    true,
  ],
];

for (const [name, situation, isFast] of cases)
  test(`pages refresh ${isFast ? 'at full rate' : 'once a second'} with ${name}`, async ({ kit }) => {
    const renders = await kit.page.evaluate(async ({ idle = 0, start, force }) => {
      const { kit, React, mount, appStore } = window;
      const device = appStore.getCurrentDevice() as unknown as Record<string, string>;
      if (start) {
        // Reversed, the optional part comes last and is simply undefined when the path has two
        // entries.
        const [state, request, part] = start.toReversed();
        const place = part ? (device[part] as unknown as typeof device) : device;
        place[request!] = state!;
      }
      let count = 0;
      const Page = () => {
        kit.useFrameRefresh(force);
        count += 1;
        return null;
      };
      // The page goes on counting the idle seconds: here they stand still.
      Object.defineProperty(appStore, 'mouseIdleDuration', { get: () => idle, set: () => {} });
      const stage = mount(React.createElement(Page));
      await new Promise((done) => setTimeout(done, 100));
      let frames = 0;
      const countFrame = () => {
        frames += 1;
        requestAnimationFrame(countFrame);
      };
      countFrame();
      // Renders caused by mounting are dropped, so only the steady rate is counted.
      count = 0;
      await new Promise((done) => setTimeout(done, 1500));
      const seen = count;
      stage.unmount();
      await new Promise((done) => setTimeout(done, 100));
      return { seen, frames, afterRemoval: count - seen };
    }, situation);
    // At full rate a page follows every frame or every second one, and frames are rare on a busy machine.
    if (isFast) expect(renders.seen).toBeGreaterThan(renders.frames / 3);
    else expect(renders.seen).toBeLessThanOrEqual(3);
    expect(renders.afterRemoval).toBe(0);
  });

test('a refresh that changes nothing writes nothing to the page', async ({ page }) => {
  await page.goto(`${process.env['PAGE_ADDRESS']}/gallery.html`);
  await expect(page.locator('[data-section]').first()).toBeVisible();
  // A moving mouse keeps the idle time low, so the page refreshes at its full rate while it is
  // watched.
  const wiggle = async (milliseconds: number) => {
    for (const end = Date.now() + milliseconds; Date.now() < end; await page.waitForTimeout(20))
      await page.mouse.move(3 + (Date.now() % 3), 3);
  };
  // Start-up and late fonts write to the page too, so both must be over before the observer
  // starts.
  await wiggle(1500);
  await page.evaluate(() => document.fonts.ready.then(() => {}));
  await wiggle(300);
  await page.evaluate(() => {
    // A set keeps one entry for repeated writes, and its text names the section and element to
    // look at. Text nodes are told by their parent.
    const writes = new Set<string>();
    Object.assign(window, { writes });
    new MutationObserver((records) => {
      for (const { target, attributeName, type } of records) {
        const element = target instanceof Element ? target : target.parentElement;
        const section = element?.closest('[data-section]')?.getAttribute('data-section');
        writes.add(`${section}: ${attributeName ?? type} of ${element?.tagName}`);
      }
    }).observe(document.body, { subtree: true, childList: true, attributes: true, characterData: true });
  });
  await wiggle(700);
  expect(await page.evaluate(() => [...(window as unknown as { writes: Set<string> }).writes])).toEqual([]);
});
