import { cloudCompany } from '../../../catalogue';
import { idToWidthAndHeight, ScreenTypeTag } from '../../../cloud';
import { inTurn } from '../../../common';
import type { UiMacro } from '../../../devices';
import { DBPATH, DriverDb, type ImageLikeItem, ItemStore } from '../../../driver_link';
import { modelInUse } from '../../model_in_use';
import { MacroShareCodec } from './macro_share_codec';
import { readMacro } from './read_macro';

const stores = [DBPATH.MACRO, DBPATH.MACRO_BUFFER] as const;

/** Not among the macros: other versions of this program would take it for one. */
const deletions = 'deleted_macros';

/** Writes of one work must not mix. */
const whenFree = <Result>(work: () => Promise<Result>) => inTurn(`stores/${DBPATH.MACRO}`, work);

export interface KeptMacro {
  item: Pick<ImageLikeItem, 'id' | 'create_at' | 'title'>;
  /** Nothing where this program cannot read it. */
  macro?: UiMacro;
}

/** The driver service's copies of the user's macros. Nothing here ever rejects. */
export const MacroDbStore = {
  /** Whatever brand they were saved under: a macro plays on every device. */
  getAllImageLikeMacroItemsFromIotDb: (): Promise<ImageLikeItem[]> =>
    ItemStore.getItemsOfAllBrands(...stores),

  /** Nothing when the service does not tell. */
  async getAllMacros(): Promise<KeptMacro[] | undefined> {
    const ids = await DriverDb.getAllKeysFromDb<string>(DBPATH.MACRO);
    if (!ids) return undefined;
    const items = await MacroDbStore.getAllImageLikeMacroItemsFromIotDb();
    const read = await Promise.all(
      items.map(async (item) => ({ item, macro: readMacro(await MacroShareCodec.decodeBuffer(item.data)) })),
    );
    const unread = ids.filter((id) => !items.some((item) => item.id === id));
    return [...read, ...unread.map((id) => ({ item: { id, create_at: 0, title: '' } }))];
  },

  /** For a device of that model. `savedAt` is in milliseconds since 1970. */
  async saveLocalStorageMacroToIotDb(
    macro: UiMacro,
    description = '',
    savedAt = Date.now(),
    modelId = modelInUse(),
  ): Promise<boolean> {
    if (!modelId || !macro.id) return false;
    const item = {
      id: macro.id,
      title: macro.name,
      describe: description,
      screen_type: ScreenTypeTag.macro,
      create_at: savedAt,
      company: cloudCompany,
      data: await MacroShareCodec.encodeBuffer(macro),
      ...idToWidthAndHeight(modelId),
    };
    return whenFree(() => ItemStore.saveItemToDb(item, ...stores));
  },

  /** The item that holds this macro, by either's id. */
  async getIotDbMacroIdByLocalStorageMacroId(id: string): Promise<string | undefined> {
    const kept = await MacroDbStore.getAllMacros();
    return kept?.findLast(({ item, macro }) => item.id === id || macro?.id === id)?.item.id;
  },

  /** When macros were deleted, by id. Nothing when the service does not tell. */
  async getDeletions(): Promise<Record<string, number> | undefined> {
    const ids = await DriverDb.getAllKeysFromDb<string>(DBPATH.USER);
    if (!ids?.includes(deletions)) return ids && {};
    return DriverDb.getItemFromDb<Record<string, number>>(DBPATH.USER, deletions);
  },
  saveDeletions: (times: Record<string, number>): Promise<boolean> =>
    DriverDb.insertDb(DBPATH.USER, deletions, times),

  deleteItem: (item: Pick<ImageLikeItem, 'id'>): Promise<boolean> =>
    whenFree(() => ItemStore.deleteItem(item, ...stores)),
};
