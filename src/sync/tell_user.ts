import { toastRequests } from '../driver_link';
import { appStore, type WJ } from '../store';

export type FailureText = '写入失败' | '设备没有响应请重新插拔' | '执行失败' | '宏过长与当前设备不匹配';

/** What is said, with a reason where one is known that the user can do something about. */
export type Failure = FailureText | { message: FailureText; detail: string };

export function tellFailure(failure: Failure, { deviceType: device }: WJ): void {
  // It is the driver service that does not answer. The window says so, and the device is to stay where it is.
  const isServiceLost = appStore.changeIotMethod.startsWith('reconnect');
  if (isServiceLost && failure === '设备没有响应请重新插拔') return;
  const told = typeof failure === 'string' ? { message: failure } : failure;
  toastRequests.next({ type: 'error', ...told, device });
}
