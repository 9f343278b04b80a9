import type { Locator, Page } from '@playwright/test';
import type { PictureTools } from '../../src/figma组件_Keybord_unsafe/gallery/main';
import { test as base, expect } from './app_page';

export { expect } from './app_page';

type PictureWindow = typeof window & PictureTools;

/** The pictures of a pretended keyboard in a real page. */
export class PictureStage {
  constructor(readonly page: Page) {}

  /** Ends with the picture drawn, and with its own keys in the store. */
  async open(model: number, kind = 'KeyboardSettings', language = 'cn') {
    await this.page.goto(
      `${process.env['PAGE_ADDRESS']}/keyboard_gallery.html?model=${model}&kind=${kind}&language=${language}`,
    );
    await expect(this.page.locator('section svg').first()).toBeVisible();
    if (kind !== 'KeyboardSettings') return;
    await this.page.waitForFunction(() => {
      const { keys } = (window as unknown as PictureTools).appStore.keyboardState;
      return Object.keys(keys).length === document.querySelectorAll('[data-key]').length;
    });
  }

  key = (id: string): Locator => this.page.locator(`[data-key="${id}"]`);

  look = (id: string): Locator => this.key(id).locator('..');

  async looks(id: string, look: string) {
    await expect(this.look(id)).toHaveAttribute('data-look', look);
  }

  /** The middle of the key as it is seen. */
  async middle(id: string): Promise<[x: number, y: number]> {
    const { x, y, width, height } = (await this.key(id).boundingBox())!;
    return [x + width / 2, y + height / 2];
  }

  /** Runs in the page, where the store and the tools of the gallery are on the window. */
  run<Result, Argument>(work: (page: PictureWindow, argument: Argument) => Result, argument?: Argument) {
    return this.page.evaluate(`(${work})(window, ${JSON.stringify(argument)})`) as Promise<Awaited<Result>>;
  }

  selected = () =>
    this.run(({ appStore }) => {
      const { keys } = appStore.keyboardState;
      return Object.keys(keys).filter((key) => keys[key]!.isSelected);
    });
}

export const test = base.extend<{ stage: PictureStage }>({
  stage: async ({ page }, use) => use(new PictureStage(page)),
});
