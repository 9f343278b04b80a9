import type { KeyReading } from '../../../devices';
import { isSameKey, type KeyIdentity, keyIdOf } from '../../../keys';
import type { KeyWish } from '../../../store';
import { subLayersOf } from '../../key_cache/default_cache';
import { findKey } from '../../key_cache/key_config_cache';
import { beginNextPass } from '../../next_pass';
import { stillHolds } from '../../still_holds';
import type { KeyMapping, OpenWish } from '../key_mapping';
import { changeOf, identityOf, type KeyLayer, stateIn, toKeyLayer, valuesOf } from '../layer/key_layer';
import { withWishes } from '../layer/with_wishes';
import { toldLayer } from '../reading/layers_in_parts';
import { learnOpenKeys } from '../reading/learn_keys';

export const openWishesOf = ({ openWishes, prev按键层索引 }: KeyMapping): OpenWish[] =>
  openWishes.filter(({ profile }) => profile === prev按键层索引);

export const keysConcernedBy = (wish: KeyWish): KeyIdentity[] =>
  [wish, wish.partner, wish.partedFrom].flatMap((key) => (key ? identityOf(key) : []));

/**
 * Those whose meaning for their keys depends on something unknown, and all later ones for the same keys. `told` is what
 * the keyboard had told of the layer before they were brought to it.
 */
export function openAmong(mapping: KeyMapping, wishes: readonly KeyWish[], told: KeyLayer): KeyWish[] {
  const openKeys: KeyIdentity[] = [];
  return wishes.filter((wish) => {
    const keys = keysConcernedBy(wish);
    const isBehindOne = keys.some((key) => findKey(openKeys, key));
    if (!isBehindOne && !isOpen(mapping, told, wish)) return false;
    openKeys.push(...keys);
    return true;
  });
}

function isOpen(mapping: KeyMapping, told: KeyLayer, wish: KeyWish): boolean {
  const { dev, 支持磁轴设置标志: isMagnetic } = mapping;
  // On other boards its action tells all of a key, and that is asked for beforehand.
  if (!isMagnetic) return false;
  const { actions = [], mode } = stateIn(told, wish) ?? {};
  if (wish.remap === null && subLayersOf(dev).some((subLayer) => !actions[subLayer])) return true;
  if (mapping.isKnown({ of: 'modes', profile: wish.profile })) return false;
  return !mode?.option || (wish.longestTravel !== undefined && mode.deadZoneTravel === undefined);
}

/** Keeps what was brought to keys of which too little was known. `now` is what all keys do since. */
export function keepOpen(mapping: KeyMapping, wishes: readonly KeyWish[], now: KeyLayer): void {
  const seenNow = (key: KeyWish) => stateIn(now, key) ?? { ...identityOf(key), actions: [] };
  const others = mapping.openWishes.map((wish) => {
    return wish.profile === mapping.prev按键层索引 ? { ...wish, seen: seenNow(wish) } : wish;
  });
  mapping.openWishes = [...others, ...wishes.map((wish) => ({ ...wish, seen: seenNow(wish) }))];
}

export function endOpenWishes(mapping: KeyMapping, wishes: readonly OpenWish[]): void {
  mapping.openWishes = mapping.openWishes.filter((wish) => !wishes.includes(wish));
}

/**
 * The open wishes for these keys, or all of the layer on the pages, once all that they need is known. Where somebody
 * has set a key anew since, they have ended.
 */
export async function settleOpenWishes(
  mapping: KeyMapping,
  keys?: readonly KeyIdentity[],
  reading?: KeyReading,
): Promise<OpenWish[]> {
  const open = openWishesOf(mapping).filter((wish) => !keys || keys.some((key) => isSameKey(key, wish)));
  if (open.length === 0) return [];
  await learnOpenKeys(mapping, open, reading);
  const now = valuesOf(toldLayer(mapping, mapping.prev按键层索引));
  const isSetAnew = ({ seen }: OpenWish) => !stillHolds(now, valuesOf(toKeyLayer([seen])));
  endOpenWishes(mapping, open.filter(isSetAnew));
  return open.filter((wish) => !isSetAnew(wish));
}

/** Posts an edit for what open wishes have left to do. True when there is something. */
export async function finishOpenWishes(mapping: KeyMapping, reading?: KeyReading): Promise<boolean> {
  const { wj, prev按键层索引: profile } = mapping;
  const open = await settleOpenWishes(mapping, undefined, reading);
  endOpenWishes(mapping, open);
  const wishes = open.map(({ seen: _, ...wish }) => wish);
  const told = toldLayer(mapping, profile);
  const { after } = changeOf(told, withWishes(told, wishes, mapping.dev));
  if (after.length === 0) return false;
  const keys = after.flatMap((key) => keyIdOf(key) ?? []);
  // Whatever the user has set meanwhile comes after it.
  wj.waitingKeyEdits = [{ type: '改键', keys, wishes }, ...wj.waitingKeyEdits];
  beginNextPass();
  return true;
}
