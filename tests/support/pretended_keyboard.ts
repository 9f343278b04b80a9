import type { WJ } from '../../src/store';
import { test as base } from './app_page';
import { KeyPage } from './key_page';

export { expect } from './app_page';

/**
 * The keyboard page with a keyboard that stands in the store as if it had just been read. There is no device
 * behind it: every edit counts as taken at once, so that a test need not wait.
 */
export class PretendedKeyboard extends KeyPage {
  async attach(model: number): Promise<void> {
    await this.app.page.waitForFunction(() => !!window.appStore?.isShowWelcomePage);
    await this.app.page.evaluate(async (id) => {
      const { appStore } = window;
      const Device = appStore.getCurrentDevice().constructor as typeof WJ;
      const row = appStore.getSupportDevById(id)!;
      // The page has no more than a model's id until a keyboard of that model is attached.
      Object.assign(row, await (await fetch(`models/${id}.json`)).json());
      const deviceType = { ...row, devAddr: 'pretended', connect: 'usb', version: { usb: 0x400 } } as const;
      const device = new Device({ isOnline: true, deviceType });
      const shown = { sonProfile: 0, configs: [], profile: 0 };
      Object.defineProperty(shown, 'profile', { get: () => device.KB改键设置.当前按键层, enumerable: true });
      device.KB改键设置.所有改键信息 = [shown];
      device.KB改键设置.所有Fn改键信息 = [
        { profile: 0, sonProfile: 0, isFn: true, fnSys: 'win', configs: [] },
      ];
      const idle = {
        waitingKeyEdits: [],
        按键层切换事件: 'none_调用结束',
        fn层切换事件: 'none_调用结束',
      };
      for (const [request, answer] of Object.entries(idle))
        Object.defineProperty(device, request, { get: () => answer, set: () => {} });
      appStore.deviceDic = { [`${id}_pretended`]: device };
      appStore.setCurrentDeviceIdAddr(id, 'pretended');
    }, model);
    await this.app.refresh();
    await this.isDrawn();
  }

  /** The records of the layer that the page edits. */
  records = () =>
    this.app.store((store) => {
      const { 所有改键信息, 所有Fn改键信息 } = store.getCurrentDevice().KB改键设置;
      return (store.isFnLayer ? 所有Fn改键信息 : 所有改键信息)[0]!.configs;
    });
}

export const test = base.extend<{ keys: PretendedKeyboard }>({
  simulate: null,
  keys: async ({ app }, use) => use(new PretendedKeyboard(app)),
});
