/*
 * Ties one setting of an audio device to the app state. The table says how the volume is read,
 * written and shown, and the syncer hands both directions to the settings object built from it.
 */
import type { AudioDevice } from '../../devices';
import type { WJ } from '../../store';
import { SettingsInStep, type SettingTable, shownIn } from '../setting_table';
import type { SyncTask } from '../sync_task';
import { keepUnfinishedSettings, withUnfinished } from '../unfinished_settings';

interface HeldByAudio {
  prevVolume: number;
}

/**
 * The device side calls it prevVolume and the store volume; shownIn joins the two names.
 */
const audioTable: SettingTable<AudioDevice, HeldByAudio> = {
  prevVolume: {
    ...shownIn((wj: WJ) => wj.音频设置, 'volume'),
    read: (dev) => dev.getVolume(),
    write: (dev, volume) => dev.setVolume(volume),
  },
};

/** Keeps the volume of a headset in step. */
export class AudioSyncer implements SyncTask {
  private readonly settings: SettingsInStep<AudioDevice, HeldByAudio>;

  constructor(
    dev: AudioDevice,
    private readonly wj: WJ,
  ) {
    this.settings = withUnfinished(wj, new SettingsInStep(audioTable, dev, wj));
  }

  writeToAppState(): Promise<void> {
    return this.settings.read();
  }

  writeToDevice(): Promise<void> {
    return this.settings.write();
  }

  /**
   * An arrow function in a field keeps its instance even when it is passed on alone.
   */
  hasChanges = () => this.settings.hasChanges();

  keepUnfinished(): void {
    keepUnfinishedSettings(this.wj, this.settings);
  }
}
