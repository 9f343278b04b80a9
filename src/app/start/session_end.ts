import { sessionEnds } from '../../cloud';
import type { SessionUser } from '../../driver_link';
import { appStore } from '../../store';

/** Whose session has run out. The page stays his, with all that he has typed, while he is asked to sign in again. */
let formerUser: SessionUser | undefined;

export function followSessionEnd(): void {
  sessionEnds.subscribe(() => {
    // Whoever never signed in is not asked to do it again.
    if (!appStore.currentUser) return;
    formerUser = appStore.currentUser;
    appStore.logInOrRegisterPopUpInitialPage = 'login';
    appStore.isShowLogInOrRegisterPopUp = true;
  });
}

export function closeSignIn(): void {
  appStore.isShowLogInOrRegisterPopUp = false;
  if (appStore.currentUser === formerUser) appStore.currentUser = undefined;
}
