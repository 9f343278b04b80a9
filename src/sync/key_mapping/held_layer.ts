import type { KeyConfig, KeyIdentity, MagnetismMode } from '../../devices';
import { isSameKey } from '../../keys';
import { subLayersOf } from '../key_cache/default_cache';
import { withoutKey, withRecord } from '../key_cache/key_config_cache';
import { macroSlotsIn } from '../key_cache/macro_slots';
import type { FailureText } from '../tell_user';
import type { KeyMapping } from './key_mapping';
import { cachedModes } from './load_layers';
import { reasonToGiveUp, withMacroSlot } from './unwritable';

const advancedOptions: ReadonlySet<string> = new Set(['dks', 'mt', 'tgl_hold', 'tgl_dots']);

/** The key does what its sub-layers say, and has no travel of its own. */
export const isAdvanced = (mode: MagnetismMode | undefined) =>
  mode !== undefined && advancedOptions.has(mode.option);

/**
 * A key layer while an edit is brought to it: what the keyboard holds there, by what was read and what it has
 * taken since. What it refuses stays out.
 */
export class HeldLayer {
  /** By sub-layer. */
  subLayers: KeyConfig[][];
  modes: MagnetismMode[];
  /** Why a part of the edit did not reach the keyboard. */
  failure: FailureText | undefined;
  /** Keys that fell back to ordinary travels, which the pages do not know yet. */
  readonly newTravels: KeyIdentity[] = [];
  private readonly refusedKeys: KeyIdentity[] = [];
  /** A magnetic write was not taken whole, and nobody knows which of its values were. */
  private areModesUnsure = false;

  constructor(
    private readonly mapping: KeyMapping,
    readonly profile: number,
  ) {
    const { configs } = mapping.本地存储的按键信息;
    this.subLayers = subLayersOf(mapping.dev).map((sonProfile) =>
      structuredClone(
        configs.find((layer) => layer.profile === profile && layer.sonProfile === sonProfile)?.configs ?? [],
      ),
    );
    this.modes = structuredClone(cachedModes(mapping, profile));
  }

  get keyboard() {
    return this.mapping.dev;
  }
  modeOf = (key: KeyIdentity): MagnetismMode | undefined => this.modes.find((mode) => isSameKey(mode, key));
  recordOf = (key: KeyIdentity, subLayer = 0): KeyConfig | undefined =>
    this.subLayers[subLayer]!.find((config) => isSameKey(config, key));
  isRefused = (key: KeyIdentity): boolean => this.refusedKeys.some((refused) => isSameKey(refused, key));

  /** Gives a key a function on one sub-layer; a macro goes into its slot with it. */
  async writeKey(config: KeyConfig, subLayer = 0, isLast = true): Promise<boolean> {
    let record = config;
    const isTaken = await this.isTaken([config], () => {
      record = withMacroSlot(config, this.recordOf(config, subLayer), this.slotsOfOthers(config, subLayer));
      return this.sendKey(record, subLayer, isLast);
    });
    if (isTaken) this.subLayers[subLayer] = withRecord(this.subLayers[subLayer]!, record);
    return isTaken;
  }

  /** The key acts as itself again. */
  async sendHome(key: KeyIdentity, isLast = true): Promise<void> {
    const isTaken = await this.isTaken([key], () => this.sendKey(ownFunction(key), 0, isLast));
    if (isTaken) this.subLayers[0] = withoutKey(this.subLayers[0]!, key);
  }

  /** Takes all actions of an advanced key back, or it would go on typing them. */
  async clearActions(key: KeyIdentity): Promise<void> {
    await this.sendHome(key, false);
    for (const subLayer of [1, 2, 3]) {
      await this.writeKey({ type: 'forbidden', ...identityOf(key) }, subLayer, subLayer === 3);
    }
  }

  /** With the previous mode only what differs from it goes out. */
  async writeMode(mode: MagnetismMode, previous?: MagnetismMode): Promise<boolean> {
    const isTaken = await this.sendModes([mode], () =>
      this.mapping.dev.setMagnetismInfoSimple(mode, previous),
    );
    if (isTaken) this.modes = withRecord(this.modes, withoutActions(mode));
    return isTaken;
  }

  /** Binds two keys to each other; their travels go out as far as they are new. */
  async writePair(mode: MagnetismMode, partner: MagnetismMode): Promise<void> {
    const pair = [mode, partner];
    if (!(await this.sendModes(pair, () => this.mapping.dev.setSnapKeySimple(mode, partner)))) return;
    for (const half of pair) {
      const { option, fire } = half;
      await this.writeMode(half, { ...(this.modeOf(half) ?? half), option, fire });
    }
  }

  /** The whole layer at once. Keys that no page can show keep their modes. */
  async writeAllModes(modes: readonly MagnetismMode[]): Promise<void> {
    const shown = modes.filter(this.modeOf).map(withoutActions);
    const others = this.modes.filter((mode) => !shown.some((other) => isSameKey(other, mode)));
    const all = [...shown, ...others];
    if (await this.sendModes([], () => this.mapping.dev.setMultiMagnetismInfo(all))) this.modes = all;
  }

  /** Replaces a sub-layer: keys without a record get their factory function. */
  async writeSubLayer(configs: KeyConfig[], subLayer: number): Promise<void> {
    const { dev } = this.mapping;
    this.mapping.doubtSubLayer(this.profile, subLayer);
    const isTaken = await this.isTaken([], () => dev.setKeyConfig(configs, this.profile, subLayer));
    if (isTaken) this.subLayers[subLayer] = configs;
  }

  /** Brings the cache up to the keyboard. */
  keep(): void {
    const { mapping, profile } = this;
    mapping.___存储按键信息(
      this.subLayers.map((configs, sonProfile) => ({ profile, sonProfile, configs })),
      [{ profile, modes: this.modes, ...(this.areModesUnsure && { isUnsure: true }) }],
      [],
    );
  }

  private sendKey(config: KeyConfig, subLayer: number, isLast: boolean): Promise<boolean> {
    this.mapping.doubtSubLayer(this.profile, subLayer);
    return this.mapping.dev.setKeyConfigSimple(config, this.profile, subLayer, isLast);
  }

  private slotsOfOthers(key: KeyIdentity, subLayer: number): number[] {
    const layers = this.subLayers.map((configs, layer) => ({
      configs: layer === subLayer ? withoutKey(configs, key) : configs,
    }));
    return [...this.mapping.___getOtherCpMacroIDList(this.profile, false), ...macroSlotsIn(layers)];
  }

  private async sendModes(keys: KeyIdentity[], write: () => Promise<boolean>): Promise<boolean> {
    this.mapping.doubtModes(this.profile);
    const isTaken = await this.isTaken(keys, write);
    if (!isTaken) this.areModesUnsure = true;
    return isTaken;
  }

  private async isTaken(keys: readonly KeyIdentity[], write: () => Promise<boolean>): Promise<boolean> {
    let reason: FailureText | undefined = '写入失败';
    try {
      if (await write()) return true;
    } catch (fault) {
      reason = reasonToGiveUp(fault);
      if (!reason) throw fault;
    }
    this.refusedKeys.push(...keys);
    this.failure ??= reason;
    return false;
  }
}

export const identityOf = ({ original, index }: KeyIdentity): KeyIdentity => ({ original, index });

const ownFunction = (key: KeyIdentity): KeyConfig => ({
  type: 'combo',
  ...identityOf(key),
  skey: 0,
  key: key.original,
  key2: 0,
});

/** The actions stand in the sub-layers. */
function withoutActions(mode: MagnetismMode): MagnetismMode {
  const { configs: _, ...rest } = mode;
  return rest;
}
