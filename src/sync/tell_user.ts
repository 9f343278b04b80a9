import { toastRequests } from '../driver_link';
import { appStore, type WJ } from '../store';

export type FailureText =
  | '当前设备缺少所需的按键或功能'
  | '写入失败'
  | '设备没有响应请重新插拔'
  | '执行失败'
  | '校准中断请重新校准'
  | '宏过长与当前设备不匹配';

/** What is said, with a reason where one is known that the user can do something about. */
export type Failure = FailureText | { message: FailureText; detail: string };

/** No device can be reached; the window says so, and is locked until the service is back. */
export const isServiceLost = (): boolean => !['', 'success'].includes(appStore.changeIotMethod);

export function tellFailure(failure: Failure, { deviceType: device }: WJ): void {
  // The device is to stay where it is.
  if (isServiceLost() && failure === '设备没有响应请重新插拔') return;
  const told = typeof failure === 'string' ? { message: failure } : failure;
  toastRequests.next({ type: 'error', ...told, device });
}
