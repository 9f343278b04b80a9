import { vi } from 'vitest';
import type { SimulatedDeviceOptions } from '../../../tests/support/driver_service';
import {
  type InnerDriverService,
  startInnerDriverService,
} from '../../../tests/support/inner_driver_service';
import { soon } from '../../../tests/support/soon';
import { getSupportDevById } from '../../catalogue';
import { DriverClient, toastRequests } from '../../driver_link';
import { appStore } from '../../store';
import { keyCacheName } from '../key_cache/key_config_cache';
import { startDeviceSyncLoop } from '../sync_loop';
import { DeviceOnDesk } from './device_on_desk';

export { soon };

/** The driver service with simulated devices, and the page's whole road to them. */
export class Desk {
  readonly toasts: string[] = [];
  /** What the program has of a model after its first visit, by model id. */
  private readonly factoryCaches = new Map<number, string | null>();

  private constructor(readonly service: InnerDriverService) {
    toastRequests.subscribe(({ message }) => this.toasts.push(message));
  }

  /** Devices are read much faster with one layer; most of what a test is about shows there. */
  static start({ layers = 1, models = [2116], service = startInnerDriverService() } = {}): Desk {
    for (const id of models) getSupportDevById(id)!.layer = layers;
    // The faults that tests provoke are reported for developers, at length.
    vi.spyOn(console, 'error').mockImplementation(() => {});
    DriverClient.connectTo(service.address);
    void startDeviceSyncLoop();
    DriverClient.watchDevList();
    DriverClient.watchVender();
    return new Desk(service);
  }

  async stop(): Promise<void> {
    DriverClient.closeStreams();
    await this.service.stop();
  }

  /** Attaches a device, a magnetic keyboard unless told otherwise, and waits until the engine has read all of it. */
  async plug(options: SimulatedDeviceOptions = {}): Promise<DeviceOnDesk> {
    const device = new DeviceOnDesk(this.service, await this.service.control.plug(options), options.id);
    await device.isReady();
    await device.isWhollyRead();
    return device;
  }

  /**
   * A device in its factory state, of a model that was here before: most of it is in the cache, so it is ready in a
   * moment.
   */
  async plugKnown(id = 2116): Promise<DeviceOnDesk> {
    const cache = this.factoryCaches.get(id);
    if (cache) localStorage.setItem(keyCacheName(id), cache);
    const device = await this.plug({ id });
    if (!cache) this.factoryCaches.set(id, localStorage.getItem(keyCacheName(id)));
    device.forgetReports();
    return device;
  }

  /** A device that lies beside the computer, to be told of its faults before it is plugged in. */
  async lay(options: SimulatedDeviceOptions = {}): Promise<DeviceOnDesk> {
    const { control } = this.service;
    const path = await control.plug(options);
    await control.unplug(path);
    await control.forgetReports(path);
    return new DeviceOnDesk(this.service, path, options.id);
  }

  /** Takes everything away, so that the next test finds an empty desk and knows no model. */
  async clear(): Promise<void> {
    for (const { deviceType } of appStore.getCurrentDeviceList()) {
      await this.service.control.unplug(String(deviceType.devAddr));
    }
    await soon(() => {
      if (appStore.getCurrentDeviceList().length > 0) throw new Error('a device is still there');
    });
    localStorage.clear();
    this.toasts.length = 0;
  }
}
