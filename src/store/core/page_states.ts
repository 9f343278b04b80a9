/*
 * Puts fresh state objects into the store, and starts a factory reset by marking the request on
 * the current device and resetting local values at once, without waiting for the device. The
 * store's own factories supply the page states.
 */
import type { AppStore } from '../app_store_shape';
import { 灯光设置, 灯带设置 } from '../device_state/light';
import { forgetRtStab } from '../travel/rt_stabiliser';

export interface PageStates {
  /** Gives every settings page a fresh state. */
  resetAllPageState(): void;
  /** Asks for the factory reset of the current device; the sync engine performs it. */
  恢复出厂设置(): void;
}

export const createPageStates = (store: AppStore): PageStates => ({
  resetAllPageState() {
    store.state_行程设置 = store.createState_行程设置();
    store.reset_高级键编辑();
    store.state_模拟测试 = store.createState_模拟测试();
    store.state_行程校准 = store.createState_行程校准();
    store.state_lightCustomizationPage = store.createLightCustomizationPageState();
    store.state_screenSettingsPage = store.createScreenSettingsPageState();
  },

  恢复出厂设置() {
    const device = store.getCurrentDevice();
    // Being offline is tested first, so an offline device brings no message about a write.
    if (!device.isOnline || store.refuseDuringWrite()) return;
    // A reset that is already waiting or running is not started again.
    if (device.恢复默认状态事件 === 'none_调用结束') device.恢复默认状态事件 = 'start_开始调用';

    const { id, lightLayout, sideLightLayout } = device.deviceType;
    if (id) forgetRtStab(id);
    store.state_行程设置 = store.createState_行程设置();
    store.取消选择();
    device.磁轴.WASDSwap = false;

    if (!lightLayout) return;
    device.light = new 灯光设置(lightLayout);
    if (!sideLightLayout) return;
    device.sideLight = new 灯带设置(sideLightLayout);
    store.resetAllPageState();
  },
});
