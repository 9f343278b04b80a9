import { KeyActionCodec, type KeyConfig, type KeyConfigType } from '../../../devices';
import { keyIdOf } from '../../../keys';
import { appStore } from '../../../store';
import { emptyLayer } from '../../key_cache/default_cache';
import { findKey } from '../../key_cache/key_config_cache';
import { isMacro } from '../../key_cache/macro_slots';
import type { KeyMapping } from '../key_mapping';
import { UnwritableRecord } from './unwritable';

/** Boards with magnetic switches have other means for the same. */
const kindsOfPlainBoards: readonly KeyConfigType[] = ['ConfigSnap', 'ConfigMT'];

/**
 * The records of a configuration may come from another model: where one does not fit, none is written. Keys that this
 * keyboard lacks may be disabled.
 */
export function requireFitting(mapping: KeyMapping, configs: readonly KeyConfig[]): void {
  const keys = emptyLayer(mapping.dev);
  const missing = configs.filter((config) => config.type !== 'forbidden' && !findKey(keys, config));
  if (missing.length > 0) throw misfits(missing);
  const unknown = configs.find((record) => {
    const isOfOthers = mapping.支持磁轴设置标志 && kindsOfPlainBoards.includes(record.type);
    return isOfOthers || (!isMacro(record) && !KeyActionCodec.configToMatrix(record));
  });
  if (unknown) throw misfits([unknown]);
}

const misfits = (configs: readonly KeyConfig[]) =>
  new UnwritableRecord({ message: '当前设备缺少所需的按键或功能', detail: labelsOf(configs) });

const mostLabels = 8;

function labelsOf(configs: readonly KeyConfig[]): string {
  const ids = new Set(configs.map((config) => keyIdOf(config) ?? String(config.original)));
  const labels = [...ids].map((id) => appStore.keyCodeToDisplayText[id] || id);
  return labels.length > mostLabels ? `${labels.slice(0, mostLabels).join(', ')}, …` : labels.join(', ');
}
