/*
 * Checks how followServerRequests drives the waiting flags of appStore, with fake timers in place
 * of its delays of 1200 and 1000 ms. Statuses are pushed through serverRequestStatus as the driver
 * link would do it, and the flags are read before and after the timers run out. The subscription
 * is made once and serves all the cases, so each case begins with its own "pending".
 */
import { afterEach, expect, test, vi } from 'vitest';
import { serverRequestStatus } from '../../driver_link';
import { appStore, pageFlags } from '../../store';
import { followServerRequests } from './server_requests';

afterEach(() => {
  vi.useRealTimers();
});

test('buttons wait for the server, after its answer only while shared animations are still on their way', async () => {
  vi.useFakeTimers();
  followServerRequests();
  const animations = 1;
  const cases = [
    { page: 6, tab: animations, isReceiver: false, isWaiting: true },
    { page: 6, tab: 0, isReceiver: false, isWaiting: false },
    { page: 4, tab: animations, isReceiver: false, isWaiting: false },
    { page: 1, tab: animations, isReceiver: true, isWaiting: true },
  ];
  for (const { page, tab, isReceiver, isWaiting } of cases) {
    appStore.currentHomePageIndex = page;
    appStore.current社区分享SubpageIndex = tab;
    pageFlags.isDanglePage = isReceiver;
    serverRequestStatus.next({ status: 'pending' });
    serverRequestStatus.next({ status: 'settled' });
    // The handler is still asleep here: an answer frees the buttons only after its delay.
    expect(appStore.isWaitingServerResponse).toBe(true);
    await vi.runAllTimersAsync();
    expect(appStore.isWaitingServerResponse).toBe(isWaiting);
  }
  pageFlags.isDanglePage = false;
  serverRequestStatus.next({ status: 'pending' });
  serverRequestStatus.next({ status: 'settled' });
  // This request raises the counter during the delay of the one before, whose end then no longer
  // matches and must leave the flag set.
  serverRequestStatus.next({ status: 'pending' });
  await vi.runAllTimersAsync();
  expect(appStore.isWaitingServerResponse).toBe(true);
  serverRequestStatus.next({ status: 'error' });
  await vi.runAllTimersAsync();
  expect([appStore.isWaitingServerResponse, appStore.isWaitingShareImage]).toEqual([false, false]);
});
