import type { KeyConfig } from '../../devices';
import { macroSlotsIn } from '../key_cache/macro_slots';

/** The macro slots of a keyboard that keys have got or left, with the key that has got them since it was last out of sight. */
export class TouchedSlots {
  private readonly players = new Map<number, string | undefined>();

  /** Everything is to be read again. */
  forget(): void {
    this.takeUp(this.all);
  }
  /** No other key plays it. */
  givenTo = (player: string): number | undefined =>
    [...this.players].findLast(([, other]) => other === player)?.[0];
  noteGiven(player: string, slot: number): void {
    this.players.set(slot, player);
  }
  /** Keys have done this until now, unless the write breaks off. */
  noteLeft(actions: readonly (KeyConfig | undefined)[]): void {
    for (const slot of macroSlotsIn([{ configs: actions }]))
      if (!this.players.has(slot)) this.players.set(slot, undefined);
  }

  /** For the next visit, which may have the time to look who plays them. */
  get all(): number[] {
    return [...this.players.keys()];
  }
  takeUp(slots: readonly number[]): void {
    for (const slot of slots) this.players.set(slot, undefined);
  }
  /** No key plays it any more. Other slots are left alone: who plays them may be unknown to this program. */
  takeAbandoned(played: readonly number[]): number | undefined {
    const slot = this.all.find((other) => !played.includes(other));
    if (slot !== undefined) this.players.delete(slot);
    return slot;
  }
}
