/*
 * Tests signing in, sessions and passwords over real HTTP on the local machine. A `UserApi` call
 * goes through the registered transport and `askThroughShell` to `CloudRequests`, and from there
 * to a server that asks `faults` before `accounts`. Maps take the place of the local database and
 * the credential store. Each test gets new accounts, faults, server and shell, while the maps and
 * the `ended` spy are shared by all tests and partly emptied in between.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { askThroughShell } from '../../src/app/shell/ask_through_shell';
import { registerHttpTransport, sessionEnds, UserApi } from '../../src/cloud';
import { accountCalls } from '../../src/cloud_server/account_calls';
import { Accounts } from '../../src/cloud_server/accounts';
import { Faults } from '../../src/cloud_server/faults';
import { json, startServer } from '../../src/cloud_server/server';
import { DriverDb, registerCredentialStore, SessionStore } from '../../src/driver_link';
import { CloudRequests } from '../../src/shell/cloud_requests';

/** From the page's client through the desktop program's shell to a cloud. */

const ann = { name: 'Ann_1', gender: 'male', email: 'ann@example.com', password: 'first one' };
const signIn = (password = ann.password) => UserApi.userLogin('brand', ann.email, password);

let accounts: Accounts;
let faults: Faults;
let server: Awaited<ReturnType<typeof startServer>>;
let shell: CloudRequests;
const mail = new Map<string, string>();
const stored = new Map<unknown, unknown>();
const secrets = new Map<string, string>();
registerCredentialStore({
  has: async (entry) => secrets.has(entry),
  get: async (entry) => secrets.get(entry),
  set: async (entry, secret) => void secrets.set(entry, secret),
  delete: async (entry) => void secrets.delete(entry),
});
const ended = vi.fn();
sessionEnds.subscribe(ended);

const createShell = () => new CloudRequests([`http://127.0.0.1:${server.port}/v1`]);

beforeEach(async () => {
  accounts = new Accounts((email, code) => mail.set(email, code));
  accounts.add(ann);
  faults = new Faults();
  server = await startServer([faults.calls, accountCalls(accounts)]);
  shell = createShell();
  // The round trip through JSON leaves only what plain data can carry. `shell` is looked up at
  // each call, so a test may replace it or its `send`.
  const askCloud: typeof shell.send = (request) => shell.send(JSON.parse(JSON.stringify(request)));
  registerHttpTransport(({ url, ...request }) =>
    askThroughShell({ askCloud }, { ...request, url: url.replace(':3816', `:${server.port}`) }),
  );
  stored.clear();
  await SessionStore.deleteUserSessionPath();
  vi.spyOn(DriverDb, 'getItemFromDb').mockImplementation(async (_, key) => stored.get(key) as never);
  // `Map.set` returns the map, so this reports success; `false` would mean that nothing was
  // stored.
  vi.spyOn(DriverDb, 'insertDb').mockImplementation(async (_, key, value) => !!stored.set(key, value));
  vi.spyOn(DriverDb, 'deleteItemFromDb').mockImplementation(async (_, key) => stored.delete(key));
  ended.mockClear();
});
afterEach(() => server.stop());

/**
 * The user first, then the session cookie; an empty list means that neither is left.
 */
const kept = async () => [
  ...(await SessionStore.getSessionUser()),
  ...(await SessionStore.getUserSessionPath()),
];

test('who signs in is remembered with the proof that the cloud gave, until he signs out', async () => {
  const user = { id: 1, name: ann.name, gender: 'male', email: ann.email, company: 'brand' };
  expect(await signIn()).toEqual({ errCode: 0, data: user });
  const [, session] = await kept();
  // The pattern allows no semicolon: only the cookie's name and value are kept, without its
  // attributes.
  expect(await kept()).toEqual([user, expect.stringMatching(/^afyipfkmqRjhf=[^;]+$/)]);
  expect(accounts.userOf(session)).toMatchObject({ id: 1 });

  // The program may have been started anew since then.
  shell = createShell();
  // The new shell has seen no sign-in, so the cookie has to come from what was stored. That the
  // cloud forgets the session shows that it arrived.
  expect(await UserApi.userLogout('brand')).toMatchObject({ errCode: 0 });
  expect([accounts.userOf(session), await kept()]).toEqual([undefined, []]);
  // Signing out on purpose does not count as a session that ended.
  expect(ended).not.toHaveBeenCalled();
});

test('a password is changed with the former one, or with a code from a letter', async () => {
  expect(await signIn('another one')).toMatchObject({ errCode: 3 });
  await signIn();
  expect(await UserApi.userChangePassword('brand', 'another one', 'second one')).toMatchObject({
    errCode: 3,
  });
  expect(await UserApi.userChangePassword('brand', ann.password, 'second one')).toMatchObject({ errCode: 0 });
  await UserApi.reqFindPassVerifyCode('brand', ann.email);
  const reset = (code: string) => UserApi.findPassword('brand', ann.email, code, 'third one');
  expect(await reset('no code')).toMatchObject({ errCode: 1 });
  // The wrong code before has not used up the right one.
  expect(await reset(mail.get(ann.email)!)).toMatchObject({ errCode: 0 });
  expect([(await signIn('second one')).errCode, (await signIn('third one')).errCode]).toEqual([3, 0]);
});

const cookie = 'afyipfkmqRjhf=new';
// The session cookie is found under either name and behind others. An empty text leaves the former
// one in place without an error, while cookies without a session among them make the sign-in fail.
test.each([
  { sess: `lang=de; ${cookie}; Path=/; HttpOnly`, errCode: 0, keeps: cookie },
  { sess: 'lang=de; wjsessionTest=new; Path=/', errCode: 0, keeps: 'wjsessionTest=new' },
  { sess: '', errCode: 0, keeps: 'afyipfkmqRjhf=former' },
  { sess: 'other=1; Path=/', errCode: -1, keeps: 'afyipfkmqRjhf=former' },
])('the cookies "$sess" keep "$keeps"', async ({ sess, errCode, keeps }) => {
  // With a former cookie in place, the last two rows can tell one left alone from one deleted.
  await SessionStore.setUserSessionPath(['afyipfkmqRjhf=former']);
  faults.set('/get_web_sess', json({ errCode: 0, data: { sess } }));
  expect(await signIn()).toMatchObject({ errCode });
  expect(await SessionStore.getUserSessionPath()).toEqual([keeps]);
});

test('a user who cannot be remembered is not signed in', async () => {
  vi.spyOn(DriverDb, 'insertDb').mockResolvedValue(false);
  expect(await signIn()).toEqual({ errCode: -1, errMsg: '本地DB错误' });
  // The cloud had accepted the password, yet neither user nor cookie may stay behind.
  expect(await kept()).toEqual([]);
});

test('a session that has run out is told once, and leaves nothing behind', async () => {
  await signIn();
  accounts.endSessions();
  const change = () => UserApi.userChangePassword('brand', ann.password, 'second one');
  // Both calls meet the ended session, but the listeners may hear of it only once.
  const results = await Promise.all([change(), change()]);
  expect(results[0]).toMatchObject({ errCode: -1, errMsg: '登录状态已过期请重新登录' });
  expect([ended.mock.calls.length, await kept()]).toEqual([1, []]);

  await signIn();
  accounts.endSessions();
  expect(await UserApi.userLogout('brand')).toMatchObject({ errCode: 0 });
  // Still 1 from before: signing out of a session that has run out succeeds and tells nobody.
  expect([ended.mock.calls.length, await kept()]).toEqual([1, []]);
});

test('a late answer to a former session leaves the present one alone', async () => {
  let letGo = () => {};
  const isHeld = new Promise<void>((done) => {
    letGo = done;
  });
  const send = shell.send.bind(shell);
  shell.send = async (request) => {
    // Held before it leaves the shell, so the cloud sees this request only after `letGo`.
    if (request.url.endsWith('/change_password')) await isHeld;
    return send(request);
  };
  // Begins before the sign-in, so its refusal must not be taken for the end of the session that
  // follows.
  const change = UserApi.userChangePassword('brand', ann.password, 'second one');
  await signIn();
  accounts.endSessions();
  letGo();
  expect(await change).toMatchObject({ errCode: -1 });
  // User and cookie are both still there, although the cloud has ended that session as well.
  expect([ended.mock.calls.length, (await kept()).length]).toEqual([0, 2]);
});

test('a sign-in that was called off changes nothing, however late its answer', async () => {
  accounts.add({ ...ann, name: 'Ben_1', email: 'ben@example.com' });
  faults.set('/login', { delay: 300 });
  const attempt = new AbortController();
  const late = UserApi.userLogin('brand', ann.email, ann.password, attempt.signal);
  await new Promise((done) => setTimeout(done, 100));
  attempt.abort();
  expect((await late).errCode).toBe(-1);
  faults.set('/login', undefined);
  await UserApi.userLogin('brand', 'ben@example.com', ann.password);
  // Outlasts the 300 ms delay of the first sign-in, so its answer would have done its harm by now.
  await new Promise((done) => setTimeout(done, 400));
  expect((await kept())[0]).toMatchObject({ name: 'Ben_1' });
  // The shell still sends his cookie.
  expect(await UserApi.userChangePassword('brand', ann.password, 'of Ben')).toMatchObject({ errCode: 0 });
  // Ann and Ben share a password, so success alone would not show whose account was changed.
  expect(accounts.find('ben@example.com')?.password).toBe('of Ben');
});

test('the shell asks nobody but the cloud', async () => {
  const host = `http://127.0.0.1:${server.port}`;
  // Each address misses in one way: a path that climbs out of `/v1`, a longer name that begins the
  // same, another host, another scheme.
  for (const url of [
    `${host}/v1/../fault`,
    `${host}/v10/login`,
    'https://example.com/v1/login',
    'file:///v1/',
  ])
    await expect(shell.send({ url })).rejects.toThrow('no address of the cloud');
});
