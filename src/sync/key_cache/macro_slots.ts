import { deepEqual } from '../../common';
import { type KeyConfig, type KeyConfigOf, macroSlotCount } from '../../devices';
import { isSameKey } from '../../keys';
import { valuesOfAction } from './is_same_function';

export type Macro = KeyConfigOf<'ConfigMacro'>;
export const isMacro = (config: KeyConfig | undefined): config is Macro => config?.type === 'ConfigMacro';

/** Nothing for one that is no macro. */
export const slotOf = (config: KeyConfig | undefined): number | undefined =>
  isMacro(config) ? config.macroIndex : undefined;

/** The macro slots that the records use; one may occur more than once. */
export const macroSlotsIn = (layers: readonly { configs: readonly (KeyConfig | undefined)[] }[]): number[] =>
  layers.flatMap(({ configs }) => configs.flatMap((config) => slotOf(config) ?? []));

/** A macro that a key or button is to play, and the slot that it would have if it could choose. */
export interface MacroToPlace {
  macro: Macro;
  slot: number | undefined;
}

/**
 * Which slot each macro goes into; those that find none are missing. Until all has arrived, keys may play what stands in
 * the slots that they are about to leave, or get it back: so a macro that is there already stays, and another one takes
 * its place when no other slot is left. A device that cannot get a former macro back `keepsLeftSlots`.
 */
export function slotsFor(
  macros: readonly MacroToPlace[],
  playedBeside: readonly number[],
  left: readonly (KeyConfig | undefined)[],
  keepsLeftSlots = false,
): Map<Macro, number> {
  const taken = new Set(playedBeside);
  const isFree = (slot: number) => slot < macroSlotCount && !taken.has(slot);
  const leftSlots = macroSlotsIn([{ configs: left }]);
  const former = left.filter(isMacro).map((macro) => ({ slot: macro.macroIndex, plays: playedBy(macro) }));
  const allSlots = Array.from({ length: macroSlotCount }, (_, slot) => slot);
  const choices: ((place: MacroToPlace) => number | undefined)[] = [
    ({ macro }) => {
      const plays = playedBy(macro);
      return former.find(({ slot, plays: other }) => isFree(slot!) && deepEqual(other, plays))?.slot;
    },
    ({ slot }) => slot,
    () => allSlots.find((slot) => isFree(slot) && !leftSlots.includes(slot)),
    () => (keepsLeftSlots ? undefined : leftSlots.find(isFree)),
  ];
  const slots = new Map<Macro, number>();
  for (const choose of choices)
    for (const place of macros.filter(({ macro }) => !slots.has(macro))) {
      const slot = choose(place);
      if (slot === undefined || !isFree(slot)) continue;
      slots.set(place.macro, slot);
      taken.add(slot);
    }
  return slots;
}

/**
 * When it is written, among the new actions of a layer: last of all a macro that takes the slot of another key, which has
 * to leave it first. `former` is what the keys do until then.
 */
export function turnOf(action: KeyConfig | undefined, former: readonly KeyConfig[]): number {
  if (!isMacro(action)) return 0;
  const isTakenOver = former
    .filter(isMacro)
    .some(
      (old) =>
        old.macroIndex === action.macroIndex &&
        !isSameKey(old, action) &&
        !deepEqual(playedBy(old), playedBy(action)),
    );
  return isTakenOver ? 2 : 1;
}

const playedBy = (macro: Macro): unknown => valuesOfAction(macro).plays;
