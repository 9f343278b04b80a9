import { appStore, deviceRequests, isUnderWay, type WJ } from '../../store';

/** What is being updated, whatever page is open. */
export const updateWork = {
  isBusy: false,
  /** 0 to 1 while the program itself is replaced */
  programProgress: undefined as number | undefined,
};

/** A device that loses its page or its driver service in the middle of an upgrade has no firmware. */
export const isUpgradingFirmware = () =>
  Object.values(appStore.deviceDic).some(
    (device) => isUnderWay(device, deviceRequests.升级事件) && !hasLeft(device),
  );

/** It went before its upgrade had begun, and none will begin. During one it goes as well, and comes back. */
export const hasLeft = ({ isOnline, 设备升级 }: WJ) => !isOnline && 设备升级.升级事件 !== 'ing_调用中';

/** One update at a time, of a device or of the program: what comes in between is refused. */
export async function updateAlone(work: () => Promise<void>): Promise<void> {
  if (updateWork.isBusy || isUpgradingFirmware()) return;
  updateWork.isBusy = true;
  try {
    await work();
  } finally {
    updateWork.isBusy = false;
  }
}
