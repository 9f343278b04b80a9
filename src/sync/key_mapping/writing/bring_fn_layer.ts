import { reportFault } from '../../../common';
import type { KeyConfig, KeyIdentity } from '../../../devices';
import type { KeyEdit } from '../../../store';
import { isSameFunction } from '../../key_cache/is_same_function';
import { findKey, withoutKeys } from '../../key_cache/key_config_cache';
import { tellFailure } from '../../tell_user';
import type { KeyMapping } from '../key_mapping';
import { fnKeysNamedBy } from '../named_keys';
import { findSlotsFor } from '../reading/find_slots';
import { fewKeys } from '../reading/learn_keys';
import { isPictured, readDoubted, readParts } from '../reading/read_keys';
import { pageFnLayers, showFnLayers } from '../showing/shown_fn_layers';
import { takeBack } from '../taking_back/begun_change';
import { settleWaitingEdits } from '../taking_back/waiting_edits';
import { HeldFnLayer } from './held_fn_layer';
import { reasonToGiveUp } from './unwritable';
import { writeWholeFnLayer } from './write_whole_fn_layer';

/** Brings what the user has changed of the Fn layer on the pages to the keyboard, as with a key layer. */
export async function bringFnLayer(mapping: KeyMapping, edits: readonly KeyEdit[]): Promise<void> {
  await settleWaitingEdits(mapping, true);
  // What he adds while the keyboard is asked comes with an edit of its own.
  const laid = pageFnLayers(mapping);
  const isWhole = edits.some(({ type }) => type === 'fn配置修改');
  const keys = fnKeysNamedBy(edits);
  const onPages = laid.find(({ profile }) => profile === mapping.prevFn层索引)?.configs ?? [];
  const wanted = isWhole ? onPages : onPages.filter((config) => findKey(keys, config));

  const held = await learnFnLayer(mapping, wanted, isWhole ? undefined : keys);
  try {
    if (isWhole) await writeWholeFnLayer(mapping, held, wanted, edits);
    else await writeFnKeys(held, wanted, fnKeysNamedBy(edits, ['恢复fn键']));
  } catch (fault) {
    held.failure = reasonToGiveUp(fault);
    if (!held.failure) throw fault;
  }
  held.keep();
  if (held.failure) {
    tellFailure(held.failure, mapping.wj);
    await takeBack(mapping).catch(reportFault);
    await readDoubted(mapping, [held.part]);
  }
  mapping.endEdits(edits, !!held.failure);
  showFnLayers(mapping, laid);
}

/** Of a layer that is still unread a few keys are asked for alone, and of the others there is a mere picture. */
async function learnFnLayer(
  mapping: KeyMapping,
  wanted: readonly KeyConfig[],
  keys: readonly KeyIdentity[] | undefined,
): Promise<HeldFnLayer> {
  const { part, profile } = new HeldFnLayer(mapping);
  const areEnough =
    keys &&
    keys.length <= fewKeys &&
    !mapping.begun &&
    !mapping.isKnown(part) &&
    !mapping.isOwed(part) &&
    isPictured(mapping, [part]);
  const told = areEnough && (await mapping.dev.getFnKeyConfig(profile, part.fnSys, { keys }));
  if (!told && !(await readParts(mapping, [part])))
    throw new Error('The keyboard does not tell its Fn keys.');
  await findSlotsFor(mapping, part, wanted, !keys || !!told);
  const held = new HeldFnLayer(mapping);
  if (told) held.configs = [...withoutKeys(held.configs, keys!), ...told];
  return held;
}

async function writeFnKeys(
  held: HeldFnLayer,
  wanted: readonly KeyConfig[],
  restored: readonly KeyIdentity[],
): Promise<void> {
  for (const config of wanted) {
    const old = findKey(held.configs, config);
    // The pages refuse to change what the keyboard does for itself, but they may not have known that yet.
    if (old?.type === 'ConfigUnknown' && config.type !== 'ConfigUnknown') held.failure ??= '写入失败';
    else if (!isSameFunction(config, old)) await held.writeKey(config);
  }
  for (const key of withoutKeys(restored, wanted)) await held.restoreKey(key);
}
