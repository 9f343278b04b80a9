import { startHostLight, stopHostLight } from '../../host_light';
import { tellFailure } from '../../tell_user';
import { isOfKeyLayer } from '../key_edits';
import type { KeyMapping } from '../key_mapping';
import { leadTo } from '../reading/layer_in_use';
import { carrySwitchTypes } from '../reading/read_keys';
import { showFnLayers } from '../showing/shown_fn_layers';
import { showKeyLayer } from '../showing/shown_keys';
import { showOrRead } from './read_keyboard';

/**
 * A page has chosen another key layer: the keyboard changes to it, and its keys are shown. What the user wants of the
 * layer before comes first.
 */
export async function followPageToKeyLayer(mapping: KeyMapping): Promise<void> {
  const { wj } = mapping;
  const { KB改键设置 } = wj;
  const [inUse, chosen] = [mapping.prev按键层索引, KB改键设置.当前按键层];
  wj.按键层切换事件 = 'start_开始调用';
  // A read that broke off has left the keys of the layer before on the pages.
  const isShown = chosen === inUse && mapping.shown?.profile === chosen;
  if (isShown) wj.按键层切换事件 = 'none_调用结束';
  if (isShown || wj.waitingKeyEdits.some(isOfKeyLayer)) return;

  wj.按键层切换事件 = 'ing_调用中';
  try {
    await stopHostLight(wj);
    if (mapping.layerInUse !== chosen && !(await leadTo(mapping, chosen)))
      throw new Error('The keyboard does not change its layer.');
    mapping.prev按键层索引 = chosen;
    carrySwitchTypes(mapping, inUse, chosen);
    await showOrRead(mapping);
    mapping.failedLayerSwitches.forget();
  } catch (fault) {
    if (mapping.failedLayerSwitches.countFailure(chosen, wj) === 'try again') throw fault;
    tellFailure('写入失败', wj);
    KB改键设置.当前按键层 = mapping.prev按键层索引;
    showKeyLayer(mapping);
  } finally {
    await startHostLight(wj);
  }
  wj.按键层切换事件 = 'none_调用结束';
}

/** Keyboards are not told which Fn layer is on screen: only its keys are shown. */
export async function followPageToFnLayer(mapping: KeyMapping): Promise<void> {
  const { wj } = mapping;
  const { 当前Fn按键层: layer, 当前Fn系统: system } = wj.KB改键设置;
  if (layer !== mapping.prevFn层索引 || system !== mapping.prevFn系统) {
    mapping.prevFn层索引 = layer;
    mapping.prevFn系统 = system;
    showFnLayers(mapping);
  }
  wj.fn层切换事件 = 'none_调用结束';
}
