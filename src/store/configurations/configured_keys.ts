import {
  type KeyConfig,
  type KeyPair,
  type KeyTravelSetting,
  type MagnetismMode,
  MagnetismModeConverter,
} from '../../devices';
import type { WJ } from '../device_state/wj';
import { createPlainTravel, modelTravel, type PlainTravel } from '../keyboard/travel_records';
import type { ConfigRecord } from './config_record';

/** A key layer in the form of the pages. */
export interface ConfiguredKeys {
  configs: KeyConfig[];
  travels: KeyTravelSetting[];
  /** Those that the configuration names. */
  configured: KeyTravelSetting[];
  pairs: KeyPair[];
  /** Keys that the configuration has a travel for, or pairs with another, and the keyboard lacks, by their ids. */
  missing: string[];
}

const usualHoldTime = 200;
const usualFireTravel = 0.2;

/** The deepest travel in mm of a key with that dead zone. */
type DeepestTravel = (deadZone: number) => number;

/** What a configuration makes of the keys of a device; nothing is changed yet. */
export function configuredKeys(record: ConfigRecord, device: WJ, deepest: DeepestTravel): ConfiguredKeys {
  const { value = [], configValuesForAllSonProfiles: saved = [], magnetismModes } = record;
  const layers = [value, ...[1, 2, 3].map((subLayer) => saved[subLayer] ?? [])].map(
    (configs, sonProfile) => ({ profile: 0, sonProfile, configs }),
  );
  const plain = createPlainTravel(modelTravel(device));
  const modes = (magnetismModes ?? []).map((mode) => completed(mode, plain, deepest));
  const { wj_按键磁轴设置数组: wanted, wj_SnapKey数组: pairs } =
    MagnetismModeConverter.固件读取磁轴ListToWJ磁轴List(0, layers, modes);

  const { 所有按键: own } = device.磁轴;
  const named = new Set([...wanted.map(({ 按键 }) => 按键), ...pairs.map(({ key2 }) => key2)]);
  return {
    configs: MagnetismModeConverter.固件读取改键ToWJ改键(value, modes),
    travels: own.map((record) => {
      const configured = wanted.find(({ 按键 }) => 按键 === record.按键);
      // The configuration does not change the switches that the keyboard is fitted with.
      if (configured) return { ...configured, 轴体: record.轴体 };
      return record.行程设置.type === '行程设置' ? record : { ...record, 行程设置: { ...plain } };
    }),
    configured: wanted,
    pairs,
    missing: [...named].filter((key) => !own.some(({ 按键 }) => 按键 === key)),
  };
}

/** A key whose travel is deeper than its switch, or ends in its dead zone, would never be felt. */
function completed(mode: MagnetismMode, plain: PlainTravel, deepest: DeepestTravel): MagnetismMode {
  const deadZoneTravel = mode.deadZoneTravel ?? plain.死区;
  const most = deepest(deadZoneTravel);
  return {
    ...mode,
    firePressTravel: mode.firePressTravel ?? usualFireTravel,
    fireLiftTravel: mode.fireLiftTravel ?? usualFireTravel,
    travel: Math.min(mode.travel ?? plain.行程按下, most),
    liftTravel: Math.min(mode.liftTravel ?? plain.行程抬起, most),
    dynamicTravel: Math.min(mode.dynamicTravel ?? 0, deepest(0)),
    deadZoneTravel,
    topDeadZoneTravel: mode.topDeadZoneTravel ?? plain.顶部死区,
    mt_time: mode.mt_time ?? usualHoldTime,
  };
}
