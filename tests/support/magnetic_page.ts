import { expect, type Locator } from '@playwright/test';
import { KeyPage } from './key_page';

type SideTab = '行程设置' | '轴体设置' | '模拟测试';

/** The tabs for magnetic switches and other settings as a user drives them, in Chinese. */
export class MagneticPage extends KeyPage {
  async openTab(name: '磁轴设置' | '其他设置'): Promise<void> {
    await this.isDrawn();
    await this.tab(name).click();
    // Opening clears the selection: a key that is clicked before would be lost.
    await expect(this.tab(name)).toHaveAttribute('aria-selected', 'true');
  }
  async openSideTab(name: SideTab): Promise<void> {
    await this.tab(name).click();
    await expect(this.tab(name)).toHaveAttribute('aria-selected', 'true');
  }
  tab = (name: string): Locator => this.app.page.getByRole('tab', { name, exact: true });
  dialog = (): Locator => this.app.page.getByRole('dialog');

  /** A click ends the selection of a key that was selected. */
  async select(...keys: string[]): Promise<void> {
    for (const key of keys) await this.key(key).click();
  }

  /** The switch in the same row as the text. */
  toggle = (text: string): Locator =>
    this.app.page.locator('.magnetic-group').filter({ hasText: text }).getByRole('switch');

  /** The box that shows a distance, and takes another one after a click. */
  distance = (name: string): Locator => this.panel.getByRole('button', { name: `${name} ` });

  /** Sets the bottom dead zone to the longest one, and confirms. */
  async setLongestDeadZone(): Promise<void> {
    await this.press('死区设定').click();
    const zone = this.dialog().getByRole('group', { name: '底部死区' });
    await zone
      .locator('svg:visible')
      .first()
      .click({ position: { x: 10, y: 0 } });
    await this.dialog().getByRole('button', { name: '确认' }).click();
    await this.isWritten();
  }

  /** Types into the box of a distance, and leaves it without waiting for the keyboard. */
  async type(name: string, text: string): Promise<void> {
    await this.distance(name).click();
    const field = this.panel.getByRole('textbox', { name });
    await field.fill(text);
    await field.press('Enter');
  }

  /** Reads everything from the keyboard again, as the button beside the picture does. */
  async readAgain(): Promise<void> {
    await this.aside('读取设备配置').click();
    await this.app.page.waitForFunction(
      () => window.appStore.getCurrentDevice().读取设备状态事件 === 'none_调用结束',
    );
    await this.app.refresh();
    await this.app.untilIdle();
  }
}
