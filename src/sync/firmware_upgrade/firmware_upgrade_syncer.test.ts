import { afterAll, afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { begunUpgrades, DriverClient } from '../../driver_link';
import { createFirmwareImage } from '../../driver_service/simulated/boot_loader/firmware_image';
import { appStore, type WJ } from '../../store';
import { Desk, type KeyboardOnDesk, soon } from '../testing/desk';

vi.mock('../../driver_link/sleep', () => import('../testing/fast_sleep'));

const desk = Desk.start();
afterEach(() => desk.clear());
afterAll(() => desk.stop());

const image = (offset: number, version = 0x401, modelId = 2116) =>
  createFirmwareImage({ modelId, version }, { offset, length: 64 * 40 + 2 });

async function upgrade(wj: WJ, ...list: WJ['设备升级']['需要升级的列表']): Promise<WJ['设备升级']> {
  appStore.isShowFirmwareUpgradePage = true;
  const { 设备升级 } = wj;
  设备升级.需要升级的列表 = list;
  设备升级.升级事件 = 'start_开始调用';
  await soon(() => expect(设备升级.升级事件).toBe('none_调用结束'));
  return 设备升级;
}

test('a keyboard comes back with its new firmware', async () => {
  const keyboard = await desk.plug();
  const { state } = await upgrade(keyboard.wj, { method: 'usb', file: image(0x5000) });
  expect(state).toEqual({ progress: 0.99, errMsg: '' });
  await keyboard.isReady();
  expect(keyboard.wj.deviceType.version!.usb).toBe(0x401);
  expect(desk.toasts).toEqual(['固件升级完成']);
});
