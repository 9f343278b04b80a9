import { reportFault, sleep } from '../common';
import type { DeviceKinds } from '../devices';
import type { WJ } from '../store';
import { DeviceStateSyncer } from './device_state_syncer';
import { FirmwareUpgradeSyncer } from './firmware_upgrade/firmware_upgrade_syncer';
import { KeyMappingSyncer } from './key_mapping/key_mapping_syncer';
import { KeyboardSettingsSyncer } from './keyboard_settings/keyboard_settings_syncer';
import type { SyncTask, SyncTaskClass } from './sync_task';

/**
 * The tasks of each kind of device, in the order in which they take their turns. Keyboards are what most users have;
 * those of the others are fetched with the first one.
 */
const taskLists: { [Kind in keyof DeviceKinds]: () => Promise<SyncTaskClass<Kind>[]> } = {
  keyboard: async () => [DeviceStateSyncer, KeyMappingSyncer, FirmwareUpgradeSyncer, KeyboardSettingsSyncer],
  async mouse() {
    const { MouseSyncer } = await import('./mouse/mouse_syncer');
    return [DeviceStateSyncer, FirmwareUpgradeSyncer, MouseSyncer];
  },
  async mousePan1080() {
    const { MousePan1080Syncer } = await import('./mouse/mouse_pan1080_syncer');
    return [DeviceStateSyncer, FirmwareUpgradeSyncer, MousePan1080Syncer];
  },
  async audio() {
    const { AudioSyncer } = await import('./headset/audio_syncer');
    return [DeviceStateSyncer, AudioSyncer];
  },
  async dongle() {
    const { DongleSyncer } = await import('./receiver/dongle_syncer');
    return [FirmwareUpgradeSyncer, DongleSyncer];
  },
};

/** ms */
const timeUntilNextTry = 1000;

/** By the device object, not by the record: devices in upgrade mode carry the type of another kind there. */
export async function loadTasks<Kind extends keyof DeviceKinds>(
  dev: DeviceKinds[Kind] & { type: Kind },
): Promise<(wj: WJ) => SyncTask[]> {
  for (;;) {
    try {
      const tasks = await taskLists[dev.type]();
      return (wj) => tasks.map((Task) => new Task(dev, wj));
    } catch (fault) {
      // Whoever serves the page may be out of reach for a moment.
      reportFault(fault);
      await sleep(timeUntilNextTry);
    }
  }
}
