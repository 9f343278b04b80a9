declare global {
  interface ImportMetaEnv {
    readonly VITE_COMMUNITY_API_URL?: string;
    readonly VITE_COMMUNITY_FILES_URL?: string;
    readonly VITE_UPDATE_API_URL?: string;
    readonly VITE_UPDATE_FILES_URL?: string;
    readonly VITE_ACCOUNT_API_URL?: string;
  }
}

/** Whole addresses, with scheme, port and path; a build without one asks nobody. */
export const bitImageApiBase = import.meta.env?.VITE_COMMUNITY_API_URL ?? '';
export const bitImageDownloadBase = import.meta.env?.VITE_COMMUNITY_FILES_URL ?? '';
export const updateApiBase = import.meta.env?.VITE_UPDATE_API_URL ?? '';
export const fileDownloadBase = import.meta.env?.VITE_UPDATE_FILES_URL ?? '';
export const userApiBase = import.meta.env?.VITE_ACCOUNT_API_URL ?? '';
