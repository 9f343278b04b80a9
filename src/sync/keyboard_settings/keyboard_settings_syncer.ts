import { reportFault } from '../../common';
import { type VendorMessage, vendorMessages } from '../../driver_link';
import type { SyncTask } from '../sync_task';
import { keepUnfinishedSettings } from '../unfinished_settings';
import { check磁轴按键校准, leaveCalibration } from './calibration';
import { KeyboardSettings } from './keyboard_settings';
import { checkLightEdit } from './light_editor';
import { followNotification } from './notifications';
import { checkScreenChange } from './screen';
import { checkSystemInfo, leaveSystemInfo } from './system_info';

/** Keeps everything of a keyboard in step that is neither a key map nor a travel. */
export class KeyboardSettingsSyncer extends KeyboardSettings implements SyncTask {
  async writeToAppState(): Promise<void> {
    await this.settings.read();
    vendorMessages.unsubscribe(this.___vendorSubscribe);
    vendorMessages.subscribe(this.___vendorSubscribe);
  }

  readonly ___vendorSubscribe = (message: VendorMessage): Promise<void> => followNotification(this, message);

  async writeToDevice(): Promise<void> {
    // The light editor chooses an effect along with its request, which the keyboard needs first.
    await this.settings.write();
    for (const serve of [checkLightEdit, check磁轴按键校准, checkScreenChange, checkSystemInfo]) {
      await serve(this).catch(reportFault);
    }
    if (!this.wj.isSleep) await this.settings.readMissing();
  }

  UpLight(): Promise<void> {
    return this.settings.read('prevLight', 'prevLightSide', 'prevKBOption');
  }

  takePagesAsWritten(): void {
    this.settings.forget();
  }

  hasChanges = () => this.settings.hasChanges();

  keepUnfinished(): void {
    keepUnfinishedSettings(this.wj, this.settings);
  }

  leave(): void {
    leaveCalibration(this);
    leaveSystemInfo(this);
    this.screenErase.finish(false);
  }
}
