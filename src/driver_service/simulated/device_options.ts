import { getSupportDevById } from '../../catalogue';

/** How a simulated device is attached. */
export type Connection = 'usb' | 'bt' | '24g';

export interface UsbIds {
  vid: number;
  pid: number;
}

export interface SimulatedDeviceOptions extends Partial<UsbIds> {
  /** The model id that the firmware reports. */
  id?: number;
  connect?: Connection;
  /** A second device behind the same receiver, by its model id: a mouse beside a keyboard. */
  peer?: number;
  /** The receiver's own model id, when it is one that has settings. */
  receiver?: number;
  /** In its boot loader: deaf to its usual commands. That of the wireless part comes under the device's own USB ids. */
  boot?: boolean | 'wireless';
  /** The user may not open it: every call tells why. */
  closed?: boolean;
  /** Firmware version behind the cable: 0x400 is 4.00. 0 is the usual one of the device's family. */
  version?: number;
  /** Firmware version of the wireless part. */
  radioVersion?: number;
  /** In percent. */
  battery?: number;
}

const bootLoader: UsbIds = { vid: 0x3151, pid: 0x502a };
const wireless: Record<string, UsbIds> = {
  bt: { vid: 0x3151, pid: 0x5027 },
  '24g': { vid: 0x3151, pid: 0x4011 },
};

export function withDefaults(options: SimulatedDeviceOptions): Required<SimulatedDeviceOptions> {
  const all = {
    id: 2116,
    connect: 'usb' as const,
    peer: 0,
    receiver: 0,
    boot: false as boolean | 'wireless',
    closed: false,
    version: 0,
    radioVersion: 0,
    battery: 100,
    ...options,
  };
  const { vid, pid } = usbIdsOf(all);
  return { ...all, vid: options.vid ?? vid, pid: options.pid ?? pid };
}

function usbIdsOf({ id, connect, receiver, boot }: SimulatedDeviceOptions): UsbIds {
  if (boot === true) return bootLoader;
  const attached = connect === 'usb' ? id : receiver;
  return getSupportDevById(attached!) ?? wireless[connect!] ?? { vid: 0x3151, pid: 0x5030 };
}
