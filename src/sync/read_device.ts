import type { AttachedDevice } from '../devices';
import { appStore } from '../store';
import { endForgottenCalibration } from './keyboard_settings/calibration';
import type { ServedDevice, SyncEntry } from './sync_entries';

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

const firmwareTestVersion = 0x299;

/** Written into the shared record before any task reads: the step of travels depends on them. */
async function readVersions(dev: AttachedDevice): Promise<void> {
  const { deviceType: record } = dev;
  const { version } = record;
  const { isUsingFirmwareUpgradeTestDeviceId, firmwareUpgradeTestDeviceId } = appStore;
  if (isUsingFirmwareUpgradeTestDeviceId && record.id === firmwareUpgradeTestDeviceId) {
    Object.assign(version, { usb: firmwareTestVersion, rf: firmwareTestVersion });
  } else {
    Object.assign(version, { usb: await dev.getUSBVersion(), rf: await dev.getRFVersion() });
    if (record.magnetism && !isVersionKnown(dev)) throw new Error('The keyboard does not tell its version.');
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

/** Whether the device has told the version of its main chip, by cable or by radio. */
export const isVersionKnown = ({ deviceType }: AttachedDevice) =>
  deviceType.version.usb !== undefined || deviceType.version.rf !== undefined;
