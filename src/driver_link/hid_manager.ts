/** The collection that tells what a HID interface is for. */
export interface HidInterface {
  vendorId: number;
  productId: number;
  usagePage: number;
  usage: number;
}

export interface HidInputReport {
  reportId: number;
  data: Uint8Array;
}

type DisconnectCallback = (deviceKey: string) => void;

/** From here on usage pages mean what the maker of a device wants. */
const firstMakersPage = 0xff00;

/** Without HID access, as in some browsers and in Node, there is nothing to reach. */
export const browserHid = (): HID | undefined => globalThis.navigator?.hid;

/** The devices that the page has opened through the browser's own HID access. Each visit has a key of its own. */
class HidDeviceManager {
  readonly devices = new Map<string, HIDDevice>();
  /** Every feature report has as many bytes, whatever was asked to be sent. */
  readonly FEATURE_REPORT_SIZE = 64;
  readonly listeners = new Map<string, (event: HIDInputReportEvent) => void>();
  readonly disconnectCallbacks = new Set<DisconnectCallback>();
  readonly savedDevices = new Map<string, HidInterface>();

  constructor() {
    browserHid()?.addEventListener('disconnect', ({ device }) => this.forgetGone(device));
  }

  saveDevice(deviceKey: string, info: HidInterface): void {
    this.savedDevices.set(deviceKey, info);
  }

  removeDevice(deviceKey: string): void {
    this.savedDevices.delete(deviceKey);
  }

  async reconnectSavedDevices(): Promise<string[]> {
    const keys: string[] = [];
    // Each device that is found is saved as well.
    for (const { vendorId, productId, usagePage, usage } of [...this.savedDevices.values()])
      keys.push(...(await this.autoConnect(vendorId, productId, usagePage, usage).catch(() => [])));
    return keys;
  }

  onDeviceDisconnect(callback: DisconnectCallback): void {
    this.disconnectCallbacks.add(callback);
  }

  removeDisconnectCallback(callback: DisconnectCallback): void {
    this.disconnectCallbacks.delete(callback);
  }

  /** Opens those of the granted devices that have such a collection. */
  async autoConnect(
    vendorId: number,
    productId: number,
    usagePage: number,
    usage: number,
  ): Promise<string[]> {
    const granted = (await browserHid()?.getDevices()) ?? [];
    const wanted = granted.filter(
      (device) =>
        device.vendorId === vendorId &&
        device.productId === productId &&
        hasCollection(device, usagePage, usage),
    );
    const keys: string[] = [];
    for (const [place, device] of wanted.entries()) {
      await device.open().catch(() => {});
      if (device.opened) keys.push(this.hold(`${createKey(device)}-${place}`, device));
    }
    return keys;
  }

  /** For a device that the caller has opened. */
  connect(device: HIDDevice): string {
    return this.hold(createKey(device), device);
  }

  async sendReport(deviceKey: string, reportId: number, bytes: ArrayLike<number>): Promise<void> {
    await this.held(deviceKey).sendReport(reportId, Uint8Array.from(bytes));
  }

  startReading(deviceKey: string, take: (report: HidInputReport) => void): void {
    const device = this.held(deviceKey);
    this.stopReading(deviceKey, device);
    const listener = ({ reportId, data }: HIDInputReportEvent) => take({ reportId, data: bytesOf(data) });
    this.listeners.set(deviceKey, listener);
    device.addEventListener('inputreport', listener);
  }

  async disconnect(deviceKey: string): Promise<void> {
    const device = this.devices.get(deviceKey);
    if (!device) return;
    this.stopReading(deviceKey, device);
    this.devices.delete(deviceKey);
    this.removeDevice(deviceKey);
    // One that is gone may refuse to be closed.
    await device.close().catch(() => {});
  }

  async setFeature(deviceKey: string, reportId: number, bytes: ArrayLike<number>): Promise<void> {
    const device = this.held(deviceKey);
    const report = new Uint8Array(this.FEATURE_REPORT_SIZE);
    report.set(Uint8Array.from(bytes).subarray(0, report.length));
    await device.sendFeatureReport(reportId, report);
  }

  async getFeature(deviceKey: string, reportId: number, offset = 0): Promise<Uint8Array> {
    return bytesOf(await this.held(deviceKey).receiveFeatureReport(reportId)).subarray(offset);
  }

  /** The feature report that takes commands. An interface has a report 0 only when it numbers none. */
  commandReport(deviceKey: string): number {
    const makersOwn = this.devices
      .get(deviceKey)
      ?.collections.filter(({ usagePage = 0 }) => usagePage >= firstMakersPage);
    return makersOwn?.flatMap(({ featureReports = [] }) => featureReports)[0]?.reportId ?? 0;
  }

  isConnected(deviceKey: string): boolean {
    return this.devices.has(deviceKey);
  }

  addDevice(deviceKey: string, device: HIDDevice): void {
    const [vendorId = 0, productId = 0, usagePage = 0, usage = 0] = deviceKey.split('-').map(Number);
    this.devices.set(deviceKey, device);
    this.saveDevice(deviceKey, { vendorId, productId, usagePage, usage });
  }

  getDevice(deviceKey: string): HIDDevice | undefined {
    return this.devices.get(deviceKey);
  }

  private hold(deviceKey: string, device: HIDDevice): string {
    this.devices.set(deviceKey, device);
    this.saveDevice(deviceKey, interfaceOf(device));
    return deviceKey;
  }

  private held(deviceKey: string): HIDDevice {
    const device = this.devices.get(deviceKey);
    if (!device) throw new Error('设备未连接');
    return device;
  }

  private stopReading(deviceKey: string, device: HIDDevice): void {
    const listener = this.listeners.get(deviceKey);
    if (listener) device.removeEventListener('inputreport', listener);
    this.listeners.delete(deviceKey);
  }

  private forgetGone(gone: HIDDevice): void {
    for (const [deviceKey, device] of [...this.devices]) {
      if (device !== gone) continue;
      void this.disconnect(deviceKey);
      for (const callback of [...this.disconnectCallbacks]) callback(deviceKey);
    }
  }
}

export const hidManager = new HidDeviceManager();

export const hasCollection = ({ collections }: HIDDevice, usagePage: number, usage: number) =>
  collections.some((collection) => collection.usagePage === usagePage && collection.usage === usage);

/** The view of a report need not begin where its buffer does. */
export const bytesOf = ({ buffer, byteOffset, byteLength }: DataView) =>
  new Uint8Array(buffer, byteOffset, byteLength);

function interfaceOf({ vendorId, productId, collections }: HIDDevice): HidInterface {
  const { usagePage = 0, usage = 0 } = collections[0] ?? {};
  return { vendorId, productId, usagePage, usage };
}

let lastTime = 0;

function createKey(device: HIDDevice): string {
  const { vendorId, productId, usagePage, usage } = interfaceOf(device);
  // Two like devices may be opened within one millisecond.
  lastTime = Math.max(Date.now(), lastTime + 1);
  return [vendorId, productId, usagePage, usage, device.productName || 'unknown', lastTime].join('-');
}
