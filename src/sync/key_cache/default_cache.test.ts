/*
 * Checks the key cache that is made from the model alone, with a keyboard of four cells, one of
 * them empty, that has just the fields the code reads.
 */
import { expect, test } from 'vitest';
import type { KeyboardDevice } from '../../devices';
import { createDefaultCache } from './default_cache';

const A = [0, 0, 4, 0];
const space = [0, 0, 44, 0];
const none = [0, 0, 0, 0];
const louder = [3, 0, 233, 0];

function keyboard(deviceType: object) {
  const ownKeys = [A, space, none, space].flat();
  return {
    defaultMatrix: ownKeys,
    defaultFnMatrix: [louder, space, none, none].flat(),
    defaultFnMacMatrix: ownKeys,
    deviceType: { layer: 3, fnSysLayer: { win: 2, mac: 1 }, magnetism: true, ...deviceType },
  } as unknown as KeyboardDevice;
}

const second = { original: 44, index: 1 };
/**
 * Four cells give three records: the empty one has no key, and the second space differs from the
 * first by its index.
 */
const disabled = [{ original: 4, index: 0 }, { original: 44, index: 0 }, second].map((key) => ({
  ...key,
  type: 'forbidden',
}));

test('a reset magnetic keyboard has plain keys and nothing on the other sub-layers', () => {
  const { configs, 磁轴, fnConfigs } = createDefaultCache(keyboard({}), { reportRate: 1000 });
  // Three layers with four sub-layers each.
  expect(configs).toHaveLength(12);
  expect(configs.slice(0, 2)).toEqual([
    { profile: 0, sonProfile: 0, configs: [], reportRate: 1000 },
    { profile: 0, sonProfile: 1, configs: disabled, reportRate: 1000 },
  ]);
  expect(磁轴).toEqual([]);
  // On win, A turns into louder and the second space into nothing, which makes 2; the first space
  // stays itself and needs no record.
  expect(fnConfigs.map(({ fnSys, profile, configs }) => [fnSys, profile, configs.length])).toEqual([
    ['win', 0, 2],
    ['win', 1, 2],
    // Without a layer of their own the keys act as themselves.
    ['mac', 0, 0],
  ]);
});

test('a keyboard without magnetic switches has one sub-layer', () => {
  expect(createDefaultCache(keyboard({ magnetism: undefined })).configs).toHaveLength(3);
});
