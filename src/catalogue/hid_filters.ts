/** A HID collection of a known device. `reportRate` in Hz. */
export interface HidFilter {
  vid: number;
  pid: number;
  /**
   * Needed beside the two ids, since one device can have several rows: 0x0461 with 0x4001 stands
   * twice among the boot mode filters, once with usage 0x0001 and once with 0x0006.
   */
  usage: number;
  usage_page: number;
  /**
   * Left out where the table tells no rate, so readers must allow for undefined.
   */
  reportRate?: number;
  /**
   * Set on all receiver rows and on no others; elsewhere it is absent, not false.
   */
  dongle_common?: true;
  ble?: true;
}

/**
 * Spells usagePage unlike the usage_page of HidFilter, so neither type can stand in for the other.
 */
export interface VendorChannelFilter {
  vid: number;
  pid: number;
  usagePage: number;
  /**
   * Tells the notification channel from the configuration collection, which is on the same page
   * 0xffff: 0x0001 here, 0x0002 there.
   */
  usage: number;
}

/**
 * What the products of one call share. The ids are left out because products spreads this last,
 * where a vid or pid would override its own. For example, 'a225 a242' with configuration1000 gives
 * two rows, pids 0xa225 and 0xa242, both at 1000 Hz. Product ids need exactly one space between
 * them: a second space would yield an empty piece, whose pid is NaN and equals no device's.
 */
type Collection = Omit<HidFilter, 'vid' | 'pid'>;

/** One row for each product id of a vendor, given in hexadecimal. */
const products = (vid: number, pids: string, collection: Collection): HidFilter[] =>
  pids.split(' ').map((pid) => ({ vid, pid: Number.parseInt(pid, 16), ...collection }));

const configuration: Collection = { usage: 0x0002, usage_page: 0xffff };
/**
 * The rate belongs to the whole call, so a product with another rate has to move to a call with
 * the matching collection.
 */
const configuration1000 = { ...configuration, reportRate: 1000 };
const configuration8000 = { ...configuration, reportRate: 8000 };
const keyboardCollection: Collection = { usage: 0x0006, usage_page: 0x0001 };

// Vendor ids from 0xf101 on and product ids from 0xe001 on keep places for models to come; no device has them.

export const wiredHidFilters: HidFilter[] = [
  ...products(0x05ac, '024f', keyboardCollection),
  ...products(0x3151, '4026', configuration1000),
  ...products(0x3151, '402a 4035 5029 502d 502f 5030 5035 503a 5043', configuration8000),
  ...products(0x3151, '4015 5002 5022 5025 502c 502e 5032 504c 504f 5056', configuration),
  ...products(
    0x3151,
    'e001 e002 e003 e004 e005 e006 e007 e008 e009 e00a e00b e00c e00d e00e e00f e010 e011 e012 e013',
    configuration,
  ),
  ...products(0x374a, 'a225 a242', configuration1000),
  ...products(0x374a, 'a213 a216 a310 a321 a328', configuration8000),
  ...products(0x374a, 'a250 a260 a262', configuration),
  ...products(0x374a, 'e001 e002 e003 e004 e005 e006 e007 e008 e009 e00a e00b', configuration),
  ...products(0x342d, 'e001 e002 e003 e004 e005', configuration8000),
  ...products(0x342d, 'e006 e007 e008 e009 e00a e00b e00c e00d e00e e00f e010 e011 e012', configuration),
  ...products(0x3794, 'e001 e002 e003 e004', configuration8000),
  ...products(0x3794, 'e005 e006 e007 e008 e009 e00a e00b e00c e00d e00e e00f e010 e011 e012', configuration),
  ...products(0x25aa, 'e001 e002 e003 e004 e005 e006 e007', keyboardCollection),
  ...products(0x25a7, 'e001 e002 e003 e004 e005', keyboardCollection),
  ...products(0x379a, '1805 1806', configuration),
  ...products(0x145f, '0379', configuration),
  ...products(0x046a, '012d 0141', configuration8000),
  ...products(0xf101, 'e001', keyboardCollection),
  ...[0xf102, 0xf103, 0xf104, 0xf105].flatMap((vid) => products(vid, 'e001', configuration)),
  ...[0xf106, 0xf107, 0xf108, 0xf109, 0xf10a].flatMap((vid) => products(vid, 'e001 e002', configuration)),
  ...products(0x38ee, '0009', configuration8000),
];

/**
 * Stays out of reportRateFilters and gets no vendor channel, as both are built from other tables.
 */
export const audioHidFilters: HidFilter[] = products(0x1238, '17b8', { usage: 0x55aa, usage_page: 0xff00 });

/**
 * Has the same usage and page as a wired device's configuration, so only the ids and the
 * dongle_common flag tell a receiver from it.
 */
const receiver: Collection = { ...configuration, dongle_common: true };
const receiver1000 = { ...receiver, reportRate: 1000 };
const receiver8000 = { ...receiver, reportRate: 8000 };

/**
 * Shares no pair of ids with the wired table, so in reportRateFilters, where the wired rows come
 * first, none of these is hidden. A pair added to both would take the wired row's rate, even if
 * that is undefined.
 */
export const dongleHidFilters: HidFilter[] = [
  ...products(0x3151, '4011', receiver),
  ...products(0x3151, '4027 5007', receiver1000),
  ...products(0x3151, '402d 503f 5040 504b', receiver8000),
  ...products(0x3151, '5020', receiver),
  ...products(
    0x3151,
    'e101 e102 e103 e104 e105 e106 e107 e108 e109 e10a e10b e10c e10d e10e e10f e110',
    receiver,
  ),
  ...products(0x374a, 'a329 e101 e102 e103 e104 e105', receiver8000),
  ...products(0x374a, 'e106 e107 e108 e109 e10a e10b e10c e10d e10e', receiver),
  ...products(0x342d, 'e101 e102 e103 e104 e105', receiver1000),
  ...products(0x342d, 'e106 e107 e108 e109 e10a e10b', receiver8000),
  ...products(0x342d, 'e10c', receiver),
  ...products(0x347a, 'a302', receiver),
  ...products(0x145f, '0376', receiver),
  ...products(0x379a, 'e101 e102', receiver),
  ...products(0x3794, 'e101 e102', receiver),
  ...products(0xf102, 'e101 e102', receiver),
  ...products(0xf103, 'e101', receiver),
];

const bluetooth: Collection = { usage: 0x0202, usage_page: 0xff55, ble: true };
/**
 * Differs from the other Bluetooth collection in the page alone, 0xff66 against 0xff55, so a
 * product put in the wrong call would not match its collection.
 */
const olderBluetooth: Collection = { usage: 0x0202, usage_page: 0xff66, ble: true };

/**
 * The pair 0x145f and 0x0376 is also a receiver's; the usage, the page and the ble flag tell the
 * two apart.
 */
export const bleHidFilters: HidFilter[] = [
  ...products(0x3151, '5027', bluetooth),
  ...products(0x3151, '4012 e201 e202 e203 e204', olderBluetooth),
  ...products(0x3151, 'e205 e206 e207 e208 e209 e20a e20b e20c e20d', bluetooth),
  ...products(
    0x374a,
    'e201 e202 e203 e204 e205 e206 e207 e208 e209 e20a e20b e20c e20d e20e e20f e210',
    bluetooth,
  ),
  ...products(0x342d, 'e201 e202 e203 e204 e205 e206', bluetooth),
  ...products(0x145f, '0376', bluetooth),
  ...products(0x379a, 'e201 e202', bluetooth),
  ...products(0x3794, 'e201 e202', bluetooth),
  ...products(0xf102, 'e201', bluetooth),
];

const bootLoader: Collection = { usage: 0x0001, usage_page: 0xff01 };
const consumerBootLoader: Collection = { usage: 0x0001, usage_page: 0x000c };

/**
 * No pair of ids here is also in the wired or receiver tables, so the ids are enough to tell a
 * device in boot mode from one at work. The collection is not: 0x401a is listed with the same
 * configuration collection as the wired devices.
 */
export const bootModeHidFilters: HidFilter[] = [
  ...products(0x0c45, '7040', consumerBootLoader),
  ...products(0x0461, '4001', bootLoader),
  ...products(0x0461, '4001', keyboardCollection),
  ...products(0x3151, '4001 4025 402b 402e 4036', bootLoader),
  ...products(0x3151, '401a', configuration),
  ...products(0x3151, '5001 5024 502a 503b 503e 5044 5046 504d 5057', bootLoader),
  ...products(0x3151, 'e301 e302 e303 e304 e305 e306 e307 e308 e309', bootLoader),
  ...products(0x2b7d, '012e 0130', bootLoader),
  ...products(0x25aa, 'e301 e302 e303 e304 e305 e306 e307', bootLoader),
  ...products(0xf101, 'e301', consumerBootLoader),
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
