/*
 * Plays accounts through the browser against a cloud that the test can steer: registering, signing
 * in and out, sharing, and changing or resetting a password. The Account class holds the steps
 * that recur, and signIn expects the sign-in dialog to be open already. The tests end sessions or
 * hold answers back on the cloud's side, then check what the page shows and what the cloud has
 * stored.
 */
import type { Page } from '@playwright/test';
import { type AppPage, expect, test } from '../support/app_page';

// The tests find buttons and fields by their Chinese names, so another language would leave them
// with nothing to click.
test.use({ locale: 'zh-CN' });

/** Accounts as a user meets them, in Chinese. */
class Account {
  readonly page: Page;

  constructor(readonly app: AppPage) {
    this.page = app.page;
  }
  /**
   * Without exact, the name 登录 would also match 登录/注册 and 退出登录, and a click on several matches
   * fails.
   */
  button = (name: string) => this.page.getByRole('button', { name, exact: true });
  field = (name: string) => this.page.getByRole('textbox', { name, exact: true });
  /**
   * A text may stand in several places at once, and the check needs a single element: the first
   * one will do.
   */
  says = (text: string) => expect(this.page.getByText(text).first()).toBeVisible();
  /** The button of the form that is open. It rests for a moment after every request. */
  async submit(name: string) {
    // The search stays inside the form because the page can have a button of the same name outside
    // it.
    await this.page.locator('form').getByRole('button', { name, exact: true }).click();
  }

  async signIn(email: string, password: string) {
    await this.field('邮箱').fill(email);
    // Typing key by key sends real key events, which fill does not. The first test needs them to
    // show that a running recording ignores a password.
    await this.field('密码').pressSequentially(password);
    await this.submit('登录');
    await this.says('登录成功');
    // The success message alone is not enough: the next step may click something that the dialog
    // still covers.
    await expect(this.page.getByRole('dialog', { name: '请登录' })).toHaveCount(0);
  }
}

test('a user registers, signs in, shares a macro although his session has run out, and signs out', async ({
  app,
  page,
  cloud,
}) => {
  const account = new Account(app);
  const { button, field, says } = account;
  const [email, password] = ['road@example.com', crypto.randomUUID().slice(0, 20)];
  await button('注册').click();
  await field('邮箱').fill(email);
  await field('用户名称').pressSequentially('road_1');
  await field('密码').pressSequentially(password);
  await field('确认密码').fill(password);
  // Enter sends the form before the agreement is accepted, so the first attempt has to be turned
  // down.
  await page.keyboard.press('Enter');
  await says('请同意用户协议');
  await page.getByRole('radio', { name: '同意用户协议' }).click();
  await button('同意').click();
  await account.submit('注册');
  await says('注册成功');
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).click();

  // The recorder hears the window: a password is none of its business.
  await button('宏编辑').first().click();
  await button('开始录制').click();
  await page.keyboard.press('KeyA');
  // The recording is still running here, so everything typed during the sign-in could end up in
  // the macro.
  await button('登录').click();
  await account.signIn(email, password);
  await expect(page.locator('.user-name')).toHaveText('road_1');
  await button('结束录制').click();
  const recorded = await app.store(({ currentSelectMacro }) =>
    currentSelectMacro.event.flatMap((step) => (step.type === 'keyboard' ? step.keyCode : [])),
  );
  // One press of A makes two steps, down and up. Any further entry would be a key from the
  // sign-in.
  expect(recorded).toEqual(['KeyA', 'KeyA']);

  await button('分享').click();
  const sharing = page.getByRole('dialog', { name: '宏分享' });
  await sharing.getByRole('textbox').fill('只有一个键');
  // The session ends after the description is typed and before it is sent, so the request itself
  // meets the expired session.
  cloud.accounts.endSessions();
  await sharing.getByRole('button', { name: '确认' }).click();
  await says('登录状态已过期');
  await account.signIn(email, password);
  // The sharing dialog must outlive the second sign-in with its text, so that the user can simply
  // confirm again.
  await expect(sharing.getByRole('textbox')).toHaveValue('只有一个键');
  await sharing.getByRole('button', { name: '确认' }).click();
  await says('分享成功');
  await expect(sharing).toHaveCount(0);
  // Being a function, it reads the cloud's list anew at each call: first for the macro, later for
  // the light effect.
  const ownWorks = () => cloud.community.works.filter(({ user }) => user.name === 'road_1');
  expect(ownWorks()).toMatchObject([{ description: '只有一个键' }]);

  // The effect is put together in the store, since its editor is not what this test is about: one
  // frame with a red A.
  await app.store(async (store) => {
    const editor = store.state_lightCustomizationPage;
    editor.totalFrames = [{ allKey: [{ key: 'KeyA', rgb: 0xff0000 }], delay: 50 }];
    await editor.handleSaveLightEffect('橙', 'static');
  });
  await button('灯光设置').click();
  await page.getByRole('tab', { name: '我的作品', exact: true }).click();
  // All tests of a worker have their works in one place.
  const work = page.locator('.works-table-row').filter({ hasText: '橙' });
  await work.getByRole('button', { name: '操作' }).click();
  await page.getByTestId('dropdown-menu').getByRole('button', { name: '分享' }).click();
  const lightSharing = page.getByRole('dialog', { name: '分享灯光' });
  await lightSharing.getByRole('textbox').first().fill('红色');
  await lightSharing.getByRole('button', { name: '确认' }).click();
  await expect(lightSharing).toHaveCount(0);
  expect(ownWorks().map(({ title }) => title)).toContain('红色');
  await work.getByRole('button', { name: '删除' }).click();
  await expect(work).toHaveCount(0);

  await button('个人中心').click();
  await says(email);
  await button('退出登录').click();
  await says('暂未登录');
  await expect(button('登录')).toBeVisible();
});

test('what one user has typed is not there for the next one, who stays signed in until he leaves', async ({
  app,
  page,
  cloud,
}) => {
  const account = new Account(app);
  const { button, field, says } = account;
  const password = 'six 6 six';
  const [ann, ben] = ['ann_a', 'ben_b'].map((name) => {
    cloud.accounts.add({ name, gender: '', email: `${name}@example.com`, password });
    return `${name}@example.com`;
  }) as [string, string];
  // Asks one question in a fresh conversation and returns the session id that the cloud received
  // with it. The check for zero bubbles comes before the question, so a talk left over from the
  // previous user makes the call fail.
  const askAssistant = async (question: string) => {
    await page.locator('#floatAi').getByRole('button').click();
    const bubbles = page.locator('.ai-bubble');
    await expect(bubbles).toHaveCount(0);
    await page.getByRole('dialog', { name: 'AI助手' }).getByRole('textbox').fill(question);
    await page.keyboard.press('Enter');
    await expect(bubbles.last()).toContainText('Yes');
    await page.keyboard.press('Escape');
    return cloud.chat.questions.at(-1)!.sessionId;
  };

  await button('个人中心').click();
  await button('登录/注册').click();
  await account.signIn(ann, password);
  // One answer for each of the two calls of askAssistant below.
  cloud.chat.nextAnswers = [['Yes'], ['Yes']];
  await askAssistant('My secret');
  await field('原密码').fill(password);
  await field('新密码').fill('my next one');
  await field('确认密码').fill('my next one');
  // Ann's three passwords are typed but not sent. Her session ends, and Ben signs in over the same
  // open page.
  cloud.accounts.endSessions();
  await account.submit('确认修改');
  await says('登录状态已过期');
  await account.signIn(ben, password);
  await says(ben);
  for (const name of ['原密码', '新密码', '确认密码']) await expect(field(name)).toHaveValue('');
  // Ben's question must not carry on a conversation that was begun before him.
  expect(await askAssistant('Who are you?')).toBe('');

  await page.reload();
  await expect(page.locator('.user-name')).toHaveText('ben_b');
  await button('个人中心').click();
  await button('退出登录').click();
  await says('暂未登录');

  // The answer to Ann's login is held until answerLate is called, long after she has given up.
  const answerLate = cloud.holdBack('/login');
  await button('登录/注册').click();
  await field('邮箱').fill(ann);
  await field('密码').fill(password);
  // The wait is set up before the click, as the request could otherwise leave unnoticed.
  // Cancelling then surely happens while it is under way.
  await Promise.all([page.waitForRequest(/login$/), account.submit('登录')]);
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).click();
  cloud.answerWith('/login', undefined);
  await button('登录/注册').click();
  // Ben's login has to succeed while Ann's is still unanswered.
  await account.signIn(ben, password);
  await expect(page.locator('.user-name')).toHaveText('ben_b');
  answerLate();
  // Nothing visible marks that a late answer was ignored, so it gets half a second in which to
  // change the name.
  await page.waitForTimeout(500);
  await expect(page.locator('.user-name')).toHaveText('ben_b');
});

test('a new password is typed twice, and forgotten ones are set anew with a code', async ({
  app,
  page,
  cloud,
}) => {
  const account = new Account(app);
  const { button, field, says } = account;
  const email = 'code@example.com';
  const [first, second, third] = Array.from({ length: 3 }, () => crypto.randomUUID().slice(0, 20)) as [
    string,
    string,
    string,
  ];
  cloud.accounts.add({ name: 'code_1', gender: 'male', email, password: first });
  await button('个人中心').click();
  await button('登录/注册').click();
  await account.signIn(email, first);

  await field('原密码').fill(first);
  await field('新密码').fill(second);
  await field('确认密码').fill(`${second}x`);
  await account.submit('确认修改');
  // The message is expected at two places, not one.
  await expect(page.getByText('密码不一致')).toHaveCount(2);
  // Comparing first means that a failure reports true or false instead of the passwords. The
  // refused form must have left the stored one as it was.
  expect(cloud.accounts.find(email)?.password === first).toBe(true);
  await field('确认密码').fill(second);
  await account.submit('确认修改');
  // A changed password signs the user out, which is why the reset can start from the sign-in
  // dialog.
  await says('暂未登录');

  await button('登录/注册').click();
  await button('忘记密码').click();
  await field('邮箱').fill(email);
  await button('获取验证码').click();
  await says('验证码已发送');
  // The mail is read after the page has confirmed the sending; earlier the map might hold no code
  // yet.
  await field('验证码').fill(cloud.mail.get(email)!);
  await field('新密码').fill(third);
  // The second password is a valid one but differs from the third, so the refusal is due to the
  // mismatch.
  await field('确认密码').fill(second);
  await account.submit('提交');
  await expect(page.getByText('两次密码输入不一致')).toHaveCount(2);
  await field('确认密码').fill(third);
  await account.submit('提交');
  await says('密码重置成功');
  // Signing in with the third password proves that the reset reached the account.
  await account.signIn(email, third);
});
