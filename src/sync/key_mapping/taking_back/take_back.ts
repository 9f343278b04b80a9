import { reportFault } from '../../../common';
import { type Failure, tellFailure } from '../../tell_user';
import type { BegunChange, KeyMapping } from '../key_mapping';
import type { KeyPart } from '../key_parts';
import { recordsOf, withValues } from '../layer/key_layer';
import { onLayer } from '../reading/layer_in_use';
import { toldFnLayer, toldLayer } from '../reading/layers_in_parts';
import { silence } from '../reading/learn_keys';
import { partsOfKeyLayer, readDoubted, readParts } from '../reading/read_keys';
import { endChange, fateOf } from '../writing/begun_change';
import { HeldFnLayer } from '../writing/held_fn_layer';
import { HeldLayer } from '../writing/held_layer';
import { placeMacros } from '../writing/place_macros';
import { writeChanges } from '../writing/write_changes';

/** The keyboard does not take what it was asked for: what it has taken of that goes, and the rest is asked for anew. */
export async function giveUp(mapping: KeyMapping, reason: Failure, parts: readonly KeyPart[]): Promise<void> {
  tellFailure(reason, mapping.wj);
  if (mapping.begun) mapping.begun = { ...mapping.begun, page: undefined };
  await takeBack(mapping).catch(reportFault);
  await readDoubted(mapping, parts);
}

/** Gives the keys that a begun change concerns what they had before. Rejects when the keyboard does not take it. */
export async function takeBack(mapping: KeyMapping): Promise<void> {
  const { begun } = mapping;
  if (!begun) return;
  if (!(await (begun.fnSys ? takeBackFnKeys : takeBackKeys)(mapping, begun))) {
    // It goes on waiting for its own keyboard.
    mapping.begun = undefined;
    return;
  }
  endChange(mapping);
  if (begun.page && begun.page !== performance.timeOrigin) tellFailure('写入失败', mapping.wj);
}

const refusal = () => new Error('The keyboard does not take its former keys back.');

/** False when this is another keyboard of the model. */
async function takeBackKeys(mapping: KeyMapping, begun: BegunChange): Promise<boolean> {
  const { profile, before, edits, isWhole } = begun;
  const parts = partsOfKeyLayer(mapping, profile);
  const subLayers = parts.filter(({ of }) => of === 'keys');
  if (!(await readParts(mapping, subLayers))) throw silence();
  if (!edits && fateOf(mapping, begun, toldLayer(mapping, profile)) !== 'take back') return false;
  const write = async () => {
    if (!(await readParts(mapping, parts))) throw silence();
    const held = new HeldLayer(mapping, profile);
    const { layer: former } = await placeMacros(mapping, begun, held.keys, withValues(held.keys, before));
    if (isWhole) await held.writeWhole(former);
    else {
      await held.endBegunWrites(former);
      await writeChanges(held, former);
    }
    held.keep();
    return !held.failure;
  };
  // Magnetic values reach the layer in use alone.
  const isInUse = !mapping.hasProfileNews && profile === mapping.layerInUse;
  const isElsewhere = !isInUse && mapping.支持磁轴设置标志;
  if (!(await (isElsewhere ? onLayer(mapping, profile, write) : write()))) throw refusal();
  return true;
}

async function takeBackFnKeys(mapping: KeyMapping, begun: BegunChange): Promise<boolean> {
  const { profile, before, edits, fnSys = 'win' } = begun;
  if (!(await readParts(mapping, [{ of: 'fn', profile, fnSys }]))) throw silence();
  const told = toldFnLayer(mapping, { profile, fnSys });
  if (!edits && fateOf(mapping, begun, told) !== 'take back') return false;
  const { layer: former } = await placeMacros(mapping, { profile, fnSys }, told, withValues(told, before));
  const held = new HeldFnLayer(mapping, { profile, fnSys });
  await held.writeAll(recordsOf(former, 0));
  held.keep();
  if (held.failure) throw refusal();
  return true;
}
