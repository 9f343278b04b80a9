import { appStore, type LightEntry } from '../../../store';

/** The light under the keys, and the strip at the side. */
export type Light = 'light' | 'sideLight';

/**
 * The device's own record of the effect that runs. Reads and resets put a new record in its place, and nobody
 * sends what is written into the old one: look it up for every use.
 */
export function effectInUse(light: Light): LightEntry | undefined {
  const { lightType, data } = appStore.getCurrentDevice()[light];
  return data[lightType];
}

export function changeEffect(light: Light, change: Partial<LightEntry>): void {
  Object.assign(effectInUse(light) ?? {}, change);
}
