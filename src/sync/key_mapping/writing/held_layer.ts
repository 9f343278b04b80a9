import { type KeyConfig, type KeyIdentity, ownAction } from '../../../devices';
import type { KeyWish } from '../../../store';
import { findKey, withoutKeys } from '../../key_cache/key_config_cache';
import type { Failure } from '../../tell_user';
import type { KeyMapping } from '../key_mapping';
import type { KeyPart } from '../key_parts';
import {
  identityOf,
  type KeyLayer,
  type KeyState,
  modeOf,
  modesOf,
  noDistances,
  partnerIn,
  recordsOf,
  stateIn,
  subLayersOfRecords,
  toKeyLayer,
  withKnown,
  withValues,
} from '../layer/key_layer';
import { withWishes } from '../layer/with_wishes';
import { isInUse } from '../reading/layer_in_use';
import { picturedLayer, toldLayer } from '../reading/layers_in_parts';
import { fewKeys } from '../reading/learn_keys';
import { isPictured, partsOfKeyLayer, readParts, subLayerRecord } from '../reading/read_keys';
import { reasonToGiveUp } from './unwritable';

/**
 * A key layer while an edit is brought to it: what the keyboard holds there, by what it has told and taken. What it
 * refuses stays out.
 */
export class HeldLayer {
  keys: KeyLayer;
  /** Why a part of the edit did not reach the keyboard. */
  failure: Failure | undefined;
  private readonly refusedKeys: KeyIdentity[] = [];
  private readonly parts: { part: KeyPart; isKnown: boolean }[];
  /** Where a write was not taken whole, and nobody knows how much of it was. */
  private readonly doubts: KeyPart[] = [];

  constructor(
    private readonly mapping: KeyMapping,
    readonly profile: number,
  ) {
    this.keys = toldLayer(mapping, profile);
    this.parts = partsOfKeyLayer(mapping, profile).map((part) => ({
      part,
      isKnown: mapping.parts.isTold(part),
    }));
  }

  get keyboard() {
    return this.mapping.dev;
  }
  get knowsModes(): boolean {
    const isOfModes = ({ of }: KeyPart) => of === 'modes';
    return this.parts.some(({ part, isKnown }) => isOfModes(part) && isKnown) && !this.doubts.some(isOfModes);
  }
  isRefused = (key: KeyIdentity): boolean => findKey(this.refusedKeys, key) !== undefined;

  /**
   * A keyboard holds reports back until one of them says that it is the last. What was begun and given up would come
   * true with the next edit, so that one begins by writing what is wanted there.
   */
  async endBegunWrites(wanted: KeyLayer): Promise<void> {
    const { mapping } = this;
    const { cells, modes } = structuredClone(mapping.begunWrites);
    try {
      for (const [place, { profile, subLayer, ...key }] of cells.entries()) {
        const isLast = place === cells.length - 1;
        const action = stateIn(wanted, key)?.actions[subLayer];
        if (profile === this.profile && action) await this.writeAction(key, action, subLayer, isLast);
        else await this.writeHeldAction(key, subLayer, isLast, profile);
      }
      const states = modes.flatMap((key) => stateIn(wanted, key) ?? []).filter(({ mode }) => mode?.option);
      if (states.length > fewKeys) await this.writeAllModes(states);
      else
        for (const state of states) {
          const partner = partnerIn(wanted, state);
          await (partner ? this.writePair(state, partner, true) : this.writeMode(state, {}));
        }
      mapping.failedEnds.forget();
    } catch (fault) {
      if (mapping.failedEnds.countFailure(mapping, mapping.wj) === 'give up')
        mapping.begunWrites = { cells: [], modes: [] };
      throw fault;
    }
  }

  private async writeHeldAction(
    key: KeyIdentity,
    subLayer: number,
    isLast: boolean,
    profile: number,
  ): Promise<void> {
    const { mapping } = this;
    await readParts(mapping, [{ of: 'keys', profile, sonProfile: subLayer }]);
    const held = findKey(subLayerRecord(mapping, profile, subLayer)?.configs ?? [], key);
    await this.sendAction(held ?? ownAction(key), subLayer, isLast, profile);
  }

  /** Gives a key the actions that are named; a macro goes into its slot with its action. */
  async writeActions({ actions, ...key }: KeyState): Promise<void> {
    const last = actions.findLastIndex((action) => action !== undefined);
    for (const [subLayer, action] of actions.entries()) {
      if (action && !(await this.writeAction(key, action, subLayer, subLayer === last))) return;
    }
  }

  private async writeAction(
    key: KeyIdentity,
    action: KeyConfig,
    subLayer: number,
    isLast: boolean,
  ): Promise<boolean> {
    if (!(await this.tryWrite([key], () => this.sendAction(action, subLayer, isLast)))) return false;
    const actions = [...Array<undefined>(subLayer).fill(undefined), action];
    this.keys = withKnown(this.keys, toKeyLayer([{ ...identityOf(key), actions }]));
    return true;
  }

  /** Only what differs from the mode before goes out. */
  async writeMode(state: KeyState, old = stateIn(this.keys, state)?.mode): Promise<void> {
    const previous = modeOf({ ...state, mode: { ...noDistances, ...old } });
    const write = () => this.mapping.dev.setMagnetismInfoSimple(modeOf(state), previous);
    if (await this.sendModes([state], write)) this.keepModes([state]);
  }

  /** Binds two keys to each other; their other values go out as far as they are new, or all of them. */
  async writePair(half: KeyState, partner: KeyState, isWhole = false): Promise<void> {
    const halves = [half, partner].map((state) => {
      const old = stateIn(this.keys, state)?.mode;
      // Rapid trigger is switched on with its distances, and not before.
      const bound = { ...modeOf(state), fire: old?.fire ?? state.mode?.fire ?? false };
      return { state, bound, before: { ...(!isWhole && old), option: 'snap', fire: bound.fire } as const };
    });
    const write = () => this.mapping.dev.setSnapKeySimple(halves[0]!.bound, halves[1]!.bound);
    if (!(await this.sendModes([half, partner], write))) return;
    for (const { state, before } of halves) await this.writeMode(state, before);
  }

  /** Writes the modes of many keys at once, on a layer whose modes are known. */
  async writeAllModes(states: readonly KeyState[]): Promise<void> {
    const isAfterBreak = this.mapping.begunWrites.modes.length > 0;
    const all = modesOf(withKnown(this.keys, toKeyLayer(states)));
    const write = () => this.mapping.dev.setMultiMagnetismInfo(all, isAfterBreak);
    if (await this.sendModes(states, write)) this.keepModes(states);
  }

  /** Replaces all that stands there. A part that is refused keeps the next ones back. */
  async writeWhole(layer: KeyLayer): Promise<void> {
    for (const [subLayer, configs] of subLayersOfRecords(layer).entries()) {
      if (!this.failure) await this.writeSubLayer(configs, subLayer);
    }
    if (!this.failure && this.mapping.支持磁轴设置标志) await this.writeAllModes([...layer.values()]);
  }

  /** Replaces a sub-layer: keys without a record get their factory function. */
  private async writeSubLayer(configs: KeyConfig[], subLayer: number): Promise<void> {
    const part = this.partOf(subLayer);
    this.mapping.parts.doubt(part);
    const isTaken = await this.tryWrite([], () =>
      this.mapping.dev.setKeyConfig(configs, this.profile, subLayer),
    );
    if (!isTaken) {
      this.doubts.push(part);
      return;
    }
    const states = [...this.keys.values()].map((key): KeyState => {
      const action = findKey(configs, key) ?? ownAction(key);
      return { ...identityOf(key), actions: [...Array<undefined>(subLayer).fill(undefined), action] };
    });
    this.keys = withKnown(this.keys, toKeyLayer(states));
  }

  /** Brings the cache up to the keyboard. Of what it has not told, the picture follows the wishes. */
  keep(wishes: readonly KeyWish[] = []): void {
    const { mapping, profile, parts } = this;
    const recordsOfParts = (layer: KeyLayer, isWanted: (part: (typeof parts)[number]) => boolean) => ({
      configs: parts.filter(isWanted).flatMap(({ part }) => {
        if (part.of !== 'keys') return [];
        const { sonProfile } = part;
        return [{ profile, sonProfile, configs: recordsOf(layer, sonProfile) }];
      }),
      磁轴: parts
        .filter(isWanted)
        .flatMap(({ part }) => (part.of === 'modes' ? [{ profile, modes: modesOf(layer) }] : [])),
    });
    const known = recordsOfParts(this.keys, ({ isKnown }) => isKnown);
    mapping.___存储按键信息(known.configs, known.磁轴, []);
    mapping.parts.singleKeys.delete(profile);
    if (parts.some(({ isKnown }) => !isKnown)) {
      const pictured = withWishes(picturedLayer(mapping, profile), this.failure ? [] : wishes, mapping.dev);
      const isPicture = ({ part, isKnown }: (typeof parts)[number]) =>
        !isKnown && isPictured(mapping, [part]);
      mapping.keepPicture(recordsOfParts(withValues(pictured, [...this.keys.values()]), isPicture));
      if (this.doubts.length === 0) mapping.parts.singleKeys.set(profile, this.keys);
    }
    for (const part of this.doubts) mapping.parts.doubt(part);
  }

  private keepModes(states: readonly KeyState[]): void {
    const held = states.map(({ mode, ...key }) => ({
      ...identityOf(key),
      actions: [],
      mode: mode && this.keyboard.asHeld(mode),
    }));
    this.keys = withKnown(this.keys, toKeyLayer(held));
  }

  private partOf = (sonProfile: number, profile = this.profile): KeyPart => ({
    of: 'keys',
    profile,
    sonProfile,
  });

  private async sendAction(
    config: KeyConfig,
    subLayer: number,
    isLast: boolean,
    profile = this.profile,
  ): Promise<boolean> {
    const { begunWrites } = this.mapping;
    this.mapping.parts.doubt(this.partOf(subLayer, profile));
    if (!isLast) begunWrites.cells.push({ ...identityOf(config), profile, subLayer });
    const isTaken = await this.mapping.dev.setKeyConfigSimple(config, profile, subLayer, isLast);
    if (isTaken && isLast) begunWrites.cells = [];
    return isTaken;
  }

  private async sendModes(keys: readonly KeyIdentity[], write: () => Promise<boolean>): Promise<boolean> {
    const { begunWrites } = this.mapping;
    await this.requireLayerInUse();
    const part: KeyPart = { of: 'modes', profile: this.profile };
    this.mapping.parts.doubt(part);
    begunWrites.modes = [...withoutKeys(begunWrites.modes, keys), ...keys.map(identityOf)];
    const isTaken = await this.tryWrite(keys, write);
    await this.requireLayerInUse();
    if (isTaken) begunWrites.modes = withoutKeys(begunWrites.modes, keys);
    else this.doubts.push(part);
    return isTaken;
  }

  /** Magnetic values reach no other. What is brought waits for the next pass then, which leads the keyboard back. */
  private async requireLayerInUse(): Promise<void> {
    if (!(await isInUse(this.mapping, this.profile))) throw new Error('The keyboard works on another layer.');
  }

  /** Notes what the keyboard does not take. */
  private async tryWrite(keys: readonly KeyIdentity[], write: () => Promise<boolean>): Promise<boolean> {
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
