import {
  type KeyboardDevice,
  type KeyConfig,
  type KeyIdentity,
  type MagnetismMode,
  MagnetismModeConverter,
  ownAction,
  partnerNamedBy,
} from '../../../devices';
import { isSameKey } from '../../../keys';
import { type KeyWish, nextPairNumber } from '../../../store';
import { defaultTravels } from '../../key_cache/default_cache';
import { given, identityOf, isAdvanced, type KeyLayer, type KeyState, noDistances } from './key_layer';

/**
 * A key layer as it is when the user has what he wishes, one wish after the other. What a wish concerns beyond its own
 * key, such as the partner of a pair that it ends, is told by the layer. Nothing is changed where nothing is known.
 */
export function withWishes(layer: KeyLayer, wishes: readonly KeyWish[], keyboard: KeyboardDevice): KeyLayer {
  if (wishes.length === 0) return layer;
  const keys = new ChangingKeys(layer, keyboard);
  for (const wish of wishes) keys.take(wish);
  return keys.layer;
}

/** Boards without magnetic switches keep a pair as two remaps with one number. */
const isHalfPair = (config: KeyConfig | undefined) =>
  config?.type === 'ConfigSnap' || config?.type === 'ConfigMDS' ? config : undefined;

/** mm */
const shortestTravel = 0.1;

/** They belong to the form that a key has. */
const formFields = ['dynamicTravel', 'triggerModes', 'mt_time', 'bindKeyOriginal', 'bindKeyIndex'] as const;

class ChangingKeys {
  readonly layer: Map<string, KeyState>;

  constructor(
    layer: KeyLayer,
    private readonly keyboard: KeyboardDevice,
  ) {
    this.layer = new Map(layer);
  }

  take(wish: KeyWish): void {
    const { partner, partedFrom, advanced, remap, pairType } = wish;
    const old = this.partnerOf(wish);
    if (partedFrom && old && isSameKey(old, partedFrom)) this.endPair(wish);
    const isBoundElsewhere = advanced || partner === null || (remap !== undefined && !this.isMagnetic);
    if (isBoundElsewhere) this.endPair(wish);
    if (advanced === null) this.makeOrdinary(wish);
    else if (advanced) this.setAdvanced(wish, advanced);
    const isPaired = partner && old && isSameKey(old, partner) && this.isPairOfType(wish, pairType);
    if (partner && !isPaired) this.pair(wish, partner, pairType);
    if (remap === null) this.sendHome(wish);
    else if (remap) this.setActions(wish, [remap]);
    this.setSwitch(wish);
  }

  private get isMagnetic(): boolean {
    return this.keyboard.isMagnetism;
  }
  private stateOf = (key: KeyIdentity): KeyState =>
    this.layer.get(`${key.original} ${key.index}`) ?? { ...identityOf(key), actions: [] };

  /** Changed keys come last, in the order in which they were changed: it tells the first key of a pair. */
  private change(key: KeyIdentity, values: Partial<KeyState>): void {
    const name = `${key.original} ${key.index}`;
    const state = { ...this.stateOf(key), ...values };
    this.layer.delete(name);
    this.layer.set(name, state);
  }
  private setActions(key: KeyIdentity, actions: readonly KeyConfig[]): void {
    this.change(key, { actions: [...actions, ...this.stateOf(key).actions.slice(actions.length)] });
  }
  /** Where nothing is known of the switch, this changes nothing: it may have a mode without a name. */
  private setMode(key: KeyIdentity, values: Partial<MagnetismMode>): void {
    const { mode } = this.stateOf(key);
    if (mode) this.change(key, { mode: { ...mode, ...this.keyboard.asHeld(given(values)) } });
  }
  /** The mode in another form, without what belongs to the old one. */
  private setForm(key: KeyIdentity, values: Partial<MagnetismMode> & Pick<MagnetismMode, 'option'>): void {
    const { mode } = this.stateOf(key);
    if (!mode) return;
    const kept = { ...mode };
    for (const field of formFields) delete kept[field];
    this.change(key, { mode: { ...kept, ...this.keyboard.asHeld(values) } });
  }

  private partnerOf(key: KeyIdentity): KeyIdentity | undefined {
    const { mode, actions } = this.stateOf(key);
    if (mode?.option === 'snap') return partnerNamedBy(mode);
    const half = !this.isMagnetic && isHalfPair(actions[0]);
    if (!half) return undefined;
    return [...this.layer.values()].find((other) => {
      const otherHalf = isHalfPair(other.actions[0]);
      return otherHalf?.type === half.type && otherHalf.number === half.number && !isSameKey(other, half);
    });
  }

  /** Magnetic switches know no other pairs than SnapKeys. */
  private isPairOfType(key: KeyIdentity, type: KeyWish['pairType'] = 'ConfigSnap'): boolean {
    return this.isMagnetic || this.stateOf(key).actions[0]?.type === type;
  }

  private endPair(key: KeyIdentity): void {
    const partner = this.partnerOf(key);
    const isMutual = partner && this.partnerOf(partner);
    const halves = partner && isMutual && isSameKey(isMutual, key) ? [key, partner] : [key];
    for (const half of halves) {
      const { mode, actions } = this.stateOf(half);
      if (mode?.option === 'snap') this.setForm(half, { option: 'normal' });
      if (!this.isMagnetic && isHalfPair(actions[0])) this.setActions(half, [ownAction(half)]);
    }
  }

  private pair(key: KeyIdentity, partner: KeyIdentity, type: KeyWish['pairType'] = 'ConfigSnap'): void {
    const firstActions = [...this.layer.values()].flatMap(({ actions }) => actions[0] ?? []);
    const number = nextPairNumber(firstActions, type);
    for (const half of [key, partner]) {
      this.endPair(half);
      this.makeOrdinary(half);
    }
    for (const [half, other] of [
      [key, partner],
      [partner, key],
    ] as const) {
      const bound = { bindKeyOriginal: other.original, bindKeyIndex: other.index };
      if (this.isMagnetic) this.setForm(half, { option: 'snap', ...bound });
      else this.setActions(half, [{ type, ...identityOf(half), number, keyCode: half.original }]);
    }
  }

  /** A key that was an advanced one has the travels of the model afterwards, and types nothing of its old actions. */
  private makeOrdinary(key: KeyIdentity): void {
    if (!isAdvanced(this.stateOf(key))) return;
    const travels = { ...defaultTravels(this.keyboard), ...noDistances };
    this.setForm(key, { option: 'normal', fire: false, ...travels });
    this.setActions(key, [ownAction(key), ...this.noActions(key)]);
  }

  private setAdvanced(key: KeyIdentity, advanced: NonNullable<KeyWish['advanced']>): void {
    const { configs = [], ...values } = MagnetismModeConverter.modeFieldsOf(advanced);
    if (!this.stateOf(key).mode) return;
    this.setForm(key, values);
    this.setActions(key, configs);
  }

  /** The key does what it is there for. */
  private sendHome(key: KeyIdentity): void {
    if (!isAdvanced(this.stateOf(key))) this.setActions(key, [ownAction(key)]);
  }
  private noActions = (key: KeyIdentity): KeyConfig[] =>
    [1, 2, 3].map(() => ({ type: 'forbidden', ...identityOf(key) }));

  private keepOutOfDeadZone(key: KeyIdentity, longestTravel: number): void {
    const { travel, liftTravel, deadZoneTravel } = this.stateOf(key).mode ?? {};
    if (deadZoneTravel === undefined || isAdvanced(this.stateOf(key))) return;
    const longest = Math.max(shortestTravel, longestTravel - deadZoneTravel);
    if (travel !== undefined && travel > longest) this.setMode(key, { travel: longest });
    if (liftTravel !== undefined && liftTravel > longest) this.setMode(key, { liftTravel: longest });
  }

  private setSwitch(wish: KeyWish): void {
    const { travels, longestTravel, RT, seenDistances, rt按下, rt抬起, 轴体 } = wish;
    const { keyboard } = this;
    if (travels && !isAdvanced(this.stateOf(wish))) {
      const { 行程按下: travel, 行程抬起: liftTravel, 死区: deadZoneTravel } = travels;
      const topDeadZoneTravel = keyboard.get支持顶部死区() ? travels.顶部死区 : undefined;
      this.setMode(wish, { travel, liftTravel, deadZoneTravel, topDeadZoneTravel });
    }
    if (longestTravel !== undefined) this.keepOutOfDeadZone(wish, longestTravel);
    if (RT === false) this.setMode(wish, { fire: false, ...noDistances });
    if (RT) {
      const seen = this.stateOf(wish).mode?.fire ? undefined : seenDistances;
      const [firePressTravel, fireLiftTravel] = [rt按下 ?? seen?.rt按下, rt抬起 ?? seen?.rt抬起];
      this.setMode(wish, { fire: true, firePressTravel, fireLiftTravel });
    }
    if (轴体 !== undefined && keyboard.支持更换轴体) this.setMode(wish, { 轴体 });
  }
}
