/*
 * Ties each protocol name to the kind of device its class makes and to a function that imports the
 * class. The names come from the type side, and the loader table must satisfy them, so the
 * compiler reports a name without a loader or a class of the wrong kind. Callers pick a loader by
 * name, await it and construct the result with a device record.
 */
import type { DeviceRecord } from '../../driver_link';
import type { AttachedDevice, DeviceKinds } from '../device_object';

export type DeviceClass<Device extends AttachedDevice = AttachedDevice> = new (
  record: DeviceRecord,
) => Device;

type ProtocolClasses = Record<KeyboardProtocolName, DeviceKinds['keyboard']> &
  Record<'CommonMSCH585', DeviceKinds['mouse']> &
  Record<'CommonMsPan1080' | 'CommonMs8KPan1080', DeviceKinds['mousePan1080']> &
  Record<ReceiverProtocolName, DeviceKinds['dongle']> &
  Record<'commonAudio', DeviceKinds['audio']>;

export type ProtocolClassName = keyof ProtocolClasses;

export type ReceiverProtocolName = 'CommonDongle' | 'CommonDgCh585';

/**
 * The import inside the type is erased, so it loads nothing at run time. A new export of sub_bases
 * becomes a protocol name by itself and then needs a loader below.
 */
export type KeyboardProtocolName =
  | 'CommonKbVq5088'
  | keyof typeof import('../main_keyboard/sub_bases')
  | 'CommonKbYc500'
  | 'CommonKbYc500ReportRate';

/**
 * These classes share one module, which is evaluated once however many of them are asked for.
 */
const subBase = async <Name extends keyof typeof import('../main_keyboard/sub_bases')>(name: Name) =>
  (await import('../main_keyboard/sub_bases'))[name];

/** Loaded with the first device that needs them. */
export const protocolClassLoaders: {
  /**
   * Ties the name to its own device type, so a caller with a fixed name gets the exact class.
   */
  readonly [Name in ProtocolClassName]: () => Promise<DeviceClass<ProtocolClasses[Name]>>;
} = {
  CommonMSCH585: async () => (await import('../mouse/common_ms_ch585')).CommonMSCH585,
  CommonMsPan1080: async () => (await import('../mouse/common_ms_pan1080')).CommonMsPan1080,
  CommonMs8KPan1080: async () => (await import('../mouse/common_ms_pan1080')).CommonMs8KPan1080,
  CommonDongle: async () => (await import('../receiver/common_dongle')).CommonDongle,
  CommonDgCh585: async () => (await import('../receiver/common_dg_ch585')).CommonDgCh585,
  commonAudio: async () => (await import('../headset/common_audio')).commonAudio,
  CommonKbVq5088: async () => (await import('../main_keyboard/common_kb_vq5088')).CommonKbVq5088,
  CommonKbPan1086: () => subBase('CommonKbPan1086'),
  CommonKbPrecision: () => subBase('CommonKbPrecision'),
  CommonKbSharedLayout: () => subBase('CommonKbSharedLayout'),
  CommonKbVq6602: () => subBase('CommonKbVq6602'),
  CommonKbVq6609: () => subBase('CommonKbVq6609'),
  CommonKbWangBaReset: () => subBase('CommonKbWangBaReset'),
  CommonKbYc3121V300: () => subBase('CommonKbYc3121V300'),
  CommonKbYc3123: () => subBase('CommonKbYc3123'),
  CommonKbYc500: async () => (await import('../older_keyboard/common_kb_yc500')).CommonKbYc500,
  CommonKbYc500ReportRate: async () =>
    (await import('../older_keyboard/common_kb_yc500')).CommonKbYc500ReportRate,
};
