import { expect } from '@playwright/test';
import type { AppPage } from './app_page';

/** Sends red frames to the screen of the current device, and waits until the write is under way. */
export async function beginScreenWrite(app: AppPage, frames: number): Promise<void> {
  await app.store((store, frames) => {
    const { deviceType, 屏幕设置: screen } = store.getCurrentDevice();
    const { w, h } = deviceType.other!.screen!.size;
    const canvas = Object.assign(document.createElement('canvas'), { width: w, height: h });
    const brush = canvas.getContext('2d')!;
    brush.fillStyle = 'red';
    brush.fillRect(0, 0, w, h);
    screen.needUploadPic = Array<string>(frames).fill(canvas.toDataURL());
    screen.写入事件 = 'start_开始调用';
  }, frames);
  await expect(app.page.locator('.work-sign')).toContainText('%');
}

export const isScreenWritten = (app: AppPage): Promise<boolean> =>
  app.store((store) => store.getCurrentDevice().屏幕设置.写入事件 === 'none_调用结束');
