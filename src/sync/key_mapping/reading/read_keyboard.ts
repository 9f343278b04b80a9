import { reportFault } from '../../../common';
import type { KeyMapping } from '../key_mapping';
import { isOfKeyLayer } from '../named_keys';
import { showFnLayers } from '../showing/shown_fn_layers';
import { showKeyLayer } from '../showing/shown_keys';
import { isChangeOwed, takeBack } from '../taking_back/begun_change';
import { askLayerInUse } from './layer_in_use';
import { learnDistances } from './learn_distances';
import { readOutline } from './outline';

/**
 * Learns what must be known before the keyboard is on screen. Its keys are shown at once when the cache has a picture
 * of them; all that was not read now is read with the next passes, behind the pages.
 */
export async function readKeyboard(mapping: KeyMapping): Promise<void> {
  mapping.forget();
  await followProfile(mapping);
  // One that was chosen on the pages as the keyboard left comes with the next pass, which leads it there.
  if (!mapping.wj.waitingKeyEdits.some(isOfKeyLayer))
    mapping.prev按键层索引 = mapping.layerInUse ?? mapping.wj.KB改键设置.当前按键层;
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
 * The user may have chosen another layer on the keyboard itself. The pages follow as when he chooses one there: behind
 * what he has set before.
 */
export async function followProfile(mapping: KeyMapping): Promise<void> {
  const { prev按键层索引: shown } = mapping;
  const { KB改键设置 } = mapping.wj;
  const isFirstTime = !mapping.hasToldProfile;
  await askLayerInUse(mapping);
  const { layerInUse } = mapping;
  if (layerInUse === undefined || layerInUse === shown) return;
  // A write of the last moment may have reached the new layer.
  for (const profile of [shown, layerInUse]) mapping.doubt({ of: 'modes', profile });
  // Which one he has chosen on the pages meanwhile comes next, unless the keyboard was out of sight since.
  if (isFirstTime || KB改键设置.当前按键层 === shown) KB改键设置.当前按键层 = layerInUse;
}
