import { reportFault } from '../common';
import { keepDevicesWhile } from '../driver_link';
import { isWindowLockedBy, type ToldRequest, tellEndedRequests, type WJ } from '../store';

/**
 * Serves a request when a page has made it. `perform` gives whether the device has done it, and may leave the reason
 * of a failure where the request's row has it. Whatever happens, the request ends and its end is told.
 */
export async function serveRequest(
  wj: WJ,
  { stateIn, setState, bringsWork, progressIn, end }: ToldRequest,
  perform: () => Promise<boolean>,
): Promise<void> {
  // A sleeping device does it when it wakes.
  if (stateIn(wj) !== 'start_开始调用' || wj.isSleep) return;
  if (progressIn) {
    // What the window waits for comes first, or it would wait for all of that time.
    if (isWindowLockedBy(wj)) return;
    progressIn(wj).progress = 0;
  }
  setState(wj, 'ing_调用中');
  tellEndedRequests([wj]);
  end.outcome(wj).errMsg = '';
  const hasDone = await (bringsWork ? keepDevicesWhile(perform) : perform()).catch((fault) => {
    reportFault(fault);
    return false;
  });
  if (!hasDone) end.outcome(wj).errMsg ||= end.failure ?? '写入失败';
  setState(wj, 'none_调用结束');
  tellEndedRequests([wj]);
}
