import { useState } from 'react';
import { UserApi } from '../../cloud';
import { cloudCompany } from '../../common';
import { getStrings, sentenceOf } from '../../JSON';
import { tellError, tellFailure, tellSuccess } from '../../page_parts';
import { appStore } from '../../store';
import { accountFormStyles, PasswordField } from './account_field';
import { AccountForm } from './account_form';
import { isPassword } from './checks';
import { useOneRequest } from './use_one_request';

/** Whoever changes his password signs in anew with it. */
export function PasswordCard() {
  const strings = getStrings();
  const [former, setFormer] = useState('');
  const [password, setPassword] = useState('');
  const [repeated, setRepeated] = useState('');
  const { isBusy, run } = useOneRequest();

  async function change() {
    if (!former || !password || !repeated) return;
    if (password !== repeated) return tellError('密码不一致');
    const { errCode, errMsg } = await UserApi.userChangePassword(cloudCompany, former, password);
    if (errCode !== 0) {
      tellFailure(`${strings.密码修改失败}：${sentenceOf(errMsg, '未知错误')}`, '密码修改失败');
      return;
    }
    tellSuccess('密码修改成功');
    const farewell = await UserApi.userLogout(cloudCompany);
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
        <PasswordField
          label={strings.新密码}
          tip={password !== '' && !isPassword(password) && strings.密码长度应在6至25个字符之间且不允许有空格}
          autoComplete="new-password"
          placeholder={strings.密码长度限制625个字符且不允许有空格}
          value={password}
          onChange={setPassword}
        />
        <PasswordField
          label={strings.确认密码}
          tip={repeated !== '' && repeated !== password && strings.密码不一致}
          autoComplete="new-password"
          placeholder={strings.再次输入您设置的新密码}
          value={repeated}
          onChange={setRepeated}
        />
        <button type="submit" className={accountFormStyles.button}>
          {isBusy ? strings.请稍候 : strings.确认修改}
        </button>
      </AccountForm>
    </section>
  );
}
