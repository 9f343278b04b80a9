import { afterEach, expect, test, vi } from 'vitest';
import { SessionStore, type SessionUser, serverRequestStatus } from '../driver_link';
import { type HttpAnswer, registerHttpTransport } from './http';
import { downloadFile, isRefusal, postApi, postUpdateApi, postUserApi } from './requests';
import { beginSession, sessionEnds } from './session';

vi.mock('./settings', () => ({ userApiBase: 'https://account.example.com', updateApiBase: '' }));

const url = 'https://cloud.example.com/api';
const answers = (status: number, body: unknown) =>
  registerHttpTransport(async () => ({
    status,
    body: new TextEncoder().encode(typeof body === 'string' ? body : JSON.stringify(body)),
  }));

const nextTurn = () => new Promise(setImmediate);

afterEach(() => vi.restoreAllMocks());

test.each([
  [200, { code: 0, data: 7 }, { errCode: 0, data: 7 }],
  [200, { code: 3, err_message: 'taken' }, { errCode: -1, errMsg: 'taken' }],
  [200, { code: 3, err_message: { title: 'taken' } }, { errCode: -1, errMsg: '' }],
  // What a hotel's network answers in the server's place.
  [200, '<html>Sign in</html>', { errCode: -1, errMsg: '网络连接失败' }],
  [500, 'no session', { errCode: -1, errMsg: '登录状态已过期请重新登录' }],
  [500, 'broken', { errCode: -1, errMsg: '服务器内部错误，请稍后重试' }],
  [503, 'busy', { errCode: -1, errMsg: 'busy' }],
  [502, '\r\n<html><h1>502 Bad Gateway</h1></html>', { errCode: -1, errMsg: '网络连接失败' }],
])('status %i with %j gives %j', async (status, body, result) => {
  answers(status, body);
  expect(await postApi(url, {})).toMatchObject(result);
});

test.each([
  [{ errCode: 0 }, 0],
  [{ errCode: 2 }, 1],
  ['<html>Sign in</html>', 0],
])(
  'an error page that speaks of sessions is told at once, and ends none unless the account server agrees: %j',
  async (body, ends) => {
    vi.spyOn(SessionStore, 'getUserSessionPath').mockResolvedValue(['proof']);
    const ended = vi.spyOn(sessionEnds, 'next');
    const bytes = (text: string) => new TextEncoder().encode(text);
    let answer = (_: HttpAnswer) => {};
    registerHttpTransport(async ({ url }) =>
      url.startsWith('https://account.example.com')
        ? new Promise((resolve) => {
            answer = resolve;
          })
        : { status: 500, body: bytes('Too many sessions are open.') },
    );
    expect(await postApi(url, {})).toEqual({ errCode: -1, errMsg: '登录状态已过期请重新登录' });
    expect(ended).not.toHaveBeenCalled();
    await nextTurn();
    answer({ status: 200, body: bytes(JSON.stringify(body)) });
    await nextTurn();
    expect(ended).toHaveBeenCalledTimes(ends);
  },
);

test.each([
  ['an account call', () => postUserApi('/get_user_info', 'any')],
  ['any other', () => postApi(url, {})],
])('a late refusal of %s ends no newer sign-in', async (_, ask) => {
  vi.spyOn(SessionStore, 'getUserSessionPath').mockResolvedValue(['proof']);
  vi.spyOn(SessionStore, 'setSessionUser').mockResolvedValue(true);
  const forgotten = vi.spyOn(SessionStore, 'deleteSessionUser').mockResolvedValue(true);
  let isNewUserIn = false;
  registerHttpTransport(async ({ url }) => {
    if (!isNewUserIn) await beginSession({} as SessionUser);
    isNewUserIn = true;
    const isAccount = url.startsWith('https://account.example.com');
    const text = isAccount ? JSON.stringify({ errCode: 2 }) : 'no session';
    return { status: isAccount ? 200 : 500, body: new TextEncoder().encode(text) };
  });
  expect(await ask()).toMatchObject({ errMsg: '登录状态已过期请重新登录' });
  await nextTurn();
  expect(forgotten).not.toHaveBeenCalled();
});

test('only the server itself can say that it has nothing', async () => {
  answers(200, { code: 1, err_message: 'not found' });
  expect(isRefusal(await postApi(url, {}))).toBe(true);
  answers(404, 'no such page');
  expect(isRefusal(await postApi(url, {}))).toBe(false);
  registerHttpTransport(() => Promise.reject<HttpAnswer>(new Error('timed out')));
  expect(isRefusal(await postApi(url, {}))).toBe(false);
});

test('every request tells that it is under way, and always that it has ended', async () => {
  const told = vi.spyOn(serverRequestStatus, 'next');
  const statuses = () => told.mock.calls.map(([{ status }]) => status);
  answers(200, { code: 0 });
  await postApi(url, {});
  expect(statuses()).toEqual(['pending', 'settled', 'settled']);
  told.mockClear();
  registerHttpTransport(() => Promise.reject<HttpAnswer>(new Error('timed out')));
  await postApi(url, {});
  expect(statuses()).toEqual(['pending', 'error', 'settled']);
});

test('a build without a server asks nobody, and does not blame the network', async () => {
  registerHttpTransport(vi.fn());
  const failure = { errCode: -1, errMsg: '当前版本没有配置服务器' };
  expect([await downloadFile(''), await postUpdateApi('/get_app_version', {})]).toEqual([failure, failure]);
});
