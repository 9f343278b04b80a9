import type { AppStore } from './app_store_shape';
import type { LightEntry } from './device_state/light';
import type { WJ } from './device_state/wj';

/** The light under the keys, and the strip at the side. */
export type Light = 'light' | 'sideLight';

export type LightRefusal = 'saves power' | 'lacks effect' | 'needs driver service' | 'has no colour';

export type LightValues = Partial<Pick<LightEntry, '亮度_value' | '速度_value' | 'option_value'>>;

/** A colour alone leaves it to the effect whether it runs through all colours or keeps to this one. */
export type LightColour = Partial<Pick<LightEntry, 'color_type' | 'color_value'>>;

/** Changes of a device's light. What is refused changes nothing and tells why. */
export interface Lights {
  /**
   * The device's own record of the effect that runs. Reads and resets put a new record in its place, and nobody
   * sends what is written into the old one: look it up for every use.
   */
  lightEffectInUse(device: WJ, light: Light): LightEntry | undefined;
  refusalOfLightEffect(device: WJ, light: Light, effect: string): LightRefusal | undefined;
  refusalOfLightValues(device: WJ, light: Light): LightRefusal | undefined;
  refusalOfLightColour(device: WJ, light: Light): LightRefusal | undefined;
  chooseLightEffect(device: WJ, light: Light, effect: string): LightRefusal | undefined;
  /** The values are not held to what the effect's controls offer. */
  changeLightValues(device: WJ, light: Light, values: LightValues): LightRefusal | undefined;
  chooseLightColour(device: WJ, light: Light, colour: LightColour): LightRefusal | undefined;
  /** Without the driver service such an effect stands still. */
  leaveStreamedLightEffect(device: WJ): void;
}

/** The driver service draws them and streams them to the device. */
const streamedEffects = ['LightMusicFollow2', 'LightScreenColor'];

/** A new effect begins in the middle of its speeds, which may lie between two steps: no device takes that. */
function begin(light: Pick<WJ['light'], 'lightType' | 'data'>, effect: string): void {
  light.lightType = effect;
  const entry = light.data[effect];
  if (entry) entry.速度_value = Math.floor(entry.速度_value);
}

/** The device gets an effect that it can show by itself. */
export function leaveStreamedEffect({ light, deviceType }: WJ): void {
  const first = deviceType.lightLayout?.types[0];
  if (first && streamedEffects.includes(light.lightType)) begin(light, first.type);
}

export function createLights(store: AppStore): Lights {
  const isOutOfReach = (effect: string) => !store.isUseIotSDK && streamedEffects.includes(effect);

  return {
    lightEffectInUse: (device, light) => device[light].data[device[light].lightType],

    refusalOfLightEffect(device, light, effect) {
      if (device.其他设置.省电模式是否开启) return 'saves power';
      if (!device[light].data[effect]) return 'lacks effect';
      return isOutOfReach(effect) ? 'needs driver service' : undefined;
    },

    refusalOfLightValues(device, light) {
      if (device.其他设置.省电模式是否开启) return 'saves power';
      return store.lightEffectInUse(device, light) ? undefined : 'lacks effect';
    },

    refusalOfLightColour(device, light) {
      const isUserPicture = light === 'light' && device.light.lightType === 'LightUserPicture';
      const lacksColour = isUserPicture || store.lightEffectInUse(device, light)?.has_color === false;
      return store.refusalOfLightValues(device, light) ?? (lacksColour ? 'has no colour' : undefined);
    },

    chooseLightEffect(device, light, effect) {
      const refusal = store.refusalOfLightEffect(device, light, effect);
      if (!refusal) begin(device[light], effect);
      return refusal;
    },

    changeLightValues(device, light, values) {
      const refusal = store.refusalOfLightValues(device, light);
      if (!refusal) Object.assign(store.lightEffectInUse(device, light)!, values);
      return refusal;
    },

    chooseLightColour(device, light, colour) {
      const refusal = store.refusalOfLightColour(device, light);
      if (!refusal) Object.assign(store.lightEffectInUse(device, light)!, colour);
      return refusal;
    },

    leaveStreamedLightEffect(device) {
      if (!store.isUseIotSDK) leaveStreamedEffect(device);
    },
  };
}
