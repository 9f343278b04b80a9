/*
 * Shows the profile and the change of password to a signed-in user, and to others a card that
 * opens the login pop-up. The choice hangs on the current user, so signing in or out swaps the
 * cards without any navigation. ProfileCard signs out through the server and clears the store only
 * after a success; SignedOutCard does no request of its own and merely sets the two store fields
 * that concern the pop-up.
 */
import { cloudCompany } from '../../catalogue';
import { UserApi } from '../../cloud';
import type { SessionUser } from '../../driver_link';
import { getStrings } from '../../JSON';
import { OfOneAccount, tellFailure, tellSuccess, useCurrentUser } from '../../page_parts';
import { appStore } from '../../store';
import { accountFormStyles } from './account_field';
import { PasswordCard } from './password_card';
import { useOneRequest } from './use_one_request';
import './account.css';

/** The user's own account, or the way to one. */
export function Page_UserCenter_个人中心() {
  const user = useCurrentUser();
  return (
    <div className="user-centre">
      {user ? (
        <OfOneAccount>
          <ProfileCard user={user} />
          <PasswordCard />
        </OfOneAccount>
      ) : (
        <SignedOutCard />
      )}
    </div>
  );
}

function ProfileCard({ user }: { user: SessionUser }) {
  const strings = getStrings();
  const { isBusy, run } = useOneRequest();
  // The button is also held back while the store waits for the server on behalf of something else.
  const isWaiting = isBusy || appStore.isWaitingServerResponse;

  async function signOut() {
    const { errCode, errMsg } = await UserApi.userLogout(cloudCompany);
    // After a refusal the user stays signed in here as well, and the button can be pressed again.
    if (errCode !== 0) return tellFailure(errMsg, '登出失败');
    // Somebody else may have signed in while the server was slow.
    if (appStore.currentUser?.id !== user.id) return;
    // Here user is the one drawn when the button was pressed, so the comparison above tells a
    // newcomer from him.
    appStore.currentUser = undefined;
    tellSuccess('登出成功');
  }
  return (
    <section className="user-card">
      <h2>{strings.个人信息}</h2>
      <dl>
        <dt>{strings.当前登陆邮箱}</dt>
        <dd>{user.email}</dd>
        <dt>{strings.账户昵称}</dt>
        <dd>{user.name}</dd>
      </dl>
      <button
        type="button"
        className={accountFormStyles.button}
        disabled={isWaiting}
        onClick={() => void run(signOut)}
      >
        {isWaiting ? strings.请稍候 : strings.退出登录}
      </button>
    </section>
  );
}

function SignedOutCard() {
  const strings = getStrings();
  function openSignIn() {
    // The page is set before the pop-up is shown, because the pop-up reads it only once, when it
    // is mounted.
    appStore.logInOrRegisterPopUpInitialPage = 'login';
    appStore.isShowLogInOrRegisterPopUp = true;
  }
  return (
    <section className="user-card signed-out">
      <svg width="120" height="120" viewBox="0 0 120 120" aria-hidden="true">
        <circle cx="60" cy="60" r="58" fill="#e4e8ef" />
        <circle cx="60" cy="46" r="20" fill="#b4bccb" />
        <path d="M22 103.8C25 82.5 41 74 60 74s35 8.5 38 29.8A58 58 0 0 1 22 103.8Z" fill="#b4bccb" />
      </svg>
      <h2>{strings.暂未登录}</h2>
      <p>{strings.登录后即可下载发布作品}</p>
      <button type="button" className={accountFormStyles.button} onClick={openSignIn}>
        {strings.登录}/{strings.注册}
      </button>
    </section>
  );
}
