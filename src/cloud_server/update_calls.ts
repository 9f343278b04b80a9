import { type CallFamily, inEnvelope, refusal } from './server';

export interface Release {
  version_str: string;
  lowest_app_version_str?: string;
  file_path: string;
}

/** What the update server offers; it may change while the server runs. */
export interface Releases {
  /** by model id */
  firmware: Record<number, Release>;
  /** packages by their paths */
  files: Record<string, Uint8Array>;
}

const downloads = '/download/';

export const updateCalls =
  (releases: Releases): CallFamily =>
  (path, body) => {
    if (path === '/api/v2/get_fw_version') {
      const { dev_id } = JSON.parse(new TextDecoder().decode(body));
      const release = releases.firmware[dev_id];
      return release ? inEnvelope(release) : refusal(1, 'not found');
    }
    if (!path.startsWith(downloads)) return undefined;
    const file = releases.files[decodeURIComponent(path.slice(downloads.length))];
    return file && { status: 200, body: file };
  };
