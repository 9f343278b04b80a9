import { type KeyIdentity, type KeyReading, ownAction, partnerNamedBy } from '../../../devices';
import { isSameKey } from '../../../keys';
import type { KeyWish } from '../../../store';
import { subLayersOf } from '../../key_cache/default_cache';
import { findKey } from '../../key_cache/key_config_cache';
import type { KeyMapping } from '../key_mapping';
import { identityOf, isAdvanced, type KeyState, stateIn, withValues } from '../layer/key_layer';
import { confirmLayer } from './layer_in_use';
import { toldLayer } from './layers_in_parts';
import { isPictured, partsOfKeyLayer, readParts } from './read_keys';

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
  const unread = parts.filter((part) => !mapping.parts.isTold(part));
  if (unread.length === 0) return;
  const { keys: cutOff, areOfSwitches } = cutOffKeys(mapping);
  const areFew = distinct<KeyIdentity>([...wishes, ...cutOff]).length <= fewKeys;
  const isAskable =
    !isWhole &&
    areFew &&
    isPictured(mapping, parts) &&
    !unread.some((part) => mapping.parts.is(part, 'in doubt'));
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

const ofSwitches = ['travels', 'longestTravel', 'RT', 'seenDistances', 'rt按下', 'rt抬起', '轴体'] as const;
const harmless: ReadonlySet<string> = new Set<keyof KeyWish>(['profile', 'original', 'index', ...ofSwitches]);

/** It sets nothing but values that every ordinary key has. */
const isOfSwitch = (wish: KeyWish) =>
  Object.entries(wish).every(([field, value]) => value === undefined || harmless.has(field));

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

/** What each key is decides what a wish means for it, and what a refusal in the middle has to bring back. */
async function askForMagneticKeys(
  mapping: KeyMapping,
  wishes: readonly KeyWish[],
  cutOff: readonly KeyIdentity[],
): Promise<boolean> {
  // Its dead zone is not told of a single key.
  if (wishes.some(({ longestTravel }) => longestTravel !== undefined)) return false;
  const keys = distinct<KeyIdentity>([...wishes.flatMap(keysConcernedBy), ...cutOff]);
  await askForPairs(mapping, keys);
  for (const subLayer of subLayersOf(mapping.dev)) {
    const overwritten = keys.filter((key) => {
      const state = stateIn(told(mapping), key);
      if (state?.actions[subLayer]) return false;
      const own = wishes.filter((wish) => isSameKey(wish, key));
      const usesSubLayers = own.some(({ advanced }) => advanced);
      const getsAction = own.some(({ remap, advanced }) => remap !== undefined || advanced !== undefined);
      return (state && isAdvanced(state)) || usesSubLayers || (subLayer === 0 && getsAction);
    });
    await askForActions(mapping, overwritten, subLayer);
  }
  return true;
}

const keysConcernedBy = ({ partner, ...key }: KeyWish): KeyIdentity[] => (partner ? [key, partner] : [key]);

const told = (mapping: KeyMapping) => toldLayer(mapping, mapping.prev按键层索引);

function learn(mapping: KeyMapping, states: readonly KeyState[]): void {
  const { singleKeys } = mapping.parts;
  const profile = mapping.prev按键层索引;
  singleKeys.set(profile, withValues(singleKeys.get(profile) ?? new Map(), states));
}

/** Of each key which form it has, and of its partner as well. */
async function askForPairs(mapping: KeyMapping, keys: readonly KeyIdentity[]): Promise<void> {
  await askForForms(mapping, keys);
  const partners = keys.flatMap((key) => {
    const mode = stateIn(told(mapping), key)?.mode;
    return mode?.option === 'snap' ? partnerNamedBy(mode) : [];
  });
  await askForForms(mapping, partners);
}

async function askForForms(mapping: KeyMapping, keys: readonly KeyIdentity[]): Promise<void> {
  const areModesKnown = mapping.parts.isTold({ of: 'modes', profile: mapping.prev按键层索引 });
  const unknown = distinct(keys).filter((key) => !stateIn(told(mapping), key)?.mode?.option);
  if (unknown.length === 0 || areModesKnown) return;
  if (!(await learnForms(mapping, { keys: unknown }))) throw silence();
}

/** False when the keyboard does not tell them, or those of another layer. */
export async function learnForms(mapping: KeyMapping, reading?: KeyReading): Promise<boolean> {
  const forms = await mapping.dev.getKeyForms(reading);
  const hadNews = mapping.hasProfileNews;
  if (!forms || !(await confirmLayer(mapping, mapping.prev按键层索引))) return false;
  if (hadNews) return learnForms(mapping, reading);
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
): Promise<void> {
  if (keys.length === 0) return;
  const configs = await mapping.dev.getKeyConfig(mapping.prev按键层索引, subLayer, undefined, { keys });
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
