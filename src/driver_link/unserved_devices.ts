import { bootModeHidFilters } from '../catalogue';
import { idQuery } from './answers';
import type { DeviceRecord } from './device_records';
import { CheckSumType } from './gen/driver';
import { sendRawMsg } from './report_calls';

/** A device that is attached and cannot be used, with what the user has to know. */
export interface UnservedDevice {
  /** Its product name, or its USB ids where the program does not know it. */
  name: string;
  /** It has not told its model: the driver service may not open it, or it is silent, or still starts. */
  isMute?: boolean;
  /** It does not even take a question. */
  isSilent?: boolean;
  /** What the user can run in a terminal to be allowed to open it. */
  commands?: string[];
}

/** By device key. */
export const unservedDevices = new Map<string, UnservedDevice>();

interface UsbIds {
  vid: number;
  pid: number;
}

export const usbName = ({ vid, pid }: UsbIds) =>
  [vid, pid].map((id) => id.toString(16).padStart(4, '0')).join(':');

/** For a device of a known model that no class serves. In upgrade mode it has no name of its own. */
export function noteUnserved(key: string, record: DeviceRecord): void {
  const { displayName } = record;
  unservedDevices.set(key, { name: displayName === 'help' ? usbName(record) : displayName });
}

export async function explainMuteDevice(key: string, { addr, ...ids }: UsbIds & { addr: string }) {
  const device: UnservedDevice = { name: usbName(ids), isMute: true };
  unservedDevices.set(key, device);
  const refusal = await refusalOf(addr);
  device.isSilent = refusal !== '';
  device.commands = commandsIn(refusal);
}

/** The driver service answers a call to a device that cannot be used with the reason. */
const refusalOf = (addr: string): Promise<string> =>
  sendRawMsg([idQuery], addr, CheckSumType.Bit7).then(
    () => '',
    (error: Error) => error.message,
  );

/** What there is to do stands on further lines. */
const commandsIn = (refusal: string) => refusal.split('\n').slice(1);

/** The command without which the driver service finds no real device; nothing while the service is out of reach. */
export async function commandsForFinding(): Promise<string[] | undefined> {
  const refusal = await refusalOf('no device');
  return refusal === '' ? undefined : commandsIn(refusal);
}

/**
 * The commands without which the user could not open the boot loader of a device, which comes to the same place with
 * other USB ids. Which ones is known to few, so he needs the right to those of every maker.
 */
export async function commandsForBootLoader({ devAddr }: Partial<DeviceRecord>): Promise<string[]> {
  const makers = new Map(bootModeHidFilters.map((ids) => [ids.vid, ids]));
  for (const { vid, pid } of makers.values()) {
    const [vendor, product] = usbName({ vid, pid }).toUpperCase().split(':');
    const address = String(devAddr).replace(/VID_\w{4}&PID_\w{4}/, `VID_${vendor}&PID_${product}`);
    const commands = address === devAddr ? [] : commandsIn(await refusalOf(address));
    if (commands.length > 0) return commands;
  }
  return [];
}
