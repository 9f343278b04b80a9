/*
 * Lets the shared mouse syncer work with a mouse that gives its profile, its settings and the
 * rates of its profiles in one answer. The base class calls the hooks here, and they pass its
 * wishes on as commands to the device. Setting writes run inside whileHostLightRests.
 */
import type { DpiStages, MouseDevice } from '../../devices';
import { whileHostLightRests } from '../host_light';
import { SettingsInStep } from '../setting_table';
import { withUnfinished } from '../unfinished_settings';
import { type HeldByMouse, heldInParams, mouseTable } from './ch585_table';
import { CommonMouseSyncer, type ToldByMouse } from './common_mouse_syncer';

const timeOfProfileChange = 1200;

/** For mice that have a command for each setting. */
export class MouseSyncer extends CommonMouseSyncer<MouseDevice, HeldByMouse> {
  protected readonly settings = withUnfinished(
    this.wj,
    new SettingsInStep(mouseTable(this), this.dev, this.wj, (write) => whileHostLightRests(this.wj, write)),
  );

  protected async askSettings(): Promise<ToldByMouse<HeldByMouse> | undefined> {
    const params = await this.dev.getAllParams0();
    // No answer is handed on as undefined, so that the caller can tell it from settings that are
    // merely empty.
    if (!params) return undefined;
    return { profile: params.profile, settings: heldInParams(params), rates: params.listReportRate };
  }
  protected askDpi(profile: number): Promise<DpiStages | undefined> {
    return this.dev.getDPI(profile, false);
  }
  protected switchTo(profile: number): Promise<boolean> {
    return this.dev.setCurrentProfile(profile);
  }
  protected readOthers(): Promise<void> {
    return this.settings.read('prevSNEDORFPS20000', 'prevCountDown', 'prevLight');
  }
  protected waitForProfile(): Promise<void> {
    return this.dev.vendorSleep(timeOfProfileChange);
  }

  protected override async ___切换设备(): Promise<void> {
    // The shared part has to finish first; the countdown is then read on its own.
    await super.___切换设备();
    await this.settings.read('prevCountDown');
  }

  protected override newsIn(type: string) {
    return type === '切灯效' ? 'light' : super.newsIn(type);
  }
}
