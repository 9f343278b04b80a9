import { type KeyEdit, type KeyWish, replacesLayer } from '../../../store';
import { factoryFnKeys } from '../../key_cache/default_cache';
import { isSameFunction } from '../../key_cache/is_same_function';
import { findKey, withoutKeys } from '../../key_cache/key_config_cache';
import { turnOf } from '../../key_cache/macro_slots';
import type { Failure } from '../../tell_user';
import type { KeyMapping } from '../key_mapping';
import type { FnPlace } from '../key_parts';
import { layerOfRecords, stateIn } from '../layer/key_layer';
import { lastOfEachKey, withFnKeys } from '../layer/with_fn_wishes';
import { fewKeys } from '../reading/learn_keys';
import { isPictured, readParts } from '../reading/read_keys';
import { showFnLayers } from '../showing/shown_fn_layers';
import { settleLastVisit } from '../taking_back/next_visit';
import { giveUp } from '../taking_back/take_back';
import { beginChange, endChange, fnLayersOf } from '../writing/begun_change';
import { HeldFnLayer } from '../writing/held_fn_layer';
import { placeMacros } from '../writing/place_macros';
import { reasonToGiveUp } from '../writing/unwritable';
import { writeWholeFnLayer } from '../writing/write_whole_fn_layer';

/** Brings what the user has set of an Fn layer to the keyboard, as with a key layer. */
export async function bringFnLayer(mapping: KeyMapping, edits: readonly KeyEdit[]): Promise<void> {
  await settleLastVisit(mapping, true);
  const left = edits.filter((edit) => mapping.wj.waitingKeyEdits.includes(edit));
  const [first] = left.flatMap((edit) => edit.wishes);
  // Others have their turn when these have ended.
  const waiting = left.filter(({ wishes }) => wishes.every((wish) => isOfSameLayer(wish, first!)));
  const wishes = waiting.flatMap((edit) => edit.wishes);
  const failure = first && (await bringWishes(mapping, waiting, wishes));
  mapping.endEdits(waiting, !!failure);
  showFnLayers(mapping);
}

const isOfSameLayer = (wish: KeyWish, other: KeyWish) =>
  wish.profile === other.profile && wish.fnSys === other.fnSys;

/** Gives why a part of them did not reach the keyboard. */
async function bringWishes(
  mapping: KeyMapping,
  edits: readonly KeyEdit[],
  wishes: readonly KeyWish[],
): Promise<Failure | undefined> {
  const isWhole = edits.some(replacesLayer);
  const { profile, fnSys = 'win' } = wishes[0]!;
  const held = await learnFnLayer(mapping, { profile, fnSys }, wishes, isWhole);
  try {
    if (isWhole) await writeWholeFnLayer(mapping, held, wishes, edits);
    else {
      const placed = await withPlacedMacros(mapping, held, wishes);
      beginChange(mapping, edits, fnLayersOf(mapping, held.part, placed.wishes), { profile, fnSys });
      await writeFnKeys(held, placed.wishes);
      held.failure ??= placed.failure;
    }
  } catch (fault) {
    held.failure = reasonToGiveUp(fault);
    if (!held.failure) throw fault;
  }
  // What the keyboard took of several edits stays.
  if (!isWhole || !held.failure) endChange(mapping);
  held.keep();
  if (held.failure) await giveUp(mapping, held.failure, [held.part]);
  return held.failure;
}

/** Of a layer that is still unread a few keys are asked for alone, and of the others there is a mere picture. */
async function learnFnLayer(
  mapping: KeyMapping,
  place: FnPlace,
  wishes: readonly KeyWish[],
  isWhole: boolean,
): Promise<HeldFnLayer> {
  const part = { of: 'fn' as const, ...place };
  const areEnough =
    !isWhole &&
    wishes.length <= fewKeys &&
    !mapping.begun &&
    !mapping.parts.isTold(part) &&
    !mapping.parts.is(part, 'in doubt') &&
    isPictured(mapping, [part]);
  const told = areEnough && (await mapping.dev.getFnKeyConfig(place.profile, place.fnSys, { keys: wishes }));
  if (!told && !(await readParts(mapping, [part])))
    throw new Error('The keyboard does not tell its Fn keys.');
  const held = new HeldFnLayer(mapping, place);
  if (told) held.configs = [...withoutKeys(held.configs, wishes), ...told];
  return held;
}

/** The last wish of each key. One whose macro finds no place is left out. */
async function withPlacedMacros(
  mapping: KeyMapping,
  { part, configs }: HeldFnLayer,
  wishes: readonly KeyWish[],
): Promise<{ wishes: KeyWish[]; failure?: Failure }> {
  const old = layerOfRecords(mapping.dev, [configs]);
  const wanted = withFnKeys(old, wishes, factoryFnKeys(mapping.dev, part.fnSys));
  const { layer, refused } = await placeMacros(mapping, part, old, wanted);
  const placed = withoutKeys(
    lastOfEachKey(wishes),
    refused.map(({ key }) => key),
  ).map((wish) => (wish.remap ? { ...wish, remap: stateIn(layer, wish)!.actions[0]! } : wish));
  return { wishes: placed, ...(refused[0] && { failure: refused[0].reason }) };
}

async function writeFnKeys(held: HeldFnLayer, wishes: readonly KeyWish[]): Promise<void> {
  const former = held.configs;
  const turn = ({ remap }: KeyWish) => turnOf(remap ?? undefined, former);
  for (const wish of wishes.toSorted((a, b) => turn(a) - turn(b))) {
    const { remap } = wish;
    const old = findKey(held.configs, wish);
    if (!remap) await held.restoreKey(wish);
    // The pages refuse to change what the keyboard does for itself, but they may not have known that yet.
    else if (old?.type === 'ConfigUnknown' && remap.type !== 'ConfigUnknown') held.failure ??= '写入失败';
    else if (!isSameFunction(remap, old)) await held.writeKey(remap);
  }
}
