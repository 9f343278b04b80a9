import { ScreenTypeTag, tagOf } from '../../cloud';
import { deepEqual } from '../../common';
import type { KeyConfig, KeyConfigType } from '../../devices';
import type { ImageLikeItem } from '../../driver_link';
import { functionKeyActionCells, KeyCodeConverter, mouseButtonActionCells } from '../../keys';
import { remapTypes } from '../keyboard/key_records';
import { type ConfigRecord, decodeConfigRecord } from './config_record';

/** What the pages mark as changed. Any other action of a key would go unnoticed. */
const markedOnKeyboards: readonly KeyConfigType[] = ['forbidden', ...remapTypes];
const markedOnMice: readonly KeyConfigType[] = [
  'forbidden',
  'combo',
  'ConfigMacro',
  'ConfigFunction',
  'ConfigMouse',
  'ConfigControlRecoil',
];

/** A layer has fewer: up to four actions and a travel for each key. */
const mostRecords = 1000;
/** Far more than a device could play: of a shorter one the user is told that it is too long. */
const mostMacroEvents = 2000;

/**
 * Nothing for a configuration that cannot be used. The user's own one, which has its id inside as well, may hold
 * whatever his device has told; one of somebody else does to the keys what the pages will show of them.
 */
export async function openConfiguration({
  id,
  screen_type,
  data,
}: Pick<ImageLikeItem, 'screen_type' | 'data'> & { id?: string }): Promise<ConfigRecord | undefined> {
  const record = await decodeConfigRecord(data);
  const isOwn = id !== undefined && record?.localId === String(id);
  return record && (isOwn || isPlain(record, screen_type)) ? record : undefined;
}

function isPlain(record: ConfigRecord, screen_type: string): boolean {
  const { value = [], configValuesForAllSonProfiles = [], magnetismModes = [], fn } = record;
  const configs = [value, ...configValuesForAllSonProfiles].flat();
  if (configs.length + magnetismModes.length > mostRecords) return false;
  const marked = tagOf(screen_type) === ScreenTypeTag.config_mouse ? markedOnMice : markedOnKeyboards;
  return configs.every((config) => {
    // The functions that a keyboard has with Fn are its own; they stay when the layer is written.
    if (fn && config.type === 'ConfigUnknown') return true;
    if (config.type === 'ConfigMacro') return config.macro.length <= mostMacroEvents;
    return marked.includes(config.type) && isNamedRight(config);
  });
}

/** A record may have a name for the pages and a cell for the device. */
function isNamedRight(config: KeyConfig): boolean {
  switch (config.type) {
    case 'combo': {
      const { key, original } = config;
      return key <= 0xff || key === original || KeyCodeConverter.hidCodeMapHtmlCode(key) !== undefined;
    }
    case 'ConfigFunction': {
      const { key, value } = config;
      const isRapidFire = key === '火力' && value?.[0] === 11;
      if (isRapidFire || !Object.hasOwn(functionKeyActionCells, key)) return isRapidFire;
      return !value || deepEqual(value, functionKeyActionCells[key]);
    }
    case 'ConfigMouse':
      if (config.value) return config.key === undefined && config.value[0] === 1;
      return Object.hasOwn(mouseButtonActionCells, String(config.key));
    default:
      return true;
  }
}
