import { appStore, type WJ } from '../store';

/** ms */
const longAbsence = 60 * 60 * 1000;

const leftAt = new WeakMap<WJ, number>();

/** What its owner has made goes on at the next visit, and a drawing that is on its screen counts as saved. */
function holdsWork({ 灯效编辑, 鼠标设置, 屏幕设置, waitingKeyEdits }: WJ): boolean {
  const { undoList, redoList } = 灯效编辑;
  const works = [undoList, redoList, [...鼠标设置.gunDrafts], 屏幕设置.needUploadPic, waitingKeyEdits];
  return works.some((work) => work.length > 0);
}

/** A device has another state for each place where it was ever plugged in: when one leaves, those of long ago go. */
export function forgetLongGone(wj: WJ): void {
  const now = Date.now();
  leftAt.set(wj, now);
  for (const [key, other] of Object.entries(appStore.deviceDic)) {
    const isLongGone = !other.isOnline && now - (leftAt.get(other) ?? now) > longAbsence;
    if (isLongGone && !holdsWork(other)) delete appStore.deviceDic[key];
  }
}
