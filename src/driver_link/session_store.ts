import { LocalStorageUtil, WebLoaclKey } from '../common';
import { DBPATH, DriverDb } from './driver_db';

export interface SessionUser {
  id: number;
  name: string;
  gender: string;
  email: string;
  company: string;
}

/** Where the system keeps secrets of the person who is logged in. Each call may reject. */
export interface CredentialStore {
  /** The user may be asked for a password before he gets a secret, but not to find out whether there is one. */
  has(entry: string): Promise<boolean>;
  get(entry: string): Promise<string | undefined>;
  set(entry: string, secret: string): Promise<void>;
  delete(entry: string): Promise<void>;
}

let credentials: CredentialStore | undefined;

/** The desktop program has one and registers it. */
export function registerCredentialStore(store: CredentialStore): void {
  credentials = store;
}

const userKey = 'session_user';
const pathEntry = 'user_session_path';

/** The session texts for which the system has no safe place. They end with the page. */
let textsInMemory: string[] = [];

/**
 * The user who is signed in, and the text that proves it to the cloud. Nothing here ever rejects. The user of a browser
 * stands where its cookies are: the desktop program and other browsers on this computer have users of their own.
 */
export const SessionStore = {
  /** One user or none. */
  async getSessionUser(): Promise<SessionUser[]> {
    const users = credentials
      ? await DriverDb.getItemFromDb<SessionUser[]>(DBPATH.USER, userKey)
      : LocalStorageUtil.getLocalStorage<SessionUser[]>(WebLoaclKey.SESSION_USER);
    return Array.isArray(users) ? users : [];
  },

  async setSessionUser(users: SessionUser[]): Promise<boolean> {
    if (credentials) return DriverDb.insertDb(DBPATH.USER, userKey, users);
    return LocalStorageUtil.rememberInLocalStorage(WebLoaclKey.SESSION_USER, users);
  },

  async deleteSessionUser(): Promise<boolean> {
    if (credentials) return DriverDb.deleteItemFromDb(DBPATH.USER, userKey);
    LocalStorageUtil.removeLocalStorage(WebLoaclKey.SESSION_USER);
    return true;
  },

  async hasUserSessionPath(): Promise<boolean> {
    if (textsInMemory.length > 0) return true;
    return (await credentials?.has(pathEntry).catch(() => false)) ?? false;
  },

  /** One text or none. */
  async getUserSessionPath(): Promise<string[]> {
    if (textsInMemory.length > 0) return textsInMemory;
    try {
      const texts: unknown = JSON.parse((await credentials?.get(pathEntry)) ?? '[]');
      return Array.isArray(texts) ? texts : [];
    } catch {
      return [];
    }
  },

  async setUserSessionPath(texts: string[]): Promise<boolean> {
    const isKept = await wasDone(credentials?.set(pathEntry, JSON.stringify(texts)));
    textsInMemory = isKept ? [] : texts;
    return true;
  },

  async deleteUserSessionPath(): Promise<boolean> {
    textsInMemory = [];
    return !credentials || wasDone(credentials.delete(pathEntry));
  },
};

async function wasDone(call: Promise<void> | undefined): Promise<boolean> {
  if (!call) return false;
  return call.then(
    () => true,
    () => false,
  );
}
