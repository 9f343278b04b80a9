import type { KeyboardDevice } from './device_object';
import type { HostSystem } from './types';

type FnLayers = Pick<KeyboardDevice, 'defaultFnMatrix' | 'defaultFnMacMatrix' | 'hasOneFnLayer'>;

/** The factory cells that a system's Fn layer begins with. */
export const factoryFnMatrix = (keyboard: FnLayers, system: HostSystem): readonly number[] =>
  system === 'mac' && !keyboard.hasOneFnLayer ? keyboard.defaultFnMacMatrix : keyboard.defaultFnMatrix;
