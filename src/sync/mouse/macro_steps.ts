import { LocalStorageUtil } from '../../common';
import { asReplacement, type KeyConfigOf, type MouseDevice, type MousePan1080Device } from '../../devices';
import type { DeviceRecord } from '../../driver_link';
import { areKeyConfigs } from '../../store';
import { isAwake, lastingKey } from '../sync_entries';
import { placesLeft } from '../unfinished';

type Macro = KeyConfigOf<'ConfigMacro'>;

const prefix = 'macroSteps_';
const placeOf = (device: Partial<DeviceRecord>) => prefix + lastingKey(device);

/**
 * What this computer has put into the macro slots of a mouse. Of its buttons a mouse tells the slots alone, and one
 * family never tells what stands in them.
 */
export class MacroSteps {
  private filled: readonly Macro[] = [];
  /** Slots that were filled since the mouse was last out of sight. */
  private readonly sure = new Set<number>();

  constructor(private readonly dev: MouseDevice | MousePan1080Device) {
    this.doubt();
  }

  /**
   * The mouse was out of sight. At another computer somebody may have filled its slots anew; or another mouse stands in
   * this place.
   */
  doubt(): void {
    this.sure.clear();
    const stored = LocalStorageUtil.getLocalStorage<Macro[]>(placeOf(this.dev.deviceType));
    if (stored && areKeyConfigs(stored)) this.filled = stored;
  }

  /** Gives the macro its steps, as far as they are known. */
  withSteps(told: Macro): Macro {
    const known = this.filled.find(({ macroIndex }) => macroIndex === told.macroIndex);
    return known ? { ...told, macro: known.macro, repeatCount: known.repeatCount } : told;
  }

  /** How well the steps of a macro are known: for certain, from an earlier time, or not at all. */
  knowledgeOf({ macroIndex }: Macro): 'sure' | 'old' | 'none' {
    if (macroIndex !== undefined && this.sure.has(macroIndex)) return 'sure';
    return this.filled.some((other) => other.macroIndex === macroIndex) ? 'old' : 'none';
  }

  async fill(slot: number, macro: Macro): Promise<boolean> {
    const others = this.filled.filter(({ macroIndex }) => macroIndex !== slot);
    // When the write breaks off, nobody knows what it leaves there.
    this.sure.delete(slot);
    this.keep(others);
    if (!(await this.dev.setMacro(asReplacement(macro), slot))) return false;
    this.sure.add(slot);
    this.keep([...others, structuredClone(macro)]);
    return true;
  }

  private keep(filled: readonly Macro[]): void {
    const { deviceType } = this.dev;
    this.filled = filled;
    // A mouse that was in another place before may be this one.
    for (const place of placesLeft(prefix, deviceType, isAwake))
      LocalStorageUtil.rememberInLocalStorage(place, []);
    if (!LocalStorageUtil.rememberInLocalStorage(placeOf(deviceType), filled)) forgetMacroSteps(deviceType);
  }
}

export const forgetMacroSteps = (device: Partial<DeviceRecord>): void =>
  LocalStorageUtil.removeLocalStorage(placeOf(device));
