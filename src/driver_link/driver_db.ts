import { driverService } from './driver_service';
import { toastRequests } from './event_buses';

/** The stores that the driver service keeps for the page. Works lie in pairs: their records and their data. */
export enum DBPATH {
  USER = 'user',
  SCREEN = 'screen',
  SCREEN_IMAGE_BUFFER = 'screen_image_buffer',
  IMG_SHARE = 'db_img_share',
  CONFIG_NEW = 'config_new',
  CONFIG_NEW_BUFFER = 'config_buffer_new',
  LIGHT = 'light',
  LIGHT_IMAGE_BUFFER = 'light_image_buffer',
  MACRO = 'macro',
  MACRO_BUFFER = 'macro_buffer',
  Test = 'test',
}

/** The service takes a path for a name: nothing of it reaches the disk. */
const requestTo = (store: DBPATH) => ({ dbPath: `stores/${store}` });

const toBytes = (value: unknown) => new TextEncoder().encode(JSON.stringify(value));

/** Throws when the bytes are no JSON. */
const fromBytes = (bytes: Uint8Array): unknown => JSON.parse(new TextDecoder().decode(bytes));

/** A stored null is nothing. */
const decodeDbValue = <Value>(bytes: Uint8Array) => (fromBytes(bytes) ?? undefined) as Value | undefined;

/** One unreadable value fails the whole list. */
const decodeDbValueList = <Value>(list: Uint8Array[]) => list.map(fromBytes) as Value[];

async function insertBufferToDB(store: DBPATH, key: unknown, value: Uint8Array): Promise<boolean> {
  return wasDone(driverService.client.insertDb({ ...requestTo(store), key: toBytes(key), value }));
}

async function insertDb(store: DBPATH, key: unknown, value: unknown): Promise<boolean> {
  return insertBufferToDB(store, key, toBytes(value));
}

/** By the words of systems and of the driver service. */
export const tellsOfFullDisk = (text: string) => /disk is full|no space left|not enough space/i.test(text);

async function wasDone(call: PromiseLike<{ response: { err: string } }>): Promise<boolean> {
  try {
    const { err } = (await call).response;
    // The pages know only that it failed, and would have the user try again for ever.
    if (tellsOfFullDisk(err)) toastRequests.next({ type: 'error', message: '磁盘已满请清理后重试' });
    return err === '';
  } catch {
    return false;
  }
}

type Answer<Response> = PromiseLike<{ response: Response & { errStr: string } }>;

/** What `read` makes of an answer; nothing without the service, on its refusal, and when `read` fails. */
async function readAnswer<Response, Result>(
  call: Answer<Response>,
  read: (response: Response) => Result,
): Promise<Result | undefined> {
  try {
    const { response } = await call;
    return response.errStr === '' ? read(response) : undefined;
  } catch {
    return undefined;
  }
}

/** Keys are any JSON value. Nothing here ever rejects: a write tells whether it was done. */
export const DriverDb = {
  insertDb,
  /** Another name of the same write. */
  insertDataToDB: insertDb,
  /** The value is stored as it is. */
  insertBufferToDB,

  async deleteItemFromDb(store: DBPATH, key: unknown): Promise<boolean> {
    return wasDone(driverService.client.deleteItemFromDb({ ...requestTo(store), key: toBytes(key) }));
  },

  async getItemFromDb<Value>(store: DBPATH, key: unknown): Promise<Value | undefined> {
    const call = driverService.client.getItemFromDb({ ...requestTo(store), key: toBytes(key) });
    return readAnswer(call, ({ value }) => decodeDbValue<Value>(value));
  },

  /** As it was stored with `insertBufferToDB`. */
  async getBufferFromDb(store: DBPATH, key: unknown): Promise<Uint8Array | undefined> {
    const call = driverService.client.getItemFromDb({ ...requestTo(store), key: toBytes(key) });
    return readAnswer(call, ({ value }) => value);
  },

  async getAllKeysFromDb<Key>(store: DBPATH): Promise<Key[] | undefined> {
    const call = driverService.client.getAllKeysFromDb(requestTo(store));
    return readAnswer(call, ({ data }) => decodeDbValueList<Key>(data));
  },

  /** In the order of the keys. */
  async getAllValuesFromDb<Value>(store: DBPATH): Promise<Value[] | undefined> {
    const call = driverService.client.getAllValuesFromDb(requestTo(store));
    return readAnswer(call, ({ data }) => decodeDbValueList<Value>(data));
  },

  async getAllBufferFromDb(store: DBPATH): Promise<Uint8Array[]> {
    const call = driverService.client.getAllValuesFromDb(requestTo(store));
    return (await readAnswer(call, ({ data }) => data)) ?? [];
  },
};
