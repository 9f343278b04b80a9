import { cloudCompany } from '../catalogue';
import { deepEqual, isDesktopShell } from '../common';
import { DBPATH, DriverDb } from './driver_db';

/** A saved work: a screen picture, a light effect, a key configuration or a macro. */
export interface ImageLikeItem {
  id: string;
  title: string;
  describe?: string;
  /** Tells the kind, possibly followed by ":" and a company. */
  screen_type: string;
  /** Milliseconds since 1970. */
  create_at: number;
  company: string;
  /** Raw-deflated; what is in it depends on the kind. */
  data: Uint8Array;
  width: number;
  height: number;
}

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
  /** The desktop program lists its own works and those for the current device's brand. */
  async getAllItems(records: DBPATH, buffers: DBPATH): Promise<ImageLikeItem[]> {
    const items = await ItemStore.getItemsOfAllBrands(records, buffers);
    if (!isDesktopShell) return items;
    const companies = [cloudCompany, readCurrentCompany()];
    return items.filter(({ company }) => companies.includes(company));
  },

  async getItemsOfAllBrands(records: DBPATH, buffers: DBPATH): Promise<ImageLikeItem[]> {
    const items = (await DriverDb.getAllBufferFromDb(records)).map(readRecord);
    const dataById = await readPairs(buffers);
    return items.flatMap((item) => {
      const data = item && dataById?.get(item.id);
      return data ? [{ ...item, data }] : [];
    });
  },

  /** A save that fails leaves the stored work as it was. */
  async saveItemToDb(item: ImageLikeItem, records: DBPATH, buffers: DBPATH): Promise<boolean> {
    const { id, data } = item;
    if (!id || !data) return false;
    const ids = await DriverDb.getAllKeysFromDb<string>(buffers);
    const formerData = ids?.includes(id) ? await DriverDb.getBufferFromDb(buffers, id) : undefined;
    if (!ids || (ids.includes(id) && !formerData)) return false;

    // The data go first: where the disk is full they are refused, and nothing has changed yet.
    if (!(await DriverDb.insertBufferToDB(buffers, id, data))) return false;
    if (await ItemStore.saveRecordToDb(item, records)) return true;
    if (formerData) await DriverDb.insertBufferToDB(buffers, id, formerData);
    else await DriverDb.deleteItemFromDb(buffers, id);
    return false;
  },

  /** Saves a new title or description, and leaves the data alone. */
  async saveRecordToDb(item: Omit<ImageLikeItem, 'data'>, records: DBPATH): Promise<boolean> {
    return DriverDb.insertDb(records, item.id, { ...item, data: undefined });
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

  async getShareImage(md5: string): Promise<SharedImage | undefined> {
    const data = await DriverDb.getBufferFromDb(DBPATH.IMG_SHARE, md5);
    return data?.length ? { md5, data } : undefined;
  },

  async addShareImageToDB({ md5, data }: SharedImage): Promise<boolean> {
    return DriverDb.insertBufferToDB(DBPATH.IMG_SHARE, md5, data);
  },
};

/** Nothing for what is no record, or tells no kind: one bad entry must not hide the others. */
function readRecord(bytes: Uint8Array): Omit<ImageLikeItem, 'data'> | undefined {
  try {
    const record = JSON.parse(new TextDecoder().decode(bytes));
    return typeof record?.screen_type === 'string' ? record : undefined;
  } catch {
    return undefined;
  }
}

const mostLooks = 5;

/**
 * The bytes of a store by their keys, which come in the same order from two calls. Where something was saved
 * in between they do not belong together, and are read again.
 */
async function readPairs(store: DBPATH): Promise<Map<string, Uint8Array> | undefined> {
  let keys = await DriverDb.getAllKeysFromDb<string>(store);
  for (let look = 0; keys && look < mostLooks; look += 1) {
    const buffers = await DriverDb.getAllBufferFromDb(store);
    const keysAfterwards = await DriverDb.getAllKeysFromDb<string>(store);
    if (buffers.length === keys.length && deepEqual(keys, keysAfterwards))
      return new Map(keys.map((key, position) => [key, buffers[position]!]));
    keys = keysAfterwards;
  }
  return undefined;
}
