import type { KeyConfig, KeyIdentity } from '../../devices';
import { identify, isSameKey } from '../../keys';
import { withoutKey, withRecord } from '../key_cache/key_config_cache';
import { macroSlotsIn } from '../key_cache/macro_slots';
import { tellFailure } from '../tell_user';
import type { KeyMapping } from './key_mapping';
import { cachedFnLayer, readFnLayer, showFnLayer } from './load_layers';
import { reasonToGiveUp, UnwritableRecord, withMacroSlot } from './unwritable';

/** Gives one key another function while Fn is held. */
export async function remapFnKey(mapping: KeyMapping, htmlCodes: string[]): Promise<void> {
  const key = onlyKey(htmlCodes);
  const { 当前Fn按键层, 所有Fn改键信息 } = mapping.wj.KB改键设置;
  const shown = 所有Fn改键信息.find(
    ({ profile, sonProfile }) => profile === 当前Fn按键层 && sonProfile === 0,
  );
  const config = key && shown?.configs.find((other) => isSameKey(other, key));
  if (config) await writeFnKey(mapping, config);
}

/** The key does again what it did with Fn when it left the factory; the keyboard's class knows what that is. */
export async function restoreFnKey(mapping: KeyMapping, htmlCodes: string[]): Promise<void> {
  const key = onlyKey(htmlCodes);
  if (!key) return;
  const { original } = key;
  await writeFnKey(mapping, { type: 'combo', ...key, skey: original, key: original, key2: original });
}

const onlyKey = (htmlCodes: string[]): KeyIdentity | undefined =>
  htmlCodes.length === 1 ? identify(htmlCodes[0]!) : undefined;

async function writeFnKey(mapping: KeyMapping, config: KeyConfig): Promise<void> {
  const { 当前Fn按键层: layer, 当前Fn系统: system } = mapping.wj.KB改键设置;
  await readFnLayer(mapping, layer);
  const held = cachedFnLayer(mapping, layer, system);
  try {
    if (!held || held.isUnsure) throw new UnwritableRecord('写入失败');
    const others = withoutKey(held.configs, config);
    const slotsOfOthers = [
      ...mapping.___getOtherCpMacroIDList(layer, true),
      ...macroSlotsIn([{ configs: others }]),
    ];
    const own = held.configs.find((other) => isSameKey(other, config));
    const record = withMacroSlot(config, own, slotsOfOthers);
    mapping.doubtFnLayer(layer, system);
    const answer = await mapping.dev.setFnKeyConfigSimple(record, layer, system);
    if (!answer) throw new UnwritableRecord('写入失败');
    const configs = withRecord(others, answer);
    mapping.___存储按键信息([], [], [{ isFn: true, profile: layer, sonProfile: 0, fnSys: system, configs }]);
  } catch (fault) {
    const reason = reasonToGiveUp(fault);
    if (!reason) throw fault;
    tellFailure(reason);
  }
  if (mapping.takenEdit === mapping.wj.按键修改动作) showFnLayer(mapping, layer);
}
