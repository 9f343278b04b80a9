import { cloudCompany } from '../../catalogue';
import { sessionEnds, UserApi } from '../../cloud';
import { isDesktopShell, WebLoaclKey } from '../../common';
import { SessionStore, type SessionUser } from '../../driver_link';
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

/** All pages of a browser have its cookies, and so the same user. */
export function followOtherPages(): void {
  window.addEventListener('storage', async ({ key }) => {
    if (isDesktopShell || key !== WebLoaclKey.SESSION_USER) return;
    await SessionStore.deleteUserSessionPath();
    appStore.currentUser = await UserApi.resumeSession(cloudCompany);
  });
}

export function closeSignIn(): void {
  appStore.isShowLogInOrRegisterPopUp = false;
  if (appStore.currentUser === formerUser) appStore.currentUser = undefined;
}
