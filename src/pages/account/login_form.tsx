/*
 * Signs a user in with e-mail and password. The form keeps both texts and hands signIn to run,
 * which passes it the signal of this visit. On success the user goes into the store first, then
 * the message is shown and the pop-up is closed; on failure the form stays as it is, with its
 * texts, for another try.
 */
import { useState } from 'react';
import { cloudCompany } from '../../catalogue';
import { UserApi } from '../../cloud';
import { getStrings } from '../../JSON';
import { tellError, tellFailure, tellSuccess } from '../../page_parts';
import { appStore } from '../../store';
import { accountFormStyles, PasswordField } from './account_field';
import { AccountForm, type AccountPageProps } from './account_form';
import { isEmail, isPassword } from './checks';
import { EmailField } from './email_field';
import { useOneRequest } from './use_one_request';

export function LoginForm({ goTo, onClose }: AccountPageProps) {
  const strings = getStrings();
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  const { isBusy, run } = useOneRequest();
  // The store's own flag counts as well, so the button also waits for requests that this form did
  // not start.
  const isWaiting = isBusy || appStore.isWaitingServerResponse;
  // An empty address does not count as wrong; it is tested separately, so that it gets the message
  // about missing entries.
  const isEmailWrong = email !== '' && !isEmail(email);

  async function signIn(visit: AbortSignal) {
    if (!email || !password) return tellError('请填写完整信息');
    if (isEmailWrong) return tellError('邮箱格式不正确');
    const { errCode, errMsg, data } = await UserApi.userLogin(cloudCompany, email, password, visit);
    // The signal went along with the request, so a failure after leaving the form may be no more
    // than its cancellation and is not told.
    if (errCode !== 0) return visit.aborted ? undefined : tellFailure(errMsg, '登录失败');
    appStore.currentUser = data;
    tellSuccess('登录成功');
    onClose();
  }
  return (
    <AccountForm onSubmit={() => void run(signIn)}>
      <EmailField value={email} onChange={setEmail} />
      <PasswordField
        label={strings.密码}
        tip={password !== '' && !isPassword(password) && strings.密码长度限制625个字符且不允许有空格}
        autoComplete="current-password"
        placeholder={strings.密码}
        value={password}
        onChange={setPassword}
      />
      <button
        type="submit"
        className={accountFormStyles.button}
        disabled={!email || !password || isEmailWrong || isWaiting}
      >
        {isWaiting ? strings.请稍候 : strings.登录}
      </button>
      <div className="account-links">
        <button type="button" onClick={() => goTo('register')}>
          {strings.尚未注册账号去注册}
        </button>
        <button type="button" onClick={() => goTo('forgotPassword')}>
          {strings.忘记密码}
        </button>
      </div>
    </AccountForm>
  );
}
