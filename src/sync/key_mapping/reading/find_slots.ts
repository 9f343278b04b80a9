import type { KeyConfig } from '../../../devices';
import { withoutKeys } from '../../key_cache/key_config_cache';
import { macroSlotsIn } from '../../key_cache/macro_slots';
import type { KeyMapping } from '../key_mapping';
import type { KeyPart } from '../key_parts';
import { askFor, isAllKnown, noteVainQuestion, unreadParts } from './read_keys';

/**
 * A macro must not take the slot of another key, which may stand on a layer that is still unread. To read them all
 * takes long, and an empty slot is free in any case. In a whole configuration each macro gets a new one. `configs` are to
 * stand in `edited`.
 */
export async function findSlotsFor(
  mapping: KeyMapping,
  edited: KeyPart,
  configs: readonly KeyConfig[],
  isWhole: boolean,
): Promise<void> {
  const { macroSlots, dev, maxMacro } = mapping;
  const getsSlot = (config: KeyConfig) =>
    config.type === 'ConfigMacro' && (isWhole || config.macroIndex === undefined);
  let wanted = configs.filter(getsSlot).length;
  if (isAllKnown(mapping)) {
    macroSlots.noteTaken([], true);
    return;
  }
  const filled = mapping.___getAllMacroIDList();
  for (let slot = 0; wanted > 0 && slot < maxMacro; slot += 1) {
    if (filled.includes(slot)) continue;
    const macro = await dev.getMacro(slot);
    if (macro?.macroEvents.length === 0) wanted -= 1;
    else filled.push(slot);
  }
  if (wanted === 0) macroSlots.noteTaken(filled, false);
  else macroSlots.noteTaken(await slotsPlayedBeside(mapping, edited, configs), true);
}

/** By the keys of all unread layers, but for those that get something else now. */
async function slotsPlayedBeside(
  mapping: KeyMapping,
  edited: KeyPart,
  configs: readonly KeyConfig[],
): Promise<number[]> {
  const played: number[] = [];
  for (const part of unreadParts(mapping).filter(({ of }) => of !== 'modes')) {
    const [keys, , fnKeys] = (await askSurely(mapping, part)) ?? [[], [], []];
    const isEdited = Object.entries(part).every(([name, value]) => edited[name as keyof KeyPart] === value);
    const records = [...keys, ...fnKeys].flatMap((layer) => layer.configs);
    played.push(...macroSlotsIn([{ configs: isEdited ? withoutKeys(records, configs) : records }]));
  }
  return played;
}

/** Nothing for a part that the keyboard does not have. */
async function askSurely(mapping: KeyMapping, part: KeyPart) {
  while (!mapping.parts.is(part, 'missing')) {
    const told = await askFor(mapping, part, { leavesOutSteps: true });
    if (told) return told;
    await noteVainQuestion(mapping, part);
    if (mapping.parts.is(part, 'in doubt')) throw new Error('The keyboard does not tell its keys again.');
  }
  return undefined;
}

/**
 * Empties a slot that a key has left, so that it is free at the next visit before all layers are known.
 * False when there is none.
 */
export async function emptyAbandonedSlot(mapping: KeyMapping): Promise<boolean> {
  if (!isAllKnown(mapping)) return false;
  const slot = mapping.macroSlots.takeAbandoned(mapping.___getAllMacroIDList());
  if (slot === undefined) return false;
  const key = { original: 0, index: 0 };
  const nothing = { macroType: 'repeat_times', repeatCount: 1 } as const;
  await mapping.dev.setMacro({ type: 'ConfigMacro', ...key, ...nothing, macro: [] }, slot);
  return true;
}
