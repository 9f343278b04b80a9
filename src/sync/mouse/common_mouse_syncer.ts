import { reportFault } from '../../common';
import type { DpiStages, MouseDevice, MousePan1080Device } from '../../devices';
import { type VendorMessage, vendorMessages } from '../../driver_link';
import type { KeyEdit, WJ } from '../../store';
import { FailedTries } from '../failed_tries';
import { beginNextPass } from '../next_pass';
import { nextTurn } from '../next_turn';
import type { SettingsInStep } from '../setting_table';
import type { SyncTask } from '../sync_task';
import { tellLayer } from '../tell_layer';
import { tellFailure } from '../tell_user';
import { keepUnfinishedSettings } from '../unfinished_settings';
import {
  bringBackFormerButtons,
  bringButtons,
  forgetCutOffButtons,
  takeBackCutOffButtons,
} from './bring_buttons';
import { MouseButtons } from './mouse_buttons';
import type { HeldInProfile, ProfileInUse } from './profile_in_use';
import { RecoilGuns } from './recoil_guns';
import { tellButtons } from './tell_buttons';
import { keepUnfinishedButtons, takeUpUnfinishedButtons } from './unfinished_buttons';

const questions = 3;
const vainReadsBehindPages = 3;

/** What a mouse tells of itself in one answer. */
export interface ToldByMouse<Held> {
  profile: number;
  settings: Partial<Held>;
  /** Hz, by profile; empty where the mouse tells nothing new of them. */
  rates: readonly number[];
}

/** What has changed on the mouse itself and is to be read with the next pass. */
type News = 'profile and settings' | 'dpi' | 'light';

/**
 * Keeps a mouse in step with its pages. The families differ in how settings reach them; buttons, profiles and recoil
 * tables are the same.
 */
export abstract class CommonMouseSyncer<
  Dev extends MouseDevice | MousePan1080Device,
  Held extends HeldInProfile,
> implements SyncTask, ProfileInUse
{
  readonly servesKeyEdits = true;
  /** The profile on the pages; they choose another one by changing `当前按键层`. */
  prevProfile: number;
  protected abstract readonly settings: SettingsInStep<Dev, Held>;
  protected readonly buttons: MouseButtons;
  protected readonly guns: RecoilGuns;

  protected readonly news = new Set<News>();
  private readonly failedEdits = new FailedTries();
  private readonly failedSwitches = new FailedTries();
  private readonly failedNews = new FailedTries();
  private readonly failedReadings = new FailedTries();
  private vainReads = 0;

  constructor(
    readonly dev: Dev,
    readonly wj: WJ,
  ) {
    this.buttons = new MouseButtons(dev, wj);
    this.guns = new RecoilGuns(dev, wj);
    this.prevProfile = takeUpUnfinishedButtons(this.buttons);
    // So that the pages have a place for changes from the first moment on.
    this.buttons.show(this.prevProfile);
  }

  protected abstract askSettings(): Promise<ToldByMouse<Held> | undefined>;
  protected abstract askDpi(profile: number): Promise<DpiStages | undefined>;
  protected abstract switchTo(profile: number): Promise<boolean>;
  /** Reads the settings that the mouse tells one by one. */
  protected abstract readOthers(): Promise<void>;
  /** After a change of profile on the mouse itself, without a cable. */
  protected abstract waitForProfile(): Promise<void>;

  async writeToAppState(): Promise<void> {
    vendorMessages.unsubscribe(this.___vendorSubscribe);
    vendorMessages.subscribe(this.___vendorSubscribe);
    this.buttons.forget();
    this.vainReads = 0;
    await takeBackCutOffButtons(this.buttons).catch(reportFault);
    await this.followMouse(true);
    await this.readOthers();
    await this.guns.___getGun();
  }

  /** The user has changed something on a mouse. Which one is not told, so each reads its own again. */
  readonly ___vendorSubscribe = async ({ type }: VendorMessage): Promise<void> => {
    const news = type && this.newsIn(type);
    if (!news) return;
    if (type === '切配置' && this.dev.deviceType.connect !== 'usb') await this.waitForProfile();
    this.news.add(news);
    beginNextPass();
  };

  protected newsIn(type: string): News | undefined {
    if (type === '切换DPI') return 'dpi';
    return type === '切换回报率' || type === '切配置' ? 'profile and settings' : undefined;
  }

  /** Each step for itself: what the mouse refuses keeps nothing else waiting. */
  async writeToDevice(): Promise<void> {
    const steps = [
      () => this.settings.write(),
      () => this.guns.serveRequests(),
      () => this.bringKeyEdits(),
      () => this.followNews(),
      () => this.followPage(),
      () => tellLayer(this.wj, this.failedReadings, (profile) => tellButtons(this.buttons, profile)),
    ];
    for (const step of steps) await step().catch(reportFault);
  }

  hasChanges = () => this.settings.hasChanges();

  keepUnfinished(): void {
    keepUnfinishedSettings(this.wj, this.settings);
    keepUnfinishedButtons(this.buttons, this.prevProfile, this.hasWishesForProfile());
  }

  takePagesAsWritten(): void {
    this.settings.forget();
    this.buttons.dropEdits();
    forgetCutOffButtons(this.buttons);
  }

  rateOf = (profile: number): number | undefined => this.buttons.rateOf(profile);
  keepRate(rate: number): void {
    this.buttons.keepRate(this.prevProfile, rate);
  }

  // What the mouse tells

  async askProfile(): Promise<number | undefined> {
    const profile = (await this.askSettings())?.profile;
    if (profile !== this.prevProfile) this.news.add('profile and settings');
    return profile;
  }

  /** Learns which profile the mouse is on, and shows it with all that belongs to it. */
  protected async followMouse(wasOutOfSight = false): Promise<void> {
    const told = await this.ask();
    const { profile, settings, rates } = told;
    for (const [of, rate] of rates.entries()) this.buttons.keepRate(of, rate);
    if (profile !== this.prevProfile) {
      // Then the mouse has taken that choice, and the rest of the change broke off.
      const { KB改键设置 } = this.wj;
      const isChosenOnPage = profile === KB改键设置.当前按键层;
      // What was chosen there before is older than what the mouse was set to since.
      if (wasOutOfSight && !isChosenOnPage) KB改键设置.当前按键层 = this.prevProfile;
      const isRateLost =
        this.settings.isChanged('prevReportRate') && this.wj.其他设置.reportRate !== rates[this.prevProfile];
      await this.bringChanges();
      await this.enter(profile);
      this.settings.replace({ prevReportRate: settings.prevReportRate } as Partial<Held>);
      if (isChosenOnPage) this.wishForOwnRate();
      if (isRateLost) tellFailure('写入失败', this.wj);
    } else {
      const prevDpi = await this.askDpiSurely(profile);
      await this.buttons.___getKeyConfigByCmd(profile);
      this.buttons.show(profile);
      await this.settings.take(async () => ({ prevDpi }) as Partial<Held>);
    }
    await this.settings.take(async () => settings);
    const { prevReportRate } = settings;
    if (prevReportRate !== undefined && !this.settings.isChanged('prevReportRate'))
      this.keepRate(prevReportRate);
  }

  /** What was not told must not be taken for settings, so nothing is read until the mouse answers. */
  private async ask(): Promise<ToldByMouse<Held>> {
    for (let question = 0; question < questions; question += 1) {
      const told = await this.askSettings();
      if (told && told.profile < (this.dev.deviceType.layer ?? 1)) return told;
    }
    throw new Error('The mouse does not tell its settings.');
  }

  private async askDpiSurely(profile: number): Promise<DpiStages> {
    const stages = await this.askDpi(profile);
    if (!stages) throw new Error('The mouse does not tell its DPI stages.');
    return stages;
  }

  /** Shows another profile. What the user still wants of the one before goes there first. */
  private async enter(profile: number): Promise<void> {
    const prevDpi = await this.askDpiSurely(profile);
    await this.buttons.___getKeyConfigByCmd(profile);
    if (this.settings.isChanged('prevDpi') || this.wj.waitingKeyEdits.some(isChange)) {
      throw new Error('The profile before has not taken everything yet.');
    }
    const { KB改键设置 } = this.wj;
    if (KB改键设置.当前按键层 === this.prevProfile) KB改键设置.当前按键层 = profile;
    this.prevProfile = profile;
    this.settings.replace({ prevDpi } as Partial<Held>);
    this.buttons.show(profile);
  }

  /** The mouse may go on with the rate of the profile before; then the next pass writes this one's own. */
  private wishForOwnRate(): void {
    const { 其他设置 } = this.wj;
    其他设置.reportRate = this.buttons.rateOf(this.prevProfile) ?? 其他设置.reportRate;
  }

  private async followNews(): Promise<void> {
    if (this.news.size === 0) return;
    const news = [...this.news];
    this.news.clear();
    try {
      if (news.includes('profile and settings')) await this.followMouse();
      else if (news.includes('dpi')) await this.settings.read('prevDpi');
      if (news.includes('light')) await this.readOthers();
      this.failedNews.forget();
    } catch (fault) {
      const isLast = this.failedNews.countFailure(this.news, this.wj) === 'give up';
      const isHeldUpByWishes = this.settings.isChanged('prevDpi');
      if (isLast) this.dropWishesForProfile();
      if (!isLast || isHeldUpByWishes) for (const item of news) this.news.add(item);
      throw fault;
    }
  }

  async readOn(): Promise<boolean> {
    await this.settings.readMissing();
    const next = this.buttons.nextUnknownProfile();
    if (next === undefined && !this.guns.hasPictures()) return false;
    if (this.vainReads >= vainReadsBehindPages) return false;
    this.vainReads += 1;
    await (next === undefined ? this.guns.compareNext() : this.buttons.___getKeyConfigByCmd(next));
    this.vainReads = 0;
    return true;
  }

  // What the user wants

  private async bringKeyEdits(): Promise<void> {
    const { wj } = this;
    // Once the mouse has left, its next visit has them, which may be about to begin.
    while (wj.isOnline && wj.waitingKeyEdits.length > 0) {
      const edits = wj.waitingKeyEdits;
      try {
        await this.perform(edits);
        this.failedEdits.forget();
      } catch (fault) {
        reportFault(fault);
        if (!wj.isOnline) return;
        if (this.failedEdits.countFailure(edits[0], wj) === 'try again') return;
        await this.giveUp(edits);
      }
    }
  }

  private async perform(edits: readonly KeyEdit[]): Promise<void> {
    await this.bringChanges();
    if (edits.every(isChange)) return;
    await this.___切换设备();
    this.buttons.endEdits(edits);
  }

  private async bringChanges(): Promise<void> {
    await this.buttons.settleWaiting(this.prevProfile);
    const next = () => nextTurn(this.wj.waitingKeyEdits.filter(isChange));
    for (let edits = next(); edits.length > 0; edits = next()) await bringButtons(this.buttons, this, edits);
  }

  /** The mouse is the current device now, or awake again: it may have gone on meanwhile. */
  protected async ___切换设备(): Promise<void> {
    await this.followMouse();
  }

  /** The mouse did not take them in many passes: the pages show again what it holds. */
  private async giveUp(edits: readonly KeyEdit[]): Promise<void> {
    const { prevProfile, buttons } = this;
    tellFailure(edits.some(isChange) ? '写入失败' : '设备没有响应请重新插拔', this.wj);
    await bringBackFormerButtons(buttons, edits).catch(reportFault);
    await buttons.___getKeyConfigByCmd(prevProfile).catch(reportFault);
    buttons.endEdits(edits, true);
    buttons.show(prevProfile);
  }

  /** A page has chosen another profile. All that is meant for the one before has been written by now. */
  private async followPage(): Promise<void> {
    const { wj, failedSwitches } = this;
    const chosen = wj.KB改键设置.当前按键层;
    const isShown = chosen === this.prevProfile;
    if (isShown) wj.按键层切换事件 = 'none_调用结束';
    if (isShown || wj.waitingKeyEdits.length > 0) return;
    wj.按键层切换事件 = 'ing_调用中';
    const hasWishes = this.hasWishesForProfile();
    try {
      if (hasWishes) throw new Error('The profile before has not taken everything yet.');
      if (!(await this.switchTo(chosen))) throw new Error('The mouse does not change its profile.');
      await this.enter(chosen);
      this.wishForOwnRate();
      // Before the user can choose another one: the mouse may go on with that of the profile before.
      await this.settings.write();
      failedSwitches.forget();
    } catch (fault) {
      if (failedSwitches.countFailure(chosen, wj) === 'try again') throw fault;
      reportFault(fault);
      tellFailure('写入失败', this.wj);
      this.dropWishesForProfile();
      // Without them, the next pass changes the profile.
      if (hasWishes) return;
      wj.KB改键设置.当前按键层 = this.prevProfile;
      this.news.add('profile and settings');
    }
    wj.按键层切换事件 = 'none_调用结束';
  }

  private hasWishesForProfile(): boolean {
    return this.settings.isChanged('prevDpi') || this.settings.isChanged('prevReportRate');
  }

  /** The mouse does not take them, and they must not stand in the way of everything else. */
  private dropWishesForProfile(): void {
    const { prevDpi, prevReportRate } = this.settings.held;
    this.settings.replace({ prevDpi, prevReportRate } as Partial<Held>);
  }
}

const isChange = ({ type }: KeyEdit) => type !== '切换设备';
