import type { KeyEdit, WJ } from '../store';

/** The device has taken the edits, or the user was told that it has not. */
export function endKeyEdits(wj: WJ, edits: readonly KeyEdit[], hasFailed: boolean): void {
  for (const edit of edits) {
    if (hasFailed) edit.hasFailed = true;
    else if (edit.reportRate !== undefined) wj.其他设置.reportRate = edit.reportRate;
  }
  wj.waitingKeyEdits = wj.waitingKeyEdits.filter((edit) => !edits.includes(edit));
}
