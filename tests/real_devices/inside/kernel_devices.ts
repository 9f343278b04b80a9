import {
  audioHidFilters,
  bleHidFilters,
  bootModeHidFilters,
  dongleHidFilters,
  wiredHidFilters,
} from '../../../src/catalogue/hid_filters';
import type { Device } from '../../../src/driver_service/device';
import { DeviceList } from '../../../src/driver_service/device_list';
import { kindOf } from '../../../src/driver_service/simulated/firmwares';
import type { SimulatedDevice } from '../../../src/driver_service/simulated/simulated_device';
import { BluetoothDevice } from './bluetooth_device';
import { commands, keys, notifications } from './descriptors';
import type { Reports } from './reports';
import { UsbDevice } from './usb_device';

const NOTIFICATION_REPORT = 5;
const BLUETOOTH_COMMANDS = 6;
/** ms. What a device answers at the moment that it leaves has to arrive. */
const TIME_TO_ANSWER = 10;
const usualHidFilters = [...wiredHidFilters, ...audioHidFilters, ...dongleHidFilters, ...bleHidFilters];

/** Plugs simulated devices into the kernel of this machine instead of listing them. */
export class KernelDevices extends DeviceList {
  readonly #plugged = new Map<string, UsbDevice | BluetoothDevice>();
  /** The simulated devices' own paths, by the names that the driver service gives them. */
  readonly #paths = new Map<string, string>();

  nameOf(path: string): string {
    const [, ids] = path.split('#');
    return `hid#${ids}#${this.#plugged.get(path)!.place}`;
  }

  pathOf(name: string): string {
    return this.#paths.get(name) ?? name;
  }

  override add(device: Device): void {
    super.add(device);
    this.#plugged.set(device.path, plugIn(device as SimulatedDevice));
    this.#paths.set(this.nameOf(device.path), device.path);
  }

  override remove(path: string): void {
    const plugged = this.#plugged.get(path);
    setTimeout(() => plugged?.unplug(), TIME_TO_ANSWER);
    this.#plugged.delete(path);
    super.remove(path);
  }

  /** Each of them tells, since the report does not say whose it is. */
  override notify(report: Uint8Array): void {
    const whole = new Uint8Array(64);
    whole.set(report);
    for (const device of this.#plugged.values()) if (device instanceof UsbDevice) device.notify(whole);
  }
}

function plugIn(device: SimulatedDevice): UsbDevice | BluetoothDevice {
  const { options, path } = device;
  const { boot, connect, id, vid, pid } = options;
  const rows = boot === true ? bootModeHidFilters : usualHidFilters;
  const row = rows.find((known) => known.vid === vid && known.pid === pid);
  if (!row) throw new Error(`No table has the USB ids of ${path}`);
  const number = Number(path.split('#').at(-1));
  if (boot === true || connect !== 'bt') {
    const others = [...keys(1), ...notifications(NOTIFICATION_REPORT)];
    const descriptors = [commands(row), ...(boot === true ? [] : [others])];
    return new UsbDevice(number, options, descriptors, reportsOf(device, 0));
  }
  // What has keys besides has to number its reports.
  const hasKeys = kindOf(id) === 'keyboard';
  const report = hasKeys ? BLUETOOTH_COMMANDS : 0;
  const descriptor = [...(hasKeys ? keys(1) : []), ...commands(row, report)];
  return new BluetoothDevice(number, options, descriptor, reportsOf(device, report));
}

/** A device refuses reports that it does not have. */
function reportsOf(device: SimulatedDevice, number: number): Reports {
  return {
    async send(id, data) {
      if (id !== number) throw new Error(`There is no report ${id}`);
      const report = new Uint8Array(64);
      report.set(data);
      await device.sendRaw(report);
    },
    async read(id) {
      if (id !== number) throw new Error(`There is no report ${id}`);
      return device.readRaw();
    },
  };
}
