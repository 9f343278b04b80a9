import { expect, test } from 'vitest';
import { endSession } from '../../cloud';
import { appStore } from '../../store';
import { closeSignIn, followSessionEnd } from './session_end';

const ann = { id: 1, name: 'Ann', gender: 'male', email: 'ann@example.com', company: '' };

test('the page stays with its user while he is asked to sign in again', async () => {
  followSessionEnd();
  appStore.currentUser = ann;
  await endSession();
  expect([appStore.isShowLogInOrRegisterPopUp, appStore.currentUser]).toEqual([true, ann]);
  closeSignIn();
  expect([appStore.isShowLogInOrRegisterPopUp, appStore.currentUser]).toEqual([false, undefined]);

  appStore.currentUser = { ...ann };
  await endSession();
  const again = { ...ann };
  appStore.currentUser = again;
  closeSignIn();
  expect(appStore.currentUser).toBe(again);
});
