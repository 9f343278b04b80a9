/** How a simulated keyboard is attached. */
export type Connection = 'usb' | 'bt' | '24g';

export interface SimulatedDeviceOptions {
  /** The model id that the firmware reports. */
  id?: number;
  connect?: Connection;
  /** In its boot loader: listed, but deaf to every command of the keyboard. */
  boot?: boolean;
  vid?: number;
  pid?: number;
  /** Firmware version behind the cable: 0x400 is 4.00. */
  version?: number;
  /** Firmware version of the wireless part. */
  radioVersion?: number;
  /** In percent. */
  battery?: number;
}

/** The USB ids under which such a device shows itself unless it is told otherwise. */
const usbIds: Record<Connection | 'boot', [vid: number, pid: number]> = {
  usb: [0x3151, 0x5030],
  bt: [0x3151, 0x5027],
  '24g': [0x3151, 0x4011],
  boot: [0x3151, 0x502a],
};

export function withDefaults(options: SimulatedDeviceOptions): Required<SimulatedDeviceOptions> {
  const connect = options.connect ?? 'usb';
  const [vid, pid] = usbIds[options.boot ? 'boot' : connect];
  return {
    id: 2116,
    boot: false,
    vid,
    pid,
    version: 0x400,
    radioVersion: 0,
    battery: 100,
    ...options,
    connect,
  };
}
