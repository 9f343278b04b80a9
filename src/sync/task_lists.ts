import type { DeviceKinds } from '../devices';
import type { WJ } from '../store';
import { DeviceStateSyncer } from './device_state_syncer';
import { FirmwareUpgradeSyncer } from './firmware_upgrade/firmware_upgrade_syncer';
import { AudioSyncer } from './headset/audio_syncer';
import { KeyMappingSyncer } from './key_mapping/key_mapping_syncer';
import { KeyboardSettingsSyncer } from './keyboard_settings/keyboard_settings_syncer';
import { MousePan1080Syncer } from './mouse/mouse_pan1080_syncer';
import { MouseSyncer } from './mouse/mouse_syncer';
import { DongleSyncer } from './receiver/dongle_syncer';
import type { SyncTask, SyncTaskClass } from './sync_task';

/** The tasks of each kind of device, in the order in which they take their turns. */
const taskLists: { [Kind in keyof DeviceKinds]: SyncTaskClass<Kind>[] } = {
  keyboard: [DeviceStateSyncer, KeyMappingSyncer, FirmwareUpgradeSyncer, KeyboardSettingsSyncer],
  mouse: [DeviceStateSyncer, FirmwareUpgradeSyncer, MouseSyncer],
  mousePan1080: [DeviceStateSyncer, FirmwareUpgradeSyncer, MousePan1080Syncer],
  audio: [DeviceStateSyncer, AudioSyncer],
  dongle: [FirmwareUpgradeSyncer, DongleSyncer],
};

/** By the device object, not by the record: devices in upgrade mode carry the type of another kind there. */
export function createTasks<Kind extends keyof DeviceKinds>(
  dev: DeviceKinds[Kind] & { type: Kind },
  wj: WJ,
): SyncTask[] {
  return taskLists[dev.type].map((Task) => new Task(dev, wj));
}
