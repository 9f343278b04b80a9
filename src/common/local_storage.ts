import { reportFault } from './report_fault';

/** Keys of the page's local storage whose values are JSON text. */
export enum WebLoaclKey {
  /** Boolean: a browser page talks to the driver service instead of the browser's own HID access. */
  IOTSwitch = 'IOTSwitch',
  ALL_MACROS = 'ALL_MACROS',
  /** When each macro was saved last, and which were deleted. */
  MACRO_HISTORY = 'MACRO_HISTORY',
  /** Who is signed in with the cookies of this browser. */
  SESSION_USER = 'SESSION_USER',
  /** Milliseconds since 1970. */
  DISABLE_DOWNLOAD_IOT_PROMPT_TIME = 'DISABLE_DOWNLOAD_IOT_PROMPT_TIME',
  /** Devices that were sent new firmware and have not come back yet. */
  BEGUN_UPGRADES = 'BEGUN_UPGRADES',
}

export const LocalStorageUtil = {
  /** Nothing when the value is missing or no JSON. */
  getLocalStorage<Value>(key: string): Value | undefined {
    try {
      return JSON.parse(localStorage.getItem(key) ?? 'null') ?? undefined;
    } catch {
      return undefined;
    }
  },

  /** Throws when the storage is full, so that nobody takes a lost value for a stored one. */
  setLocalStorage(key: string, value: unknown): void {
    localStorage.setItem(key, JSON.stringify(value));
  },

  /** For what the program can do without. False when the storage is full: nobody else has to know. */
  rememberInLocalStorage(key: string, value: unknown): boolean {
    try {
      LocalStorageUtil.setLocalStorage(key, value);
      return true;
    } catch (fault) {
      reportFault(fault);
      return false;
    }
  },

  removeLocalStorage(key: string): void {
    localStorage.removeItem(key);
  },
};
