import { deepEqual } from '../../../common';
import {
  idleFieldsOf,
  KeyActionCodec,
  type KeyboardDevice,
  type KeyConfig,
  type KeyIdentity,
  type KnownMode,
  type MagnetismMode,
  ownAction,
  partnerNamedBy,
} from '../../../devices';
import { isSameKey } from '../../../keys';
import { emptyLayer } from '../../key_cache/default_cache';
import { isSameFunction, valuesOfAction } from '../../key_cache/is_same_function';
import type { Values } from '../../still_holds';

/** What one key does on a key layer, as far as it is known. */
export interface KeyState extends KeyIdentity {
  /** By sub-layer. A key that acts as itself has a record that says so. */
  actions: readonly (KeyConfig | undefined)[];
  /** Of its magnetic switch, if it has one. */
  mode?: Partial<MagnetismMode> | undefined;
}

/** Of a key that is missing here, nothing is known. */
export type KeyLayer = ReadonlyMap<string, KeyState>;

/** mm. Of a rapid trigger that is off: keyboards need not tell what they have there, and it goes out when it is on. */
export const noDistances = { firePressTravel: 0, fireLiftTravel: 0 };

const nameOf = ({ original, index }: KeyIdentity): string => `${original} ${index}`;

export const stateIn = (layer: KeyLayer, key: KeyIdentity): KeyState | undefined => layer.get(nameOf(key));

/** The other key of a pair of magnetic ones, if it is known. */
export const partnerIn = (layer: KeyLayer, { mode }: KeyState): KeyState | undefined =>
  mode?.option === 'snap' ? stateIn(layer, partnerNamedBy(mode)) : undefined;

export const toKeyLayer = (states: readonly KeyState[]): KeyLayer =>
  new Map(states.map((state) => [nameOf(state), state]));

export const identityOf = ({ original, index }: KeyIdentity): KeyIdentity => ({ original, index });

export const isOwnAction = (config: KeyConfig): boolean =>
  config.type !== 'ConfigMacro' && KeyActionCodec.isOwnAction(config);

/** A key does the same by whatever names it is called. */
export function isSameAction(config: KeyConfig, old: KeyConfig | undefined): boolean {
  if (!old || config.type === 'ConfigMacro' || old.type === 'ConfigMacro') return isSameFunction(config, old);
  const cell = KeyActionCodec.configToMatrix(config);
  return cell !== undefined && deepEqual(cell, KeyActionCodec.configToMatrix(old));
}

const advancedOptions: ReadonlySet<string | undefined> = new Set(['dks', 'mt', 'tgl_hold', 'tgl_dots']);

/** The key does what its sub-layers say, and has no travel of its own. */
export const isAdvanced = ({ mode }: Pick<KeyState, 'mode'>): boolean => advancedOptions.has(mode?.option);

/**
 * From the records that keyboards tell: of a sub-layer those of the keys that do not act as themselves, and the modes
 * of all. What is not told is left out.
 */
export function layerOfRecords(
  keyboard: KeyboardDevice,
  subLayers: readonly (readonly KeyConfig[] | undefined)[],
  modes: readonly MagnetismMode[] = [],
): KeyLayer {
  type Changing = KeyState & { actions: (KeyConfig | undefined)[] };
  const layer = new Map<string, Changing>();
  const stateOf = (key: KeyIdentity) => {
    const known = layer.get(nameOf(key));
    if (known) return known;
    const state: Changing = {
      ...identityOf(key),
      actions: subLayers.map((configs) => configs && ownAction(key)),
    };
    layer.set(nameOf(key), state);
    return state;
  };
  for (const key of emptyLayer(keyboard)) stateOf(key);
  for (const [subLayer, configs = []] of subLayers.entries())
    for (const config of configs) stateOf(config).actions[subLayer] = config;
  for (const mode of modes) stateOf(mode).mode = mode.fire ? mode : { ...mode, ...noDistances };
  return layer;
}

export const recordsOf = (layer: KeyLayer, subLayer: number): KeyConfig[] =>
  [...layer.values()].flatMap(({ actions }) => {
    const action = actions[subLayer];
    return action && !isOwnAction(action) ? action : [];
  });

/** All sub-layers, in order. */
export const subLayersOfRecords = (layer: KeyLayer): KeyConfig[][] => {
  const count = Math.max(0, ...[...layer.values()].map(({ actions }) => actions.length));
  return Array.from({ length: count }, (_, subLayer) => recordsOf(layer, subLayer));
};

export const modesOf = (layer: KeyLayer): MagnetismMode[] =>
  [...layer.values()].flatMap((state) => (state.mode?.option ? (modeOf(state) as MagnetismMode) : []));

/** In the form in which keyboards take it. What is not known of it is missing there, too. */
export const modeOf = ({ original, index, mode }: KeyState): KnownMode => ({ ...mode, original, index });

/** The first layer, with what the second one knows. */
export function withKnown(layer: KeyLayer, known: KeyLayer): KeyLayer {
  const both = new Map(layer);
  for (const [name, state] of known) {
    const other = layer.get(name);
    const subLayers = Math.max(state.actions.length, other?.actions.length ?? 0);
    const actions = Array.from(
      { length: subLayers },
      (_, subLayer) => state.actions[subLayer] ?? other?.actions[subLayer],
    );
    both.set(name, { ...state, actions, mode: state.mode ?? other?.mode });
  }
  return both;
}

/** Without those that are not given. */
export const given = <Values extends object>(values: Values): Values =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value !== undefined)) as Values;

/**
 * What its keys do, value by value. What a mode has no use for is nothing. No partner counts that does not name the key
 * back, as in a pair that was made or ended by half.
 */
export function valuesOf(layer: KeyLayer): Values {
  const values = new Map<string, unknown>();
  for (const [key, state] of layer) {
    const { mode = {}, actions } = state;
    const idle = Object.fromEntries(idleFieldsOf(mode).map((field) => [field, 'nothing']));
    const known = { ...mode, bindKeyOriginal: mutualPartner(layer, state), bindKeyIndex: undefined, ...idle };
    for (const [name, value] of Object.entries(known)) values.set(`${key} ${name}`, value);
    for (const [subLayer, action] of actions.entries())
      for (const [name, value] of Object.entries(action ? valuesOfAction(action) : {}))
        values.set(`${key} ${subLayer} ${name}`, value);
  }
  return values;
}

function mutualPartner(layer: KeyLayer, key: KeyState): string | undefined {
  const partner = stateIn(layer, partnerNamedBy(key.mode));
  return partner && isSameKey(partnerNamedBy(partner.mode), key) ? nameOf(partner) : undefined;
}

/** The layer with these values put in. */
export function withValues(layer: KeyLayer, states: readonly KeyState[]): KeyLayer {
  const changed = states.map((state): KeyState => {
    const mode = state.mode && { ...stateIn(layer, state)?.mode, ...given(state.mode) };
    return { ...state, mode };
  });
  return withKnown(layer, toKeyLayer(changed));
}

/** What a key is to do on a sub-layer from now on. */
export interface ChangedAction {
  subLayer: number;
  /** Nothing where that is not known. */
  before: KeyConfig | undefined;
  action: KeyConfig;
}

/** All actions that were set, also to what they were. */
export const changedActions = (old: KeyLayer, wanted: KeyLayer): ChangedAction[] =>
  [...wanted].flatMap(([name, { actions }]) =>
    actions.flatMap((action, subLayer) => {
      const before = old.get(name)?.actions[subLayer];
      return action && action !== before ? { subLayer, before, action } : [];
    }),
  );

/** What differs from the first layer in the second one, key by key and value by value, as it is in both. */
export interface LayerChange {
  before: KeyState[];
  after: KeyState[];
}

export function changeOf(old: KeyLayer, wanted: KeyLayer): LayerChange {
  const change: LayerChange = { before: [], after: [] };
  for (const [name, state] of wanted) {
    const before = old.get(name);
    if (state === before) continue;
    const isNew = state.actions.map(
      (action, subLayer) => action !== undefined && !isSameAction(action, before?.actions[subLayer]),
    );
    const names = new Set([...Object.keys({ ...before?.mode, ...state.mode })]) as Set<keyof MagnetismMode>;
    const fields = [...names].filter((field) => !deepEqual(state.mode?.[field], before?.mode?.[field]));
    if (!isNew.includes(true) && fields.length === 0) continue;
    const partOf = ({ actions, mode }: Pick<KeyState, 'actions' | 'mode'>): KeyState => ({
      ...identityOf(state),
      actions: isNew.map((isChanged, subLayer) => (isChanged ? actions[subLayer] : undefined)),
      ...(fields.length > 0 && {
        mode: Object.fromEntries(fields.map((field) => [field, mode?.[field]])),
      }),
    });
    change.before.push(partOf(before ?? { actions: [] }));
    change.after.push(partOf(state));
  }
  return change;
}
