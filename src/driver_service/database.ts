import { chmod, readdir, stat, statfs } from 'node:fs/promises';
import { join } from 'node:path';
import { ClassicLevel } from 'classic-level';
import { makeFolder } from './make_folder';

type Bytes = Uint8Array;

/** No store of the page can have this name, since theirs are encoded. */
const devices = '~devices';
const lasting = { sync: true } as object;

/**
 * The page's key-value stores, all in one database under the service's data folder. A store's name
 * comes from outside and may look like a path: it only tells stores apart and never reaches the disk.
 */
export class Database {
  readonly #level: ClassicLevel<Bytes, Bytes>;
  /** Writes go one after another, so that none is confirmed behind one that failed. */
  #lastWrite: Promise<unknown> = Promise.resolve();
  #hasFailed = false;

  private constructor(level: ClassicLevel<Bytes, Bytes>) {
    this.#level = level;
  }

  /** The folder becomes the user's alone: his works and his session are nobody else's business. */
  static async open(folder: string): Promise<Database> {
    await makeFolder(folder);
    // Some disks know no rights, and a folder that others share on purpose is not ours to close.
    await chmod(folder, 0o700).catch(() => {});
    const level = new ClassicLevel<Bytes, Bytes>(join(folder, 'stores'), {
      keyEncoding: 'view',
      valueEncoding: 'view',
    });
    await level.open();
    return new Database(level);
  }

  /** Resolves when the entry would survive a power cut. */
  async put(store: string, key: Bytes, value: Bytes): Promise<void> {
    await this.#write(() => this.#level.put(keyIn(encoded(store), key), value, lasting));
  }

  async delete(store: string, key: Bytes): Promise<void> {
    await this.#write(() => this.#level.del(keyIn(encoded(store), key), lasting));
  }

  async get(store: string, key: Bytes): Promise<Bytes | undefined> {
    return this.#level.get(keyIn(encoded(store), key));
  }

  /** In the order of the keys' bytes, like `values`: callers pair the two lists. */
  async keys(store: string): Promise<Bytes[]> {
    const { gte, lt } = rangeOf(encoded(store));
    const keys = await this.#level.keys({ gte, lt }).all();
    return keys.map((key) => key.subarray(gte.length));
  }

  async values(store: string): Promise<Bytes[]> {
    return this.#level.values(rangeOf(encoded(store))).all();
  }

  /** Keeps what a simulated device holds, out of the page's reach. */
  async saveDevice(name: string, memory: Bytes): Promise<void> {
    await this.#write(() => this.#level.put(keyIn(devices, Buffer.from(name)), memory));
  }

  loadDevice(name: string): Bytes | undefined {
    return this.#level.getSync(keyIn(devices, Buffer.from(name)));
  }

  async close(): Promise<void> {
    await this.#lastWrite;
    await this.#level.close();
  }

  #write(work: () => Promise<void>): Promise<void> {
    const done = this.#lastWrite.then(async () => {
      if (this.#hasFailed) await this.#openAgain();
      this.#hasFailed = true;
      await work();
      this.#hasFailed = false;
    });
    this.#lastWrite = done.catch(() => {});
    return done;
  }

  /**
   * A failed write leaves half an entry at the end of the file, and whatever is written behind that is lost at
   * the next start. Opening the database mends it, but takes room on the disk. While there is none the database
   * stays open, so that saved works can still be read.
   */
  async #openAgain(): Promise<void> {
    const folder = this.#level.location;
    const { bavail, bsize } = await statfs(folder);
    if (bavail * bsize < (await sizeOf(folder))) throw new Error('The disk is full: make room on it.');
    await this.#level.close();
    await this.#level.open();
  }
}

const encoded = (store: string) => Buffer.from(store).toString('base64url');

/** The name ends with a character that it cannot hold itself, so no store reaches into another. */
const keyIn = (name: string, key: Bytes): Bytes => Buffer.concat([Buffer.from(`!${name}!`), key]);

const rangeOf = (name: string) => ({ gte: Buffer.from(`!${name}!`), lt: Buffer.from(`!${name}"`) });

/** What the entries take that opening copies to another place. */
async function sizeOf(folder: string): Promise<number> {
  const logs = (await readdir(folder)).filter((name) => name.endsWith('.log'));
  const files = await Promise.all(logs.map((name) => stat(join(folder, name))));
  return files.reduce((total, { size }) => total + size, 1_000_000);
}
