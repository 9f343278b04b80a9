import { toastRequests } from '../driver_link';

export type FailureText = '写入失败' | '加载失败' | '执行失败' | '宏过长与当前设备不匹配';

/** What is said, with a reason where one is known that the user can do something about. */
export type Failure = FailureText | { message: FailureText; detail: string };

export function tellFailure(failure: Failure): void {
  toastRequests.next({ type: 'error', ...(typeof failure === 'string' ? { message: failure } : failure) });
}
