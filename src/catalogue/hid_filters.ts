/** A HID collection of a known device. `reportRate` in Hz. */
export interface HidFilter {
  vid: number;
  pid: number;
  usage: number;
  usage_page: number;
  reportRate?: number;
  dongle_common?: true;
  ble?: true;
}

export interface VendorChannelFilter {
  vid: number;
  pid: number;
  usagePage: number;
  usage: number;
}

const configuration = { usage: 0x0002, usage_page: 0xffff };
const keyboardCollection = { usage: 0x0006, usage_page: 0x0001 };

export const wiredHidFilters: HidFilter[] = [
  { vid: 0x05ac, pid: 0x024f, ...keyboardCollection },
  { vid: 0x3151, pid: 0x5030, ...configuration, reportRate: 8000 },
  { vid: 0x3151, pid: 0x4026, ...configuration, reportRate: 1000 },
  { vid: 0x3151, pid: 0x402a, ...configuration, reportRate: 8000 },
  { vid: 0x38ee, pid: 0x0009, ...configuration, reportRate: 8000 },
];

export const audioHidFilters: HidFilter[] = [{ vid: 0x1238, pid: 0x17b8, usage: 0x55aa, usage_page: 0xff00 }];

export const dongleHidFilters: HidFilter[] = [
  { vid: 0x3151, pid: 0x4011, ...configuration, dongle_common: true },
  { vid: 0x3151, pid: 0x4027, ...configuration, dongle_common: true, reportRate: 1000 },
  { vid: 0x3151, pid: 0x402d, ...configuration, dongle_common: true, reportRate: 8000 },
];

export const bleHidFilters: HidFilter[] = [
  { vid: 0x3151, pid: 0x5027, usage: 0x0202, usage_page: 0xff55, ble: true },
  { vid: 0x3151, pid: 0x4012, usage: 0x0202, usage_page: 0xff66, ble: true },
];

export const bootModeHidFilters: HidFilter[] = [
  { vid: 0x0c45, pid: 0x7040, usage: 0x0001, usage_page: 0x000c },
  { vid: 0x0461, pid: 0x4001, usage: 0x0001, usage_page: 0xff01 },
  { vid: 0x0461, pid: 0x4001, usage: 0x0006, usage_page: 0x0001 },
  { vid: 0x3151, pid: 0x4001, usage: 0x0001, usage_page: 0xff01 },
  { vid: 0x3151, pid: 0x401a, ...configuration },
];

/** Every wired device sends its notifications on a collection of its own. */
export const vendorChannelFilters: VendorChannelFilter[] = wiredHidFilters.map(({ vid, pid }) => ({
  vid,
  pid,
  usagePage: 0xffff,
  usage: 0x0001,
}));

/** The report rate of a device is that of the first row with its ids. */
export const reportRateFilters: HidFilter[] = [...wiredHidFilters, ...dongleHidFilters];
