import type { KeyEdit } from '../../../store';
import { factoryFnKeys } from '../../key_cache/default_cache';
import { tellFailure } from '../../tell_user';
import type { BegunChange, KeyMapping, WaitingEdits } from '../key_mapping';
import type { KeyPart } from '../key_parts';
import { layerOfRecords } from '../layer/key_layer';
import { wishesIn } from '../layer/wishes_in';
import { withFnWishes } from '../layer/with_fn_wishes';
import { withWishes } from '../layer/with_wishes';
import { isOfKeyLayer } from '../named_keys';
import { toldFnLayer, toldLayer } from '../reading/layers_in_parts';
import { fnLayerRecord, partsOfKeyLayer, readParts } from '../reading/read_keys';
import { changeBetween, isChangeOwed, standingOf } from './begun_change';

/** For the next visit, however long that takes. */
export function waitingEditsOf(mapping: KeyMapping, edits: readonly KeyEdit[]): WaitingEdits[] {
  const [ofKeys, ofFnKeys] = [true, false].map((isKey) =>
    edits.filter((edit) => isOfKeyLayer(edit) === isKey),
  );
  const isUnsettled = (isFn: boolean) =>
    mapping.waitingEdits.find(({ change }) => !!change.fnSys === isFn)?.change;
  const waiting: WaitingEdits[] = [];
  if (ofKeys!.length > 0)
    waiting.push({ edits: ofKeys!, change: isUnsettled(false) ?? wantedOfKeys(mapping, ofKeys!) });
  if (ofFnKeys!.length > 0)
    waiting.push({ edits: ofFnKeys!, change: isUnsettled(true) ?? wantedOfFnKeys(mapping, ofFnKeys!) });
  return waiting;
}

function wantedOfKeys(mapping: KeyMapping, edits: readonly KeyEdit[]): BegunChange {
  const { dev, begun, prev按键层索引: profile } = mapping;
  // By now the keyboard holds a part of it.
  if (begun && !begun.fnSys && !isChangeOwed(mapping)) return { ...begun, edits: undefined } as BegunChange;
  const told = toldLayer(mapping, profile);
  return changeBetween([told, withWishes(told, wishesIn(mapping, edits), dev)], { profile });
}

function wantedOfFnKeys(mapping: KeyMapping, edits: readonly KeyEdit[]): BegunChange {
  const { dev } = mapping;
  const wishes = edits.flatMap((edit) => edit.wishes);
  const { profile, fnSys = 'win' } = wishes[0]!;
  const part = { of: 'fn' as const, profile, fnSys };
  // Where a write has broken off, the cache has what was there before.
  const isTold = mapping.parts.isTold(part) || mapping.parts.is(part, 'in doubt');
  const told = isTold ? fnLayerRecord(mapping, profile, fnSys)?.configs : undefined;
  const wanted = withFnWishes(told ?? [], wishes, factoryFnKeys(dev, fnSys));
  const layers = [layerOfRecords(dev, [told]), layerOfRecords(dev, [wanted])] as const;
  return changeBetween(layers, { profile, fnSys });
}

/**
 * What waited since an earlier visit stands where the keyboard still holds what it held then. The user may have set
 * these keys anew, and would not know why his old edit comes back.
 */
export async function settleWaitingEdits(mapping: KeyMapping, isFn = false): Promise<void> {
  const { wj } = mapping;
  const waiting = mapping.waitingEdits.find(({ change }) => !!change.fnSys === isFn);
  if (waiting?.edits.some((edit) => wj.waitingKeyEdits.includes(edit))) {
    const { edits, change } = waiting;
    const standing = standingOf(change, await tell(mapping, change));
    // A part of them may have arrived.
    if (standing === 'meant') {
      if (!isFn) mapping.begun = { ...change, edits };
    } else {
      mapping.endEdits(edits, standing === 'elsewhere');
    }
    if (standing === 'elsewhere') tellFailure('写入失败', wj);
  }
  mapping.waitingEdits = mapping.waitingEdits.filter((other) => other !== waiting);
}

/** What the change concerns, and by the first actions of all keys whether this is the same keyboard. */
async function tell(mapping: KeyMapping, { profile, fnSys, after, firstActions }: BegunChange) {
  const isNeeded = (part: KeyPart) =>
    part.of === 'keys'
      ? (part.sonProfile === 0 && firstActions) || after.some(({ actions }) => actions[part.sonProfile])
      : after.some(({ mode }) => mode);
  const parts = fnSys
    ? [{ of: 'fn' as const, profile, fnSys }]
    : partsOfKeyLayer(mapping, profile).filter(isNeeded);
  if (!(await readParts(mapping, parts))) throw new Error('The keyboard does not tell its keys.');
  return fnSys ? toldFnLayer(mapping, { profile, fnSys }) : toldLayer(mapping, profile);
}
