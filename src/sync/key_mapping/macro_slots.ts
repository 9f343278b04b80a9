import type { KeyConfig } from '../../devices';
import { macroSlotsIn } from '../key_cache/macro_slots';

/**
 * Which slots of a keyboard a macro may go into. A slot is free when no key plays it; before all layers are known, when
 * it is empty.
 */
export class MacroSlots {
  /** Other keys play them, as far as that is known, or may play them. */
  private taken: readonly number[] = [];
  private arePlayersKnown = false;
  /** Those that keys have got or left, with the key that has got them since the keyboard was last out of sight. */
  private readonly touched = new Map<number, string | undefined>();

  /** Everything is to be read again. */
  forget(): void {
    for (const slot of this.touched.keys()) this.touched.set(slot, undefined);
    this.noteTaken([], false);
  }
  /** Before an edit. While not all players are known, every slot counts that is not empty. */
  noteTaken(slots: readonly number[], arePlayersKnown: boolean): void {
    this.taken = slots;
    this.arePlayersKnown = arePlayersKnown;
  }

  /** Without a key, for a new one in any case. */
  takenFor = (key?: string): number[] =>
    this.taken.filter((slot) => key === undefined || this.touched.get(slot) !== key);
  /** Its macro, unless another key may play it as well. */
  ownMacroOf(key: string, action: KeyConfig | undefined): KeyConfig | undefined {
    const [slot] = action ? macroSlotsIn([{ configs: [action] }]) : [];
    const isOwn = slot !== undefined && (this.arePlayersKnown || this.touched.get(slot) === key);
    return isOwn ? action : undefined;
  }

  noteGiven(key: string, action: KeyConfig): void {
    for (const slot of macroSlotsIn([{ configs: [action] }])) this.touched.set(slot, key);
  }
  /** Keys have done this until now, or are to do it unless the write breaks off. */
  noteLeft(actions: readonly KeyConfig[]): void {
    for (const slot of macroSlotsIn([{ configs: actions }]))
      if (!this.touched.has(slot)) this.touched.set(slot, undefined);
  }
  /** For the next visit, which may have the time to look who plays them. */
  get touchedSlots(): number[] {
    return [...this.touched.keys()];
  }
  takeUp(slots: readonly number[]): void {
    for (const slot of slots) this.touched.set(slot, undefined);
  }
  /** No key plays it any more. Other slots are left alone: who plays them may be unknown to this program. */
  takeAbandoned(played: readonly number[]): number | undefined {
    const slot = [...this.touched.keys()].find((other) => !played.includes(other));
    if (slot !== undefined) this.touched.delete(slot);
    return slot;
  }
}
