import { reportFault } from '../../common';
import type { DeviceFinder } from '../device_object';
import type { DeviceClass } from './protocol_classes';

/** The loader of a model's class, by its catalogue name. */
export type ModelLoaders = { get(name: string): (() => Promise<DeviceClass>) | undefined };

/** Gives a new device object with every call; nothing for an unknown name and when the class cannot be had. */
export function createFinder(loaders: ModelLoaders): DeviceFinder {
  return async (record) => {
    try {
      const Model = await loaders.get(record.name)?.();
      return Model && new Model(record);
    } catch (fault) {
      reportFault(fault);
      return undefined;
    }
  };
}
