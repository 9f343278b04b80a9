import { expect, test } from 'vitest';
import { appStore } from '../../../../store';
import { attachKeyboard } from '../../../../store/test_support/attach_keyboard';
import { setTravel } from './travel_values';

test('a deep travel for several keys ends above the dead zone of each', () => {
  const { 磁轴 } = attachKeyboard(appStore);
  Object.assign(磁轴.所有按键[0]!.行程设置, { 死区: 1 });
  appStore.selectedKeys = ['KeyA', 'KeyB'];
  appStore.同步选中按键行程设置('KeyB');
  setTravel('both', 3);
  expect(磁轴.所有按键.slice(0, 3).map(({ 行程设置 }) => 行程设置)).toMatchObject([
    { 行程按下: 2.3, 行程抬起: 2.3 },
    { 行程按下: 3, 行程抬起: 3 },
    { 行程按下: 2, 行程抬起: 2.8 },
  ]);
});
