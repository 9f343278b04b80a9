import { type DeviceRecord, DriverClient } from '../driver_link';
import type { WJ } from '../store';

/**
 * Some light effects are drawn by the computer, report by report. They rest while settings are written. Starting
 * any other effect does nothing.
 */
export const stopHostLight = ({ deviceType }: WJ) => DriverClient.stopLight(deviceType as DeviceRecord);

/** Music on the side light has the host to itself. */
export function startHostLight({ light, sideLight, deviceType }: WJ): Promise<void> {
  const effect = sideLight.lightType.includes('LightMusicFollow') ? 'LightMusicFollow2' : light.lightType;
  return DriverClient.startLight(effect, 0, deviceType as DeviceRecord);
}

/** Goes on with the light, whatever becomes of the write. */
export async function whileHostLightRests(wj: WJ, write: () => Promise<void>): Promise<void> {
  await stopHostLight(wj);
  try {
    await write();
  } finally {
    await startHostLight(wj);
  }
}
