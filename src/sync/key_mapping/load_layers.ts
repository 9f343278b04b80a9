import { type HostSystem, type KeyConfig, type MagnetismMode, MagnetismModeConverter } from '../../devices';
import { isSameKey } from '../../keys';
import { subLayersOf } from '../key_cache/default_cache';
import type { CachedFnLayer, CachedLayer, CachedModes } from '../key_cache/key_config_cache';
import { isVersionKnown } from '../read_device';
import type { KeyMapping } from './key_mapping';

/** A layer that the model's cache knows whole is shown without a word to the keyboard. */
export async function loadKeyLayer(mapping: KeyMapping, profile: number): Promise<void> {
  await readKeyLayer(mapping, profile);
  showKeyLayer(mapping, profile);
}

export async function loadFnLayer(mapping: KeyMapping, profile: number): Promise<void> {
  const hadToRead = await readFnLayer(mapping, profile);
  showFnLayer(mapping, profile, hadToRead);
}

const subLayer = (mapping: KeyMapping, profile: number, sonProfile: number): CachedLayer | undefined =>
  mapping.本地存储的按键信息.configs.find(
    (layer) => layer.profile === profile && layer.sonProfile === sonProfile,
  );

const modesRecord = (mapping: KeyMapping, profile: number): CachedModes | undefined =>
  mapping.本地存储的按键信息.磁轴.find((layer) => layer.profile === profile);

export const cachedModes = (mapping: KeyMapping, profile: number): MagnetismMode[] =>
  modesRecord(mapping, profile)?.modes ?? [];

const isSure = (record: CachedLayer | CachedModes | undefined) => record !== undefined && !record.isUnsure;

const isKeyMapKnown = (mapping: KeyMapping, profile: number): boolean =>
  subLayersOf(mapping.dev).every((sonProfile) => isSure(subLayer(mapping, profile, sonProfile)));

const areModesKnown = (mapping: KeyMapping, profile: number): boolean =>
  isSure(modesRecord(mapping, profile)) && cachedModes(mapping, profile).length > 0;

export const isKeyLayerKnown = (mapping: KeyMapping, profile: number): boolean =>
  isKeyMapKnown(mapping, profile) && (!mapping.支持磁轴设置标志 || areModesKnown(mapping, profile));

/**
 * Completes the cache for the layer that the keyboard works on. What does not come whole is left out, to be asked
 * for again next time.
 */
export async function readKeyLayer(mapping: KeyMapping, profile: number): Promise<void> {
  if (!isKeyMapKnown(mapping, profile)) await readKeyMaps(mapping, profile);
  const modes = await newModes(mapping, profile);
  if (modes) mapping.___存储按键信息([], [{ profile, modes }], []);
}

/** Once a key map has to be read, those of every layer are. */
async function readKeyMaps(mapping: KeyMapping, profile: number): Promise<void> {
  const { dev } = mapping;
  const layerCount = Math.max(dev.deviceType.layer ?? 1, profile + 1);
  const read: CachedLayer[] = [];
  for (let layer = 0; layer < layerCount; layer += 1) {
    for (const sonProfile of subLayersOf(dev)) {
      if (isSure(subLayer(mapping, layer, sonProfile))) continue;
      const configs = await dev.getKeyConfig(layer, sonProfile);
      if (configs) read.push({ profile: layer, sonProfile, configs });
    }
  }
  mapping.___存储按键信息(read, [], []);
}

/** Nothing when the cache has them as they are, or when the keyboard does not tell them. */
async function newModes(mapping: KeyMapping, profile: number): Promise<MagnetismMode[] | undefined> {
  if (!mapping.支持磁轴设置标志) return modesRecord(mapping, profile) ? undefined : [];
  if (!areModesKnown(mapping, profile)) return readModes(mapping, profile);
  if (profile === mapping.prev按键层索引) return undefined;
  return withSwitchesOfShownLayer(mapping, cachedModes(mapping, profile));
}

async function readModes({ dev }: KeyMapping, profile: number): Promise<MagnetismMode[] | undefined> {
  // Without its version nobody knows how many steps of the keyboard make a millimetre.
  if (!isVersionKnown(dev)) return undefined;
  const modes = await dev.getMultiMagnetismInfo();
  if (!modes?.length) return undefined;
  // Keyboards tell the modes of the layer in use, and the user may have changed it in the middle.
  const layerInUse = (await dev.getCurrentProfile()) ?? profile;
  return layerInUse === profile ? modes : undefined;
}

/** The layers of a keyboard share its switches: what the user says of them on one layer holds on the next. */
function withSwitchesOfShownLayer(mapping: KeyMapping, modes: MagnetismMode[]): MagnetismMode[] {
  const shown = cachedModes(mapping, mapping.prev按键层索引);
  return modes.map((mode) => {
    const switchType = shown.find((other) => isSameKey(other, mode))?.轴体;
    return switchType === undefined ? mode : { ...mode, 轴体: switchType };
  });
}

/** Shows what the cache knows of the layer, unless the pages have gone on to another one. */
export function showKeyLayer(mapping: KeyMapping, profile: number): void {
  const { KB改键设置, 磁轴 } = mapping.wj;
  if (KB改键设置.当前按键层 !== profile) return;
  mapping.isKeyLayerWhole = isKeyLayerKnown(mapping, profile);
  showRemaps(mapping, profile);

  const { configs } = mapping.本地存储的按键信息;
  const travel = MagnetismModeConverter.固件读取磁轴ListToWJ磁轴List(
    profile,
    configs,
    cachedModes(mapping, profile),
  );
  磁轴.所有按键 = travel.wj_按键磁轴设置数组;
  磁轴.snapKeys = travel.wj_SnapKey数组;
  磁轴.mdsKeys = [];
}

export function showRemaps(mapping: KeyMapping, profile: number): void {
  const { KB改键设置 } = mapping.wj;
  if (KB改键设置.当前按键层 !== profile) return;
  const remaps: KeyConfig[] = subLayer(mapping, profile, 0)?.configs ?? [];
  const configs = MagnetismModeConverter.固件读取改键ToWJ改键(remaps, cachedModes(mapping, profile));
  KB改键设置.所有改键信息 = [{ profile, sonProfile: 0, configs }];
}

export const cachedFnLayer = (
  mapping: KeyMapping,
  profile: number,
  system: HostSystem,
): CachedFnLayer | undefined =>
  mapping.本地存储的按键信息.fnConfigs.find((layer) => layer.profile === profile && layer.fnSys === system);

/** The Fn layers that the keyboard has. A system that the catalogue does not name has as many as Windows. */
function fnLayersOf(mapping: KeyMapping): { profile: number; fnSys: HostSystem }[] {
  const { fnSysLayer } = mapping.dev.deviceType;
  const counts: Partial<Record<HostSystem, number>> = { ...fnSysLayer };
  counts[mapping.wj.KB改键设置.当前Fn系统] ??= fnSysLayer?.win ?? 0;
  return Object.entries(counts).flatMap(([system, count]) =>
    Array.from({ length: count }, (_, profile) => ({ profile, fnSys: system as HostSystem })),
  );
}

/** Completes the cache for an Fn layer of the shown system; true when the keyboard had to be asked. */
export async function readFnLayer(mapping: KeyMapping, profile: number): Promise<boolean> {
  const system = mapping.wj.KB改键设置.当前Fn系统;
  const layers = fnLayersOf(mapping);
  const isThere = layers.some((layer) => layer.profile === profile && layer.fnSys === system);
  if (!isThere || isSure(cachedFnLayer(mapping, profile, system))) return false;

  const read: CachedFnLayer[] = [];
  for (const layer of layers) {
    if (isSure(cachedFnLayer(mapping, layer.profile, layer.fnSys))) continue;
    const configs = await mapping.dev.getFnKeyConfig(layer.profile, layer.fnSys);
    if (configs) read.push({ isFn: true, ...layer, sonProfile: 0, configs });
  }
  mapping.___存储按键信息([], [], read);
  return true;
}

export function showFnLayer(mapping: KeyMapping, profile: number, withOthersOfSystem = false): void {
  const { KB改键设置 } = mapping.wj;
  const system = KB改键设置.当前Fn系统;
  const layers = fnLayersOf(mapping).filter(
    (layer) => layer.fnSys === system && (withOthersOfSystem || layer.profile === profile),
  );
  KB改键设置.所有Fn改键信息 = layers.map((layer) => ({
    isFn: true,
    ...layer,
    sonProfile: 0,
    configs: structuredClone(cachedFnLayer(mapping, layer.profile, layer.fnSys)?.configs ?? []),
  }));
}
