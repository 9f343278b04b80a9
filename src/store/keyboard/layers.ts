import type { AppStore } from '../app_store_shape';
import type { LayerConfigs } from '../device_state/keyboard';
import type { WJ } from '../device_state/wj';

export interface Layers {
  /** True while the Fn-layer page is shown, without value otherwise: never false, entries are compared with it. */
  isFnLayer: true | undefined;
  /** The current key layer and the current Fn layer of the device. Setting one chooses it. */
  板载: number;
  板载_fn层: number;
  /** The sync engine has the device change to it. */
  chooseLayer(layer: number): void;
  chooseFnLayer(layer: number): void;
  readonly totalLayers: number;
  readonly totalFnLayers: number;
  currentSonProfile: number;
  getCurrentSonProfile(): number;
}

export const createLayers = (store: AppStore): Layers => ({
  isFnLayer: undefined,
  get 板载() {
    return store.getCurrentDevice().KB改键设置.当前按键层;
  },
  set 板载(layer) {
    store.chooseLayer(layer);
  },
  chooseLayer(layer) {
    const device = store.getCurrentDevice();
    if (!device.isOnline || layer === device.KB改键设置.当前按键层 || store.refuseDuringWrite()) return;
    store.reset_键盘状态_UI层();
    store.isHighlightKeyCells = false;
    // The window waits from here on: until the keys of the layer are there, an edit would be lost.
    device.KB改键设置.当前按键层 = layer;
  },
  get 板载_fn层() {
    return store.getCurrentDevice().KB改键设置.当前Fn按键层;
  },
  set 板载_fn层(layer) {
    store.chooseFnLayer(layer);
  },
  chooseFnLayer(layer) {
    const device = store.getCurrentDevice();
    if (!device.isOnline || layer === device.KB改键设置.当前Fn按键层 || store.refuseDuringWrite()) return;
    device.KB改键设置.当前Fn按键层 = layer;
    device.fn层切换事件 = 'start_开始调用';
  },
  get totalLayers() {
    return store.getCurrentDevice().deviceType.layer ?? 0;
  },
  get totalFnLayers() {
    const { type, fnSysLayer } = store.getCurrentDevice().deviceType;
    return type === 'keyboard' ? (fnSysLayer?.win ?? 0) : 0;
  },
  currentSonProfile: 0,
  getCurrentSonProfile: () => store.currentSonProfile,
});

export function baseLayer(store: AppStore, device: WJ): LayerConfigs | undefined {
  const { 当前按键层, 所有改键信息 } = device.KB改键设置;
  return 所有改键信息.find(
    (entry) => entry.profile === 当前按键层 && entry.sonProfile === store.getCurrentSonProfile(),
  );
}

export function fnLayer(store: AppStore, device: WJ): LayerConfigs | undefined {
  const { 当前Fn按键层, 所有Fn改键信息 } = device.KB改键设置;
  return 所有Fn改键信息.find(
    (entry) =>
      entry.isFn && entry.profile === 当前Fn按键层 && entry.sonProfile === store.getCurrentSonProfile(),
  );
}

/** The layer that the page on screen edits. */
export const editedLayer = (store: AppStore, device: WJ) =>
  store.isFnLayer ? fnLayer(store, device) : baseLayer(store, device);
