import { deepEqual } from '../../common';
import type { KeyConfig, KeyIdentity, MagnetismMode } from '../../devices';
import { identify, isSameKey } from '../../keys';
import type { KeyEdit } from '../../store';
import { defaultTravels } from '../key_cache/default_cache';
import { findKey } from '../key_cache/key_config_cache';
import { type HeldLayer, identityOf, isAdvanced } from './held_layer';
import { partnerOf } from './page_keys';
import { keysNamedBy } from './user_changes';
import type { WantedLayer } from './wanted_layer';

/**
 * Writes the keys whose function differs from what the keyboard holds, and the travels of those that the edits name:
 * the pages may show travels that are no wishes, such as those of a preset.
 */
export async function writeChanges(
  held: HeldLayer,
  wanted: WantedLayer,
  edits: readonly KeyEdit[],
): Promise<void> {
  const isNamedBy = (...types: KeyEdit['type'][]) => {
    const keys = keysNamedBy(edits, ...types).map(identify);
    return (mode: MagnetismMode) => keys.some((key) => key && isSameKey(key, mode));
  };
  const isAdjusted = isNamedBy('磁轴修改', 'snap', '恢复按键');

  await endLostFunctions(held, wanted);
  await writeRemaps(held, wanted);
  const travels: MagnetismMode[] = [];
  for (const mode of wanted.modes) {
    const old = held.modeOf(mode);
    if (!old || held.isRefused(mode)) continue;
    const isBoundAnew = !isSameBinding(old, mode);
    if (!isBoundAnew && !isAdjusted(mode)) continue;
    if (isAdvanced(mode)) await writeAdvanced(held, mode);
    else if (mode.option === 'snap' && isBoundAnew) {
      await held.writePair(mode, findKey(wanted.modes, partnerOf(mode))!);
    } else travels.push(mode);
  }
  await held.writeTravels(travels, isNamedBy('恢复按键'));
}

/** Keys whose remap or advanced function is gone from the pages act as themselves again. */
async function endLostFunctions(held: HeldLayer, wanted: WantedLayer): Promise<void> {
  const hasNoFunction = (key: KeyIdentity) =>
    !findKey(wanted.remaps, key) && !isAdvanced(findKey(wanted.modes, key));

  for (const mode of held.modes.filter(isAdvanced)) {
    if (findKey(wanted.modes, mode) && hasNoFunction(mode)) await held.clearActions(mode);
  }
  for (const config of held.subLayers[0]!) {
    if (isAdvanced(held.modeOf(config)) || !hasNoFunction(config)) continue;
    await (held.hasFurtherActions(config) ? held.clearActions(config) : held.sendHome(config));
  }
}

/** A pair that is made of remaps works from its first key on, so that one comes last. */
async function writeRemaps(held: HeldLayer, wanted: WantedLayer): Promise<void> {
  for (const config of wanted.remaps.toReversed()) {
    if (isAdvanced(findKey(wanted.modes, config)) || held.isRefused(config)) continue;
    if (isSameFunction(config, held.recordOf(config))) continue;
    if (await makePlain(held, config)) await held.writeKey(config);
  }
}

/** Equal macros may stand in different slots: the pages do not choose them. */
export const isSameFunction = (config: KeyConfig, old: KeyConfig | undefined) =>
  config.type === 'ConfigMacro' && old?.type === 'ConfigMacro'
    ? deepEqual({ ...config, macroIndex: old.macroIndex }, old)
    : deepEqual(config, old);

const isSameBinding = (a: MagnetismMode, b: MagnetismMode) =>
  a.option === b.option && (a.option !== 'snap' || isSameKey(partnerOf(a), partnerOf(b)));

/** An advanced key must become an ordinary one before it takes a remap. */
async function makePlain(held: HeldLayer, key: KeyIdentity): Promise<boolean> {
  const old = held.modeOf(key);
  if (!old || !isAdvanced(old)) return true;
  const { dynamicTravel: _, triggerModes: __, mt_time: ___, ...rest } = old;
  return held.writeMode({ ...defaultTravels(held.keyboard), ...rest, option: 'normal' }, old);
}

/** The actions of an advanced key, one on each sub-layer that it uses, and then what calls them. */
async function writeAdvanced(held: HeldLayer, mode: MagnetismMode): Promise<void> {
  const old = held.modeOf(mode);
  const actions = mode.configs ?? [];
  const isHeld = (action: KeyConfig, subLayer: number) =>
    deepEqual(action, held.recordOf(mode, subLayer) ?? { type: 'forbidden', ...identityOf(mode) });
  if (old?.option !== mode.option || !actions.every(isHeld)) {
    for (const [subLayer, action] of actions.entries()) {
      if (!(await held.writeKey(action, subLayer, subLayer === actions.length - 1))) return;
    }
  }
  await held.writeMode(mode, old);
}
