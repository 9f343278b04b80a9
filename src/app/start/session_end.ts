import { cloudCompany } from '../../catalogue';
import { leaveSession, sessionEnds, UserApi } from '../../cloud';
import { isDesktopShell, WebLoaclKey } from '../../common';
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

/** All pages of a browser have its cookies, and so the same user. */
export function followOtherPages(): void {
  window.addEventListener('storage', async ({ key }) => {
    if (isDesktopShell || key !== WebLoaclKey.SESSION_USER) return;
    // What he still does here would go out with the cookies of the next one.
    appStore.currentUser = undefined;
    await leaveSession();
    const user = await UserApi.resumeSession(cloudCompany);
    // Somebody may have signed in here meanwhile.
    if (user) appStore.currentUser = user;
  });
}

export function closeSignIn(): void {
  appStore.isShowLogInOrRegisterPopUp = false;
  if (appStore.currentUser === formerUser) appStore.currentUser = undefined;
}
