import { sleep } from '../../common';
import { type ServerRequestStatus, serverRequestStatus } from '../../driver_link';
import { appStore, CommunitySubpage } from '../../store';

/** Buttons that ask the cloud are disabled while a request is under way. */
export function followServerRequests(): void {
  serverRequestStatus.subscribe(followRequest);
}

/** Counts the requests: what ends one must not end the waiting for the next. */
let latest = 0;

async function followRequest({ status }: ServerRequestStatus): Promise<void> {
  if (status === 'pending') {
    latest += 1;
    appStore.isWaitingServerResponse = true;
    appStore.isWaitingShareImage = true;
  }
  const ended = latest;
  if (status === 'settled') {
    await sleep(1200);
    // There the animations themselves are still on their way; the page clears the flag when they are shown.
    if (ended === latest && !isShowingSharedAnimations()) appStore.isWaitingServerResponse = false;
  }
  if (status === 'error') {
    await sleep(1000);
    if (ended !== latest) return;
    appStore.isWaitingServerResponse = false;
    appStore.isWaitingShareImage = false;
  }
}

function isShowingSharedAnimations(): boolean {
  return (
    appStore.isPageOpen('社区分享') && appStore.current社区分享SubpageIndex === CommunitySubpage.动画分享
  );
}
