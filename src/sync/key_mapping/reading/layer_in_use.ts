import { reportFault } from '../../../common';
import type { KeyReading } from '../../../devices';
import { isMissingNews } from '../../../driver_link';
import type { KeyMapping } from '../key_mapping';

/*
 * Keyboards tell and take the travels of the layer in use alone, and their users can choose another one on them at any
 * moment.
 */

const questions = 3;

/** Asks the keyboard. It may stay silent, or name a layer that its model lacks. */
export async function askLayerInUse(mapping: KeyMapping): Promise<void> {
  const { dev } = mapping;
  // What comes from now on may be newer than the answer.
  mapping.hasProfileNews = false;
  mapping.layerInUse = undefined;
  for (let question = 0; question < questions && mapping.layerInUse === undefined; question += 1) {
    const profile = await dev.getCurrentProfile();
    if (profile !== undefined && profile < (dev.deviceType.layer ?? 1)) mapping.layerInUse = profile;
  }
  mapping.hasToldProfile ||= mapping.layerInUse !== undefined;
}

/** False when the keyboard does not change its layer. */
export async function leadTo(mapping: KeyMapping, profile: number): Promise<boolean> {
  let isTaken = false;
  try {
    isTaken = await mapping.dev.setCurrentProfile(profile);
  } finally {
    mapping.layerInUse = isTaken ? profile : undefined;
    mapping.hasProfileNews ||= !isTaken;
  }
  return isTaken;
}

/** Turns the keyboard to another layer for a moment. False when it does not, or the work has failed. */
export async function onLayer(
  mapping: KeyMapping,
  profile: number,
  work: () => Promise<boolean>,
): Promise<boolean> {
  let isDone = false;
  const leadBack = () => leadTo(mapping, mapping.prev按键层索引);
  try {
    isDone = (await leadTo(mapping, profile)) && (await work());
  } finally {
    // Otherwise the pages would follow it to a layer that nobody has chosen.
    const isBack = (await leadBack().catch(reportFault)) || (await leadBack());
    isDone &&= isBack;
  }
  return isDone;
}

/** True when the keyboard still works on this layer: what was asked or written just now concerned it. */
export async function confirmLayer(
  mapping: KeyMapping,
  profile: number,
  reading?: KeyReading,
): Promise<boolean> {
  reading?.giveWay?.();
  try {
    await askLayerInUse(mapping);
    // Of one that never names its layer nothing better is known.
    if (!mapping.hasToldProfile) mapping.layerInUse = profile;
  } finally {
    mapping.hasProfileNews ||= mapping.layerInUse !== profile;
  }
  if (mapping.layerInUse === profile) return true;
  mapping.parts.doubt({ of: 'modes', profile });
  return false;
}

/** Asks the keyboard only where something hints at another layer. One that never names its layer may be on any. */
export const isInUse = async (mapping: KeyMapping, profile: number): Promise<boolean> =>
  !mapping.hasToldProfile ||
  (!mapping.hasProfileNews && !isMissingNews() && mapping.layerInUse === profile) ||
  confirmLayer(mapping, profile);
