import { reportFault } from '../common';
import type { DeviceRecord } from './device_records';
import type { DeviceTransport } from './device_transport';

/** Gives the device object of a model that it knows, and nothing for any other. */
export type DeviceFinder = (record: DeviceRecord) => Promise<DeviceTransport | undefined>;
export type HelpClass = new (record: DeviceRecord) => DeviceTransport;

/** Asked in this order; a finder that is not needed is not loaded. */
const findersByType: Record<string, string[]> = {
  keyboard: ['findVq5088Device', 'findKbVq5081Device', 'findYC3121Device'],
  mouse: ['findMsCh585Device', 'findMsPan1080dev'],
  audio: ['findAudioevice'],
  dongle: ['findDongleDevice'],
};

/** Devices in upgrade mode, by the name of their catalogue row. */
const helpClassByBootName: Record<string, string> = {
  helpVq5088: 'Vq5088Help',
  pan108kbrfhelp: 'Pan108KBRFHelp',
  helpYc3123: 'HelpYc3123',
  helpVq6609: 'Vq6609Help',
  XrlHelp: 'XrlHelp',
  helpMSCH585: 'MouseCh585help',
  helpMouse8K: 'Mouse8khelp',
  helpMouse: 'Mousehelp',
  helpDgCH585: 'DongleCh585help',
  helpDongle: 'Donglehelp',
};

const finderLoaders: Record<string, () => Promise<DeviceFinder>> = {};
const helpClassLoaders: Record<string, () => Promise<HelpClass>> = {};

/** The classes stand in a higher room, which registers how to load them. A family without a class is not served. */
export function registerFinders(loaders: Record<string, () => Promise<DeviceFinder>>): void {
  Object.assign(finderLoaders, loaders);
}

export function registerHelpClasses(loaders: Record<string, () => Promise<HelpClass>>): void {
  Object.assign(helpClassLoaders, loaders);
}

/** Nothing when no class serves the device, and when its modules fail to load. */
export async function createDeviceObject(record: DeviceRecord): Promise<DeviceTransport | undefined> {
  try {
    const isInUpgradeMode = record.displayName === 'help' && record.name;
    return await (isInUpgradeMode ? createHelpObject(record) : findDeviceObject(record));
  } catch (fault) {
    reportFault(fault);
    return undefined;
  }
}

async function createHelpObject(record: DeviceRecord): Promise<DeviceTransport | undefined> {
  const Help = await helpClassLoaders[helpClassByBootName[record.name]]?.();
  return Help && new Help(record);
}

async function findDeviceObject(record: DeviceRecord): Promise<DeviceTransport | undefined> {
  for (const name of findersByType[record.type] ?? []) {
    const find = await finderLoaders[name]?.();
    const device = await find?.(record);
    if (device) return device;
  }
  return undefined;
}
