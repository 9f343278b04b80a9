import { expect, test } from 'vitest';
import type { KeyboardDevice, MagnetismMode } from '../../devices';
import { createDefaultCache } from './default_cache';

const A = [0, 0, 4, 0];
const space = [0, 0, 44, 0];
const none = [0, 0, 0, 0];
const louder = [3, 0, 233, 0];

function keyboard(deviceType: object, defaultFnMacMatrix: number[][] = [A, space, none, space]) {
  return {
    defaultMatrix: [A, space, none, space].flat(),
    defaultFnMatrix: [louder, space, none, none].flat(),
    defaultFnMacMatrix: defaultFnMacMatrix.flat(),
    deviceType: { layer: 3, fnSysLayer: { win: 2, mac: 1 }, magnetism: true, ...deviceType },
  } as unknown as KeyboardDevice;
}

const second = { original: 44, index: 1 };
const disabled = [{ original: 4, index: 0 }, { original: 44, index: 0 }, second].map((key) => ({
  ...key,
  type: 'forbidden',
}));

test('a reset magnetic keyboard has plain keys and nothing on the other sub-layers', () => {
  const { configs, 磁轴, fnConfigs } = createDefaultCache(keyboard({}), { reportRate: 1000 });
  expect(configs).toHaveLength(12);
  expect(configs.slice(0, 2)).toEqual([
    { profile: 0, sonProfile: 0, configs: [], reportRate: 1000 },
    { profile: 0, sonProfile: 1, configs: disabled, reportRate: 1000 },
  ]);
  expect(磁轴.map(({ profile }) => profile)).toEqual([0]);
  expect(磁轴[0]!.modes.map(({ original, index }) => [original, index])).toEqual([
    [4, 0],
    [44, 0],
    [44, 1],
  ]);
  expect(fnConfigs.map(({ fnSys, profile, configs }) => [fnSys, profile, configs.length])).toEqual([
    ['win', 0, 2],
    ['win', 1, 2],
    // Without a layer of their own the keys act as themselves.
    ['mac', 0, 0],
  ]);
});

test('travels are those of the model, and switches stay in their places', () => {
  const other = { travelSetting: { travel: { downDefault: 1.5, default: 3 } } };
  const modes = [
    { original: 44, index: 0, 轴体: '高特' },
    { ...second, 轴体: '磁玉' },
  ] as MagnetismMode[];
  const travels = createDefaultCache(keyboard({ other }), { modes }).磁轴[0]!.modes;
  expect(travels[2]).toEqual({
    ...second,
    ...{ mode: 'normal', option: 'normal', travel: 1.5, liftTravel: 3, deadZoneTravel: 0.3, 轴体: '磁玉' },
    ...{ fire: false, firePressTravel: 0, fireLiftTravel: 0 },
  });
  expect(travels[0]).not.toHaveProperty('轴体');
  expect(createDefaultCache(keyboard({})).磁轴[0]!.modes[0]).toMatchObject({ travel: 2, liftTravel: 2.8 });
});

test('a keyboard without magnetic switches has one sub-layer and no travels', () => {
  const { configs, 磁轴 } = createDefaultCache(keyboard({ magnetism: undefined }));
  expect([configs.length, 磁轴]).toEqual([3, [{ profile: 0, modes: [] }]]);
});
