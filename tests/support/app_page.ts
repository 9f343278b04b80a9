import { test as base, expect, type Page } from '@playwright/test';
import type { AppStore } from '../../src/store';
import { type CloudServer, startCloudServer } from './cloud_server';
import { type DriverService, type SimulatedDeviceOptions, startDriverService } from './driver_service';

export { expect } from '@playwright/test';

declare global {
  interface Window {
    /** In test builds. */
    appStore: AppStore;
  }
}

interface TestFixtures {
  /** The simulated keyboard of this test; a file or block may want another one, or none: null. */
  simulate: SimulatedDeviceOptions | null;
  /** The path of the simulated keyboard that is attached for this test alone. */
  keyboard: string;
  /** The program with the simulated keyboard, ready for use. */
  app: AppPage;
  /** The same program under another origin, as the desktop program has one. */
  otherAddress: string;
}

const otherAddress = () => process.env['PAGE_ADDRESS']!.replace('127.0.0.1', 'other.localhost');

interface WorkerFixtures {
  /** Offers nothing until a test says what. */
  cloud: CloudServer;
  service: DriverService;
}

export const test = base.extend<TestFixtures, WorkerFixtures>({
  service: [
    // biome-ignore lint/correctness/noEmptyPattern: the test runner wants the names of what is used
    async ({}, use) => {
      const service = await startDriverService({
        simulate: [],
        origins: [process.env['PAGE_ADDRESS']!, otherAddress()],
      });
      await use(service);
      await service.stop();
    },
    { scope: 'worker' },
  ],

  cloud: [
    // biome-ignore lint/correctness/noEmptyPattern: the test runner wants the names of what is used
    async ({}, use) => {
      const cloud = await startCloudServer();
      await use(cloud);
      await cloud.stop();
    },
    { scope: 'worker' },
  ],

  // The page always asks at the one port where users have their driver service.
  launchOptions: [
    async ({ service, cloud }, use, { project }) => {
      const rules = [
        `MAP 127.0.0.1:3814 127.0.0.1:${service.port}`,
        `MAP 127.0.0.1:3816 127.0.0.1:${cloud.port}`,
      ];
      const options = project.use.launchOptions!;
      const args = [...options.args!, `--host-resolver-rules=${rules.join(', ')}`];
      await use({ ...options, args });
    },
    { scope: 'worker' },
  ],

  // biome-ignore lint/correctness/noEmptyPattern: the test runner wants the names of what is used
  baseURL: async ({}, use) => use(process.env['PAGE_ADDRESS']),
  simulate: [{}, { option: true }],
  // biome-ignore lint/correctness/noEmptyPattern: the test runner wants the names of what is used
  otherAddress: async ({}, use) => use(otherAddress()),

  keyboard: async ({ service, simulate }, use) => {
    if (!simulate) return use('');
    const path = await service.control.plug(simulate);
    await use(path);
    await service.control.unplug(path).catch(() => {});
  },

  app: async ({ page, keyboard }, use) => {
    const app = new AppPage(page);
    await page.goto('/');
    if (keyboard) await app.untilReady();
    await use(app);
  },
});

/** What every test of a page needs. */
export class AppPage {
  constructor(readonly page: Page) {}

  /** Waits until the keyboard is attached and read, and nothing is being written to it. */
  async untilReady(): Promise<void> {
    await this.page.waitForFunction(() => {
      const { appStore } = window;
      const device = appStore?.getCurrentDevice();
      return device?.isOnline && appStore.初始化设备列表.length === 0 && !device.按键修改动作;
    });
    await this.refresh();
    await this.untilIdle();
  }

  /** Waits until the program takes input again. */
  async untilIdle(): Promise<void> {
    // The sign of it shows with the next refresh only.
    await this.page.waitForFunction(() => !window.appStore?.isLoading);
    await expect(this.page.getByRole('progressbar')).toHaveCount(0);
  }

  /** Moves the mouse: the page idles at one refresh a second until somebody does. */
  async refresh(): Promise<void> {
    const { width, height } = this.page.viewportSize()!;
    await this.page.mouse.move(width - 2, height - 2);
    await this.page.mouse.move(width - 1, height - 1);
  }

  /** Reads the store: `app.store((store) => store.languageCode)`. What it gives must be plain data. */
  store<Result, Argument>(
    read: (store: AppStore, argument: Argument) => Result,
    argument?: Argument,
  ): Promise<Result> {
    return this.page.evaluate(`(${read})(window.appStore, ${JSON.stringify(argument)})`) as Promise<Result>;
  }
}
