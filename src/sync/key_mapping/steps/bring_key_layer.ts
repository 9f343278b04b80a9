import type { KeyboardDevice } from '../../../devices';
import { type KeyEdit, type KeyWish, replacesLayer } from '../../../store';
import type { Failure } from '../../tell_user';
import { wishesIn } from '../key_edits';
import type { KeyMapping } from '../key_mapping';
import { withWishes } from '../layer/with_wishes';
import { findSlotsFor } from '../reading/find_slots';
import { leadTo } from '../reading/layer_in_use';
import { learnKeys } from '../reading/learn_keys';
import { partsOfKeyLayer } from '../reading/read_keys';
import { showKeyLayer } from '../showing/shown_keys';
import { settleLastVisit } from '../taking_back/next_visit';
import { giveUp } from '../taking_back/take_back';
import { beforeBegunChange, beginChange, endChange, endChangeButOf } from '../writing/begun_change';
import { HeldLayer } from '../writing/held_layer';
import { reasonToGiveUp } from '../writing/unwritable';
import { writeChanges } from '../writing/write_changes';
import { fittingSubLayers } from '../writing/write_whole_layer';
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
  const remaps = wishes.flatMap(({ remap }) => remap ?? []);
  await findSlotsFor(mapping, { of: 'keys', profile, sonProfile: 0 }, remaps, isWhole);

  const held = new HeldLayer(mapping, profile);
  const told = held.keys;
  const laid = isWhole ? wishes : named;
  try {
    const wanted = withWishes(beforeBegunChange(mapping, told), laid, dev);
    const subLayers = isWhole ? fittingSubLayers(mapping, held, wanted) : [];
    beginChange(mapping, edits, [told, wanted], { profile, isWhole });
    await held.endBegunWrites(wanted);
    await (isWhole ? held.writeWhole(subLayers, wanted) : writeChanges(held, wanted));
  } catch (fault) {
    held.failure = reasonToGiveUp(fault);
    if (!held.failure) throw fault;
  }
  if (isLacking) held.failure ??= '写入失败';
  if (!held.failure) endChange(mapping);
  else if (!isWhole) endChangeButOf(mapping, held.isRefused);
  held.keep(laid);
  if (held.failure) await giveUp(mapping, held.failure, partsOfKeyLayer(mapping, profile));
  return held.failure;
}

/** The keyboard has the key, and the other one of its pair. Values that a missing key would have are left out. */
function hasKeys(dev: KeyboardDevice, wish: KeyWish): boolean {
  const needed = [...(wish.remap ? [wish] : []), ...(wish.partner ? [wish, wish.partner] : [])];
  return needed.every(({ original, index }) => dev.findIndexInDefaultMatrix(original, index) !== undefined);
}
