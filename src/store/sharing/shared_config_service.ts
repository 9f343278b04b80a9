/*
 * Uploads configurations to the community server, lists them and fetches them back, using the
 * record codec in both directions. The local database comes in at two points: an accepted upload
 * refreshes the matching record in the older list, and a web download appends a copy to it. Both
 * read the whole list and write it back whole.
 */
import { cloudCompany } from '../../catalogue';
import {
  type ApiResult,
  BitImageApi,
  composeScreenType,
  idToWidthAndHeight,
  ScreenTypeTag,
} from '../../cloud';
import { DBPATH, DriverDb } from '../../driver_link';
import type { AppStore } from '../app_store_shape';
import { type ConfigRecord, decodeConfigRecord, encodeConfigRecord } from '../configurations/config_record';
import { configTypeOf } from '../configurations/local_config_store';

/** Where older programs kept their configurations, as one list. */
const olderList = [DBPATH.CONFIG_NEW, 'config'] as const;
const readOlderList = async () => (await DriverDb.getItemFromDb<ConfigRecord[]>(...olderList)) ?? [];

/** Configurations on the community server. Nothing here ever rejects. */
export function createSharedConfigService(store: AppStore) {
  return {
    async shareConfig(record: ConfigRecord, company: string, description: string): Promise<ApiResult> {
      // Has to come before the encoding below, so that the uploaded file carries the flag. It is
      // the caller's own object that changes.
      record.isShared = true;
      const device = store.getCurrentDevice();
      const { width, height } = idToWidthAndHeight(device.deviceType.id ?? 0);
      const type = configTypeOf(device);
      const result = await BitImageApi.shareBitImage(
        cloudCompany,
        record.name ?? '',
        description,
        width,
        height,
        composeScreenType(type, company) ?? type,
        await encodeConfigRecord(record),
      );
      // Only an accepted upload is noted. The caller gets the server's result either way and has
      // to look at errCode.
      if (result.errCode === 0) await noteInOlderList(record);
      return result;
    },

    encodeAndCompressConfig: encodeConfigRecord,
    decodeBufferToConfig: decodeConfigRecord,

    /** The first of them: the most popular, the newest, those that the user likes, or his own. */
    getList(company: string, kind: 'hot' | 'new' | 'like' | 'arts') {
      // One query serves the four kinds: 'hot' alone turns the order by date off, while 'like' and
      // 'arts' send the same fields to calls about the user.
      const query = {
        company,
        page: 1,
        per_page: 10,
        order_by_date: kind !== 'hot',
        screen_type: `${ScreenTypeTag.config}:${company}`,
      };
      if (kind === 'like') return BitImageApi.getUserLikes(query);
      return kind === 'arts' ? BitImageApi.getUserBitImageList(query) : BitImageApi.getList(query);
    },

    async downloadSharedConfig_web(record: ConfigRecord): Promise<void> {
      // The fresh localId keeps the copy apart from its source: noteInOlderList matches by
      // localId, so sharing one later does not overwrite the other. The user becomes whoever is
      // signed in here.
      const own = { ...record, user: sharerOf(store), localId: crypto.randomUUID() };
      await DriverDb.insertDb(...olderList, [...(await readOlderList()), own]);
    },

    async decodeData(md5: string): Promise<ConfigRecord | undefined> {
      // Without a file the result is undefined, and nothing is decoded.
      const file = await BitImageApi.downloadImageBymd5(md5);
      return file && decodeConfigRecord(file.data);
    },

    evaluateImage: BitImageApi.evaluateImage,
    sharedImageLikeIdToConfigIdMap: new Map<number, string>(),
    configIdToSharedImageLikeIdMap: new Map<string, number>(),
  };
}

export type SharedConfigService = ReturnType<typeof createSharedConfigService>;

/** Strangers read it: the address stays here. */
export const sharerOf = ({ currentUser }: AppStore) =>
  currentUser && { id: currentUser.id, name: currentUser.name };

async function noteInOlderList(record: ConfigRecord): Promise<void> {
  const list = await readOlderList();
  // A record that the older list does not hold is not added to it, and nothing is written.
  if (!list.some(({ localId }) => localId === record.localId)) return;
  // Fields of the shared record win; those that only the stored one has are kept.
  const noted = list.map((other) => (other.localId === record.localId ? { ...other, ...record } : other));
  await DriverDb.insertDb(...olderList, noted);
}
