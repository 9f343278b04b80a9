import { reportFault } from '../../../common';
import type { KeyboardDevice } from '../../../devices';
import { keyIdOf } from '../../../keys';
import type { KeyEdit, KeyWish } from '../../../store';
import { beginNextPass } from '../../next_pass';
import { type Failure, tellFailure } from '../../tell_user';
import type { KeyMapping, OpenWish } from '../key_mapping';
import { changeOf, isWithinChange, withValues } from '../layer/key_layer';
import { withWishes } from '../layer/with_wishes';
import { toldLayer } from '../reading/layers_in_parts';
import { learnKeys } from '../reading/learn_keys';
import { followProfile } from '../reading/read_keyboard';
import { findSlotsFor, partsOfKeyLayer, readDoubted } from '../reading/read_keys';
import { showKeyLayer } from '../showing/shown_keys';
import { beginChange, endChange, takeBack } from '../taking_back/begun_change';
import { settleWaitingEdits } from '../taking_back/waiting_edits';
import { HeldLayer } from './held_layer';
import { reasonToGiveUp } from './unwritable';
import { writeChanges } from './write_changes';
import { fittingSubLayers, wishesForWholeLayer } from './write_whole_layer';

/**
 * Brings what the user has set of the current key layer to the keyboard. Afterwards the pages show what it holds, with
 * any wish that came in between. When a write breaks off, all wishes wait for the next pass.
 */
export async function bringKeyLayer(mapping: KeyMapping, edits: readonly KeyEdit[]): Promise<void> {
  await settleProfile(mapping);
  await settleWaitingEdits(mapping);
  const { wj, prev按键层索引: profile } = mapping;
  const waiting = wj.keyWishes.filter((wish) => wish.profile === profile);
  const isWhole = edits.some(({ type }) => type === '配置修改');
  const isNothing = waiting.length === 0 && !isWhole;
  if (!isNothing) await learnKeys(mapping, waiting, isWhole);
  const failure = isNothing ? undefined : await bringWishes(mapping, edits, waiting, isWhole);
  wj.keyWishes = wj.keyWishes.filter((wish) => !waiting.includes(wish));
  mapping.endEdits(edits, !!failure);
  showKeyLayer(mapping, true);
}

/** Magnetic commands reach the layer in use. A keyboard that does not name it is told to use the one on the pages. */
async function settleProfile(mapping: KeyMapping): Promise<void> {
  if (!mapping.isProfileKnown) await followProfile(mapping);
  mapping.isProfileKnown ||= await mapping.dev.setCurrentProfile(mapping.prev按键层索引);
}

/** Gives why a part of them did not reach the keyboard. */
async function bringWishes(
  mapping: KeyMapping,
  edits: readonly KeyEdit[],
  waiting: readonly KeyWish[],
  isWhole: boolean,
): Promise<Failure | undefined> {
  const { wj, dev, prev按键层索引: profile, begun } = mapping;
  const macros = waiting.flatMap(({ remap }) => remap ?? []);
  await findSlotsFor(mapping, macros, isWhole);
  const held = new HeldLayer(mapping, profile);
  const named = waiting.filter((wish) => hasKeys(dev, wish));
  const wishes = isWhole
    ? wishesForWholeLayer(mapping, profile, waiting)
    : [...openWishesFor(mapping), ...named];
  try {
    const wanted = withWishes(withValues(held.keys, begun?.after ?? []), wishes, dev);
    const subLayers = isWhole ? fittingSubLayers(mapping, held, wanted) : [];
    beginChange(mapping, edits, [held.keys, wanted], { profile, isWhole });
    await held.endBegunWrites(wanted);
    await (isWhole ? held.writeWhole(subLayers, wanted) : writeChanges(held, wanted));
  } catch (fault) {
    held.failure = reasonToGiveUp(fault);
    if (!held.failure) throw fault;
  }
  if (named.length < waiting.length) held.failure ??= '写入失败';
  // What the keyboard took of several edits stays.
  if (!isWhole || !held.failure) endChange(mapping);
  held.keep(wishes);
  mapping.openWishes = mapping.openWishes.filter((wish) => !wishes.includes(wish));
  if (!isLayerKnown(mapping)) mapping.openWishes.push(...named.filter((wish) => !held.isRefused(wish)));
  if (held.failure) {
    tellFailure(held.failure, wj);
    await takeBack(mapping).catch(reportFault);
    await readDoubted(mapping, partsOfKeyLayer(mapping, profile));
  }
  return held.failure;
}

const isLayerKnown = (mapping: KeyMapping) =>
  partsOfKeyLayer(mapping, mapping.prev按键层索引).every(mapping.isKnown);

/**
 * Those that were brought to the current layer before it was known, as soon as it is. The user may have set some of the
 * keys anew while the keyboard was out of sight.
 */
function openWishesFor(mapping: KeyMapping): KeyWish[] {
  const { openWishes, prev按键层索引: current } = mapping;
  if (openWishes.length === 0 || !isLayerKnown(mapping)) return [];
  const told = toldLayer(mapping, current);
  const isSetAnew = ({ seen }: OpenWish) =>
    seen !== undefined && !isWithinChange(told, { before: [seen], after: [seen] });
  mapping.openWishes = openWishes.filter((wish) => wish.profile !== current || !isSetAnew(wish));
  return mapping.openWishes.filter(({ profile }) => profile === current);
}

/** The keyboard has the key, and the other one of its pair. Values that a missing key would have are left out. */
function hasKeys(dev: KeyboardDevice, wish: KeyWish): boolean {
  const needed = [...(wish.remap ? [wish] : []), ...(wish.partner ? [wish, wish.partner] : [])];
  return needed.every(({ original, index }) => dev.findIndexInDefaultMatrix(original, index) !== undefined);
}

/** The current layer may be known now: is there something left to do for the wishes that were brought to it before? */
export function lookAgain(mapping: KeyMapping): void {
  const { wj, dev, prev按键层索引: profile } = mapping;
  const wishes = openWishesFor(mapping);
  if (wishes.length === 0) return;
  mapping.openWishes = mapping.openWishes.filter((wish) => !wishes.includes(wish));
  const told = toldLayer(mapping, profile);
  const { after } = changeOf(told, withWishes(told, wishes, dev));
  if (after.length === 0) return;
  wj.keyWishes = [...wishes, ...wj.keyWishes];
  wj.postKeyEdit({ type: '改键', keys: after.flatMap((key) => keyIdOf(key) ?? []) });
  beginNextPass();
}
