/*
 * Runs loadPage against a fake transport and a fresh page state, and checks what ends up in that
 * state and in the returned Load. Most of the cases answer with hand-made lists; the one about
 * gaps lets a Community object answer, so that paging is tested over 150 works. The helpers read
 * the module's `page` when they are called, so they see the one that beforeEach has just made.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { soon } from '../../../../tests/support/soon';
import { type HttpAnswer, registerHttpTransport } from '../../../cloud';
import { Community, communityCalls } from '../../../cloud_server/community_calls';
import { ShareImageStore } from '../../../driver_link';
import { appStore } from '../../../store';
import { loadPage } from './load_page';
import type { ShareListKind } from './share_list_kind';

/**
 * Only what loadPage reads is filled in. Without isForModel, one question is asked for each page.
 */
const macros = { pageSize: 10, belongs: () => true } as unknown as ShareListKind;
const view = { subList: 'new', keyword: undefined, tag: 'macro' } as const;

const entry = (id: number) => ({
  bit_image: { id, md5: String(id).repeat(32), screen_type: 'macro', width: 1, height: 0 },
});
/**
 * The first argument is the number of pages, not of works: loadPage copies totle_count to
 * totalPages.
 */
const listOf = (pages: number, ...ids: number[]) => ({
  code: 0,
  data: { data: ids.map(entry), totle_count: pages },
});
const answerOf = (body: object): HttpAnswer => ({
  status: 200,
  body: new TextEncoder().encode(JSON.stringify(body)),
});

let page: typeof appStore.state_communitySharingPage;
const shownIds = () => page.sharedDataList.map(({ image }) => image.bit_image.id);
/**
 * Wanted unless a test says otherwise, as if the view never changed.
 */
const load = (isWanted = () => true) => loadPage(page, macros, view, isWanted, () => {});

beforeEach(() => {
  page = appStore.createState_CommunitySharingPage();
  vi.spyOn(ShareImageStore, 'getShareImage').mockImplementation(async (md5) =>
    // One file that cannot be had.
    md5.startsWith('2') ? undefined : { md5, data: Uint8Array.of(1) },
  );
});

test('works whose files cannot be had are left out, the others keep their order', async () => {
  registerHttpTransport(async ({ body }) => {
    // Requests without a body fail, and only the question for the list gets an answer.
    if (!body) throw new Error('no connection');
    return answerOf(listOf(4, 3, 2, 1));
  });
  expect(await load()).toEqual({ isUnderWay: false });
  // Work 2 is missing since its md5 starts with 2. The server's 4 pages stay as they are, though a
  // row is gone.
  expect([shownIds(), page.totalPages]).toEqual([[3, 1], 4]);
});

test('a list whose files cannot be had is told apart from an empty one', async () => {
  registerHttpTransport(async ({ body }) => {
    if (!body) throw new Error('no connection');
    return answerOf(listOf(1, 2));
  });
  expect((await load()).failure).toMatch(/server|网络/);
});

test('a page beyond the last gives way to the last', async () => {
  registerHttpTransport(async () => answerOf(listOf(2)));
  // Page 5 of 2 is too far, so loadPage sets currentPage to 2 and fills no rows. It reports the
  // load as still under way, because the caller has to load again for the new page.
  page.currentPage = 5;
  expect(await load()).toEqual({ isUnderWay: true });
  expect(page.currentPage).toBe(2);
});

test.each([
  ['new', undefined],
  ['hot', undefined],
  ['hot', 'wave'],
] as const)('pages for one model have no gaps in %j, found by %j', async (subList, keyword) => {
  const community = new Community();
  const anna = { id: 1, name: 'Anna' };
  // The widths give 15 fitting works, numbers 0, 10 and so on up to 140. At six to a page that
  // makes 6, 6 and 3.
  for (let at = 0; at < 150; at += 1) {
    const labels = {
      title: `wave ${at}`,
      description: '',
      screen_type: 'macro',
      height: 0,
      company: 'plx-web',
    };
    // Every tenth is for the model.
    community.share(anna, { ...labels, width: at % 10 === 0 ? 2116 : 7 }, Buffer.from([at]));
  }
  const answer = communityCalls(community, () => anna);
  registerHttpTransport(async ({ url, body }) => {
    const { pathname } = new URL(url);
    // Nobody has told what it means, and a server may not have it.
    if (pathname.endsWith('/list_v2')) return { status: 404, body: new Uint8Array() };
    const reply = (await answer(pathname, Buffer.from(String(body)), ''))!;
    return { status: 200, body: new Uint8Array(Buffer.from(reply.body)) };
  });
  const ofModel = { pageSize: 6, isForModel: true, belongs: ({ width }) => width === 2116 } as ShareListKind;
  const sizes: number[] = [];
  // The loop counts in the page state itself, which loadPage reads at its start. The total is
  // compared after the last page, since a load stops asking once it knows of one work more than
  // its page needs.
  for (page.currentPage = 1; page.currentPage <= 3; page.currentPage += 1) {
    await loadPage(
      page,
      ofModel,
      { ...view, subList, keyword },
      () => true,
      () => {},
    );
    sizes.push(page.imageShareList.length);
  }
  expect([sizes, page.totalPages]).toEqual([[6, 6, 3], 3]);
});

test('the late answer to a former question changes nothing', async () => {
  const answers: ((answer: HttpAnswer) => void)[] = [];
  // Each request stays open until the test resolves it, so the test decides the order of the
  // answers.
  registerHttpTransport(() => new Promise((resolve) => answers.push(resolve)));
  let newest = 1;
  const former = load(() => newest === 1);
  await soon(() => expect(answers).toHaveLength(1));
  // From here on, isWanted of the first load returns false.
  newest = 2;
  const present = load(() => newest === 2);
  await soon(() => expect(answers).toHaveLength(2));
  answers[1]!(answerOf(listOf(1, 3)));
  await present;
  // If this answer were taken, it would leave works 4 and 5 and a total of 9 pages.
  answers[0]!(answerOf(listOf(9, 4, 5)));
  await former;
  expect([shownIds(), page.totalPages]).toEqual([[3], 1]);
});

test.each([
  [{ code: 0, data: { data: 'nothing' } }, /server|网络/],
  [{ code: 4, err_message: 'Back at noon' }, /Back at noon/],
])('%j is told', async (answer, message) => {
  registerHttpTransport(async () => answerOf(answer));
  expect((await load()).failure).toMatch(message);
});
