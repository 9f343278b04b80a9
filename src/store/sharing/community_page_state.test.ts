import { expect, test, vi } from 'vitest';
import { BitImageApi } from '../../cloud';
import { createState_CommunitySharingPage, type SharedItem } from './community_page_state';

const item = { image: { bit_image: { id: 7, company: 'plx-web' } } } as SharedItem;

test.each([
  { what: 'its last work leads back one page', turnsPage: false, endsAt: 2 },
  { what: 'a page that is being loaded stays', turnsPage: true, endsAt: 4 },
])('after a deletion $what', async ({ turnsPage, endsAt }) => {
  const page = createState_CommunitySharingPage();
  Object.assign(page, { currentPage: 3, sharedDataList: [item] });
  vi.spyOn(BitImageApi, 'deleteBitImage').mockImplementation(async () => {
    if (turnsPage) Object.assign(page, { currentPage: 4, sharedDataList: [] });
    return { errCode: 0 };
  });
  await page.handleDeleteMyShareItem(7);
  expect(page.currentPage).toBe(endsAt);
});

test('a work that is gone already leaves the list as well', async () => {
  const page = createState_CommunitySharingPage();
  page.sharedDataList = [item];
  const response = { status: 200, body: { code: 3 } };
  vi.spyOn(BitImageApi, 'deleteBitImage').mockResolvedValue({ errCode: -1, errMsg: 'not found', response });
  await page.handleDeleteMyShareItem(7);
  expect(page.sharedDataList).toEqual([]);
});
