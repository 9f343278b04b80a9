/*
 * Sets a new password with the help of a code sent by e-mail. First askForCode has the code sent
 * and starts a countdown on its button; then reset checks the fields, sends code and password
 * together and leads to the login page. Both go through the same run, so while one request is
 * under way a press for the other is ignored, and isBusy changes the submit button's text for
 * either.
 */
import { useEffect, useRef, useState } from 'react';
import { cloudCompany } from '../../catalogue';
import { UserApi } from '../../cloud';
import { getStrings } from '../../JSON';
import { tellError, tellFailure, tellSuccess } from '../../page_parts';
import { AccountField, accountFormStyles, TextInput } from './account_field';
import { AccountForm, type AccountPageProps } from './account_form';
import { isEmail } from './checks';
import { EmailField } from './email_field';
import { NewPasswordFields, type NewPasswordTexts, noPassword } from './new_password_fields';
import { useOneRequest } from './use_one_request';

/** s until another code can be asked for */
const pauseBetweenCodes = 60;

const passwordTexts: NewPasswordTexts = {
  label: '新密码',
  placeholder: '密码',
  rule: '_6至25个字符之间包括字母和数字',
  repeatedPlaceholder: '确认密码',
  difference: '两次密码输入不一致',
};

export function ForgotPasswordForm({ goTo }: AccountPageProps) {
  const strings = getStrings();
  const [email, setEmail] = useState('');
  const [code, setCode] = useState('');
  const [chosen, setChosen] = useState(noPassword);
  const [secondsLeft, setSecondsLeft] = useState(0);
  const { isBusy, run } = useOneRequest();
  const isEmailWrong = email !== '' && !isEmail(email);

  // Each timer fires once: it lowers the count, the new count runs the effect again, and that
  // starts the next timer, from 60 down to 0, where the chain ends. The cleanup stops a pending
  // tick when the form goes away.
  useEffect(() => {
    if (secondsLeft === 0) return;
    const timer = setTimeout(() => setSecondsLeft(secondsLeft - 1), 1000);
    return () => clearTimeout(timer);
  }, [secondsLeft]);

  // The pause starts before the answer is there, so a failed request costs the wait too. It is set
  // inside the request, so a press that run ignores starts no countdown.
  async function askForCode() {
    setSecondsLeft(pauseBetweenCodes);
    const { errCode, errMsg } = await UserApi.reqFindPassVerifyCode(cloudCompany, email);
    if (errCode === 0) tellSuccess('验证码已发送');
    else tellFailure(errMsg, '验证码发送失败');
  }

  async function reset(visit: AbortSignal) {
    const { password, repeated } = chosen;
    if (!email || !code || !password || !repeated) return tellError('请填写完整信息');
    if (isEmailWrong) return tellError('邮箱格式不正确');
    if (password !== repeated) return tellError('两次密码输入不一致');
    const { errCode, errMsg } = await UserApi.findPassword(cloudCompany, email, code, password);
    if (errCode === 1) return tellError('验证码不正确');
    if (errCode !== 0) return tellFailure(errMsg, '重置密码失败');
    tellSuccess('密码重置成功');
    // The success is told even to a user who has left the form, but he is not pulled to another
    // page.
    if (!visit.aborted) goTo('login');
  }

  /** Browsers take the field for that of the name, and fill the address in. */
  const wasFilled = useRef(false);
  // Only the first text with an @ is dropped, leaving the code empty. The ref remembers this
  // without a new drawing, and a later text with an @ is kept as typed.
  function takeCode(text: string) {
    const isFilled = !wasFilled.current && text.includes('@');
    if (isFilled) wasFilled.current = true;
    setCode(isFilled ? '' : text);
  }
  return (
    <AccountForm onSubmit={() => void run(reset)}>
      <EmailField value={email} onChange={setEmail} />
      <div className="account-code">
        <AccountField label={strings.验证码}>
          <TextInput
            autoComplete="one-time-code"
            placeholder={strings.验证码}
            value={code}
            onChange={takeCode}
          />
        </AccountField>
        <button
          type="button"
          className={accountFormStyles.button}
          disabled={secondsLeft > 0}
          onClick={() => email && !isEmailWrong && void run(askForCode)}
        >
          {secondsLeft > 0 ? `${secondsLeft}s` : strings.获取验证码}
        </button>
      </div>
      <NewPasswordFields value={chosen} onChange={setChosen} texts={passwordTexts} />
      <button type="submit" className={accountFormStyles.button}>
        {isBusy ? strings.请稍候 : strings.提交}
      </button>
    </AccountForm>
  );
}
