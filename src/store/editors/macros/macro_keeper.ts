import { inTurn } from '../../../common';
import type { UiMacro } from '../../../devices';
import type { AppStore } from '../../app_store_shape';
import { type KeptMacro, MacroDbStore } from './macro_db_store';
import {
  type DamagedMacro,
  describeUnreadable,
  readStoredMacros,
  type StoredMacros,
  writeStoredMacros,
} from './macro_storage';

/**
 * Keeps the list of this page in step with the other pages of the browser and with the driver service, by one rule:
 * what one side lacks is added there, of two versions the one saved last stays, and a deleted macro stays away.
 * Steps that the user has changed here and not yet saved are never replaced.
 */
export function createMacroKeeper(store: AppStore) {
  /** The macros as this page last saved or took them up. */
  const held = new Map<string, { savedAt: number; text: string }>();
  const heldSince = (id: string) => held.get(id)?.savedAt ?? 0;
  const hold = (macro: UiMacro, savedAt: number) =>
    held.set(macro.id, { savedAt, text: JSON.stringify(macro) });
  const isBeingChanged = (macro: UiMacro) => held.get(macro.id)?.text !== JSON.stringify(macro);

  const isListed = (id: string) => store.宏列表.some((macro) => macro.id === id);

  function takeUp(macro: UiMacro, savedAt: number) {
    const own = store.宏列表.find(({ id }) => id === macro.id);
    if (own && (savedAt <= heldSince(macro.id) || isBeingChanged(own))) return;
    // The editor and the remap panels hold the entry itself.
    if (own) Object.assign(own, macro);
    else store.宏列表 = [...store.宏列表, macro];
    hold(own ?? macro, savedAt);
  }

  function takeUpStored({ macros, savedAt, deletedAt }: StoredMacros) {
    const isGone = ({ id }: UiMacro) => isDeleted(deletedAt, id, heldSince(id));
    store.宏列表 = store.宏列表.filter((macro) => !isGone(macro) || isBeingChanged(macro));
    for (const macro of macros) {
      const { [macro.id]: time = 0 } = savedAt;
      if (!isDeleted(deletedAt, macro.id, time)) takeUp(macro, time);
    }
  }

  /** The list as it goes to the storage, where another page may have saved a macro that is being changed here. */
  function writeList(stored: StoredMacros): boolean {
    const newest = ({ id }: UiMacro) =>
      (stored.savedAt[id] ?? 0) > heldSince(id) ? stored.macros.find((other) => other.id === id) : undefined;
    const newestTime = (id: string) => Math.max(stored.savedAt[id] ?? 0, heldSince(id));
    const listed = store.宏列表.filter(({ id }) => !isDeleted(stored.deletedAt, id, newestTime(id)));
    const savedAt = listed.map(({ id }) => [id, newestTime(id)]);
    const isKept = (entry: unknown) => !isDeleted(stored.deletedAt, describeUnreadable(entry).id, 0);
    return writeStoredMacros({
      ...stored,
      unreadable: stored.unreadable.filter(isKept),
      macros: listed.map((macro) => newest(macro) ?? macro),
      savedAt: Object.fromEntries(savedAt),
    });
  }

  /** A clock that was set back must not make the newest step the older one. */
  const timeAfter = ({ savedAt, deletedAt }: StoredMacros, id: string) =>
    Math.max(Date.now(), ...[heldSince(id), savedAt[id] ?? 0, deletedAt[id] ?? 0].map((time) => time + 1));

  function saveToService(macro: UiMacro): Promise<boolean> {
    if (!heldSince(macro.id)) hold(macro, Date.now());
    const savedAt = heldSince(macro.id);
    return MacroDbStore.saveLocalStorageMacroToIotDb(macro, '', savedAt, store.getCurrentDeviceId());
  }

  return {
    isBeingChanged,

    /** The list at the start of the page. */
    restore(): Pick<AppStore, '宏列表' | 'damagedMacros'> {
      const { macros, unreadable, savedAt } = readStoredMacros();
      for (const macro of macros) hold(macro, savedAt[macro.id] ?? 0);
      return { 宏列表: macros, damagedMacros: unreadable.map(describeUnreadable) };
    },

    /** Stores the list with this macro as the newest version. False when the browser has no room left. */
    save(macro: UiMacro): boolean {
      const stored = readStoredMacros();
      hold(macro, timeAfter(stored, macro.id));
      takeUpStored(stored);
      return writeList(stored);
    },

    saveToService,

    remove(macro: UiMacro | DamagedMacro): void {
      store.宏列表 = store.宏列表.filter((other) => other !== macro);
      store.damagedMacros = store.damagedMacros.filter((other) => other !== macro);
      const stored = readStoredMacros();
      const savedAt = 'savedAt' in macro ? macro.savedAt : 0;
      stored.deletedAt[macro.id] = Math.max(timeAfter(stored, macro.id), savedAt);
      takeUpStored(stored);
      writeList(stored);
    },

    /** Reading needs no device, writing waits for one. True when copies of deleted macros have gone. */
    meetService: () => inTurn('macros', meetService),
  };

  async function meetService(): Promise<boolean> {
    const kept = await MacroDbStore.getAllMacros();
    if (!kept) return false;
    const deletedThere = await MacroDbStore.getDeletions();
    // The user has gone on meanwhile: from here to the new list nothing may wait.
    const stored = readStoredMacros();
    const hasNews = deletedThere && addDeletions(stored, deletedThere);
    const isGone = (id: string, time: number) => isDeleted(stored.deletedAt, id, time);
    const savedThere = new Map<string, number>();
    const left: Promise<boolean>[] = [];
    takeUpStored(stored);
    for (const { item, macro } of kept.toSorted((a, b) => a.item.create_at - b.item.create_at)) {
      if ([String(item.id), macro?.id ?? ''].some((id) => isGone(id, item.create_at))) {
        left.push(MacroDbStore.deleteItem(item));
      } else if (macro) {
        takeUp(macro, item.create_at);
        savedThere.set(macro.id, Math.max(item.create_at, savedThere.get(macro.id) ?? 0));
      } else {
        // What cannot be read may be worth more than what would take its place.
        savedThere.set(String(item.id), Number.POSITIVE_INFINITY);
      }
    }
    writeList(stored);
    store.damagedMacros = damagedMacros(stored, kept).filter(({ id }) => !isGone(id, 0) && !isListed(id));
    const missing = store.宏列表.filter(({ id }) => {
      const time = heldSince(id);
      return !isGone(id, time) && (savedThere.get(id) ?? -1) < time;
    });
    if (hasNews) await MacroDbStore.saveDeletions(stored.deletedAt);
    if (store.getCurrentDeviceId())
      for (const macro of missing) if (isListed(macro.id)) await saveToService(macro);
    return left.length > 0 && (await Promise.all(left)).every(Boolean);
  }
}

const isDeleted = (deletedAt: Record<string, number>, id: string, savedAt: number) =>
  (deletedAt[id] ?? -1) >= savedAt;

/** What the browser or the service holds and nobody can open, each once. */
function damagedMacros({ unreadable }: StoredMacros, kept: readonly KeptMacro[]): DamagedMacro[] {
  const there = kept
    .filter(({ macro }) => !macro)
    .map(({ item }) => ({ id: String(item.id), name: item.title, savedAt: item.create_at }));
  const all = [...unreadable.map(describeUnreadable), ...there];
  return [...new Map(all.map((macro) => [macro.id, macro])).values()];
}

/**
 * Each browser on this computer learns what was deleted in another one, or it would bring it back. True when this one
 * knows more than was told there.
 */
function addDeletions(stored: StoredMacros, there: Record<string, number>): boolean {
  const own = Object.entries(stored.deletedAt);
  const news = own.filter(([id, time]) => time > (there[id] ?? 0));
  stored.deletedAt = { ...stored.deletedAt, ...there, ...Object.fromEntries(news) };
  return news.length > 0;
}
