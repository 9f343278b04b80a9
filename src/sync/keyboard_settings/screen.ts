import { deviceRequests } from '../../store';
import { serveScreenRequest } from '../screen/serve_screen_request';
import { serveWrite } from '../screen/write_pictures';
import type { KeyboardSettings } from './keyboard_settings';

/** Serves the requests for the small screen. */
export async function checkScreenChange({ dev, wj, screenErase }: KeyboardSettings): Promise<void> {
  const { 清除屏幕事件, 同步时间事件, 中英切换开关事件 } = deviceRequests;
  // It takes a minute, in which the keyboard has its passes as usual. The screen itself takes nothing else.
  void serveScreenRequest(wj, 清除屏幕事件, '清除屏幕失败', () => screenErase.perform());
  if (清除屏幕事件.stateIn(wj) === 'ing_调用中') return;
  await serveScreenRequest(wj, 同步时间事件, '同步时间失败', () => dev.setOLEDClock());
  await serveWrite(wj, { dev, order: 'col', announcements: 1 });
  await serveScreenRequest(wj, 中英切换开关事件, '切换语言失败', () => dev.setOLEDLanguageSwitch(true));
}
