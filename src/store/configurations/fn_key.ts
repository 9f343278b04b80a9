import { deepEqual } from '../../common';
import { KeyActionCodec, type KeyConfig } from '../../devices';
import { identify, keyIdOf } from '../../keys';
import type { WJ } from '../device_state/wj';
import type { ConfiguredKeys } from './configured_keys';

/** The keys that lead to the Fn layer. */
const fnKeys = ['Fn', 'r_Fn'];

type Keys = Pick<ConfiguredKeys, 'configs' | 'travels' | 'pairs'>;

/** Whether Fn would do something else than it does now, or nothing. */
export const changesFn = (held: Keys, wanted: Keys): boolean =>
  fnKeys.some((key) => {
    const functions = functionsOf(key, wanted);
    return functions.length > 0 && !deepEqual(functions, functionsOf(key, held));
  });

/** None for a key that does what it came with. */
function functionsOf(key: string, { configs, travels, pairs }: Keys): unknown[] {
  const original = identify(key)?.original;
  return [
    ...configs.filter((config) => config.original === original && !KeyActionCodec.isOwnAction(config)),
    ...travels.filter((travel) => travel.按键 === key && travel.行程设置.type !== '行程设置'),
    ...pairs.filter(({ key1, key2 }) => [key1, key2].includes(key)),
  ];
}

/** Some keys of a model keep their functions on the Fn layer: the pages change them neither. */
export function withoutSystemKeys({ deviceType }: WJ, configs: readonly KeyConfig[]): KeyConfig[] {
  const { forceSystemKeyCodes = [], forceSystemKey = [] } = deviceType.other ?? {};
  const systemKeys: ReadonlySet<string | undefined> = new Set([
    ...fnKeys,
    ...forceSystemKeyCodes,
    ...forceSystemKey,
  ]);
  return configs.filter((config) => !systemKeys.has(keyIdOf(config)));
}
