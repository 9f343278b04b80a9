import type { AppStore } from '../app_store_shape';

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
  isSupportQuickKeybindings: () => !!store.getCurrentDevice().deviceType.other?.hasQuickKeybindings,
  getLiftOffDistance() {
    const { type, sensor = '' } = store.getCurrentDevice().deviceType;
    return (type === 'mouse' && liftOffDistances[sensor]) || [];
  },
  getMoveCorrection: () =>
    !sensorsWithoutCorrection.includes(store.getCurrentDevice().deviceType.sensor ?? ''),
});
