import type { ApiResult } from '../../cloud';
import { tellFailure } from '../../page_parts';

/** Whether there is something newer stays open: that must not pass for "no". */
export const tellFailedRequest = ({ errMsg, response }: ApiResult) =>
  tellFailure(response ? undefined : errMsg, '获取不到版本');
