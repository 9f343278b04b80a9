import { join } from 'node:path';
import { ClassicLevel } from 'classic-level';

type Bytes = Uint8Array;
const binary = { keyEncoding: 'view', valueEncoding: 'view' } as const;

/**
 * The page's key-value stores, all in one database under the service's data folder. A store's name
 * comes from outside and may look like a path: it only tells stores apart and never reaches the disk.
 */
export class Database {
  readonly #level: ClassicLevel<Bytes, Bytes>;
  readonly #devices: ReturnType<typeof devicesIn>;

  private constructor(level: ClassicLevel<Bytes, Bytes>) {
    this.#level = level;
    this.#devices = devicesIn(level);
  }

  static async open(folder: string): Promise<Database> {
    const level = new ClassicLevel<Bytes, Bytes>(join(folder, 'stores'), binary);
    await level.open();
    const database = new Database(level);
    await database.#devices.open();
    return database;
  }

  /** Resolves when the entry would survive a power cut. */
  async put(store: string, key: Bytes, value: Bytes): Promise<void> {
    await this.#store(store).put(key, value, { sync: true } as object);
  }

  async delete(store: string, key: Bytes): Promise<void> {
    await this.#store(store).del(key, { sync: true } as object);
  }

  async get(store: string, key: Bytes): Promise<Bytes | undefined> {
    return this.#store(store).get(key);
  }

  /** In the order of the keys' bytes, like `values`: callers pair the two lists. */
  async keys(store: string): Promise<Bytes[]> {
    return this.#store(store).keys().all();
  }

  async values(store: string): Promise<Bytes[]> {
    return this.#store(store).values().all();
  }

  /** Keeps what a simulated device holds, out of the page's reach. */
  async saveDevice(name: string, memory: Bytes): Promise<void> {
    await this.#devices.put(name, memory);
  }

  loadDevice(name: string): Bytes | undefined {
    return this.#devices.getSync(name);
  }

  async close(): Promise<void> {
    await this.#level.close();
  }

  #store(name: string) {
    return this.#level.sublevel<Bytes, Bytes>(Buffer.from(name).toString('base64url'), binary);
  }
}

/** No store of the page can have this name, since theirs are encoded. */
function devicesIn(level: ClassicLevel<Bytes, Bytes>) {
  return level.sublevel<string, Bytes>('~devices', { valueEncoding: 'view' });
}
