/*
 * Turns a device record into the object that serves it. Records displayed as help are built
 * directly from their name; others go through the finders of their type until one gives a device.
 * Devices in boot mode are wrapped so that they answer for themselves, and a failure on the way is
 * reported and ends as undefined.
 */
import { reportFault } from '../common';
import type { DeviceRecord } from '../driver_link';
import type { AttachedDevice, DeviceFinder } from './device_object';
import { answerInBootLoader, createHelpObject } from './models/help_classes';

/** Asked in this order; a finder that is not needed is not loaded. */
const findersByType = {
  keyboard: ['findVq5088Device', 'findKbVq5081Device', 'findYC3121Device'],
  mouse: ['findMsCh585Device', 'findMsPan1080dev'],
  audio: ['findAudioevice'],
  dongle: ['findDongleDevice'],
} as const;

/**
 * Derived from the table above, so a finder named there without a loader below does not compile.
 */
type FinderName = (typeof findersByType)[keyof typeof findersByType][number];

/**
 * Importing inside the functions defers the modules to the first call. Entries that name the same
 * module share one load of it.
 */
export const finderLoaders: { [Name in FinderName]: () => Promise<DeviceFinder> } = {
  findVq5088Device: async () => (await import('./models/finders')).findVq5088Device,
  findKbVq5081Device: async () => (await import('./models/finders')).findKbVq5081Device,
  findYC3121Device: async () => (await import('./models/finders')).findYC3121Device,
  findMsCh585Device: async () => (await import('./models/mouse_finders')).findMsCh585Device,
  findMsPan1080dev: async () => (await import('./models/mouse_finders')).findMsPan1080dev,
  findAudioevice: async () => (await import('./models/finders')).findAudioevice,
  findDongleDevice: async () => (await import('./models/finders')).findDongleDevice,
};

/** Nothing when no class serves the device, and when its modules fail to load. */
export async function createDeviceObject(record: DeviceRecord): Promise<AttachedDevice | undefined> {
  try {
    const isUnknown = record.displayName === 'help' && record.name;
    // Awaited inside the try, or a rejected import or finder would escape the catch.
    const device = await (isUnknown ? createHelpObject(record) : findDeviceObject(record));
    // A device that a finder recognised is wrapped too when its record says it is in boot mode.
    return device && (isUnknown || record.isBoot) ? answerInBootLoader(device) : device;
  } catch (fault) {
    reportFault(fault);
    return undefined;
  }
}

async function findDeviceObject(record: DeviceRecord): Promise<AttachedDevice | undefined> {
  // A type that the table lacks gives no finders, and so no device.
  for (const name of findersByType[record.type] ?? []) {
    const find: DeviceFinder = await finderLoaders[name]();
    const device = await find(record);
    // The first match ends the search, so order decides where two finders would accept the same
    // record.
    if (device) return device;
  }
  return undefined;
}
