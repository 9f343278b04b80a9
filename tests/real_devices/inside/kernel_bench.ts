/*
 * Translates between two sets of names: paths that the simulated bench gives out leave here as the
 * driver service's names, and a name that comes in is turned back into the simulated device's own
 * path.
 */
import { SimulatedBench } from '../../../src/driver_service/simulated/bench';
import type { SimulatedDeviceOptions } from '../../../src/driver_service/simulated/device_options';
import type { Restart } from '../../../src/driver_service/simulated/firmware';
import { KernelDevices } from './kernel_devices';

/** Simulated devices that are plugged into the kernel. Their paths are those that the driver service gives them. */
export class KernelBench extends SimulatedBench {
  readonly #kernel: KernelDevices;

  constructor() {
    // Held in a local first, because `this` cannot be touched until super has returned, and super
    // already needs the list.
    const kernel = new KernelDevices();
    const memories = new Map<string, Uint8Array>();
    super(kernel, {
      saveDevice: async (name, memory) => void memories.set(name, memory),
      loadDevice: (name) => memories.get(name),
    });
    this.#kernel = kernel;
  }

  override async plugNew(options?: SimulatedDeviceOptions): Promise<string> {
    return this.#kernel.nameOf(await super.plugNew(options));
  }

  override async restart(path: string, as: Restart): Promise<string> {
    return this.#kernel.nameOf(await super.restart(path, as));
  }

  override at(path?: string) {
    return super.at(path && this.#kernel.pathOf(path));
  }
}
