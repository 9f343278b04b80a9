import { expect, type Locator } from '@playwright/test';
import type { MouseState } from '../../src/driver_service/simulated/mouse/create_mouse';
import { MouseButton } from '../../src/keys';
import type { AppPage } from './app_page';
import type { DriverControl } from './driver_service';

/** The pages of a mouse as a user drives them, in Chinese. */
export class MousePage {
  constructor(
    readonly app: AppPage,
    readonly control: DriverControl,
    readonly path: string,
  ) {}

  async open(entry: '改键设置' | '指针设置' | '性能设置' | '灯光设置'): Promise<void> {
    await this.app.untilIdle();
    await this.button(entry).click();
  }

  button = (name: string): Locator => this.app.page.getByRole('button', { name, exact: true });
  radio = (name: string): Locator => this.app.page.getByRole('radio').filter({ hasText: name });
  tab = (name: string): Locator => this.app.page.getByRole('tab', { name, exact: true });
  row = (text: string): Locator => this.app.page.locator('.setting-row', { hasText: text });
  dot = (name: keyof typeof MouseButton): Locator =>
    this.app.page.locator(`[data-button="${MouseButton[name]}"]`);

  /** Types into the small field of a place. */
  async type(place: Locator, value: number, field = 0): Promise<void> {
    const input = place.locator('input[type=text]').nth(field);
    await input.fill(String(value));
    await input.press('Enter');
  }

  /** Selects a button, opens a tab and makes a choice there, which is then confirmed. */
  async give(name: keyof typeof MouseButton, tab: string, choose: () => Promise<void>): Promise<void> {
    await this.app.untilIdle();
    await this.tab(tab).click();
    await this.dot(name).click();
    await choose();
    await this.button('确定').click();
    await expect(this.dot(name)).not.toHaveAttribute('data-state', 'chose');
    await this.app.untilIdle();
  }

  state = (): Promise<MouseState> => this.control.state<MouseState>(this.path);

  async holds(expected: Record<string, unknown>): Promise<void> {
    await expect.poll(this.state).toMatchObject(expected);
  }

  /** What a button does in a profile, by its cell. */
  async does(cell: number, action: number[], profile = 0): Promise<void> {
    const read = async () => (await this.state()).buttons[profile]![cell];
    await expect.poll(read).toEqual(action);
  }
}
