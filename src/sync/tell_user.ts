import { toastRequests } from '../driver_link';

export type FailureText = '写入失败' | '加载失败' | '执行失败' | '宏过长与当前设备不匹配';

export function tellFailure(message: FailureText): void {
  toastRequests.next({ type: 'error', message });
}
