import { expect, type Locator } from '@playwright/test';
import type { AppPage } from './app_page';

type Panel = '组合键' | '宏设置' | '功能' | '禁用按键' | '清空功能';

/** The keyboard page and the Fn page as a user drives them, in Chinese. */
export class KeyPage {
  readonly picture: Locator;
  readonly panel: Locator;
  readonly profile: Locator;

  constructor(readonly app: AppPage) {
    this.picture = app.page.locator('.key-page-picture');
    this.panel = app.page.locator('.settings-panel');
    this.profile = app.page.locator('.profile-button');
  }

  /** Ends with the picture drawn: it comes a moment after its page. */
  async open(entry: '键盘设置' | 'Fn层设置'): Promise<void> {
    await this.app.page.getByRole('button', { name: entry, exact: true }).click();
    await expect(this.profile).toHaveText(entry === 'Fn层设置' ? /^fn/i : /^板载/);
    await this.isDrawn();
  }
  async isDrawn(): Promise<void> {
    await expect(this.key('KeyQ')).toBeAttached();
  }

  key = (id: string): Locator => this.picture.locator(`[data-key="${id}"]`);

  /** How the key is drawn: "default", "changed", "disabled", "selected" and so on. */
  async looks(id: string, look: string): Promise<void> {
    await expect(this.key(id).locator('..')).toHaveAttribute('data-look', look);
  }

  /** What the key's tip says. */
  async tells(id: string, text: string): Promise<void> {
    await this.key(id).hover();
    await expect(this.app.page.locator('#key-binding-tip')).toContainText(text);
  }

  async openPanel(panel: Panel): Promise<void> {
    const label = this.app.page.getByText(panel, { exact: true });
    await this.panel.getByRole('tab').filter({ has: label }).click();
    await this.press(panel === '禁用按键' || panel === '清空功能' ? panel : '确认').waitFor();
  }

  press = (name: string): Locator => this.panel.getByRole('button', { name, exact: true });
  aside = (name: string): Locator => this.app.page.locator('.key-page-side').getByRole('button', { name });

  /** Gives a key a combination of the keys with these labels. */
  async remap(id: string, ...labels: string[]): Promise<void> {
    await this.key(id).click();
    for (const label of labels) await this.press(label).click();
    await this.press('确认').click();
    await this.isWritten();
  }

  /** Waits until the keyboard has taken the last edit or profile: the next edit would replace it. */
  async isWritten(): Promise<void> {
    await this.app.page.waitForFunction(() => {
      const { 按键修改动作, 按键层切换事件, fn层切换事件 } = window.appStore.getCurrentDevice();
      return !按键修改动作 && [按键层切换事件, fn层切换事件].every((event) => event === 'none_调用结束');
    });
    await this.app.refresh();
    await this.app.untilIdle();
  }

  async chooseProfile(name: string): Promise<void> {
    await this.profile.click();
    await this.app.page.getByRole('option', { name, exact: true }).click();
    await expect(this.profile).toHaveText(name);
    await this.isWritten();
  }
}
