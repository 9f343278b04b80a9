import { reportFault } from '../common';
import { type FirmwareFiles, largestPackage, unpackFirmware } from './firmware_package';
import { type ApiResult, downloadFile, postUpdateApi } from './requests';
import { fileDownloadBase } from './settings';

export interface AppVersionInfo {
  version_str: string;
  /** The oldest program that can still update itself. */
  lowest_version_str: string;
  /** A whole address, or a path on the update server. */
  file_path: string;
}

export interface FirmwareVersionInfo {
  /** The parts of the device, joined by "_": the main version first. */
  version_str: string;
  /** The oldest program that can install it. */
  lowest_app_version_str?: string;
  file_path: string;
}

export interface IotVersionInfo {
  iot_driver_version_str: string;
  file_path: string;
}

/** Replaces the installed program, and the driver service when a package of it is named. */
type UpgradeSoftware = (
  system: 'win' | 'mac',
  programPath: string,
  driver: { path: string; serverVersion: string } | undefined,
  onProgress: (fraction: number) => void,
) => Promise<boolean>;

let upgradeProgram: UpgradeSoftware = async () => false;

/** A page cannot replace a program; the desktop program registers how it does. */
export function registerProgramUpdater(upgrade: UpgradeSoftware): void {
  upgradeProgram = upgrade;
}

/** A field that the server leaves out, or sends as null, is an empty text. */
async function askForVersion<Info>(
  path: string,
  body: object,
  fields: readonly (keyof Info)[],
): Promise<ApiResult<Info>> {
  const answer = await postUpdateApi<Partial<Info> | null>(path, body);
  const { data } = answer;
  if (!data) return { ...answer, data: undefined };
  const told = fields.map((field) => [field, typeof data[field] === 'string' ? data[field] : '']);
  return { ...answer, data: Object.fromEntries(told) };
}

/** Knows the newest versions of the program, of the driver service and of every device's firmware. */
export const UpdateApi = {
  getAppVersion: (company: string) =>
    askForVersion<AppVersionInfo>('/get_app_version', { company }, [
      'version_str',
      'lowest_version_str',
      'file_path',
    ]),
  getFwVersion: (deviceId: number) =>
    askForVersion<FirmwareVersionInfo>('/get_fw_version', { dev_id: deviceId }, [
      'version_str',
      'lowest_app_version_str',
      'file_path',
    ]),
  getIotVersion: (system: 'win' | 'mac') =>
    askForVersion<IotVersionInfo>('/get_iot_version', { sys_type: system }, [
      'iot_driver_version_str',
      'file_path',
    ]),

  /** False when the old program stays. */
  upgradeSoftware: (...request: Parameters<UpgradeSoftware>): Promise<boolean> =>
    upgradeProgram(...request).catch(() => false),

  /** Nothing when the package does not come whole. */
  async downloadAllDevUpgradeFile(info: FirmwareVersionInfo): Promise<FirmwareFiles | undefined> {
    const address = fileDownloadBase && `${fileDownloadBase}/${info.file_path}`;
    const { data } = await downloadFile(address, undefined, largestPackage);
    if (!data) return undefined;
    try {
      return await unpackFirmware(data, info.version_str);
    } catch (fault) {
      reportFault(fault);
      return undefined;
    }
  },
} satisfies Record<string, (...args: never[]) => Promise<ApiResult | FirmwareFiles | boolean | undefined>>;
