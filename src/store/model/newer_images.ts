import { type FirmwareFiles, furtherFirmwareParts, versionParts } from '../../cloud';
import type { DeviceRecord } from '../../driver_link';
import type { FirmwareFile } from '../device_state/other_settings';

/**
 * The images that are newer than what the device runs. It keeps its versions as numbers whose hexadecimal digits are
 * those of the server's text; `untold` stands for one that it does not tell.
 */
export function newerImages(
  { type, version = {} }: Partial<DeviceRecord>,
  versions: string,
  files: FirmwareFiles,
  untold: number,
): FirmwareFile[] {
  const isNewReceiver = type === 'dongle' && ((version.usb ?? 0) > 200 || (version.rf ?? 0) > 200);
  const isNewer = (part: string, method: FirmwareFile['method']) => {
    const isDecimal = isNewReceiver && (method === 'usb' || method === 'rf');
    return Number.parseInt(part.replace(/\D/g, ''), isDecimal ? 10 : 16) > (version[method] ?? untold);
  };
  const [main = '', ...others] = versionParts(versions);
  const newer: FirmwareFile[] = [];
  if (files.fw && isNewer(main, 'usb')) newer.push({ method: 'usb', file: files.fw });
  for (const part of others) {
    for (const { method, tag, file: name } of furtherFirmwareParts) {
      const file = files[name];
      if (file && part.includes(tag) && isNewer(part, method)) newer.push({ method, file });
    }
  }
  return newer;
}
