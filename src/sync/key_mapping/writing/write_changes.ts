import { isMacro } from '../../key_cache/macro_slots';
import { changeOf, isOwnAction, type KeyLayer, type KeyState, partnerIn, stateIn } from '../layer/key_layer';
import { fewKeys } from '../reading/learn_keys';
import type { HeldLayer } from './held_layer';

/** Writes what is to differ from what the keyboard holds, and nothing else. */
export async function writeChanges(held: HeldLayer, wanted: KeyLayer): Promise<void> {
  const { after } = changeOf(held.keys, wanted);
  const goesHome = ({ actions: [first] }: KeyState) => first !== undefined && isOwnAction(first);
  const playsMacro = ({ actions }: KeyState) => actions.some(isMacro);
  const others = after.filter((key) => !goesHome(key)).toReversed();
  // Who is freed of a pair comes first. One that is made of remaps works from its first key on, so that one is late. A
  // macro may take the slot that another key leaves.
  for (const key of after.filter(goesHome)) await held.writeActions(key);
  for (const key of others.filter((key) => !playsMacro(key))) await held.writeActions(key);
  for (const key of others.filter(playsMacro)) await held.writeActions(key);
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
