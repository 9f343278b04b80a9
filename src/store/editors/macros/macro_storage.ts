import { LocalStorageUtil, WebLoaclKey } from '../../../common';
import type { UiMacro } from '../../../devices';
import { readMacro } from './read_macro';

/** What the pages of this browser share of the macros. */
export interface StoredMacros {
  macros: UiMacro[];
  /** Entries that this program cannot read. They keep their place in the storage: another version may. */
  unreadable: unknown[];
  /** Milliseconds since 1970, by macro id. */
  savedAt: Record<string, number>;
  /** Milliseconds since 1970, by the id of a macro that must not come back unless it was saved later. */
  deletedAt: Record<string, number>;
}

type History = Pick<StoredMacros, 'savedAt' | 'deletedAt'> & {
  /** Ids without their times, as they were stored at first. */
  deleted: string[];
};

/** A stored macro that cannot be opened. Its owner sees that it is there, and may delete it. */
export interface DamagedMacro {
  id: string;
  name: string;
  /** Milliseconds since 1970, where that is known. */
  savedAt: number;
}

export function describeUnreadable(entry: unknown): DamagedMacro {
  const { id, localId, name } = Object(entry) as Record<string, unknown>;
  const text = String(id ?? localId ?? JSON.stringify(entry));
  return { id: text, name: typeof name === 'string' ? name : '', savedAt: 0 };
}

export function readStoredMacros(): StoredMacros {
  const list = LocalStorageUtil.getLocalStorage<unknown[]>(WebLoaclKey.ALL_MACROS);
  const history = LocalStorageUtil.getLocalStorage<Partial<History>>(WebLoaclKey.MACRO_HISTORY);
  const savedAt = history?.savedAt ?? {};
  const deletedAt = history?.deletedAt ?? timesOf(history?.deleted ?? []);
  const stored: StoredMacros = { macros: [], unreadable: [], savedAt, deletedAt };
  for (const entry of Array.isArray(list) ? list : []) {
    const macro = readMacro(entry);
    if (macro) stored.macros.push(macro);
    else stored.unreadable.push(entry);
  }
  return stored;
}

const timesOf = (deleted: string[]) => Object.fromEntries(deleted.map((id) => [id, Date.now()]));

/** False when the storage is full. */
export function writeStoredMacros({ macros, unreadable, savedAt, deletedAt }: StoredMacros): boolean {
  try {
    LocalStorageUtil.setLocalStorage(WebLoaclKey.ALL_MACROS, [...macros, ...unreadable]);
    LocalStorageUtil.setLocalStorage(WebLoaclKey.MACRO_HISTORY, { savedAt, deletedAt });
    return true;
  } catch {
    return false;
  }
}
