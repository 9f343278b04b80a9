import { reportFault } from '../../common';
import type { KeyEdit } from '../../store';
import { tellFailure } from '../tell_user';
import { writeChanges } from './bring_keys';
import { bringUnproven } from './bring_unproven';
import { bringBackFormer, forgetFormer, rememberFormer } from './former_layer';
import { HeldLayer } from './held_layer';
import type { KeyMapping } from './key_mapping';
import { followProfile } from './read_keyboard';
import { findSlotsFor, partsOfKeyLayer, readDoubted, readParts } from './read_keys';
import { pageKeys, showKeyLayer } from './shown_keys';
import { isOfAnotherKeyboard } from './unfinished_edits';
import { reasonToGiveUp } from './unwritable';
import { keysNamedBy } from './user_changes';
import { freeLonePartners, type WantedLayer, wantedLayer } from './wanted_layer';

/** Magnetic commands reach the layer in use. A keyboard that does not name it is told to use the one on the pages. */
async function settleProfile(mapping: KeyMapping): Promise<void> {
  if (!mapping.isProfileKnown) await followProfile(mapping);
  mapping.isProfileKnown ||= await mapping.dev.setCurrentProfile(mapping.prev按键层索引);
}

type Write = (held: HeldLayer, wanted: WantedLayer, edits: readonly KeyEdit[]) => Promise<void>;

/**
 * Brings what the user has changed of the current key layer to the keyboard. Afterwards the pages show what it holds,
 * with any change that came in between. When a write breaks off, all changes wait for the next pass.
 */
export async function bringKeyLayer(
  mapping: KeyMapping,
  edits: readonly KeyEdit[],
  write: Write = writeChanges,
): Promise<void> {
  await settleProfile(mapping);
  const { prev按键层索引: profile } = mapping;
  const parts = partsOfKeyLayer(mapping, profile);
  const isWhole = write !== writeChanges;
  if (!isWhole && (await bringUnproven(mapping, edits))) return;
  if (!(await readParts(mapping, parts))) throw new Error('The keyboard does not tell what its keys do.');
  if (isOfAnotherKeyboard(mapping)) {
    tellFailure('写入失败', mapping.wj);
    mapping.shown = undefined;
    mapping.endEdits(edits, true);
    showKeyLayer(mapping);
    return;
  }
  await findSlotsFor(mapping, pageKeys(mapping).remaps, isWhole);

  showKeyLayer(mapping);
  const held = new HeldLayer(mapping, profile);
  freeLonePartners(mapping, held);
  const laid = pageKeys(mapping);
  const wanted = wantedLayer(mapping, held);
  try {
    await held.endBegunWrites();
    if (!isWhole) {
      const { subLayers, modes } = held;
      const keys = keysNamedBy(edits);
      rememberFormer(mapping, edits, { profile, subLayers, modes, wanted: wanted.remaps, keys });
    }
    await write(held, wanted, edits);
  } catch (fault) {
    held.failure = reasonToGiveUp(fault);
    if (!held.failure) throw fault;
  }
  // What the keyboard took of several edits stays.
  if (!isWhole) forgetFormer(mapping);
  held.keep();
  if (held.failure) {
    tellFailure(held.failure, mapping.wj);
    await bringBackFormer(mapping).catch(reportFault);
    await readDoubted(mapping, parts);
  }
  mapping.endEdits(edits, !!held.failure);
  showKeyLayer(mapping, laid);
}
