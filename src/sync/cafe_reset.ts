import { extraKeyboardRows, extraMouseRows } from '../catalogue';
import { reportFault } from '../common';
import type { AttachedDevice, KeyboardDevice, MousePan1080Device } from '../devices';
import { forgetRtStab } from '../store';
import { createDefaultCache } from './key_cache/default_cache';
import { type KeyConfigCache, storeKeyConfigCache } from './key_cache/key_config_cache';
import { dropCaches } from './model_caches';
import { forgetMacroSteps } from './mouse/macro_steps';
import { dropUnfinished } from './unfinished';

type CafeDevice = KeyboardDevice | MousePan1080Device;

/**
 * Devices for internet cafés are reset between two guests, and tell so when they are attached. Then nothing of the
 * guest before may be left in the program either, nor reach the device. Gives whether it was so.
 */
export async function followCafeReset(dev: AttachedDevice): Promise<boolean> {
  if (!isForCafes(dev) || dev.deviceType.isBoot) return false;
  const answer = await dev.getWangBaReset().catch(reportFault);
  if (answer !== 1) return false;

  const { id } = dev.deviceType;
  forgetRtStab(id);
  dropCaches(id);
  storeKeyConfigCache(id, dev.type === 'keyboard' ? createDefaultCache(dev) : untouchedButtons(dev));
  dropUnfinished(dev.deviceType);
  forgetMacroSteps(dev.deviceType);
  return true;
}

function isForCafes(dev: AttachedDevice): dev is CafeDevice {
  const isAmong = (rows: readonly { id: number }[]) => rows.some(({ id }) => id === dev.deviceType.id);
  if (dev.type === 'keyboard') return isAmong(extraKeyboardRows);
  return dev.type === 'mousePan1080' && isAmong(extraMouseRows);
}

const untouchedButtons = ({ deviceType: { layer = 1 } }: MousePan1080Device): KeyConfigCache => ({
  configs: Array.from({ length: layer }, (_, profile) => ({ profile, sonProfile: 0, configs: [] })),
  磁轴: [],
  fnConfigs: [],
});
