import type { DeviceRecord, DeviceTransport } from '../../driver_link';

export type DeviceClass = new (record: DeviceRecord) => DeviceTransport;

export type ProtocolClassName =
  | 'CommonKbVq5088'
  | 'CommonKbPan1086'
  | 'CommonKbYc3123'
  | 'CommonKbYc3121V300'
  | 'CommonKbYc500'
  | 'CommonKbLegacy'
  | 'CommonMSCH585'
  | 'CommonMsPan1080'
  | 'CommonMs8KPan1080'
  | 'CommonDongle'
  | 'CommonDgCh585';

/** Loaded with the first device that needs them. Devices of a family that is missing here are not served. */
export const protocolClassLoaders: { [Name in ProtocolClassName]?: () => Promise<DeviceClass> } = {
  CommonKbVq5088: async () => (await import('../main_keyboard/common_kb_vq5088')).CommonKbVq5088,
  CommonKbYc3123: async () => (await import('../main_keyboard/sub_bases')).CommonKbYc3123,
  CommonKbYc3121V300: async () => (await import('../main_keyboard/sub_bases')).CommonKbYc3121V300,
};
