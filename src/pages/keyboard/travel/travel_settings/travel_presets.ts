import { MagnetismModeConverter } from '../../../../devices';
import { appStore } from '../../../../store';
import { knownKeysOf } from '../../../../sync';

/** The travel modes of older firmware: three that are fixed, and the one in which each key has its own travel. */
export const travelModes = ['舒适模式', '灵敏模式', '游戏模式', '自定义模式'] as const;
export type TravelMode = (typeof travelModes)[number];

/** What all keys do in a fixed mode, in mm. */
export interface PresetTravel {
  press: number;
  lift: number;
  /** Press and lift are shown apart. */
  isApart: boolean;
  hasRapidTrigger: boolean;
  firePress: number;
  fireLift: number;
}

export const presetTravels: Readonly<Partial<Record<TravelMode, PresetTravel>>> = {
  舒适模式: { press: 2, lift: 2, isApart: false, hasRapidTrigger: false, firePress: 0.2, fireLift: 0.3 },
  灵敏模式: { press: 0.5, lift: 2, isApart: true, hasRapidTrigger: false, firePress: 0.2, fireLift: 0.3 },
  游戏模式: { press: 0.5, lift: 2, isApart: true, hasRapidTrigger: true, firePress: 0.5, fireLift: 0.5 },
};

const modeOfKeyboard: Readonly<Record<string, TravelMode>> = {
  comfort: '舒适模式',
  sensitive: '灵敏模式',
  dedira: '游戏模式',
  custom: '自定义模式',
};

/** Nothing for a mode that only the keyboard knows. */
export const travelModeOfKeyboard = (): TravelMode | undefined =>
  modeOfKeyboard[appStore.getCurrentDevice().磁轴.磁轴键盘模式];

/**
 * Shows on the keyboard picture what the keys do in a fixed mode, or without one what is set for each of them.
 * The keyboard knows its modes itself, so nothing of this is written.
 */
export function showTravelsOf(preset?: PresetTravel): void {
  const device = appStore.getCurrentDevice();
  const known = knownKeysOf(device);
  if (!known) return;
  const profile = device.KB改键设置.当前按键层;
  const { configs, 磁轴 } = known;
  const modes = 磁轴.find((layer) => layer.profile === profile)?.modes ?? [];
  const shown = modes.map((mode) => ({
    ...mode,
    ...(preset && mode.travel !== undefined && { travel: preset.press }),
    ...(preset && mode.liftTravel !== undefined && { liftTravel: preset.lift }),
    ...(preset && {
      fire: preset.hasRapidTrigger,
      firePressTravel: preset.firePress,
      fireLiftTravel: preset.fireLift,
    }),
  }));
  const { wj_按键磁轴设置数组 } = MagnetismModeConverter.固件读取磁轴ListToWJ磁轴List(
    profile,
    configs,
    shown,
  );
  // A layer that is still unknown is shown as it was.
  if (wj_按键磁轴设置数组.length > 0) device.磁轴.所有按键 = wj_按键磁轴设置数组;
}
