import { keyIdOf } from '../../keys';
import type { KeyEdit } from '../../store';
import { findKey } from '../key_cache/key_config_cache';
import { beginNextPass } from '../next_pass';
import { writeChanges } from './bring_keys';
import { FewKeys } from './few_keys';
import { forgetFormer, rememberFormer } from './former_layer';
import { HeldLayer, isAdvanced } from './held_layer';
import type { KeyMapping } from './key_mapping';
import { identifyAll } from './page_keys';
import { cachedModes, findSlotsFor, isPictured, partsOfKeyLayer, subLayerRecord } from './read_keys';
import { pageKeys, showKeyLayer } from './shown_keys';
import { keysNamedBy } from './user_changes';
import { loneHalves } from './wanted_layer';

/**
 * Brings an edit of a few keys to a layer that is still unread: to read it may take ten seconds, and nothing else of it
 * goes out. What has to be known of these keys is asked for alone. False when the whole layer has to be read first.
 */
export async function bringUnproven(mapping: KeyMapping, edits: readonly KeyEdit[]): Promise<boolean> {
  const { prev按键层索引: profile, begunWrites } = mapping;
  const parts = partsOfKeyLayer(mapping, profile);
  const unread = parts.filter((part) => !mapping.isKnown(part));
  const isCutOff =
    mapping.cutOff || mapping.former || begunWrites.cells.length + begunWrites.modes.length > 0;
  // The modes are told last. Once they are, the pages may show others.
  const areModesUnread = unread.some(({ of }) => of === 'modes');
  if (!areModesUnread || unread.some(mapping.isOwed) || isCutOff || !isPictured(mapping, parts)) return false;

  const laid = pageKeys(mapping);
  const held = new HeldLayer(mapping, profile);
  const few = new FewKeys(mapping, held, edits);
  if (!few.areOrdinary()) return false;
  await findSlotsFor(mapping, few.newRemaps(), true);
  if (parts.every(mapping.isKnown) || !(await few.learn())) return false;

  const wanted = few.wantedAlone();
  const { told, reformed: modes } = few;
  if (told.length + modes.length > 0) {
    const { subLayers } = held;
    const keys = keysNamedBy(edits);
    rememberFormer(mapping, edits, { profile, subLayers, modes, wanted: wanted.remaps, keys, told });
  }
  await writeChanges(held, wanted, edits);
  if (held.failure) return false;

  forgetFormer(mapping);
  held.keep();
  for (const part of unread) mapping.unlearn(part);
  const remaps = edits.filter(({ type }) => type === '改键');
  mapping.unproven.push(...remaps.map((edit) => ({ profile, edit })));
  mapping.endEdits(edits);
  showKeyLayer(mapping, laid);
  return true;
}

/**
 * The current layer is known now. Where a key turns out to have been an advanced one, or half of a pair, there is
 * more to do for its remap.
 */
export function proveRemaps(mapping: KeyMapping): void {
  const { prev按键层索引: current, wj } = mapping;
  const edits = mapping.unproven.filter(({ profile }) => profile === current).map(({ edit }) => edit);
  if (edits.length === 0) return;
  mapping.unproven = mapping.unproven.filter(({ profile }) => profile !== current);

  const modes = cachedModes(mapping, current);
  const advanced = keysNamedBy(edits).filter((key) =>
    identifyAll([key]).some((identity) => isAdvanced(findKey(modes, identity))),
  );
  const partners = loneHalves(subLayerRecord(mapping, current, 0)?.configs ?? []).flatMap(
    (half) => keyIdOf(half) ?? [],
  );
  const keys = [...new Set([...advanced, ...partners])];
  if (keys.length === 0) return;
  wj.waitingKeyEdits = [...wj.waitingKeyEdits, { type: '改键', keys }];
  beginNextPass();
}
