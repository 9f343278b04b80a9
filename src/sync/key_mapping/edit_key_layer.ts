import { type KeyIdentity, MagnetismModeConverter } from '../../devices';
import { identify, isSameKey } from '../../keys';
import { tellFailure } from '../tell_user';
import { HeldLayer } from './held_layer';
import type { KeyMapping } from './key_mapping';
import { isKeyLayerKnown, loadKeyLayer, readKeyLayer, showKeyLayer, showRemaps } from './load_layers';
import { reasonToGiveUp } from './unwritable';
import { type WantedLayer, wantedLayer } from './wanted_layer';

/**
 * Brings changes of the current key layer to the keyboard. Pages and cache take over only what it took. `keys` are
 * those that the user touched; "all" means that the pages hold a whole new layer.
 */
export async function editKeyLayer(
  mapping: KeyMapping,
  keys: KeyIdentity[] | 'all',
  bring: (held: HeldLayer, wanted: WantedLayer) => Promise<void>,
): Promise<void> {
  const profile = mapping.wj.KB改键设置.当前按键层;
  const isKnown = await isLayerKnown(mapping, profile, keys);
  const held = new HeldLayer(mapping, profile);
  const wanted = isKnown ? wantedLayer(mapping, held) : undefined;
  if (!wanted) {
    tellFailure('写入失败');
    showKeyLayer(mapping, profile);
    return;
  }

  try {
    await bring(held, wanted);
  } catch (fault) {
    held.failure = reasonToGiveUp(fault);
    if (!held.failure) throw fault;
  }
  held.keep();

  if (held.failure) tellFailure(held.failure);
  if (mapping.prev按键层索引 !== profile) return readLayersAgain(mapping, profile);
  if (held.failure) await readKeyLayer(mapping, profile);
  // The pages' lists hold the changes of an edit that was posted meanwhile; its own turn ends with this.
  if (mapping.takenEdit !== mapping.wj.按键修改动作) return;
  if (held.failure) showKeyLayer(mapping, profile);
  else {
    showRemaps(mapping, profile);
    showTravels(mapping, held);
  }
}

/** A layer that could not be read whole is read now, and the user's change put on top of it. */
async function isLayerKnown(
  mapping: KeyMapping,
  profile: number,
  keys: KeyIdentity[] | 'all',
): Promise<boolean> {
  // A keyboard that refused the chosen layer still works on another one, and magnetic commands go there.
  if (!mapping.isProfileKnown || mapping.prev按键层索引 !== profile) return false;
  const wasWhole = mapping.isKeyLayerWhole;
  await readKeyLayer(mapping, profile);
  if (!isKeyLayerKnown(mapping, profile)) return false;
  if (wasWhole || keys === 'all') return true;

  const { KB改键设置, 磁轴 } = mapping.wj;
  const isEdited = (key: KeyIdentity) => keys.some((edited) => isSameKey(edited, key));
  const remaps = KB改键设置.所有改键信息.flatMap(({ configs }) => configs.filter(isEdited));
  const pairs = 磁轴.snapKeys.filter(({ key1, key2 }) =>
    [key1, key2].map(identify).every((key) => key && isEdited(key)),
  );
  showKeyLayer(mapping, profile);
  const [shown] = KB改键设置.所有改键信息;
  if (shown) shown.configs = [...shown.configs.filter((config) => !isEdited(config)), ...remaps];
  磁轴.snapKeys.push(...pairs);
  return true;
}

/** Magnetic commands name no layer. One that the user changed on the keyboard meanwhile may have got them. */
async function readLayersAgain(mapping: KeyMapping, profile: number): Promise<void> {
  if (!mapping.支持磁轴设置标志) return;
  for (const layer of [profile, mapping.prev按键层索引]) mapping.doubtModes(layer);
  await loadKeyLayer(mapping, mapping.prev按键层索引);
}

/** The travels that a key fell back to when it lost its advanced function. */
function showTravels(mapping: KeyMapping, held: HeldLayer): void {
  if (held.newTravels.length === 0) return;
  const { 所有按键 } = mapping.wj.磁轴;
  const { configs } = mapping.本地存储的按键信息;
  const modes = held.newTravels.flatMap((key) => held.modeOf(key) ?? []);
  const travel = MagnetismModeConverter.固件读取磁轴ListToWJ磁轴List(held.profile, configs, modes);
  for (const record of travel.wj_按键磁轴设置数组) {
    const place = 所有按键.findIndex(({ 按键 }) => 按键 === record.按键);
    if (place >= 0) 所有按键[place] = record;
  }
}
