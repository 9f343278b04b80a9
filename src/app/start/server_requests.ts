import { type ServerRequestStatus, serverRequestStatus, sleep } from '../../driver_link';
import { appStore, CommunitySubpage } from '../../store';

/** Buttons that ask the cloud are disabled while a request is under way. */
export function followServerRequests(): void {
  serverRequestStatus.subscribe(followRequest);
}

async function followRequest({ status }: ServerRequestStatus): Promise<void> {
  if (status === 'pending') {
    appStore.isWaitingServerResponse = true;
    appStore.isWaitingShareImage = true;
  }
  if (status === 'settled') {
    await sleep(1200);
    // There the animations themselves are still on their way; the page clears the flag when they are shown.
    if (!isShowingSharedAnimations()) appStore.isWaitingServerResponse = false;
  }
  if (status === 'error') {
    await sleep(1000);
    appStore.isWaitingServerResponse = false;
    appStore.isWaitingShareImage = false;
  }
}

function isShowingSharedAnimations(): boolean {
  return (
    appStore.isPageOpen('社区分享') && appStore.current社区分享SubpageIndex === CommunitySubpage.动画分享
  );
}
