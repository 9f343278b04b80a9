import type { KeyConfig, KeyIdentity } from '../../../devices';
import { isSameFunction } from '../../key_cache/is_same_function';
import { isMacro, slotOf } from '../../key_cache/macro_slots';
import type { Failure } from '../../tell_user';
import type { KeyMapping, LayerPlace } from '../key_mapping';
import { changedActions, type KeyLayer } from '../layer/key_layer';
import { findSlots } from '../reading/find_slots';
import { misfitOf, UnwritableRecord } from './unwritable';

export interface PlacedLayer {
  /** Each new macro has its slot, and is written as it is. A key whose macro finds none does what it did before. */
  layer: KeyLayer;
  refused: { key: KeyIdentity; reason: Failure }[];
}

/** To be called before the first packet of a change. A configuration is refused whole. */
export async function placeMacros(
  mapping: KeyMapping,
  place: LayerPlace,
  old: KeyLayer,
  wanted: KeyLayer,
  isConfiguration = false,
): Promise<PlacedLayer> {
  const all = changedActions(old, wanted);
  // Nothing is written of a key that plays the same already, so its slot is not to be had. It may be one that there is not.
  const staying = all.filter(
    ({ action, before }) => slotOf(before)! < mapping.maxMacro && isSameFunction(action, before),
  );
  const changes = all.filter((change) => !staying.includes(change));
  // The key of one that is too long goes on with what it plays.
  const fitting = changes.filter(({ action }) => !isMacro(action) || !misfitOf(action));
  const slots = await findSlots(mapping, place, fitting, isConfiguration);
  const placed = new Map<KeyConfig, KeyConfig | undefined>(
    staying.map(({ action, before }) => [action, before]),
  );
  const refused: PlacedLayer['refused'] = [];
  for (const { action, before } of changes) {
    if (!isMacro(action)) continue;
    const macroIndex = slots.get(action);
    placed.set(action, macroIndex === undefined ? before : { ...action, macroIndex });
    if (macroIndex === undefined) refused.push({ key: action, reason: misfitOf(action) ?? '写入失败' });
  }
  if (isConfiguration && refused[0]) throw new UnwritableRecord(refused[0].reason);
  const layer = new Map(wanted);
  for (const [name, state] of wanted) {
    const isPlaced = (action: KeyConfig | undefined) => action !== undefined && placed.has(action);
    if (!state.actions.some(isPlaced)) continue;
    const actions = state.actions.map((action) => (isPlaced(action) ? placed.get(action!) : action));
    layer.set(name, { ...state, actions });
  }
  return { layer, refused };
}
