import {
  type KeyConfig,
  type KeyConfigOf,
  type KeyIdentity,
  type MagnetismMode,
  partnerNamedBy,
} from '../../devices';
import { isSameKey, keyIdOf } from '../../keys';
import type { ConfigRecord } from './config_record';

/**
 * Whether every pair has two keys, and every function something to do. Of anything less the user would read that it
 * was written, and the key would be dead.
 */
export function areBindingsWhole(record: ConfigRecord): boolean {
  const { value = [], configValuesForAllSonProfiles: saved = [], magnetismModes: modes = [] } = record;
  const subLayers = [value, ...saved.slice(1)];
  const advanced = modes.filter(({ option }) => option !== 'normal' && option !== 'snap');
  const isAdvanced = (key: KeyIdentity) => advanced.some((mode) => isSameKey(mode, key));
  return (
    advanced.every((mode) => isEverSent(mode, subLayers)) &&
    value.every((config) => config.type === 'forbidden' || doesSomething(config) || isAdvanced(config)) &&
    areHalvesPaired(value.filter(isHalfPair)) &&
    areKeysPaired(modes)
  );
}

function doesSomething(config: KeyConfig): boolean {
  switch (config.type) {
    case 'forbidden':
      return false;
    case 'combo':
      return [config.skey, config.key, config.key2].some((code) => code !== 0);
    case 'ConfigMT':
      return config.keyCode !== 0 || config.keyCode2 !== 0;
    default:
      return true;
  }
}

function isEverSent(mode: MagnetismMode, subLayers: readonly KeyConfig[][]): boolean {
  const hasAction = (subLayer: number) =>
    !!subLayers[subLayer]?.some((config) => isSameKey(config, mode) && doesSomething(config));
  if (mode.option === 'dks')
    return !!mode.triggerModes?.some((points, row) => points !== 0 && hasAction(row));
  return hasAction(0) || (mode.option === 'mt' && hasAction(1));
}

/** On boards without magnetic switches a pair is made of two remaps with one number. */
type HalfPair = KeyConfigOf<'ConfigSnap' | 'ConfigMDS'>;

const isHalfPair = (config: KeyConfig): config is HalfPair =>
  config.type === 'ConfigSnap' || config.type === 'ConfigMDS';

const areHalvesPaired = (halves: readonly HalfPair[]): boolean =>
  halves.every(
    ({ type, number }) =>
      halves.filter((other) => other.type === type && other.number === number).length === 2,
  );

/** The first record of a pair with a key that no keyboard has: on the pages it would be missing. */
export const pairWithoutKey = ({ magnetismModes = [] }: ConfigRecord): MagnetismMode | undefined =>
  magnetismModes.find(
    (mode) =>
      mode.option === 'snap' && [mode, partnerNamedBy(mode)].some((key) => keyIdOf(key) === undefined),
  );

/** A pair is named by one of its keys, or by both. */
function areKeysPaired(modes: readonly MagnetismMode[]): boolean {
  const partners = new Map<string, string>();
  const nameOf = ({ original, index }: KeyIdentity) => `${original} ${index}`;
  return modes
    .filter(({ option }) => option === 'snap')
    .every((half) => {
      const partner = partnerNamedBy(half);
      const { option = 'normal' } = modes.find((mode) => isSameKey(mode, partner)) ?? {};
      const [one, other] = [nameOf(half), nameOf(partner)];
      const isNew = !partners.has(one) && !partners.has(other);
      const isKnown = partners.get(one) === other;
      partners.set(one, other).set(other, one);
      return (
        partner.original !== 0 &&
        one !== other &&
        (isNew || isKnown) &&
        (option === 'normal' || option === 'snap')
      );
    });
}
