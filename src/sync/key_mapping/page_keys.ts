/*
 * Turns what the pages hold into the forms that keyboards use: actions for sub-layer 0 and
 * magnetic modes. Both are derived afresh from the state at each call, and pairs are completed on
 * the way, so that either key leads to its partner.
 */
import { type KeyConfig, type KeyIdentity, type MagnetismMode, MagnetismModeConverter } from '../../devices';
import { identify, isSameKey } from '../../keys';
import { defaultTravels } from '../key_cache/default_cache';
import type { KeyMapping } from './key_mapping';

/**
 * Codes without a known key drop out, so places in the result may not match those in the input.
 */
export const identifyAll = (htmlCodes: readonly string[]): KeyIdentity[] =>
  htmlCodes.map(identify).filter((key) => key !== undefined);

/** What the pages want on sub-layer 0: the remaps and the first actions of advanced keys. */
export function pageRemaps({ wj, prev按键层索引 }: KeyMapping): KeyConfig[] {
  const layer = wj.KB改键设置.所有改键信息.find(({ profile }) => profile === prev按键层索引);
  const firstActions = wj.磁轴.所有按键.flatMap(({ 行程设置: form }) => {
    // An empty list adds nothing, where taking its first entry would add undefined.
    if (form.type === 'DKS') return form.修改按键.slice(0, 1).map(({ 改键 }) => 改键);
    if (form.type === 'MT') return [form.按住_改键];
    return form.type === 'TGL' ? [form.改键] : [];
  });
  // A deep copy, so that changes to the result do not reach the state of the pages.
  return structuredClone([...(layer?.configs ?? []), ...firstActions]);
}

/** The magnetic modes that the pages want. They name a pair once; each of its keys is bound to the other here. */
export function pageModes({ dev, wj }: KeyMapping): MagnetismMode[] {
  const { 所有按键, snapKeys } = wj.磁轴;
  const modes = MagnetismModeConverter.wj按键磁轴数组类型转换MagnetismModes(所有按键, snapKeys);
  for (const mode of modes) {
    if (mode.option !== 'snap') continue;
    const place = modes.findIndex((other) => isSameKey(other, partnerOf(mode)));
    const partner = modes[place];
    // Skips a partner without a mode of its own, and one that already names this key.
    if (!partner || (partner.option === 'snap' && isSameKey(partnerOf(partner), mode))) continue;
    const travels = defaultTravels(dev);
    // Replaced while the loop runs: if A names B and B comes later, B is visited as already bound
    // to A. A travel of 0 is kept; only missing ones get defaults.
    modes[place] = {
      original: partner.original,
      index: partner.index,
      bindKeyOriginal: mode.original,
      bindKeyIndex: mode.index,
      mode: 'normal',
      option: 'snap',
      travel: partner.travel ?? travels.travel,
      liftTravel: partner.liftTravel ?? travels.liftTravel,
      deadZoneTravel: partner.deadZoneTravel ?? travels.deadZoneTravel,
      topDeadZoneTravel: partner.topDeadZoneTravel ?? travels.topDeadZoneTravel,
      fire: partner.fire,
      firePressTravel: partner.firePressTravel,
      fireLiftTravel: partner.fireLiftTravel,
      ...(partner.轴体 !== undefined && { 轴体: partner.轴体 }),
    };
  }
  return modes;
}

/**
 * Without a binding this gives 0 and 0, not undefined.
 */
export const partnerOf = ({ bindKeyOriginal = 0, bindKeyIndex = 0 }: MagnetismMode): KeyIdentity => ({
  original: bindKeyOriginal,
  index: bindKeyIndex,
});
