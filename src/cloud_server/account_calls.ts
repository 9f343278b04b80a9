/*
 * Answers the account calls under `/v1` from the given `Accounts`. The session text is found among
 * the cookies and looked up before the call is chosen, so each case already knows who is signed
 * in, if anybody. Answers carry `errCode` 0 for success, or another number with a message; a path
 * without a case gives `undefined`.
 */
import { type Accounts, sessionAmong } from './accounts';
import { type Answer, type CallFamily, json } from './server';

const done = (data?: unknown): Answer => json({ errCode: 0, data });
const refused = (errMsg: unknown, errCode = 3): Answer => json({ errCode, errMsg });
const wrongCode = () => refused('验证码不正确', 1);
const unknownSession = () => refused('session错误', 2);

const family = '/v1';

export const accountCalls =
  (accounts: Accounts): CallFamily =>
  (path, body, cookies) => {
    // Has to come before the parsing: other calls, such as the upload of a work, have bodies that
    // are no JSON.
    if (!path.startsWith(`${family}/`)) return undefined;
    const asked = JSON.parse(new TextDecoder().decode(body)) as Record<string, string>;
    const { email = '', password = '' } = asked;
    const session = sessionAmong(cookies);
    const user = accounts.userOf(session);

    switch (path.slice(family.length)) {
      case '/register': {
        const { userName = '', gender = '' } = asked;
        const refusal = accounts.add({ name: userName, gender, email, password });
        return refusal ? refused(refusal) : done();
      }
      case '/login': {
        const account = accounts.find(email);
        // Without an account this compares `undefined` with the password, '' at the least, so an
        // unknown address is refused like a wrong password.
        if (account?.password !== password) return refused('the user name or password is incorrect');
        const { id, name, gender } = account;
        const cookie = `${accounts.signIn(account)}; Path=/; HttpOnly`;
        return { ...done({ user: { id, name, gender, email, company: asked['company'] } }), cookie };
      }
      case '/get_web_sess':
        return user ? done({ sess: `${session}; Path=/; HttpOnly` }) : unknownSession();
      case '/logout':
        // `user` was looked up before this, so the answer can still tell whether there was a
        // session.
        accounts.signOut(session);
        return user ? done() : unknownSession();
      case '/change_password':
        if (!user) return unknownSession();
        if (user.password !== asked['oldPassword']) return refused('the user name or password is incorrect');
        user.password = asked['newPassword'] ?? '';
        return done();
      case '/req_find_password_verify_code': {
        const account = accounts.find(email);
        if (account) accounts.sendCode(account);
        // Nobody learns here who has an account.
        return done();
      }
      case '/find_password': {
        const account = accounts.find(email);
        // A right code is used up here, so a second change needs a new letter.
        if (!account || !accounts.takeCode(email, asked['verifyCode'] ?? '')) return wrongCode();
        account.password = password;
        return done();
      }
      default:
        return undefined;
    }
  };
