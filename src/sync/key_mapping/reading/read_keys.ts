import { deepEqual, reportFault } from '../../../common';
import type { HostSystem, KeyReading, MagnetismMode } from '../../../devices';
import { isSameKey } from '../../../keys';
import { givingWayTo } from '../../given_way';
import { subLayersOf } from '../../key_cache/default_cache';
import type { CachedFnLayer, CachedLayer, CachedModes } from '../../key_cache/key_config_cache';
import type { KeyMapping } from '../key_mapping';
import type { KeyPart } from '../key_parts';
import { confirmLayer } from './layer_in_use';
import { learnDistances } from './learn_distances';

export const subLayerRecord = (mapping: KeyMapping, profile: number, sonProfile: number) =>
  mapping.本地存储的按键信息.configs.find(
    (layer) => layer.profile === profile && layer.sonProfile === sonProfile,
  );

const modesRecord = (mapping: KeyMapping, profile: number) =>
  mapping.本地存储的按键信息.磁轴.find((layer) => layer.profile === profile);

export const cachedModes = (mapping: KeyMapping, profile: number): MagnetismMode[] =>
  modesRecord(mapping, profile)?.modes ?? [];

export const fnLayerRecord = (mapping: KeyMapping, profile: number, system: string) =>
  mapping.本地存储的按键信息.fnConfigs.find((layer) => layer.profile === profile && layer.fnSys === system);

export const partsOfKeyLayer = ({ dev }: KeyMapping, profile: number): KeyPart[] => [
  ...subLayersOf(dev).map((sonProfile): KeyPart => ({ of: 'keys', profile, sonProfile })),
  { of: 'modes', profile },
];

/** The Fn layers that the keyboard has. A system that the catalogue does not name has as many as Windows. */
export function fnLayerParts({ dev, prevFn系统 }: KeyMapping): Extract<KeyPart, { of: 'fn' }>[] {
  const { fnSysLayer } = dev.deviceType;
  const counts: Partial<Record<HostSystem, number>> = { ...fnSysLayer };
  counts[prevFn系统] ??= fnSysLayer?.win ?? 0;
  return Object.entries(counts).flatMap(([system, count]) =>
    Array.from({ length: count }, (_, profile) => ({
      of: 'fn' as const,
      profile,
      fnSys: system as HostSystem,
    })),
  );
}

/** The cache has something to show of each part, of whichever keyboard it is. */
export const isPictured = (mapping: KeyMapping, parts: readonly KeyPart[]): boolean =>
  parts.every((part) => {
    if (part.of === 'fn') return fnLayerRecord(mapping, part.profile, part.fnSys);
    if (part.of === 'modes') return modesRecord(mapping, part.profile);
    return subLayerRecord(mapping, part.profile, part.sonProfile);
  });

/** Asks for each part that the keyboard has not told yet; false when it keeps one to itself. */
export async function readParts(
  mapping: KeyMapping,
  parts: readonly KeyPart[],
  reading?: KeyReading,
): Promise<boolean> {
  for (const part of parts) {
    if (!mapping.parts.isTold(part)) await readPart(mapping, part, reading);
  }
  return parts.every(mapping.parts.isTold);
}

/** After a failed edit. The user knows of it already, and what cannot be read now is read later. */
export async function readDoubted(mapping: KeyMapping, parts: readonly KeyPart[]): Promise<void> {
  await readParts(mapping, parts).catch(reportFault);
}

async function readPart(mapping: KeyMapping, part: KeyPart, reading?: KeyReading): Promise<void> {
  const told = await askFor(mapping, part, reading);
  if (told) mapping.___存储按键信息(...told);
  else await noteVainQuestion(mapping, part);
}

/** A keyboard that answers other questions may not have the part. One that is silent will tell it later. */
export async function noteVainQuestion(mapping: KeyMapping, part: KeyPart): Promise<void> {
  if (mapping.hasToldProfile && (await mapping.dev.getCurrentProfile()) === undefined) {
    throw new Error('The keyboard does not answer.');
  }
  mapping.parts.noteSilence(part);
}

type Told = [CachedLayer[], CachedModes[], CachedFnLayer[]];

export async function askFor(
  mapping: KeyMapping,
  part: KeyPart,
  reading?: KeyReading,
): Promise<Told | undefined> {
  const { dev } = mapping;
  const { profile } = part;
  if (part.of === 'modes') {
    const modes = mapping.支持磁轴设置标志 ? await readModes(mapping, profile, reading) : [];
    return modes && [[], [{ profile, modes }], []];
  }
  if (part.of === 'fn') {
    const { fnSys } = part;
    const configs = await dev.getFnKeyConfig(profile, fnSys, reading);
    return configs && [[], [], [{ isFn: true, profile, fnSys, sonProfile: 0, configs }]];
  }
  const { sonProfile } = part;
  const firstActions = subLayerRecord(mapping, profile, 0)?.configs;
  const configs = await dev.getKeyConfig(profile, sonProfile, firstActions, reading);
  return configs && [[{ profile, sonProfile, configs }], [], []];
}

/** Nothing when the keyboard does not tell them, or those of another layer. */
async function readModes(
  mapping: KeyMapping,
  profile: number,
  reading?: KeyReading,
): Promise<MagnetismMode[] | undefined> {
  const modes = await mapping.dev.getMultiMagnetismInfo(reading);
  if (!modes?.length) return undefined;
  const hadNews = mapping.hasProfileNews;
  await learnDistances(mapping);
  if (!(await confirmLayer(mapping, profile, reading))) return undefined;
  // Its user may have been at another layer meanwhile, and some of the lists are of that one.
  return hadNews ? readModes(mapping, profile, reading) : modes;
}

/**
 * The layers of a keyboard share its switches: what the user says of them on one layer holds on the next. Whether the
 * keyboard sees it so is for itself to tell.
 */
export function carrySwitchTypes(mapping: KeyMapping, from: number, to: number): void {
  const modes = cachedModes(mapping, to);
  if (!mapping.parts.isTold({ of: 'modes', profile: to }) || modes.length === 0) return;
  const withSwitch = modes.map((mode) => {
    const switchType = cachedModes(mapping, from).find((other) => isSameKey(other, mode))?.轴体;
    return switchType === undefined ? mode : { ...mode, 轴体: switchType };
  });
  if (deepEqual(withSwitch, modes)) return;
  mapping.___存储按键信息([], [{ profile: to, modes: withSwitch }], []);
  mapping.parts.doubt({ of: 'modes', profile: to });
}

/** What the keyboard keeps to itself is asked for again, but not for ever. */
export const unreadParts = (mapping: KeyMapping): KeyPart[] =>
  allParts(mapping).filter((part) => !mapping.parts.isTold(part) && !mapping.parts.is(part, 'missing'));

const isOnPages = ({ prev按键层索引, prevFn层索引, prevFn系统 }: KeyMapping, part: KeyPart): boolean =>
  part.of === 'fn'
    ? part.profile === prevFn层索引 && part.fnSys === prevFn系统
    : part.profile === prev按键层索引;

export const isAllKnown = (mapping: KeyMapping): boolean => allParts(mapping).every(mapping.parts.isTold);

/** The layers on the pages come first, then what a profile needs before it can be shown. */
function allParts(mapping: KeyMapping): KeyPart[] {
  const { dev, prev按键层索引: current } = mapping;
  const profiles = Array.from({ length: dev.deviceType.layer ?? 1 }, (_, profile) => profile);
  const keyParts = profiles.flatMap((profile) => partsOfKeyLayer(mapping, profile));
  const rank = (part: KeyPart) => {
    if (isOnPages(mapping, part)) return part.of === 'fn' ? 1 : 0;
    return part.of === 'keys' && part.sonProfile === 0 ? 2 : 3;
  };
  return [
    ...fnLayerParts(mapping),
    // Magnetic modes are told of the layer in use alone.
    ...keyParts.filter(({ of, profile }) => of === 'keys' || profile === current),
  ].toSorted((a, b) => rank(a) - rank(b));
}

/**
 * What is to be read behind the pages. A keyboard that was out of sight is asked for what is on the pages alone: its
 * picture will do for the rest until somebody needs it.
 */
export const nextPartToRead = (mapping: KeyMapping): KeyPart | undefined =>
  unreadParts(mapping).find((part) => isOnPages(mapping, part) || !mapping.parts.is(part, 'remembered'));

/** It gives way to the next pass, and begins anew after it. */
export async function readNextPart(
  mapping: KeyMapping,
  isCalled: () => boolean,
): Promise<KeyPart | undefined> {
  const part = nextPartToRead(mapping);
  if (part) await readPart(mapping, part, givingWayTo(isCalled));
  return part;
}
