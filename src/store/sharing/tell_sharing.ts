import type { ApiResult } from '../../cloud';
import { toastRequests } from '../../driver_link';
import { sentenceOf, type TextKey } from '../../JSON';

/** What the user is told for the numbers by which the community refuses a work. */
export type Refusals = Record<number, TextKey>;

const sessionIsOver: TextKey = '登录状态已过期请重新登录';
export const refusalsOf = (alreadyThere: TextKey): Refusals => ({ 1: sessionIsOver, 2: alreadyThere });
export const macroRefusals: Refusals = { ...refusalsOf('宏已被分享过'), [-1]: sessionIsOver };

/** Tells the user how it ended. True when the community has taken the work. */
export function tellSharing(
  result: ApiResult,
  refusals: Refusals,
  onSuccess = () => {},
  beforeFailure = '',
): boolean {
  const isShared = result.errCode === 0;
  if (isShared) {
    toastRequests.next({ type: 'success', message: '分享成功' });
    onSuccess();
  } else {
    const reason = refusals[Number(result.response?.body?.['code'])] ?? result.errMsg;
    toastRequests.next({ type: 'error', message: beforeFailure + sentenceOf(reason, '分享失败') });
  }
  return isShared;
}
