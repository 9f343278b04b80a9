import type { KeyConfig } from '../../../devices';
import type { KeyMapping } from '../key_mapping';
import { isAllKnown, nextUnreadPart, readPart } from './read_keys';

/**
 * A macro must not take the slot of another key, which may stand on a layer that is still unread. To read them all
 * takes long, and an empty slot is free in any case. In a whole configuration each macro gets a new one.
 */
export async function findSlotsFor(
  mapping: KeyMapping,
  configs: readonly KeyConfig[],
  isWhole: boolean,
): Promise<void> {
  const { macroSlots, dev, maxMacro } = mapping;
  const getsSlot = (config: KeyConfig) =>
    config.type === 'ConfigMacro' && (isWhole || config.macroIndex === undefined);
  let wanted = configs.filter(getsSlot).length;
  if (isAllKnown(mapping)) {
    macroSlots.noteFilled();
    return;
  }
  const filled = mapping.___getAllMacroIDList();
  for (let slot = 0; wanted > 0 && slot < maxMacro; slot += 1) {
    if (filled.includes(slot)) continue;
    const macro = await dev.getMacro(slot);
    if (macro?.macroEvents.length === 0) wanted -= 1;
    else filled.push(slot);
  }
  macroSlots.noteFilled(filled);
  if (wanted === 0) return;
  for (let part = nextUnreadPart(mapping); part; part = nextUnreadPart(mapping)) {
    await readPart(mapping, part);
    if (mapping.isOwed(part)) throw new Error('The keyboard does not tell its keys again.');
  }
  macroSlots.noteFilled();
}

/**
 * Empties a slot that a key has left on this visit, so that it is free at the next one before all layers are known.
 * False when there is none.
 */
export async function emptyAbandonedSlot(mapping: KeyMapping): Promise<boolean> {
  if (!isAllKnown(mapping)) return false;
  const slot = mapping.macroSlots.takeAbandoned(mapping.___getAllMacroIDList());
  if (slot === undefined) return false;
  const key = { original: 0, index: 0 };
  const nothing = { macroType: 'repeat_times', repeatCount: 0 } as const;
  await mapping.dev.setMacro({ type: 'ConfigMacro', ...key, ...nothing, macro: [] }, slot);
  return true;
}
