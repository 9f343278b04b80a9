import {
  type CatalogueRow,
  type DeviceCapabilities,
  type DeviceKind,
  type DpiRange,
  type FnSysLayer,
  reportRateFilters,
} from '../catalogue';
import { isDesktopShell, PlatformProbe } from '../common';
import { KeyLayout, type LightLayout } from '../keys';

/** Attached by cable, behind a 2.4 GHz receiver, or by Bluetooth. */
export type DeviceConnection = 'usb' | '24g' | 'bt';

export interface FirmwareVersions {
  usb?: number;
  rf?: number;
  nordic?: number;
  mled?: number;
  oled?: number;
  flash?: number;
}

/** The catalogue row of a model joined with the facts of its connection. */
export type DeviceRecordSeed = Partial<CatalogueRow> & { devAddr: string; connect: DeviceConnection };

/**
 * An attached device. One record is shared by discovery, the device object and the device's state; the
 * firmware versions and `isBoot` are written into it after it has been announced. Its nested records
 * belong to the catalogue row.
 */
export class DeviceRecord {
  isBoot = false;
  declare id: number;
  declare vid: number;
  declare pid: number;
  /** Selects the device's class. */
  declare name: string;
  declare displayName: string;
  declare type: DeviceKind;
  company = 'tessavik';
  /** The driver service's device path, or the key of the browser's HID access. */
  devAddr: string | number = -1;
  declare connect: DeviceConnection;
  /** Of the receiver that a 2.4 GHz keyboard is connected to. */
  dongleVersion?: FirmwareVersions = {};
  version: FirmwareVersions = {};
  declare lightLayout?: LightLayout;
  declare sideLightLayout?: LightLayout;
  declare other?: DeviceCapabilities;

  declare keyLayout?: KeyLayout;
  declare layer?: number;
  declare fnSysLayer?: FnSysLayer;
  declare magnetism?: boolean;
  declare sensor?: string;
  declare dpi?: DpiRange;
  declare mouseLayout?: string;
  /** Hz; nothing when unknown. */
  declare reportRate?: number;

  constructor(seed: DeviceRecordSeed) {
    Object.assign(this, seed);
    if (!(isWindows() && isDesktopShell))
      dropEffects(this.lightLayout, ['LightMusicFollow', 'LightMusicFollow3']);
  }
}

export class KeyboardRecord extends DeviceRecord {
  override type: DeviceKind = 'keyboard';
  override keyLayout: KeyLayout = KeyLayout.Common104;
  override layer = 1;
  override fnSysLayer: FnSysLayer = { win: 0 };
  override dongleVersion?: FirmwareVersions = undefined;
  ledLightLayout?: LightLayout = undefined;
  override reportRate?: number = undefined;
  override magnetism?: boolean = undefined;
  magneticSwitchPrecision?: string = undefined;

  constructor(seed: DeviceRecordSeed) {
    super(seed);
    Object.assign(this, seed);
    if (!isWindows())
      dropEffects(this.ledLightLayout, [
        'LightMusicFollow',
        'LightMusicFollow2',
        'LightMusicFollow3',
        'LightScreenColor',
      ]);
    this.reportRate = findReportRate(this);
  }
}

export class MouseRecord extends DeviceRecord {
  override type: DeviceKind = 'mouse';
  override layer = 1;
  override reportRate?: number = undefined;
  override dpi?: DpiRange = undefined;
  override mouseLayout = '';

  constructor(seed: DeviceRecordSeed) {
    super(seed);
    Object.assign(this, seed);
    this.reportRate = findReportRate(this);
  }
}

export class AudioRecord extends DeviceRecord {
  override type: DeviceKind = 'audio';

  constructor(seed: DeviceRecordSeed) {
    super(seed);
    Object.assign(this, seed);
  }
}

export class DongleRecord extends DeviceRecord {
  override type: DeviceKind = 'dongle';

  constructor(seed: DeviceRecordSeed) {
    super(seed);
    Object.assign(this, seed);
  }
}

/** Tells attached devices apart, of which two may be of one model. */
export const deviceKey = ({ id, devAddr }: Partial<Pick<DeviceRecord, 'id' | 'devAddr'>>) =>
  `${id}_${devAddr}`;

/** The driver service names simulated devices by such a path: what is set on them reaches nobody's desk. */
export const isSimulated = ({ devAddr }: Pick<Partial<DeviceRecord>, 'devAddr'>) =>
  String(devAddr).startsWith('simulated#');

const isWindows = () => ['win32', 'win64'].includes(PlatformProbe.getPlatform() ?? '');

/** Effects that the host cannot drive here. The layout is shared by all its models, and all lose them. */
function dropEffects(layout: LightLayout | undefined, names: string[]): void {
  if (layout) layout.types = layout.types.filter(({ type }) => !names.includes(type));
}

/** A wireless device reports at the rate of its receiver, whose ids stand in the device path. */
function findReportRate({ connect, vid, pid, devAddr }: DeviceRecord): number | undefined {
  if (connect === 'bt') return undefined;
  const idInPath = (label: string) => {
    const digits = String(devAddr).match(new RegExp(`${label}_([0-9a-f]{4})`, 'i'))?.[1];
    return digits === undefined ? undefined : Number.parseInt(digits, 16);
  };
  const [vendor, product] = connect === '24g' ? [idInPath('VID') ?? vid, idInPath('PID') ?? pid] : [vid, pid];
  return reportRateFilters.find((row) => row.vid === vendor && row.pid === product)?.reportRate;
}
