import { SessionStore, type SessionUser } from '../driver_link';
import { type AccountResult, announced, askAccountServer, postUserApi, sessionIsUnknown } from './requests';
import { beginSession, currentSignIn, forgetSession } from './session';

/** Servers call it by the one name or the other. */
const sessionCookie = /(afyipfkmqRjhf|wjsessionTest)=/;

/** The user's account. No call rejects, and none tells the pages: `currentUser` of the store is theirs to set. */
export const UserApi = {
  userRegister: (company: string, userName: string, gender: string, email: string, password: string) =>
    postUserApi('/register', company, { userName, gender, email, password }),

  /** An attempt that was called off changes nothing. */
  async userLogin(
    company: string,
    email: string,
    password: string,
    attempt?: AbortSignal,
  ): Promise<AccountResult<SessionUser>> {
    const login = await postUserApi<{ user?: unknown }>('/login', company, { email, password }, attempt);
    if (login.errCode !== 0) return { ...login, data: undefined };
    const proof = await postUserApi<{ sess?: unknown }>('/get_web_sess', company, undefined, attempt);
    if (proof.errCode !== 0) return { ...proof, data: undefined };

    const user = readUser(login.data?.user, email);
    const session = readSessionText(proof.data?.sess);
    if (!user || session === undefined) return { errCode: -1, errMsg: '登录失败' };
    if (!(await beginSession(user, session))) return { errCode: -1, errMsg: '本地DB错误' };
    return { errCode: 0, data: user };
  },

  /**
   * Takes up the session of the last visit. A browser keeps no more than its cookie, for which the server gives the
   * text again. Nothing when nobody is signed in, or when somebody has signed in meanwhile.
   */
  async resumeSession(company: string): Promise<SessionUser | undefined> {
    const signIn = currentSignIn();
    const [user] = await SessionStore.getSessionUser();
    if (!user || (await SessionStore.hasUserSessionPath())) return user;
    const { errCode, data } = await askAccountServer<{ sess?: unknown }>('/get_web_sess', company).catch(
      () => ({ errCode: -1, data: undefined }),
    );
    if (signIn !== currentSignIn()) return undefined;
    if (errCode === sessionIsUnknown) await forgetSession();
    const session = errCode === 0 && readSessionText(data?.sess);
    return session && (await SessionStore.setUserSessionPath([session])) ? user : undefined;
  },

  /** A session that has run out is no reason to stay signed in. */
  userLogout: (company: string) =>
    announced(async (): Promise<AccountResult> => {
      const signIn = currentSignIn();
      const result = await askAccountServer('/logout', company);
      if (result.errCode !== 0 && result.errCode !== sessionIsUnknown) return result;
      if (signIn === currentSignIn()) await forgetSession();
      return { errCode: 0, response: result.response };
    }),

  reqFindPassVerifyCode: (company: string, email: string) =>
    postUserApi('/req_find_password_verify_code', company, { email }),

  /** `errCode` 1: the code is wrong. */
  findPassword: (company: string, email: string, verifyCode: string, password: string) =>
    postUserApi('/find_password', company, { email, verifyCode, password }),

  userChangePassword: (company: string, oldPassword: string, newPassword: string) =>
    postUserApi('/change_password', company, { oldPassword, newPassword }),
};

/** Further fields of the server's are kept. */
function readUser(record: unknown, email: string): SessionUser | undefined {
  const sent = record as Partial<SessionUser> | undefined;
  const user = { ...sent, email: sent?.email ?? email, gender: sent?.gender ?? 'male' } as SessionUser;
  const isUser = Number.isSafeInteger(user.id) && [user.name, user.email].every(isText);
  return isUser ? user : undefined;
}

const isText = (value: unknown) => typeof value === 'string';

/** Empty when the server sends none and the former one goes on; nothing when what it sends holds no session. */
function readSessionText(cookies: unknown): string | undefined {
  if (typeof cookies !== 'string' || cookies === '') return '';
  const start = cookies.search(sessionCookie);
  return start < 0 ? undefined : cookies.slice(start).split('; Path')[0];
}
