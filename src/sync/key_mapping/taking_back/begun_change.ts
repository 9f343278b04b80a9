import type { KeyEdit } from '../../../store';
import { findKey, withoutKeys } from '../../key_cache/key_config_cache';
import { stillHolds } from '../../still_holds';
import { tellFailure } from '../../tell_user';
import { createUnfinished } from '../../unfinished';
import type { BegunChange, KeyMapping } from '../key_mapping';
import {
  changeOf,
  isSameAction,
  type KeyLayer,
  recordsOf,
  subLayersOfRecords,
  toKeyLayer,
  valuesOf,
  withValues,
} from '../layer/key_layer';
import { onLayer } from '../reading/layer_in_use';
import { toldFnLayer, toldLayer } from '../reading/layers_in_parts';
import { partsOfKeyLayer, readParts } from '../reading/read_keys';
import { HeldFnLayer } from '../writing/held_fn_layer';
import { HeldLayer } from '../writing/held_layer';
import { writeChanges } from '../writing/write_changes';

const left = createUnfinished<BegunChange>('begun change');

function keep({ dev }: KeyMapping, begun: BegunChange | undefined): void {
  const { edits: _, ...lasting } = begun ?? {};
  left.keep(dev.deviceType, begun && (lasting as BegunChange));
}

export const changeBetween = (
  [old, wanted]: readonly [old: KeyLayer, wanted: KeyLayer],
  place: Pick<BegunChange, 'profile' | 'fnSys' | 'isWhole'>,
): BegunChange => ({
  ...place,
  ...changeOf(old, wanted),
  page: performance.timeOrigin,
  firstActions: [...old.values()].every(({ actions }) => actions[0]) ? recordsOf(old, 0) : undefined,
});

/** To be called before the first packet. */
export function beginChange(
  mapping: KeyMapping,
  edits: readonly KeyEdit[],
  [old, wanted]: readonly [old: KeyLayer, wanted: KeyLayer],
  place: Pick<BegunChange, 'profile' | 'fnSys' | 'isWhole'>,
): void {
  const { begun } = mapping;
  const change = changeBetween([old, wanted], place);
  const { before, after } = change;
  const isTriedAgain = begun?.edits?.some((edit) => edits.includes(edit));
  mapping.begun = {
    ...change,
    edits,
    // By now the layer is new in part.
    before: isTriedAgain ? [...withValues(toKeyLayer(before), begun!.before).values()] : before,
    after: isTriedAgain ? [...withValues(toKeyLayer(begun!.after), after).values()] : after,
  };
  if (place.isWhole) keep(mapping, mapping.begun);
}

/**
 * The layer on the pages without the part of a change that has arrived. Wishes that are tried again are laid over that
 * one: an advanced key that they have made an ordinary one would take the travels that were not for it.
 */
export const beforeBegunChange = ({ begun, prev按键层索引 }: KeyMapping, told: KeyLayer): KeyLayer =>
  begun && !begun.fnSys && begun.profile === prev按键层索引 ? withValues(told, begun.before) : told;

/**
 * Whether a change that an earlier visit has begun can still be meant. The user may have set these keys anew since, or
 * another keyboard of the model stands here, which the other keys tell.
 */
export function standingOf(
  { after, ...begun }: BegunChange,
  told: KeyLayer,
): 'meant' | 'set anew' | 'elsewhere' {
  const [now, then, wanted] = [told, toKeyLayer(begun.before), toKeyLayer(after)].map(valuesOf);
  if (!stillHolds(now!, then!, wanted)) return 'set anew';
  if (!begun.firstActions) return 'meant';
  const [held, others] = [recordsOf(told, 0), begun.firstActions].map((configs) =>
    withoutKeys(configs, after),
  );
  const areSame =
    held!.length === others!.length &&
    held!.every((config) => isSameAction(config, findKey(others!, config)));
  return areSame ? 'meant' : 'elsewhere';
}

export function endChange(mapping: KeyMapping): void {
  mapping.begun = undefined;
  keep(mapping, undefined);
}

export const takeUpBegunChange = (mapping: KeyMapping): void => {
  mapping.begun = left.of(mapping.dev.deviceType);
};

/** The device or the page goes before it was taken back. */
export function keepOwedChange(mapping: KeyMapping): void {
  if (isChangeOwed(mapping)) keep(mapping, mapping.begun);
}

/** The edits have ended, or their page has, and the keyboard may hold a part of them. */
export const isChangeOwed = ({ begun, wj }: KeyMapping): boolean =>
  begun !== undefined && !begun.edits?.some((edit) => wj.waitingKeyEdits.includes(edit));

/** Rejects when the keyboard does not take it. */
export async function takeBack(mapping: KeyMapping): Promise<void> {
  const { begun, prev按键层索引 } = mapping;
  if (!begun) return;
  const isLeft = !begun.isWhole && !begun.fnSys && begun.profile !== prev按键层索引;
  if (!isLeft && !(await (begun.fnSys ? takeBackFnKeys : takeBackKeys)(mapping, begun))) {
    // It goes on waiting for its own keyboard.
    mapping.begun = undefined;
    return;
  }
  endChange(mapping);
  if (begun.page !== performance.timeOrigin) tellFailure('写入失败', mapping.wj);
}

const silence = () => new Error('The keyboard does not tell what its keys do.');
const refusal = () => new Error('The keyboard does not take its former keys back.');

/** False when this is another keyboard of the model. */
async function takeBackKeys(mapping: KeyMapping, begun: BegunChange): Promise<boolean> {
  const { profile, before, edits, isWhole } = begun;
  const parts = partsOfKeyLayer(mapping, profile);
  const actions = parts.filter(({ of }) => of === 'keys');
  if (!(await readParts(mapping, actions))) throw silence();
  if (!edits && standingOf(begun, toldLayer(mapping, profile)) !== 'meant') return false;
  const write = async () => {
    if (!(await readParts(mapping, parts))) throw silence();
    const held = new HeldLayer(mapping, profile);
    const former = withValues(held.keys, before);
    if (isWhole) await held.writeWhole(subLayersOfRecords(former), former);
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
  if (!edits && standingOf(begun, told) !== 'meant') return false;
  const held = new HeldFnLayer(mapping, { profile, fnSys });
  await held.writeAll(recordsOf(withValues(told, before), 0));
  held.keep();
  if (held.failure) throw refusal();
  return true;
}
