import { type CallFamily, inEnvelope, refusal } from './server';

export interface Release {
  version_str: string;
  lowest_app_version_str?: string;
  file_path: string;
}

export interface ProgramRelease {
  version_str: string;
  /** The oldest program that can still update itself. */
  lowest_version_str: string;
  file_path: string;
}

export interface DriverRelease {
  iot_driver_version_str: string;
  file_path: string;
}

/** What the update server offers; it may change while the server runs. */
export interface Releases {
  /** by model id */
  firmware: Record<number, Release>;
  /** by company */
  programs?: Record<string, ProgramRelease>;
  /** by system, "win" or "mac" */
  drivers?: Record<string, DriverRelease>;
  /** packages by their paths */
  files: Record<string, Uint8Array>;
}

const downloads = '/download/';

export const updateCalls =
  (releases: Releases): CallFamily =>
  (path, body) => {
    const asked = () => JSON.parse(new TextDecoder().decode(body));
    if (path === '/api/v2/get_fw_version') return newest(releases.firmware[asked().dev_id]);
    if (path === '/api/v2/get_app_version') return newest(releases.programs?.[asked().company]);
    if (path === '/api/v2/get_iot_version') return newest(releases.drivers?.[asked().sys_type]);
    if (!path.startsWith(downloads)) return undefined;
    const file = releases.files[decodeURIComponent(path.slice(downloads.length))];
    return file && { status: 200, body: file };
  };

const newest = (release: object | undefined) => (release ? inEnvelope(release) : refusal(1, 'not found'));
