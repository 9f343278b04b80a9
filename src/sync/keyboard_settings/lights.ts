import type { LightSetting } from '../../devices';
import type { LightEntry, WJ } from '../../store';
import type { KeyboardSettings } from './keyboard_settings';

/** The main light and the side light have the same parameters. */
type Light = WJ['light'] | WJ['sideLight'];

export async function getLight(settings: KeyboardSettings): Promise<void> {
  const setting = await settings.dev.getLightSetting();
  if (!setting) return;
  show(settings.wj.light, setting);
  settings.prevLight = setting;
}

export async function getLightSide(settings: KeyboardSettings): Promise<void> {
  const setting = await settings.dev.getSideLightSetting();
  if (!setting) return;
  show(settings.wj.sideLight, setting);
  settings.prevLightSide = setting;
}

export async function checkLightChange(settings: KeyboardSettings): Promise<void> {
  const wanted = settingOf(settings.wj.light);
  if (!wanted) return;
  await settings.___checkChanges(settings.prevLight, wanted, async () => {
    if (await settings.dev.setLightSetting(wanted)) settings.prevLight = wanted;
  });
}

export async function checkLightSideChange(settings: KeyboardSettings): Promise<void> {
  const wanted = settingOf(settings.wj.sideLight);
  if (!wanted) return;
  await settings.___checkChanges(settings.prevLightSide, wanted, async () => {
    if (await settings.dev.setSideLightSetting(wanted)) settings.prevLightSide = wanted;
  });
}

export function takePagesAsWritten(settings: KeyboardSettings): void {
  settings.prevLight = settingOf(settings.wj.light) ?? settings.prevLight;
  settings.prevLightSide = settingOf(settings.wj.sideLight) ?? settings.prevLightSide;
}

/** What an effect can do comes from the model, not from the keyboard. */
const unknownEffect: Pick<LightEntry, 'has_color' | '亮度_max' | '速度_max' | 'option_arr'> = {
  has_color: false,
  亮度_max: 0,
  速度_max: 0,
  option_arr: [],
};

function show(light: Light, { type, bright, speed, rgb, dazzle, option }: LightSetting): void {
  const { has_color, 亮度_max, 速度_max, option_arr } = light.data[type] ?? unknownEffect;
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
function settingOf({ lightType, data }: Light): LightSetting | undefined {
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
