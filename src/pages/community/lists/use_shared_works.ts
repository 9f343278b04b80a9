import { useEffect, useReducer, useRef, useState } from 'react';
import { appStore } from '../../../store';
import { type Load, loadPage, type View } from './load_page';
import type { ShareListKind } from './share_list_kind';

function openPageState() {
  appStore.state_communitySharingPage = appStore.createState_CommunitySharingPage();
  return appStore.state_communitySharingPage;
}

/**
 * The frame raises both with every request to the cloud. Here it leaves them to the list, and raised they would cover
 * other lists and disable the buttons for signing in.
 */
function endWaiting() {
  appStore.isWaitingServerResponse = false;
  appStore.isWaitingShareImage = false;
}

/** Keeps the rows of a list those of its view. An answer that comes too late for it changes nothing. */
export function useSharedWorks(kind: ShareListKind, { subList, keyword, tag }: View) {
  const [page] = useState(openPageState);
  const [load, setLoad] = useState<Load>({ isUnderWay: true });
  const [tries, loadAgain] = useReducer((count: number) => count + 1, 0);
  const [, refresh] = useReducer((count: number) => count + 1, 0);
  const { currentPage, sharedDataList: rows } = page;
  const { currentUser } = appStore;

  // biome-ignore lint/correctness/useExhaustiveDependencies: another user has other likes, and each try is a new one
  useEffect(() => {
    let isWanted = true;
    setLoad({ isUnderWay: true });
    void loadPage(page, kind, { subList, keyword, tag }, () => isWanted, refresh).then((ended) => {
      if (isWanted) setLoad(ended);
    });
    return () => {
      isWanted = false;
    };
  }, [page, kind, subList, keyword, tag, currentPage, currentUser, tries]);

  useEffect(() => {
    if (!load.isUnderWay) endWaiting();
  });

  const shownBefore = useRef(0);
  useEffect(() => {
    const hasLostLast = shownBefore.current > 0 && rows.length === 0 && !load.isUnderWay;
    shownBefore.current = rows.length;
    if (hasLostLast) loadAgain();
  });

  useEffect(
    () => () => {
      endWaiting();
      // The next list may have its own already.
      if (appStore.state_communitySharingPage === page) openPageState();
    },
    [page],
  );

  return { page, rows, load, loadAgain };
}
