/*
 * Carries out four kinds of request for a receiver's screen as one sync task. Reading brings
 * nothing, so all work lies in writing: a pass walks a fixed list, and a request that is due runs
 * with the wireless loop at rest, while `serveScreenRequest` and `serveWrite` see to its outcome.
 */
import type { DongleDevice } from '../../devices';
import { deviceRequests, type WJ } from '../../store';
import { serveScreenRequest } from '../screen/serve_screen_request';
import { serveWrite } from '../screen/write_pictures';
import type { SyncTask } from '../sync_task';
import { whileWirelessLoopRests } from '../wireless_loop';

/** Serves the screen of a receiver. */
export class DongleSyncer implements SyncTask {
  constructor(
    private readonly dev: DongleDevice,
    private readonly wj: WJ,
  ) {}

  async writeToAppState(): Promise<void> {}

  writeToDevice(): Promise<void> {
    return this.checkScreenChange();
  }

  private async checkScreenChange(): Promise<void> {
    const { dev, wj } = this;
    const { 清除屏幕事件, 同步时间事件, 写入事件, 写入屏幕播放事件 } = deviceRequests;
    const requests = [
      [
        清除屏幕事件,
        () => serveScreenRequest(wj, 清除屏幕事件, '清除屏幕失败', () => dev.setFlashChipErase()),
      ],
      [同步时间事件, () => serveScreenRequest(wj, 同步时间事件, '同步时间失败', () => dev.setOLEDClock())],
      [写入事件, () => serveWrite(wj, { dev, order: dev.getOLEDDataDirection(), announcements: 2 })],
      [
        写入屏幕播放事件,
        () =>
          serveScreenRequest(wj, 写入屏幕播放事件, '写入失败', () =>
            dev.setScreenMenu({ ...wj.屏幕设置.screenMenu }),
          ),
      ],
    ] as const;
    for (const [{ stateIn }, serve] of requests) {
      // The state is looked up when the row's turn comes, so a request made during an earlier row
      // is still served in this pass.
      if (stateIn(wj) === 'start_开始调用') await whileWirelessLoopRests(serve);
    }
  }
}
