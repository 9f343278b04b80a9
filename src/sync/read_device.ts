import { type AttachedDevice, isVersionKnown } from '../devices';
import { appStore } from '../store';
import { whileHostLightRests } from './host_light';
import { endForgottenCalibration } from './keyboard_settings/calibration';
import type { ServedDevice, SyncEntry } from './sync_entries';
import type { SyncTask } from './sync_task';

export async function readDevice(entry: SyncEntry, served: ServedDevice): Promise<void> {
  if (!entry.hasVersions) {
    await endForgottenCalibration(served.dev);
    await readVersions(served.dev);
    entry.hasVersions = true;
  }
  for (const task of served.tasks) {
    if (entry.stage === 'leaving') return;
    await task.writeToAppState();
  }
  entry.readsLeft = 0;
}

/** Reads again what a task knows from before the device was out of sight. One that tells nothing is asked ten times. */
export async function readAgainAfterGap(
  { doubted, failedReadings }: SyncEntry,
  { dev, wj }: ServedDevice,
  task: SyncTask,
): Promise<void> {
  if (!doubted.has(task)) return;
  try {
    await whileHostLightRests(wj, async () => {
      if (doubted.has('versions')) await readVersions(dev);
      doubted.delete('versions');
      await task.writeToAppState();
    });
    failedReadings.forget(task);
  } catch (fault) {
    if (failedReadings.countFailure(task, wj) === 'try again') throw fault;
  }
  doubted.delete(task);
}

const firmwareTestVersion = 0x299;

/** Written into the shared record before any task reads: the step of travels depends on them. */
async function readVersions(dev: AttachedDevice): Promise<void> {
  const { deviceType: record } = dev;
  const { version } = record;
  const { isUsingFirmwareUpgradeTestDeviceId, firmwareUpgradeTestDeviceId } = appStore;
  if (isUsingFirmwareUpgradeTestDeviceId && record.id === firmwareUpgradeTestDeviceId) {
    Object.assign(version, { usb: firmwareTestVersion, rf: firmwareTestVersion });
  } else {
    // An answer that is lost when they are asked for again takes nothing from what is known.
    version.usb = (await dev.getUSBVersion()) ?? version.usb;
    version.rf = (await dev.getRFVersion()) ?? version.rf;
    if (record.magnetism && !isVersionKnown(version))
      throw new Error('The keyboard does not tell its version.');
  }
  version.mled = await dev.getMledVersion();
  const screen = await dev.getOledVersion();
  if (screen) {
    version.oled = screen.oledVersion || undefined;
    version.flash = screen.flashVersion || undefined;
  }
  if (dev.type === 'keyboard' && record.type === 'keyboard' && record.connect === '24g') {
    record.dongleVersion = {
      usb: await dev.getDongleUSBVersion(),
      rf: await dev.getDongleRFVersion(),
    };
  }
}
