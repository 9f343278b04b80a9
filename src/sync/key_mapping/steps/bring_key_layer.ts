import type { KeyboardDevice, KeyIdentity } from '../../../devices';
import { isSameKey } from '../../../keys';
import { type KeyEdit, type KeyWish, replacesLayer } from '../../../store';
import { hasKey } from '../../key_cache/has_key';
import type { Failure } from '../../tell_user';
import { wishesIn } from '../key_edits';
import type { KeyMapping } from '../key_mapping';
import { type KeyLayer, subLayersOfRecords } from '../layer/key_layer';
import { withWishes } from '../layer/with_wishes';
import { leadTo } from '../reading/layer_in_use';
import { learnKeys } from '../reading/learn_keys';
import { partsOfKeyLayer } from '../reading/read_keys';
import { showKeyLayer } from '../showing/shown_keys';
import { settleLastVisit } from '../taking_back/next_visit';
import { giveUp } from '../taking_back/take_back';
import { beforeBegunChange, beginChange, endChangeButOf } from '../writing/begun_change';
import { requireFitting } from '../writing/fitting';
import { HeldLayer } from '../writing/held_layer';
import { placeMacros } from '../writing/place_macros';
import { reasonToGiveUp, UnwritableRecord } from '../writing/unwritable';
import { writeChanges } from '../writing/write_changes';
import { followProfile } from './read_keyboard';

/**
 * Brings what the user has set of the current key layer to the keyboard. Afterwards the pages show what it holds, with
 * any wish that came in between. When a write breaks off, all edits wait for the next pass.
 */
export async function bringKeyLayer(mapping: KeyMapping, edits: readonly KeyEdit[]): Promise<void> {
  await settleProfile(mapping, edits.some(replacesLayer));
  await settleLastVisit(mapping);
  // Those that were meant for another layer, or have been overtaken, have ended by now.
  const waiting = edits.filter((edit) => mapping.wj.waitingKeyEdits.includes(edit));
  const wishes = wishesIn(mapping, waiting);
  const failure = wishes.length > 0 ? await bringWishes(mapping, waiting, wishes) : undefined;
  mapping.endEdits(waiting, !!failure);
  showKeyLayer(mapping, true);
}

/** Magnetic commands reach the layer in use, and what the user wants is meant for the one that he saw. */
async function settleProfile(mapping: KeyMapping, isWhole: boolean): Promise<void> {
  // He may just have chosen another one on the keyboard, and that one is not to lose all that it has.
  if (mapping.hasProfileNews || mapping.layerInUse === undefined || isWhole) await followProfile(mapping);
  const { layerInUse, prev按键层索引: shown } = mapping;
  if (layerInUse !== shown) await leadTo(mapping, shown);
}

/** Gives why a part of them did not reach the keyboard. */
async function bringWishes(
  mapping: KeyMapping,
  edits: readonly KeyEdit[],
  wishes: readonly KeyWish[],
): Promise<Failure | undefined> {
  const { dev, prev按键层索引: profile } = mapping;
  const isWhole = edits.some(replacesLayer);
  await learnKeys(mapping, wishes, isWhole);
  const named = wishes.filter((wish) => wish.profile === profile && hasKeys(dev, wish));
  const isLacking = named.length < wishes.length;

  const held = new HeldLayer(mapping, profile);
  const told = held.keys;
  const laid = isWhole ? wishes : named;
  try {
    const { wanted, failure } = await planLayer(mapping, told, laid, isWhole);
    beginChange(mapping, edits, [told, wanted], { profile, isWhole });
    await held.endBegunWrites(wanted);
    await (isWhole ? held.writeWhole(wanted) : writeChanges(held, wanted));
    held.failure ??= failure;
  } catch (fault) {
    held.failure = reasonToGiveUp(fault);
    if (!held.failure) throw fault;
  }
  if (isLacking) held.failure ??= '写入失败';
  if (!isWhole || !held.failure) endChangeButOf(mapping, held.isRefused);
  held.keep(laid);
  if (held.failure) await giveUp(mapping, held.failure, partsOfKeyLayer(mapping, profile));
  return held.failure;
}

/**
 * What the wishes make of the layer, and why a part of them was left out: a key whose macro finds no place stays as it is,
 * and so does the other one of its pair.
 */
async function planLayer(
  mapping: KeyMapping,
  told: KeyLayer,
  wishes: readonly KeyWish[],
  isWhole: boolean,
): Promise<{ wanted: KeyLayer; failure?: Failure }> {
  const { dev, prev按键层索引: profile } = mapping;
  const wanted = withWishes(beforeBegunChange(mapping, told), wishes, dev);
  if (isWhole) requireFitting(mapping, subLayersOfRecords(wanted).flat());
  const { layer, refused } = await placeMacros(mapping, { profile }, told, wanted, isWhole);
  const [first] = refused;
  if (!first) return { wanted: layer };
  const others = wishes.filter((wish) => !refused.some(({ key }) => setsAction(dev, wish, key)));
  if (others.length === wishes.length) throw new UnwritableRecord(first.reason);
  return { ...(await planLayer(mapping, told, others, isWhole)), failure: first.reason };
}

/** The wish says what the key plays. Boards without magnetic switches keep a pair as two remaps. */
function setsAction(dev: KeyboardDevice, wish: KeyWish, key: KeyIdentity): boolean {
  const { remap, advanced, partner, partedFrom } = wish;
  const ofPair = dev.isMagnetism ? [] : [partner, partedFrom];
  return isSameKey(wish, key)
    ? [remap, advanced, ...ofPair].some((value) => value !== undefined)
    : ofPair.some((other) => other && isSameKey(other, key));
}

/** The keyboard has the key, and the other one of its pair. Values that a missing key would have are left out. */
function hasKeys(dev: KeyboardDevice, wish: KeyWish): boolean {
  const needed = [...(wish.remap ? [wish] : []), ...(wish.partner ? [wish, wish.partner] : [])];
  return needed.every((key) => hasKey(dev, key));
}
