import type { DeviceRecord, FirmwareVersions } from '../driver_link';

/** The names of models with a cable alone have "1m" in them. One that stands for any other can sleep as well. */
export const hasRadio = ({ name = '', connect, other }: Partial<DeviceRecord>): boolean =>
  connect !== 'usb' || !name.split('_').includes('1m') || !!(other?.sleep24 || other?.sleepBT);

/** Of the chip that reads the keys; 0 while it is unknown. */
export const mainControlVersion = ({ rf, usb }: FirmwareVersions = {}): number => rf || usb || 0;

/** Whether the device has told the version of its main chip, by cable or by radio. */
export const isVersionKnown = ({ rf, usb }: FirmwareVersions = {}) => rf !== undefined || usb !== undefined;

/**
 * The first firmware of magnetic keyboards counts in tenths of a millimetre, keeps one travel mode for the
 * whole board, and tells of a calibrated key only that it was pressed.
 */
export function isFirstFirmware(versions?: FirmwareVersions): boolean {
  const version = mainControlVersion(versions);
  return version > 0 && version < 0x300;
}

/** How finely the firmware measures; an unknown one is taken for the coarsest. */
export function stepsPerMillimetre(versions?: FirmwareVersions): number {
  const version = mainControlVersion(versions);
  if (version >= 0x500) return 200;
  return version >= 0x300 ? 100 : 10;
}

/** Either chip tells it: behind a receiver only one of them may answer. */
export const hasTopDeadZones = ({ rf = 0, usb = 0 }: FirmwareVersions = {}) => Math.max(rf, usb) >= 0x400;

export const hasReportRates = (versions?: FirmwareVersions) => mainControlVersion(versions) >= 0x400;
