import type { KeyIdentity } from '../../../devices';
import type { KeyEdit, KeyWish } from '../../../store';
import { factoryFnKeys } from '../../key_cache/default_cache';
import { findKey, withoutKeys } from '../../key_cache/key_config_cache';
import { stillHolds } from '../../still_holds';
import { createUnfinished } from '../../unfinished';
import { keepUnfinishedSoon } from '../../unwritten_changes';
import type { BegunChange, KeyMapping } from '../key_mapping';
import type { FnPlace } from '../key_parts';
import {
  changeOf,
  isSameAction,
  type KeyLayer,
  recordsOf,
  toKeyLayer,
  valuesOf,
  withValues,
} from '../layer/key_layer';
import { withFnKeys } from '../layer/with_fn_wishes';
import { toldFnLayer } from '../reading/layers_in_parts';

type Place = Pick<BegunChange, 'profile' | 'fnSys' | 'isWhole'>;
type Layers = readonly [old: KeyLayer, wanted: KeyLayer];

/**
 * What becomes of a change that has begun. Where an earlier visit has begun it, `told` is what the keyboard holds now: the
 * user may have set these keys anew since, or another keyboard of the model stands here, which the other keys tell.
 */
export function fateOf(
  { wj }: KeyMapping,
  change: BegunChange,
  told?: KeyLayer,
): 'finish' | 'take back' | 'set anew' | 'elsewhere' {
  if (told && !isStillMeant(change, told)) return 'set anew';
  if (told && !isSameKeyboard(change, told)) return 'elsewhere';
  return change.edits?.some((edit) => wj.waitingKeyEdits.includes(edit)) ? 'finish' : 'take back';
}

function isStillMeant({ before, after, met = before }: BegunChange, told: KeyLayer): boolean {
  const [then, wanted, since] = [before, after, met].map((states) => valuesOf(toKeyLayer(states)));
  return stillHolds(valuesOf(told), then!, wanted, since);
}

function isSameKeyboard({ after, firstActions }: BegunChange, told: KeyLayer): boolean {
  if (!firstActions) return true;
  const [held, others] = [recordsOf(told, 0), firstActions].map((configs) => withoutKeys(configs, after));
  return (
    held!.length === others!.length && held!.every((config) => isSameAction(config, findKey(others!, config)))
  );
}

/** Its edits have ended, or their page has. */
export const isToBeTakenBack = (mapping: KeyMapping): boolean =>
  mapping.begun !== undefined && fateOf(mapping, mapping.begun) === 'take back';

const left = createUnfinished<BegunChange>('begun change');

function keep({ dev, leftOver }: KeyMapping, begun = leftOver): void {
  const { edits: _, ...lasting } = begun ?? {};
  left.keep(dev.deviceType, begun && (lasting as BegunChange));
}
/** The device or the page goes before it was taken back. */
export function keepBegunChange(mapping: KeyMapping): void {
  if (isToBeTakenBack(mapping)) keep(mapping, mapping.begun);
}
export const takeUpBegunChange = (mapping: KeyMapping): void => {
  mapping.begun = left.of(mapping.dev.deviceType);
};

export const changeBetween = ([old, wanted]: Layers, place: Place): BegunChange => ({
  ...place,
  ...changeOf(old, wanted),
  page: performance.timeOrigin,
  firstActions: [...old.values()].every(({ actions }) => actions[0]) ? recordsOf(old, 0) : undefined,
});

/** An Fn layer as far as it is known, and as it is when the user has what he wishes. */
export function fnLayersOf(mapping: KeyMapping, place: FnPlace, wishes: readonly KeyWish[]): Layers {
  const told = toldFnLayer(mapping, place);
  return [told, withFnKeys(told, wishes, factoryFnKeys(mapping.dev, place.fnSys))];
}

/** To be called before the first packet. */
export function beginChange(
  mapping: KeyMapping,
  edits: readonly KeyEdit[],
  layers: Layers,
  place: Place,
): void {
  const { begun } = mapping;
  const change: BegunChange = { ...changeBetween(layers, place), edits, isSent: true };
  if (begun?.edits?.some((edit) => edits.includes(edit))) {
    // It is tried again, and by now the layer is new in part.
    change.met = change.before;
    change.before = [...withValues(toKeyLayer(change.before), begun.before).values()];
    change.after = [...withValues(toKeyLayer(begun.after), change.after).values()];
  }
  mapping.begun = change;
  if (place.isWhole) keep(mapping, change);
  // What was kept may be from before the keyboard had told its keys.
  void keepUnfinishedSoon();
}

export function endChange(mapping: KeyMapping): void {
  mapping.begun = undefined;
  keep(mapping);
}
const leftBeside = ({ begun, leftOver }: KeyMapping): BegunChange | undefined =>
  leftOver?.profile === begun?.profile && leftOver?.fnSys === begun?.fnSys ? leftOver : undefined;

/** The keyboard does not take it back now. It is tried once more with the next edit, and at the next visit. */
export function putOff(mapping: KeyMapping): void {
  const { begun } = mapping;
  const { before = [], after = [] } = leftBeside(mapping) ?? {};
  mapping.leftOver = begun && {
    ...begun,
    before: [...before, ...begun.before],
    after: [...after, ...begun.after],
  };
  endChange(mapping);
}
/** False when there is nothing to try once more. */
export function takeUpAgain(mapping: KeyMapping): boolean {
  if (mapping.begun || !mapping.leftOver) return false;
  mapping.begun = mapping.leftOver;
  mapping.leftOver = undefined;
  return true;
}

/** The edits of earlier visits are given up: what may have arrived of them is to be taken back. */
export function giveUpLastVisit(mapping: KeyMapping, changes = mapping.changesOfLastVisit): void {
  const begun = changes.find(({ isSent }) => isSent);
  if (begun) mapping.begun ??= { ...begun, edits: undefined, page: undefined };
  mapping.changesOfLastVisit = [];
}

/** What the keyboard took of several edits stays. A key that it refused may have got a part of what was meant for it. */
export function endChangeButOf(mapping: KeyMapping, isRefused: (key: KeyIdentity) => boolean): void {
  const { begun } = mapping;
  const left = leftBeside(mapping);
  if (begun && left) {
    // What has just arrived is no rest of an edit that was given up.
    const set = [...begun.after, ...(begun.edits ?? []).flatMap(({ wishes }) => wishes)];
    const arrived = set.filter((key) => !isRefused(key));
    const before = withoutKeys(left.before, arrived);
    mapping.leftOver = before.length > 0 ? { ...left, before } : undefined;
  }
  endChange(mapping);
  const before = begun?.before.filter(isRefused) ?? [];
  if (begun && before.length > 0) mapping.begun = { ...begun, before, after: begun.after.filter(isRefused) };
}

/**
 * The layer on the pages without the part of a change that has arrived. Wishes that are tried again are laid over that
 * one: an advanced key that they have made an ordinary one would take the travels that were not for it.
 */
export const beforeBegunChange = ({ begun, prev按键层索引 }: KeyMapping, told: KeyLayer): KeyLayer =>
  begun && !begun.fnSys && begun.profile === prev按键层索引 ? withValues(told, begun.before) : told;
