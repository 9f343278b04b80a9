import { expect, test } from 'vitest';
import { sessionEnds } from '../../cloud';
import { appStore } from '../../store';
import { closeSignIn, followSessionEnd } from './session_end';

test('only who was signed in is asked to sign in again, and is signed out when he does not', () => {
  followSessionEnd();
  sessionEnds.next();
  expect(appStore.isShowLogInOrRegisterPopUp).toBe(false);

  appStore.currentUser = { id: 7, name: 'Mira', gender: 'male', email: 'mira@example.com', company: 'Lirma' };
  sessionEnds.next();
  expect(appStore.isShowLogInOrRegisterPopUp).toBe(true);
  closeSignIn();
  expect(appStore.currentUser).toBeUndefined();
});
