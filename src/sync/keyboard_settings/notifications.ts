import type { VendorMessage } from '../../driver_link';
import { startHostLight, stopHostLight } from '../host_light';
import { beginNextPass } from '../next_pass';
import type { KeyboardSettings } from './keyboard_settings';

/** Among them are the system and the power saving. They are written together, so none may be out of date. */
const switchesOfOlderKeyboards = ['LED'] as const;

/** The user changed something on a keyboard. Which one is not told, so each reads its own again. */
export async function followNotification(
  keyboard: KeyboardSettings,
  { type, value }: VendorMessage,
): Promise<void> {
  switch (type) {
    case '切灯效':
      return followLight(keyboard, 'prevLight');
    case '切侧灯效':
      return followLight(keyboard, 'prevLightSide');
    case '切fn配置':
    case '切MAC':
    case '切WIN':
      await keyboard.settings.read('prevKBOption', ...switchesOfOlderKeyboards);
      return beginNextPass();
    case '切换回报率':
      return keyboard.settings.read('prevReportRate');
    case '切睡眠':
      return keyboard.settings.read('prevSleepTime');
    case '省电模式':
    case '常规模式':
      return keyboard.settings.read('prevPowerSaveMode', ...switchesOfOlderKeyboards);
    case '切换磁轴模式':
      return keyboard.settings.read('prevKeyMagnetismMode');
    case '清屏完成':
      keyboard.screenErase.takeNotice();
      return;
    case '磁轴行程':
      showTravel(keyboard, value);
  }
}

/** Music on the side light rests while the keyboard answers. */
async function followLight({ settings, wj }: KeyboardSettings, light: 'prevLight' | 'prevLightSide') {
  if (settings.held.prevLightSide?.type === 'LightMusicFollow2') await stopHostLight(wj);
  await settings.read(light);
  await startHostLight(wj);
}

/** How deep the key that moves is, in steps of the keyboard; the first byte is the report id. */
function showTravel({ dev, wj, settings }: KeyboardSettings, [, , low, high]: Uint8Array): void {
  if (!wj.磁轴.模拟测试_是否开始) {
    // A page that was closed during its key test has left the reports on: the next pass ends them.
    if (dev.isMagnetism) settings.infer('prev模拟测试开关', true);
    return;
  }
  const steps = dev.get磁轴行程步进倍数();
  wj.磁轴.模拟测试数值 = (steps === 10 ? low! : high! * 256 + low!) / steps;
}
