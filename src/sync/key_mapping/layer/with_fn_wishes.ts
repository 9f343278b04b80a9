import { type KeyConfig, ownAction } from '../../../devices';
import type { KeyWish } from '../../../store';
import { findKey, withoutKeys } from '../../key_cache/key_config_cache';
import { identityOf, type KeyLayer, toKeyLayer, withKnown } from './key_layer';

/** An Fn layer as it is when the user has what he wishes: a key that he restores does what it was made to do there. */
export function withFnWishes(
  configs: readonly KeyConfig[],
  wishes: readonly KeyWish[],
  factory: readonly KeyConfig[],
): KeyConfig[] {
  const wanted = lastOfEachKey(wishes).flatMap((wish) => wish.remap ?? findKey(factory, wish) ?? []);
  return [...withoutKeys(configs, wishes), ...wanted];
}

/** Lays the wishes over an Fn layer of which other keys need not be known. */
export function withFnKeys(
  layer: KeyLayer,
  wishes: readonly KeyWish[],
  factory: readonly KeyConfig[],
): KeyLayer {
  const wanted = lastOfEachKey(wishes).map((wish) => ({
    ...identityOf(wish),
    actions: [wish.remap ?? findKey(factory, wish) ?? ownAction(wish)],
  }));
  return withKnown(layer, toKeyLayer(wanted));
}

/** A key has a single function there, so an older wish says nothing more. */
export const lastOfEachKey = (wishes: readonly KeyWish[]): KeyWish[] =>
  wishes.filter((wish, place) => !findKey(wishes.slice(place + 1), wish));
