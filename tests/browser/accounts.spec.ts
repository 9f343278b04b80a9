import type { Page } from '@playwright/test';
import { expect, test } from '../support/app_page';

test.use({ locale: 'zh-CN', actionTimeout: 30_000 });
test.setTimeout(240_000);

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const says = (page: Page, text: string) => expect(page.getByText(text).first()).toBeVisible();

async function signIn(page: Page, email: string, password: string) {
  await field(page, '邮箱').fill(email);
  await field(page, '密码').pressSequentially(password);
  // It rests for a moment after every request.
  await expect(page.locator('form').getByRole('button', { name: '登录' })).toBeEnabled();
  await page.keyboard.press('Enter');
  await says(page, '登录成功');
  await expect(page.getByRole('dialog', { name: '请登录' })).toHaveCount(0);
}

test('a user registers, signs in, shares a macro although his session has run out, and signs out', async ({
  app,
  page,
  cloud,
}) => {
  const [email, password] = ['road@example.com', crypto.randomUUID().slice(0, 20)];
  await button(page, '注册').click();
  await field(page, '邮箱').fill(email);
  await field(page, '用户名称').pressSequentially('road_1');
  await field(page, '密码').pressSequentially(password);
  await field(page, '确认密码').fill(`${password}x`);
  await says(page, '两次密码输入不一致');
  await field(page, '确认密码').fill(password);
  await button(page, '注册').last().click({ force: true });
  await says(page, '请同意用户协议');
  await page.getByRole('radio', { name: '同意用户协议' }).click();
  await button(page, '同意').click();
  await button(page, '注册').last().click();
  await says(page, '注册成功');
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).click();

  // The recorder hears the window: a password is none of its business.
  await button(page, '宏编辑').first().click();
  await button(page, '开始录制').click();
  await page.keyboard.press('KeyA');
  await button(page, '登录').click();
  await signIn(page, email, password);
  await expect(page.locator('.user-name')).toHaveText('road_1');
  await button(page, '结束录制').click();
  const recorded = await app.store(({ currentSelectMacro }) =>
    currentSelectMacro.event.flatMap((step) => (step.type === 'keyboard' ? step.keyCode : [])),
  );
  expect(recorded).toEqual(['KeyA', 'KeyA']);

  await button(page, '分享').click();
  const sharing = page.getByRole('dialog', { name: '宏分享' });
  await sharing.getByRole('textbox').fill('只有一个键');
  cloud.accounts.endSessions();
  await sharing.getByRole('button', { name: '确认' }).click();
  await says(page, '登录状态已过期');
  await signIn(page, email, password);
  await expect(sharing.getByRole('textbox')).toHaveValue('只有一个键');
  await sharing.getByRole('button', { name: '确认' }).click();
  await says(page, '分享成功');
  await expect(sharing).toHaveCount(0);
  expect(cloud.community.works).toMatchObject([{ description: '只有一个键', user: { name: 'road_1' } }]);

  await button(page, '个人中心').click();
  await says(page, email);
  await button(page, '退出登录').click();
  await says(page, '暂未登录');
  await expect(button(page, '登录')).toBeVisible();
});
