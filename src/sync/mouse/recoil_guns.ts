/*
 * Keeps the recoil tables of the mouse, the cache and the store in step. ___getGun comes first: it
 * reads all tables, or shows cached ones and marks each as unconfirmed. Each compareNext then
 * settles one mark, and hasPictures tells whether some are left. serveRequests answers the pages
 * when they want everything read again or one table written.
 */
import { deepEqual, LocalStorageUtil, reportFault } from '../../common';
import type { MouseDevice, MousePan1080Device, RecoilStep } from '../../devices';
import { deviceRequests, type GunRecord, type WJ } from '../../store';
import { gunCacheName } from '../model_caches';
import { serveRequest } from '../serve_request';

/**
 * Tries in all, the first one included.
 */
const writesOfOneGun = 3;

/**
 * The recoil tables of a mouse. Reading them takes long, so those in the cache of the model are shown at once. They may
 * be another mouse's, and are compared behind the pages.
 */
export class RecoilGuns {
  readonly maxGun = 16;
  本地存储的枪械信息: GunRecord[] = [];
  /** Tables that this very mouse has not told or taken yet. */
  private pictured: number[] = [];

  constructor(
    private readonly dev: MouseDevice | MousePan1080Device,
    private readonly wj: WJ,
  ) {}

  async ___getGun(): Promise<void> {
    if (!this.dev.deviceType.other?.hasRecoilControl) return;
    const cached = LocalStorageUtil.getLocalStorage<GunRecord[]>(this.cacheName);
    // A missing cache fails this test too, as undefined is not 16.
    if (cached?.length !== this.maxGun) return this.readAll();
    this.show(cached);
    this.pictured = cached.map(({ index }) => index);
  }

  hasPictures = (): boolean => this.pictured.length > 0;

  async compareNext(): Promise<void> {
    // The mark goes only in `keep`, after the answer. If the mouse fails to tell the table, the
    // same index is asked for next time.
    const [index] = this.pictured;
    if (index !== undefined) this.keep({ index, values: await this.ask(index) });
  }

  async serveRequests(): Promise<void> {
    const { wj } = this;
    await serveRequest(wj, deviceRequests.读取所有枪械信息事件, async () => {
      await this.readAll();
      return true;
    });
    await serveRequest(wj, deviceRequests.state_同步枪械信息到设备, async () => {
      const { state_同步枪械信息到设备, gunDrafts, 枪械信息 } = wj.鼠标设置;
      const { gunIndex } = state_同步枪械信息到设备;
      // A draft goes before the table that is held. The clone keeps later edits of the draft out
      // of what is being written and then cached.
      const values = gunDrafts.get(gunIndex) ?? 枪械信息[gunIndex]?.values;
      return values !== undefined && this.write(gunIndex, structuredClone(values));
    });
  }

  private async readAll(): Promise<void> {
    const guns: GunRecord[] = [];
    // Marks and cache change only after the loop, so a failure halfway leaves both as they were.
    for (let index = 0; index < this.maxGun; index += 1) guns.push({ index, values: await this.ask(index) });
    this.pictured = [];
    this.___saveGunToLocal(guns);
  }

  private async ask(index: number): Promise<RecoilStep[]> {
    const values = await this.dev.getGun(index);
    if (!values) throw new Error('The mouse does not tell its recoil tables.');
    return values;
  }

  private async write(index: number, values: RecoilStep[]): Promise<boolean> {
    if (!(await this.tryToWrite(index, values))) return false;
    this.keep({ index, values });
    return true;
  }

  private keep(gun: GunRecord): void {
    this.pictured = this.pictured.filter((index) => index !== gun.index);
    const guns = this.本地存储的枪械信息;
    // An equal table only loses its mark; store and cache are not touched.
    if (guns.some((held) => deepEqual(held, gun))) return;
    const others = guns.filter(({ index }) => index !== gun.index);
    // The order matters, because a table is also looked up by its place: 0, 1, 3 with a new 2 must
    // become 0, 1, 2, 3.
    this.___saveGunToLocal([...others, gun].sort((a, b) => a.index - b.index));
  }

  private async tryToWrite(index: number, values: readonly RecoilStep[]): Promise<boolean> {
    for (let attempt = 0; attempt < writesOfOneGun; attempt += 1) {
      // A rejected write is reported and counts as a refusal, so it uses up one try instead of
      // ending the loop.
      const isTaken = await this.dev.setGun(values, index).catch((fault) => {
        reportFault(fault);
        return false;
      });
      if (isTaken) return true;
    }
    return false;
  }

  /** The cache holds what the mouse holds, or nothing: an old table is worse than a slow one. */
  private ___saveGunToLocal(guns: GunRecord[]): void {
    this.show(guns);
    const isStored = LocalStorageUtil.rememberInLocalStorage(this.cacheName, guns);
    if (!isStored) LocalStorageUtil.removeLocalStorage(this.cacheName);
  }

  private show(guns: GunRecord[]): void {
    this.本地存储的枪械信息 = guns;
    // The pages get a copy of their own, so what they alter does not reach the tables that `keep`
    // compares with.
    this.wj.鼠标设置.takeGuns(structuredClone(guns));
  }

  private get cacheName(): string {
    return gunCacheName(this.dev.deviceType.id);
  }
}
