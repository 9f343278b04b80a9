/*
 * Decides which model sits at the USB port and which sit behind it, builds a firmware and a Unit
 * for each, and hands them over by role.
 */
import type { SimulatedDeviceOptions } from './device_options';
import type { Housing } from './firmware';
import { createBootLoader, createFirmware, kindOf } from './firmwares';
import { SimulatedDevice } from './simulated_device';
import { Unit } from './unit';

/** Puts a device together from the units that its options ask for. */
export async function assemble(
  path: string,
  options: Required<SimulatedDeviceOptions>,
  surroundings: Pick<Housing, 'notify' | 'restart'>,
): Promise<SimulatedDevice> {
  const { id, peer, receiver, boot, battery, version: usbVersion, radioVersion } = options;
  const unit = async (modelId: number, kind = kindOf(modelId)) => {
    const housing = { ...surroundings, modelId, usbVersion, radioVersion };
    const firmware = boot
      ? createBootLoader(housing, boot === true ? 'usb' : 'wireless')
      : createFirmware(kind, housing);
    return new Unit(modelId, await firmware, battery);
  };
  // A boot loader stands alone, even when the options ask for a receiver.
  if (boot || (options.connect !== '24g' && kindOf(id) !== 'dongle'))
    return new SimulatedDevice(path, options, { own: await unit(id) }, false);

  const behind = [id, peer].filter((model) => model !== 0 && kindOf(model) !== 'dongle');
  const peers = behind.map(async (model) => [kindOf(model), await unit(model)]);
  // With id 2116, connect "24g" and receiver 3026, the own unit is 3026 and 2116 goes behind it;
  // an id that is itself a dongle takes the own place.
  const own = await unit(kindOf(id) === 'dongle' ? id : receiver, 'dongle');
  return new SimulatedDevice(path, options, { own, ...Object.fromEntries(await Promise.all(peers)) }, true);
}
