import { furtherFirmwareParts, UpdateApi } from '../../cloud';
import type { AppStore } from '../app_store_shape';
import type { FirmwareFile } from '../device_state/other_settings';

export interface Firmware {
  /** One line with the model id and the version of every part. */
  getFirmwareVersionDisplayStringFromDevice(): string;
  getFirmwareVersionFromServer(): Promise<string | undefined>;
  /** The images that are newer than what the device runs. */
  getFirmwareUpgradeListFromServer(): Promise<FirmwareFile[] | undefined>;
}

const rfLabels: Record<string, string> = { keyboard: 'KeyboardV', mouse: 'MouseV', dongle: 'DongleV' };
const partLabels: Record<string, string> = { usb: 'V', nordic: 'NordicV', oled: 'OLEDV', mled: 'MLEDV' };

/** A part of the server's version text carries its version as decimal digits that are read as hexadecimal. */
const isNewer = (part: string, installed: number | undefined) =>
  installed !== undefined && Number.parseInt(part.replace(/\D/g, ''), 16) > installed;

export const createFirmware = (store: AppStore): Firmware => ({
  getFirmwareVersionDisplayStringFromDevice() {
    const { id, type = '', isBoot, version = {} } = store.getCurrentDevice().deviceType;
    if (!id || isBoot) return '';
    const parts = [`ID${id}`];
    for (const [part, number] of Object.entries(version)) {
      const label = part === 'rf' ? rfLabels[type] : partLabels[part];
      if (!number || !label) continue;
      const isDecimal = part === 'rf' && type === 'dongle';
      parts.push(label + (number as number).toString(isDecimal ? 10 : 16));
    }
    return parts.join('_').toUpperCase();
  },

  async getFirmwareVersionFromServer() {
    const id = store.getCurrentDeviceId();
    if (id === undefined) return undefined;
    const answer = await UpdateApi.getFwVersion(id);
    return answer.errCode === 0 ? answer.data?.version_str : undefined;
  },

  async getFirmwareUpgradeListFromServer() {
    const { id, connect, version = {} } = store.getCurrentDevice().deviceType;
    if (!id || connect !== 'usb') return undefined;
    const { errCode, data } = await UpdateApi.getFwVersion(id);
    if (errCode !== 0 || !data?.version_str) return undefined;
    const files = await UpdateApi.downloadAllDevUpgradeFile(data);
    if (!files?.fw) return undefined;

    const [mainPart = '', ...otherParts] = data.version_str.split('_');
    const newer: FirmwareFile[] = isNewer(mainPart, version.usb) ? [{ method: 'usb', file: files.fw }] : [];
    for (const part of otherParts) {
      for (const { method, tag, file: name } of furtherFirmwareParts) {
        const file = files[name];
        if (file && part.includes(tag) && isNewer(part, version[method])) newer.push({ method, file });
      }
    }
    return newer.length > 0 ? newer : undefined;
  },
});
