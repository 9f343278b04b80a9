/*
 * Runs the cloud calls of `BitImageApi` against a local HTTP server and checks both the answers
 * and what the server side has stored. The registered transport notes every request in `sent` and
 * forwards it to the server, whose handlers look up the user by cookie and pass the call to the
 * current `community`. `signIn` decides what the mocked `SessionStore` tells the page, so one test
 * can switch users between calls. Server and transport live for the whole run, while the
 * community, the request log and the sign-in start afresh before each test.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { BitImageApi, type HttpRequest, registerHttpTransport, sessionEnds } from '../../src/cloud';
import { forgetSession } from '../../src/cloud/session';
import { Community, communityCalls } from '../../src/cloud_server/community_calls';
import { json, startServer } from '../../src/cloud_server/server';
import { SessionStore, type SessionUser } from '../../src/driver_link';
import { soon } from '../support/soon';

/** The page's own requests against a community that was written apart from them. */

const users = { 'cookie=ann': { id: 1, name: 'Ann' }, 'cookie=bea': { id: 2, name: 'Bea' } };
/**
 * The server's handler reads this variable at each call, so replacing it in `beforeEach` gives the
 * running server an empty community whose picture ids start at 1 again.
 */
let community: Community;
let server: Awaited<ReturnType<typeof startServer>>;
const sent: HttpRequest[] = [];
const ended = vi.fn();

beforeAll(async () => {
  // This is the server's own view of a session: a cookie that is not a key of `users` yields
  // undefined, which the session check answers with errCode 2.
  const userOf = (session: unknown) => users[session as keyof typeof users];
  server = await startServer([
    (...call) => communityCalls(community, userOf)(...call),
    (path, _, cookies) =>
      path === '/v1/get_web_sess' ? json({ errCode: userOf(cookies) ? 0 : 2 }) : undefined,
  ]);
  // Requests are noted before they are sent, so `sent` also holds those that fail. Only the port
  // 3816 in the address is replaced; path, headers and body go out as the page built them.
  registerHttpTransport(async (request) => {
    sent.push(request);
    const { url, body, headers } = request;
    const method = body === undefined ? 'GET' : 'POST';
    const answer = await fetch(url.replace(':3816', `:${server.port}`), { method, body, headers });
    return { status: answer.status, body: new Uint8Array(await answer.arrayBuffer()) };
  });
  sessionEnds.subscribe(ended);
});
afterAll(() => server.stop());

beforeEach(() => {
  community = new Community();
  sent.length = 0;
  ended.mockClear();
  signIn();
});

/**
 * The stored cookie carries `; Path=/`, while the keys of `users` do not, so a user is found only
 * if that attribute is gone by the time the server looks. Without an argument both stores are
 * empty, which means signed out.
 */
function signIn(session?: keyof typeof users) {
  vi.spyOn(SessionStore, 'getUserSessionPath').mockResolvedValue(session ? [`${session}; Path=/`] : []);
  vi.spyOn(SessionStore, 'getSessionUser').mockResolvedValue(session ? [users[session] as SessionUser] : []);
}

const query = { company: 'plx-web', page: 1, per_page: 2, order_by_date: true, screen_type: 'macro' };
const share = (title: string, ...bytes: number[]) =>
  BitImageApi.shareBitImage('any', title, `about ${title}`, 2879, 0, 'macro', Uint8Array.from(bytes));
const titles = async (list: ReturnType<typeof BitImageApi.getList>) =>
  (await list).data?.data.map(({ bit_image }) => bit_image.title);

test('what one user shares, another finds, judges and fetches', async () => {
  signIn('cookie=ann');
  // The index becomes the last byte, so the three pictures differ in content. `Again` repeats the
  // bytes of `Copy` under a new title and is refused with code 2: content decides, not the title.
  for (const [at, title] of ['Copy', 'Paste', 'Undo'].entries())
    expect(await share(title, 1, 2, 0, 255, at)).toMatchObject({ errCode: 0 });
  expect(await share('Again', 1, 2, 0, 255, 0)).toMatchObject({
    errCode: -1,
    response: { body: { code: 2 } },
  });

  signIn('cookie=bea');
  // Three pictures are shared and a page holds two, so `totle_count` is not the number of
  // pictures. With the newest first, `Copy` falls off page 1.
  expect(await BitImageApi.getList(query)).toMatchObject({ errCode: 0, data: { totle_count: 2 } });
  expect(await titles(BitImageApi.getList(query))).toEqual(['Undo', 'Paste']);
  expect(await titles(BitImageApi.searchList(query, 'copy'))).toEqual(['Copy']);
  expect(await titles(BitImageApi.getListByID(query, [2879, 65536 + 5]))).toHaveLength(2);
  expect(await titles(BitImageApi.getListByID(query, [5]))).toEqual([]);

  expect(await BitImageApi.evaluateImage('any', 1, 1)).toMatchObject({ errCode: 0 });
  expect(await BitImageApi.addBitImageDownloadTime(1)).toMatchObject({ errCode: 0 });
  // `Copy` is the oldest picture but the only one with a like and a download, and without ordering
  // by date it comes first.
  const [copy] = (await BitImageApi.getList({ ...query, order_by_date: false })).data!.data;
  expect(copy).toMatchObject({ user_name: 'Ann', like_count: 1, dislike_count: 0, my_score: 1 });
  expect(copy!.bit_image).toMatchObject({ title: 'Copy', width: 2879, height: 0, download_times: 1 });
  expect(copy!.bit_image.create_at!.secs_since_epoch * 1000).toBeGreaterThan(Date.now() - 60_000);
  expect(await titles(BitImageApi.getUserLikes(query))).toEqual(['Copy']);
  expect(await titles(BitImageApi.getUserBitImageList(query))).toEqual([]);

  const { md5 } = copy!.bit_image;
  expect(await BitImageApi.downloadImageBymd5(md5)).toEqual({ md5, data: Uint8Array.of(1, 2, 0, 255, 0) });
  expect(await BitImageApi.downloadImageBymd5(md5.replace(/./g, '0'))).toBeUndefined();

  expect(await BitImageApi.reportBitImage('any', 1, '其他', 'mine')).toMatchObject({ errCode: 0 });
  // The user id comes from the session, and the stored company is `plx-web` although the call was
  // given `any`.
  expect(community.reports).toEqual([
    { user_id: 2, company: 'plx-web', bit_image_id: 1, description: 'mine', report_type: '其他' },
  ]);
  expect(await BitImageApi.deleteBitImage('plx-web', 1)).toMatchObject({ errCode: -1 });
  signIn('cookie=ann');
  expect(await BitImageApi.deleteBitImage('plx-web', 1)).toMatchObject({ errCode: 0 });
  expect(await titles(BitImageApi.getUserBitImageList(query))).toEqual(['Undo', 'Paste']);
});

test('who is not signed in reads lists, and nothing else is sent', async () => {
  await BitImageApi.getList(query);
  await BitImageApi.getUserLikes(query);
  // Signed out, the likes request still goes out, but its `session` holds a company and no user.
  expect(sent.map(({ body }) => JSON.parse(body as string))).toEqual([
    query,
    { page: 1, per_page: 2, session: { company: 'plx-web' }, screen_type: 'macro' },
  ]);
  sent.length = 0;
  const refused = { errCode: -1, errMsg: 'session错误' };
  expect(await BitImageApi.evaluateImage('any', 1, 1)).toEqual(refused);
  expect(await BitImageApi.reportBitImage('any', 1, '其他', '')).toEqual(refused);
  expect(await BitImageApi.deleteBitImage('any', 1)).toEqual(refused);
  expect(await share('Copy', 1)).toEqual(refused);
  expect(sent).toEqual([]);
});

test('a sign-in that the server no longer knows ends', async () => {
  signIn('cookie=old' as never);
  // `signIn` finds no user for `cookie=old`, so this second mock supplies one. The page then
  // believes it is signed in while the server does not know the cookie.
  vi.spyOn(SessionStore, 'getSessionUser').mockResolvedValue([users['cookie=ann'] as SessionUser]);
  expect(await BitImageApi.evaluateImage('any', 1, 1)).toMatchObject({ errMsg: '登录状态已过期请重新登录' });
  await soon(() => expect(ended).toHaveBeenCalledTimes(1));
  expect(await share('Copy', 1)).toMatchObject({ errCode: -1, response: { body: { code: 1 } } });
  expect(ended).toHaveBeenCalledTimes(2);

  // Whoever has signed in anew meanwhile stays signed in.
  const late = share('Copy', 1);
  // The order matters: the request starts under the old session, which is forgotten before its
  // answer is awaited. The refusal must then not end a session again, so the count stays at 2.
  await forgetSession();
  expect(await late).toMatchObject({ response: { body: { code: 1 } } });
  expect(ended).toHaveBeenCalledTimes(2);
});
