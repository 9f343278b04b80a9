import { deepEqual } from '../../common';
import {
  type KeyConfig,
  type KeyConfigOf,
  type MouseDevice,
  type MousePan1080Device,
  toPlayableEvents,
} from '../../devices';
import type { KeyEdit, WJ } from '../../store';
import { endKeyEdits } from '../end_key_edits';
import { valuesOfAction } from '../key_cache/is_same_function';
import {
  type CachedLayer,
  findKey,
  type KeyConfigCache,
  loadKeyConfigCache,
  mergeKeyConfigCache,
  storeKeyConfigCache,
} from '../key_cache/key_config_cache';
import { macroSlotsIn } from '../key_cache/macro_slots';
import { stillHolds } from '../still_holds';
import { tellFailure } from '../tell_user';
import { MacroSteps } from './macro_steps';
import { valuesOfButtons } from './values_of_buttons';
import { withEdits } from './with_edits';

/** What the buttons of a mouse do, in each of its profiles. */
export class MouseButtons {
  本地存储的按键信息: KeyConfigCache;
  /** Hz, by profile, as this very mouse has told or taken them since it was attached. */
  readonly rates = new Map<number, number>();
  /** Profiles that this very mouse has told since it was attached; of the others there may be an old picture. */
  private readonly knownProfiles = new Set<number>();
  readonly steps: MacroSteps;
  /** What a profile held before a configuration came, until that has arrived whole or is given up. */
  former: { edit: KeyEdit; profile: number; configs: KeyConfig[] } | undefined;
  /** Edits of an earlier visit, with what the mouse held then. */
  waiting: { edits: readonly KeyEdit[]; told: readonly KeyConfig[] } | undefined;
  /** By profile, what this very mouse held when it last told or took that: a write may have changed it since. */
  private readonly told = new Map<number, readonly KeyConfig[]>();

  constructor(
    readonly dev: MouseDevice | MousePan1080Device,
    readonly wj: WJ,
  ) {
    this.steps = new MacroSteps(dev);
    this.本地存储的按键信息 = loadKeyConfigCache(dev.deviceType.id);
  }

  /** Everything is to be read again. */
  forget(): void {
    this.knownProfiles.clear();
    this.rates.clear();
    this.steps.doubt();
    this.本地存储的按键信息 = loadKeyConfigCache(this.dev.deviceType.id);
  }
  /** To be called before a write: when it breaks off, the mouse may hold something else. */
  doubt(profile: number): void {
    this.knownProfiles.delete(profile);
  }

  layerOf = (profile: number): CachedLayer | undefined =>
    this.本地存储的按键信息.configs.find((layer) => layer.profile === profile && layer.sonProfile === 0);
  configsOf = (profile: number): KeyConfig[] => this.layerOf(profile)?.configs ?? [];
  isKnown = (profile: number): boolean => this.knownProfiles.has(profile);

  /** Asks for the buttons of a profile, unless the mouse has told them before. */
  async ___getKeyConfigByCmd(profile: number): Promise<void> {
    if (this.isKnown(profile)) return;
    const told = await this.dev.getKeyConfig(profile, 0, false);
    if (!told) throw new Error('The mouse does not tell what its buttons do.');
    this.keep(
      profile,
      told.map((config) => (config.type === 'ConfigMacro' ? this.steps.withSteps(config) : config)),
    );
  }

  /** A macro with what it plays, as the mouse tells it, or as far as that is known. */
  async withSteps(config: KeyConfigOf<'ConfigMacro'>): Promise<KeyConfigOf<'ConfigMacro'>> {
    const { dev, steps } = this;
    if (config.macroIndex === undefined) return config;
    if (dev.type !== 'mouse') return steps.withSteps(config);
    const told = await dev.getMacro(config.macroIndex);
    if (!told) throw new Error('The mouse does not tell its macros.');
    return { ...config, macro: toPlayableEvents(told.macroEvents), repeatCount: told.repeatCount };
  }

  /** The current profile comes first, and the pages need it now. The others are read behind them, one at a time. */
  nextUnknownProfile(): number | undefined {
    const { layer = 1 } = this.dev.deviceType;
    return Array.from({ length: layer }, (_, profile) => profile).find((profile) => !this.isKnown(profile));
  }
  /** A macro that gets a slot now must not take that of another button, in whichever profile. */
  async knowAll(): Promise<void> {
    for (let next = this.nextUnknownProfile(); next !== undefined; next = this.nextUnknownProfile()) {
      await this.___getKeyConfigByCmd(next);
    }
  }
  slotsOfOthers(profile: number): number[] {
    const { configs, fnConfigs } = this.本地存储的按键信息;
    return macroSlotsIn([...configs.filter((layer) => layer.profile !== profile), ...fnConfigs]);
  }

  /** Keeps what the mouse has told or taken. */
  keep(profile: number, configs: KeyConfig[]): void {
    this.___saveCofigsToLocal({ profile, sonProfile: 0, configs, ...this.rateIn(profile) });
    this.knownProfiles.add(profile);
    // Without what is only remembered of its steps: another computer may have filled the slot of a macro since.
    const asTold = (config: KeyConfig) =>
      config.type === 'ConfigMacro' && this.steps.knowledgeOf(config) !== 'sure'
        ? { ...config, macro: [] }
        : config;
    this.told.set(profile, configs.map(asTold));
  }

  /** What the mouse tells holds. Until then there is only the cache, if anything. */
  rateOf = (profile: number): number | undefined =>
    this.rates.get(profile) ?? this.layerOf(profile)?.reportRate;
  private rateIn(profile: number): Pick<CachedLayer, 'reportRate'> {
    const reportRate = this.rateOf(profile);
    return reportRate === undefined ? {} : { reportRate };
  }
  keepRate(profile: number, reportRate: number): void {
    this.rates.set(profile, reportRate);
    const layer = this.layerOf(profile);
    if (layer && layer.reportRate !== reportRate) this.___saveCofigsToLocal({ ...layer, reportRate });
    const shown = this.wj.KB改键设置.所有改键信息.find((layer) => layer.profile === profile);
    if (shown) shown.reportRate = reportRate;
  }
  private ___saveCofigsToLocal(layer: CachedLayer): void {
    this.本地存储的按键信息 = mergeKeyConfigCache(this.本地存储的按键信息, { configs: [layer] });
    storeKeyConfigCache(this.dev.deviceType.id, this.本地存储的按键信息);
  }

  /** Lays a profile before the user, with all that he wishes. */
  show(profile: number): void {
    const configs = withEdits(this.configsOf(profile), this.wj.waitingKeyEdits);
    this.wj.KB改键设置.所有改键信息 = [{ profile, sonProfile: 0, configs, ...this.rateIn(profile) }];
  }

  dropEdits(): void {
    this.endEdits(this.wj.waitingKeyEdits, true);
    this.waiting = undefined;
  }

  /** What the mouse held before the edits that wait; nothing where it had not told that. */
  toldBefore = (profile: number): readonly KeyConfig[] | undefined =>
    this.waiting?.told ?? this.told.get(profile);

  /**
   * What waited since an earlier visit stands where the buttons still do what they did then, or what he has wished since.
   * The user may have set them anew.
   */
  async settleWaiting(profile: number): Promise<void> {
    if (!this.waiting) return;
    await this.___getKeyConfigByCmd(profile);
    const { edits, told } = this.waiting;
    const buttons = edits.flatMap(({ wishes }) => wishes);
    const held: KeyConfig[] = [];
    for (const config of this.configsOf(profile).filter((button) => findKey(buttons, button)))
      held.push(config.type === 'ConfigMacro' ? await this.withSteps(config) : config);
    this.waiting = undefined;

    const valuesOf = (configs: readonly KeyConfig[]) =>
      valuesOfButtons(configs, buttons, ({ macro }) => macro.length > 0);
    const [now, then] = [valuesOf(held), valuesOf(told)];
    // Some of them may have arrived.
    const isMeant = edits.some((_, place) =>
      stillHolds(now, then, valuesOf(withEdits(told, edits.slice(0, place + 1)))),
    );
    // What a macro plays, one family does not tell, and it may be one that the user has set since. But the last thing
    // that this computer has put there may have been the new one.
    const wanted = withEdits(told, edits);
    const isUnsure =
      isMeant &&
      this.dev.type !== 'mouse' &&
      held.some((config) => config.type === 'ConfigMacro' && !isSameMacro(config, findKey(wanted, config)));
    if (isMeant && !isUnsure) return;
    if (isUnsure) tellFailure('写入失败', this.wj);
    this.endEdits(edits, isUnsure);
    this.show(profile);
  }

  endEdits(edits: readonly KeyEdit[], hasFailed = false): void {
    endKeyEdits(this.wj, edits, hasFailed);
  }
}

const isSameMacro = (config: KeyConfig, other: KeyConfig | undefined) =>
  other !== undefined && deepEqual(valuesOfAction(config).plays, valuesOfAction(other).plays);
