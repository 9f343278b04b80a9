import type { KeyIdentity, KeyReading } from '../../../devices';
import { isSameKey } from '../../../keys';
import type { KeyWish } from '../../../store';
import { subLayersOf } from '../../key_cache/default_cache';
import { findKey } from '../../key_cache/key_config_cache';
import type { KeyMapping, KeyPart } from '../key_mapping';
import {
  identityOf,
  isAdvanced,
  type KeyState,
  ownAction,
  partnerNamedBy,
  stateIn,
  withValues,
} from '../layer/key_layer';
import { confirmLayer } from './layer_in_use';
import { toldLayer } from './layers_in_parts';
import { cachedModes, isPictured, partsOfKeyLayer, readParts, subLayerRecord } from './read_keys';

/** For a few keys their own commands and questions are faster than the whole layer. */
export const fewKeys = 6;

export const silence = () => new Error('The keyboard does not tell what its keys do.');

/**
 * Learns of the layer on the pages what has to be known before these wishes go out. To read all of it may take ten
 * seconds, so of a few keys just that is asked for which the wishes would overwrite unseen.
 */
export async function learnKeys(
  mapping: KeyMapping,
  wishes: readonly KeyWish[],
  isWhole: boolean,
): Promise<void> {
  const parts = partsOfKeyLayer(mapping, mapping.prev按键层索引);
  const unread = parts.filter((part) => !mapping.isKnown(part));
  if (unread.length === 0) return;
  const { keys: cutOff, areOfSwitches } = cutOffKeys(mapping);
  const areFew = distinct<KeyIdentity>([...wishes, ...cutOff]).length <= fewKeys;
  const isAskable = !isWhole && areFew && isPictured(mapping, parts) && !unread.some(mapping.isOwed);
  if (isAskable && (await askForKeys(mapping, wishes, cutOff))) return;

  const isOfSwitches = !isWhole && wishes.every(isOfSwitch) && areOfSwitches;
  const needed = isOfSwitches ? parts.filter(({ of }) => of === 'modes') : parts;
  if (!(await readParts(mapping, needed))) throw silence();
}

/** A write of this layer broke off among them, and what it was to make of them will go out again. */
function cutOffKeys(mapping: KeyMapping): { keys: KeyIdentity[]; areOfSwitches: boolean } {
  const { prev按键层索引: profile, begunWrites } = mapping;
  const cells = begunWrites.cells.filter((cell) => cell.profile === profile);
  const states = begunStates(mapping);
  return {
    keys: [...states, ...cells, ...begunWrites.modes],
    areOfSwitches: cells.length === 0 && !states.some(({ actions }) => actions.some(Boolean)),
  };
}

/** What a change that has begun on the layer of the pages was to make of its keys. */
const begunStates = ({ begun, prev按键层索引 }: KeyMapping): KeyState[] =>
  begun && !begun.fnSys && begun.profile === prev按键层索引 ? begun.after : [];

const distinct = <Key extends KeyIdentity>(keys: readonly Key[]): Key[] =>
  keys.filter((key, place) => keys.findIndex((other) => isSameKey(other, key)) === place);

/** It sets nothing but values that every ordinary key has. */
const isOfSwitch = ({ remap, advanced, partner, partedFrom }: KeyWish) =>
  [remap, advanced, partner, partedFrom].every((value) => value === undefined);

/**
 * A remap goes out at once: what it leaves to do for a key that turns out to be an advanced one, or half of a pair, can
 * be told later as well. So do travels, for which an advanced key has no use.
 */
const canGoFirst = ({ remap, advanced, partner, partedFrom, RT }: KeyWish) =>
  !(advanced || partner || partedFrom || RT !== undefined) &&
  (!!remap || (remap === undefined && advanced === undefined));

/** False when the whole layer has to be read. */
async function askForKeys(
  mapping: KeyMapping,
  wishes: readonly KeyWish[],
  cutOff: readonly KeyIdentity[],
): Promise<boolean> {
  if (mapping.支持磁轴设置标志) return askForMagneticKeys(mapping, wishes, cutOff);
  return cutOff.length === 0 && askForPlainKeys(mapping, wishes);
}

/** Half a pair does not name its other half, and the number of a new one must be free on the whole layer. */
async function askForPlainKeys(mapping: KeyMapping, wishes: readonly KeyWish[]): Promise<boolean> {
  if (wishes.some(({ partner, partedFrom }) => partner || partedFrom)) return false;
  const keys = distinct(wishes).filter((key) => !stateIn(told(mapping), key)?.actions[0]);
  await askForActions(mapping, keys, 0);
  return distinct(wishes).every((key) => {
    const type = stateIn(told(mapping), key)?.actions[0]?.type;
    return type !== 'ConfigSnap' && type !== 'ConfigMDS';
  });
}

async function askForMagneticKeys(
  mapping: KeyMapping,
  wishes: readonly KeyWish[],
  cutOff: readonly KeyIdentity[],
): Promise<boolean> {
  const concerned = wishes.filter((wish) => !canGoFirst(wish));
  const profile = mapping.prev按键层索引;
  const areFormsKnown = mapping.isOutline(profile) || mapping.isKnown({ of: 'modes', profile });
  // A key without one has a mode that only other programs know, and keeps its values.
  const mayHaveForm = (key: KeyIdentity) => !areFormsKnown || findKey(cachedModes(mapping, profile), key);
  learn(
    mapping,
    wishes
      .filter((wish) => !stateIn(told(mapping), wish)?.mode && mayHaveForm(wish))
      .map((wish) => ({ ...identityOf(wish), actions: [], mode: {} })),
  );
  const bound = concerned.flatMap((wish) => (wish.partner ? [wish, wish.partner] : [wish]));
  await askForPairs(mapping, [...bound, ...cutOff]);

  // What a refusal in the middle would have to bring back, and slots that macros leave.
  const getsAction = ({ remap, advanced }: KeyWish) => remap !== undefined || advanced !== undefined;
  const remapped = distinct(wishes.filter(({ remap }) => remap));
  const pictured = subLayerRecord(mapping, mapping.prev按键层索引, 0)?.configs ?? [];
  const mayPlayMacro = (key: KeyIdentity) => findKey(pictured, key)?.type === 'ConfigMacro';
  const overwrittenKeys = remapped.length > 1 ? remapped : remapped.filter(mayPlayMacro);
  const keys = distinct<KeyIdentity>([...bound, ...overwrittenKeys]);
  for (const subLayer of subLayersOf(mapping.dev)) {
    const overwritten = keys.filter((key) => {
      const state = stateIn(told(mapping), key);
      if (state?.actions[subLayer]) return false;
      const own = wishes.filter((wish) => isSameKey(wish, key));
      const usesSubLayers = (state && isAdvanced(state)) || own.some(({ advanced }) => advanced);
      return usesSubLayers || (subLayer === 0 && own.some(getsAction));
    });
    await askForActions(mapping, overwritten, subLayer);
  }
  return true;
}

/** Learns what decides what these wishes mean for their keys, which were brought without knowing it. */
export async function learnOpenKeys(
  mapping: KeyMapping,
  wishes: readonly KeyWish[],
  reading?: KeyReading,
): Promise<void> {
  const modes: KeyPart = { of: 'modes', profile: mapping.prev按键层索引 };
  const areModesNeeded = wishes.some(({ longestTravel }) => longestTravel !== undefined);
  if (areModesNeeded && !(await readParts(mapping, [modes], reading))) throw silence();
  await askForPairs(mapping, wishes, reading);
  for (const subLayer of subLayersOf(mapping.dev)) {
    const keys = distinct(wishes).filter((key) => {
      const state = stateIn(told(mapping), key);
      const isRestored = wishes.some((wish) => wish.remap === null && isSameKey(wish, key));
      return !state?.actions[subLayer] && (isRestored || (state && isAdvanced(state)));
    });
    await askForActions(mapping, keys, subLayer, reading);
  }
  const profile = mapping.prev按键层索引;
  if (!mapping.支持磁轴设置标志 || (await confirmLayer(mapping, profile, reading))) return;
  throw new Error('The keyboard works on another layer.');
}

const told = (mapping: KeyMapping) => toldLayer(mapping, mapping.prev按键层索引);

function learn({ singleKeys, prev按键层索引: profile }: KeyMapping, states: readonly KeyState[]): void {
  singleKeys.set(profile, withValues(singleKeys.get(profile) ?? new Map(), states));
}

/** Of each key which form it has, and of its partner as well. */
async function askForPairs(
  mapping: KeyMapping,
  keys: readonly KeyIdentity[],
  reading?: KeyReading,
): Promise<void> {
  await askForForms(mapping, keys, reading);
  const partners = keys.flatMap((key) => {
    const mode = stateIn(told(mapping), key)?.mode;
    return mode?.option === 'snap' ? partnerNamedBy(mode) : [];
  });
  await askForForms(mapping, partners, reading);
}

async function askForForms(
  mapping: KeyMapping,
  keys: readonly KeyIdentity[],
  reading?: KeyReading,
): Promise<void> {
  const areModesKnown = mapping.isKnown({ of: 'modes', profile: mapping.prev按键层索引 });
  const unknown = distinct(keys).filter((key) => !stateIn(told(mapping), key)?.mode?.option);
  if (unknown.length === 0 || areModesKnown) return;
  if (!(await learnForms(mapping, { ...reading, keys: unknown }))) throw silence();
}

/** False when the keyboard does not tell them. */
export async function learnForms(mapping: KeyMapping, reading?: KeyReading): Promise<boolean> {
  const forms = await mapping.dev.getKeyForms(reading);
  if (!forms) return false;
  learn(
    mapping,
    forms.map((mode) => ({ ...identityOf(mode), actions: [], mode })),
  );
  return true;
}

async function askForActions(
  mapping: KeyMapping,
  keys: readonly KeyIdentity[],
  subLayer: number,
  reading?: KeyReading,
): Promise<void> {
  if (keys.length === 0) return;
  const configs = await mapping.dev.getKeyConfig(mapping.prev按键层索引, subLayer, undefined, {
    ...reading,
    keys,
  });
  if (!configs) throw silence();
  const actionsOf = (key: KeyIdentity) => [
    ...Array<undefined>(subLayer).fill(undefined),
    findKey(configs, key) ?? ownAction(key),
  ];
  learn(
    mapping,
    keys.map((key) => ({ ...identityOf(key), actions: actionsOf(key) })),
  );
}
