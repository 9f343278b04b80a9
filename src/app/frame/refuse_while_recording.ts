import { tellError } from '../../page_parts';
import { appStore } from '../../store';

/** While a macro is recorded, what would disturb it is refused. Gives true when it was. */
export function refuseWhileRecording(): boolean {
  if (appStore.宏编辑.isRecord === 'stop') return false;
  tellError('请先停止录制');
  return true;
}
