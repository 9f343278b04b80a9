/*
 * Lets users share, find, like, report and download works through a simulated cloud, and feeds the
 * list with late, broken and misleading answers. CommunityPage finds the controls by their Chinese
 * labels and works with any page, so two users can be driven side by side in separate browser
 * contexts. Accounts, works and reports live in the cloud object, which the tests fill and inspect
 * directly. Local works are kept by the driver service and outlast a context, so the first test
 * has to remove them itself.
 */
import { rm } from 'node:fs/promises';
import { join } from 'node:path';
import { deflateRawSync } from 'node:zlib';
import type { Page } from '@playwright/test';
import { AppPage, expect, test } from '../support/app_page';
import type { CloudServer } from '../support/cloud_server';
import { gifFile } from '../support/gif_file';

// It has an own light animation and a screen.
test.use({ locale: 'zh-CN', simulate: { id: 3251 } });

/** The community page as a user drives it, in Chinese. */
class CommunityPage {
  /**
   * The helpers below are functions and build a new locator at each call, so they can be used
   * before the element exists.
   */
  constructor(readonly page: Page) {}

  button = (name: string) => this.page.getByRole('button', { name, exact: true });
  tab = (name: string) => this.page.getByRole('tab', { name, exact: true });
  rows = () => this.page.locator('.works-table-row');
  /**
   * hasText finds any part of the row's text and ignores case, so a piece of a title such as
   * "onerror" is enough. The piece must fit one row only, or a click on it fails.
   */
  row = (name: string) => this.rows().filter({ hasText: name });
  inRow = (name: string, button: string) => this.row(name).getByRole('button', { name: button, exact: true });
  /**
   * The same text can stand in several places, for instance in a message and in a list; first()
   * keeps that from being an error.
   */
  says = (text: string) => expect(this.page.getByText(text).first()).toBeVisible();

  async signIn(email: string): Promise<void> {
    await this.page.getByRole('textbox', { name: '邮箱', exact: true }).fill(email);
    await this.page.getByRole('textbox', { name: '密码', exact: true }).fill(password);
    await this.page.keyboard.press('Enter');
    // The dialog disappears only after a successful sign-in, so whatever follows can rely on the
    // session.
    await expect(this.page.getByRole('dialog', { name: '请登录' })).toHaveCount(0);
  }
  async choose(name: string, action: string): Promise<void> {
    await this.inRow(name, '操作').click();
    // The menu is looked up in the whole page because it is not part of the row that opened it.
    await this.page.getByTestId('dropdown-menu').getByRole('button', { name: action, exact: true }).click();
  }
}

/**
 * signIn() reads this when it is called, long after the module has been evaluated, so it may stand
 * below the class. All accounts share it.
 */
const password = 'six 6 six';

/** Tests one after the other have the same cloud. */
const emptyCommunity = ({ cloud }: { cloud: CloudServer }) => {
  // works gets a new array, while reports is emptied in place and stays the same object. Running
  // this both before and after each test also leaves the cloud empty for tests elsewhere.
  cloud.community.works = [];
  cloud.community.reports.length = 0;
};
test.beforeEach(emptyCommunity);
test.afterEach(emptyCommunity);

test('two users share every kind of work, and an effect reaches the other keyboard as it was drawn', async ({
  app,
  browser,
  baseURL,
  cloud,
  service,
  keyboard,
}) => {
  // The random part keeps accounts of earlier runs from getting in the way. It also makes the user
  // names differ: the first 12 characters are the short name, a dot and 8 random digits.
  const [ann, bea] = ['ann', 'bea'].map((name) => `${name}.${crypto.randomUUID()}@example.com`) as [
    string,
    string,
  ];
  for (const email of [ann, bea])
    cloud.accounts.add({ name: email.slice(0, 12), gender: '', email, password });
  const animation = async () => (await service.control.state(keyboard)).lightAnimation;
  // Waits until the keyboard itself holds that many frames. writeFrames() is not awaited, so its
  // end can be seen only there.
  const written = (frames: number) => expect.poll(async () => (await animation()).length).toBe(frames);

  const first = new CommunityPage(app.page);
  await first.button('登录').click();
  await first.signIn(ann);
  await app.store(async (store) => {
    const editor = store.state_lightCustomizationPage;
    // Each frame has its own key, colour and delay: 0xff2080 with 40, 0xff2081 with 41 and
    // 0xff2082 with 42. Frames that were swapped, rounded or merged on their way would show in the
    // comparison.
    editor.totalFrames = ['KeyQ', 'KeyW', 'KeyE'].map((key, at) => ({
      allKey: [{ key, rgb: 0xff2080 + at }],
      delay: 40 + at,
    }));
    await editor.handleSaveLightEffect('彩虹', 'dynamic');
    editor.writeFrames('dynamic');
  });
  await written(3);
  // Read back from the keyboard, so that later two states of the keyboard are compared and not a
  // drawing with a state.
  const drawn = await animation();
  await app.untilIdle();
  await app.store(async (store) => {
    const editor = store.state_lightCustomizationPage;
    // Overwrites the three frames with two. Without this the keyboard would still hold the old
    // ones, and the second user's write would seem to work even if it did nothing.
    editor.totalFrames = editor.totalFrames.slice(0, 2);
    editor.writeFrames('dynamic');
    store.fitBoardToScreen();
    const { kbW: width, kbH: height } = store.drawingBoard.drawBoardSize;
    const canvas = Object.assign(document.createElement('canvas'), { width, height });
    canvas.getContext('2d')!.fillRect(0, 0, 5, 5);
    // The picture is as large as the drawing board, which fitBoardToScreen() has just adapted to
    // the keyboard's screen.
    store.drawingBoard.totalFrames = [canvas.toDataURL()];
    await store.saveScreenWork('日落', 'image');
    // The work saved on the line before is the last one in the list, hence at(-1).
    await store.handleShareLocalImageLikeItem(store.allPicsInDb.at(-1)!.id, { description: '慢' });
    await store.handleShareConfig('打字', '', '');
    const event = [{ type: 'delay' as const, delay: 50 }];
    const macro = { id: 'm', name: '复制', delay: 1, loopTime: 1, type: '循环次数' as const, event };
    await store.handleShareMacro(macro, '');
    // A second macro, shared only to be deleted again, so the list of own shares can be seen to
    // shrink from two to one.
    await store.handleShareMacro({ ...macro, name: '多余' }, '');
  });
  await written(2);
  await app.untilIdle();
  await first.button('屏幕设置').click();
  await first.tab('我的作品').click();
  await first.choose('日落', '分享');
  await app.page.getByRole('dialog', { name: '分享屏幕' }).getByText('确认').click();
  await expect(app.page.getByRole('dialog')).toHaveCount(0);

  await first.button('社区分享').click();
  await first.tab('宏分享').click();
  await first.tab('我的分享').click();
  await first.inRow('多余', '删除').click();
  await first.says('删除成功');
  await expect(first.rows()).toHaveCount(1);
  await first.button('灯光设置').click();
  await first.tab('我的作品').click();
  // Removes the local effect, not the shared one. The second user gets the same local store from
  // the driver service, so the download below has to bring the effect back from the community.
  await first.inRow('彩虹', '删除').click();
  await first.says('删除当前作品成功');
  await app.page.close();

  // A new context has its own cookies and storage, so the second user begins signed out although
  // the service and the keyboard are the same.
  const context = await browser.newContext({ baseURL: baseURL!, locale: 'zh-CN' });
  const other = new AppPage(await context.newPage());
  const second = new CommunityPage(other.page);
  await other.page.goto('/');
  await other.untilReady();
  await second.button('社区分享').click();
  await other.page.getByRole('combobox').last().click();
  await other.page.getByRole('option', { name: '动态灯光分享' }).click();
  await expect(second.row('彩虹').locator('img')).toBeVisible();
  // Without a session the like is refused with a message. After the sign-in it has to be pressed
  // again; the first press is not made up for.
  await second.inRow('彩虹', '赞').click();
  await second.says('请登录后再尝试');
  await second.button('登录').click();
  await second.signIn(bea);
  await second.inRow('彩虹', '赞').click();
  await expect(second.inRow('彩虹', '赞')).toHaveAttribute('aria-pressed', 'true');
  await second.inRow('彩虹', '写入').click();
  await written(3);
  // Three frames could still be wrong ones, so the content is compared as well: it must equal what
  // the keyboard held after the first user's drawing.
  expect(await animation()).toEqual(drawn);
  await other.untilIdle();
  await second.choose('彩虹', '下载');
  await second.says('下载成功，请返回我的作品查看');

  await second.tab('动画分享').click();
  await second.choose('日落', '下载');
  // The first user's picture is still in the shared local store, so a second copy is refused.
  await second.says('图片已存在');
  await second.choose('日落', '举报');
  const report = other.page.getByRole('dialog', { name: '举报' });
  await report.getByRole('textbox').fill('太亮');
  // The sessions end while the form is filled in. The report must fail, ask for a sign-in and keep
  // its text, so that a second press sends it. The list of reports checked below has exactly one
  // entry, so the failed attempt left none.
  cloud.accounts.endSessions();
  await report.getByText('确定').click();
  await second.says('登录状态已过期');
  await second.signIn(bea);
  await report.getByText('确定').click();
  await second.says('举报成功');
  expect(cloud.community.reports).toMatchObject([{ description: '太亮', report_type: '其他' }]);

  for (const [tab, name] of [
    ['配置分享', '打字'],
    ['宏分享', '复制'],
  ] as const) {
    await second.tab(tab).click();
    await second.inRow(name, '下载').click();
    await second.says('下载成功');
    await expect(second.row(name)).toContainText('1');
  }
  await second.button('宏编辑').first().click();
  await second.says('复制');
  await second.button('本地配置').click();
  await expect(second.row('打字')).toBeVisible();
  await context.close();
  // Other tests find the user without any works.
  await service.kill();
  // The service is stopped first, so it can neither use these files nor write them back while they
  // are removed. After the restart it begins with empty stores.
  await rm(join(service.data, 'stores'), { recursive: true });
  await service.restart();
});

test('an empty word searches for nothing: the user’s own shares stay alone', async ({ app, cloud }) => {
  const email = `${crypto.randomUUID()}@example.com`;
  cloud.accounts.add({ name: email.slice(0, 12), gender: '', email, password });
  const about = { description: '', company: 'plx-web', width: 160, height: 80, screen_type: 'GIF' };
  cloud.community.share(cloud.accounts.find(email)!, { ...about, title: '日落' }, Buffer.of(1));
  // A work by somebody else, which must vanish when the list is narrowed to the user's own.
  cloud.community.share({ id: 99, name: 'Eve' }, { ...about, title: '彩虹' }, Buffer.of(2));

  const list = new CommunityPage(app.page);
  await list.button('登录').click();
  await list.signIn(email);
  await list.button('社区分享').click();
  await list.tab('动画分享').click();
  await expect(list.rows()).toHaveCount(2);
  // Enter in the empty search box must not start a search that takes the place of the filter
  // chosen next.
  await app.page.getByRole('textbox', { name: '搜索' }).press('Enter');
  await list.tab('我的分享').click();
  // An array of one pattern asks for exactly one row, so the stranger's work must be gone and the
  // own one present.
  await expect(list.rows()).toHaveText([/日落/]);
});

test('slow, wrong and hostile answers harm no list', async ({ app, page, cloud }) => {
  const list = new CommunityPage(page);
  const stranger = { id: 99, name: '<b>Eve</b>' };
  const about = { description: '', company: 'plx-web', width: 160, height: 80 };
  // One red pixel serves as the only frame of both pictures. The second declares 16,000 by 16,000,
  // which is 256 million pixels, so a tiny file would need a huge canvas.
  const pixel = { width: 1, height: 1, pixels: [0], palette: [0xff0000] };
  const pictures = {
    '<img src=x onerror=document.title=1>': gifFile(160, 80, [pixel]),
    'a quarter of a billion pixels': gifFile(16_000, 16_000, [pixel]),
    'no picture': Buffer.from('<script>document.title = 1</script>'),
  };
  for (const [title, file] of Object.entries(pictures))
    cloud.community.share(stranger, { ...about, title, screen_type: 'GIF' }, deflateRawSync(file));
  // 25 macros make pages of 10, 10 and 5, which is why the third page below has five rows.
  for (let at = 0; at < 25; at += 1)
    cloud.community.share(stranger, { ...about, title: `Macro ${at}`, screen_type: 'macro' }, Buffer.of(at));

  // Keeps the answers for the list waiting until answerLate() is called, so the order of arrival
  // is up to the test.
  const answerLate = cloud.holdBack('/list');
  await list.button('社区分享').click();
  // Waiting for the request begins together with the click; begun afterwards, it could miss a
  // request that had already gone out.
  await Promise.all([page.waitForRequest(/\/list$/), list.tab('动画分享').click()]);
  // Later requests are answered as usual again, while the one for the animations is still held.
  cloud.answerWith('/list', undefined);
  await list.tab('宏分享').click();
  await list.tab('最新').click();
  await expect(list.rows()).toHaveCount(10);
  answerLate();
  // Nothing visible marks the moment when an outdated answer has been ignored, so the test gives
  // it half a second to do harm. The rows must still be macros.
  await page.waitForTimeout(500);
  await expect(list.rows()).toHaveText(Array(10).fill(/^Macro/));
  await list.button('3').click();
  await expect(list.rows()).toHaveCount(5);

  // The status says success, but the body is a web page, as some public networks send. The list
  // must report a failed connection and recover with the next refresh.
  cloud.answerWith('/list', { status: 200, body: '<html>Welcome to our hotel</html>' });
  await list.tab('最热').click();
  await list.says('网络连接失败');
  cloud.answerWith('/list', undefined);
  await list.button('刷新').click();
  await expect(list.rows()).toHaveCount(10);

  await list.tab('动画分享').click();
  await expect(list.rows()).toHaveCount(3);
  // Three rows but one image: a file that cannot be shown still keeps its row, and the other works
  // stay reachable.
  await expect(page.locator('.works-table-row img')).toHaveCount(1);
  await expect(list.row('onerror')).toContainText('<b>Eve</b>');
  await list.inRow('a quarter', '写入').click();
  await list.says('加载失败');
  expect(await page.title()).not.toBe('1');
  // The spread makes a plain copy of the settings that can be handed from the page to the test.
  // The failed write must not leave its state at running, or the screen would seem busy from then
  // on.
  const { 写入事件 } = await app.store((store) => ({ ...store.getCurrentDevice().屏幕设置 }));
  expect(写入事件).toBe('none_调用结束');

  const report = page.getByRole('dialog', { name: '举报' }).getByRole('textbox');
  const openReport = (work: number) =>
    app.store((store, reportItemId) => {
      // The id and the open flag are set together, so the dialog opens for the right work at once.
      Object.assign(store.state_communitySharingPage, { reportItemId, isReportModalOpen: true });
    }, work);
  await openReport(1);
  await report.fill('太亮');
  await page.keyboard.press('Escape');
  await openReport(1);
  // A draft outlives closing the dialog as long as it is about the same work. For work 2 the text
  // written about work 1 must not appear.
  await expect(report).toHaveValue('太亮');
  await page.keyboard.press('Escape');
  await openReport(2);
  await expect(report).toHaveValue('');
  await page.keyboard.press('Escape');

  // While a screen takes an animation, the list tells how far it is, and takes no other choice.
  await app.store((store) => {
    // Sets the state of a running write by hand: a progress of 0.42 has to be shown as 42%.
    Object.assign(store.getCurrentDevice().屏幕设置, { 写入事件: 'ing_调用中', state: { progress: 0.42 } });
  });
  await list.says('42%');
});
