import type { AppStore } from '../app_store_shape';

/** Models with a dialog of quick key bindings; they also name their switches in their own way. */
export const 岚柏川类踏浪客KUV68驱动ID: ReadonlySet<number> = new Set([
  2348, 2426, 2510, 2527, 2554, 2301, 2541, 2589, 2590, 3036, 3035, 2906, 3383,
]);

const liftOffDistances: Record<string, string[]> = {
  PAW3950: ['0.7', '1', '2'],
  PAW3399: ['1', '2', '3'],
  PAW3395: ['1', '2'],
  PAW3335: ['1', '2'],
  PAW3370: ['1', '2'],
  PAW3360: ['2', '3'],
  PAW3330: ['2', '3'],
  PAW3389: ['2', '3'],
};
const sensorsWithoutCorrection = ['PAWS203', 'PAWS205', 'PAW3212'];

export interface Capabilities {
  readonly isDeviceInWirelessMode: boolean;
  supportDebounce(): boolean;
  isSupportQuickKeybindings(): boolean;
  /** Lift-off distances of a mouse, in mm. */
  getLiftOffDistance(): string[];
  getMoveCorrection(): boolean;
}

declare module '../app_store_shape' {
  interface AppStore extends Capabilities {}
}

export const createCapabilities = (store: AppStore): Capabilities => ({
  get isDeviceInWirelessMode() {
    const { connect } = store.getCurrentDevice().deviceType;
    return connect === '24g' || connect === 'bt';
  },
  supportDebounce: () => !!store.getCurrentDevice().deviceType.other?.deBounce,
  isSupportQuickKeybindings: () => 岚柏川类踏浪客KUV68驱动ID.has(store.getCurrentDeviceId() ?? 0),
  getLiftOffDistance() {
    const { type, sensor = '' } = store.getCurrentDevice().deviceType;
    return (type === 'mouse' && liftOffDistances[sensor]) || [];
  },
  getMoveCorrection: () =>
    !sensorsWithoutCorrection.includes(store.getCurrentDevice().deviceType.sensor ?? ''),
});
