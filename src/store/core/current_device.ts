import { type CatalogueRow, getSupportDevById, traitsOfBrand } from '../../catalogue';
import { PlatformProbe } from '../../common';
import { mainControlVersion } from '../../devices';
import { begunUpgrades, type DeviceRecord, deviceKey } from '../../driver_link';
import { getStrings } from '../../JSON';
import { KeyLayout } from '../../keys';
import type { AppStore } from '../app_store_shape';
import type { 键盘磁轴设置 } from '../device_state/keyboard';
import { WJ } from '../device_state/wj';

const offlineKey = 'offline';

export interface CurrentDevice {
  /** By device key: model id, "_" and address. */
  deviceDic: Record<string, WJ>;
  /** The remembered choice; `getCurrentDeviceIdAddr` tells who is current. */
  currentDeviceIdAddr: string | undefined;
  /** How often the user has picked a device. */
  pickedTimes: number;
  /** Keys of the devices that are being read in. */
  初始化设备列表: string[];
  isInitializingDevice: boolean;
  readonly isDeviceConnected: boolean;
  isAutoConnectWhenDeviceIsConnected: boolean;
  /** Counts the offline placeholder too. */
  readonly deviceListLength: number;
  readonly isNoActualDeviceConnected: boolean;
  readonly isInWirelessMode: boolean;
  readonly isBootDevice: boolean;

  /** The remembered choice while it is online, then the first device that is: that one is remembered from now on. */
  getCurrentDeviceIdAddr(): string;
  setCurrentDeviceIdAddr(id: number, devAddr: string): void;
  /** Always a device state: the placeholder while nothing is online. */
  getCurrentDevice(): WJ;
  getCurrentDevice_wj(): WJ;
  readonly currentDevice: WJ;
  getCurrentDeviceId(): number | undefined;
  getCurrentCompany(): string | undefined;
  /** The online devices, in the order of their first attachment. */
  getCurrentDeviceList(): WJ[];
  /** Takes the place of a device that sleeps; one that has to be recovered only where there is no other. */
  getAwakeDevice(): WJ | undefined;
  /** The model's name, with a number where several devices of that name are online. */
  nameOfDevice(record: Partial<DeviceRecord>): string;
  getPlatform(): 'mac' | 'win' | undefined;

  handleSwitchDevice(key: string, ignored?: unknown): Promise<void>;
  读取设备配置(): void;

  getSupportDevById(id: number): CatalogueRow | undefined;
  readonly supportDev: CatalogueRow | undefined;
  readonly keyLayout: KeyLayout;
  setKeyLayout(layout: KeyLayout): void;
  /** Firmware version: that of the wireless chip, else of the USB chip, else 0. */
  getMainControlVersion(): number;
  isNoAIAssistant(): boolean;
  isNoLocalConfig(): boolean;
  sku: number;
  skuToText(value: number): string;
}

/** Asks the key syncer to load the device's keys anew. An edit that still waits keeps its place: it must not be lost. */
export function post切换设备(device: WJ): void {
  if (device.waitingKeyEdits.length === 0) device.postKeyEdit({ type: '切换设备', keys: [] });
}

/** The placeholder takes no change: it has to look untouched whenever no device is online. */
export function change磁轴(store: AppStore, change: Partial<键盘磁轴设置>): void {
  const device = store.getCurrentDevice();
  if (device.isOnline) Object.assign(device.磁轴, change);
}

const placeholder = new WJ({ isOnline: false });
placeholder.name = '离线设备';

export const createCurrentDevice = (store: AppStore): CurrentDevice => ({
  deviceDic: { [offlineKey]: placeholder },
  currentDeviceIdAddr: undefined,
  pickedTimes: 0,
  初始化设备列表: [],
  isInitializingDevice: false,
  get isDeviceConnected() {
    return !store.isNoActualDeviceConnected;
  },
  isAutoConnectWhenDeviceIsConnected: true,
  get deviceListLength() {
    return Object.keys(store.deviceDic ?? {}).length;
  },
  get isNoActualDeviceConnected() {
    return store.getCurrentDeviceIdAddr() === offlineKey;
  },
  get isInWirelessMode() {
    const { connect } = store.getCurrentDevice().deviceType;
    return !!connect && connect !== 'usb';
  },
  get isBootDevice() {
    return !!store.getCurrentDevice().deviceType.isBoot;
  },

  getCurrentDeviceIdAddr() {
    const { currentDeviceIdAddr: chosen, deviceDic } = store;
    if (chosen && deviceDic[chosen]?.isOnline) return chosen;
    const successor = Object.keys(deviceDic).find((key) => deviceDic[key]!.isOnline);
    // Who was chosen before does not take over when he is back.
    if (successor) store.currentDeviceIdAddr = successor;
    return successor ?? offlineKey;
  },
  setCurrentDeviceIdAddr(id, devAddr) {
    store.currentDeviceIdAddr = deviceKey({ id, devAddr });
  },
  getCurrentDevice: () => store.deviceDic[store.getCurrentDeviceIdAddr()] ?? placeholder,
  getCurrentDevice_wj: () => store.getCurrentDevice(),
  get currentDevice() {
    return store.getCurrentDevice();
  },
  getCurrentDeviceId: () => store.getCurrentDevice().deviceType.id || undefined,
  getCurrentCompany: () => store.getCurrentDevice().deviceType.company || undefined,
  getCurrentDeviceList: () => Object.values(store.deviceDic ?? {}).filter((device) => device.isOnline),
  getAwakeDevice() {
    const awake = store.getCurrentDeviceList().filter(({ isSleep }) => !isSleep);
    return awake.find(({ deviceType }) => !deviceType.isBoot) ?? awake[0];
  },
  nameOfDevice(record) {
    const name = record.displayName === 'help' ? strandedName(record) : (record.displayName ?? '');
    const alike = store
      .getCurrentDeviceList()
      .map(({ deviceType }) => deviceType)
      .filter((other) => other.displayName === record.displayName);
    const number = alike.indexOf(record) + 1;
    return alike.length > 1 && number > 0 ? `${name} (${number})` : name;
  },
  getPlatform() {
    const platform = PlatformProbe.getPlatform();
    if (!platform) return undefined;
    return platform === 'mac' ? 'mac' : 'win';
  },

  async handleSwitchDevice(key) {
    store.isAutoConnecting = false;
    store.pickedTimes += 1;
    if (store.getCurrentDeviceIdAddr() === key) return;
    const device = store.deviceDic[key];
    if (!device?.isOnline) return;
    store.currentDeviceIdAddr = key;
    if (device.deviceType.type !== 'dongle') post切换设备(device);
  },
  读取设备配置() {
    const device = store.getCurrentDevice();
    if (device.isOnline && !store.refuseDuringWrite()) device.读取设备状态事件 = 'start_开始调用';
  },

  getSupportDevById,
  get supportDev() {
    const id = store.getCurrentDeviceId();
    return id === undefined ? undefined : getSupportDevById(id);
  },
  get keyLayout() {
    return store.supportDev?.keyLayout ?? KeyLayout.Common104;
  },
  setKeyLayout(layout) {
    const row = store.supportDev;
    if (row) row.keyLayout = layout;
  },
  getMainControlVersion() {
    return mainControlVersion(store.getCurrentDevice().deviceType.version);
  },
  isNoAIAssistant() {
    const { id, company, other } = store.getCurrentDevice().deviceType;
    return !!id && !!(traitsOfBrand(company).noAIAssistant || other?.noAIAssistant);
  },
  isNoLocalConfig() {
    const { id, company } = store.getCurrentDevice().deviceType;
    return !!id && !!traitsOfBrand(company).noLocalConfig;
  },
  get sku() {
    return store.getCurrentDevice().sku.skuValue;
  },
  set sku(value) {
    const device = store.getCurrentDevice();
    if (device.isOnline) device.sku.skuValue = value;
  },
  skuToText: (value) => store.getCurrentDevice().sku.skuToText(value),
});

/** A boot loader has no name of its own. */
function strandedName(record: Partial<DeviceRecord>): string {
  const model = getSupportDevById(begunUpgrades.of(record)?.id ?? 0);
  return model?.displayName ?? getStrings().救援模式;
}
