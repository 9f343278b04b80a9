import { toastRequests } from '../driver_link';
import type { WJ } from '../store';

export type FailureText = '写入失败' | '设备没有响应请重新插拔' | '执行失败' | '宏过长与当前设备不匹配';

/** What is said, with a reason where one is known that the user can do something about. */
export type Failure = FailureText | { message: FailureText; detail: string };

export function tellFailure(failure: Failure, { deviceType: device }: WJ): void {
  const told = typeof failure === 'string' ? { message: failure } : failure;
  toastRequests.next({ type: 'error', ...told, device });
}
