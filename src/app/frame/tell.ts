import { showToast } from '../../driver_link';
import { getStrings, type TextKey } from '../../JSON';
import { appStore } from '../../store';

const tell = (type: 'error' | 'info') => (key: TextKey) =>
  showToast({ type, message: getStrings()[key] || key, options: appStore.toastOptions });

export const tellError = tell('error');
export const tellInfo = tell('info');

/** While a macro is recorded, what would disturb it is refused. Gives true when it was. */
export function refuseWhileRecording(): boolean {
  if (appStore.宏编辑.isRecord === 'stop') return false;
  tellError('请先停止录制');
  return true;
}
