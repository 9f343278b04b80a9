import type { DeviceRecord } from '../../driver_link';
import type { AttachedDevice } from '../device_object';
import { type ProtocolClassName, protocolClassLoaders } from './protocol_classes';

/** The protocols of devices in upgrade mode, by the name of their catalogue row. */
const protocolOfBootRow: Readonly<Record<string, ProtocolClassName>> = {
  helpVq5088: 'CommonKbVq5088',
  pan108kbrfhelp: 'CommonKbPan1086',
  helpYc3123: 'CommonKbYc3123',
  helpVq6609: 'CommonKbVq5088',
  XrlHelp: 'CommonKbYc500',
  helpMSCH585: 'CommonMSCH585',
  helpMouse8K: 'CommonMs8KPan1080',
  helpMouse: 'CommonMsPan1080',
  helpDgCH585: 'CommonDgCh585',
  helpDongle: 'CommonDongle',
};

/** For a boot loader whose device is not known, only its family. */
export async function createHelpObject(record: DeviceRecord): Promise<AttachedDevice | undefined> {
  const name = protocolOfBootRow[record.name];
  const Protocol = name && (await protocolClassLoaders[name]());
  return Protocol && new Protocol(record);
}

/** A device in upgrade mode answers no questions but takes firmware, so these three answers are fixed. */
export function answerInBootLoader(device: AttachedDevice): AttachedDevice {
  const hasNoRadio = device.deviceType.name === 'helpMSCH585';
  return Object.assign(device, {
    getDeviceIsBoot: async () => true,
    getUSBVersion: async () => 0,
    getRFVersion: async () => (hasNoRadio ? undefined : 0),
  });
}
