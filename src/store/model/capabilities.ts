/*
 * Answers what the current device can do, from its model record and the traits of its sensor. The
 * device is looked up at each question, so the answers follow a change of device.
 */
import { traitsOfSensor } from '../../catalogue';
import type { AppStore } from '../app_store_shape';

export interface Capabilities {
  readonly isDeviceInWirelessMode: boolean;
  supportDebounce(): boolean;
  isSupportQuickKeybindings(): boolean;
  /** Lift-off distances of a mouse, in mm. */
  getLiftOffDistance(): string[];
  getMoveCorrection(): boolean;
}

export const createCapabilities = (store: AppStore): Capabilities => ({
  get isDeviceInWirelessMode() {
    const { connect } = store.getCurrentDevice().deviceType;
    return connect === '24g' || connect === 'bt';
  },
  supportDebounce: () => !!store.getCurrentDevice().deviceType.other?.deBounce,
  isSupportQuickKeybindings: () => !!store.getCurrentDevice().deviceType.other?.hasQuickKeybindings,
  getLiftOffDistance() {
    const { type, sensor } = store.getCurrentDevice().deviceType;
    // Other devices, and sensors without listed distances, get an empty list.
    return (type === 'mouse' && traitsOfSensor(sensor).liftOffDistances) || [];
  },
  // Present unless the sensor's traits deny it.
  getMoveCorrection: () => !traitsOfSensor(store.getCurrentDevice().deviceType.sensor).noMoveCorrection,
});
