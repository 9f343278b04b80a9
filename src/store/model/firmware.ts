/*
 * Shows which firmware the current device runs and finds out what the server has for it. The
 * version line comes from the device's record alone; the upgrade list asks the server for its
 * version text, downloads the images and leaves the comparison to `newerImages`. Failure answers
 * and an empty result both end as undefined.
 */
import { UpdateApi } from '../../cloud';
import type { AppStore } from '../app_store_shape';
import type { FirmwareFile } from '../device_state/other_settings';
import { newerImages } from './newer_images';

export interface Firmware {
  /** One line with the model id and the version of every part. */
  getFirmwareVersionDisplayStringFromDevice(): string;
  getFirmwareVersionFromServer(): Promise<string | undefined>;
  /** The images that are newer than what the device runs. */
  getFirmwareUpgradeListFromServer(): Promise<FirmwareFile[] | undefined>;
}

const rfLabels: Record<string, string> = { keyboard: 'KeyboardV', mouse: 'MouseV', dongle: 'DongleV' };
const partLabels: Record<string, string> = { usb: 'V', nordic: 'NordicV', oled: 'OLEDV', mled: 'MLEDV' };

export const createFirmware = (store: AppStore): Firmware => ({
  getFirmwareVersionDisplayStringFromDevice() {
    const { id, type = '', isBoot, version = {} } = store.getCurrentDevice().deviceType;
    if (!id || isBoot) return '';
    const parts = [`ID${id}`];
    for (const [part, number] of Object.entries(version)) {
      // The RF part is labelled by the kind of device, the others by their own name.
      const label = part === 'rf' ? rfLabels[type] : partLabels[part];
      // Parts with version 0, or without a label here, are left out.
      if (!number || !label) continue;
      // 0x105 is shown as 105, but a receiver's RF version 260 as 260.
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
    const { deviceType } = store.getCurrentDevice();
    const { id, connect } = deviceType;
    if (!id || connect !== 'usb') return undefined;
    const { errCode, data } = await UpdateApi.getFwVersion(id);
    if (errCode !== 0 || !data?.version_str) return undefined;
    const files = await UpdateApi.downloadAllDevUpgradeFile(data);
    if (!files?.fw) return undefined;

    // No number exceeds infinity, so a part whose version the device does not tell is never
    // offered an image.
    const newer = newerImages(deviceType, data.version_str, files, Number.POSITIVE_INFINITY);
    return newer.length > 0 ? newer : undefined;
  },
});
