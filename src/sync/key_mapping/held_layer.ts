import { KeyActionCodec, type KeyConfig, type KeyIdentity, type MagnetismMode } from '../../devices';
import { defaultTravels, subLayersOf } from '../key_cache/default_cache';
import { findKey, withoutKey, withRecord } from '../key_cache/key_config_cache';
import { macroSlotsIn } from '../key_cache/macro_slots';
import type { Failure } from '../tell_user';
import type { KeyMapping, KeyPart } from './key_mapping';
import { cachedModes, readParts, subLayerRecord } from './read_keys';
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
  failure: Failure | undefined;
  private readonly refusedKeys: KeyIdentity[] = [];
  /** Where a write was not taken whole, and nobody knows how much of it was. */
  private readonly doubts: KeyPart[] = [];

  constructor(
    private readonly mapping: KeyMapping,
    readonly profile: number,
  ) {
    this.subLayers = subLayersOf(mapping.dev).map((sonProfile) =>
      structuredClone(subLayerRecord(mapping, profile, sonProfile)?.configs ?? []),
    );
    this.modes = structuredClone(cachedModes(mapping, profile));
  }

  get keyboard() {
    return this.mapping.dev;
  }
  modeOf = (key: KeyIdentity): MagnetismMode | undefined => findKey(this.modes, key);
  recordOf = (key: KeyIdentity, subLayer = 0): KeyConfig | undefined =>
    findKey(this.subLayers[subLayer]!, key);
  hasFurtherActions = (key: KeyIdentity): boolean =>
    this.subLayers.slice(1).some((configs) => (findKey(configs, key)?.type ?? 'forbidden') !== 'forbidden');
  isRefused = (key: KeyIdentity): boolean => findKey(this.refusedKeys, key) !== undefined;

  /**
   * A keyboard holds reports back until one of them says that it is the last. What was begun and given up would come
   * true with the next edit, so that one begins by writing what the keyboard holds there.
   */
  async endBegunWrites(): Promise<void> {
    const { mapping } = this;
    const { cells, modes } = structuredClone(mapping.begunWrites);
    try {
      for (const [place, { profile, subLayer, ...key }] of cells.entries()) {
        await readParts(mapping, [{ of: 'keys', profile, sonProfile: subLayer }]);
        const held = findKey(subLayerRecord(mapping, profile, subLayer)?.configs ?? [], key);
        await this.sendKey(held ?? idle(key, subLayer), subLayer, place === cells.length - 1, profile);
      }
      await this.writeTravels(
        this.modes.filter((mode) => findKey(modes, mode)),
        () => true,
      );
      mapping.failedEnds.forget();
    } catch (fault) {
      if (mapping.failedEnds.isLast(mapping, mapping.wj)) mapping.begunWrites = { cells: [], modes: [] };
      throw fault;
    }
  }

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
    const isTaken = await this.isTaken([key], () => this.sendKey(idle(key, 0), 0, isLast));
    if (isTaken) this.subLayers[0] = withoutKey(this.subLayers[0]!, key);
  }

  /** Takes all actions of an advanced key back, or it would go on typing them. */
  async clearActions(key: KeyIdentity): Promise<void> {
    await this.sendHome(key, false);
    for (const subLayer of [1, 2, 3]) await this.writeKey(idle(key, subLayer), subLayer, subLayer === 3);
  }

  /** With the previous mode only what differs from it goes out. */
  async writeMode(mode: MagnetismMode, previous?: MagnetismMode): Promise<boolean> {
    const isTaken = await this.sendModes([mode], () =>
      this.mapping.dev.setMagnetismInfoSimple(mode, previous),
    );
    if (!isTaken) return false;
    const held = this.keyboard.asHeld(this.withRestingTravels(withoutActions(mode)));
    this.modes = withRecord(this.modes, held);
    return true;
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

  /**
   * The modes of several keys, for some of them with every value, whatever is held. Where it takes a write of the
   * whole layer, the others get what they hold.
   */
  async writeTravels(
    modes: readonly MagnetismMode[],
    isWhole: (mode: MagnetismMode) => boolean,
  ): Promise<void> {
    if (modes.length <= fewKeys) {
      for (const mode of modes) await this.writeMode(mode, isWhole(mode) ? undefined : this.modeOf(mode));
      return;
    }
    await this.writeAllModes(modes);
  }

  /** The whole layer at once. Keys without a mode here keep theirs. */
  async writeAllModes(modes: readonly MagnetismMode[]): Promise<void> {
    const keys = this.modes.length > 0 ? this.modes : modes;
    const all = keys.map((mode) =>
      this.keyboard.asHeld(this.withRestingValues(findKey(modes, mode) ?? mode)),
    );
    if (await this.sendModes(modes, () => this.mapping.dev.setMultiMagnetismInfo(all))) this.modes = all;
  }

  /** Replaces all that stands there. A part that is refused keeps the next ones back. */
  async writeWhole({ subLayers, modes }: Pick<HeldLayer, 'subLayers' | 'modes'>): Promise<void> {
    for (const [subLayer, configs] of subLayers.entries()) {
      if (!this.failure) await this.writeSubLayer(configs, subLayer);
    }
    if (!this.failure && this.mapping.支持磁轴设置标志) await this.writeAllModes(modes);
  }

  /** Replaces a sub-layer: keys without a record get their factory function. */
  async writeSubLayer(configs: KeyConfig[], subLayer: number): Promise<void> {
    const part = this.partOf(subLayer);
    this.mapping.doubt(part);
    const isTaken = await this.isTaken([], () =>
      this.mapping.dev.setKeyConfig(configs, this.profile, subLayer),
    );
    if (isTaken) this.subLayers[subLayer] = configs;
    else this.doubts.push(part);
  }

  /** Brings the cache up to the keyboard. */
  keep(): void {
    const { mapping, profile } = this;
    const isChanged = (config: KeyConfig) => !KeyActionCodec.isOwnAction(config);
    mapping.___存储按键信息(
      this.subLayers.map((configs, sonProfile) => ({
        profile,
        sonProfile,
        configs: configs.filter(isChanged),
      })),
      [{ profile, modes: this.modes }],
      [],
    );
    for (const part of this.doubts) mapping.doubt(part);
  }

  /** An advanced key has no use for its travels. It gets them back when it is an ordinary one again. */
  private withRestingTravels(mode: MagnetismMode): MagnetismMode {
    const held = this.modeOf(mode);
    const resting = travelFields.filter((field) => held?.[field] !== undefined);
    return { ...Object.fromEntries(resting.map((field) => [field, held?.[field]])), ...mode };
  }

  /**
   * A keyboard need not tell the distances of a rapid trigger that is off. A write of all keys reaches them too, and
   * with zeros there the key would fire at a breath once they are in use again.
   */
  private withRestingValues(mode: MagnetismMode): MagnetismMode {
    const told = this.withRestingTravels(withoutActions(mode));
    if (told.original === 0) return told;
    return {
      ...defaultTravels(this.keyboard),
      ...told,
      ...(!told.fire && {
        firePressTravel: told.firePressTravel || usualFireTravel,
        fireLiftTravel: told.fireLiftTravel || usualFireTravel,
      }),
    };
  }

  private partOf = (sonProfile: number, profile = this.profile): KeyPart => ({
    of: 'keys',
    profile,
    sonProfile,
  });

  private async sendKey(
    config: KeyConfig,
    subLayer: number,
    isLast: boolean,
    profile = this.profile,
  ): Promise<boolean> {
    const { begunWrites } = this.mapping;
    this.mapping.doubt(this.partOf(subLayer, profile));
    if (!isLast) begunWrites.cells.push({ ...identityOf(config), profile, subLayer });
    const isTaken = await this.mapping.dev.setKeyConfigSimple(config, profile, subLayer, isLast);
    if (isTaken && isLast) begunWrites.cells = [];
    return isTaken;
  }

  private slotsOfOthers(key: KeyIdentity, subLayer: number): number[] {
    const layers = this.subLayers.map((configs, layer) => ({
      configs: layer === subLayer ? withoutKey(configs, key) : configs,
    }));
    return [...this.mapping.___getOtherCpMacroIDList(this.profile, false), ...macroSlotsIn(layers)];
  }

  private async sendModes(keys: readonly KeyIdentity[], write: () => Promise<boolean>): Promise<boolean> {
    const { begunWrites } = this.mapping;
    const part: KeyPart = { of: 'modes', profile: this.profile };
    this.mapping.doubt(part);
    begunWrites.modes = [...begunWrites.modes, ...keys.map(identityOf)];
    const isTaken = await this.isTaken(keys, write);
    if (isTaken) begunWrites.modes = begunWrites.modes.filter((key) => !findKey(keys, key));
    else this.doubts.push(part);
    return isTaken;
  }

  private async isTaken(keys: readonly KeyIdentity[], write: () => Promise<boolean>): Promise<boolean> {
    let reason: Failure | undefined = '写入失败';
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

const travelFields = ['travel', 'liftTravel', 'deadZoneTravel', 'topDeadZoneTravel'] as const;

export function withoutTravels(mode: MagnetismMode): MagnetismMode {
  const { travel: _, liftTravel: __, deadZoneTravel: ___, topDeadZoneTravel: ____, ...rest } = mode;
  return rest;
}

/** mm, of rapid trigger. */
const usualFireTravel = 0.2;

/** For a few keys their own commands are faster than a write of the whole layer. */
export const fewKeys = 6;

export const identityOf = ({ original, index }: KeyIdentity): KeyIdentity => ({ original, index });

/** What a key without a function of its own has on a sub-layer: itself on the first one, nothing on the others. */
const idle = (key: KeyIdentity, subLayer: number): KeyConfig =>
  subLayer === 0
    ? { type: 'combo', ...identityOf(key), skey: 0, key: key.original, key2: 0 }
    : { type: 'forbidden', ...identityOf(key) };

/** The actions stand in the sub-layers. */
function withoutActions(mode: MagnetismMode): MagnetismMode {
  const { configs: _, ...rest } = mode;
  return rest;
}
