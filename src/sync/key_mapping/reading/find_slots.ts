import type { KeyConfig } from '../../../devices';
import { type KeyConfigCache, mergeKeyConfigCache, withoutKeys } from '../../key_cache/key_config_cache';
import { type Macro, type MacroToPlace, macroSlotsIn, slotOf, slotsFor } from '../../key_cache/macro_slots';
import type { KeyMapping, LayerPlace } from '../key_mapping';
import type { KeyPart } from '../key_parts';
import type { ChangedAction } from '../layer/key_layer';
import { askFor, isAllKnown, noteVainQuestion, unreadParts } from './read_keys';

/**
 * Which slot each new macro of a layer goes into, if there is one for it. In a configuration none has a slot to keep:
 * those that it names are of another time.
 */
export async function findSlots(
  mapping: KeyMapping,
  place: LayerPlace,
  changes: readonly ChangedAction[],
  isWhole: boolean,
): Promise<Map<Macro, number>> {
  const { touchedSlots } = mapping;
  const left = changes.map(({ before }) => before);
  touchedSlots.noteLeft(left);
  const macros = changes.flatMap((change) => {
    const { action, before } = change;
    if (action.type !== 'ConfigMacro') return [];
    const player = nameOf(place, change);
    const slot = isWhole ? undefined : (action.macroIndex ?? touchedSlots.givenTo(player) ?? slotOf(before));
    return { macro: action, slot, player };
  });
  if (macros.length === 0) return new Map();
  const slots = slotsFor(macros, await playedBeside(mapping, place, changes, macros), left);
  for (const { macro, player } of macros) {
    const slot = slots.get(macro);
    if (slot !== undefined) touchedSlots.noteGiven(player, slot);
  }
  return slots;
}

const nameOf = ({ profile, fnSys }: LayerPlace, { subLayer, action }: ChangedAction): string =>
  [fnSys, profile, subLayer, action.original, action.index].join(' ');

/** Tells a slot that was emptied from one whose key has a macro without steps, which may still get some. */
const countOfEmptied = 0xffff;
const countsOfFreeSlots = [0, countOfEmptied];

/**
 * The slots of all keys but those that get something else now. To read all layers takes long, and a slot that was never
 * used or has been emptied is free in any case: while some are unread, and there are enough of those, all others count.
 */
async function playedBeside(
  mapping: KeyMapping,
  place: LayerPlace,
  changes: readonly ChangedAction[],
  macros: readonly (MacroToPlace & { player: string })[],
): Promise<number[]> {
  const { 本地存储的按键信息: known, dev, maxMacro, touchedSlots } = mapping;
  if (isAllKnown(mapping)) return slotsBeside(mapping, place, changes, known);
  const free = macros.flatMap(({ slot, player }) =>
    slot !== undefined && slot === touchedSlots.givenTo(player) ? slot : [],
  );
  const filled = mapping.___getAllMacroIDList();
  for (let slot = 0; slot < maxMacro && free.length < macros.length; slot += 1) {
    if (filled.includes(slot) || free.includes(slot)) continue;
    const macro = await dev.getMacro(slot);
    if (macro?.macroEvents.length === 0 && countsOfFreeSlots.includes(macro.repeatCount)) free.push(slot);
  }
  if (free.length < macros.length)
    return slotsBeside(mapping, place, changes, await withUnreadLayers(mapping));
  return Array.from({ length: maxMacro }, (_, slot) => slot).filter((slot) => !free.includes(slot));
}

function slotsBeside(
  mapping: KeyMapping,
  { profile, fnSys }: LayerPlace,
  changes: readonly ChangedAction[],
  { configs, fnConfigs }: Pick<KeyConfigCache, 'configs' | 'fnConfigs'>,
): number[] {
  const edited = fnSys ? fnConfigs.filter((layer) => layer.fnSys === fnSys) : configs;
  const changedOn = (sonProfile: number): KeyConfig[] =>
    changes.flatMap(({ subLayer, action }) => (subLayer === sonProfile ? action : []));
  return [
    ...mapping.___getOtherCpMacroIDList(profile, fnSys !== undefined, fnSys, { configs, fnConfigs }),
    ...macroSlotsIn(
      edited
        .filter((layer) => layer.profile === profile)
        .map((layer) => ({ configs: withoutKeys(layer.configs, changedOn(layer.sonProfile)) })),
    ),
  ];
}

/** What the keyboard tells now stands in the place of its picture. */
async function withUnreadLayers(mapping: KeyMapping): Promise<KeyConfigCache> {
  let known = mapping.本地存储的按键信息;
  for (const part of unreadParts(mapping).filter(({ of }) => of !== 'modes')) {
    const [configs, , fnConfigs] = (await askSurely(mapping, part)) ?? [[], [], []];
    known = mergeKeyConfigCache(known, { configs, fnConfigs });
  }
  return known;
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
  const slot = mapping.touchedSlots.takeAbandoned(mapping.___getAllMacroIDList());
  if (slot === undefined) return false;
  const key = { original: 0, index: 0 };
  const nothing = { macroType: 'repeat_times', repeatCount: countOfEmptied } as const;
  await mapping.dev.setMacro({ type: 'ConfigMacro', ...key, ...nothing, macro: [] }, slot);
  return true;
}
