import { isDesktopShell } from '../common';
import { DBPATH, DriverDb } from './driver_db';

/** A saved work: a screen picture, a light effect, a key configuration or a macro. */
export interface ImageLikeItem {
  id: string;
  title: string;
  describe?: string;
  /** Tells the kind, possibly followed by ":" and a company. */
  screen_type: string;
  /** Milliseconds since 1970; downloaded macros have seconds. */
  create_at: number;
  company: string;
  /** Raw-deflated; what is in it depends on the kind. */
  data: Uint8Array;
  width: number;
  height: number;
}

/** Works that were made in a browser. */
const webCompany = 'plx-web';

let readCurrentCompany: () => string | undefined = () => undefined;

/** The current device is known in a higher room, which registers how to ask for its brand. */
export function registerCompanyReader(read: () => string | undefined): void {
  readCurrentCompany = read;
}

/**
 * Saved works, each with its record in one store and its data in another, under the same id. Nothing here
 * ever rejects.
 */
export const ItemStore = {
  /** The desktop program lists only works for the current device's brand. */
  async getAllItems(records: DBPATH, buffers: DBPATH): Promise<ImageLikeItem[]> {
    const items = await DriverDb.getAllValuesFromDb<ImageLikeItem>(records);
    const dataById = await readPairs(buffers);
    if (!items || !dataById) return [];
    const company = readCurrentCompany();
    return items
      .flatMap((item) => {
        const data = dataById.get(item.id);
        return data ? [{ ...item, data }] : [];
      })
      .filter((item) => !isDesktopShell || (item.company !== webCompany && item.company === company));
  },

  async saveItemToDb(item: ImageLikeItem, records: DBPATH, buffers: DBPATH): Promise<boolean> {
    const { data, ...record } = item;
    if (!item.id || !data) return false;
    if (await DriverDb.insertDb(records, item.id, record))
      return DriverDb.insertBufferToDB(buffers, item.id, data);
    await ItemStore.deleteItem(item, records, buffers);
    return false;
  },

  async deleteItem(item: Pick<ImageLikeItem, 'id'>, records: DBPATH, buffers: DBPATH): Promise<boolean> {
    if (!item.id) return false;
    const isRecordGone = await DriverDb.deleteItemFromDb(records, item.id);
    const isDataGone = await DriverDb.deleteItemFromDb(buffers, item.id);
    return isRecordGone && isDataGone;
  },
};

export interface SharedImage {
  md5: string;
  data: Uint8Array;
}

/** Files of shared works that were downloaded before. */
export const ShareImageStore = {
  async getAllShareImageList(): Promise<SharedImage[]> {
    const files = await readPairs(DBPATH.IMG_SHARE);
    return [...(files ?? [])].map(([md5, data]) => ({ md5, data }));
  },

  async addShareImageToDB({ md5, data }: SharedImage): Promise<boolean> {
    return DriverDb.insertBufferToDB(DBPATH.IMG_SHARE, md5, data);
  },
};

/** The bytes of a store by their keys, which come in the same order from two calls; nothing when they do not fit. */
async function readPairs(store: DBPATH): Promise<Map<string, Uint8Array> | undefined> {
  const keys = await DriverDb.getAllKeysFromDb<string>(store);
  const buffers = await DriverDb.getAllBufferFromDb(store);
  if (keys?.length !== buffers.length) return undefined;
  return new Map(keys.map((key, position) => [key, buffers[position]]));
}
