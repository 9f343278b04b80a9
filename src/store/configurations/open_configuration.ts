import { ScreenTypeTag, tagOf } from '../../cloud';
import type { KeyConfigType } from '../../devices';
import type { ImageLikeItem } from '../../driver_link';
import { MouseButton } from '../../keys';
import { remapTypes } from '../keyboard/key_records';
import { buttonsThatClickLeft } from '../mouse/mouse_remapping';
import { type ConfigRecord, decodeConfigRecord } from './config_record';
import { isNamedRight } from './plain_actions';
import { areBindingsWhole } from './whole_bindings';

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
  const isForMice = tagOf(screen_type).toLowerCase() === ScreenTypeTag.config_mouse;
  const marked = isForMice ? markedOnMice : markedOnKeyboards;
  const areKnown = configs.every((config) => {
    // The functions that a keyboard has with Fn are its own; they stay when the layer is written.
    if (fn && config.type === 'ConfigUnknown') return true;
    return marked.includes(config.type) && isNamedRight(config);
  });
  return areKnown && areBindingsWhole(record) && (!isForMice || isLeftClickInReach(record));
}

/** Mice that have these show them. What else a mouse has a place for may be no button at all. */
const ordinaryButtons: readonly MouseButton[] = [
  MouseButton.Left,
  MouseButton.Right,
  MouseButton.Middle,
  MouseButton.Forward,
  MouseButton.Back,
];

/** Where no button clicks left any more, the user is told so when he writes it. */
function isLeftClickInReach({ value = [] }: ConfigRecord): boolean {
  const clicking = buttonsThatClickLeft(value);
  return clicking.length === 0 || clicking.some((button) => ordinaryButtons.includes(button));
}
