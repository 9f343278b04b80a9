import { reportFault } from '../../../common';
import type { KeyConfig } from '../../../devices';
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
  const { part } = new HeldFnLayer(mapping);
  const isWhole = edits.some(({ type }) => type === 'fn配置修改');
  if (!isWhole && (await bringUnprovenFnKeys(mapping, edits))) return;
  if (!(await readParts(mapping, [part]))) throw new Error('The keyboard does not tell its Fn keys.');
  const onPages = pageFnLayers(mapping).flatMap(({ configs }) => configs);
  await findSlotsFor(mapping, part, onPages, isWhole);

  showFnLayers(mapping);
  const laid = pageFnLayers(mapping);
  const held = new HeldFnLayer(mapping);
  try {
    const wanted = laid.find(({ profile }) => profile === held.profile)?.configs ?? [];
    await (isWhole ? writeWholeFnLayer(mapping, held, wanted, edits) : writeFnChanges(held, wanted));
  } catch (fault) {
    held.failure = reasonToGiveUp(fault);
    if (!held.failure) throw fault;
  }
  held.keep();
  if (held.failure) {
    tellFailure(held.failure, mapping.wj);
    await takeBack(mapping).catch(reportFault);
    await readDoubted(mapping, [part]);
  }
  mapping.endEdits(edits, !!held.failure);
  showFnLayers(mapping, laid);
}

/**
 * Brings an edit of a few keys to an Fn layer that is still unread: only what these do there is asked for. False when
 * the whole layer has to be read.
 */
async function bringUnprovenFnKeys(mapping: KeyMapping, edits: readonly KeyEdit[]): Promise<boolean> {
  const held = new HeldFnLayer(mapping);
  const { part, profile } = held;
  const keys = fnKeysNamedBy(edits);
  const isUnread = !mapping.isKnown(part) && !mapping.isOwed(part) && isPictured(mapping, [part]);
  if (!isUnread || mapping.begun || keys.length > fewKeys) return false;

  const laid = pageFnLayers(mapping);
  const onPages = laid.find((layer) => layer.profile === profile)?.configs ?? [];
  const wanted = onPages.filter((config) => findKey(keys, config));
  await findSlotsFor(mapping, part, wanted, true);
  const told = !mapping.isKnown(part) && (await mapping.dev.getFnKeyConfig(profile, part.fnSys, keys));
  if (!told) return false;

  const others = withoutKeys(held.configs, keys);
  held.configs = [...others, ...told];
  await writeFnChanges(held, [...others, ...wanted]);
  if (held.failure) return false;
  held.keep();
  mapping.endEdits(edits);
  showFnLayers(mapping, laid);
  return true;
}

async function writeFnChanges(held: HeldFnLayer, wanted: readonly KeyConfig[]): Promise<void> {
  for (const config of wanted) {
    const old = findKey(held.configs, config);
    // The pages refuse to change what the keyboard does for itself, but they may not have known that yet.
    if (old?.type === 'ConfigUnknown' && config.type !== 'ConfigUnknown') held.failure ??= '写入失败';
    else if (!isSameFunction(config, old)) await held.writeKey(config);
  }
  const restored = held.configs.filter((config) => !findKey(wanted, config));
  for (const key of restored) await held.restoreKey(key);
}
