import {
  factoryFnMatrix,
  type HostSystem,
  KeyActionCodec,
  type KeyboardDevice,
  type KeyConfig,
} from '../../devices';
import { createPlainTravel, modelTravel } from '../../store';
import type { KeyConfigCache } from './key_config_cache';

export const subLayersOf = ({ deviceType }: KeyboardDevice): number[] =>
  deviceType.magnetism ? [0, 1, 2, 3] : [0];

/** A layer in which no key does anything: a record for every key of the keyboard. */
export const emptyLayer = ({ defaultMatrix }: KeyboardDevice): KeyConfig[] =>
  KeyActionCodec.matrixToConfigs(defaultMatrix, new Uint8Array(defaultMatrix.length));

/** What the model's keys have unless the user sets something else; mm. */
export function defaultTravels(keyboard: KeyboardDevice) {
  const plain = createPlainTravel(modelTravel(keyboard));
  return {
    travel: plain.行程按下,
    liftTravel: plain.行程抬起,
    deadZoneTravel: plain.死区,
    topDeadZoneTravel: plain.顶部死区,
  };
}

/** A few models have no cells of their own for a system: there no key does anything. */
export function factoryFnKeys(keyboard: KeyboardDevice, system: HostSystem): KeyConfig[] {
  const { defaultMatrix } = keyboard;
  const cells = factoryFnMatrix(keyboard, system);
  return KeyActionCodec.matrixToConfigs(defaultMatrix, cells.length > 0 ? cells : defaultMatrix.map(() => 0));
}

/** What the keys do after a reset, told from the model alone, without asking the keyboard. */
export function createDefaultCache(
  keyboard: KeyboardDevice,
  { reportRate }: { reportRate?: number } = {},
): KeyConfigCache {
  const { layer = 1, fnSysLayer } = keyboard.deviceType;
  const atReset = reportRate === undefined ? {} : { reportRate };
  const layers = Array.from({ length: layer }, (_, profile) => profile);

  return {
    configs: layers.flatMap((profile) =>
      subLayersOf(keyboard).map((sonProfile) => ({
        profile,
        sonProfile,
        configs: sonProfile === 0 ? [] : emptyLayer(keyboard),
        ...atReset,
      })),
    ),
    // Only the keyboard tells its travels, since firmware versions differ in theirs.
    磁轴: [],
    fnConfigs: (Object.entries({ ...fnSysLayer }) as [HostSystem, number][]).flatMap(([system, count]) =>
      Array.from({ length: count }, (_, profile) => ({
        profile,
        sonProfile: 0,
        configs: factoryFnKeys(keyboard, system),
        ...atReset,
        isFn: true as const,
        fnSys: system,
      })),
    ),
  };
}
