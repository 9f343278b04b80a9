import type { KeyboardState } from '../../../tests/support/driver_service';
import { SwitchType } from '../../common';
import { KeyActionCodec, type KeyboardDevice, type KeyConfig, type MagnetismMode } from '../../devices';
import { loadKeyConfigCache } from '../key_cache/key_config_cache';
import type { DeviceOnDesk } from './device_on_desk';

/** Of a mouse its buttons. */
type HasKeys = Pick<KeyboardDevice, 'defaultMatrix' | 'findIndexInDefaultMatrix'>;
/** With the form in which it counts distances. */
type Keyboard = KeyboardDevice & { toRawDistance(operation: number, millimetres: number): number };

const modeCodes = { normal: 0, dks: 2, mt: 3, tgl_hold: 4, tgl_dots: 5, snap: 7 };
const rapidTrigger = 128;
/** Only other programs know it. */
const namelessMode = 6;
const distances = {
  travel: ['travel', 0],
  liftTravel: ['liftTravel', 1],
  firePressTravel: ['firePressTravel', 2],
  fireLiftTravel: ['fireLiftTravel', 3],
  dynamicTravel: ['dynamicTravel', 4],
  deadZone: ['deadZoneTravel', 6],
  topDeadZone: ['topDeadZoneTravel', 251],
} as const;

/** The cells of a layer when all its keys are what these records say, and the others what they were made to be. */
export function cellsOf(dev: HasKeys, records: readonly KeyConfig[] = []): number[][] {
  const cells = Array.from({ length: dev.defaultMatrix.length / 4 }, (_, position) =>
    dev.defaultMatrix.slice(position * 4, position * 4 + 4),
  );
  for (const record of records)
    cells[dev.findIndexInDefaultMatrix(record.original, record.index)!] = [
      ...KeyActionCodec.configToMatrix(record)!,
    ];
  return cells;
}

/**
 * What a keyboard holds, with what the program has learnt of the first layer and of the Fn layers put in its place: both
 * are equal when it has learnt all of it.
 */
export async function asLearnt(device: DeviceOnDesk): Promise<KeyboardState> {
  const state = await device.state();
  const dev = device.served.dev as unknown as Keyboard;
  const { configs, 磁轴, fnConfigs } = loadKeyConfigCache(dev.deviceType.id);
  const keys = state.keyNames.flatMap((name, position) => (name ? [position] : []));
  const putKeys = (cells: number[][], records?: readonly KeyConfig[]) => {
    const learnt = cellsOf(dev, records);
    for (const position of keys) cells[position] = learnt[position]!;
  };
  const subLayers = dev.isMagnetism ? state.layers[0]! : state.layers[0]!.slice(0, 1);
  for (const [place, cells] of subLayers.entries())
    putKeys(cells, configs.find(({ profile, sonProfile }) => profile + sonProfile === place)?.configs);
  for (const { profile, fnSys, configs: records } of fnConfigs)
    putKeys(state.fnLayers[fnSys][profile]!, records);
  if (!dev.isMagnetism) return state;

  const lists = state.magnetic[0]!;
  for (const position of keys.filter((key) => lists.mode[key]! % rapidTrigger !== namelessMode))
    for (const list of Object.values(lists)) if (list.length > 0) list[position] = -1;
  for (const mode of 磁轴.flatMap(({ modes }) => modes)) putMode(dev, lists, mode);
  return state;
}

function putMode(dev: Keyboard, lists: Record<string, unknown[]>, mode: MagnetismMode): void {
  const position = dev.findIndexInDefaultMatrix(mode.original, mode.index)!;
  const put = (name: string, value: unknown) => {
    if (lists[name]!.length > 0 && value !== undefined) lists[name]![position] = value;
  };
  put('mode', modeCodes[mode.option] + (mode.fire ? rapidTrigger : 0));
  for (const [list, [field, operation]] of Object.entries(distances)) {
    const millimetres = mode[field];
    put(list, millimetres === undefined ? undefined : dev.toRawDistance(operation, millimetres));
  }
  if (mode.option === 'dks') put('triggers', mode.triggerModes);
  if (mode.option === 'mt') put('holdTime', mode.mt_time! / 10);
  if (mode.option === 'snap')
    put('partner', dev.findIndexInDefaultMatrix(mode.bindKeyOriginal!, mode.bindKeyIndex));
  if (mode.轴体) put('switchType', SwitchType[mode.轴体 as keyof typeof SwitchType]);
}
