import { extraKeyboardRows } from '../../catalogue';
import { LocalStorageUtil } from '../../common';
import { DeviceGun, rtStabSwitchKey, rtStabValueKey, TravelPrecision } from '../../store';
import { createDefaultCache } from '../key_cache/default_cache';
import { keyCacheName, loadKeyConfigCache, storeKeyConfigCache } from '../key_cache/key_config_cache';
import type { KeyMapping } from './key_mapping';
import { loadFnLayer, loadKeyLayer } from './load_layers';

const precisions = {
  [TravelPrecision.Precision001]: '0.01mm',
  [TravelPrecision.Precision0005]: '0.005mm',
  [TravelPrecision.Precision0001]: '0.001mm',
} as const;

/** Reads the keyboard into its state, as far as the model's cache does not know it already. */
export async function readKeyboard(mapping: KeyMapping): Promise<void> {
  const { dev, wj } = mapping;
  await followCafeReset(mapping);
  // Before the first question: after a read that breaks off, what was dropped must not come back.
  mapping.本地存储的按键信息 = loadKeyConfigCache(dev.deviceType.id);
  await showProfile(mapping, await askProfile(mapping));

  const fnLayer = wj.KB改键设置.当前Fn按键层;
  await loadFnLayer(mapping, fnLayer);
  mapping.prevFn层索引 = fnLayer;
  mapping.prevFn系统 = 'win';

  await setClock(mapping);
  // Last, since keyboards with a finer step ask for it themselves when they need it.
  const precision = await dev.getPrecisionEnum();
  if (precision !== undefined && precision in precisions) {
    wj.磁轴.precision = precisions[precision as TravelPrecision];
  }
}

/** Keyboards with a clock on their screen follow that of the computer. */
export async function setClock({ dev }: KeyMapping): Promise<void> {
  if (dev.deviceType.other?.screen?.date) await dev.setOLEDClock();
}

/** The user has chosen another layer on the keyboard itself. Every keyboard gets the message of any. */
export async function followProfileKey(mapping: KeyMapping): Promise<void> {
  await mapping.dev.vendorSleep();
  const profile = await askProfile(mapping);
  const isShown = mapping.isKeyLayerWhole && profile === mapping.prev按键层索引;
  if (!isShown) await showProfile(mapping, profile);
}

/** Another device of the same model may have changed the cache since this one was last on screen. */
export async function showOtherDevice(mapping: KeyMapping): Promise<void> {
  const { dev, wj } = mapping;
  const profile = await askProfile(mapping);
  mapping.本地存储的按键信息 = loadKeyConfigCache(dev.deviceType.id);
  await showProfile(mapping, profile);
  await loadFnLayer(mapping, wj.KB改键设置.当前Fn按键层);
}

async function showProfile(mapping: KeyMapping, profile: number): Promise<void> {
  mapping.wj.KB改键设置.当前按键层 = profile;
  mapping.prev按键层索引 = profile;
  mapping.isProfileKnown = true;
  await loadKeyLayer(mapping, profile);
}

const questions = 3;

/**
 * The layer that the keyboard works on. One that stays silent, or names a layer that its model lacks, counts as being
 * where it was last seen.
 */
async function askProfile({ dev, prev按键层索引 }: KeyMapping): Promise<number> {
  for (let question = 0; question < questions; question += 1) {
    const profile = await dev.getCurrentProfile();
    if (profile !== undefined && profile < (dev.deviceType.layer ?? 1)) return profile;
  }
  return prev按键层索引;
}

/**
 * Keyboards for internet cafés are reset between two guests, and tell so when they are attached. Then nothing of
 * the guest before may be left in the program either.
 */
async function followCafeReset({ dev, wj }: KeyMapping): Promise<void> {
  const { id } = dev.deviceType;
  if (wj.读取设备状态事件 === 'ing_调用中' || !extraKeyboardRows.some((row) => row.id === id)) return;
  if ((await dev.getWangBaReset()) !== 1) return;

  LocalStorageUtil.removeLocalStorage(rtStabValueKey(id));
  LocalStorageUtil.removeLocalStorage(rtStabSwitchKey(id));
  const { 磁轴 } = loadKeyConfigCache(id);
  const modes = 磁轴.find(({ profile }) => profile === wj.KB改键设置.当前按键层)?.modes;
  LocalStorageUtil.removeLocalStorage(keyCacheName(id));
  LocalStorageUtil.removeLocalStorage(`${DeviceGun}_${id}`);
  storeKeyConfigCache(id, createDefaultCache(dev, { modes }));
}
