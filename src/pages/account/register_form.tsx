/*
 * Creates an account and leads to the login page, without signing the new user in. The form has
 * two faces: the fields, and the terms of use that take their place while isReading is set.
 * Agreement is reached only through the terms, and a submission without it ends in a message
 * before run is called. All the texts are kept in RegisterForm, above both faces.
 */
import { useState } from 'react';
import { cloudCompany } from '../../catalogue';
import { UserApi } from '../../cloud';
import { getStrings, useTermsOfUse } from '../../JSON';
import { tellError, tellFailure, tellSuccess } from '../../page_parts';
import { appStore } from '../../store';
import { LoadingOverlay, RadioButton } from '../../ui_kit';
import { AccountField, accountFormStyles, TextInput } from './account_field';
import { AccountForm, type AccountPageProps } from './account_form';
import { isEmail, isUserName } from './checks';
import { EmailField } from './email_field';
import { NewPasswordFields, type NewPasswordTexts, noPassword } from './new_password_fields';
import { useOneRequest } from './use_one_request';

const passwordTexts: NewPasswordTexts = {
  label: '密码',
  placeholder: '密码',
  rule: '密码长度限制625个字符且不允许有空格',
  repeatedPlaceholder: '确认密码',
  difference: '两次密码输入不一致',
};

export function RegisterForm({ goTo }: AccountPageProps) {
  const strings = getStrings();
  const [email, setEmail] = useState('');
  const [name, setName] = useState('');
  const [chosen, setChosen] = useState(noPassword);
  const [hasAgreed, setAgreed] = useState(false);
  const [isReading, setReading] = useState(false);
  const { isBusy, run } = useOneRequest();
  // Waits for the store's requests too, not just for the one of this form.
  const isWaiting = isBusy || appStore.isWaitingServerResponse;

  async function register(visit: AbortSignal) {
    const { password, repeated } = chosen;
    // The shape of the name and the length of the password are not tested here: their tips warn,
    // and the server has the last word.
    if (!email || !name || !password || !repeated) return tellError('请填写完整信息');
    if (!isEmail(email)) return tellError('邮箱格式不正确');
    if (password !== repeated) return tellError('两次密码输入不一致');
    const { errCode, errMsg } = await UserApi.userRegister(cloudCompany, name, 'male', email, password);
    if (errCode !== 0) return tellFailure(errMsg, '注册失败');
    tellSuccess('注册成功');
    // Whoever has left the form meanwhile stays where he is.
    if (!visit.aborted) goTo('login');
  }
  function agree() {
    setAgreed(true);
    setReading(false);
  }
  // This return must stay below all the hooks, which have to run in the same order at each
  // drawing. Since RegisterForm itself stays mounted, the typed texts are back once the terms
  // close.
  if (isReading) return <Terms onAgree={agree} />;
  // Without agreement the button is only marked as disabled for assistive technology. It can still
  // be pressed, and so can answer with what is missing.
  return (
    <AccountForm onSubmit={() => (hasAgreed ? void run(register) : tellError('请同意用户协议'))}>
      <EmailField value={email} onChange={setEmail} tip="邮箱只允许字母数字下划线及连字符" />
      <AccountField
        label={strings.用户名称}
        tip={name !== '' && !isUserName(name) && strings.用户名长度限制420个字符且不允许有空格}
      >
        <TextInput autoComplete="nickname" placeholder={strings.用户名称} value={name} onChange={setName} />
      </AccountField>
      <NewPasswordFields value={chosen} onChange={setChosen} texts={passwordTexts} />
      <button
        type="submit"
        className={accountFormStyles.button}
        aria-disabled={!hasAgreed}
        disabled={isWaiting}
      >
        {isWaiting ? strings.请稍候 : strings.注册}
      </button>
      <RadioButton
        text="同意用户协议"
        isSelected={hasAgreed}
        onClick={() => (hasAgreed ? setAgreed(false) : setReading(true))}
      />
    </AccountForm>
  );
}

/** Nobody agrees without having had them before his eyes. */
function Terms({ onAgree }: { onAgree: () => void }) {
  // Until the terms have arrived an overlay takes their place and the button is disabled, so
  // nobody can agree to an empty page.
  const terms = useTermsOfUse();
  return (
    <div className="account-form">
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: keys scroll it */}
      <div className="account-terms" tabIndex={0}>
        {terms ?? <LoadingOverlay />}
      </div>
      <button type="button" className={accountFormStyles.button} disabled={!terms} onClick={onAgree}>
        {getStrings().同意}
      </button>
    </div>
  );
}
