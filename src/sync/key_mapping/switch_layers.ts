import { startHostLight, stopHostLight } from '../host_light';
import { tellFailure } from '../tell_user';
import type { KeyMapping } from './key_mapping';
import { loadFnLayer, loadKeyLayer, showFnLayer, showKeyLayer } from './load_layers';

/** A page has chosen another key layer: the keyboard changes to it, and its keys are shown. */
export async function followPageToKeyLayer(mapping: KeyMapping): Promise<void> {
  const { dev, wj } = mapping;
  const { KB改键设置 } = wj;
  const chosen = KB改键设置.当前按键层;
  wj.按键层切换事件 = 'start_开始调用';
  if (chosen === mapping.prev按键层索引) {
    wj.按键层切换事件 = 'none_调用结束';
    return;
  }

  wj.按键层切换事件 = 'ing_调用中';
  let isChanged = false;
  try {
    await stopHostLight(wj);
    isChanged = await dev.setCurrentProfile(chosen);
    if (isChanged) {
      mapping.isProfileKnown = true;
      // The switch types of the new layer come from the one before, so that one stays on record until now.
      await loadKeyLayer(mapping, chosen);
      mapping.prev按键层索引 = chosen;
    }
    mapping.failedLayerSwitches.forget();
  } catch (fault) {
    if (!mapping.failedLayerSwitches.isLast(chosen, wj)) throw fault;
    tellFailure('写入失败');
    if (isChanged) mapping.prev按键层索引 = chosen;
    KB改键设置.当前按键层 = mapping.prev按键层索引;
    showKeyLayer(mapping, mapping.prev按键层索引);
  } finally {
    await startHostLight(wj);
  }
  wj.按键层切换事件 = 'none_调用结束';
}

/** Keyboards are not told which Fn layer is on screen: only its keys are shown. */
export async function followPageToFnLayer(mapping: KeyMapping): Promise<void> {
  const { wj } = mapping;
  const { KB改键设置 } = wj;
  const { 当前Fn按键层: layer, 当前Fn系统: system } = KB改键设置;
  wj.fn层切换事件 = 'start_开始调用';
  if (layer === mapping.prevFn层索引 && system === mapping.prevFn系统) {
    wj.fn层切换事件 = 'none_调用结束';
    return;
  }

  wj.fn层切换事件 = 'ing_调用中';
  try {
    await stopHostLight(wj);
    await loadFnLayer(mapping, layer);
    mapping.prevFn层索引 = layer;
    mapping.prevFn系统 = system;
    mapping.failedFnLayerSwitches.forget();
  } catch (fault) {
    if (!mapping.failedFnLayerSwitches.isLast(`${system} ${layer}`, wj)) throw fault;
    tellFailure('加载失败');
    KB改键设置.当前Fn按键层 = mapping.prevFn层索引;
    KB改键设置.当前Fn系统 = mapping.prevFn系统;
    showFnLayer(mapping, mapping.prevFn层索引);
  } finally {
    await startHostLight(wj);
  }
  wj.fn层切换事件 = 'none_调用结束';
}
