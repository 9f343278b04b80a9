import type { Page } from '@playwright/test';
import type * as React from 'react';
import type * as Kit from '../../src/ui_kit';
import type { mount, Stage } from '../../src/ui_kit/gallery/mount';
import { test as base } from './app_page';

export { expect } from './app_page';

declare global {
  interface Window {
    /** On the gallery page. */
    kit: typeof Kit;
    React: typeof React;
    mount: typeof mount;
    stage: Stage;
    reports: unknown[][];
    update: (props: object) => void;
  }
}

interface Owner {
  /** the callbacks whose calls are written down */
  hears?: string[];
  /** the property in which the owner stores what `onChange` reports */
  keeps?: string;
}

/** Shows one widget of the kit in a real page, as an owner that keeps its value or ignores it. */
export class KitStage {
  constructor(readonly page: Page) {}

  /** `widget` is its name at the kit's door, with dots into a table of widgets. */
  async show(widget: string, props: object, { hears = ['onChange'], keeps }: Owner = {}) {
    await this.page.evaluate(
      ({ widget, props, hears, keeps }) => {
        const inside = (table: unknown, name: string) => (table as Record<string, unknown>)[name];
        const component = widget.split('.').reduce(inside, window.kit) as React.ComponentType;
        let current: Record<string, unknown> = { ...props };
        const draw = () => window.React.createElement(component, current);
        window.update = (next) => {
          current = { ...current, ...next };
          window.stage.render(draw());
        };
        window.reports = [];
        for (const name of hears)
          current[name] = (...values: unknown[]) => {
            window.reports.push(name === 'onChange' ? values : [name]);
            if (name === 'onChange' && keeps) queueMicrotask(() => window.update({ [keeps]: values[0] }));
          };
        window.stage?.unmount();
        window.stage = window.mount(draw());
      },
      { widget, props, hears, keeps },
    );
  }

  async update(props: object) {
    await this.page.evaluate((next) => window.update(next), props);
  }

  async reports() {
    return await this.page.evaluate(() => window.reports);
  }

  async lastReport() {
    return (await this.reports()).at(-1);
  }

  get box() {
    return this.page.locator('#stage').last();
  }
}

export const test = base.extend<{ kit: KitStage }>({
  kit: async ({ page }, use) => {
    await page.goto(`${process.env['PAGE_ADDRESS']}/gallery.html?section=none`);
    await page.waitForFunction(() => 'kit' in window && 'mount' in window);
    await page.evaluate(() => document.fonts.load('16px "Source Han Sans SC"', 'A1拖选'));
    await use(new KitStage(page));
  },
});
