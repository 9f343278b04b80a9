import { expect, test } from 'vitest';
import type { KeyEditType } from './event_state';
import { WJ } from './wj';

const [c, d] = [6, 7];

test.each<[type: KeyEditType, keys: string[], changed: number[]]>([
  ['改键', ['KeyC'], [c]],
  ['改键', [], []],
  ['恢复按键', [], []],
  ['配置修改', [], [c, d]],
  ['配置修改', ['KeyC'], [c, d]],
  ['fn键', [], []],
  ['fn配置修改', [], [c, d]],
])('"%s" of the keys %j that says nothing more means what the pages show of %j', (type, keys, changed) => {
  const device = new WJ({ isOnline: true });
  const configs = [c, d].map((original) => ({ type: 'forbidden', original, index: 0 }) as const);
  const layer = { profile: 0, sonProfile: 0, configs };
  device.KB改键设置.所有改键信息 = [layer];
  device.KB改键设置.所有Fn改键信息 = [{ ...layer, isFn: true, fnSys: 'win' }];
  const { wishes } = device.postKeyEdit({ type, keys });
  expect([...new Set(wishes.map(({ original }) => original))]).toEqual(changed);
});
