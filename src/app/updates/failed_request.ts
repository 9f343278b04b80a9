import type { ApiResult } from '../../cloud';
import { showToast } from '../../driver_link';
import { getStrings, type TextKey } from '../../JSON';
import { appStore } from '../../store';

/** Whether there is something newer stays open: that must not pass for "no". */
export function tellFailedRequest({ errMsg, response }: ApiResult): void {
  const reason = errMsg && !response ? errMsg : '获取不到版本';
  const message = getStrings()[reason as TextKey] || reason;
  showToast({ type: 'error', message, options: appStore.toastOptions });
}
