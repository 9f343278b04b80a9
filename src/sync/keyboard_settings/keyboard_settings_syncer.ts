import { reportFault } from '../../common';
import { type VendorMessage, vendorMessages } from '../../driver_link';
import type { SyncTask } from '../sync_task';
import { check磁轴按键校准, stopReadings } from './calibration';
import { KeyboardSettings } from './keyboard_settings';
import { checkLightEdit } from './light_editor';
import * as lights from './lights';
import { followNotification } from './notifications';
import * as settings from './settings';
import { checkSystemInfo, leaveSystemInfo } from './system_info';

/**
 * Keeps every setting of a keyboard in step that is neither a key map nor a travel. It compares what the pages show
 * with what it last read or wrote, the fields whose names begin with "prev", and writes what differs.
 */
export class KeyboardSettingsSyncer extends KeyboardSettings implements SyncTask {
  async writeToAppState(): Promise<void> {
    await lights.getLight(this);
    await lights.getLightSide(this);
    await settings.getOther(this);
    await settings.getKBOption(this);
    await settings.getSku(this);
    await settings.getKeyMagnetismMode(this);
    await settings.getPowerSaveMode(this);
    await settings.getLowPowerMode(this);
    await settings.getLed(this);
    vendorMessages.unsubscribe(this.___vendorSubscribe);
    vendorMessages.subscribe(this.___vendorSubscribe);
  }

  readonly ___vendorSubscribe = (message: VendorMessage): Promise<void> => followNotification(this, message);

  async writeToDevice(): Promise<void> {
    await eachForItself([
      () => lights.checkLightChange(this),
      () => lights.checkLightSideChange(this),
      () => checkLightEdit(this),
      ...settings.otherSettings.map((check) => () => check(this)),
      () => settings.checkKeyTest(this),
      () => settings.checkKBOptionChange(this),
      () => settings.checkSkuChange(this),
      () => check磁轴按键校准(this),
      () => checkSystemInfo(this),
      () => settings.checkKeyMagnetismMode(this),
      () => settings.checkLed(this),
      () => settings.checkLowPowerModeChange(this),
    ]);
  }

  async UpLight(): Promise<void> {
    await lights.getLight(this);
    await lights.getLightSide(this);
    await settings.getKBOption(this);
  }

  takePagesAsWritten(): void {
    lights.takePagesAsWritten(this);
    settings.takePagesAsWritten(this);
  }

  leave(): void {
    stopReadings(this);
    leaveSystemInfo(this);
  }
}

/** One setting that cannot be written must not hold up the others. */
async function eachForItself(steps: (() => Promise<void>)[]): Promise<void> {
  for (const step of steps) {
    try {
      await step();
    } catch (fault) {
      reportFault(fault);
    }
  }
}
