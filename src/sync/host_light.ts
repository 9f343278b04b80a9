import { type DeviceRecord, DriverClient } from '../driver_link';
import type { WJ } from '../store';

/**
 * Some light effects are drawn by the computer, report by report. They rest while settings are written. Starting
 * any other effect does nothing.
 */
export const stopHostLight = ({ deviceType }: WJ) => DriverClient.stopLight(deviceType as DeviceRecord);

export const startHostLight = (wj: WJ, effect = wj.light.lightType) =>
  DriverClient.startLight(effect, 0, wj.deviceType as DeviceRecord);

/** The side light's music has the host to itself. */
export const effectOfBothLights = ({ light, sideLight }: WJ) =>
  sideLight.lightType.includes('LightMusicFollow') ? 'LightMusicFollow2' : light.lightType;

/** Goes on with the light, whatever becomes of the write. */
export async function whileHostLightRests(wj: WJ, write: () => Promise<void>): Promise<void> {
  await stopHostLight(wj);
  try {
    await write();
  } finally {
    await startHostLight(wj, effectOfBothLights(wj));
  }
}
