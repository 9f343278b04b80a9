import {
  type HostSystem,
  KeyActionCodec,
  type KeyboardDevice,
  type KeyConfig,
  type MagnetismMode,
} from '../../devices';
import { isSameKey } from '../../keys';
import type { KeyConfigCache } from './key_config_cache';

export const subLayersOf = ({ deviceType }: KeyboardDevice): number[] =>
  deviceType.magnetism ? [0, 1, 2, 3] : [0];

/** A layer in which no key does anything: a record for every key of the keyboard. */
export const emptyLayer = ({ defaultMatrix }: KeyboardDevice): KeyConfig[] =>
  KeyActionCodec.matrixToConfigs(defaultMatrix, new Uint8Array(defaultMatrix.length));

/** The travels that the model's keys have unless the user sets others; mm. */
export function defaultTravels({ deviceType }: KeyboardDevice): { travel: number; liftTravel: number } {
  const limits = deviceType.other?.travelSetting?.travel;
  return { travel: limits?.downDefault || 2, liftTravel: limits?.default || 2.8 };
}

interface KnownFacts {
  /** Of an earlier time: a reset changes no switches. */
  modes?: readonly MagnetismMode[];
  reportRate?: number;
}

/** What the keys do after a reset, told from the model alone, without asking the keyboard. */
export function createDefaultCache(
  keyboard: KeyboardDevice,
  { modes = [], reportRate }: KnownFacts = {},
): KeyConfigCache {
  const { defaultMatrix, defaultFnMatrix, defaultFnMacMatrix, deviceType } = keyboard;
  const { layer = 1, fnSysLayer } = deviceType;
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
    磁轴: [{ profile: 0, modes: deviceType.magnetism ? defaultModes(keyboard, modes) : [] }],
    fnConfigs: Object.entries({ ...fnSysLayer }).flatMap(([system, count]) =>
      Array.from({ length: count ?? 0 }, (_, profile) => ({
        profile,
        sonProfile: 0,
        configs: KeyActionCodec.matrixToConfigs(
          defaultMatrix,
          system === 'mac' ? defaultFnMacMatrix : defaultFnMatrix,
        ),
        ...atReset,
        isFn: true as const,
        fnSys: system as HostSystem,
      })),
    ),
  };
}

function defaultModes(keyboard: KeyboardDevice, known: readonly MagnetismMode[]): MagnetismMode[] {
  return emptyLayer(keyboard).map(({ original, index }) => {
    const switchType = known.find((mode) => isSameKey(mode, { original, index }))?.轴体;
    return {
      mode: 'normal',
      option: 'normal',
      ...defaultTravels(keyboard),
      original,
      index,
      deadZoneTravel: 0.3,
      ...(switchType !== undefined && { 轴体: switchType }),
      fire: false,
      firePressTravel: 0,
      fireLiftTravel: 0,
    };
  });
}
