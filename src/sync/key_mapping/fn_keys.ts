import { reportFault } from '../../common';
import type { KeyConfig } from '../../devices';
import type { KeyEdit } from '../../store';
import { findKey, withoutKeys } from '../key_cache/key_config_cache';
import { macroSlotsIn } from '../key_cache/macro_slots';
import { tellFailure } from '../tell_user';
import { isSameFunction } from './bring_keys';
import { bringBackFormer } from './former_layer';
import { HeldFnLayer } from './held_fn_layer';
import { fewKeys } from './held_layer';
import type { KeyMapping } from './key_mapping';
import { identifyAll } from './page_keys';
import { findSlotsFor, isPictured, readDoubted, readParts } from './read_keys';
import { pageFnLayers, showFnLayers } from './shown_fn_layers';
import { reasonToGiveUp } from './unwritable';
import { keysNamedBy } from './user_changes';

type Write = (held: HeldFnLayer, wanted: KeyConfig[], edits: readonly KeyEdit[]) => Promise<void>;

/** Brings what the user has changed of the Fn layer on the pages to the keyboard, as with a key layer. */
export async function bringFnLayer(
  mapping: KeyMapping,
  edits: readonly KeyEdit[],
  write: Write = writeFnChanges,
): Promise<void> {
  const { part } = new HeldFnLayer(mapping);
  if (write === writeFnChanges && (await bringUnprovenFnKeys(mapping, edits))) return;
  if (!(await readParts(mapping, [part]))) throw new Error('The keyboard does not tell its Fn keys.');
  const onPages = pageFnLayers(mapping).flatMap(({ configs }) => configs);
  await findSlotsFor(mapping, onPages, write !== writeFnChanges);

  showFnLayers(mapping);
  const laid = pageFnLayers(mapping);
  const held = new HeldFnLayer(mapping);
  try {
    await write(held, laid.find(({ profile }) => profile === held.profile)?.configs ?? [], edits);
  } catch (fault) {
    held.failure = reasonToGiveUp(fault);
    if (!held.failure) throw fault;
  }
  held.keep();
  if (held.failure) {
    tellFailure(held.failure, mapping.wj);
    await bringBackFormer(mapping).catch(reportFault);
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
  const keys = identifyAll([...new Set(keysNamedBy(edits))]);
  const isUnread = !mapping.isKnown(part) && !mapping.isOwed(part) && isPictured(mapping, [part]);
  if (!isUnread || mapping.former || keys.length > fewKeys) return false;

  const laid = pageFnLayers(mapping);
  const onPages = laid.find((layer) => layer.profile === profile)?.configs ?? [];
  const wanted = onPages.filter((config) => findKey(keys, config));
  await findSlotsFor(mapping, wanted, true);
  const told = !mapping.isKnown(part) && (await mapping.dev.getFnKeyConfig(profile, part.fnSys, keys));
  if (!told) return false;

  // Whether another key plays the same macro is not known.
  mapping.filledSlots.push(...macroSlotsIn([{ configs: told }]));
  const others = withoutKeys(held.configs, keys);
  held.configs = [...others, ...told];
  await writeFnChanges(held, [...others, ...wanted]);
  if (held.failure) return false;
  held.keep();
  mapping.unlearn(part);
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
