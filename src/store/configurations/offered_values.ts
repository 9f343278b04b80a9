import { clamp } from '../../common';
import type { KeyConfig, MagnetismMode } from '../../devices';
import type { AppStore } from '../app_store_shape';
import type { ConfigRecord } from './config_record';

type Limits = readonly [least: number, most: number];

/**
 * The configuration with all distances and times as the pages offer them for the current device. It may come from one
 * with other limits. What lies beyond them the pages do not show, and the key might never be felt, or go off by itself.
 */
export function withinOffer(store: AppStore, record: ConfigRecord): ConfigRecord {
  const { value, magnetismModes } = record;
  const { 按键时间最小值, 按键时间最大值 } = store.state_高级键_按住单击;
  const inTime = (config: KeyConfig): KeyConfig =>
    config.type === 'ConfigMT'
      ? { ...config, time: clamp(config.time, 按键时间最小值, 按键时间最大值) }
      : config;
  return {
    ...record,
    ...(value && { value: value.map(inTime) }),
    ...(magnetismModes && { magnetismModes: magnetismModes.map((mode) => withinLimits(store, mode)) }),
  };
}

function withinLimits(store: AppStore, mode: MagnetismMode): MagnetismMode {
  const held = Object.entries(limitsFor(store, mode)).flatMap(([name, [least, most]]) => {
    const value = mode[name as keyof MagnetismMode];
    return typeof value === 'number' ? [[name, clamp(value, least, most)]] : [];
  });
  return { ...mode, ...Object.fromEntries(held) };
}

function limitsFor(store: AppStore, { fire }: MagnetismMode): Partial<Record<keyof MagnetismMode, Limits>> {
  const travel = store.state_行程设置;
  const { 触发行程最小值, 触发行程最大值 } = store.state_高级键_动态键程;
  const { 按键时间最小值, 按键时间最大值 } = store.state_高级键_按住单击;
  return {
    travel: [travel.按下行程最小值, travel.按下行程最大值],
    liftTravel: [travel.抬起键程最小值, travel.抬起键程最大值],
    deadZoneTravel: [travel.死区最小值, travel.死区最大值],
    topDeadZoneTravel: [travel.topDeadZoneMin, travel.topDeadZoneMax],
    // Where rapid trigger is off, 0 stands for no distance.
    firePressTravel: [fire ? travel.RT按下_最小值 : 0, travel.RT按下_最大值],
    fireLiftTravel: [fire ? travel.RT抬起_最小值 : 0, travel.RT抬起_最大值],
    dynamicTravel: [触发行程最小值, 触发行程最大值],
    mt_time: [按键时间最小值, 按键时间最大值],
  };
}
