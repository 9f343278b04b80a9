import type { LightSetting } from '../devices';
import type { LightEntry, WJ } from '../store';

/** The main light and the side light have the same parameters. */
type Light = Pick<WJ['light'], 'lightType' | 'data'>;

/** What an effect can do comes from the model, not from the device. */
const unknownEffect: Pick<LightEntry, 'has_color' | '亮度_max' | '速度_max' | 'option_arr'> = {
  has_color: false,
  亮度_max: 0,
  速度_max: 0,
  option_arr: [],
};

export function showLight(light: Light, { type, bright, speed, rgb, dazzle, option }: LightSetting): void {
  const { has_color, 亮度_max, 速度_max, option_arr = [] } = light.data[type] ?? unknownEffect;
  light.lightType = type;
  light.data[type] = {
    has_color,
    color_type: dazzle ? '炫彩' : '单色',
    color_value: rgb,
    速度_value: speed,
    速度_max,
    亮度_value: bright,
    亮度_max,
    option_arr: [...option_arr],
    option_value: option,
  };
}

/** Nothing for an effect that the model does not offer. */
export function lightShown({ lightType, data }: Light): LightSetting | undefined {
  const entry = data[lightType];
  return (
    entry && {
      type: lightType,
      bright: entry.亮度_value,
      speed: entry.速度_value,
      rgb: entry.color_value,
      dazzle: entry.color_type === '炫彩',
      option: entry.option_value,
    }
  );
}
