import type { DeviceObject } from '../devices';
import { DeviceStateSyncer } from './device_state_syncer';
import { KeyMappingSyncer } from './key_mapping/key_mapping_syncer';
import { KeyboardSettingsSyncer } from './keyboard_settings/keyboard_settings_syncer';
import type { SyncTaskClass } from './sync_task';

/** The tasks of each kind of device, in the order in which they take their turns. */
const keyboardSyncTasks: SyncTaskClass[] = [DeviceStateSyncer, KeyMappingSyncer, KeyboardSettingsSyncer];
const mouseSyncTasks: SyncTaskClass[] = [DeviceStateSyncer];
const mousePan1080SyncTasks: SyncTaskClass[] = [DeviceStateSyncer];
const audioSyncTasks: SyncTaskClass[] = [DeviceStateSyncer];
const dongleSyncTasks: SyncTaskClass[] = [];

const taskLists: Record<DeviceObject['type'], SyncTaskClass[]> = {
  keyboard: keyboardSyncTasks,
  mouse: mouseSyncTasks,
  mousePan1080: mousePan1080SyncTasks,
  audio: audioSyncTasks,
  dongle: dongleSyncTasks,
};

/** By the device object, not by the record: devices in upgrade mode carry the type of another kind there. */
export const taskClassesOf = ({ type }: DeviceObject): SyncTaskClass[] => taskLists[type];
