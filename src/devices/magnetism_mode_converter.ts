/*
 * Translates magnetic key records between the shape a keyboard gives and the shape the pages edit.
 * Reading picks a form by the option of a record and fetches the key's actions from four sorted
 * sub-layers; writing takes the actions from the form itself. Key pairs travel in a list of their
 * own: reading derives them from snap records, and writing applies them last, on top of the
 * records already built. Nothing is kept between calls, and the converting methods clone the
 * actions, so a result can be edited without changing its source.
 */
import { identify, isSameKey, keyIdOf } from '../keys';
import type {
  KeyConfig,
  KeyConfigLayer,
  KeyIdentity,
  KeyPair,
  KeyTravelSetting,
  MagnetismMode,
  TravelForm,
} from './types';

export interface TravelSettingsOfLayer {
  wj_按键磁轴设置数组: KeyTravelSetting[];
  wj_SnapKey数组: KeyPair[];
}

const defaultSwitch = '高特';

/** The four stages of a dynamic keystroke stand in one byte, two bits each, the first one lowest. */
const stagesOfByte = (byte = 0) =>
  byte > 0xff ? [0, 0, 0, 0] : [0, 2, 4, 6].map((shift) => (byte >> shift) & 3);

/**
 * Folds from the last stage down, so the first one ends in the lowest bits: [3, 2, 1, 0] runs
 * through 0, 1, 6 and 27. A stage must lie between 0 and 3, or it spills into its neighbour's
 * bits. A list of any length but four gives 0.
 */
const byteOfStages = (stages: readonly number[]) =>
  stages.length === 4 ? stages.reduceRight((byte, stage) => 4 * byte + stage, 0) : 0;

function travelFormOf(
  mode: MagnetismMode,
  actionOn: (subLayer: number) => KeyConfig,
): TravelForm | undefined {
  switch (mode.option) {
    // A snap key has ordinary travels too, so it shares this form; its partner is told by the list
    // of pairs.
    case 'normal':
    case 'snap':
      return {
        type: '行程设置',
        顶部死区: mode.topDeadZoneTravel ?? 0,
        死区: mode.deadZoneTravel ?? 0.3,
        行程按下: mode.travel ?? 0,
        行程抬起: mode.liftTravel ?? 0,
      };
    case 'dks':
      // Each action comes from the sub-layer with the same number as its trigger byte, and a
      // missing byte counts as 0.
      return {
        type: 'DKS',
        触发点行程: mode.dynamicTravel ?? 0,
        修改按键: [0, 1, 2, 3].map((subLayer) => ({
          改键: actionOn(subLayer),
          动态行程: stagesOfByte(mode.triggerModes?.[subLayer]),
        })),
      };
    case 'mt':
      return { type: 'MT', 按住_改键: actionOn(0), 单击_改键: actionOn(1), 按键时间: mode.mt_time ?? 0 };
    case 'tgl_hold':
      return { type: 'TGL', 改键: actionOn(0), 类型: '长按' };
    case 'tgl_dots':
      return { type: 'TGL', 改键: actionOn(0), 类型: '连点' };
    // The caller leaves out a key without a form.
    default:
      return undefined;
  }
}

/**
 * A travel form does not tell whether its key belongs to a pair, so the option is normal here and
 * the pairs turn it into snap later. The configs are the form's own objects; a caller that keeps
 * them apart has to clone them.
 */
function modeFieldsOf(form: TravelForm): Pick<MagnetismMode, 'option'> & Partial<MagnetismMode> {
  switch (form.type) {
    case '行程设置':
      return {
        option: 'normal',
        travel: form.行程按下,
        liftTravel: form.行程抬起,
        topDeadZoneTravel: form.顶部死区,
        deadZoneTravel: form.死区,
      };
    case 'DKS':
      return {
        option: 'dks',
        dynamicTravel: form.触发点行程,
        triggerModes: [0, 1, 2, 3].map((i) => byteOfStages(form.修改按键[i]?.动态行程 ?? [])),
        configs: form.修改按键.map(({ 改键 }) => 改键),
      };
    case 'MT':
      return { option: 'mt', mt_time: form.按键时间, configs: [form.按住_改键, form.单击_改键] };
    case 'TGL':
      return { option: form.类型 === '长按' ? 'tgl_hold' : 'tgl_dots', configs: [form.改键] };
  }
}

/** A pair binds its first key to the second one; the key keeps the travels that it has. */
function snapModeOf(key: KeyIdentity, partner: KeyIdentity, old?: MagnetismMode): MagnetismMode {
  // The fields are named one by one instead of spreading the old record, so the configs, mt_time
  // or triggerModes of a former advanced function do not survive.
  return {
    mode: 'normal',
    option: 'snap',
    ...key,
    bindKeyOriginal: partner.original,
    bindKeyIndex: partner.index,
    travel: old?.travel ?? 2,
    liftTravel: old?.liftTravel ?? 2.8,
    topDeadZoneTravel: old?.topDeadZoneTravel ?? 0,
    deadZoneTravel: old?.deadZoneTravel ?? 0.3,
    轴体: old?.轴体 ?? defaultSwitch,
    fire: old?.fire ?? false,
    firePressTravel: old?.firePressTravel ?? 0,
    fireLiftTravel: old?.fireLiftTravel ?? 0,
  };
}

/** The other key of a pair of magnetic ones, as the mode names it. */
export const partnerNamedBy = (mode: Partial<MagnetismMode> = {}): KeyIdentity => ({
  original: mode.bindKeyOriginal ?? 0,
  index: mode.bindKeyIndex ?? 0,
});

/** Translates between the magnetic records of a keyboard and those that the pages edit. */
export const MagnetismModeConverter = {
  modeFieldsOf,

  固件读取磁轴ListToWJ磁轴List(
    profile: number,
    layers: readonly KeyConfigLayer[],
    modes: readonly MagnetismMode[],
  ): TravelSettingsOfLayer {
    const result: TravelSettingsOfLayer = { wj_按键磁轴设置数组: [], wj_SnapKey数组: [] };
    // The filter yields a new array, so sorting leaves the caller's order alone. The lookup of
    // actions below uses the position in this array as the sub-layer number.
    const subLayers = layers
      .filter((layer) => layer.profile === profile)
      .sort((a, b) => a.sonProfile - b.sonProfile);
    if (subLayers.length !== 4 || !subLayers.some(({ sonProfile }) => [0, 1, 2, 3].includes(sonProfile))) {
      return result;
    }

    for (const mode of modes) {
      const keyId = mode.mode === 'normal' ? keyIdOf(mode) : undefined;
      if (keyId === undefined) continue;

      if (mode.option === 'snap') {
        const partner = { original: mode.bindKeyOriginal ?? 0, index: mode.bindKeyIndex ?? 0 };
        const partnerId = keyIdOf(partner);
        // Without a partner id the key is dropped whole, with no pair and no travel record.
        if (partnerId === undefined) continue;
        // The key goes on from here, so it gets a travel record as well as its pair.
        result.wj_SnapKey数组.push({ key1: keyId, key2: partnerId });
      }

      const { original, index } = mode;
      const form = travelFormOf(mode, (subLayer) => {
        // Actions are matched by key and not by position, as a sub-layer may list them in another
        // order or lack this key.
        const action = subLayers[subLayer]!.configs.find((config) => isSameKey(config, mode));
        return action ? structuredClone(action) : { type: 'forbidden', original, index };
      });
      if (!form) continue;
      // Without a fire flag the fire travels show as 0 even if present; with the flag false they
      // still pass through.
      const hasFire = mode.fire !== undefined;
      result.wj_按键磁轴设置数组.push({
        按键: keyId,
        轴体: mode.轴体 ?? defaultSwitch,
        RT: hasFire ? mode.fire : false,
        rt按下: (hasFire && mode.firePressTravel) || 0,
        rt抬起: (hasFire && mode.fireLiftTravel) || 0,
        行程设置: form,
      });
    }
    return result;
  },

  /** Leaves out the keys whose action belongs to an advanced function. */
  固件读取改键ToWJ改键(configs: readonly KeyConfig[], modes: readonly MagnetismMode[]): KeyConfig[] {
    // The copy comes first because splice below changes the array in place.
    const remaining = structuredClone(configs) as KeyConfig[];
    for (const mode of modes) {
      if (!['dks', 'mt', 'tgl_hold', 'tgl_dots'].includes(mode.option)) continue;
      const position = remaining.findIndex((config) => isSameKey(config, mode));
      if (position >= 0) remaining.splice(position, 1);
    }
    return remaining;
  },

  wj按键磁轴数组类型转换MagnetismModes(
    settings: readonly KeyTravelSetting[],
    pairs: readonly KeyPair[],
  ): MagnetismMode[] {
    const modes: MagnetismMode[] = [];
    for (const setting of settings) {
      const key = identify(setting.按键);
      const fields = modeFieldsOf(setting.行程设置);
      // An id without a key, or a form type that no case handles, leaves the setting out.
      if (!key || !fields) continue;
      modes.push({
        mode: 'normal',
        ...key,
        轴体: setting.轴体,
        fire: setting.RT,
        firePressTravel: setting.rt按下,
        fireLiftTravel: setting.rt抬起,
        ...structuredClone(fields),
      });
    }
    // The pairs come after the settings so that the first key's travels are there to be taken
    // over. If two pairs share a first key, the later partner wins. The second key gets no binding
    // from this pair.
    for (const { key1, key2 } of pairs) {
      const [key, partner] = [identify(key1), identify(key2)];
      if (!key || !partner) continue;
      const position = modes.findIndex((mode) => isSameKey(mode, key));
      // A position of -1 reads undefined, and snapModeOf then falls back to its defaults.
      const snapMode = snapModeOf(key, partner, modes[position]);
      if (position >= 0) modes[position] = snapMode;
      else modes.push(snapMode);
    }
    return modes;
  },
};
