import { deepEqual } from '../../common';
import type { KeyConfig, KeyIdentity, MagnetismMode } from '../../devices';
import { identify, isSameKey } from '../../keys';
import { defaultTravels } from '../key_cache/default_cache';
import { editKeyLayer } from './edit_key_layer';
import { type HeldLayer, identityOf, isAdvanced } from './held_layer';
import type { KeyMapping } from './key_mapping';
import { identifyAll, partnerOf } from './page_keys';
import type { WantedLayer } from './wanted_layer';

/**
 * An edit names the keys that the user touched. The operation behind it may have changed more: the old partner of
 * a key, a function that had to make room. So each edit brings its own keys first, in the order that the keyboard
 * wants, and then whatever else differs between pages and keyboard.
 */
type OwnWrites = (held: HeldLayer, wanted: WantedLayer) => Promise<void>;

const bringEdit = (mapping: KeyMapping, keys: string[], ownWrites: OwnWrites) =>
  editKeyLayer(mapping, identifyAll(keys), async (held, wanted) => {
    await endLostFunctions(held, wanted);
    await ownWrites(held, wanted);
    await bringTheRest(held, wanted);
  });

/** One key gets another function, or the two keys of a pair. */
export async function remapKeys(mapping: KeyMapping, htmlCodes: string[]): Promise<void> {
  const keys = identifyAll(htmlCodes);
  await bringEdit(mapping, htmlCodes, async (held, wanted) => {
    // A pair works from its first key on, so that one comes last.
    for (const key of keys.toReversed()) {
      const config = find(wanted.remaps, key);
      if (config && (await makePlain(held, key))) await held.writeKey(config);
    }
  });
}

/** The key does what it did when it left the factory. All its magnetic values go out, whatever was there. */
export async function restoreKey(mapping: KeyMapping, [htmlCode]: string[]): Promise<void> {
  const key = identify(htmlCode);
  if (!key) return;
  await bringEdit(mapping, [htmlCode], async (held, wanted) => {
    const old = held.modeOf(key);
    const partner = old?.option === 'snap' ? find(wanted.modes, partnerOf(old)) : undefined;
    for (const mode of [partner, find(wanted.modes, key)]) if (mode) await held.writeMode(mode);
  });
}

/** Travels, advanced functions and pairs; a single key is written alone, several with their whole layer. */
export async function bringMagneticKeys(
  mapping: KeyMapping,
  htmlCodes: string[],
  kind?: 'snap',
): Promise<void> {
  const keys = identifyAll(htmlCodes);
  await bringEdit(mapping, htmlCodes, async (held, wanted) => {
    if (!mapping.支持磁轴设置标志 || keys.length === 0) return;
    if (keys.length > 1 && kind !== 'snap') return held.writeAllModes(wanted.modes);
    const mode = find(wanted.modes, keys[0]!);
    if (mode) await bringMode(held, wanted, mode);
  });
}

const find = <Item extends KeyIdentity>(items: readonly Item[], key: KeyIdentity): Item | undefined =>
  items.find((item) => isSameKey(item, key));

/** Keys whose remap or advanced function is gone from the pages act as themselves again. */
async function endLostFunctions(held: HeldLayer, wanted: WantedLayer): Promise<void> {
  const hasNoFunction = (key: KeyIdentity) =>
    !find(wanted.remaps, key) && !isAdvanced(find(wanted.modes, key));

  for (const mode of held.modes.filter(isAdvanced)) {
    if (find(wanted.modes, mode) && hasNoFunction(mode)) await held.clearActions(mode);
  }
  for (const config of held.subLayers[0]!) {
    if (!isAdvanced(held.modeOf(config)) && hasNoFunction(config)) await held.sendHome(config);
  }
}

/** What the operation changed besides the keys that it named; of a pair the second key first, as above. */
async function bringTheRest(held: HeldLayer, wanted: WantedLayer): Promise<void> {
  for (const config of wanted.remaps.toReversed()) {
    if (isAdvanced(find(wanted.modes, config)) || held.isRefused(config)) continue;
    if (isSameFunction(config, held.recordOf(config))) continue;
    if (await makePlain(held, config)) await held.writeKey(config);
  }
  for (const mode of wanted.modes) {
    const old = held.modeOf(mode);
    if (old && !held.isRefused(mode) && !isSameBinding(old, mode)) await bringMode(held, wanted, mode);
  }
}

/** Equal macros may stand in different slots: the pages do not choose them. */
const isSameFunction = (config: KeyConfig, old: KeyConfig | undefined) =>
  config.type === 'ConfigMacro' && old?.type === 'ConfigMacro'
    ? deepEqual({ ...config, macroIndex: old.macroIndex }, old)
    : deepEqual(config, old);

const isSameBinding = (a: MagnetismMode, b: MagnetismMode) =>
  a.option === b.option && (a.option !== 'snap' || isSameKey(partnerOf(a), partnerOf(b)));

/** An advanced key must become an ordinary one before it takes a remap. */
async function makePlain(held: HeldLayer, key: KeyIdentity): Promise<boolean> {
  const old = held.modeOf(key);
  if (!old || !isAdvanced(old)) return true;
  const { travel, liftTravel } = defaultTravels(held.keyboard);
  const isPlain = await held.writeMode(
    {
      ...identityOf(key),
      mode: 'normal',
      option: 'normal',
      travel: old.travel ?? travel,
      liftTravel: old.liftTravel ?? liftTravel,
      fire: old.fire,
      firePressTravel: old.firePressTravel,
      fireLiftTravel: old.fireLiftTravel,
      deadZoneTravel: old.deadZoneTravel ?? 0,
      topDeadZoneTravel: old.topDeadZoneTravel ?? 0,
      ...(old.轴体 !== undefined && { 轴体: old.轴体 }),
    },
    old,
  );
  if (isPlain) held.newTravels.push(identityOf(key));
  return isPlain;
}

async function bringMode(held: HeldLayer, wanted: WantedLayer, mode: MagnetismMode): Promise<void> {
  const old = held.modeOf(mode);
  if (mode.option === 'snap' && !(old && isSameBinding(old, mode))) {
    return held.writePair(mode, find(wanted.modes, partnerOf(mode))!);
  }
  if (await bringActions(held, mode, old)) await held.writeMode(mode, old);
}

/** The actions of an advanced key, one on each sub-layer that it uses. */
async function bringActions(
  held: HeldLayer,
  mode: MagnetismMode,
  old: MagnetismMode | undefined,
): Promise<boolean> {
  const actions = mode.configs ?? [];
  const isHeld = (action: KeyConfig, subLayer: number) =>
    deepEqual(action, held.recordOf(mode, subLayer) ?? { type: 'forbidden', ...identityOf(mode) });
  if (old?.option === mode.option && actions.every(isHeld)) return true;
  for (const [subLayer, action] of actions.entries()) {
    if (!(await held.writeKey(action, subLayer, subLayer === actions.length - 1))) return false;
  }
  return true;
}
