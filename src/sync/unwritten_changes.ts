import { sleep } from '../common';
import { isAwaited } from '../store';
import { beginNextPass } from './next_pass';
import { deviceSyncEntries } from './sync_entries';
import { hasUnfinished } from './unfinished';

/** The user wants something that a device has yet to take, and could take now. */
const hasUnwrittenChanges = (): boolean =>
  [...deviceSyncEntries.values()].some(({ stage, served }) => {
    if (stage !== 'ready' || !served || served.wj.isSleep) return false;
    return isAwaited(served.wj) || served.tasks.some((task) => task.hasChanges?.());
  });

/** What the user has just changed goes out now, and not with the next second. */
export function bringChanges(): void {
  if (hasUnwrittenChanges()) beginNextPass();
}

const pauseBetweenLooks = 20;

/** Before the window closes. A device that takes nothing must not keep it open for longer than so many ms. */
export async function untilChangesAreWritten(longest: number): Promise<void> {
  bringChanges();
  for (let time = 0; time < longest && hasUnwrittenChanges(); time += pauseBetweenLooks)
    await sleep(pauseBetweenLooks);
}

/** What the devices have not taken is for their next visit, whichever page that comes to. */
export function keepUnfinished(): void {
  for (const { stage, served } of deviceSyncEntries.values()) {
    // Of one that leaves it was kept when it went.
    if (stage === 'leaving') continue;
    for (const task of served?.tasks ?? []) task.keepUnfinished?.();
  }
}

/** ms. By cable most changes have arrived by then, and are not held up by this. */
const timeToArrive = 50;
let isToBeKept = false;

/**
 * No page is told of its end by a crash, a lack of power, or a log-out that ends all processes at once. So what does not
 * arrive in a moment is kept from then on, and dropped as soon as it has arrived.
 */
export async function keepUnfinishedSoon(): Promise<void> {
  if (isToBeKept) return;
  isToBeKept = true;
  const isKept = [...deviceSyncEntries.values()].some(
    ({ served }) => served && hasUnfinished(served.wj.deviceType),
  );
  await sleep(isKept ? 0 : timeToArrive);
  isToBeKept = false;
  keepUnfinished();
}
