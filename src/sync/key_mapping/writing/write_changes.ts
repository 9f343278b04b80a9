import { turnOf } from '../../key_cache/macro_slots';
import {
  changeOf,
  isOwnAction,
  type KeyLayer,
  type KeyState,
  partnerIn,
  stateIn,
  subLayersOfRecords,
} from '../layer/key_layer';
import { fewKeys } from '../reading/learn_keys';
import type { HeldLayer } from './held_layer';

/** Writes what is to differ from what the keyboard holds, and nothing else. */
export async function writeChanges(held: HeldLayer, wanted: KeyLayer): Promise<void> {
  const { after } = changeOf(held.keys, wanted);
  const goesHome = ({ actions: [first] }: KeyState) => first !== undefined && isOwnAction(first);
  const former = subLayersOfRecords(held.keys).flat();
  const turn = ({ actions }: KeyState) => Math.max(0, ...actions.map((action) => turnOf(action, former)));
  // Who is freed of a pair comes first. One that is made of remaps works from its first key on, so that one is late.
  const inOrder = [...after.filter(goesHome), ...after.filter((state) => !goesHome(state)).toReversed()];
  for (const key of inOrder.toSorted((a, b) => turn(a) - turn(b))) await held.writeActions(key);
  await writeModes(
    held,
    wanted,
    after.flatMap((state) => (state.mode && !held.isRefused(state) ? (stateIn(wanted, state) ?? []) : [])),
  );
}

async function writeModes(held: HeldLayer, wanted: KeyLayer, states: readonly KeyState[]): Promise<void> {
  if (states.length > fewKeys && held.knowsModes) {
    await held.writeAllModes(states);
    return;
  }
  for (const state of states) {
    const old = stateIn(held.keys, state);
    const partner = partnerIn(wanted, state);
    const isBound = partner && old && partnerIn(held.keys, old) === stateIn(held.keys, partner);
    if (partner && !isBound) await held.writePair(state, partner);
    else await held.writeMode(state);
  }
}
