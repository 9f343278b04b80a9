/*
 * Lets a signed-in user change his password and then signs him out. The steps in change depend on
 * their order: the server must accept the new password, the same account must still be signed in,
 * and the logout must succeed before the store forgets the user. A stop at any step leaves the
 * store's user untouched.
 */
import { useState } from 'react';
import { cloudCompany } from '../../catalogue';
import { UserApi } from '../../cloud';
import { getStrings, sentenceOf } from '../../JSON';
import { tellError, tellFailure, tellSuccess } from '../../page_parts';
import { appStore } from '../../store';
import { accountFormStyles, PasswordField } from './account_field';
import { AccountForm } from './account_form';
import { NewPasswordFields, type NewPasswordTexts, noPassword } from './new_password_fields';
import { useOneRequest } from './use_one_request';

const passwordTexts: NewPasswordTexts = {
  label: '新密码',
  placeholder: '密码长度限制625个字符且不允许有空格',
  rule: '密码长度应在6至25个字符之间且不允许有空格',
  repeatedPlaceholder: '再次输入您设置的新密码',
  difference: '密码不一致',
};

/** Whoever changes his password signs in anew with it. */
export function PasswordCard() {
  const strings = getStrings();
  const [former, setFormer] = useState('');
  const [chosen, setChosen] = useState(noPassword);
  // The submit button is not disabled during a request and only changes its text; it is run that
  // ignores further presses.
  const { isBusy, run } = useOneRequest();

  async function change() {
    const { password, repeated } = chosen;
    if (!former || !password || !repeated) return;
    if (password !== repeated) return tellError('密码不一致');
    // Remembered before the request, because the store may hold another user by the time the
    // answer comes.
    const user = appStore.currentUser;
    const { errCode, errMsg } = await UserApi.userChangePassword(cloudCompany, former, password);
    if (errCode !== 0) {
      // The server's reason is put behind the translated heading, with an unknown error as the
      // fallback handed to sentenceOf.
      tellFailure(`${strings.密码修改失败}：${sentenceOf(errMsg, '未知错误')}`, '密码修改失败');
      return;
    }
    tellSuccess('密码修改成功');
    // Somebody else may have signed in while the server was slow.
    if (appStore.currentUser?.id !== user?.id) return;
    const farewell = await UserApi.userLogout(cloudCompany);
    // Nothing is said about a failed logout: the success of the change has been told already, and
    // the user stays signed in.
    if (farewell.errCode !== 0) return;
    appStore.currentUser = undefined;
    tellSuccess('登出成功');
  }
  return (
    <section className="user-card">
      <h2>{strings.修改密码}</h2>
      <AccountForm onSubmit={() => void run(change)}>
        <PasswordField
          label={strings.原密码}
          autoComplete="current-password"
          placeholder={strings.请输入原密码}
          value={former}
          onChange={setFormer}
        />
        <NewPasswordFields value={chosen} onChange={setChosen} texts={passwordTexts} />
        <button type="submit" className={accountFormStyles.button}>
          {isBusy ? strings.请稍候 : strings.确认修改}
        </button>
      </AccountForm>
    </section>
  );
}
