import { sleep } from '../../common';
import type { DpiStages, MouseOption0, MousePan1080Device } from '../../devices';
import { SettingsInStep } from '../setting_table';
import { withUnfinished } from '../unfinished_settings';
import { CommonMouseSyncer, type ToldByMouse } from './common_mouse_syncer';
import { type HeldByPan1080, heldInOption, pan1080Table } from './pan1080_table';

const timeOfProfileChange = 1500;

/**
 * For mice that keep their settings in one block. It is written whole, so each pass that changes something reads it
 * first: the mouse's own buttons change it as well.
 */
export class MousePan1080Syncer extends CommonMouseSyncer<MousePan1080Device, HeldByPan1080> {
  /** The block as last read or written. */
  prevData: MouseOption0 | undefined;
  private isDataFresh = false;
  protected readonly settings = withUnfinished(
    this.wj,
    new SettingsInStep(
      pan1080Table(this, (change) => this.changeOption(change)),
      this.dev,
      this.wj,
    ),
  );

  override async writeToDevice(): Promise<void> {
    this.isDataFresh = false;
    await super.writeToDevice();
  }

  protected async askSettings(): Promise<ToldByMouse<HeldByPan1080> | undefined> {
    const option = await this.___getMouseOption0();
    if (!option) return undefined;
    const { profile, currentReportRate } = option;
    return { profile, settings: heldInOption(option), rates: this.ratesBeside(currentReportRate) };
  }
  /**
   * The mouse has one rate for all profiles, and which one each was given is known to the cache alone. That of another
   * mouse, or of a time before this one was set elsewhere, shows by lacking the present rate.
   */
  private ratesBeside(current: number): readonly number[] {
    const { buttons, dev } = this;
    if (buttons.rates.size > 0) return [];
    const cached = Array.from({ length: dev.deviceType.layer ?? 1 }, (_, profile) => buttons.rateOf(profile));
    return cached.map((rate) => (cached.includes(current) ? (rate ?? current) : current));
  }
  protected askDpi(profile: number): Promise<DpiStages | undefined> {
    return this.dev.getMouseOption1(profile);
  }
  protected switchTo(profile: number): Promise<boolean> {
    return this.changeOption((option) => ({ ...option, profile }));
  }
  protected async readOthers(): Promise<void> {}
  protected waitForProfile(): Promise<void> {
    return sleep(timeOfProfileChange);
  }

  private async ___getMouseOption0(): Promise<MouseOption0 | undefined> {
    const option = await this.dev.getMouseOption0();
    this.isDataFresh = option !== undefined;
    if (option) this.prevData = option;
    return option;
  }
  private async freshOption(): Promise<MouseOption0 | undefined> {
    return this.isDataFresh ? this.prevData : this.___getMouseOption0();
  }
  private async changeOption(change: (option: MouseOption0) => MouseOption0): Promise<boolean> {
    const option = await this.freshOption();
    if (!option) return false;
    const wanted = change(option);
    this.isDataFresh = false;
    if (!(await this.dev.setMouseOption0(wanted))) return false;
    this.prevData = wanted;
    this.isDataFresh = true;
    return true;
  }
}
