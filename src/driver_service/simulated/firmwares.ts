import { type DeviceKind, getSupportDevById } from '../../catalogue';
import { BootLoader, type BootLoaderPart } from './boot_loader/boot_loader';
import { chipOf } from './boot_loader/chips';
import { takeUpgrades } from './boot_loader/take_upgrades';
import type { Firmware, Housing } from './firmware';
import { createHeadset } from './headset/create_headset';
import { createKeyboard } from './keyboard/create_keyboard';
import { createMouse } from './mouse/create_mouse';
import { ReceiverFirmware } from './receiver/receiver_firmware';
import { createScreenReceiver } from './receiver/screen_receiver';

const hasScreen = ({ modelId }: Housing) => !!getSupportDevById(modelId)?.other?.screen;

/** The firmware of each kind of device; where the chip families of a kind differ, its function chooses by the model. */
const firmwares: Record<DeviceKind, (housing: Housing) => Firmware | Promise<Firmware>> = {
  keyboard: createKeyboard,
  mouse: createMouse,
  dongle: (housing) => (hasScreen(housing) ? createScreenReceiver(housing) : new ReceiverFirmware(housing)),
  audio: createHeadset,
};

/** Models that nobody knows are keyboards. */
export function kindOf(modelId: number): DeviceKind {
  return getSupportDevById(modelId)?.type ?? 'keyboard';
}

export async function createFirmware(kind: DeviceKind, housing: Housing): Promise<Firmware> {
  const firmware = await firmwares[kind](housing);
  // A receiver without a model of its own is only the way to what stands behind it.
  if (kind === 'audio' || (kind === 'dongle' && !hasScreen(housing))) return firmware;
  return takeUpgrades(firmware, housing, await chipOf(housing.modelId), kind);
}

export async function createBootLoader(housing: Housing, part: BootLoaderPart): Promise<Firmware> {
  return new BootLoader(housing, await chipOf(housing.modelId), part);
}
