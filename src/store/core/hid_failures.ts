import { reportFault } from '../../common';
import { HidFailure, toastRequests } from '../../driver_link';

const waysOn = { 'device held': '设备被其他程序占用', 'access refused': '浏览器不允许访问设备' } as const;

/** Tells what the user can do when the browser's own way to the devices fails. */
export function tellHidFailure(failure: unknown): void {
  if (failure instanceof HidFailure) toastRequests.next({ type: 'error', message: waysOn[failure.reason] });
  else reportFault(failure);
}
