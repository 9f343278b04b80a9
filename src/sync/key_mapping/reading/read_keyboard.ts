import { reportFault } from '../../../common';
import { tellFailure } from '../../tell_user';
import type { KeyMapping } from '../key_mapping';
import { isOfKeyLayer } from '../named_keys';
import { showFnLayers } from '../showing/shown_fn_layers';
import { showKeyLayer } from '../showing/shown_keys';
import { isChangeOwed, takeBack } from '../taking_back/begun_change';
import { learnDistances } from './learn_distances';
import { readOutline } from './outline';

/**
 * Learns what must be known before the keyboard is on screen. Its keys are shown at once when the cache has a picture
 * of them; all that was not read now is read with the next passes, behind the pages.
 */
export async function readKeyboard(mapping: KeyMapping): Promise<void> {
  mapping.forget();
  await followProfile(mapping);
  // The next passes try again.
  if (isChangeOwed(mapping)) await takeBack(mapping).catch(reportFault);
  await showOrRead(mapping);
  showFnLayers(mapping);

  await startDate(mapping);
  await learnDistances(mapping);
}

/** Keyboards with a clock on their screen follow that of the computer. */
async function startDate({ dev }: KeyMapping): Promise<void> {
  if (dev.deviceType.other?.screen?.date) await dev.setOLEDClock();
}

export async function showOrRead(mapping: KeyMapping): Promise<void> {
  await readOutline(mapping);
  showKeyLayer(mapping);
}

/**
 * Asks which layer the keyboard works on. The user may have chosen another one on the keyboard itself; what he wanted
 * of the keys of the old one is lost then, since magnetic commands reach only the layer in use.
 */
export async function followProfile(mapping: KeyMapping): Promise<void> {
  const { wj, prev按键层索引: shown } = mapping;
  const profile = await askProfile(mapping);
  if (profile === undefined) return;
  const isFirstTime = !mapping.hasToldProfile;
  mapping.isProfileKnown = true;
  mapping.hasToldProfile = true;
  if (profile === shown) return;

  // A write of the last moment may have reached the new layer.
  for (const layer of [shown, profile]) mapping.doubt({ of: 'modes', profile: layer });
  const lost = wj.waitingKeyEdits.filter(isOfKeyLayer);
  mapping.endEdits(lost, true);
  if (lost.length > 0) tellFailure('写入失败', wj);
  mapping.prev按键层索引 = profile;
  // Which one he has chosen on the pages meanwhile comes next, unless the keyboard was out of sight since.
  if (isFirstTime || wj.KB改键设置.当前按键层 === shown) wj.KB改键设置.当前按键层 = profile;
  // What is set before its keys are there would reach no layer. When they cannot be read, the next pass goes on.
  wj.按键层切换事件 = 'ing_调用中';
  await showOrRead(mapping);
  wj.按键层切换事件 = 'none_调用结束';
}

const questions = 3;

/** Nothing when the keyboard stays silent, or names a layer that its model lacks. */
async function askProfile({ dev }: KeyMapping): Promise<number | undefined> {
  for (let question = 0; question < questions; question += 1) {
    const profile = await dev.getCurrentProfile();
    if (profile !== undefined && profile < (dev.deviceType.layer ?? 1)) return profile;
  }
  return undefined;
}
